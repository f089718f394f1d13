#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;
struct CardCopy;
struct GrownCardInfo;

/// A card's level and limit breaks now and after a growth, and its price. What would change is lit.
class GrowthPreview : public Component {
 public:
  void Show(const CardCopy& card, const GrownCardInfo& grown);

 private:
  Link<Label> growLvText{this, "levels"}, limitBreakText{this, "limit"}, limitProbText{this, "chance"};
  Link<Label> needEnText{this, "cost"}, heldEnText{this, "purse"}, expText{this, "nextLevel"};
  Link<Image> expBar{this, "expBar/fill"};
  Link<Object> growButtonNewMark{this, "newGrowth"};
};

}  // namespace velumen
