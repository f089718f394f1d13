#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/minichara/mission/MissionWindows.h"

namespace velumen {

class Image;
class Label;
class MiniStand;
class QxTabButton;

class DisasterFacts;
class MpGauge;

/// The last question before a Disaster: how many MP to spend on it, or whether to let it go.
class VisitationStartConfirmWindow : public MissionVisitWindow {
 public:
  /// Without a Disaster it only says that the time is up.
  void Init(int party, std::vector<ItemID> use_items, MissionParty::Attack party_attack) override;

 private:
  void ShowDisaster(const MissionSelectInfo::YakusaiInfo& info);
  void OnUseMpButton(int mp);
  void OnOKButton();
  void OnCancelButton();
  void OnGiveUpButton();
  void GaveUp();
  void Leave(const char* scene);

  Link<DisasterFacts> facts{this, "facts"};
  Link<MpGauge> gauge{this, "mp"};
  Link<MiniStand> leaderStand{this, "leader"};
  Link<Object> enemyParent{this, "enemy"};
  Link<Image> windowBgImage{this, "backdrop"}, hpBar{this, "hpBar"};
  Link<Label> enemyNameText{this, "enemyName"}, hpText{this, "hpText"}, useMpText{this, "cost"};
  Link<Label> totalAttackText{this, "attack"}, totalBonusText{this, "bonus"};
  Links<QxTabButton> mpButtons{this, "useMp"};
  Operation use_mp{this, "OnUseMpButton", &VisitationStartConfirmWindow::OnUseMpButton};
  Operation ok{this, "OnOKButton", &VisitationStartConfirmWindow::OnOKButton};
  Operation cancel{this, "OnCancelButton", &VisitationStartConfirmWindow::OnCancelButton};
  Operation give_up{this, "OnGiveUpButton", &VisitationStartConfirmWindow::OnGiveUpButton};

  int party_num = 1, useMp = 0;
  std::vector<ItemID> useItems;
  MissionParty::Attack attack;
};

}  // namespace velumen
