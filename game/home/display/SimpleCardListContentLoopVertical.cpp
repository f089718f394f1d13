#include "game/home/display/SimpleCardListContentLoopVertical.h"

#include "game/data/player/cards/MyCard.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

const Registered<SimpleCardListContentLoopVertical> registered;

}  // namespace

void SimpleCardListContentLoopVertical::ContentSetInfo(Cell& base, const IkuseiCardInfo& row) {
  auto& cell = dynamic_cast<IkuseiCardContent&>(base);
  const CardMarks marks = marks_of ? marks_of(row) : CardMarks{};
  cell.ShowCardIcon();
  cell.isUnTouchable = marks.untouchable;
  cell.SetCardStateIcon(marks.in_training, marks.in_party, marks.masked);
  if (row.rowId == IkuseiCardInfo::kRemoveRow) return;

  if (marks.shown_value)
    cell.face->SetValue(*DataManager::my_card().GetCardInfo(row.rowId), *marks.shown_value);
  const bool is_at_home = marks.roles.home && row.rowId == DataManager::user_training_data().home_card_id;
  cell.face->SetBanned(marks.banned);
  cell.face->SetChosen(marks.single_selected || is_at_home);
  cell.face->SetNumber(marks.multi_select_number);
  cell.face->SetBadges(marks.badges);
  if (!is_at_home) cell.face->SetRoles(marks.roles);  // the frame's tick stands there
}

}  // namespace velumen
