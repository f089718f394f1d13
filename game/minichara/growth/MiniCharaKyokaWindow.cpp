/*
 * Runs the growth window of one character. It owns the plan and lends it to both tabs; every
 * change they make comes back to `PlanChanged`, which redraws the balance and both tabs, because
 * points planned on one leave fewer for the other. Confirming sends the plan, shows the result and
 * starts a new plan through `Rebuild`. Leaving with a plan still open first asks whether to send
 * or drop it.
 */
#include "game/minichara/growth/MiniCharaKyokaWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/minichara/cells/MiniStars.h"
#include "game/minichara/cells/PartyMissionCard.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/growth/GlobalCoroutine.h"
#include "game/minichara/growth/KyokaOtherScreenController.h"
#include "game/minichara/growth/KyokaParameterScreenController.h"
#include "game/minichara/growth/MiniCharaKyoukaResultWindow.h"
#include "game/minichara/growth/chart/RadarChartViewController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniCharaKyokaWindow, MiniCharaKyoukaResetConfirmWindow> registered;

// Also the positions in `screenTabs`, so the order must match the tabs.
enum GrowthTab { kParameterTab, kOtherTab };

}  // namespace

void MiniCharaKyokaWindow::InitMiniCharaKyokaWindow(int chara_row_id, Callback<> closeAction) {
  saveCharaId = chara_row_id;
  saveCloseAction = std::move(closeAction);
  ShowPicture(purse->Child("pointIcon")->Find<Image>(), Util::Named(Util::item_icon, Util::mission_point));
  // Needs the character's id, which is why that is stored first.
  Rebuild();
  OnScreenTabButton(kParameterTab);
  Open({this, &MiniCharaKyokaWindow::OpenTutorial});
  // Asked for here and not in `Rebuild`, so the rebuild after sending does not call for the
  // opening animation again.
  parameterScreenController->AnimationNowParameter();
}

void MiniCharaKyokaWindow::Rebuild() {
  const auto mini = DataManager::my_mini().GetCardInfo(saveCharaId);
  const Callback<> changed(this, &MiniCharaKyokaWindow::PlanChanged);
  // Assigned to the same member, because tabs, rows and steppers hold pointers to it. Old rows may
  // now carry target numbers that the new plan lacks, so both tabs are set up again before
  // `PlanChanged` makes them read it.
  plan = GrowthPlan(*mini);
  charaIcon->Init(saveCharaId, &Node());
  charaNameText->SetText(RowOf(*mini).name);
  stars->Show(RowOf(*mini).rarity);
  parameterScreenController->InitParameterScreen(plan, changed);
  otherScreenController->InitKyokaOtherScreen(*mini, plan, changed);
  PlanChanged();
}

void MiniCharaKyokaWindow::PlanChanged() {
  const int planned = plan.TotalPoints();
  // Shows what would be left: 500 owned with 120 planned gives 380.
  userMissionPointText->SetText(AsGain(Util::Get3DigitSring(plan.OwnedPoints() - planned), planned > 0));
  fukidashiObject->SetActive(planned > 0);
  fukidashiText->SetText(Localized("MINI_GROWTH_PLANNED", Util::Get3DigitSring(planned)));
  // Goes by `IsEmpty` and not by the points, since a plan of limit items alone costs none and can
  // still be sent.
  decideButtonMaskObject->SetActive(plan.IsEmpty());
  parameterScreenController->Refresh();
  otherScreenController->UpdateExpendMissionPoint();
}

void MiniCharaKyokaWindow::OnScreenTabButton(int tabId) {
  ChooseTab(screenTabs, screenObjects, tabId);
  // Starts at each choice of this tab; the routine itself finds out whether the tutorial is still
  // due.
  if (tabId == kOtherTab) GlobalCoroutine::Run(Wait2FramTutorial());
}

void MiniCharaKyokaWindow::OnDecideButton() {
  if (plan.IsEmpty()) return;
  const auto send = [this] {
    // The answer brings a new copy; this one keeps the old values.
    SendExpendMissionPoint({this, [this, before = DataManager::my_mini().GetCardInfo(saveCharaId)] {
                              Instantiate<MiniCharaKyoukaResultWindow>(&Node())->Init(*before);
                              // Without this, the steps just sent would stay planned on top of the
                              // new values: 80 with 10 steps would become 90 and show 100.
                              Rebuild();
                            }});
  };
  AskOkCancel(Localized("HOME_GAME_PARTY_MINI_CHARA_KYOKA_WINDOW_MESSAGE"), {this, send}, {},
              Localized("HOME_GAME_PARTY_MINI_CHARA_KYOKA_WINDOW_TITLE"));
}

