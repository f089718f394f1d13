#pragma once

#include "game/rovora/tables/RovoraIds.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

constexpr bool IsBlessing(RovoraBeastBlessingType type) {
  return type >= RovoraBeastBlessingType::JewelIncrease && type <= RovoraBeastBlessingType::RovoraKeyReturn;
}
/// For one of those three. A level above the highest counts as the highest, and reads "MAX".
const char* BlessingIcon(RovoraBeastBlessingType type);
std::string BlessingLevelText(RovoraBeastBlessingType type, int level);
float BlessingPercent(RovoraBeastBlessingType type, int level);

/// A blessing with its level and what it does, on a card.
class RovoraBeastSkillButton : public Component {
 public:
  void Init(RovoraBeastBlessingType type, int level);

 private:
  Link<Image> icon{this, "icon"};
  Link<Label> skillTitle{this, "skillTitle"}, skillDetail{this, "skillDetail"};
};

/// The event's beast, its trust and the blessing that the player holds. `Init` it, then `Present` it.
class BeastDetailWindow : public QxWindow {
 public:
  void Init(RovoraBeastBlessingType beastBlessingType, int level);

 private:
  void MoveBeast();

  Link<Label> beastNameText{this, "title"}, beastDetailText{this, "beastDetailText"},
      beastHeartText{this, "beastHeartText"};
  Link<Image> beastHeartImage{this, "beastHeartImage"};
  Link<Object> beastMiniKyaraParent{this, "beastMiniKyaraParent"}, NotExistBlessingObj{this, "noBlessing"};
  Link<RovoraBeastSkillButton> ExistBlessingObj{this, "blessing"};
  Operation move_beast{this, "MoveBeast", &BeastDetailWindow::MoveBeast};
  Tween sequence;
};

}  // namespace velumen
