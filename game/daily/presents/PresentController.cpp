/*
 * Runs the present box with its two views, unreceived and received. OnChangeButton sets the view
 * and prepares the rows, and ShowWin fills them, the count and the buttons from the present info.
 * Receiving one present or all of them ends in OpenGetPresent, which shows what came and what did
 * not, then calls ShowWin again so that the list matches the new state.
 */
#include "game/daily/presents/PresentController.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/daily/presents/PresentGetWin.h"
#include "game/daily/presents/PresentInfoWin.h"
#include "game/daily/presents/SinglePresent.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/home/HomeDialogs.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<PresentController> registered;

using SharedPresent = std::shared_ptr<PresentInfo::Info>;

// An empty list has to be ruled out, because all_of is true for it and the button would be masked
// with nothing to receive.
bool NoneFits(const PresentInfo::List& presents) {
  return !presents.empty() && std::ranges::all_of(presents, [](const SharedPresent& present) {
    return FitOf(*present) == PresentFit::IsTooMuch;
  });
}

}  // namespace

void PresentController::Init() { OnChangeButton(PresentView::UnreceivedView); }

void PresentController::Opened() {
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Present)) OpenTutorial();
  if (Util::LoadInt(PPKeys::PRESENT_EXPIRE) != 1) return;
  // Cleared and saved before the notice is shown, so that it appears once for each time the flag
  // is set.
  Util::SaveInt(PPKeys::PRESENT_EXPIRE, 0);
  Util::Save();
  Show(HomeNotice(Localized("HOME_GAME_PRESENT_ITEM_EXPIRED_MESSAGE"), WinTitleBackColor::pink));
}

void PresentController::InnerClose() {
  DataManager::present_info().UpdateIsNew();
  CoveringWindow::InnerClose();
}

void PresentController::OpenTutorial() {
  // Measured from the upper edge of the list, so it holds for any screen height. The texts sit 80
  // away from the points: the first below its point, the second above.
  const float below_first_row = ScreenBounds(list->Node()).max.y - 200;
  const float above_button = ScreenBounds(*get_all_button).max.y + 24;
  TextTutorialController::Info step{
      .text = {Localized("HOME_GAME_PRESENT_TUTORIAL_MESSAGE_0"),
               Localized("HOME_GAME_PRESENT_TUTORIAL_MESSAGE_1")},
      .text_pos = {{0, below_first_row - 80}, {0, above_button + 80}},
      .point_pos = {{0, below_first_row}, {0, above_button}},
      .point_rotation = {90, 90},
      .highlight_images = {get_all_button},
      .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::Present); }}};
  // The box may be empty, and then there is no row to highlight.
  if (const Ref<Object> first_row = list->CellOf(0)) step.highlight_images.push_back(first_row);
  DataManager::InitTutorialController({std::move(step)}, Node().Parent());
}

// ---- The lists ----

void PresentController::OnChangeButton(PresentView view) {
  actual_view = view;
  for (int i = 0; const Ref<QxTabButton>& tab : tabs) tab->SetTab(PresentView{i++} == view);
  // Starts with an empty list just to set how a row is prepared; ShowWin hands over the presents.
  // The handlers are replaced and not added, so a row prepared again for another present does not
  // act for the earlier one too.
  list->Show<SinglePresent>(PresentInfo::List(), [this](SinglePresent& row, const SharedPresent& present) {
    row.Init(*present);
    row.receive_button->OnClick.Replace(this, [this, id = present->id] { ClickGetPresent(id); });
    row.syosai_button->OnClick.Replace(this, [this, id = present->id] { ClickPresentInfo(id); });
  });
  ShowWin();
}

PresentInfo::List PresentController::PresentsOfView() const {
  const bool wants_received = actual_view == PresentView::ReceivedView;
  PresentInfo::List presents = DataManager::present_info().GetList();
  // The list is a copy, so erasing and sorting leave the present info as it was.
  std::erase_if(presents, [&](const SharedPresent& present) { return present->received != wants_received; });
  if (wants_received) {
    // The latest come first, and at equal times the higher id: (100, 4), (90, 9), (100, 7) become
    // 7, 4, 9. Unreceived presents keep the order of the present info.
    std::ranges::sort(presents, std::greater(), [](const SharedPresent& present) {
      return std::pair(present->received_time, present->id);
    });
  }
  return presents;
}

// Has to run after any change of the view or of the presents. The count covers the current view
// alone, and the button for receiving all shows just for unreceived presents.
void PresentController::ShowWin() {
  const PresentInfo::List presents = PresentsOfView();
  info_list_count_text->SetText(std::to_string(presents.size()) + "/1000");
  get_all_button->SetActive(actual_view == PresentView::UnreceivedView && !presents.empty());
  buttonMaskObject->SetActive(NoneFits(presents));
  list->Change(presents);
}

// ---- Receiving ----

void PresentController::ClickPresentInfo(PresentId id) {
  // The window gets a callback to ClickGetPresent, so receiving from there passes the same check
  // as from the row.
  Instantiate<PresentInfoWin>(&Node())->OpenWin(*DataManager::present_info().GetInfoById(id),
                                                {this, [this, id] { ClickGetPresent(id); }});
}

void PresentController::ClickGetPresent(PresentId id) {
  // A present that has already been received sends no second request.
  if (DataManager::present_info().GetInfoById(id)->received) return;
  Post(PresentReceiveApi(id, {this, &PresentController::OpenGetPresent}));
}

void PresentController::GetAllItem() {
  // The mask is on when not one of the presents fits, so a request would bring nothing.
  if (buttonMaskObject->IsSwitchedOn()) return;
  Post(PresentReceiveApi(PresentReceiveApi::Receipt(this, &PresentController::OpenGetPresent)));
}

// What was received is shown first, and the rest when that window calls back; with nothing
// received, the rest is shown at once. The callback holds a copy of `unopened`, as the reference
// may not outlast this call.
void PresentController::OpenGetPresent(const Rewards& received, const Rewards& unopened) {
  if (received.empty()) {
    OpenUnreceivedPresent(unopened);
  } else {
    Instantiate<PresentGetWin>(&Node())->Init(received,
                                              {this, [this, unopened] { OpenUnreceivedPresent(unopened); }});
  }
  DataManager::gacha_info().PlayBachAction();
  // Does not wait for the reward window, so the list behind it is already up to date.
  ShowWin();
}

// An empty list opens no window, so callers need not check.
void PresentController::OpenUnreceivedPresent(const Rewards& unopened) {
  if (!unopened.empty()) Instantiate<PresentGetWin>(&Node())->InitUnreceived(unopened);
}

}  // namespace velumen
