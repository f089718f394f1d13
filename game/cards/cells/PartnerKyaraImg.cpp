/*
 * Shows a card by its id, level and experience, without a row id, and hands the same card to the
 * details on a tap. Init works out the level from the experience or the reverse, using the level
 * table for the card's rarity, so cardId has to be set before either lookup.
 */
#include "game/cards/cells/PartnerKyaraImg.h"

#include "game/cards/cells/CardFace.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<PartnerKyaraImg> registered;

}  // namespace

int PartnerKyaraImg::RarityNumber() const {
  return ToInt(DataManager::character_card_table().GetInfo(cardId).rarity);
}

void PartnerKyaraImg::Init(CardId _cardId, int level, bool _can_tap, bool exp_set, int limit_break_count,
                           bool isFriend) {
  cardId = _cardId;
  limit_breaks = limit_break_count;
  is_friend = isFriend;
  const CardLevelTable& levels = DataManager::card_level_table();
  lv = exp_set ? levels.GetInfoByExp(shown_exp, RarityNumber()).level : level;
  if (!exp_set && lv > 0) {
    const CardLevelTable::LevelInfo& info = levels.GetInfoByRank(lv, RarityNumber());
    // With a next_lv_exp_sum of 300 and a this_lv_exp_diff of 100 this gives 201.
    shown_exp = info.next_lv_exp_sum - info.this_lv_exp_diff + 1;
  }

  Node().SetActive(true);
  this_button->SetEnabled(_can_tap);
  face->Show(cardId);
  face->SetLevel(lv);
  // A friend's count is left off the icon but still goes to the details.
  face->SetBadges(CardBadges::Of(cardId, is_friend ? 0 : limit_breaks));
}

void PartnerKyaraImg::Init(CardId _cardId, int exp, int limit_break_count) {
  // Set before the call, since Init with exp_set finds the level from shown_exp; the 1 passed as
  // level is then ignored.
  shown_exp = std::max(exp, 0);
  Init(_cardId, 1, /*_can_tap=*/true, /*exp_set=*/true, limit_break_count, /*isFriend=*/true);
}

void PartnerKyaraImg::UpdateExp(int exp, int maxLevel) {
  shown_exp = exp;
  // Only the level is capped: experience worth level 42 with a maxLevel of 40 shows 40, while
  // shown_exp keeps the full amount.
  lv = std::min(maxLevel, DataManager::card_level_table().GetInfoByExp(exp, RarityNumber()).level);
  face->SetLevel(lv);
}

void PartnerKyaraImg::NormalClick() {
  DataManager::ShowCardShosai({.card_id = cardId,
                               .exp = shown_exp,
                               .limit_break_count = limit_breaks,
                               .is_default = true,
                               .is_own = !is_friend});
}

}  // namespace velumen
