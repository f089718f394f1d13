/*
 * Shows the chart and the details of one chosen target, and passes the player's taps on to the
 * plan. A tap on a chart plate goes through `OnGraphParameter` to `Select`, which binds the
 * stepper to the target and redraws. A change of the plan is only reported through `on_changed`;
 * the redraw comes when the owner calls `Refresh`. `InitParameterScreen` must come before any of
 * this, since the plan is null until then.
 */
#include "game/minichara/growth/KyokaParameterScreenController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/Names.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/minichara/growth/GrowthButtons.h"
#include "game/minichara/growth/GrowthPlan.h"
#include "game/minichara/growth/chart/RadarChartViewController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<KyokaParameterScreenController> registered;

/// The tutorial waits for this one to be chosen.
constexpr int kHappyTarget = 1;

/// "84", or "84 ▶ 120"
std::string BeforeAndAfter(std::string_view form, int before, int after) {
  return Format(form, before) + (after == before ? "" : " ▶ " + AsGain(Format(form, after)));
}

}  // namespace

void KyokaParameterScreenController::Build() {
  // The order of the plates gives the target numbers. `axis++` runs as each handler is made, so
  // each one keeps its own number.
  for (int axis = 0; const Ref<Object>& plate : radarChartViewController->plates)
    plate->Find<QxButton>()->OnClick.Add(this, [this, target = axis++] { OnGraphParameter(target); });
}

void KyokaParameterScreenController::InitParameterScreen(GrowthPlan& to, Callback<> changed) {
  plan = &to;
  on_changed = std::move(changed);
  // Selects the old target again, which binds the stepper anew and sets the item panel to match
  // the new plan. Both members must be set before it.
  Select(actualParameterId);
}

void KyokaParameterScreenController::AnimationNowParameter() {
  radarChartViewController->AnimateFromCentre();
}

// The stepper should take input exactly when the chart is not animating. Equal flags mean that the
// state is wrong, and only then is it flipped; on other frames nothing is written.
void KyokaParameterScreenController::OnFrame() {
  const Ref<CanvasGroup> group = buttons->Node().Find<CanvasGroup>();
  if (group->IsInteractable() == radarChartViewController->IsAnimating())
    group->SetInteractable(!group->IsInteractable());
}

void KyokaParameterScreenController::OnGraphParameter(int target) {
  if (target == actualParameterId) return;
  const Ref<TextTutorialController> tutorial = TextTutorialController::Instance();
  // The tutorial step that lights up this plate is left by tapping it, so the constant has to
  // match the plate used in the window's tutorial.
  if (target == kHappyTarget && tutorial && TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniKyouka))
    tutorial->SkipToNextPass();
  Select(target);
}

// The stepper is bound and the item panel switched before `Refresh`, which updates the one and
// asks whether the other is on.
void KyokaParameterScreenController::Select(int target) {
  actualParameterId = target;
  buttons->Bind(*plan, target, on_changed);
  upperLimitReleaseObject->SetActive(plan->IsUseGrowthLimitItem(target));
  // `LimitItem` has entries for parameters only and would throw for a skill; the test rules skills
  // out.
  if (plan->IsUseGrowthLimitItem(target))
    ShowPicture(itemIcon, Util::Named(Util::item_icon, plan->LimitItem(target)));
  Refresh();
}

void KyokaParameterScreenController::Refresh() {
  ShowChart();
  ShowTarget();
  if (upperLimitReleaseObject->IsSwitchedOn()) ShowLimitItem();
}

// The axes use the plan's target numbers, so an axis can be passed straight to it.
void KyokaParameterScreenController::ShowChart() {
  RadarChartViewController::State chart{.selected = actualParameterId};
  for (int axis = 0; axis < RadarScale::kAxes; ++axis) {
    chart.before[axis] = plan->Value(axis);
    chart.after[axis] = plan->Planned(axis);
    chart.cap_before[axis] = plan->Cap(axis);
    chart.cap_after[axis] = plan->PlannedCap(axis);
  }
  radarChartViewController->Show(chart);
}

void KyokaParameterScreenController::ShowTarget() {
  const int target = actualParameterId;
  // Measured against the cap with planned items, so adding an item at the limit brings the price
  // and the stepper back.
  const bool is_parameter = GrowthPlan::IsParameter(target),
             at_limit = plan->Planned(target) >= plan->PlannedCap(target);
  target_name->SetText(is_parameter ? LocalizedGroup("MISSION_UTIL_PARAM_NAME_{0}", target + 1)
                                    : Localized(target == GrowthPlan::kLeaderSkill ? "MINI_LEADER_SKILL"
                                                                                   : "MINI_MISSION_SKILL"));
  needPointText->SetText(
      BeforeAndAfter(is_parameter ? "{0}" : "Lv.{0}", plan->Value(target), plan->Planned(target)));
  singlePointText->SetText(at_limit ? ""
                                    : Localized("HOME_GAME_PARTY_MINI_CHARA_KYOKA_PARAM_SINGLE_POINT",
                                                Util::Get3DigitSring(plan->GetNeedMissionPoint(target))));
  // A skill below its limit leaves this empty; a parameter below its limit gets its text just
  // after.
  nextRankText->SetText(at_limit ? Localized("MINI_GROWTH_AT_LIMIT") : "");
  if (is_parameter && !at_limit) {
    const GrowthPlan::NextRank next = plan->NextRankOf(target);
    const std::string goal = next.rank ? DataManager::GetKyaraRankStr(*next.rank)
                                       : Localized("HOME_GAME_PARTY_MINI_CHARA_KYOKA_PARAM_RANK_LABEL_MAX");
    nextRankText->SetText(
        Localized("MINI_GROWTH_NEXT_RANK", goal, AsGain(Util::Get3DigitSring(next.missing_points))));
  }
  // Goes by the current value, not the planned one. With value 80 and both plan and cap at 100,
  // the stepper stays, so that the steps can be taken back.
  buttons->Node().SetActive(plan->Value(target) < plan->PlannedCap(target));
  buttons->SwitchPlusMinusButton();
}

// Only for parameters, as the item calls are indexed by them. The count falls as items are
// planned: 3 held and 1 planned shows 2.
void KyokaParameterScreenController::ShowLimitItem() {
  const int parameter = actualParameterId;
  haveCountItem->SetText(Localized("MINI_GROWTH_HELD", AsGain(std::to_string(plan->ItemsLeft(parameter)),
                                                              plan->CanRemoveItem(parameter))));
  limitReleaseParameter->SetText(Localized(
      "MINI_GROWTH_LIMIT", BeforeAndAfter("{0}", plan->Cap(parameter), plan->PlannedCap(parameter))));
  plusItemButton->SetSprite(plan->CanAddItem(parameter) ? "button_plus" : "button_plus_off");
  minusItemButton->SetSprite(plan->CanRemoveItem(parameter) ? "button_minus" : "button_minus_off");
}

// Only the sign of `by` counts: above 0 plans one item, anything else takes one back. Until the
// release flag is set, a notice appears and the plan is left alone.
void KyokaParameterScreenController::ChangeLimitRelease(int by) {
  if (!DataManager::third_anniv_gacha_release_flag())
    return ShowNotice(Localized("HOME_GAME_PARTY_MINI_CHARA_KYOKA_PARAM_NEED_ITEM_NOT_OPENED"));
  by > 0 ? plan->AddItem(actualParameterId) : plan->RemoveItem(actualParameterId);
  // Redraws this tab by way of the owner, which also updates the other tab and the balance.
  on_changed();
}

}  // namespace velumen
