// The list's side of PartyMiniCharaDataManager.

#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/filters/MissionShibori.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

MissionShibori& ListFilter() { return DataManager::mission_shibori_info(); }

CharaId CharaOfRow(int row_id) { return RowOf(*DataManager::my_mini().GetCardInfo(row_id)).chara_id; }

}  // namespace

// Starts over with new data, so the old lists, tab and chosen slot are gone. A reference that
// MiniCharaData() gave earlier still means the replaced object and has to be fetched again.
void PartyScreenManager::InitPartyKakuseiScreenData() {
  miniCharaData = std::make_shared<PartyMiniCharaDataManager>();
}

PartyMiniCharaDataManager& MiniCharaData() { return *PartyScreenManager::Instance()->miniCharaData; }

// The view comes first because it loads the filter that the list is then sorted with. Members of
// the saved parties are gathered for GetContentClickInfo; somebody in two parties is there twice,
// which a search doesn't mind.
void PartyMiniCharaDataManager::CommonInit(MissionViewMode view) {
  SetViewMode(view);
  actualPartyRowIdList.clear();
  for (const MyMiniParties::Info& party : DataManager::my_mini_parties().GetAll()) {
    std::ranges::remove_copy(party.cards_row_ids, std::back_inserter(actualPartyRowIdList), kNoMini);
  }
  CalculateShiborikomiAndSort();
}

void PartyMiniCharaDataManager::InitContinuousBattle() {
  CommonInit(MissionViewMode::RovoraEvent);
  EnsureIconDisplayType();
}

void PartyMiniCharaDataManager::InitExploreParty() {
  SetViewMode(MissionViewMode::RovoraEventTowerExplore);
  CalculateShiborikomiAndSort();
}

// Leaves the view as it is: InitPartyEdit has to set it before, and `missionCharaPos` has to name
// the slot's position, as SectionOf reads both.
void PartyMiniCharaDataManager::InitPartyCharaSelect() {
  EnsureIconDisplayType();
  CalculateShiborikomiAndSort();
}

void PartyMiniCharaDataManager::SetViewMode(MissionViewMode view) {
  _viewMode = view;
  ListFilter().LoadView(view);
}

const std::vector<int>& PartyMiniCharaDataManager::TowerParty() const {
  return _viewMode == MissionViewMode::RovoraEvent ? dummyContinuousBattleActualPartyRowIdList
                                                   : explorationActualPartyRowIdList;
}

// No value means that the tutorial doesn't force a choice. Otherwise it is row 1 if the player has
// it, else the first character who isn't yet a member, or kNoMini if there is none, and then
// SectionOf hides everybody.
std::optional<int> PartyMiniCharaDataManager::GetTutorialLeader() const {
  constexpr int kFirstRowId = 1;
  if (_viewMode != MissionViewMode::ikkatsu_select ||
      !TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission))
    return {};
  const MyMini& minis = DataManager::my_mini();
  if (minis.GetCardInfo(kFirstRowId)->row_id == kFirstRowId) return kFirstRowId;
  // The leader's own slot doesn't count: whoever has just been put there is still the one.
  const MissionParty::Slots party = GetDummyPartyRowIds();
  const auto members = std::span(party).subspan(MissionParty::kLeaderSlot + 1);
  const auto found =
      std::ranges::find_if(minis.GetAll(), [&](const auto& mini) { return !Holds(members, mini->row_id); });
  return found == minis.GetAll().end() ? kNoMini : (*found)->row_id;
}

