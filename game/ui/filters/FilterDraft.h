#pragma once

#include <string>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

/// What a list of cards can be filtered by; `tokusei` are traits.
enum class ShiboriType : int { rarithy = 1, skill, favorite, kuni, attribute, tokusei };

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

  // Only the lists of held cards and mini characters have these.
  SortBonus bonus_sort = SortBonus::none;
  bool attribute_subete = true;
  Flags<5> attribute_shibori;
  bool position_subete = true;
  Flags<3> position_shibori;
  OnlyOrWithout favorite_shibori;
  OnlyOrWithout tokkou_shibori;
  Flags<10> skill_shibori;
  std::string free_word_shibori;
  bool tokusei_subete = true;
  Flags<6> tokusei_type_subete;
  OrderedMap<CharacteristicId, bool> tokusei_shibori;

  /// Whether the other country is offered. If not, "every country" means the five.
  bool isOtherKuniShow = false;
  /// Every mini character has a skill, so all ten ticks say the same as none. A card may have no skill.
  bool every_skill_is_all = false;
  /// Also the traits that their table keeps out of the card filter.
  bool offers_every_trait = false;

  /// A list is sorted by a kind or by a bonus, never by both.
  void TapSortType(SortType type);
  void TapSortBonus(SortBonus bonus);

  void TapRaritySubete();
  void TapRarity(int rarity);
  void TapKuniSubete();
  void TapKuni(int kuni);
  void TapKyara(int kyara);
  void ResetKyara();
  void TapAttributeSubete();
  void TapAttribute(int attribute);
  void TapPositionSubete();
  void TapPosition(int position);
  void TapFavorite(int side);
  void TapTokkou(int side);

  bool SkillSubete() const { return !skill_shibori.Any() && free_word_shibori.empty(); }
  void TapSkillSubete();
  void TapSkill(int skill_type);

  // Traits (tokusei) go by their colour, counted from 0. It never holds a colour together with its traits.
  void TapTokuseiSubete();
  void TapTokuseiType(int type);
  void TapTokusei(int type, CharacteristicId trait);
  bool HasSingleTokusei(int type) const;
  /// Those that are offered, in the order in which they are shown.
  std::vector<CharacteristicId> TokuseiOf(int type) const;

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
  void BackToAllTraitsIfNoneIsLeftOut();
};

}  // namespace velumen
