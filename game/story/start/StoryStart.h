#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"
#include "game/data/StoryType.h"
#include "game/data/player/home/StoryScreenName.h"

namespace velumen {

// The steps between the choice of a story and the scene "Story", and the way back to where it was chosen.
// `VoiceConfirmWindow` takes them for the lists, `NextStoryConfirmWindow` at the end of another story.

/// What the options say about voices, by the numbers of the preference "StoryVoiceData".
enum class VoiceSelectMode { Select, On, Off };
VoiceSelectMode StoredVoiceMode();

/// The story that the player started last. Kinds that take no bookmark leave it where it is.
void SetStoryBookmark(StoryType type, int id);

/// Sends the hearts that have changed, if any have. `then` does not come if the server does not take them.
void AfterFavoritesSent(Callback<> then);
/// A campaign opens stories of this kind: only the server knows whether one may still be read.
bool IsInCampaign(StoryType type);
/// Asks it about one of those; any other is readable at once.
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

/// Loads the scene, and sees to it that home opens at no list of stories afterwards.
void LeaveStoryLists(const std::string& scene);
/// Says that a campaign is over, and goes home for the lists as they are now.
void TellCampaignEnded(std::string text);
/// It plays over the screen. `played` comes at its end.
void PlayMiniConversationStory(int id, const Ref<Object>& parent, Callback<> played = {});

}  // namespace velumen
