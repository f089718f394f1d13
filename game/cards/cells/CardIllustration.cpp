/*
 * Fills a full-size card from its table row, each part by its own picture name: the painting by
 * card id, the frame by rarity, the name plate by character, the crest by country and rarity. A
 * part that the template lacks is passed over.
 */
#include "game/cards/cells/CardIllustration.h"

#include "engine/draw/Image.h"
#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<CardIllustration> registered;

std::string CrestOf(const CharacterCardTable::Info& card) {
  constexpr const char* kCountries[] = {"central", "north", "east", "west", "south"};
  // A kuni of 0 wraps to a huge index and so returns an empty name, like any value above 5; 2
  // gives north.
  const std::size_t index = ToInt(card.kuni) - 1;
  if (index >= std::size(kCountries)) return {};
  return Format("card_illust_icon_{0}_{1}", kCountries[index], NameKey(card.rarity));
}

}  // namespace

void CardIllustration::Show(CardId id) {
  const CharacterCardTable::Info& card = DataManager::character_card_table().GetInfo(id);
  if (CardIllust) ShowPicture(CardIllust, Util::Named(Util::card_illust, id));
  if (CardIllustFrame)
    ShowPictureFromSheet(CardIllustFrame, "rarity", Util::Named(Util::card_illust_frame, card.rarity));
  if (CardIllustName)
    ShowPictureFromSheet(CardIllustName, "card_illust_fr_name",
                         Util::Named(Util::card_illust_name, card.chara_id));
  if (CardIllustIcon) ShowPictureFromSheet(CardIllustIcon, "rarity", CrestOf(card));
}

}  // namespace velumen
