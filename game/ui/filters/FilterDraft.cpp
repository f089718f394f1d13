/*
 * Turns each tap on a filter chip into the shortest equal state of the draft. A tap flips one
 * tick, drops the ticks that it contradicts, and goes back to "all" once the ticks of a kind leave
 * nothing out. Countries and characters share one such state, as do trait colours and single
 * traits, so their taps clear each other's flags. The loading of saved filters does not pass
 * through here, hence the clearing of old ticks on the first tap after an "all".
 */
#include "game/ui/filters/FilterDraft.h"

#include <span>

#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"

namespace velumen {
namespace {

// The main characters fill the slots 0 to `kMainCharaCount` - 1, so the first supporting one has
// the next.
constexpr int kOtherKyara = kMainCharaCount;
constexpr int kLastSupportingId = 27;

// True when all flags are on and also when all are off, as both leave nothing out. It reads the
// first flag, so the span must not be empty.
bool AreAlike(std::span<const bool> flags) {
  return std::ranges::count(flags, flags.front()) == std::ssize(flags);
}

template <std::size_t kCount>
void TickAll(bool& all, Flags<kCount>& flags) {
  all = true;
  flags = {};
}

// Three of four ticks stay as they are; the fourth makes all alike and becomes "all". Unticking
// the last one ends there too, so a kind never has neither "all" nor a tick.
template <std::size_t kCount>
void TickOne(bool& all, Flags<kCount>& flags, int slot) {
  all = false;
  flags.at(slot) ^= true;
  if (AreAlike(flags)) TickAll(all, flags);
}

// Tapping the lit side puts it out and leaves neither. `side` has to be 0 or 1, as the other is
// found by 1 - `side`.
void TickSide(OnlyOrWithout& sides, int side) {
  sides.at(side) ^= true;
  sides[1 - side] = false;
}

}  // namespace

void FilterDraft::TapSortType(SortType type) {
  type_sort = type;
  bonus_sort = SortBonus::none;
}

void FilterDraft::TapSortBonus(SortBonus bonus) {
  bonus_sort = bonus;
  type_sort = SortType::none;
}

void FilterDraft::TapRaritySubete() { TickAll(rarity_subete, rarity_shibori); }
void FilterDraft::TapRarity(int rarity) { TickOne(rarity_subete, rarity_shibori, rarity); }
void FilterDraft::TapAttributeSubete() { TickAll(attribute_subete, attribute_shibori); }
void FilterDraft::TapAttribute(int attribute) { TickOne(attribute_subete, attribute_shibori, attribute); }
void FilterDraft::TapPositionSubete() { TickAll(position_subete, position_shibori); }
void FilterDraft::TapPosition(int position) { TickOne(position_subete, position_shibori, position); }
void FilterDraft::TapFavorite(int side) { TickSide(favorite_shibori, side); }
void FilterDraft::TapTokkou(int side) { TickSide(tokkou_shibori, side); }

void FilterDraft::TapKuniSubete() {
  kuni_subete = true;
  kuni_shibori = {};
  kyara_shibori = {};
}

// The country's own characters go whether it was ticked or unticked, since it now speaks for them.
// If that leaves the countries alike, characters elsewhere go as well: character 0, then country 2
// twice, ends in "all".
void FilterDraft::TapKuni(int kuni) {
  if (std::exchange(kuni_subete, false)) kuni_shibori = {};
  kuni_shibori.at(kuni) ^= true;
  ClearKyaraOf(kuni);
  if (IsEveryKuniAlike()) TapKuniSubete();
}

// A country's flag is worked out anew from its characters. With country 2 ticked, a tap on its
// character 10 leaves only that one; ticking the last of its characters replaces them with the
// country.
void FilterDraft::TapKyara(int kyara) {
  if (std::exchange(kuni_subete, false)) kuni_shibori = {};
  kyara_shibori.at(kyara) ^= true;
  for (int kuni = 0; kuni <= kOtherKuni; ++kuni) {
    const std::vector<int> slots = KyaraOf(kuni);
    if (std::ranges::count(slots, kyara) == 0) continue;
    // The other country is more than its one slot.
    kuni_shibori[kuni] =
        kuni != kOtherKuni && std::ranges::all_of(slots, [this](int slot) { return kyara_shibori[slot]; });
    if (kuni_shibori[kuni]) ClearKyaraOf(kuni);
  }
  // This comes after the loop because the last character of a country may complete the countries
  // too.
  BackToAllIfNothingIsLeftOut();
}

void FilterDraft::ResetKyara() {
  kyara_shibori = {};
  BackToAllIfNothingIsLeftOut();
}

void FilterDraft::TapSkillSubete() {
  skill_shibori = {};
  free_word_shibori.clear();
}

// No tick at all already means every skill, so there is no flag to set. Ten ticks are cleared only
// where they say the same.
void FilterDraft::TapSkill(int skill_type) {
  skill_shibori.at(skill_type) ^= true;
  if (every_skill_is_all && AreAlike(skill_shibori)) skill_shibori = {};
}

void FilterDraft::TapTokuseiSubete() {
  TickAll(tokusei_subete, tokusei_type_subete);
  tokusei_shibori.clear();
}

// Its single traits are unticked first, so that the colour never stands beside them. They stay in
// the map as false, which is why other methods look at the values and not at the size.
void FilterDraft::TapTokuseiType(int type) {
  if (tokusei_subete) TapTokuseiSubete();  // a saved filter may have ticks under its "all"
  tokusei_subete = false;
  for (const CharacteristicId trait : TokuseiOf(type)) tokusei_shibori[trait] = false;
  tokusei_type_subete.at(type) ^= true;
  BackToAllTraitsIfNoneIsLeftOut();
}

// Under a ticked colour, a tap leaves that one trait alone. The colour is switched off before the
// check, because `TapTokuseiType` flips it: once each offered trait is ticked, the flip turns it
// on and clears them.
void FilterDraft::TapTokusei(int type, CharacteristicId trait) {
  if (tokusei_subete) TapTokuseiSubete();
  tokusei_subete = false;
  tokusei_type_subete.at(type) = false;
  tokusei_shibori[trait] ^= true;
  const auto is_ticked = [this](CharacteristicId one) { return FindOr(tokusei_shibori, one); };
  std::ranges::all_of(TokuseiOf(type), is_ticked) ? TapTokuseiType(type) : BackToAllTraitsIfNoneIsLeftOut();
}

bool FilterDraft::HasSingleTokusei(int type) const {
  return std::ranges::any_of(tokusei_shibori, [type](const auto& tick) {
    // Colours count from 0 here but from 1 in the table.
    return tick.second && ToInt(DataManager::characteristic_table().GetInfo(tick.first).type) == type + 1;
  });
}

std::vector<CharacteristicId> FilterDraft::TokuseiOf(int type) const {
  const CharacteristicTable& table = DataManager::characteristic_table();
  const CharacteristicType color{type + 1};
  auto rows =
      color == CharacteristicType::Event ? table.GetInfoByType(color) : table.GetSortedInfoByType(color);
  if (color == CharacteristicType::Event) std::ranges::reverse(rows);  // the newest event first
  std::vector<CharacteristicId> traits;
  for (const auto& row : rows) {
    if (offers_every_trait || row.search_flag != 1) traits.push_back(row.id);
  }
  return traits;
}

// A single trait keeps the filter from being "all" even if no colour is ticked.
void FilterDraft::BackToAllTraitsIfNoneIsLeftOut() {
  const bool has_single = std::ranges::any_of(tokusei_shibori, [](const auto& tick) { return tick.second; });
  if (!has_single && AreAlike(tokusei_type_subete)) TapTokuseiSubete();
}

void FilterDraft::ResetShibori() {
  TapAttributeSubete();
  TapPositionSubete();
  TapSkillSubete();
  TapTokuseiSubete();
  favorite_shibori = tokkou_shibori = {};
  TapRaritySubete();
  TapKuniSubete();
  get_kyara = false;
}

// Goes through `TapSortType` so that a sort by bonus ends as well.
void FilterDraft::ResetSort() {
  jun_direction = true;
  TapSortType(SortType::zukan_num);
}

// Ids count from 1, slots from 0.
std::vector<int> FilterDraft::KyaraOf(int kuni) {
  if (kuni == kOtherKuni) return {kOtherKyara};
  std::vector<int> slots;
  for (const CharaId id : WizardsOf(kWizardCountries[kuni])) slots.push_back(ToInt(id) - 1);
  return slots;
}

// Stops at the first card that is held now or is in the album.
bool FilterDraft::HasMetOthers() {
  for (int id = kMainCharaCount + 1; id <= kLastSupportingId; ++id) {
    for (const auto& card : DataManager::character_card_table().GetCardDatabyCharaId(CharaId{id})) {
      if (DataManager::my_card().CheckHasCard(card.id) || DataManager::user_card_album().HasKyara(card.id))
        return true;
    }
  }
  return false;
}

// The bool adds 0 or 1 to the five. A hidden sixth flag has to stay out, or five ticks would never
// count as alike.
bool FilterDraft::IsEveryKuniAlike() const {
  return AreAlike(std::span(kuni_shibori).first(kOtherKuni + isOtherKuniShow));
}

void FilterDraft::ClearKyaraOf(int kuni) {
  for (const int slot : KyaraOf(kuni)) kyara_shibori[slot] = false;
}

void FilterDraft::BackToAllIfNothingIsLeftOut() {
  const auto offered = std::span(kyara_shibori).first(kOtherKyara + isOtherKuniShow);
  if (std::ranges::count(offered, true) == 0 && IsEveryKuniAlike()) TapKuniSubete();
}

}  // namespace velumen
