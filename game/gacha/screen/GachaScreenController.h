#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"

namespace velumen {

class GachaConfirmController;
class GachaResultController;
class GachaSelectController;
enum class GachaButtonId : int;

/// The three windows of the screen "Gacha" (the draws), and the road from a button to the presentation.
class GachaScreenController : public SingletonComponent<GachaScreenController> {
 public:
  /// Opens the result if one is due, else the top screen.
  void GachaScInit();
  void GachaViewOpen();
  void GachaResultOpen();
  void CloseAllWin();
  void ResetScreen();
  /// The way back to the main screen.
  void SetActiveHomeUi(bool on) { homeUiObj->SetActive(on); }

  /// A draw button was pressed.
  void OpenConfirmWindow(GachaId gacha_id, GachaButtonId button_id);
  /// Does nothing from the first call until that draw has failed.
  void CALL_GACHA_API(GachaId gacha_id, GachaButtonId button_id, ItemID item_id,
                      ItemID priority_cost_item_id);

 private:
  void BackScreen();
  void OpenCheckRedrawTutorialGacha(Callback<> redraw);
  template <class Api>
  Task Send(Api api);
  void EndPostApi();

  Link<Object> homeUiObj{this, "homeUi"};
  Link<Object> stage{this, "stage"};
  Link<Object> windows{this, "windows"};
  Operation back{this, "BackScreen", &GachaScreenController::BackScreen};

  Ref<GachaSelectController> select_controller;
  Ref<GachaResultController> result_controller;
  Ref<GachaConfirmController> confirm_controller;
  bool calling = false;
};

}  // namespace velumen
