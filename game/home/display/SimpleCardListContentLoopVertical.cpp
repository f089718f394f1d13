/*
 * Draws each cell of the card grid from its row and from the marks that the list's owner returns
 * for it.
 */
#include "game/home/display/SimpleCardListContentLoopVertical.h"

#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

const Registered<SimpleCardListContentLoopVertical> registered;

}  // namespace

void SimpleCardListContentLoopVertical::ContentSetInfo(Cell& base, const IkuseiCardInfo& row) {
  auto& cell = dynamic_cast<IkuseiCardContent&>(base);
  const CardMarks marks = marks_of(row);
  cell.ShowCardIcon();
  // Both are needed: the owner must ask for the home role, and the row must be the card that
  // stands at home.
  const bool is_at_home = marks.roles.home && row.rowId == DataManager::user_training_data().home_card_id;
  cell.face->SetChosen(marks.single_selected || is_at_home);
  if (!is_at_home) cell.face->SetRoles(marks.roles);  // the frame's tick stands there
}

}  // namespace velumen
