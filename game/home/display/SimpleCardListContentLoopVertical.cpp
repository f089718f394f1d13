#include "game/home/display/SimpleCardListContentLoopVertical.h"

#include <numeric>

#include "game/data/player/cards/MyCard.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {

const Registered<SimpleCardListContentLoopVertical> registered;

int BonusOf(const MyCard::Info& card, SortBonus bonus) {
  const std::vector<int>& rates = card.commu_bonus_rates;
  if (bonus == SortBonus::all) return std::accumulate(rates.begin(), rates.end(), 0);
  return ToInt(bonus) < std::ssize(rates) ? rates[ToInt(bonus)] : 0;
}

}  // namespace

void SimpleCardListContentLoopVertical::ContentSetInfo(Cell& base, const IkuseiCardInfo& row) {
  auto& cell = dynamic_cast<IkuseiCardContent&>(base);
  const CardMarks marks = marks_of ? marks_of(row) : CardMarks{};
  cell.ShowCardIcon();
  cell.isUnTouchable = marks.untouchable;
  cell.SetCardStateIcon(marks.in_training, marks.in_party, marks.masked);
  if (row.rowId == IkuseiCardInfo::kRemoveRow) return;

  const auto card = DataManager::my_card().GetCardInfo(row.rowId);
  if (marks.shown_value == SortBonus::none) {
    cell.SetLv(card->level);
  } else if (marks.shown_value) {
    cell.SetCardParamBonus(*marks.shown_value, BonusOf(*card, *marks.shown_value));
  }
  cell.SetAttribute(DataManager::character_card_table().GetInfo(row.cardId).attribute);
  cell.SetCannotUseMask(marks.banned);
  cell.SetSingleSelectFrame(marks.single_selected);
  cell.SetMultiSelectFrame(marks.multi_select_number.has_value(), marks.multi_select_number.value_or(0));
  cell.SetMiniIconAnimation(marks.corner);
  cell.SetSeletFrame(row.rowId == DataManager::user_training_data().home_card_id);
}

}  // namespace velumen
