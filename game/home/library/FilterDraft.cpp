/*
 * Turns taps in a filter window into a consistent choice of rarities, countries and characters.
 * Each tap flips a flag and then tidies up: flags that are all on or all off become "all", and a
 * country whose characters are all chosen replaces them. The private helpers share these rules,
 * and `isOtherKuniShow` decides how many slots they compare. The other data is only read, to find
 * a country's characters and the cards the player has met.
 */
#include "game/home/library/FilterDraft.h"

#include <span>

#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"

namespace velumen {
namespace {

// Main characters take the slots id - 1, so this is the first slot after theirs.
constexpr int kOtherKyara = kMainCharaCount;
constexpr int kLastSupportingId = 27;

// True for all on as well as for all off. The flags must not be empty, as the first is the
// measure.
bool AreAlike(std::span<const bool> flags) {
  return std::ranges::count(flags, flags.front()) == std::ssize(flags);
}

}  // namespace

void FilterDraft::TapRaritySubete() {
  rarity_subete = true;
  rarity_shibori = {};
}

// With three of the four rarities on, a tap on the last makes them alike and returns to "all"; so
// does turning off the only one chosen.
void FilterDraft::TapRarity(int rarity) {
  rarity_subete = false;
  rarity_shibori.at(rarity) ^= true;
  if (AreAlike(rarity_shibori)) TapRaritySubete();
}

void FilterDraft::TapKuniSubete() {
  kuni_subete = true;
  kuni_shibori = {};
  kyara_shibori = {};
}

void FilterDraft::TapKuni(int kuni) {
  if (std::exchange(kuni_subete, false)) kuni_shibori = {};
  kuni_shibori.at(kuni) ^= true;
  ClearKyaraOf(kuni);
  if (IsEveryKuniAlike()) TapKuniSubete();
}

// If a country is chosen, a tap on one of its several characters leaves that character alone in
// its place. If the tap completes the country, the country's flag goes on and its characters'
// flags go off.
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
  BackToAllIfNothingIsLeftOut();
}

void FilterDraft::ResetKyara() {
  kyara_shibori = {};
  BackToAllIfNothingIsLeftOut();
}

void FilterDraft::ResetShibori() {
  TapRaritySubete();
  TapKuniSubete();
  get_kyara = false;
}

void FilterDraft::ResetSort() {
  jun_direction = true;
  type_sort = SortType::zukan_num;
}

std::vector<int> FilterDraft::KyaraOf(int kuni) {
  if (kuni == kOtherKuni) return {kOtherKyara};
  std::vector<int> slots;
  // `KuniType` counts from 1 and the slots from 0, so country 0 asks for type 1 and character 1
  // gets slot 0.
  for (const CharaId id : DataManager::chara_info_table().GetCharaIdByKuni(KuniType{kuni + 1})) {
    if (CharacterInfoTable::IsMainChara(id)) slots.push_back(ToInt(id) - 1);
  }
  return slots;
}

bool FilterDraft::HasMetOthers() {
  for (int id = kMainCharaCount + 1; id <= kLastSupportingId; ++id) {
    for (const auto& card : DataManager::character_card_table().GetCardDatabyCharaId(CharaId{id})) {
      if (DataManager::my_card().CheckHasCard(card.id) || DataManager::user_card_album().HasKyara(card.id))
        return true;
    }
  }
  return false;
}

bool FilterDraft::IsEveryKuniAlike() const {
  // The bool adds 0 or 1: five flags are compared, or six when the other country is offered.
  return AreAlike(std::span(kuni_shibori).first(kOtherKuni + isOtherKuniShow));
}

void FilterDraft::ClearKyaraOf(int kuni) {
  for (const int slot : KyaraOf(kuni)) kyara_shibori[slot] = false;
}

// Goes back to "all" when no offered character is chosen and the countries are all on or all off,
// as after the last chosen character is tapped off.
void FilterDraft::BackToAllIfNothingIsLeftOut() {
  const auto offered = std::span(kyara_shibori).first(kOtherKyara + isOtherKuniShow);
  if (std::ranges::count(offered, true) == 0 && IsEveryKuniAlike()) TapKuniSubete();
}

}  // namespace velumen
