#pragma once

#include <optional>

#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/tables/RovoraExploreTables.h"

namespace velumen {

enum class ExploreSlotType { Unexplored, Searching, SearchCompleted };

using ExploreDuration = RovoraExploreSlotTimeTable::SlotTimeDateInfo;

struct ExploreRewards {
  int keys = 0;
  int rank_exp = 0;
  int sympathy_exp = 0;
  friend bool operator==(const ExploreRewards&, const ExploreRewards&) = default;
};

/// One of the places to which a party is sent: all that the tables and the player's records say about it.
struct ExploreSlot {
  /// The beast's first. A table without rows gives three plain ones.
  static std::vector<ExploreSlot> All();

  const std::string& Name() const;
  /// One mini character of the event's guest goes there, with the beast.
  bool IsBeastSlot() const;
  /// As many row ids as it has places; -1 is an empty one.
  std::vector<int> Party() const;
  bool IsPartySet() const;
  /// The player has a mini character that may go.
  bool HaveConditionsCharacter() const;

  ExploreSlotType State() const;
  RovoraExploreSlotFinishTimeInfo Running() const;
  /// How often it can still be collected; none without a limit.
  std::optional<int> CollectionsLeft() const;
  bool IsOverLimit() const { return CollectionsLeft() == 0; }

  const ExploreDuration& Duration(int slot_time_no) const;
  /// They would be back only after the event's end.
  static bool EndsTooLate(const ExploreDuration& duration);
  ExploreRewards ExpectedRewards(int slot_time_no, bool boosted) const;

  // The device remembers the last choices.
  int SavedTimeNo() const;
  bool SavedBoost() const;
  void SaveTimeNo(int slot_time_no) const;
  void SaveBoost(bool on) const;
  /// Forgets those of slots that have gone or got another name: a later event uses the same ids.
  static void CheckRovoraExploreSetting();

  int id = 0;
};

}  // namespace velumen
