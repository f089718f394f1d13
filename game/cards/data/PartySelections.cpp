/*
 * Keeps what the player has picked for growing a card and for parting with cards. Growth goes from
 * InitPartyGrowView through SetGrowTargetCard to InitPartyGrowItemSelectView, after which cards
 * and items can be picked. Changes to the picks rebuild the preview grownCardInfo, and the next
 * pick is judged against that preview, so the two must not drift apart. The farewell list stands
 * apart and has no preview.
 */
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/words/SharedIds.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/MyItem.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

using ItemCount = std::pair<ItemID, int>;

/// The items 308 to 310 are listed backwards.
int PlaceInItemList(ItemID id) { return ToInt(id) == 308 ? 310 : ToInt(id) == 310 ? 308 : ToInt(id); }

const CharacterCardTable::Info& TableRowFor(const CardCopy& card) {
  return DataManager::character_card_table().GetInfo(card.card_id);
}

}  // namespace

// ---- Growth ----

void PartyIkuseiDataManager::InitPartyGrowView() {
  growTargetCardRowId = Util::party_null_card;
  SetResinId(-1);
  DataManager::shibori_info().SetView(KyaraViewMode::kyoka_select);
}

// An empty row is ignored, so the previous target stays.
void PartyIkuseiDataManager::SetGrowTargetCard(int rowId) {
  if (rowId != Util::party_null_card) growTargetCardRowId = rowId;
}

// Needs a target, because its record is copied here as the state before growth. The picks are
// cleared first so that the first preview shows the card unchanged.
void PartyIkuseiDataManager::InitPartyGrowItemSelectView() {
  growCardRowIds.clear();
  growItems.clear();
  beforeGrowCache = *GetMyCardInfo(growTargetCardRowId);
  CalcCurrentGrownCardInfo();
  DataManager::shibori_info().SetView(KyaraViewMode::kyoka);
}

void PartyIkuseiDataManager::CalcCurrentGrownCardInfo() {
  if (growTargetCardRowId == Util::party_null_card) return;
  grownCardInfo = CardRules::PreviewGrowth(*GetMyCardInfo(growTargetCardRowId), growCardRowIds, growItems);
}

// Below the top level any card helps. At the top level only a limit break is left, which takes the
// same character at no more than one rarity below: for a target of 4, a 3 passes and a 2 does not.
bool PartyIkuseiDataManager::HelpsToGrow(int rowId) const {
  if (!grownCardInfo.isMaxLevel) return true;
  const auto& target = TableRowFor(*GetMyCardInfo(growTargetCardRowId));
  const auto& material = TableRowFor(*GetMyCardInfo(rowId));
  return !grownCardInfo.isMaxLimitBreak && material.chara_id == target.chara_id &&
         ToInt(target.rarity) - ToInt(material.rarity) <= 1;
}

void PartyIkuseiDataManager::UpdateSelectKyaraRowId(int rowId) {
  if (rowId == Util::party_null_card) return;
  // Erasing comes first, so a picked card can be taken back even when the limit is reached or it
  // no longer helps.
  if (std::erase(growCardRowIds, rowId) == 0) {
    if (itemSelectCount() >= CardRules::kGrowSelectLimit || !HelpsToGrow(rowId)) return;
    growCardRowIds.push_back(rowId);
  }
  CalcCurrentGrownCardInfo();
}

// Drops a picked card that has since become a kept one.
void PartyIkuseiDataManager::CheckSelectCard(int rowId) {
  if (CardRules::IsKept(*GetMyCardInfo(rowId)) && std::erase(growCardRowIds, rowId) > 0)
    CalcCurrentGrownCardInfo();
}

