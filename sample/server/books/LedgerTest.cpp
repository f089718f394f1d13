#include <gtest/gtest.h>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

class LedgerTest : public testing::Test {
 protected:
  Json Written() {
    ledger.Write(call.answer);
    ledger.Close();
    return call.answer;
  }
  Json TaskState(int id, int no = 1) const {
    for (const Json& task : user["tasks"].Items()) {
      if (task["task_id"] == Json(id) && task["no"] == Json(no))
        return Json::Array({task["status"], task["progress"]});
    }
    return {};
  }

  Accounts accounts{""};
  Dice dice;
  const Json body = Json::Object();
  Call call{body, "", SampleNow(), accounts, dice, accounts.FindByUid(Accounts::kSampleUid), Json::Object()};
  Ledger& ledger = call.ledger;
  Json& user = call.User();
};

TEST_F(LedgerTest, FreeStonesGoFirstAndNothingIsPaidThatIsNotThere) {
  ledger.Pay(kFreeStones, 3300);
  EXPECT_EQ(Written()["items"], Json::Parse(R"({"2": 0, "3": 260})"));
  EXPECT_THROW(ledger.Pay(kFreeStones, 261), Refusal);
  EXPECT_THROW(ledger.Pay(kCoins, -1), Refusal);
  EXPECT_THROW(ledger.PayTp(97), Refusal);
  EXPECT_THROW(ledger.GiveItem(987654, 1), Refusal);
}

TEST_F(LedgerTest, WhatDoesNotFitGoesToThePresentBox) {
  user["items"].Set("21", 998);
  user["params"].Set("max_character_cards", user["character_cards"]["cards"].Size() + 1);
  ledger.GiveItem(21, 3);
  ledger.Give({RewardType::partnerKyara, 14, 2});

  const Json answer = Written();
  EXPECT_EQ(answer["items"].Get<int>("21"), 999);
  EXPECT_EQ(answer["character_cards"]["cards"].Size(), 1u);
  EXPECT_EQ(Reward::FromJson(answer["item_max_presents"][0]["item"]), (Reward{RewardType::item, 21, 2}));
  EXPECT_EQ(answer["item_max_presents"][1], user["present_box"][0]);
}

TEST_F(LedgerTest, AFullBoxLosesWhatWasReceivedFirstAndTellsOfWhatWasNot) {
  const auto send = [&] { ledger.SendPresent({RewardType::item, kCoins}, ""); };
  while (std::ssize(user["present_box"].Items()) < Global("Keep_Present")) send();
  send(), send();
  EXPECT_FALSE(user.Get<bool>("present_expire_flag"));
  send();
  EXPECT_TRUE(user.Get<bool>("present_expire_flag"));
  EXPECT_EQ(Written()["deleted_present_ids"], Json::Array({5002, 5003, 5004}));
}

TEST_F(LedgerTest, WhatAPlayerHasTooMuchOfPushesNoGiftOutOfAFullBox) {
  user.Set("present_box", Json::Array());
  user["items"].Set("21", RowOf("ItemTable", 21).Int("max_num"));
  const Json::ItemList& box = user["present_box"].Items();
  while (std::ssize(box) < Global("Keep_Present")) ledger.SendPresent({RewardType::item, kCoins}, "gift");
  for (int i = 0; i < 10; ++i) ledger.GiveItem(21, 1);

  EXPECT_EQ(std::ranges::count(box, Json("gift"), [](const Json& held) { return held["title"]; }),
            Global("Keep_Present"));
  EXPECT_EQ(Written()["item_max_presents"], Json::Array({box[0]})) << "the others are gone again";
}

TEST_F(LedgerTest, EveryRewardGroupCanBeGiven) {
  for (const Row& row : RowsOf("RewardGroupTable"))
    EXPECT_NO_THROW(ledger.GiveGroup(row.Int("reward_group_id"))) << row.Id();
  EXPECT_GT(ledger.Collection(RewardType::phonograph_voice).Size(), 0u);
}

TEST_F(LedgerTest, ANewRankFillsTheGaugesAndMovesItsTask) {
  ledger.AddRankExp(RowOf("RankTable", 28).Int("sum_exp") - 8056);
  const Json answer = Written();
  const Json& params = answer["user_params"];
  EXPECT_EQ(params.Get<int>("rank"), 28);
  EXPECT_EQ(params.Get<int>("stamina_tp"), 96 + 134);
  EXPECT_FALSE(params.Find("tp_next_recover_time"));
  ASSERT_EQ(answer["!task"].Size(), 1u);
  EXPECT_EQ(answer["!task"][0].Get<int>("progress"), 28);
}

TEST_F(LedgerTest, NobodyGetsARankThatHasNotBegun) {
  for (const int rank : {27, 95}) {
    user["params"].Set("rank", rank);
    ledger.AddRankExp(1'000'000);
    EXPECT_EQ(user["params"].Get<int>("rank"), 90) << "from " << rank;
  }
}

TEST_F(LedgerTest, DeedsMoveTheTasksThatAreAboutThemAndThoseThatWaitForOthers) {
  ledger.Count({IraiType::ikusei_country, 1});
  EXPECT_EQ(TaskState(12), Json::Array({0, 1}));
  ledger.Count({IraiType::ikusei_country, 2, 5});
  EXPECT_EQ(TaskState(12), Json::Array({1, 3}));

  ledger.Count({IraiType::training_play});
  ledger.Count({IraiType::cooking});
  ledger.Close();
  EXPECT_EQ(TaskState(6), Json::Array({1, 5}));
}

TEST_F(LedgerTest, TheRowOfACardThatLeftIsNotGivenAgain) {
  user["data"].Set("card_auto_lock", false);
  const int row = ledger.AddCard(14).Get<int>("row_id");
  ledger.RemoveCard(row);
  EXPECT_GT(ledger.AddCard(14).Get<int>("row_id"), row);
  EXPECT_THROW(ledger.RemoveCard(row), Refusal);
  EXPECT_THROW(ledger.RemoveMini(1), Refusal);  // it is locked
}

TEST_F(LedgerTest, NewCardsAreLockedAsTheOptionsSay) {
  const auto is_locked = [&](int card) { return ledger.AddCard(card).Get<bool>("lock"); };
  user.Set("character_card_album", Json::Array());
  EXPECT_FALSE(is_locked(13));
  EXPECT_TRUE(is_locked(14));
  EXPECT_TRUE(is_locked(14));
  user["data"].Set("card_auto_lock_rarity", 3);
  user["data"].Set("card_auto_lock_new", true);
  EXPECT_TRUE(is_locked(23));
  EXPECT_FALSE(is_locked(23));
}

TEST(SampleRules, APathHasOneRule) { EXPECT_THROW((Rules{{"game/home"}}), std::logic_error); }

}  // namespace
}  // namespace velumen::sample
