#pragma once

#include <array>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/Ids.h"

namespace velumen {

enum class ContinuousBattlePartyPos : int { None = -1, Leader, Member1, Member2 };

/// The three mini characters that climb the tower, with their power and HP. A plain value: whoever changes
/// the player's party writes it back, or works on `eventRovoraEventInfo().rovora_dungeon_party` itself.
struct RovoraEventParty {
  static constexpr int kSize = 3, kEmpty = -1;

  RovoraEventParty() = default;
  /// The first three; places that are left over stay empty.
  explicit RovoraEventParty(const std::vector<int>& row_ids) { SetRowIds(row_ids); }

  std::vector<int> rowIds{kEmpty, kEmpty, kEmpty};  ///< always three, the leader first
  std::vector<int> CharaPowerList;                  ///< without the empty places
  int TotalPower = 0;
  std::array<int, kSize> RemainHps{};  ///< 0 until a climb sets them
  std::array<int, kSize> MaxHps{};
  float TotalEffectivePlusRate = 0;

  const std::vector<int>& PartyRowIdList() const { return rowIds; }
  int TotalRemainHp() const { return RemainHps[0] + RemainHps[1] + RemainHps[2]; }
  int TotalMaxHp() const { return MaxHps[0] + MaxHps[1] + MaxHps[2]; }
  bool IsCompletePartyMember() const;
  /// None for a place that is empty or does not exist.
  MissionCharaId GetMissionCharaId(int position) const;
  std::vector<MissionCharaId> GetMissionCharaIds() const;
  std::vector<CharaId> GetCharaIds() const;

  /// These work power and HP out anew, and forget the remaining HP.
  void SetRowId(ContinuousBattlePartyPos position, int row_id);
  void SetRowIds(std::vector<int> row_ids);
  void UpdatePartyData();

  void SetRemainHps(int index, int hp) { RemainHps.at(index) = hp; }
};

}  // namespace velumen