void MiniCharaKyokaWindow::SendExpendMissionPoint(Callback<> action) {
  Post(MissionCharacterGrow(saveCharaId, plan.Spending()), std::move(action));
}

void MiniCharaKyokaWindow::OnClearButton() {
  plan.Clear();
  // `Clear` changes the plan without telling anyone, so the redraw has to be asked for here.
  PlanChanged();
}

// An empty plan closes at once. Otherwise both answers end in `CloseWindow`: dropping the plan
// goes there directly, while sending passes it along as the action for the request. The result
// window is not shown on this way out.
void MiniCharaKyokaWindow::OnBackButton() {
  if (plan.IsEmpty()) return CloseWindow();
  const Callback<> leave(this, &MiniCharaKyokaWindow::CloseWindow);
  Instantiate<MiniCharaKyoukaResetConfirmWindow>(&Node())->Init(
      {this, [=, this] { SendExpendMissionPoint(leave); }}, leave);
}

void MiniCharaKyokaWindow::CloseWindow() {
  // The action is taken out of the member before it runs, so the window does not keep it for a
  // second call.
  std::exchange(saveCloseAction, {})();
  Dismiss();
}

// Sets up the part of the tutorial that plays on the first tab. Within a step, the texts, their
// places and the pointers are listed in the same order: in the first step, text 0 belongs to the
// purse and text 1 to the chart. Two steps wait for a tap on what they light up, first the plate
// and at the end the other tab. Choosing that tab starts `Wait2FramTutorial`, which adds the
// closing steps.
void MiniCharaKyokaWindow::OpenTutorial() {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniKyouka)) return;
  const auto text = [](int index) {
    return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_KYOKA_WINDOW_TUTORIAL_TEXT_{0}", index);
  };
  const auto at = [this](const Ref<Object>& control, Vec2 offset) {
    return PlaceBeside(Node(), control, offset);
  };
  // Plate 1 must stay the one that `OnGraphParameter` waits for, or the tap would not move the
  // tutorial on.
  const Ref<RadarChartViewController> radar = parameterScreenController->radarChartViewController;
  const Ref<Object> chart = &radar->Node(), happy = radar->plates[1],
                    controls = parameterScreenController->controls;
  const Ref<Object> other_tab = &screenTabs[kOtherTab]->Node();
  DataManager::InitTutorialController({{.text = {text(0), text(1)},
                                        .text_pos = {at(purse, {-340, 0}), at(chart, {0, -356})},
                                        .point_pos = {at(purse, {-156, 0}), at(chart, {0, -272})},
                                        .point_rotation = {0, 90},
                                        .highlight_images = {purse, chart}},
                                       {.text = {text(2)},
                                        .text_pos = {at(happy, {232, 0})},
                                        .arrow_pos = at(happy, {0, -96}),
                                        .highlight_images = {happy},
                                        .return_all_images = true,
                                        .restrict_tap_highlight = true},
                                       {.text = {text(3)},
                                        .text_pos = {at(controls, {0, 248})},
                                        .point_pos = {at(controls, {0, 164})},
                                        .point_rotation = {90},
                                        .highlight_images = {controls},
                                        .return_all_images = true},
                                       {.text = {text(4)},
                                        .text_pos = {at(chart, {0, -356})},
                                        .point_pos = {at(chart, {0, -272})},
                                        .point_rotation = {90},
                                        .highlight_images = {chart},
                                        .return_all_images = true},
                                       {.arrow_pos = at(other_tab, {0, -96}),
                                        .highlight_images = {other_tab},
                                        .return_all_images = true,
                                        .restrict_tap_highlight = true}},
                                      &Node());
}

// The tab has only just been switched, and the tutorial measures places beside its rows, so that
// is done two frames later. The need is checked after the wait, so a tutorial that ended meanwhile
// adds nothing.
Routine MiniCharaKyokaWindow::Wait2FramTutorial() {
  co_await Frames(2);
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniKyouka)) otherScreenController->AddTutorial(Node());
}

// Both callbacks are stored before the window is presented, so they are in place when the player
// can answer.
void MiniCharaKyoukaResetConfirmWindow::Init(Callback<> send, Callback<> discard) {
  on_send = std::move(send);
  on_discard = std::move(discard);
  Present();
}

}  // namespace velumen
