#pragma once

#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/time/Called.h"
#include "game/data/Ids.h"
#include "game/resources/characters/MiniKyaraAnimation.h"
#include "game/resources/content/ResourceManager.h"

// The small means of all login bonuses.
namespace velumen {

class PresentItem;
class QxButton;
class QxMiniKyara;
struct RewardInfo;

/// Waits for the button's next click, which nobody else hears.
Called NextClick(const Ref<QxButton>& button);
/// Waits until these are loaded, or known to be missing.
Called FilesLoaded(std::vector<ResourceManager::Entry> files);

/// The reward's name, but one word for both kinds of stones.
std::string NameWithPlainStones(const RewardInfo& reward);
/// A reward as a mere picture: the cell takes no taps.
void ShowAsPicture(const Ref<PresentItem>& cell, const RewardInfo& reward);
/// Switches a `BonusBurst` on anew.
void SetOff(const Ref<Object>& burst);

/// A mini character with its shadow, whose model is loaded. Where the server lacks the model the show goes on
/// without it.
class BonusActor {
 public:
  BonusActor(MissionCharaId id, const Ref<Object>& parent, float scale, Vec2 position);

  void Play(MiniKyaraAnimation motion) const;
  void Stop(MiniKyaraAnimation motion) const;
  /// Runs there at an even pace, and stands.
  Tween RunTo(Vec2 position, float seconds) const;
  /// Off while it swims or flies.
  void SetShadow(bool on) const { feet->Child("shadow")->SetActive(on); }

  Ref<Object> feet;
  Ref<QxMiniKyara> mini;
};

}  // namespace velumen
