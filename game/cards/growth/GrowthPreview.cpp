/*
 * Sets a card as it stands beside the card that a growth would make of it, in labels, a bar and a
 * mark. Show gets both states from its caller and works out no growth itself; it looks up just the
 * card's limit of breaks and the money held. Each call writes all the fields, so nothing of the
 * card shown before stays behind.
 */
#include "game/cards/growth/GrowthPreview.h"

#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cards/grown/Lit.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<GrowthPreview> registered;

}  // namespace

void GrowthPreview::Show(const CardCopy& card, const GrownCardInfo& grown) {
  const int release = DataManager::character_card_table().GetInfo(card.card_id).release;
  // Level and cap are compared apart: from 10/30 to 12/30 only the 12 is lit.
  growLvText->SetText(Format("Lv. {0}/{1} ▶ Lv. {2}/{3}", card.level, card.MaxLevel(),
                             LitIf(grown.lv != card.level, grown.lv),
                             LitIf(grown.maxLv != card.MaxLevel(), grown.maxLv)));
  limitBreakText->SetText(Format(
      "{0}/{1}", LitIf(grown.limitBreakCount != card.limit_break_count, grown.limitBreakCount), release));
  // With no break left to gain the chance is blank; otherwise its number is lit only at 100, when
  // the break is certain.
  limitProbText->SetText(
      card.limit_break_count >= release
          ? ""
          : Localized("HOME_GAME_PARTY_PARTNER_CARD_SELECT_GROW_ITEM_SUCCESS_RATE",
                      LitIf(grown.limitBreakSuccessPer == 100, grown.limitBreakSuccessPer)));
  expText->SetText(grown.isMaxLevel ? "MAX"
                                    : Localized("HOME_GAME_PARTY_PARTNER_CARD_SELECT_GROW_ITEM_REMAIN_EXP",
                                                Util::Get3DigitSring(grown.notEnoughExp)));
  expBar->SetFillAmount(grown.lvBarFillAmount);

  const int held = DataManager::my_item().GetitemCount(Util::en);
  needEnText->SetText(Util::Get3DigitSring(grown.growCostEn));
  // Holding exactly the price is enough: with a price of 100, 100 held gives cream and 99 coral.
  needEnText->SetColor(StyleColor(held < grown.growCostEn ? "coral" : "cream"));
  heldEnText->SetText(Localized("CARD_GROW_HELD", Util::Get3DigitSring(held)));
  growButtonNewMark->SetActive(CardRules::HasUnseenGrowth(card));
}

}  // namespace velumen
