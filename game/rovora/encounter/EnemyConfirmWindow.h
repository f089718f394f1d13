#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class EnemyCameraman;
class Image;
class Label;

/// Shows the Disaster of a continuous battle before the player goes to meet it. It takes no tap while it
/// unfolds or closes, nor after the one that goes to battle.
class EnemyConfirmWindow : public Component {
 public:
  void Init(Callback<> toBattleAction, Callback<> closeAction);
  void ShowWindow(const Ref<EnemyCameraman>& battleEnemyModel, const std::string& disasterName, int currentHp,
                  int maxHp);
  void Close(Callback<> closeCallback);
  void UpdateIsOnButton(bool flag) { isOnButton = flag; }

 private:
  void OnClickToBattleButton();
  void Cancel() { Close(on_close); }

  Link<Label> disasterNameText{this, "disasterName"}, hpText{this, "hpText"};
  Link<Image> hpBar{this, "hpGauge/fill"}, bgImage{this, "bgImage"};
  Link<CanvasGroup> cutIn{this, "cutIn"};
  Link<Object> cutInParent{this, "cutInParent"}, disasterRawImage{this, "picture"};
  Operation to_battle{this, "ToBattle", &EnemyConfirmWindow::OnClickToBattleButton},
      cancel{this, "Cancel", &EnemyConfirmWindow::Cancel};

  Callback<> on_battle, on_close;
  bool isOnButton = true;
};

}  // namespace velumen
