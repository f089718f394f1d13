#pragma once

#include "engine/templates/Link.h"

namespace velumen {
class CanvasGroup;
class Image;
struct CardCopy;
}  // namespace velumen

namespace velumen::Ikusei {

/// How far a card is within its level, with marks for a new level and for the last.
class CardExpGauge : public Component {
 public:
  void Initialize(const CardCopy& card);
  /// The card's whole experience.
  void UpdateExp(int exp);
  bool IsRankMax() const { return showLevel >= maxLevel; }

 private:
  void ShowBar(int exp);

  Link<Image> barImage{this, "fill"};
  Link<CanvasGroup> levelUp{this, "levelUp"};
  Link<Object> max{this, "max"};
  int rarity = 1;
  int showLevel = 0;
  int maxLevel = 0;
};

/// The mark of a new level or rank lights up, also if it is there already.
void FlashMark(const Ref<CanvasGroup>& mark);

}  // namespace velumen::Ikusei
