/*
 * Draws the cells of the mini character lists. A row id comes from the `CellList`, is looked up
 * among the player's copies and is turned into marks, which depend on the view mode, the choices
 * and the parties in the shared data manager. The icon then shows those marks. A cell reads that
 * state only while it is drawn, so a change to it shows after a redraw. `Init` starts with no
 * rows, and `RefreshInfoList` brings them.
 */
#include "game/minichara/cells/MiniCharaContent.h"

#include "game/data/filters/MissionShibori.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<MiniCharaContent, MiniCharaContentLoopVertical> registered;

constexpr const char *kInParty = "MINI_CELL_IN_PARTY", *kInTower = "MINI_CELL_IN_TOWER";

// The first match wins, and null means no word. The `RovoraEvent` view looks at its own party
// alone. In the others a tower party goes before an ordinary one, so a mini in both is marked for
// the tower. Once the event has ended, the tower parties are passed over.
const char* PartyNote(const PartyMiniCharaDataManager& data, int row_id) {
  const TowerMinis& tower = DataManager::tower_minis();
  const bool event_is_on = !DataManager::event_info_list().IsEndEvent();
  if (data.viewMode() == MissionViewMode::RovoraEvent)
    return event_is_on && Holds(data.dummyContinuousBattleActualPartyRowIdList, row_id) ? kInTower : nullptr;
  if (event_is_on && (Holds(tower.continuous_party, row_id) || Holds(tower.explorers, row_id) ||
                      Holds(tower.dungeon_party, row_id)))
    return kInTower;
  const bool in_party = data.viewMode() == MissionViewMode::ikkatsu_select
                            ? Holds(data.GetDummyPartyRowIds(), row_id)
                            : Holds(data.actualPartyRowIdList, row_id);
  return in_party ? kInParty : nullptr;
}

// Replaces the mask and the word that `MarksInList` has set, for the view in which explorers are
// chosen.
void MarkExplorer(const PartyMiniCharaDataManager& data, const MiniCopy& mini, MiniIcon::Marks& marks) {
  const std::vector<int>& party = data.explorationActualPartyRowIdList;
  const bool member = Holds(party, mini.row_id), unfit = Holds(data.downShowCardList, mini.row_id);
  // One just taken out of this party is still listed among the explorers. The saved party tells it
  // from a member of another party, so it stays free to be put back.
  const bool elsewhere = !member && !Holds(data.explorationSavedPartyRowIdList, mini.row_id) &&
                         Holds(DataManager::tower_minis().explorers, mini.row_id);
  bool twin = false;
  for (int i = 0; i < std::ssize(party); ++i) {
    // The slot being filled is left out, because its mini is about to give way: a copy of the same
    // character may replace it, but not join it from another slot. Empty slots are skipped before
    // the lookup, as they have no copy.
    twin |= i != data.selectPos && party[i] != kNoMini && party[i] != mini.row_id &&
            RowOf(*DataManager::my_mini().GetCardInfo(party[i])).chara_id == RowOf(mini).chara_id;
  }
  marks.masked = unfit || elsewhere || twin;
  // The order picks one word when several reasons hold. A member keeps its word even if it is
  // unfit and masked, and one that is both unfit and in another party is not called unfit.
  marks.note = member                ? kInTower
               : unfit && !elsewhere ? "MINI_CELL_NOT_ACHIEVED"
               : twin                ? "MINI_CELL_SAME_CHARACTER"
               : elsewhere           ? "MINI_CELL_ANOTHER_PARTY"
                                     : nullptr;
}

