// The parties' side of PartyMiniCharaDataManager.

#include "engine/device/DeviceTime.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

// `power` goes to each of the five parameters, and the first of `minis` also stands for the rival
// himself.
struct TutorialRival {
  int power;
  std::array<int, 10> minis;
};
constexpr TutorialRival kTutorialRivals[] = {
    {100, {44, 1, 51, 61, 71, 81, 91, 111, 131, 141}},  {200, {54, 1, 44, 61, 71, 81, 91, 111, 131, 141}},
    {600, {94, 1, 41, 51, 61, 71, 81, 91, 111, 141}},   {1000, {134, 1, 41, 51, 61, 71, 81, 91, 111, 141}},
    {1600, {6, 47, 57, 67, 77, 87, 98, 118, 140, 150}},
};

}  // namespace

// Edits go to a copy of the saved parties, with which GetChangePartyTabList later compares it. No
// tab is chosen yet, so one has to be set before a party is read or changed.
void PartyMiniCharaDataManager::InitPartyEdit() {
  SetViewMode(MissionViewMode::ikkatsu_select);
  dummyPartyinfo = DataManager::my_mini_parties();
  actualPartyTab = -1;
}

void PartyMiniCharaDataManager::SaveTabNum() const {
  Util::SaveInt(PPKeys::LAST_MISSION_PARTY_NO, actualPartyTab);
  Util::Save();
}

// Tab 7 saved where there are now 5 tabs gives 0, and so does a negative number.
int PartyMiniCharaDataManager::LoadTabNum(int tab_count) const {
  const int saved = Util::LoadInt(PPKeys::LAST_MISSION_PARTY_NO);
  return saved >= 0 && saved < std::min(tab_count, PartyCount()) ? saved : 0;
}

bool PartyMiniCharaDataManager::CheckAllSetCards() const { return !Holds(GetDummyPartyRowIds(), kNoMini); }

// Puts a character into a slot without leaving him in two. From slot 1 to slot 2, of the same
// position, he changes places with whoever is there. From slot 1 to the leader's slot he leaves
// slot 1 empty, since the former leader may lack that position. A slot out of range throws.
void PartyMiniCharaDataManager::SetDummyPartyInfo(int slot, int rowId) {
  MissionParty::Slots party = GetDummyPartyRowIds();
  const int from = static_cast<int>(std::ranges::find(party, rowId) - party.begin());
  // kNoMini is excluded because the search would find an empty slot, not a character.
  if (rowId != kNoMini && from < std::ssize(party))
    party[from] = MissionParty::PositionOf(from) == MissionParty::PositionOf(slot) ? party.at(slot) : kNoMini;
  party.at(slot) = rowId;
  SetDummyPartyRowIds(party);
}

void PartyMiniCharaDataManager::ChangePositionCheckWin(int row_id, Callback<> callBack) const {
  const MissionParty::Slots party = GetDummyPartyRowIds();
  const MissionCharaPosition from =
      MissionParty::PositionOf(static_cast<int>(std::ranges::find(party, row_id) - party.begin()));
  // For somebody outside the party `from` comes from the index past the end, which PositionOf
  // turns into marine, so membership is asked separately. Otherwise a newcomer to a sky slot would
  // bring up the question.
  if (!Holds(party, row_id) || from == missionCharaPos) return callBack();
  AskOkCancel(Localized("HOME_GAME_PARTY_MINI_CHARA_CHANGE_POSITION_INFO",
                        RowOf(*DataManager::my_mini().GetCardInfo(row_id)).name, PositionName(from),
                        PositionName(missionCharaPos)),
              std::move(callBack));
}

// Replaces the whole party of the chosen tab; with `none` it stays as it is.
void PartyMiniCharaDataManager::SelectionAuto(SortBonus bonus, bool isEventBonus) {
  if (bonus == SortBonus::none) return;
  const MyMini& minis = DataManager::my_mini();
  SetDummyPartyRowIds(MissionParty::Form(
      minis.GetAll(), bonus, isEventBonus && minis.CheckHasTokkouCard(_viewMode), Service<Dice>()));
}

std::vector<int> PartyMiniCharaDataManager::GetChangePartyTabList() const {
  std::vector<int> changed;
  for (const MyMiniParties::Info& party : dummyPartyinfo.GetAll()) {
    if (party != DataManager::my_mini_parties().GetPartyInfo(party.party_num))
      changed.push_back(party.party_num);
  }
  return changed;
}

// When neither a party nor a card has changed, no request goes out and `call` runs at once, before
// this returns.
void PartyMiniCharaDataManager::CallPartyUpdateApi(Callback<> call) const {
  const std::vector<int> changed = GetChangePartyTabList();
  if (changed.empty() && DataManager::my_mini().changed_card_rowids.empty()) return call();
  Post(MissionPartyUpdateApi(dummyPartyinfo.GetAll(), changed), std::move(call));
}

const MissionStagePickInfo& PartyMiniCharaDataManager::Stage() {
  if (DataManager::story_to_read().miss_info.mission_type == MissionStartType::yakusai)
    return DataManager::mission_select_info().GetSingleYakusai().butai_info;
  return DataManager::mission_stage_pick_info();
}

void PartyMiniCharaDataManager::MissionRivalListApi(bool forceUpdate, Callback<> callback) const {
  Post(MissionRivalList(DataManager::story_to_read().miss_info.mission_stage_id, GetActualPartyTab(),
                        forceUpdate),
       std::move(callback));
}

void PartyMiniCharaDataManager::SetTutorialRivalData() {
  auto& rivals = DataManager::mission_select_info().enemy;
  // Entry 0 is kept, or made if there is none, and the rest is dropped, so a second call doesn't
  // add the rivals again. They take entries 1 to 5, in step with `rival_num`.
  rivals.resize(1);
  for (int i = 0; i < std::ssize(kTutorialRivals); ++i) {
    MissionSelectInfo::MissionRivalInfo& rival = rivals.emplace_back();
    rival.rival_num = i + 1;
    rival.username = LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_TUTORIAL_USER_NAME_{0}", i);
    rival.shougou_id = ShougouId{1};
    rival.chara_id = MissionCharaId{kTutorialRivals[i].minis[0]};
    for (const int id : kTutorialRivals[i].minis) {
      // The first rival has 100 in each of five parameters for ten characters, 5000 in all. The
      // ten share row_id 1, so it can't tell them apart.
      rival.mission_characters.push_back(std::make_shared<MiniCopy>(
          MiniCopy{.row_id = 1,
                   .card_id = MissionCharaId{id},
                   .commu_bonus = std::vector(kMiniParams, kTutorialRivals[i].power),
                   .rank = MissionCharaRank::B,
                   .leader_skill_lv = 1,
                   .normal_skill_lv = 1,
                   .skill_lv_max = 10,
                   .get_time = DeviceTime(),
                   .score = 10,
                   .mission_join_count = 1,
                   .special_bonus = 1}));
    }
  }
}

}  // namespace velumen
