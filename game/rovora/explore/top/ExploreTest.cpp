/*
 * Plays explorations through the real screens against a sample server. The tests tap parts by
 * name, then compare the request bodies, the game's own data and the server's books. Failures are
 * set up on the server before the tap that will meet them. Slots are addressed in two ways: by id
 * in requests and data, and by place on the screen, where the beast's slot 3 is slot0.
 */
#include "engine/draw/CanvasGroup.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/RankTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/rovora/beast/testing/BeastFixture.h"
#include "game/rovora/explore/ExploreEndpoints.h"
#include "game/rovora/explore/ExploreInfo.h"
#include "game/rovora/explore/ExploreSlot.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

class ExploreTest : public BeastFixture {
 protected:
  void OpenTop() { Open(RovoraEventScreen::ExploreTower); }
  /// In the open list of mini characters.
  void TapMini(int row_id) {
    const Ref<CellList> list = player::Find("minis")->Find<CellList>();
    const std::vector<int>& rows = MiniCharaData().showCardRowIdList;
    const int row = static_cast<int>(std::ranges::find(rows, row_id) - rows.begin());
    // The row is brought into view before its cell is asked for and tapped.
    list->JumpTo(row);
    player::Tap(list->CellOf(row));
    Pause();
  }

  const ExploreSlot first{1}, second{2}, with_beast{3};
};

TEST_F(ExploreTest, APartyIsChosenSentOutAndComesBack) {
  OpenTop();
  Tap({"readyButton", "startButton"});
  // Without a full party the start button answers only with a notice, which is closed here.
  PressDialog(1);
  Tap({"member0"});
  for (const int row_id : {19, 1, 22, 23, 26})
    TapMini(row_id);  // the first is out already, the second no SSR
  // Leaving the selection saves the party. duration1 is the second switch, so it stands for
  // slot_time_no 2.
  Tap({"backButton", "duration1", "boostButton"});
  EXPECT_EQ(LastBodyText("game/rovoraExplorePartyUpdate"), R"({"explore_party":[22,23,26],"slot_id":2})");
  EXPECT_EQ(TextOf("rankExp"), "450");

  // He has just enough of both.
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    // Server and game are given the same amounts, exactly the cost, so the start must pass and
    // leave zero of both.
    user["params"].Set("stamina_tp", DataManager::main_info().tp = 20);
    user["params"].Set("stamina_mp", DataManager::main_info().mp = 2);
  });
  Tap({"startButton", "startCutIn"});
  EXPECT_EQ(LastBodyText("game/rovoraExploreStart"),
            R"({"explore_party":[22,23,26],"slot_id":2,"slot_time_no":2,"mp_boost_flag":true})");
  EXPECT_EQ(DataManager::main_info().tp, 0);
  EXPECT_EQ(DataManager::main_info().mp, 0);
  // Matches 5:59:50 to 5:59:59, so the seconds played since the start do not matter.
  EXPECT_THAT(TextOf("slot2/timeLeft"), testing::HasSubstr("5:59:5"));
  EXPECT_EQ(second.SavedTimeNo(), 2);

  SetNow(DateTime(2026, 12, 26, 18));
  Pause(1.1);
  // Taken before collecting, so that what was promised is compared with what the server then
  // gives.
  const ExploreRewards promised = second.ExpectedRewards(2, true);
  Tap({"slot2/back/collectButton"});
  EXPECT_EQ(DataManager::rovoraExploreResultInfo().info.rovora_key_count, promised.keys);
  EXPECT_EQ(DataManager::rovoraExploreResultInfo().info.user_rank_exp, promised.rank_exp);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ExploreTest, APartyIsSentChangedOrNotAndARefusedOneNotKept) {
  // Calls the first party back, so that its slot can be prepared again.
  ASSERT_EQ(PostAndWait(RovoraExploreStopAPI(1)), Outcome::Succeeded);
  OpenTop();
  Tap({"slot1/free/readyButton", "member0", "backButton"});
  // Sent although nothing was changed.
  EXPECT_EQ(LastBodyText("game/rovoraExplorePartyUpdate"), R"({"explore_party":[19,20,21],"slot_id":1})");

  Tap({"member0"});
  // 21 already belongs to the party, so tapping him for the first place exchanges him with 19.
  TapMini(21);
  server.Fail({.how = Failure::Status, .path = "game/rovoraExplorePartyUpdate", .code = 10051});
  Tap({"backButton"});
  PressDialog(1);
  // The refused order is not kept in the slot, but the open window still holds it, and leaving a
  // second time sends it again.
  EXPECT_EQ(first.Party(), (std::vector{19, 20, 21}));
  Tap({"backButton"});
  EXPECT_EQ(first.Party(), (std::vector{21, 20, 19}));
}

