/*
 * Leads the player through a first card growth: the growth button, a card in the list, the powder
 * on the desk, the question, the result and the way home. The numbered methods are called in that
 * order as the screens come up, and each hands steps to the one MiniTutorialController.
 * `cardTutorialState` says how far the guide is, and Running answers from it. Leave ends the
 * guide; GiveUp also marks the tutorial as done.
 */
#include "game/cards/grown/CardTutorialController.h"

#include "engine/lists/ScrollView.h"
#include "engine/text/Label.h"
#include "game/cards/cells/IkuseiCardContent.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/growth/CardGrowItem.h"
#include "game/cards/growth/GrowthDesk.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

constexpr MissionCharaId kFirstGuide{44}, kItemGuide{54};
constexpr ItemID crystalPowderID{305};
constexpr int kPowderToUse = 5;
constexpr float kArrowGap = 70;

std::string GetSerifu(int index) { return LocalizedGroup("HOME_GAME_PARTY_CARD_TUTORIAL_SERIFU_{0}", index); }

}  // namespace

// Null also for a tutorial that still exists but has finished, so one test is enough before a step
// is called.
Ref<CardTutorialController> CardTutorialController::Running() {
  const Ref<CardTutorialController> tutorial = Instance();
  const bool runs = tutorial && (tutorial->cardTutorialState == State::Run || tutorial->IsWaitCardTutorial());
  return runs ? tutorial : nullptr;
}

CardTutorialController::Step CardTutorialController::PointingAt(const Ref<Object>& control, PosRef direction,
                                                                Step step) {
  // Added to what the caller already listed, so the plus button can be lit together with its
  // count.
  step.highlight_images.push_back(control);
  step.return_all_images = true;
  step.restrict_tap_highlight = true;
  // Only now has its window come to rest.
  step.click_callback = {this, [this, control, direction] {
                           const Rect bounds = control->place.Bounds();
                           // A downward arrow stands above the control: a top edge at 200 puts it
                           // at 270. An upward one stands 70 below the lower edge.
                           const bool from_above = direction == PosRef::down;
                           const Vec2 edge = Node().place.FromWorld(control->place.ToWorld(
                               {bounds.Centre().x, from_above ? bounds.max.y : bounds.min.y}));
                           MiniTutorialController::Instance()->SetArrowAfter(
                               edge + Vec2{0, from_above ? kArrowGap : -kArrowGap}, direction);
                         }};
  return step;
}

void CardTutorialController::Append(Step step) {
  const auto guided = MiniTutorialController::Instance();
  // A guide that is closing counts as gone, and a new one is started with this step. Otherwise the
  // step joins the running guide, and Next moves on to it.
  if (!guided || guided->GetStatus() == TutorialOverlay::Status::Closing)
    return DataManager::InitTutorialController(kFirstGuide, {std::move(step)}, &Node());
  guided->AddInfo({std::move(step)});
  Next();
}

void CardTutorialController::Next() {
  const auto guided = MiniTutorialController::Instance();
  if (!guided) return;
  // The lit controls are given back before the guide moves on from the step that lit them.
  guided->ReleaseAllHighlight();
  guided->SkipToNextPass();
}

// ---- The steps ----

void CardTutorialController::TutorialStart(const Ref<Object>& instanceWinParent,
                                           const Ref<Object>& growthButton, const Ref<Object>& homeButton) {
  // An earlier run is removed first, so that Instance() means the new one.
  if (Instance()) Instance()->Destroy();
  // Hangs on the parent of the windows rather than on one of them, so it can last from step to
  // step.
  const auto tutorial = instanceWinParent->Add<CardTutorialController>();
  tutorial->cardTutorialState = State::Run;
  tutorial->home_button = homeButton;
  tutorial->Append(
      tutorial->PointingAt(growthButton, PosRef::down,
                           {.serifu = GetSerifu(0), .mini_pos = {150, -450}, .serifu_pos_ref = PosRef::up}));
}

void CardTutorialController::ContinueTutorial1(const Ref<IkuseiCardListView>& list) {
  target_list = list;
  // The cell is scrolled into view first, since the step needs a real object to point at.
  const Ref<IkuseiCardContent> cell =
      list->BringIntoView(PartyIkuseiDataManager::GetTutorialHighRarityCardRowId());
  // Without a card to tap the player would be stuck, so the tutorial ends and the list is
  // refreshed for normal use.
  if (!cell || cell->isUnTouchable) {
    log::Warning("強化可能なカードが存在しない");
    GiveUp();
    return list->RedrawContentLoop(true);
  }
  // Leaves the plain tap, which the step asks for, as the button's one action.
  cell->cardButton->OnLongClick.Clear();
  Append(PointingAt(&cell->cardButton->Node(), PosRef::up,
                    {.serifu = GetSerifu(1), .mini_pos = {150, -450}, .serifu_pos_ref = PosRef::up}));
}

