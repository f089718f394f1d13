#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/minichara/data/MissionParty.h"

namespace velumen {

/// What stands behind one screen of mini characters: the rows of its list, and the working copy of the
/// mission parties. Each screen gets a new one (`PartyScreenManager::InitPartyKakuseiScreenData`) and calls
/// one of the `Init…`. Mini characters go by their row ids; "dummy" is what is being edited.
class PartyMiniCharaDataManager {
 public:
  // ---- The list ----

  void InitMiniCharaList() { CommonInit(MissionViewMode::ichiran); }
  void InitLeave() { CommonInit(MissionViewMode::wakare); }
  void InitGrowth() { CommonInit(MissionViewMode::kyoka_select); }
  /// The tower's two lists. Hand the party over first, and again whenever it changes.
  void InitContinuousBattle();
  void InitExploreParty();
  void SetContinuousBattleDummyPartyRowId(std::vector<int> rows) {
    dummyContinuousBattleActualPartyRowIdList = std::move(rows);
  }
  void SetExplorationDummyPartyRowId(std::vector<int> rows) {
    explorationActualPartyRowIdList = std::move(rows);
  }
  /// For a slot of the party that is edited; `missionCharaPos` says which position.
  void InitPartyCharaSelect();

  MissionViewMode viewMode() const { return _viewMode; }
  /// Each view has a saved filter of its own, which this loads.
  void SetViewMode(MissionViewMode view);

  /// Filters (shiborikomi) and sorts anew.
  void CalculateShiborikomiAndSort();
  /// Who is in the party, then those that pass the filter, then `downShowCardList`.
  std::vector<int> showCardRowIdList;
  /// Those that are of no use here. They are neither filtered nor sorted.
  std::vector<int> downShowCardList;
  /// The list holds nobody but its fixed first cell.
  bool IsNotSearchCard() const;

  /// Turns the order round.
  void OnSortButton();
  std::string GetSearchButtonText() const;
  void SetIconDisplayType(IconDisplayType type);
  /// The one that goes with the sort.
  void SetDefaultIconDisplayType();

  /// True if it can *not* be chosen.
  bool GetContentClickInfo(int rowId) const;
  /// It is fully grown, or out in the tower.
  bool CannotGrow(const MiniCopy& mini) const;
  /// An event is on whose bonus (tokkou) counts in missions.
  static bool GetIsShowTokkou();

  /// Everybody in a saved mission party.
  std::vector<int> actualPartyRowIdList;
  std::vector<int> dummyContinuousBattleActualPartyRowIdList;
  std::vector<int> explorationActualPartyRowIdList;
  /// The same party as it is saved: who was taken out of it is not out in another.
  std::vector<int> explorationSavedPartyRowIdList;
  /// Which of the position's, or of the tower party's, three slots is being filled.
  int selectPos = -1;
  MissionCharaPosition missionCharaPos = MissionCharaPosition::none;
  /// The cell that was tapped last.
  int oldSelectRowId = kNoMini;

  /// Those chosen for a farewell to many, in the order of the taps.
  static constexpr int kMostInBulk = 10;
  std::vector<int> bulkRowIds;
  bool bulkLeveFlag = false;

  // ---- The parties ----

  /// Copies the saved parties. None is open yet.
  void InitPartyEdit();
  int PartyCount() const { return static_cast<int>(dummyPartyinfo.list.size()); }
  /// The open party's number, from 1; 0 for none.
  int GetActualPartyTab() const { return actualPartyTab + 1; }
  /// From 0, as the next two have it.
  void SetActualPartyTab(int index) { actualPartyTab = index; }
  void SaveTabNum() const;
  /// The tab that was open last, or the first if there are no longer so many.
  int LoadTabNum(int tab_count) const;

  /// The open party.
  MissionParty::Slots GetDummyPartyRowIds() const {
    return dummyPartyinfo.GetPartyRowIds(GetActualPartyTab());
  }
  void SetDummyPartyRowIds(const MissionParty::Slots& slots) {
    dummyPartyinfo.EditPartyCards(GetActualPartyTab(), slots);
  }
  int GetLeaderRowId() const { return GetDummyPartyRowIds()[MissionParty::kLeaderSlot]; }
  std::string GetPartyName() const { return dummyPartyinfo.GetPartyInfo(GetActualPartyTab()).name; }
  void SetPartyName(int partyTab, std::string name) {
    dummyPartyinfo.EditPartyName(partyTab, std::move(name));
  }
  bool CheckAllSetCards() const;
  int GetAllParameter() const { return Total(MissionParty::SumParams(GetDummyPartyRowIds())); }

  /// Somebody from the same position changes places with whoever stood there; somebody from another leaves
  /// an empty slot.
  void SetDummyPartyInfo(int slot, int rowId);
  void ClearDummyPartyInfo() { SetDummyPartyRowIds(MyMiniParties::Nobody()); }
  /// Asks first if it stands in another position than `missionCharaPos`.
  void ChangePositionCheckWin(int row_id, Callback<> callBack) const;
  void SelectionAuto(SortBonus bonus, bool isEventBonus);

  std::vector<int> GetChangePartyTabList() const;
  /// Sends the changed parties, locks and hearts. `call` comes at once if there are none, and not after a
  /// failure; then all of it goes with the next call.
  void CallPartyUpdateApi(Callback<> call) const;

  // ---- Before a mission ----

  bool isMissionPartyEdit = false;
  std::vector<ItemID> useItemIds;
  /// The disaster's stage, or the one that was picked for a match.
  static const MissionStagePickInfo& Stage();
  MissionParty::Attack GetYakusaiTotalValue() const {
    return MissionParty::AttackOn(GetDummyPartyRowIds(), Stage());
  }
  void MissionRivalListApi(bool forceUpdate, Callback<> callback) const;
  /// Keeps the server's first rival, and makes up five more.
  static void SetTutorialRivalData();

 private:
  enum class Section { Head, Middle, Tail, Hidden };

  void CommonInit(MissionViewMode view);
  void EnsureIconDisplayType();
  Section SectionOf(const MiniCopy& mini, std::optional<int> tutorial_leader) const;
  /// Whom the first mission's tutorial makes leader, as long as it is due: the very first one or, where the
  /// server counts them over many players, the first whom the open party doesn't need elsewhere.
  std::optional<int> GetTutorialLeader() const;
  const std::vector<int>& TowerParty() const;

  MissionViewMode _viewMode = MissionViewMode::none;
  MyMiniParties dummyPartyinfo;
  int actualPartyTab = -1;
};

/// That of the screen that is open.
PartyMiniCharaDataManager& MiniCharaData();

inline bool Holds(std::span<const int> row_ids, int row_id) {
  return std::ranges::find(row_ids, row_id) != row_ids.end();
}

}  // namespace velumen
