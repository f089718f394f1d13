#pragma once

#include <functional>

#include "game/cards/cells/IkuseiCardContent.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

/// How the owner of a list wants one card marked.
struct CardMarks {
  bool single_selected = false;
  CardRoles roles;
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