void CardTutorialController::TutorialGrowthCard2(const Ref<GrowthDesk>& desk) {
  const auto found =
      std::ranges::find(desk->item_rows, crystalPowderID, [](const auto& row) { return row->itemId; });
  // Without a powder row the remaining steps have nothing to show.
  if (found == desk->item_rows.end()) return GiveUp();
  const Ref<CardGrowItem> powder = *found;
  const Ref<QxTabButton> itemTab = desk->growItemTabs[ToInt(GrowItemTab::Item)];

  itemTab->Button()->OnClick.Add(this, [this, powder] {
    const auto guided = MiniTutorialController::Instance();
    // The listener stays on the tab after the tutorial, so it must do nothing once that has ended.
    if (!guided || !Running()) return;
    guided->ReleaseAllHighlight();
    const Ref<ScrollView> list = powder->Node().FindAbove<ScrollView>();
    // Rows lie at negative heights in the content. A row at -600 that is 120 high gives 480, which
    // leaves room above it; one at -60 gives -180 and is clamped to 0.
    const float top =
        -list->Content().place.FromWorld(powder->Node().place.World()).y - powder->Node().place.Size().y;
    list->SetOffset({0, std::clamp(top, 0.0f, list->Range().y)});
    // The next step lights the powder row, so the scrolled list gets half a second to settle.
    After(0.5f, {this, &CardTutorialController::Next});
  });
  // The guide must not cover the powder: it stands low if that is the first row, and higher
  // otherwise.
  const Vec2 clear_of_powder{-222, found == desk->item_rows.begin() ? -560.0f : 100.0f};
  powder_count = 0;
  powder->plusButton->OnClick.Add(this, [this, desk] { CountPowder(desk); });

  if (const auto guided = MiniTutorialController::Instance()) guided->ReleaseAllHighlight();
  // Two of these steps advance through the listeners above: the tab's by the delayed Next, the
  // plus button's by CountPowder. The last one, on the grow button, holds until the question
  // appends its own.
  DataManager::InitTutorialController(
      kItemGuide,
      {{.serifu = GetSerifu(2), .mini_pos = {-222, -450}, .serifu_pos_ref = PosRef::up},
       PointingAt(&itemTab->Node(), PosRef::down, {.serifu = GetSerifu(3)}),
       {.serifu = GetSerifu(4), .mini_pos = clear_of_powder, .highlight_images = {&powder->Node()}},
       PointingAt(&powder->plusButton->Node(), PosRef::down,
                  {.serifu = GetSerifu(5), .highlight_images = {powder->selectCountObj}}),
       {.serifu = GetSerifu(6), .mini_pos = {-222, -450}, .highlight_images = {&desk->selectedCount->Node()}},
       PointingAt(desk->growButton, PosRef::down, {.serifu = GetSerifu(7)})},
      &Node());
}

void CardTutorialController::CountPowder(const Ref<GrowthDesk>& desk) {
  if (!Running()) return;
  const int count = desk->data->GetItemSelectState(crystalPowderID).count;
  // Still zero after a tap on plus means that no powder can be added, so the step could never be
  // met.
  if (count == 0) return GiveUp();
  // An unchanged count means the tap added nothing more. Counts of 1, 2, 3, 3 move on at the
  // fourth tap, and 1 to 5 at the fifth.
  if (std::exchange(powder_count, count) == count || count >= kPowderToUse) Next();
}

void CardTutorialController::TutorialGrowthCardDecision4(const Ref<Object>& okButton) {
  // The guide steps aside, for the question to be read.
  Append(PointingAt(okButton, PosRef::down, {.mini_pos = {-550, -450}}));
}

void CardTutorialController::WaitForGrowth() {
  // Takes the guide off the OK button before the state changes to waiting.
  Next();
  cardTutorialState = State::GrowWait;
}

void CardTutorialController::TutorialGrowthResult5(const Ref<Object>& closeButton) {
  // Runs as the last of the three steps starts, so the state stays at GrowWait until the close
  // button is pointed at.
  const Callback<> let_go(this, [this] { cardTutorialState = State::Run; });
  DataManager::InitTutorialController(
      kFirstGuide,
      {{.serifu = GetSerifu(8), .mini_pos = {230, -590}, .serifu_pos_ref = PosRef::up},
       {.serifu = GetSerifu(9)},
       PointingAt(closeButton, PosRef::down, {.serifu = GetSerifu(10), .pass_start_callback = let_go})},
      &Node());
}

void CardTutorialController::TutorialBackHome6() {
  // The button belongs to another screen and may be gone by now; the tutorial then simply ends.
  if (!home_button) return Leave();
  cardTutorialState = State::Finish;
  // A copy carries the extra listener, so the real home button keeps its behaviour once the
  // tutorial is over.
  const Ref<Object> copy = Copy(*home_button, home_button->Parent());
  copy->name = "tutorialHomeButton";
  copy->FindBelow<QxButton>()->OnClick.Add(this, [this, copy] {
    if (target_list) target_list->Close();
    Leave();
    if (copy) copy->Destroy();  // the party screen takes it along as it closes
  });
  Append(PointingAt(copy, PosRef::down, {.mini_pos = {550, -450}}));
}

// Does not mark the tutorial as done; GiveUp does that itself before it comes here.
void CardTutorialController::Leave() {
  cardTutorialState = State::Finish;
  if (const auto guided = MiniTutorialController::Instance()) guided->ReleaseAllHighlight();
  DataManager::DestroyTutorialController();
}

void CardTutorialController::GiveUp() {
  // Marked as done even though it was cut short, so it is not due again.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::CardSeichou);
  Leave();
}

}  // namespace velumen
