/*
 * Plays the contact screen against the sample server and checks what was sent, what is shown and
 * whether the device and the server still agree. The tests tap objects by name, script the
 * server's dice or its failures, and move the clock to bring recovery about. They cover choosing
 * and doing a command, feeding, refusals, a new level of trust and the two kinds of recovery
 * items. The last test checks the item count alone, without a screen.
 */
#include "game/data/player/MyItem.h"
#include "game/rovora/beast/testing/BeastFixture.h"
#include "game/rovora/contact/RovoraEventContactModel.h"
#include "game/rovora/contact/items/ContactItems.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

constexpr const char* kCommand = "game/rovoraBeastInteractionCommand";

class ContactTest : public BeastFixture {
 protected:
  static BeastInteractionData& Beast() { return DataManager::rovora_info().beast_interaction_data; }
  static int Held(int item) { return DataManager::my_item().GetitemCount(ItemID{item}); }
  // Changes the count on the device and in the server's account alike; otherwise the screen would
  // offer what the server refuses, or the other way round.
  void SetHeld(int item, int count) {
    DataManager::my_item().SetItemCount(ItemID{item}, count);
    server.EditUser(sample::Accounts::kSampleUid,
                    [&](Json& user) { user["items"].Set(std::to_string(item), count); });
  }

  /// Taps through the answer and the reward, and leaves talks and notices. Gives how many talks there were.
  int TapThrough() {
    int talks = 0;
    // The recover button can be touched again once the touch panel has gone, which marks the end
    // of the command. The limit of 40 taps turns a screen that hangs into a failed expectation
    // instead of an endless loop.
    for (int taps = 0; taps < 40 && !player::CanTouch("recoverButton"); ++taps) {
      if (player::CanTouch("forceEndButton")) ++talks;
      player::PressKey(Key::Back);
      Pause();
    }
    EXPECT_TRUE(player::CanTouch("recoverButton"));
    return talks;
  }
};

TEST_F(ContactTest, ACommandTakesTwoTapsAndBringsTrustAndAPresent) {
  Open(RovoraEventScreen::Contact);
  Tap({"command0"});
  // The first tap only chooses, so nothing may have been sent yet.
  EXPECT_TRUE(server.Requests(kCommand).empty());
  server.ScriptDice({0, 0, 0, 0, 3});
  Tap({"command0"});
  EXPECT_EQ(LastBodyText(kCommand), R"({"command_id":71})");
  EXPECT_EQ(TextOf("response"), "牠把下巴擱到手心裡。");
  EXPECT_EQ(TextOf("points"), "2/5");
  // The touch panel lies over the back button until the reward is over.
  EXPECT_FALSE(player::CanTouch("backButton"));
  Tap({"touchPanel"});
  EXPECT_THAT(TextOf("reward"),
              testing::AllOf(testing::HasSubstr("信賴 +18"), testing::HasSubstr("草莓 ×3")));
  EXPECT_EQ(TapThrough(), 0);
  // 610 before the command and the 18 told in the reward.
  EXPECT_EQ(DataManager::rovora_info().rovora_common.sympathy_exp, 628);
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ContactTest, WhatIsLockedOrTooDearCannotBeChosen) {
  Beast().interaction_point = 1;
  Open(RovoraEventScreen::Contact);
  // The path goes down to selectButton because that is the part switched off when a tag is not
  // available.
  EXPECT_TRUE(player::CanTouch("command0/tag/selectButton"));
  EXPECT_FALSE(player::CanTouch("command2/tag/selectButton"));
  EXPECT_FALSE(player::CanTouch("command3/tag/selectButton"));

  SetNow(DateTime(2026, 12, 26, 12, 43));
  // A little over a second, so that the countdown's tick sees the new time. The point it brings
  // opens command2 but not command3.
  Pause(1.1);
  EXPECT_TRUE(player::CanTouch("command2/tag/selectButton"));
  EXPECT_FALSE(player::CanTouch("command3/tag/selectButton"));
}

TEST_F(ContactTest, FeedingNeedsAFoodAndForgetsOneThatHasRunOut) {
  // A feeding takes 3, so 4 are enough for one and leave 1, which is too few for another.
  SetHeld(3026, 4);
  Open(RovoraEventScreen::Contact);
  // With no food selected the second tap brings a notice instead of a request.
  Tap({"feeding", "feeding"});
  PressDialog(1);
  EXPECT_TRUE(server.Requests(kCommand).empty());
  EXPECT_FALSE(player::CanTouch("food4/foodButton"));

  Tap({"food2"});
  // A separate model reads the choice back from the device's preferences, as a later visit would.
  SelectFoodItemModel next_visit;
  next_visit.Restore();
  EXPECT_EQ(next_visit.SelectedFoodItemId(), ItemID{3026});
  server.ScriptDice({0, 99});
  Tap({"feeding"});
  EXPECT_EQ(LastBodyText(kCommand), R"({"command_id":75,"item_id":3026})");
  TapThrough();
  EXPECT_EQ(Held(3026), 1);
  EXPECT_EQ(TextOf("feedingsLeft"), "2");
  // Falling below the price of a feeding has cleared the stored choice as well.
  next_visit.Restore();
  EXPECT_EQ(next_visit.SelectedFoodItemId(), kNoFood);
}

