/*
 * Works out from the tables which card stands at the player first, what a card says and which
 * stars differ. The controller asks for these when it opens, speaks and saves.
 */
#include "game/house/voices/PhonographRules.h"

#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/cards/CardVoiceTextTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/house/character/MagicalHouseLive2DController.h"

namespace velumen::Phonograph {

int DefaultCardRow(const MyCard::List& cards) {
  if (cards.empty()) return 0;
  const CardCopy* best = cards.front().get();
  Rarity best_rarity = Rarity::none;
  for (const auto& card : cards) {
    const Rarity rarity = DataManager::character_card_table().GetInfo(card->card_id).rarity;
    // A card replaces the best when both its rarity and its id are higher. With ids 12, 33, 24,
    // 44, whose last digit is the rarity, 33 replaces 12, 24 fails by its id, and 44 wins.
    if (rarity <= best_rarity || card->card_id <= best->card_id) continue;
    best = card.get();
    best_rarity = rarity;
  }
  return best->row_id;
}

Line LineOf(CardId card_id, PhonographId chosen) {
  const CharacterCardTable::Info& card = DataManager::character_card_table().GetInfo(card_id);
  const CharacterVoiceTable& voices = DataManager::character_voice_table();
  if (!card.adult_flag && ToInt(chosen) > 0) {
    const CharacterVoiceTable::Info& row = voices.GetInfo(chosen);
    return {HouseVoiceName(row.id, row.type, row.num), row.text};
  }
  // Cards up to Rarity::r share their character's line; rarer ones have their own.
  if (card.rarity <= Rarity::r) {
    const auto& usual = DataManager::phonographDefaultVoiceTable().GetInfo(card.chara_id);
    return {usual.voice_name, voices.GetInfo(card.chara_id, usual.type, usual.num, false).text};
  }
  const auto& own = DataManager::card_voice_text_table().GetInfo(card_id, CardVoiceType::home);
  return {Format(Util::card_voice_name, card_id, own.type, own.num), own.text};
}

FavoriteChanges CompareFavorites(const OrderedMap<PhonographId, bool>& saved,
                                 const OrderedMap<PhonographId, bool>& edited) {
  FavoriteChanges changes;
  for (const auto& [voice, was] : saved) {
    // A voice missing from `edited` counts as unchanged. Saved true and edited false puts it in
    // `deleted`, the reverse in `added`.
    if (FindOr(edited, voice, was) != was) (was ? changes.deleted : changes.added).push_back(voice);
  }
  return changes;
}

}  // namespace velumen::Phonograph