// Decides where a character goes in the list. Head and Tail bypass the filter, Middle passes
// through it, and Hidden is dropped by CalculateShiborikomiAndSort.
PartyMiniCharaDataManager::Section PartyMiniCharaDataManager::SectionOf(
    const MiniCopy& mini, std::optional<int> tutorial_leader) const {
  switch (_viewMode) {
    case MissionViewMode::ikkatsu_select:
      if (tutorial_leader) return mini.row_id == tutorial_leader ? Section::Middle : Section::Hidden;
      // Somebody without the position goes to the end instead of vanishing. The leader's slot
      // takes any position, so it skips this test.
      if (missionCharaPos != MissionCharaPosition::leader && !HasPosition(mini, missionCharaPos))
        return Section::Tail;
      // Members of this position come first. One who stands in another position stays among the
      // rest and can be moved from there.
      return Holds(MissionParty::MembersOf(GetDummyPartyRowIds(), missionCharaPos), mini.row_id)
                 ? Section::Head
                 : Section::Middle;
    case MissionViewMode::kyoka_select:
      return CheckEndOfGrowth(mini) ? Section::Tail : Section::Middle;
    case MissionViewMode::RovoraEvent:
      return Holds(TowerParty(), mini.row_id) ? Section::Head : Section::Middle;
    case MissionViewMode::RovoraEventTowerExplore: {
      if (Holds(TowerParty(), mini.row_id)) return Section::Head;
      const MissionCharacterTable::Info& row = RowOf(mini);
      // Once one explorer is chosen, an ssr who isn't the event's character goes to the end too,
      // like those below ssr.
      const bool wrong_one =
          TowerParty().size() == 1 && row.chara_id != DataManager::tower_minis().event_chara;
      return row.rarity < Rarity::ssr || wrong_one ? Section::Tail : Section::Middle;
    }
    default:
      return Section::Middle;
  }
}

void PartyMiniCharaDataManager::CalculateShiborikomiAndSort() {
  // The first cell, kNoMini, takes somebody out of a slot. The comparison leans on the order of
  // MissionViewMode: values from RovoraEvent on count as tower views.
  const bool fills_slots =
      _viewMode == MissionViewMode::ikkatsu_select || _viewMode >= MissionViewMode::RovoraEvent;
  const std::optional<int> tutorial_leader = GetTutorialLeader();
  showCardRowIdList.assign(fills_slots ? 1 : 0, kNoMini);
  downShowCardList.clear();
  MyMini::List middle;
  for (const auto& mini : DataManager::my_mini().GetAll()) {
    const Section section = SectionOf(*mini, tutorial_leader);
    if (section == Section::Head) showCardRowIdList.push_back(mini->row_id);
    if (section == Section::Middle) middle.push_back(mini);
    if (section == Section::Tail) downShowCardList.push_back(mini->row_id);
  }
  // Just the middle is filtered and sorted. With members 22, 24 and 28, a filter that matches
  // nobody and an unfit 5, the list is -1, 22, 24, 28, 5, so a strict filter can't hide the party.
  for (const auto& mini : ListFilter().SortInfo(std::move(middle))) showCardRowIdList.push_back(mini->row_id);
  showCardRowIdList.insert(showCardRowIdList.end(), downShowCardList.begin(), downShowCardList.end());
}

bool PartyMiniCharaDataManager::IsNotSearchCard() const {
  const bool has_remove_cell =
      _viewMode == MissionViewMode::ikkatsu_select || _viewMode == MissionViewMode::RovoraEvent;
  return showCardRowIdList.size() == (has_remove_cell ? 1 : 0);
}

void PartyMiniCharaDataManager::OnSortButton() {
  ListFilter().jun_direction = !ListFilter().jun_direction;
  ListFilter().SaveShibori(ListFilter());
  CalculateShiborikomiAndSort();
}

