#pragma once

#include <functional>
#include <optional>

#include "game/cards/cells/IkuseiCardContent.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

/// How the owner of a list wants one card marked.
struct CardMarks {
  bool untouchable = false;
  bool in_training = false;
  bool in_party = false;
  bool masked = false;
  bool banned = false;
  bool single_selected = false;
  std::optional<int> multi_select_number;
  /// What stands at its foot: that bonus, with `SortBonus::none` the level, and unless it is set, nothing.
  std::optional<SortBonus> shown_value;
  CardRoles roles;
  CardBadges badges;
};

/// The grid of a `SimpleCardListView`. Where home is among its roles, the card that stands there has a frame.
class SimpleCardListContentLoopVertical : public ContentLoopVertical<IkuseiCardInfo> {
 public:
  using MarksFunc = std::function<CardMarks(const IkuseiCardInfo&)>;
  void SetFunc(MarksFunc func) { marks_of = std::move(func); }

 private:
  void ContentSetInfo(Cell& cell, const IkuseiCardInfo& row) override;

  MarksFunc marks_of;
};

}  // namespace velumen
