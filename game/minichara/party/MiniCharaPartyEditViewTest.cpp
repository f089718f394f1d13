/*
 * Plays the party editors, the picker behind their slots and the tutorials against a test server,
 * touching controls by name. A test opens an editor, taps its way through, and then looks at the
 * working copy, at the stored parties or at the body of the last request. Working copy and stored
 * parties may differ until an editor has sent its changes, and several tests rely on that. Steps
 * within a test build on each other, so their order matters.
 */
#include "engine/text/InputField.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/ServerClock.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/minichara/mission/MiniCharaMissionPartyEditView.h"
#include "game/minichara/mission/PartyEditMissionTutorialController.h"
#include "game/minichara/older/MiniPartyEditWin.h"
#include "game/minichara/party/MiniCharaPartyEditView.h"
#include "game/minichara/testing/MiniFixture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

constexpr char kUpdate[] = "game/missionPartyUpdate";

class MiniPartyTest : public MiniFixture {
 protected:
  void OpenEditor() {
    MiniCharaData().InitPartyEdit();
    Instantiate<MiniCharaPartyEditView>(scene)->Init({this, [this] { ++closed; }});
    Play(0.5);
  }
  void OpenBeforeMission() {
    DataManager::story_to_read().miss_info = {.mission_type = MissionStartType::rival,
                                              .mission_stage_id = MissionStageId{2}};
    MiniCharaData().InitPartyEdit();
    Instantiate<MiniCharaMissionPartyEditView>(scene)->Init("湖畔", MissionStageId{2});
    Play(0.5);
  }
  void Rename(std::string_view name) {
    const Ref<InputField> field = player::Find("partyName")->Find<InputField>();
    field->BeginEditing();
    field->SetText(name);
    field->EndEditing();
    Play(0.5);
  }
  /// Taps through what the guide says, until that can be touched.
  void ReadOnUntil(std::string_view control) {
    // At most 60 rounds of half a second, so a guide that hangs cannot hold the test for ever.
    for (int taps = 0; taps < 60 && !player::CanTouch(control); ++taps) {
      if (player::CanTouch("tapCatcher")) player::TapAt({});
      Play(0.5);
    }
    Play(0.5);
  }
  /// The first mission's guide, which makes this one the leader, up to the choice of a rival.
  void FollowGuideToTheRivals(int leader) {
    const std::string cell = "mini" + std::to_string(leader);
    MakeDue(KobetsuType::PreMission);
    // Party 3 was the last one used, yet the leader is looked up in party 1 below: the guide has
    // to work there whatever was open before.
    Util::SaveInt(PPKeys::LAST_MISSION_PARTY_NO, 3);
    OpenBeforeMission();
    Play(1);
    for (const char* control : {"tipsButton", "closeHint", "slot0"}) {
      ReadOnUntil(control);
      Tap({control});
    }
    ReadOnUntil(cell);
    Tap({cell});
    // The guide wants the details read first, so this early tap must put nobody in; `NormalClick`
    // ignores it until `ContinueTutorial` has run.
    EXPECT_EQ(Working()[0], kNoMini);
    Hold(cell);
    for (const std::string& control :
         {std::string("closeDetail"), cell, std::string("backButton"), std::string("playButton")}) {
      ReadOnUntil(control);
      Tap({control});
    }
    EXPECT_EQ(DataManager::my_mini_parties().GetPartyRowId(1, 0), leader);
    EXPECT_EQ(DataManager::mission_select_info().enemy.size(), 6u);
  }
  static MissionParty::Slots Working() { return MiniCharaData().GetDummyPartyRowIds(); }
};

TEST_F(MiniPartyTest, MembersSwapWithinAPositionAndAskBeforeLeavingAnother) {
  OpenEditor();
  // The two change places: 28 comes to the front of the sky and 22 goes where 28 stood.
  Tap({"slot1", "mini28"});
  EXPECT_THAT(MissionParty::MembersOf(Working(), MissionCharaPosition::sky),
              testing::ElementsAre(28, 24, 22));
  // The third place loses 22, and then 28 is chosen as leader, which would take it out of the sky.
  // Button 1 declines, button 2 agrees.
  Tap({"place2", "removeMini", "backButton", "slot0", "mini28"});
  PressDialog(1);
  EXPECT_EQ(Working()[0], 30);
  Tap({"mini28"});
  PressDialog(2);
  Play(0.5);
  Tap({"backButton"});
  // Still the old leader: leaving the picker changes nothing in the stored party, and sending
  // waits for the editor to close.
  EXPECT_EQ(DataManager::my_mini_parties().GetPartyRowId(1, 0), 30);

  Tap({"backButton"});
  EXPECT_EQ(closed, 1);
  // The sky is empty at both ends, once because 28 moved up to lead and once because 22 was
  // removed. The former leader 30 has no place any more, and only the changed party is sent.
  EXPECT_EQ(LastBody(kUpdate),
            Json::Parse(R"({"mission_parties": [{"party_no": 1, "name": "提燈的人", "leader_char_id": 28,
      "sky": [-1, 24, -1], "land": [29, 26, 23], "marine": [27, 20, 21]}]})"));
}

