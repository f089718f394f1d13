/*
 * Decides on one card from the ticks handed in, and looks up what the card does not carry itself:
 * whether its character is a supporting one, and the colour of each trait.
 */
#include "game/data/filters/Criteria.h"

#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"

namespace velumen {

bool AdmitsOrigin(const Flags<6>& countries, const Flags<22>& characters,
                  const CharacterCardTable::Info& card) {
  if (card.chara_id == CharaId{})
    return false;  // a card that is not released yet; to look it up would be fatal
  const bool is_supporting = DataManager::chara_info_table().GetCharaInfo(card.chara_id).sub_chara_flg;
  // With country 2 alone ticked, a supporting character's card of country 2 is refused: it needs
  // the sixth tick or its character's.
  return (is_supporting ? countries.back() : countries.Admits(card.kuni)) || characters.Admits(card.chara_id);
}

bool AdmitsTraits(const OrderedMap<CharacteristicId, bool>& single, const Flags<6>& colors,
                  std::span<const CharacteristicId> traits) {
  return std::ranges::any_of(traits, [&](CharacteristicId trait) {
    return FindOr(single, trait) || colors.Admits(DataManager::characteristic_table().GetInfo(trait).type);
  });
}

}  // namespace velumen
