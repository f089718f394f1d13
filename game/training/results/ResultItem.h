#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/RewardInfo.h"

namespace velumen {
class CanvasGroup;
class Image;
class PresentItem;
}  // namespace velumen

namespace velumen::Ikusei {

/// A reward in a chest, 124 square, which opens and gives way to it.
class ResultItem : public Component {
 public:
  void Initialize(bool isRare, const RewardInfo& reward);
  /// Play it by itself, or make it a step of a longer sequence.
  Tween StartAnimation(float delayTime, bool particlePlay);
  /// The reward can be tapped from now on.
  void ActiveRaycast();
  void MoveDownTreasureIconHalf();
  /// The reward in place of the chest, at once.
  void ShowItem();
  /// From now on the chest opens without a sound.
  void SetFinishedInfoAnimation() { finishedInfoAnimation = true; }

 private:
  void OpenChest(bool particlePlay);

  Link<Image> treasure{this, "treasure"};
  Link<Object> particle{this, "particle"};
  Link<PresentItem> reward_item{this, "reward_item"};
  Link<CanvasGroup> itemCanvasGroup{this, "itemCanvasGroup"};
  PictureList closeBoxSprites{this, "closeBoxSprites"};  // normal, rare
  PictureList openBoxSprites{this, "openBoxSprites"};
  bool isRare = false;
  bool finishedInfoAnimation = false;
};

}  // namespace velumen::Ikusei
