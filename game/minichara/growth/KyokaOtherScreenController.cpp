/*
 * Builds and updates the rows for traits and positions. Rows still to be gained come from the plan
 * and carry a stepper; gained ones come from the character and are filled once.
 * `InitKyokaOtherScreen` makes all rows anew, and `UpdateExpendMissionPoint` then only redraws the
 * ungained ones from the plan. The rows keep a pointer to the plan and their target number, so
 * they must be rebuilt when the plan's list of ungained entries changes.
 */
#include "game/minichara/growth/KyokaOtherScreenController.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/growth/GrowthButtons.h"
#include "game/minichara/growth/GrowthPlan.h"
#include "game/minichara/growth/chart/RadarChartViewController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/traits/MiniTokuseiButton.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

const Registered<KyokaOtherScreenController, AcquiredItemController, UngainedItemController> registered;

}  // namespace

// The position decides: the trait is read only when the position is `none`.
std::string ShowUnlockable(const Ref<Image>& icon, const Unlockable& what) {
  if (what.position != MissionCharaPosition::none) {
    icon->SetSprite(PositionPicture(what.position));
    return PositionName(what.position);
  }
  ShowTraitIcon(icon, what.trait);
  return DataManager::characteristic_table().GetInfo(what.trait).name;
}

// Serves both kinds of row, since the ungained row inherits it. The text keys are put together
// from two choices, so an ungained trait takes its kind from the key ending in
// `UNGAINED_ITEM_CHARACT`, and a gained position from `AQUIRED_ITEM_POSITION`.
void AcquiredItemController::Init(const Unlockable& what) {
  const std::string keys = what.IsGained() ? "HOME_GAME_PARTY_MINI_CHARA_AQUIRED_ITEM_"
                                           : "HOME_GAME_PARTY_MINI_CHARA_KYOKA_UNGAINED_ITEM_";
  name_text->SetText(ShowUnlockable(iconImage, what));
  markText->SetKey(keys + (what.position == MissionCharaPosition::none ? "CHARACT" : "POSITION"));
  description->SetText(Localized(keys + "NEED_MISSION_POINT", Util::Get3DigitSring(what.need)));
}

void UngainedItemController::Bind(GrowthPlan& to, int its_target, Callback<> changed) {
  plan = &to;
  target = its_target;
  // The stepper gets the plan to change it; the row's own pointer is const and only reads.
  buttons->Bind(to, target, std::move(changed));
}

// `Bind` must have come first, as the plan is null until then. Both bars are shares of the full
// need: 300 held and 450 planned of 600 fill 0.5 and 0.75. The casts matter, because whole-number
// division would give 0 until the need is met.
void UngainedItemController::UpdateItem() {
  const int held = plan->Value(target), planned = plan->Planned(target), need = plan->Cap(target);
  nowMissionPointBar->SetFillAmount(static_cast<float>(held) / static_cast<float>(need));
  addMissionPointBar->SetFillAmount(static_cast<float>(planned) / static_cast<float>(need));
  missionPointText->SetText(Util::Get3DigitSring(held) +
                            (planned == held ? "" : " ▶ " + AsGain(Util::Get3DigitSring(planned))));
  maxTextObject->SetActive(planned >= need);
  // Needed even if this row did not change: points planned elsewhere lower what is left for its
  // next step.
  buttons->SwitchPlusMinusButton();
}

void KyokaOtherScreenController::InitKyokaOtherScreen(const MiniCopy& mini, GrowthPlan& plan,
                                                      Callback<> changed) {
  // The references are dropped along with the rows, so a later update does not reach destroyed
  // ones.
  ungainedItemList.clear();
  for (const Ref<Object>& row : content->Children()) row->Destroy();
  // The number runs along with the plan's list, whose first entry is `kFirstUnlockable`. Each row
  // gets its own copy of `changed`.
  for (int target = GrowthPlan::kFirstUnlockable; const Unlockable& what : plan.Ungained()) {
    const auto row = ungainedItemList.emplace_back(ungainedItemObject.Make<UngainedItemController>(content));
    row->Init(what);
    row->Bind(plan, target++, changed);
  }
  for (const Unlockable& what : UnlockablesOf(mini)) {
    if (what.IsGained()) acquiredItemObject.Make<AcquiredItemController>(content)->Init(what);
  }
  nothing->SetActive(content->ChildCount() == 0);
}

void KyokaOtherScreenController::UpdateExpendMissionPoint() {
  for (const auto& row : ungainedItemList) row->UpdateItem();
}

void KyokaOtherScreenController::AddTutorial(const Object& screen) {
  const Ref<TextTutorialController> tutorial = TextTutorialController::Instance();
  if (!tutorial) return;
  // Without rows, the tutorial points at the notice shown in their place.
  const Ref<Object> first = content->ChildCount() > 0 ? content->Child(0) : Ref<Object>(nothing);
  tutorial->AddInfo(
      {{.text = {Localized("HOME_GAME_PARTY_MINI_CHARA_KYOKA_OTHER_TUTORIAL_TEXT")},
        .text_pos = {PlaceBeside(screen, first, {-130, 228})},
        .point_pos = {PlaceBeside(screen, first, {-130, 144})},
        .point_rotation = {90},
        .highlight_images = {first},
        .return_all_images = true},
       {.return_all_images = true,
        .close_end = true,
        .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::MiniKyouka); }}}});
  // Comes after `AddInfo`, so that the added steps are there when the tutorial moves on from the
  // one that waited for this tab.
  tutorial->SkipToNextPass();
}

}  // namespace velumen
