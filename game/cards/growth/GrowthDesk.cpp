/*
 * Runs the page where cards and items are chosen to grow one card. The choice lives in the shared
 * `PartyIkuseiDataManager`; taps that alter it go through `Change`, and `RedrawAllInfo` then draws
 * the page from it. `GrowCard` asks for confirmation, and the answer starts `GrowCharacter`, which
 * loads the pictures and opens the result. From there the player either comes back through
 * `GrowAgain` or leaves through `OnFinished`.
 */
#include "game/cards/growth/GrowthDesk.h"

#include "engine/lists/ScrollView.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/detail/PartnerKyaraSeichoWin.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/grown/PartnerKyokaResultController.h"
#include "game/cards/growth/CardGrowItem.h"
#include "game/cards/growth/GrowthPreview.h"
#include "game/cards/growth/NeedEnCountWin.h"
#include "game/cards/growth/PartnerKyokaCheckWin.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/content/ResourceManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<GrowthDesk> registered;

}  // namespace

// The windows opened from here stand on it, not on the desk.
Ref<Object> GrowthDesk::Window() const { return &Node().FindAbove<QxWindow>()->Node(); }

void GrowthDesk::Init(std::shared_ptr<PartyIkuseiDataManager> choice, const Ref<Object>& card_page) {
  data = std::move(choice);
  cardPage = card_page;
  data->openGrowItemTab = GrowItemTab::Card;
  RedrawAllInfo(true);
}

// ---- Drawing ----

void GrowthDesk::MakeItemRows() {
  // The list is emptied before the old rows are destroyed, so it holds none of them while the new
  // ones are made.
  for (const Ref<CardGrowItem>& row : std::exchange(item_rows, {})) row->Node().Destroy();
  for (const ItemID id : data->GetGrowItemList()) {
    const Ref<CardGrowItem> row = item_rows.emplace_back(Instantiate<CardGrowItem>(itemContentParent));
    row->Init(id);
    // The id is captured by copy, because the click comes long after the loop has moved on.
    row->minusButton->OnClick.Add(this, [=, this] { Change([&] { data->UpdateSelectGrowItem(id, -1); }); });
    row->plusButton->OnClick.Add(this, [=, this] { Change([&] { data->UpdateSelectGrowItem(id, 1); }); });
    row->maxButton->OnClick.Add(this, [=, this] { Change([&] { data->UpdateSelectGrowItemMax(id); }); });
  }
  noHaveGrowItemText->SetActive(item_rows.empty());
  itemContentParent->FindAbove<ScrollView>()->SetOffset({});
}

// With `needRefresh` the rows are made anew, which updates the numbers held and scrolls to the
// top. Without it they stay where they are, and just the chosen counts change.
void GrowthDesk::RedrawAllInfo(bool needRefresh) {
  const std::array chosen{data->growCardRowIds.size(), data->growItems.size()};
  // The index is also the value of the tab, so cards and items must keep the same order in
  // `chosen`, the enum, the tabs and the badges.
  for (int i = 0; i < std::ssize(chosen); ++i) {
    growItemTabs[i]->SetTab(GrowItemTab{i} == data->openGrowItemTab);
    countBadges[i]->SetActive(chosen[i] > 0);
    countBadges[i]->FindBelow<Label>()->SetText(std::to_string(chosen[i]));
  }
  cardPage->SetActive(data->openGrowItemTab == GrowItemTab::Card);
  itemPage->SetActive(data->openGrowItemTab == GrowItemTab::Item);
  selectedCount->SetText(Format("{0}/{1}", data->itemSelectCount(), CardRules::kGrowSelectLimit));
  growButton->Child("mask")->SetActive(!data->IsPossibleGrow());
  preview->Show(*data->GetMyCardInfo(data->growTargetCardRowId), data->grownCardInfo);

  // Comes before the loop, so that new rows get their counts too.
  if (needRefresh) MakeItemRows();
  for (const Ref<CardGrowItem>& row : item_rows) {
    const auto [count, number] = data->GetItemSelectState(row->itemId);
    row->SetUseItemCount(count, number);
  }
  OnRedraw.Fire(needRefresh);
}

// ---- Choosing ----

void GrowthDesk::Change(const std::function<void()>& change) {
  // If the check returns true, a window opens first, and the page is redrawn when it calls back.
  if (!data->CalcCurrentGrowInfoWithResetCheck(change)) return RedrawAllInfo(false);
  data->OpenCancellWinByLimitBreakDegrease({this, [this] { RedrawAllInfo(false); }});
}

void GrowthDesk::OpenTab(GrowItemTab tab) {
  data->openGrowItemTab = tab;
  RedrawAllInfo(false);
}

void GrowthDesk::ClearSelectCard() {
  Change([this] {
    // Clears the open tab alone; what is chosen on the other stays.
    data->openGrowItemTab == GrowItemTab::Item ? data->ResetSelectGrowAllItem()
                                               : data->ResetSelectGrowAllCard();
  });
}

void GrowthDesk::OpenGrowListWindow() {
  PartnerKyaraSeichoWin::OpenFor(*data->GetMyCardInfo(data->growTargetCardRowId), Window(),
                                 {this, [this] { RedrawAllInfo(false); }});
}

// ---- Growing ----

void GrowthDesk::GrowCard() {
  // The mask merely shows that growing is not possible, so it is checked here again.
  if (!data->IsPossibleGrow()) return;
  const auto tutorial = CardTutorialController::Running();
  const int cost = data->grownCardInfo.growCostEn;
  // Too little money ends the tutorial for good, since its next step would need the question that
  // is not opened now.
  if (!data->IsEnoughGrowEn()) {
    if (tutorial) tutorial->GiveUp();
    return Instantiate<NeedEnCountWin>(Window())->Init(cost);
  }
  const auto question = Instantiate<PartnerKyokaCheckWin>(Window());
  checkWin = question;
  question->Init(
      data->growTargetCardRowId, data->growCardRowIds, data->growItems, cost,
      {this, [this](const std::vector<int>&, bool great_success) { Start(GrowCharacter(great_success)); }});
  if (tutorial) tutorial->TutorialGrowthCardDecision4(&question->OkButton->Node());
}

Routine GrowthDesk::GrowCharacter(bool great_success) {
  // Marked as done as soon as the growth has succeeded, so leaving during the result does not
  // bring the tutorial back.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou))
    TutorialUtil::EndKobetsuTutorial(KobetsuType::CardSeichou);
  // A copy, so the card as it was outlasts the loading below.
  const CardCopy before = data->beforeGrowCache;
  // The result window takes its sprites directly in `Init`, so they must be loaded by then.
  co_await Called([&](Callback<> loaded) {
    ResourceManager::Instance()->LoadSpritesbyList(PartnerKyokaResultController::PictureNames(before.card_id),
                                                   loaded);
  });
  Instantiate<PartnerKyokaResultController>(Window())->Init(
      before, great_success, {this, &GrowthDesk::GrowAgain}, {this, [this] { OnFinished.Fire(); }});
  // Goes after the result is in place, so the desk does not show in between.
  checkWin->Dismiss();
}

void GrowthDesk::GrowAgain() {
  // The materials are used up, so the choice starts afresh and the rows are made again with the
  // new numbers held.
  data->InitPartyGrowItemSelectView();
  RedrawAllInfo(true);
}

}  // namespace velumen
