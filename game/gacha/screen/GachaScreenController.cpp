/*
 * Switches between the windows of the draws and sends the draw requests. A button leads to
 * OpenConfirmWindow, which in the tutorial draws directly or asks about a redraw, and otherwise
 * opens the confirm window. Both kinds of draw meet in Send, which lets one request run at a time
 * through `calling`; success leads to the animation scene, and a later GachaScInit finds the
 * result and shows it.
 */
#include "game/gacha/screen/GachaScreenController.h"

#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/gacha/screen/GachaConfirmController.h"
#include "game/gacha/screen/GachaResultController.h"
#include "game/gacha/top/GachaSelectController.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {
const Registered<GachaScreenController> registered;
}  // namespace

void GachaScreenController::GachaScInit() {
  // In the tutorial the result window opens even if the list of cards is empty, because the first
  // draw still waits to be kept or redone.
  const bool has_result = TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha_result ||
                          !DataManager::gacha_info().result.empty();
  has_result ? GachaResultOpen() : GachaViewOpen();
}

void GachaScreenController::GachaViewOpen() {
  CloseAllWin();
  // The home bar is hidden while the tutorial waits for the first draw, so the player can't wander
  // off.
  SetActiveHomeUi(TutorialUtil::TutorialValue() != TutorialUtil::flag_gacha);
  select_controller = Instantiate<GachaSelectController>(stage);
  select_controller->Init(DataManager::homeScreenDisplayInfo().GetGachaScreenInfo());
}

void GachaScreenController::GachaResultOpen() {
  CloseAllWin();
  SetActiveHomeUi(TutorialUtil::TutorialValue() != TutorialUtil::flag_gacha_result);
  result_controller = Instantiate<GachaResultController>(stage);
  result_controller->Init();
  // Only after Init has read the cards. If they stayed, the next GachaScInit would open this
  // result again instead of the draws.
  DataManager::gacha_info().ClearResult();
}

void GachaScreenController::CloseAllWin() {
  // Each reference is emptied before its window is told to close, so a second call finds nothing
  // left to close.
  if (select_controller) std::exchange(select_controller, {})->Close();
  if (result_controller) std::exchange(result_controller, {})->Dismiss();
  if (confirm_controller) std::exchange(confirm_controller, {})->Dismiss();
}

void GachaScreenController::ResetScreen() {
  // From the result, a reset means going back to the draws. On the draws, only an open confirm
  // window goes away.
  if (result_controller) return GachaViewOpen();
  if (confirm_controller) confirm_controller->Dismiss();
}

void GachaScreenController::BackScreen() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void GachaScreenController::OpenConfirmWindow(GachaId gacha_id, GachaButtonId button_id) {
  // A draw is already on its way.
  if (calling) return;
  // The tutorial's draw, used for the first try and for each redraw. It skips the confirm window.
  const auto draw_first = [=, this] {
    Start(Send(TutorialGachaRollApi(button_id, gacha_id, /*return_result=*/false)));
  };
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha) return draw_first();
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha_result)
    return OpenCheckRedrawTutorialGacha({this, draw_first});
  // Pressing another button replaces the window that is open, so two prices are never asked at
  // once.
  if (confirm_controller) confirm_controller->Dismiss();
  confirm_controller = Instantiate<GachaConfirmController>(windows);
  confirm_controller->Init(gacha_id, button_id);
}

void GachaScreenController::OpenCheckRedrawTutorialGacha(Callback<> redraw) {
  AskOkCancel(Localized("HOME_GAME_GACHA_REPLAY_CONFIRM_MESSAGE"), std::move(redraw));
}

void GachaScreenController::CALL_GACHA_API(GachaId gacha_id, GachaButtonId button_id, ItemID item_id,
                                           ItemID priority_cost_item_id) {
  if (calling) return;
  // A select draw has its own request, which carries no cost items; both item ids are ignored for
  // it.
  if (DrawButton::Of(gacha_id, button_id).row.select_gacha_flag == 1) {
    Start(Send(SelectGachaRoll(gacha_id, button_id)));
  } else {
    Start(Send(GachaRollApi(button_id, gacha_id, item_id, priority_cost_item_id)));
  }
}

// Tests and sets `calling` in one step, so a second draw ends here without a request. The
// TouchBlock lives as long as the coroutine and so covers the wait for the server. Only a failed
// request clears `calling`, which lets the player try again.
template <class Api>
Task GachaScreenController::Send(Api api) {
  if (std::exchange(calling, true)) co_return;
  const TouchBlock block;
  if (co_await Posted(std::move(api))) co_return EndPostApi();
  calling = false;
}

// `calling` stays set: the scene is left, and its buttons must not draw again while the curtain closes.
void GachaScreenController::EndPostApi() {
  // Moves the tutorial on after the first draw, so that the result window opens in its first-draw
  // form. A redraw already has the later value and leaves it alone.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha)
    TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_gacha_result);
  AudioManager::Instance()->PlaySe(CommonSE::gacha_enter);
  SceneManager::Instance()->LoadScene("GachaAnimation");
}

}  // namespace velumen
