#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Animator;
class Image;
class Label;
class QxMiniKyara;

/// All three are down. The player can rest, give up, or pay to go on; only the last closes the window.
class RovoraLoseWindow : public Component {
 public:
  Event<> OnRest, OnGiveUp;

  /// Ends when a continue has been paid for. It shows the Disaster of the climb's battle, if there is one.
  Task OpenWaitClose(const Climb* climb, Callback<> afterOpen = {}, Callback<> beforeClose = {});

 private:
  void ShowDisaster(const DungeonSaveData& data);
  void OpenContinueConfirmWindow();
  Task Continue();
  void Rest() { OnRest.Fire(); }
  void GiveUp() { OnGiveUp.Fire(); }

  Link<Animator> loseWindow{this, "sheet"};
  Link<Object> hpGauge{this, "disaster"}, windowParent{this, "confirmation"};
  Link<Image> disasterIcon{this, "disasterIcon"}, disasterHpBar{this, "disasterHp/fill"};
  Link<Label> disasterName{this, "disasterName"}, disasterText{this, "disasterText"};
  Links<Object> miniCharaParents{this, "fallen"};
  Operation rest{this, "Rest", &RovoraLoseWindow::Rest}, give_up{this, "GiveUp", &RovoraLoseWindow::GiveUp};
  Operation ask_continue{this, "Continue", &RovoraLoseWindow::OpenContinueConfirmWindow};

  std::vector<Ref<QxMiniKyara>> qxMiniKyarasList;
  bool is_paid = false;
};

}  // namespace velumen