void PartyIkuseiDataManager::UpdateSelectGrowItem(ItemID id, int deltaCount) {
  if (id == ItemID::none) return;
  auto chosen = std::ranges::find(growItems, id, &ItemCount::first);
  if (chosen == growItems.end()) {
    // The limit is asked only for a new kind of item. Raising the count of a kind already picked
    // does not pass through here.
    if (deltaCount < 0 || itemSelectCount() >= CardRules::kGrowSelectLimit) return;
    chosen = growItems.insert(chosen, {id, 0});
  }
  const bool helps =
      (!grownCardInfo.isMaxLevel && CardRules::HasEffect(id, CardRules::power_up_item_type)) ||
      (!grownCardInfo.isMaxLimitBreak && CardRules::HasEffect(id, CardRules::limit_up_item_type));
  // Lowering is possible even when the item no longer helps. Raising stops at the number owned:
  // with 4 picked, 5 owned and a change of 3, the count becomes 5.
  if (deltaCount <= 0 || helps)
    chosen->second = std::min(chosen->second + deltaCount, DataManager::my_item().GetitemCount(id));
  // Also removes the entry of 0 inserted above if the item turned out not to help.
  if (chosen->second <= 0) growItems.erase(chosen);
  CalcCurrentGrownCardInfo();
}

void PartyIkuseiDataManager::UpdateSelectGrowItemMax(ItemID id) {
  // Adds one at a time because each step renews the preview that decides whether another still
  // helps. It ends when a step changes nothing: with room for 2, the counts run 0, 1, 2, 2.
  for (int before = -1; std::exchange(before, GetItemSelectState(id).count) < GetItemSelectState(id).count;) {
    UpdateSelectGrowItem(id, 1);
  }
}

void PartyIkuseiDataManager::ResetSelectGrowAllCard() {
  growCardRowIds.clear();
  CalcCurrentGrownCardInfo();
}

void PartyIkuseiDataManager::ResetSelectGrowAllItem() {
  growItems.clear();
  CalcCurrentGrownCardInfo();
}

// True if the change took away a limit break while the card stands at its top level with
// experience still coming in. `calcFunc` has to renew the preview itself, since the count is
// compared before and after it.
bool PartyIkuseiDataManager::CalcCurrentGrowInfoWithResetCheck(const std::function<void()>& calcFunc) {
  const int before = grownCardInfo.limitBreakCount;
  calcFunc();
  return grownCardInfo.limitBreakCount < before && grownCardInfo.isMaxLevel && grownCardInfo.amountGetExp > 0;
}

void PartyIkuseiDataManager::OpenCancellWinByLimitBreakDegrease(Callback<> closeCallback) {
  ShowNotice(Localized("HOME_GAME_PARTY_IKUSEI_ITEM_CHANGED"), {this, [=, this] {
                                                                  ResetSelectGrowAllCard();
                                                                  ResetSelectGrowAllItem();
                                                                  closeCallback();
                                                                }});
}

std::vector<ItemID> PartyIkuseiDataManager::GetGrowItemList() const {
  std::vector<ItemID> items = CardRules::GrowthItemsFor(GetMyCardInfo(growTargetCardRowId)->card_id);
  // Leaves 310, 309, 308 in this order and the other items by rising id.
  std::ranges::stable_sort(items, {}, PlaceInItemList);
  return items;
}

PartyIkuseiDataManager::ItemSelectState PartyIkuseiDataManager::GetItemSelectState(ItemID id) const {
  const auto chosen = std::ranges::find(growItems, id, &ItemCount::first);
  if (chosen == growItems.end()) return {};
  // The second number is the place in the order of picking, counted from 1. An item that is not
  // picked gives the default state.
  return {chosen->second, static_cast<int>(chosen - growItems.begin()) + 1};
}

bool PartyIkuseiDataManager::IsEnoughGrowEn() const {
  return DataManager::my_item().GetitemCount(Util::en) >= grownCardInfo.growCostEn;
}

// ---- Farewell ----

void PartyIkuseiDataManager::InitPartyWakare() {
  ClearSelectWakareCard();
  SetResinId(-1);
  DataManager::shibori_info().SetView(KyaraViewMode::wakare);
}

// A second tap takes the card out again. Unlike growth, no limit is tested here.
void PartyIkuseiDataManager::UpdateSelectWakareCard(int rowId) {
  if (rowId != Util::party_null_card && std::erase(wakareCardRowIds, rowId) == 0)
    wakareCardRowIds.push_back(rowId);
}

void PartyIkuseiDataManager::CheckSelectWakareCard(int rowId) {
  if (CardRules::IsKept(*GetMyCardInfo(rowId))) std::erase(wakareCardRowIds, rowId);
}

}  // namespace velumen
