#pragma once

#include <vector>

#include "game/data/CharaId.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

/// What a filter window edits until it is confirmed, and what each tap does to it. "Subete" is all, "kuni" a
/// country, "kyara" a character; rarities, countries and characters go by their slots, counted from 0.
///
/// It holds either `kuni_subete` alone, or some countries and characters of other countries: never a country
/// together with its own characters.
struct FilterDraft {
  /// The country of the supporting characters. Only the first of them has a slot.
  static constexpr int kOtherKuni = 5;

  bool jun_direction = true;
  SortType type_sort = SortType::zukan_num;
  bool rarity_subete = true;
  Flags<4> rarity_shibori;
  bool kuni_subete = true;
  Flags<6> kuni_shibori;
  Flags<22> kyara_shibori;
  bool get_kyara = false;

  /// Whether the other country is offered. If not, "every country" means the five.
  bool isOtherKuniShow = false;

  void TapRaritySubete();
  void TapRarity(int rarity);
  void TapKuniSubete();
  void TapKuni(int kuni);
  void TapKyara(int kyara);
  void ResetKyara();

  void ResetShibori();
  void ResetSort();

  /// The slots of a country's characters.
  static std::vector<int> KyaraOf(int kuni);
  /// Whether the player holds, or once held, a card of a supporting character.
  static bool HasMetOthers();

 private:
  bool IsEveryKuniAlike() const;
  void ClearKyaraOf(int kuni);
  void BackToAllIfNothingIsLeftOut();
};

}  // namespace velumen