std::string PartyMiniCharaDataManager::GetSearchButtonText() const {
  // These are the endings of the text keys; counting on from the given ones, kFirstParam is 6 and
  // kHp 14.
  enum Caption { kRarity, kChara, kTime = 3, kTokkou = 5, kFirstParam, kPower = 13, kHp };
  const MissionShibori& filter = ListFilter();
  int caption = kTime;
  if (filter.actual_view == MissionViewMode::RovoraEvent) {
    constexpr std::pair<MissionSortType, Caption> kInTower[] = {{MissionSortType::score, kPower},
                                                                {MissionSortType::rovoraHp, kHp},
                                                                {MissionSortType::rovoraRearity, kRarity},
                                                                {MissionSortType::rovoraKyara, kChara},
                                                                {MissionSortType::rovoraTokkou, kTokkou}};
    for (const auto& [sort, its_caption] : kInTower) {
      if (sort == filter.type_sort) caption = its_caption;
    }
  } else if (filter.type_sort != MissionSortType::none) {
    // Outside the tower the sort's own number is the ending, so renumbering MissionSortType would
    // change the captions.
    caption = ToInt(filter.type_sort);
  } else if (filter.bonus_sort != SortBonus::none) {
    caption = kFirstParam + ToInt(filter.bonus_sort);
  }
  return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_SEARCH_BUTTON_{0}", caption);
}

void PartyMiniCharaDataManager::SetIconDisplayType(IconDisplayType type) {
  ListFilter().display_type = type;
  ListFilter().SaveShibori(ListFilter());
}

void PartyMiniCharaDataManager::SetDefaultIconDisplayType() {
  SetIconDisplayType(ListFilter().ValueOfSort());
}

void PartyMiniCharaDataManager::EnsureIconDisplayType() {
  if (ListFilter().display_type == IconDisplayType::None) SetDefaultIconDisplayType();
}

// True means that the character can't be picked, as for a row that isn't in the list. The tower
// views have rules of their own first; otherwise members of saved parties, locked ones and
// favourites are blocked.
bool PartyMiniCharaDataManager::GetContentClickInfo(int rowId) const {
  if (!Holds(showCardRowIdList, rowId)) return true;
  if (_viewMode >= MissionViewMode::RovoraEvent) {
    const std::vector<int>& party = TowerParty();
    if (Holds(party, rowId) || (_viewMode == MissionViewMode::RovoraEventTowerExplore && party.size() == 1))
      return false;
    // A character may replace its own double. With rows 1 and 3 in the party and slot 1 chosen,
    // another copy of 3's character may come in, but one of 1's may not. Without a valid slot the
    // checks below decide.
    if (selectPos >= 0 && selectPos < std::ssize(party)) {
      const auto is_same_chara = [&](int member) {
        return member != kNoMini && CharaOfRow(member) == CharaOfRow(rowId);
      };
      return !is_same_chara(party[selectPos]) && std::ranges::any_of(party, is_same_chara);
    }
  }
  const auto mini = DataManager::my_mini().GetCardInfo(rowId);
  if (Holds(actualPartyRowIdList, rowId) || mini->lock_ || mini->favorite) return true;
  // When characters leave, the tower's groups count as well, each while its own event is on.
  if (_viewMode != MissionViewMode::wakare) return false;
  const TowerMinis& tower = DataManager::tower_minis();
  const EventInfo& event = DataManager::event_info_list();
  return (event.IsContinuousBattleEvent() && Holds(tower.continuous_party, rowId)) ||
         (event.IsRovoraEvent() && (Holds(tower.explorers, rowId) || Holds(tower.dungeon_party, rowId)));
}

// Besides the fully grown, this holds back those in an event that has started. In the Rovora event
// `continuous_party` counts as well as `dungeon_party`; explorers don't.
bool PartyMiniCharaDataManager::CannotGrow(const MiniCopy& mini) const {
  const TowerMinis& tower = DataManager::tower_minis();
  const EventInfo& event = DataManager::event_info_list();
  const bool battles = Holds(tower.continuous_party, mini.row_id);
  return CheckEndOfGrowth(mini) || (event.IsContinuousBattleEvent() && tower.continuous_started && battles) ||
         (event.IsRovoraEvent() && tower.dungeon_started &&
          (battles || Holds(tower.dungeon_party, mini.row_id)));
}

bool PartyMiniCharaDataManager::GetIsShowTokkou() {
  const EventInfo& event = DataManager::event_info_list();
  return event.IsEventHoldOrPreparation() && !event.IsContinuousBattleEvent() && !event.IsRovoraEvent();
}

}  // namespace velumen