TEST_F(ContactTest, ARefusedCommandLeavesTheScreenUsable) {
  Open(RovoraEventScreen::Contact);
  server.Fail({.how = Failure::Status, .path = kCommand, .code = 10051});
  Tap({"command0", "command0"});
  PressDialog(1);
  EXPECT_EQ(Beast().interaction_point, 3);
  // The point is still there after the refusal, and the next command takes it from 3 to 2.
  Tap({"command1", "command1"});
  EXPECT_EQ(Beast().interaction_point, 2);
}

TEST_F(ContactTest, ANewStageIsToldEvenAfterAResponseThatNoTableKnows) {
  server.Serve(kCommand, R"({"status": 0, "rovora_common": {"sympathy_level": 10, "sympathy_exp": 1600},
      "before_sympathy_exp": 610, "after_sympathy_exp": 1600, "beast_response_id": 1, "items": {},
      "beast_interaction_data": {"interaction_point": 2, "interaction_point_next_recover_time": null,
                                 "satiety_degree": 0, "common_command_next_recover_time": null}})");
  Open(RovoraEventScreen::Contact);
  Tap({"command0", "command0"});
  // The unknown response id is reported as an error, yet the flow goes on to the talk for the new
  // level.
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("no response"));
  EXPECT_EQ(TapThrough(), 1);
  EXPECT_EQ(TextOf("level"), "10");
}

TEST_F(ContactTest, AnItemBringsPointsBackAlsoAfterARefusal) {
  Open(RovoraEventScreen::Contact);
  server.Fail({.how = Failure::Status, .path = "game/rovoraBeastInteractionRecover", .code = 10051});
  Tap({"recoverButton", "useButton", "confirmButton"});
  PressDialog(1);
  // The window is still open after the refusal, so the same confirm button sends the request
  // again.
  Tap({"confirmButton", "finishButton"});
  EXPECT_EQ(LastBodyText("game/rovoraBeastInteractionRecover"), R"({"item_id":14004,"count":1})");
  // Items may lift the balance above the maximum; at 6 of 5 a further attempt is turned down with
  // a notice.
  EXPECT_EQ(TextOf("points"), "6/5");
  EXPECT_EQ(BooksDisagree(server), "");
  Tap({"recoverButton"});
  EXPECT_EQ(Dialog().wintext, "玩心已經滿了。");
}

TEST_F(ContactTest, NoItemIsSpentOnPointsThatHaveComeBackMeanwhile) {
  Open(RovoraEventScreen::Contact);
  Tap({"recoverButton", "useButton"});
  // The points fill up while the count window is already open, so the check has to be made again
  // on confirming.
  SetNow(DateTime(2026, 12, 26, 16));
  Pause(1.1);
  Tap({"confirmButton"});
  EXPECT_EQ(Dialog().wintext, "玩心已經滿了。");
  EXPECT_TRUE(server.Requests("game/rovoraBeastInteractionRecover").empty());
}

TEST_F(ContactTest, AFullBeastIsMadeHungryWithWhicheverItemIsHeld) {
  // With none of this item left, the request must name the other one, 14005.
  SetHeld(14003, 0);
  for (int meal = 0; meal < 3; ++meal) {
    ASSERT_EQ(PostAndWait(RovoraBeastInteractionDoCommandApi(75, ItemID{3016})), Outcome::Succeeded);
    // The meals are sent without a screen, so their answers have to be put into the records by
    // hand.
    RovoraEventContactModel().SetDoCommandApiResponseData(ItemID{3016});
  }
  Open(RovoraEventScreen::Contact);
  Tap({"resetButton", "plus", "confirmButton"});
  EXPECT_EQ(LastBodyText("game/rovoraBeastInteractionReset"), R"({"item_id":14005,"count":2})");
  EXPECT_EQ(TextOf("feedingsLeft"), "4");
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(ContactTest, TheServerRefusesWhatCannotBePaidAndRecoversByItsClock) {
  for (const auto& [command, food] : {std::pair{74, -1}, {81, -1}, {75, 3027}, {75, 1}}) {
    EXPECT_EQ(PostAndWait(RovoraBeastInteractionDoCommandApi(command, ItemID{food})), Outcome::Failed)
        << command;
    PressDialog(1);
    TakeErrors();
  }
  SetNow(DateTime(2026, 12, 26, 13, 10));
  ASSERT_EQ(PostAndWait(RovoraInfoApi()), Outcome::Succeeded);
  EXPECT_EQ(Beast().interaction_point, 4);
  EXPECT_EQ(Beast().satiety_degree, 1);
}

TEST(ContactItems, TheCountStopsAtTheFirstThatFillsUp) {
  EXPECT_EQ(MostContactItemsToUse(20, 10, 10), 1);
  // 50 are missing and an item brings 20, so two would reach 40 and the third fills up. In the
  // fourth case only 4 are held, which caps the 50 needed; an item that brings 0 still gives 1.
  EXPECT_EQ(MostContactItemsToUse(20, 50, 10), 3);
  EXPECT_EQ(MostContactItemsToUse(20, 40, 10), 2);
  EXPECT_EQ(MostContactItemsToUse(1, 50, 4), 4);
  EXPECT_EQ(MostContactItemsToUse(0, 50, 4), 1);
}

}  // namespace

}  // namespace velumen
