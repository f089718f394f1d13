#pragma once

#include <array>
#include <string>

#include "game/data/MissionCharaPosition.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen {

// What several screens ask about one mini character. All of it is harmless on an empty copy.

/// In a slot, for nobody; in a list, the cell that takes somebody out.
inline constexpr int kNoMini = -1;

/// Passion, happy, relax, cool, pride.
inline constexpr int kMiniParams = 5;
using MiniParams = std::array<int, kMiniParams>;

const MissionCharacterTable::Info& RowOf(const MiniCopy& mini);
MiniParams ParamsOf(const MiniCopy& mini);
int Total(const MiniParams& params);
/// One parameter, or with `all` their sum.
int GetCommuBonus(const MiniCopy& mini, SortBonus bonus);

/// The three that it can have; it begins with the first.
std::array<MissionCharaPosition, 3> PositionsOf(const MissionCharacterTable::Info& row);
bool HasPosition(const MiniCopy& mini, MissionCharaPosition position);
/// Its event bonus in per cent if that counts now, else 0.
float StartedBonus(const MiniCopy& mini);

/// A trait or a further position that mission points buy.
struct Unlockable {
  CharacteristicId trait = CharacteristicId::none;  ///< none for a position
  MissionCharaPosition position = MissionCharaPosition::none;
  int position_index = 0;  ///< in `position_grow_status`
  int points = 0;
  int need = 0;

  bool IsGained() const { return points >= need; }
};
/// Traits first. What it has had from the start is left out.
std::vector<Unlockable> UnlockablesOf(const MiniCopy& mini);
/// Neither points nor items can make more of it.
bool CheckEndOfGrowth(const MiniCopy& mini);

std::string PositionName(MissionCharaPosition position);
std::string PositionPicture(MissionCharaPosition position);
std::string RankPicture(MissionCharaRank rank);

}  // namespace velumen