TEST_F(MiniPartyTest, AfterARefusalTheEditorStaysAndSendsAllAgain) {
  Util::SaveInt(PPKeys::LAST_MISSION_PARTY_NO, 17);
  OpenEditor();
  // Tabs count from 0 and parties from 1: party 4 is filled automatically, then party 2 is
  // emptied.
  Tap({"partyTab3", "autoButton", "form", "partyTab1", "clearButton"});
  PressDialog(2);
  Play(0.5);
  RefuseOnce(kUpdate);
  Tap({"backButton"});
  PressDialog(1);
  EXPECT_EQ(closed, 0);

  Tap({"backButton"});
  EXPECT_EQ(closed, 1);
  // Both changes must go again, since the refused request stored neither.
  EXPECT_EQ(LastBody(kUpdate)["mission_parties"].Size(), 2u);
  LogIn();
  EXPECT_EQ(DataManager::my_mini_parties().GetPartyRowIds(2), MyMiniParties::Nobody());
  EXPECT_FALSE(Holds(DataManager::my_mini_parties().GetPartyRowIds(4), kNoMini));

  OpenEditor();
  EXPECT_EQ(MiniCharaData().GetActualPartyTab(), 2);
  Tap({"backButton"});
  // The refused and the repeated request make two; closing without a change adds none.
  EXPECT_EQ(server.Requests(kUpdate).size(), 2u);
}

TEST_F(MiniPartyTest, AChangedPartyLeavesAlsoOnANewDayAndTheNextRequestTellsOfThat) {
  OpenEditor();
  Tap({"slot1", "removeMini", "backButton"});
  EXPECT_FALSE(SceneManager::Instance()->DateChangeCheck());
  const DateTime tomorrow = DataManager::GetAcutalServerTime().AddDays(1);
  server.SetNow(tomorrow);
  DataManager::SetServerTime(tomorrow);
  Tap({"backButton"});
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(DataManager::my_mini_parties().GetPartyRowId(1, 1), kNoMini);
  // Closing sends the party without the notice of the new day; that waits for the next request.
  EXPECT_EQ(DialogCount(), 0);
  Post(HomeApi());
  EXPECT_EQ(Dialog().wintext, Localized("SCENE_MANAGER_DATE_CHANGE_TEXT"));
}

TEST_F(MiniPartyTest, ANameIsCheckedAndCutBetweenCharacters) {
  OpenEditor();
  // Every later row starts from the name that the row before left: `a#b` is refused and the
  // fourteen characters stay. The last row types the default name, blank included, which is no
  // change and so is not checked.
  const struct {
    std::string typed, stored;
    bool told;
  } cases[] = {{"一二三四五六七八九十一二三四五", "一二三四五六七八九十一二三四五", false},
               {"一二三四五六七八九十一二三四😀", "一二三四五六七八九十一二三四", true},
               {"a#b", "一二三四五六七八九十一二三四", true},
               {"", "巡夜隊 1", true},
               {"巡夜隊 1", "巡夜隊 1", false}};
  for (const auto& [typed, stored, told] : cases) {
    Rename(typed);
    ASSERT_EQ(DialogCount(), told) << typed;
    if (told) PressDialog(1);
    EXPECT_EQ(MiniCharaData().GetPartyName(), stored);
  }
}

TEST_F(MiniPartyTest, OnlyAFullPartySetsOutAndARefusalLeavesThePickerAsItWas) {
  OpenBeforeMission();
  // `partyTab2` is party 3, which is not full yet, so the start may not ask for rivals.
  Tap({"partyTab2", "playButton"});
  EXPECT_TRUE(server.Requests("game/missionRivalList").empty());

  RefuseOnce(kUpdate);
  Tap({"autoButton", "form", "playButton"});
  PressDialog(1);
  EXPECT_TRUE(server.Requests("game/missionRivalList").empty());
  Tap({"slot1"});
  EXPECT_TRUE(player::CanTouch("removeMini"));

  Tap({"backButton", "playButton"});
  EXPECT_EQ(LastBody("game/missionRivalList"),
            Json::Parse(R"({"stage_id": 2, "party_no": 3, "force_update_flag": true})"));
}

TEST_F(MiniPartyTest, TheGuideLeadsToTheFirstLeaderAndOnToTheRivals) { FollowGuideToTheRivals(1); }

