#pragma once

#include <functional>

#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

struct MiniCopy;

/// Which cards and mini characters have a bonus in the current event. The rules are the event's own, and it
/// puts them here; without an event nothing has a bonus.
struct EventEffective {
  std::function<bool(CardId)> card_rule;
  /// The cards that will have one in an event that is still being prepared.
  std::function<bool(CardId)> preparation_card_rule;
  /// By a card's limit breaks, and by whether it is a friend's.
  std::function<float(CardId, int, bool)> card_bonus_rule;
  std::function<bool(const MiniCopy&, MissionViewMode)> mini_rule;
  /// A mini character is marked as one with a bonus, be the event held or prepared; it is only prepared.
  std::function<bool(const MiniCopy&)> mini_mark_rule, mini_preparation_rule;
  std::function<float(MissionCharaId)> mini_percent_rule;

  bool IsCardEventStarted(CardId id) const { return card_rule && card_rule(id); }
  bool IsCardEventPreparation(CardId id) const { return preparation_card_rule && preparation_card_rule(id); }
  bool IsCardEvent(CardId id) const { return IsCardEventStarted(id) || IsCardEventPreparation(id); }
  float GetCardBonus(CardId id, int limit_break_count, bool isFriendCard) const {
    return card_bonus_rule ? card_bonus_rule(id, limit_break_count, isFriendCard) : 0;
  }
  bool IsMissionCharaEventStarted(const MiniCopy& mini, MissionViewMode view) const {
    return mini_rule && mini_rule(mini, view);
  }
  bool isMissionCharaEvent(const MiniCopy& mini) const { return mini_mark_rule && mini_mark_rule(mini); }
  bool IsMissionCharaEventPreparation(const MiniCopy& mini) const {
    return mini_preparation_rule && mini_preparation_rule(mini);
  }
  /// In per cent, against a disaster.
  float GetEffectiveBonus(MissionCharaId id) const { return mini_percent_rule ? mini_percent_rule(id) : 0; }
};

namespace DataManager {
inline EventEffective& eventEffective() { return Record<EventEffective>(); }
}  // namespace DataManager

}  // namespace velumen