TEST_F(ExploreTest, CollectingFreesTheSlotOnceAlsoAfterARefusal) {
  OpenTop();
  server.Fail({.how = Failure::Status, .path = "game/rovoraExploreEnd", .code = 10051});
  Tap({"collectButton"});
  PressDialog(1);
  // After the refusal the party can still be collected with the same button.
  Tap({"collectButton"});
  // While the cut-in runs, the screen's other buttons do not respond.
  EXPECT_FALSE(CanvasGroup::AllowsInteraction(*player::Find("detailButton")));
  Tap({"finishCutIn", "skipButton"});
  EXPECT_EQ(TextOf("bonusExp"), "+50%（+25）");
  EXPECT_EQ(TextOf("gainedTrust"), "+60");
  Tap({"resultOkButton"});
  EXPECT_EQ(TextOf("slot0/free/collectionsLeft"), "還能去 56 次");
  EXPECT_EQ(DataManager::rovora_info().rovora_common.sympathy_exp, 670);
  EXPECT_EQ(BooksDisagree(server), "");

  for (const int slot : {2, 1}) {  // nobody has gone; not back yet
    EXPECT_EQ(PostAndWait(RovoraExploreEndAPI(slot)), Outcome::Failed);
    TakeErrors();
  }
}

TEST_F(ExploreTest, ThePartyWindowCanBeLeftAfterTheEventsEnd) {
  OpenTop();
  Tap({"readyButton", "member0"});
  TapMini(22);
  // Both attempts to leave are refused.
  server.Fail({.how = Failure::Status, .path = "game/rovoraExplorePartyUpdate", .code = 10051, .times = 2});
  for (int i = 0; i < 2; ++i) {
    Tap({"backButton"});
    PressDialog(1);
    Pause();
  }
  // After the second refusal the selection is gone and the window below takes touches again, with
  // no party saved.
  EXPECT_TRUE(player::CanTouch("member0"));
  EXPECT_EQ(second.Party(), (std::vector{-1, -1, -1}));
}

TEST_F(ExploreTest, ALostAnswerIsAskedForAgainAndNothingCountsTwice) {
  OpenTop();
  const auto lose_answer_of = [&](const char* path, const char* button) {
    server.Fail({.how = Failure::BreakOff, .path = path});
    Tap({button});
    // Where the dialog has two buttons the second asks again; otherwise the only one does.
    PressDialog(Dialog().Button2Text.empty() ? 1 : 2);
    Pause();
    // The first request whose answer was lost, and its repetition.
    EXPECT_EQ(server.Requests(path).size(), 2u);
    EXPECT_EQ(DialogCount(), 0);
  };
  lose_answer_of("game/rovoraExploreEnd", "collectButton");
  Tap({"finishCutIn", "skipButton", "resultOkButton"});
  // The same sum as after an undisturbed collection, so the repeated request brought no second
  // gain.
  EXPECT_EQ(DataManager::rovora_info().rovora_common.sympathy_exp, 670);
  EXPECT_EQ(BooksDisagree(server), "");

  const int tp = DataManager::main_info().tp;
  Tap({"slot0/free/readyButton"});
  lose_answer_of("game/rovoraExploreStart", "startButton");
  // The cost of 5 is taken once, though the start was sent twice.
  EXPECT_EQ(DataManager::main_info().tp, tp - 5);
  EXPECT_EQ(with_beast.State(), ExploreSlotType::Searching);
}

TEST_F(ExploreTest, AtTheHighestRankTheFindsStillAppear) {
  // With this one row the player's rank is the highest, so InitRank returns early and leaves
  // nothing to count.
  SetRows<RankTable>("1,27,100,0");
  OpenTop();
  Tap({"collectButton", "finishCutIn"});
  // Enough only because the 2.5 seconds of counting fall away.
  Pause(1);
  EXPECT_TRUE(player::Find("rankMax"));
  EXPECT_EQ(player::Find("finds")->Children().back()->Find<CanvasGroup>()->Alpha(), 1);
}