MiniIcon::Marks MarksInList(const PartyMiniCharaDataManager& data, const MiniCopy& mini) {
  const MissionViewMode view = data.viewMode();
  const std::vector<int>& bulk = data.bulkRowIds;
  MiniIcon::Marks marks{.value = DataManager::mission_shibori_info().ValueOfSort(),
                        .note = PartyNote(data, mini.row_id),
                        .framed = mini.row_id == data.oldSelectRowId};
  // Counted from 1: with a choice of 7, 3, 9 the row 9 gets 3. Rows outside the choice keep 0,
  // which the icon takes as no number.
  if (Holds(bulk, mini.row_id))
    marks.number = static_cast<int>(std::ranges::find(bulk, mini.row_id) - bulk.begin()) + 1;

  // In these two views the display type, unless it is None, goes before the value that belongs to
  // the sort order.
  const IconDisplayType chosen = DataManager::mission_shibori_info().display_type;
  if ((view == MissionViewMode::ikkatsu_select || view == MissionViewMode::RovoraEvent) &&
      chosen != IconDisplayType::None)
    marks.value = chosen;

  if (view == MissionViewMode::RovoraEventTowerExplore) {
    MarkExplorer(data, mini, marks);
  } else if (view == MissionViewMode::kyoka_select) {
    marks.masked = data.CannotGrow(mini);
  } else if (view == MissionViewMode::ikkatsu_select) {
    marks.masked = Holds(data.downShowCardList, mini.row_id);
  } else {
    // When the choice is full, only rows without a number are masked by it, so the chosen ones
    // stay clear.
    marks.masked = (marks.number == 0 && std::ssize(bulk) >= PartyMiniCharaDataManager::kMostInBulk) ||
                   (view != MissionViewMode::ichiran && view != MissionViewMode::none &&
                    data.GetContentClickInfo(mini.row_id));
  }
  return marks;
}

bool ShowsBonusIn(MissionViewMode view) {
  const EventInfo& event = DataManager::event_info_list();
  if (view == MissionViewMode::ikkatsu_select)
    return !event.IsContinuousBattleEvent() && !event.IsRovoraEvent();
  return view != MissionViewMode::RovoraEventTowerExplore;
}

}  // namespace

// `kNoMini` is the cell for removing a mini. It has no copy to look up, so it returns before that.
// Other cells are named after their row, and row 24 is found as `mini24`.
void MiniCharaContent::SetItemInfo(int rowId) {
  Node().name = rowId == kNoMini ? "removeMini" : "mini" + std::to_string(rowId);
  nullCardText->SetActive(rowId == kNoMini);
  if (rowId == kNoMini) return ContentUi->Clear();
  const PartyMiniCharaDataManager& data = MiniCharaData();
  const auto mini = DataManager::my_mini().GetCardInfo(rowId);
  ContentUi->Show(*mini, MarksInList(data, *mini));
  // `MiniIcon::Show` does not touch this mark, so it is set or hidden here, or a cell would keep
  // the one of its former row.
  ShowsBonusIn(data.viewMode()) ? ContentUi->tokkou->ShowInList(*mini) : ContentUi->tokkou->Hide();
}

void MiniCharaContentLoopVertical::Init(Callback<int> tapped, Callback<int> held) {
  const auto draw = [this, held](MiniCharaContent& cell, int rowId) {
    cell.SetItemInfo(rowId);
    // Replaced and not added, because a cell can be drawn again for another row and must then
    // report that row alone.
    cell.button->OnLongClick.Replace(this, [=] { held(rowId); });
  };
  List()->Show<MiniCharaContent>(std::vector<int>(), draw, {this, [tapped](int rowId) { tapped(rowId); }});
}

void MiniCharaContentLoopVertical::RefreshInfoList(std::vector<int> rowIds) {
  List()->Change(std::move(rowIds));
  List()->JumpTo(0);
}

void MiniCharaContentLoopVertical::RedrawCells() { List()->Redraw(); }

Ref<Object> MiniCharaContentLoopVertical::GetContentTransform(int index) const {
  return List()->CellOf(index);
}

Ref<CellList> MiniCharaContentLoopVertical::List() const { return Node().Find<CellList>(); }

}  // namespace velumen
