#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"
#include "game/data/StoryType.h"
#include "game/data/player/home/StoryScreenName.h"

namespace velumen {

// The steps between a tap on a story and the scene "Story". `VoiceConfirmWindow` takes them all.

/// What the options say about voices.
enum class VoiceSelectMode { Select, On, Off };
VoiceSelectMode StoredVoiceMode();

/// Sends the hearts that have changed, if any have. `then` does not come if the server does not take them.
void AfterFavoritesSent(Callback<> then);
/// While a campaign opens stories of this kind, asks the server whether this one may still be read.
void CheckCampaignStory(StoryType type, int id, Callback<> readable, Callback<> campaign_ended);

struct StoryStart {
  StoryType type{};
  int id = 0;
  std::string script;
  StoryScreenName return_screen{};
  std::string return_scene;  ///< "ArchiveShop", "Cooking", or empty for the story lists

  /// Sends the hearts, notes the way back and loads the scene.
  void Go(bool is_voice) const;
};

/// Says that a campaign is over, and goes home for the lists as they are now.
void TellCampaignEnded(std::string text);
/// It plays over the screen. `played` comes at its end.
void PlayMiniConversationStory(int id, const Ref<Object>& parent, Callback<> played = {});

}  // namespace velumen
