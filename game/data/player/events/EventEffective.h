#pragma once

#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

struct MiniCopy;

/// Which cards and mini characters an event favours, and by how many per cent. It keeps nothing: each answer
/// comes from the events, their tables and the clock.
///
/// "Event" asks all events that have not ended, "Started" only the first of them, "Preparation" those that
/// are still to begin.
struct EventEffective {
  bool IsCardEvent(CardId id) const;
  bool IsCardEventStarted(CardId id) const;
  bool IsCardEventPreparation(CardId id) const;
  float GetCardBonus(CardId id, int limit_break_count, bool isFriendCard) const;
  float GetCardBonusEventStarted(CardId id, int limit_break_count, bool isFriendCard) const;

  bool isMissionCharaEvent(const MiniCopy& mini) const;
  bool IsMissionCharaEventStarted(const MiniCopy& mini, MissionViewMode viewMode) const;
  bool IsMissionCharaEventPreparation(const MiniCopy& mini) const;
  /// Against a Disaster.
  int GetEffectiveBonus(MissionCharaId id) const;
};

namespace DataManager {
inline EventEffective& eventEffective() { return Record<EventEffective>(); }
}  // namespace DataManager

}  // namespace velumen