TEST_F(ExploreTest, APartyIsCalledBackOnlyAfterAQuestionAndWhileItIsOut) {
  OpenTop();
  Tap({"detailButton", "giveUpButton"});
  // The first time the question is answered with no.
  PressDialog(1);
  Tap({"detailButton", "giveUpButton"});
  // The clock moves on while the question is open, so the party is back by the time the player
  // agrees. The last press closes the notice that says so.
  DataManager::SetServerTime(DateTime(2026, 12, 26, 14));
  PressDialog(2);
  PressDialog(1);
  EXPECT_TRUE(server.Requests("game/rovoraExploreStop").empty());
}

TEST_F(ExploreTest, GivingUpFreesTheSlot) {
  OpenTop();
  Tap({"detailButton", "giveUpButton"});
  PressDialog(2);
  Pause();
  EXPECT_EQ(LastBodyText("game/rovoraExploreStop"), R"({"slot_id":1})");
  // The slot offers its preparation again, without the screen being reopened.
  EXPECT_TRUE(player::CanTouch("slot1/free/readyButton"));
}

TEST_F(ExploreTest, WhatLacksIsOfferedBeforeAnyRequest) {
  DataManager::eventRovoraEventInfo().RemoveRovoraExploreSlotFinishTime(1);
  // With the boost on, missing MP has to open the recovery window instead of sending the start.
  DataManager::main_info().mp = 0;
  OpenTop();
  Tap({"slot1/free/readyButton", "boostButton", "startButton"});
  EXPECT_TRUE(player::Find("listWindow"));
  EXPECT_TRUE(server.Requests("game/rovoraExploreStart").empty());
}

TEST_F(ExploreTest, NobodySetsOutWhoWouldBeBackAfterTheEvent) {
  DataManager::eventRovoraEventInfo().RemoveRovoraExploreSlotFinishTime(1);
  // The saved duration is chosen on opening without a tap, even if it has become too long.
  first.SaveTimeNo(3);
  // With 119 minutes left the first duration still fits and the second does not. The start button
  // then meets the check in OnStartButton and only a dialog comes.
  DataManager::SetServerTime(DataManager::event_table().GetEventEnd(EventId{7}).AddMinutes(-119));
  OpenTop();
  Tap({"slot1/free/readyButton"});
  EXPECT_TRUE(player::CanTouch("duration0"));
  EXPECT_FALSE(player::CanTouch("duration1"));
  Tap({"startButton"});
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_TRUE(server.Requests("game/rovoraExploreStart").empty());
}

TEST_F(ExploreTest, TheBoostRoundsHalvesUpAndOnlyTheBeastBringsTrust) {
  SetRows<RovoraExploreSlotTimeTable>("1,1,1,60,5,1,1.5,1,15,25,0,0\n3,1,1,60,5,1,1.5,1,15,25,0,0");
  // Half as much again of 15 is 22.5 and becomes 23; of 25 it is 37.5 and becomes 38. Slot 1 has
  // the same numbers but brings no trust.
  EXPECT_EQ(first.ExpectedRewards(1, true), (ExploreRewards{2, 23, 0}));
  EXPECT_EQ(with_beast.ExpectedRewards(1, true), (ExploreRewards{2, 23, 38}));
  EXPECT_EQ(with_beast.ExpectedRewards(1, false), (ExploreRewards{1, 15, 25}));
}

TEST_F(ExploreTest, ChoicesAreForgottenWhenASlotGetsAnotherName) {
  ExploreSlot::CheckRovoraExploreSetting();
  first.SaveBoost(true);
  second.SaveBoost(true);
  // Slot 1 keeps its name and slot 2 gets another, so only the second boost may be forgotten once
  // the screen opens.
  SetRows<RovoraExploreSlotTable>("1,1,0,下層的舊衣箱\n2,1,0,elsewhere");
  OpenTop();
  EXPECT_TRUE(first.SavedBoost());
  EXPECT_FALSE(second.SavedBoost());
  // The table now has two slots, so there is no third place on the screen.
  EXPECT_THROW(player::Find("slot2"), std::exception);
}

TEST(ExploreCatalogue, ReadsNumbersWrittenEitherWay) {
  // slot_id and slot_type are written as text and status as a number.
  const ExploreInfo slots(
      Json::Parse(R"({"infos": [{"slot_id": "4", "status": 1, "slot_type": "1", "slot_name": "a"}]})"));
  EXPECT_EQ(slots.GetInfo(4).slot_type, 1);
  // An unknown slot gives an empty entry with id 0 and does not throw.
  EXPECT_EQ(ExploreInfo(Json::Object()).GetInfo(4).slot_id, 0);
}

}  // namespace

}  // namespace velumen
