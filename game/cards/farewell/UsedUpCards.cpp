/*
 * Fills a confirmation with icons, cards first and then items, and ties the OK button to the tick
 * for rare cards. Show is for one call on each instance, since it adds icons and a listener to
 * what is there.
 */
#include "game/cards/farewell/UsedUpCards.h"

#include "engine/controls/Toggle.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/cards/rules/CardRules.h"
#include "game/data/filters/Sorting.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<UsedUpCards> registered;

}  // namespace

void UsedUpCards::Show(std::span<const int> row_ids, std::span<const std::pair<ItemID, int>> items,
                       int selection_limit, const Ref<QxButton>& ok) {
  for (const auto& card : CardRules::RarestFirst(row_ids)) {
    Instantiate<PartnerKyaraImg>(kyara_content)
        ->Init(card->card_id, card->level, /*_can_tap=*/false, /*exp_set=*/false, card->limit_break_count,
               /*isFriend=*/false);
  }
  // The rarity is negated to put the highest first; among equals the lower id leads.
  const auto rarest_first = [](const auto& item) {
    return SortKeys{-Key(DataManager::item_table().GetInfo(item.first).rarity), Key(item.first)};
  };
  for (const auto& [id, amount] : SortedBy(std::vector(items.begin(), items.end()), rarest_first)) {
    item_img_prefab.Make(kyara_content)
        ->FindBelow<PresentItem>()
        ->Show({RewardType::item, ToInt(id), amount});
  }
  // Items count by kind, not by amount: three cards and two kinds of item against a limit of 40
  // give "5/40".
  count->SetText(Format("{0}/{1}", row_ids.size() + items.size(), selection_limit));

  // Holds its own reference to the button, because the listener below keeps it after this call has
  // ended.
  const auto allow = [ok](bool allowed) {
    ok->SetEnabled(allowed);
    ok->Node().Child("mask")->SetActive(!allowed);
  };
  const bool sr_check = CardRules::HasRareCard(row_ids);
  check->Node().SetActive(sr_check);
  check->OnChanged.Add(this, [allow](bool ticked, ChangedBy) { allow(ticked); });
  // The listener hears only changes, so the first state is set here: enabled at once unless a rare
  // card is present.
  allow(!sr_check);
}

}  // namespace velumen