TEST_F(MiniPartyTest, TheGuideFindsALeaderAlsoWhereTheServerCountsThemOverManyPlayers) {
  server.EditUser(Util::LoadString(PPKeys::UID), [](Json& user) {
    // Empty places keep `kNoMini`; adding 70000 would turn them into members that do not exist.
    const auto renumber = [](Json& row) {
      if (row.As<int>() != kNoMini) row = row.As<int>() + 70000;
    };
    for (Json& mini : user["mission_characters"].Items()) renumber(mini["row_id"]);
    for (Json& party : user["mission_parties"].Items()) {
      renumber(party["leader_char_id"]);
      for (const char* position : {"sky", "land", "marine"}) {
        for (Json& member : party[position].Items()) renumber(member);
      }
    }
    // Mini 70001 already stands in the first party, so the guide has to lead to 70002.
    user["mission_parties"][0]["sky"][0] = 70001;
  });
  LogIn();
  FollowGuideToTheRivals(70002);
}

TEST_F(MiniPartyTest, NobodyStandsWhereHeHasNoPosition) {
  OpenEditor();
  Tap({"slot1"});
  const MissionParty::Slots before = Working();
  const int unfit = MiniCharaData().downShowCardList.back();
  const Ref<CellList> list = player::Find("mini28")->FindAbove<CellList>();
  // The unfit one is expected at the end of the list, which has to be scrolled before its cell can
  // be touched.
  list->JumpTo(list->Count() - 1);
  Play(0.5);
  Tap({"mini" + std::to_string(unfit)});
  EXPECT_EQ(DialogCount(), 0);
  EXPECT_EQ(Working(), before);
}

TEST_F(MiniPartyTest, AnItemThatWasChosenGoesAlongAndIsNotLeftForTheNextMission) {
  OpenBeforeMission();
  Tap({"itemIcon0", "item201", "closeButton", "playButton", "rival0"});
  UseEmptyScenes({"Mission"});
  Tap({"fightButton"});
  EXPECT_EQ(LastBody("game/missionTrainingStart")["items"], Json::Parse("[201]"));
  OpenBeforeMission();
  EXPECT_THAT(MiniCharaData().useItemIds, testing::Each(ItemID{0}));
}

TEST_F(MiniPartyTest, TheGuidePointsAtTheStartOnlyOnceThePartyIsFull) {
  MakeDue(KobetsuType::PreMission);
  OpenBeforeMission();
  // With slot 5 empty the guide has to pass by `autoButton` before it may point at the start.
  MiniCharaData().SetDummyPartyInfo(5, kNoMini);
  for (const char* control : {"tipsButton", "closeHint", "slot0", "mini1"}) {
    ReadOnUntil(control);
    // The view compares the characters; two `const char*` would be compared by address. `mini1` is
    // held below instead of tapped.
    if (control != std::string_view("mini1")) Tap({control});
  }
  Hold("mini1");
  for (const char* control : {"closeDetail", "mini1", "backButton", "autoButton", "form", "playButton"}) {
    ReadOnUntil(control);
    Tap({control});
  }
  EXPECT_EQ(DataManager::mission_select_info().enemy.size(), 6u);
}

TEST_F(MiniPartyTest, TheGuideBeforeADisasterLeadsToTheStart) {
  OpenBeforeMission();
  scene->FindBelow<PartyEditMissionTutorialController>()->OpenDisasterTutorial();
  Play(1);
  ReadOnUntil("playButton");
  // The guide keeps the slots out of reach, so the party cannot be changed on the way.
  EXPECT_FALSE(player::CanTouch("slot0"));
  Tap({"playButton"});
  EXPECT_FALSE(MiniTutorialController::Instance());
}

TEST_F(MiniPartyTest, TheOlderEditorsGuideLeadsToALeaderAndOnToTheStart) {
  MakeDue(KobetsuType::PreMission);
  const auto editor = Instantiate<MiniPartyEditWin>(scene);
  editor->Init({});
  Play(0.5);
  editor->OpenPreMissionTutorial();
  Play(1);
  ReadOnUntil("slot0");
  Tap({"slot0"});
  ReadOnUntil("mini1");
  Hold("mini1");
  for (const char* control : {"closeDetail", "mini1", "backButton", "playButton"}) {
    ReadOnUntil(control);
    Tap({control});
  }
  EXPECT_EQ(DataManager::my_mini_parties().GetPartyRowId(1, 0), 1);
}

TEST_F(MiniPartyTest, TheFirstVisitIsExplainedOnce) {
  MakeDue(KobetsuType::MiniParty);
  OpenEditor();
  ASSERT_TRUE(TextTutorialController::Instance());
  ReadOnUntil("backButton");
  EXPECT_FALSE(TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniParty));
  Tap({"slot0", "backButton", "autoButton"});
}

TEST_F(MiniPartyTest, TheOlderEditorSendsAsItGoes) {
  Instantiate<MiniPartyEditWin>(scene)->Init({this, [this] { ++closed; }});
  Play(0.5);
  // The first `backButton` closes the picker, the second the editor.
  Tap({"slot5", "removeMini", "backButton", "backButton"});
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(DataManager::my_mini_parties().GetPartyRowId(1, 5), kNoMini);
}

}  // namespace

}  // namespace velumen
