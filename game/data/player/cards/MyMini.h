#pragma once

#include <array>
#include <utility>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/MissionRanks.h"
#include "game/data/filters/SortKinds.h"
#include "game/data/player/cards/HeldCards.h"

namespace velumen {

/// One mini character, as a training run made it. Its name is `MyMini::Info`.
struct MiniCopy {
  static constexpr MissionCharaId kWithoutAny{1};

  int row_id = 0;  ///< 0 for none, unlike a partner card's
  MissionCharaId card_id = MissionCharaId::none;
  std::vector<int> commu_bonus;           ///< its parameters: passion, happy, relax, cool, pride
  std::vector<int> commu_limit;           ///< how far they can grow
  std::vector<int> commu_limit_up;        ///< how far that was raised
  std::vector<CharacteristicId> tokusei;  ///< its traits
  MissionCharaRank rank{};
  int leader_skill_lv = 0;
  int normal_skill_lv = 0;
  int skill_lv_max = 0;
  bool lock_ = false;
  bool favorite = false;
  DateTime get_time;
  int score = 0;
  std::array<bool, 3> acquired_positions{};   ///< of the three that its table names
  std::array<int, 2> position_grow_status{};  ///< of the second and third
  int mission_join_count = 0;
  float special_bonus = 0;
  EventId effective_event_id = EventId::none;  ///< the event in which that bonus counts
  std::vector<std::pair<CharacteristicId, int>> to_unlock_tokusei;
  std::vector<MedalId> acquired_medal_ids;
  MedalId set_medal_id = MedalId::none;
};

/// The player's mini characters, in the order in which they came.
class MyMini : public HeldCards<MiniCopy> {
 public:
  /// A copy was replaced by a grown one; the list that then builds its cells anew clears this.
  bool isUpdateCardFull = false;

  /// Puts the user's "mission_characters" in the place of all that are held. Unsent changes stay.
  void Rebuild(const Json& user);
  /// Rivals' mini characters are read by it, too.
  static std::shared_ptr<Info> GetInfoByJson(const Json& data);
  std::shared_ptr<Info> AddMiniSingle(const Json& data);
  /// "char_flags" of a party update's answer. Confirm the changed rows first.
  void UpdateCards(const Json& data);
  /// "mission_character" of a growth answer. Whoever keeps the old copy keeps the old values.
  void UpdateCardFull(const Json& data);

  /// Whether any of them has a bonus (tokkou) in the current event.
  bool CheckHasTokkouCard(MissionViewMode view) const;
};

namespace DataManager {
inline MyMini& my_mini() { return Record<MyMini>(); }
}  // namespace DataManager

}  // namespace velumen
