/*
 * Plays whole training runs against the sample server and checks what they cost, earn and leave
 * behind. Requests go through Ask, and the results are read from their answers or from the user
 * that home returns. The fixture's helpers start and end a run with usual values, so a test names
 * just what it is about. EditUser changes the account directly, mostly to refill what earlier runs
 * have used up. Many expected numbers rest on the sample account's starting state and on the rows
 * of the tables.
 */
#include <algorithm>

#include "sample/server/books/Rows.h"
#include "sample/testing/ServerFixture.h"

namespace velumen::sample {
namespace {

// Each helper sends one complete request. A slot type of 0 borrows nobody's card, and 1001 names
// the own card that supports the run.
class SampleTraining : public ServerFixture {
 protected:
  Json Start(int item = 109, int spot = 7) {
    return Ask("game/trainingStart", Json::Object({{"resin_id", spot},
                                                   {"party_no", 1},
                                                   {"friend_slot_type", 0},
                                                   {"friend_slot_id", 1001},
                                                   {"items", std::vector{item}}}));
  }
  // The default scores add up to 9050, which the checks of coins and high scores rely on. The
  // drops stand for two normal finds and one rare one.
  Json End(int part_id, bool is_last, std::vector<int> params = {300, 300, 300, 300, 300},
           std::vector<int> traits = {1}) {
    return Ask("game/trainingPartEnd", Json::Object({{"part_id", part_id},
                                                     {"param", params},
                                                     {"tokusei", traits},
                                                     {"drop_n", 2},
                                                     {"drop_r", 1},
                                                     {"normal_score", 9000},
                                                     {"tokusei_score", 50},
                                                     {"kakusei_flag", is_last}}));
  }
  /// A run at that spot, whose place tells this.
  Json EndAt(int spot, const std::string& told, std::vector<int> params = std::vector(5, 300)) {
    // Refilled each time, since a run is paid for at its start and some tests play many in a row.
    server->EditUser(uid, [](Json& user) { user["params"].Set("stamina_tp", 100); });
    Ask("game/trainingStart", Json::Object({{"resin_id", spot},
                                            {"party_no", 1},
                                            {"friend_slot_type", 0},
                                            {"friend_slot_id", 1001},
                                            {"items", Json::Array()}}));
    // The last flag ends the run at once, although the id belongs to part 1. No traits are sent,
    // so a mini that wakes here owes nothing to them.
    return Ask("game/trainingPartEnd", Json::Object({{"part_id", 1100 + spot},
                                                     {"param", params},
                                                     {"tokusei", Json::Array()},
                                                     {"drop_n", 2},
                                                     {"drop_r", 1},
                                                     {"normal_score", 1500},
                                                     {"tokusei_score", 0},
                                                     {"kakusei_flag", true},
                                                     {"special_command", Json::Parse(told)}}));
  }
  // Asks home anew each time, so it shows the state after the latest request.
  Json User() { return Ask("game/home")["user"]; }
};

TEST_F(SampleTraining, EverySpotBeginsInARoomOfItsOwn) {
  for (const Row& spot : RowsOf("ResinTable")) {
    // Closes the run of the spot before. Each start here is then a new one and is paid from the
    // refill below.
    Ask("game/trainingStop");
    server->EditUser(uid, [](Json& user) {
      user["params"].Set("stamina_tp", 100);
      user["items"].Set("109", 1);
    });
    const int part = Start(109, spot.Id()).Get<int>("part_id");
    // The background's name ends in the spot's id, so a room shared by two spots would fail for at
    // least one of them. A part without a row makes at(0) throw.
    EXPECT_EQ(RowsOf("IkuTurnTable").Where("id", part).at(0)->Text("turn_bg"),
              "training_bg_" + std::to_string(spot.Id()));
  }
}

TEST_F(SampleTraining, AMiniWearsTheMedalsOfItsRun) {
  // Plays the parts before the last one and ends the run in the last with a body of its own. For a
  // last part of 4 the ids are 1116, 2216, 3316 and then 4416.
  const auto medals = [&](int last_part, const char* told) {
    Start();
    for (int part = 1; part < last_part; ++part) End(1100 * part + 16, false);
    Json body = Json::Parse(R"({"kakusei_flag": true, "param": [600, 400, 400, 400, 400], "tokusei": [1, 2],
                                "normal_score": 3000, "tokusei_score": 0})");
    body.Set("part_id", 1100 * last_part + 16);
    const Json more = Json::Parse(told);
    // Set after the common values, so a case can replace them: the second one scores 4000 instead
    // of 3000.
    for (const auto& [key, value] : more.Members()) body.Set(key, value);
    return Ask("game/trainingPartEnd", body)["mission_character"].Get<std::vector<int>>("acquired_medal_ids");
  };
  // The list must match in order as well as in content, because whole vectors are compared.
  EXPECT_EQ(medals(4, R"({"actions": {"1": 20, "5": 9, "7": 8, "8": 1}, "commu_level": [3, 3, 2, 3, 3]})"),
            (std::vector{1, 8, 11, 12}));
  EXPECT_EQ(medals(4, R"({"actions": {"1": 20, "5": 10, "8": 0}, "condition": 3, "partner_love": [20, 100],
                          "normal_score": 4000, "param": [399, 600, 500, 500, 500]})"),
            (std::vector{2, 7, 8, 10, 14, 15, 16}));
  EXPECT_EQ(medals(3, "{}"), (std::vector{1, 11})) << "woken before the last part";
}

TEST_F(SampleTraining, ARunCostsAndGivesOnceThoughEachRequestComesTwice) {
  // The second task is put back to its beginning, so that the end of this run has progress to
  // report under "!task".
  server->EditUser(
      uid, [](Json& user) { user["tasks"][1].Set("status", 0), user["tasks"][1].Set("progress", 0); });
  EXPECT_EQ(Start().Get<int>("part_id"), 1116);
  // The run is still in part 1 at the same spot, so this second start is taken as a repeat.
  EXPECT_FALSE(Start().Has("friend_card"));
  // The sample account has 96, and the spot takes 20. Paying twice would leave 56.
  EXPECT_EQ(User()["params"].Get<int>("stamina_tp"), 76);
  // One piece is gone; a second payment would leave 4.
  EXPECT_EQ(User()["items"].Get<int>("109"), 5);

  // 1116 is sent twice and must lead to 2216 both times. The ids grow by 1100 from part to part,
  // so 3316 leads to 4416 in part 4.
  for (const int part_id : {1116, 1116, 2216, 3316})
    EXPECT_EQ(End(part_id, false)["part_id_candidates"], Json::Array({part_id + 1100}));
  EXPECT_EQ(User()["training_data"].Get<int>("part_no"), 4);

  Json end = End(4416, true);
  EXPECT_TRUE(end.Has("!task"));
  end.Remove("!task");  // is told once
  // By now the run is closed, so this answer is the kept "last_run" and nothing is earned again.
  // The checks below would show a second gain.
  EXPECT_EQ(End(4416, true), end);
  const Json user = User();
  EXPECT_EQ(user["training_data"].Get<int>("status"), 0);
  EXPECT_EQ(user["params"].Get<int>("rank_exp"), 8056 + 120);
  // The score of 9000 + 50 is paid in coins. The range leaves room for some more on top, but not
  // for the same sum twice.
  EXPECT_GE(user["items"].Get<int>("1"), 186420 + 9050);
  EXPECT_LT(user["items"].Get<int>("1"), 186420 + 2 * 9050);
  // The new mini is the thirty-first and stands at the end of the list; a second awakening would
  // make 32.
  EXPECT_EQ(user["mission_characters"].Size(), 31u);
  EXPECT_EQ(user["mission_characters"][30]["row_id"], end["mission_character"]["row_id"]);
  EXPECT_EQ(end["mission_character_highscore"][0].Get<int>("score"), 9050);
}

TEST_F(SampleTraining, TrinketsPayTheirWorthAndTheShipsNormalDropsComeFirst) {
  // The position in the list picks the worth and the value there is the count: one at 3000, two at
  // 700 and three at 100 make 4700.
  const Json hunt = EndAt(8, R"({"flea_market_items": [1, 0, 0, 0, 2, 0, 0, 0, 3]})");
  EXPECT_EQ(hunt["special_command_result"].Get<int>("flea_market_en_bonus"), 3000 + 2 * 700 + 3 * 100);
  // EndAt reports two normal drops and one rare one. The trinkets must not raise that sum of 3.
  EXPECT_EQ(hunt["normal_items"].Size() + hunt["rare_items"].Size(), 3u)
      << "they are among the drops already";

  const Json ship = EndAt(14, R"({"ship_items": [{"306": 1}, {"1": 1500}]})");
  // The 1500 pieces of item 1 were told second, yet they have to come first in the result.
  EXPECT_EQ(ship["special_command_result"]["ship_get_items"][0].Get<int>("count"), 1500);
}

TEST_F(SampleTraining, APlacesBonusIsPartOfWhatTheRunEarns) {
  // What is told at a spot, the field that names its bonus, the total that must contain it, and
  // how much it is.
  struct Case {
    int spot;
    const char *told, *bonus, *total;
    int amount;
  };
  // The first pair shows one bonus reaching both the card and the partner. Three gathered bonuses
  // give 120, while a count of -3 must give 0 and not take experience away.
  for (const Case& each : {
           Case{1, R"({"partner_love_max_count": 2})", "chat_card_exp_bonus", "scenario_card_exp", 60},
           {1, R"({"partner_love_max_count": 2})", "chat_card_exp_bonus", "partner_chara_exp", 60},
           {5, R"({"gather_bonus_count": 3})", "search_card_exp_bonus", "scenario_card_exp", 120},
           {5, R"({"gather_bonus_count": -3})", "search_card_exp_bonus", "scenario_card_exp", 0},
           {10, R"({"magic_potion_great_success_count": 2})", "magic_potion_card_exp_bonus",
            "scenario_card_exp", 100},
           {11, R"({"survey_success_count": 2, "observe_count": 1})", "research_en_bonus", "en_count", 330},
       }) {
    SCOPED_TRACE(each.told);
    // The same run with nothing told is the measure, so the totals may differ by the bonus alone.
    // This needs the rest of a run's earnings to be the same both times.
    const int plain = EndAt(each.spot, "{}").Get<int>(each.total);
    const Json end = EndAt(each.spot, each.told);
    EXPECT_EQ(end["special_command_result"].Get<int>(each.bonus), each.amount);
    EXPECT_EQ(end.Get<int>(each.total), plain + each.amount);
  }
}

TEST_F(SampleTraining, AnInvitedPartnerAtAFullHundredPercentEarnsTwiceAsMuch) {
  const Json end = EndAt(7, R"({"invite_card_exp_bonus_rates": [100]})");
  // Without this, the comparison below would also hold with 0 on both sides.
  EXPECT_GT(end.Get<int>("partner_chara_exp"), 0);
  // At a rate of 100 the bonus is as large as the partner's experience itself: 250 would bring 250
  // more.
  EXPECT_EQ(end["special_command_result"]["invite_card_exp_bonuses"][0], end["partner_chara_exp"]);
}

TEST_F(SampleTraining, AProphecyHelpsItsFormAndComesTrueOnlyIfThatOneWakes) {
  constexpr int kBookMarket = 3;
  const auto woken = [](const Json& end) { return end["mission_character"].Get<int>("mission_char_id"); };
  // A first run without a prophecy shows whose minis the main card wakes, so the test need not
  // name the character.
  const int chara = RowOf("MissionCharacterTable", woken(EndAt(kBookMarket, "{}"))).Int("chara_id");
  for (const Row* form : RowsOf("MissionCharacterTable").Where("chara_id", chara)) {
    const std::string told = Json::Object({{"tokusei_cheat_char_id", form->Id()}}).Dump();
    // The form's own least values are sent as the params, and the prophecy has to make up for the
    // traits that EndAt leaves out.
    const Json end = EndAt(kBookMarket, told, RowOf("MissionCharacterTermsTable", form->Id()).Ints("p_min"));
    EXPECT_EQ(woken(end), form->Id()) << "though it has none of its traits";
    EXPECT_TRUE(end["special_command_result"].Get<bool>("prophecy_flag"));
  }
  // This id is meant to match no form, so whichever mini wakes, the prophecy stays unfulfilled.
  const Json other = EndAt(kBookMarket, R"({"tokusei_cheat_char_id": 999999})");
  EXPECT_FALSE(other["special_command_result"].Get<bool>("prophecy_flag"));
}

TEST_F(SampleTraining, WhatThePlayerCannotPayIsRefusedAndAStoppedRunIsOver) {
  EXPECT_NE(Start(/*item=*/106).Get<int>("status"), 0);
  // Pay takes the TP before the items, so an unchanged 96 shows that a refused start leaves no
  // half payment behind.
  EXPECT_EQ(User()["params"].Get<int>("stamina_tp"), 96);
  Start();
  Ask("game/trainingStop");
  // A stopped run has status 0, and a part that is not the last is then refused outright.
  EXPECT_NE(End(1116, false).Get<int>("status"), 0);
  // No run was finished in this test, so there is no kept answer that a last part could be given.
  EXPECT_NE(End(4416, true).Get<int>("status"), 0);
}

TEST_F(SampleTraining, ARunMovesTheTasksOfItsCountryAndOfItsRareTraits) {
  // Reads the tasks afresh through home. The task must be in the user's list, because the place
  // found is used directly.
  const auto progress = [&](int task_id) {
    const Json tasks = User()["tasks"];
    return std::ranges::find(tasks.Items(), task_id,
                             [](const Json& task) { return task.Get<int>("task_id"); })
        ->Get<int>("progress");
  };
  // The first trait of type 2 with that rank, so the test depends on the table's types and not on
  // fixed ids.
  const auto red_trait = [](int rank) {
    for (const Row* trait : RowsOf("CharacteristicTable").Where("type", 2)) {
      if (trait->Int("rank") == rank) return trait->Id();
    }
    return 0;
  };
  constexpr int kInTheNorth = 12, kRed = 114, kGreen = 115, kAtAnEventsSpot = 202;
  Ask("game/trainingStart", Json::Object({{"resin_id", 4},
                                          {"party_no", 1},
                                          {"friend_slot_type", 0},
                                          {"friend_slot_id", 1001},
                                          {"items", Json::Array()}}));
  // Two red traits are sent, of rank 2 and rank 3. CountRun counts from rank 3 on, so the red task
  // moves by one and not by two.
  End(1104, true, std::vector(5, 300), {red_trait(2), red_trait(3)});
  EXPECT_EQ(progress(kInTheNorth), 1 + 1);
  EXPECT_EQ(progress(kRed), 2 + 1);
  // No green trait was sent and spot 4 is not the event's, so these two tasks keep the progress
  // they had.
  EXPECT_EQ(progress(kGreen), 3);
  EXPECT_EQ(progress(kAtAnEventsSpot), 2);
}

TEST_F(SampleTraining, AFriendLendsTheCardThatTheListShows) {
  const auto borrow = [&](const Json& id) {
    return Ask("game/trainingStart", Json::Object({{"resin_id", 7},
                                                   {"party_no", 1},
                                                   {"friend_slot_type", 1},
                                                   {"friend_slot_friend_id", id},
                                                   {"items", Json::Array()}}));
  };
  // LenderOf finds no player with this id and refuses the start.
  EXPECT_NE(borrow("nobody").Get<int>("status"), 0);
  const Json lender = Ask("game/trainingFriendList")["result"][1];
  // The card is checked in the answer and its experience in the kept run, since SetSupport writes
  // the lent card to both.
  EXPECT_EQ(borrow(lender["friend_id"])["friend_card"]["card_id"], lender["lend_card_id"]);
  EXPECT_EQ(User()["training_data"]["support_card_friend"]["exp"], lender["lend_card_exp"]);
}

TEST_F(SampleTraining, EachFormWakesForTheRunThatFulfilsItsWishes) {
  Start();
  // Any mini will do here; it leads to the character whose forms are tried one after another.
  const int first = End(4416, true)["mission_character"].Get<int>("mission_char_id");
  const int chara = RowOf("MissionCharacterTable", first).Int("chara_id");
  for (const Row* form : RowsOf("MissionCharacterTable").Where("chara_id", chara)) {
    std::vector<int> traits;
    for (const Row* term : RowsOf("MissionCharacterCharacteristicTermsTable").Where("id", form->Id())) {
      // Terms with another request value are left out, so the run carries the traits that the form
      // asks for and no others.
      if (term->Int("request") == 1) traits.push_back(term->Int("characteristic_id"));
    }
    // Every form needs a paid run of its own, and the start is asserted so that a lack of TP or
    // items is not mistaken for a wrong form.
    server->EditUser(uid,
                     [](Json& user) { user["params"].Set("stamina_tp", 100), user["items"].Set("109", 1); });
    ASSERT_EQ(Start().Get<int>("status"), 0);
    const Json end = End(4416, true, RowOf("MissionCharacterTermsTable", form->Id()).Ints("p_min"), traits);
    EXPECT_EQ(end["mission_character"].Get<int>("mission_char_id"), form->Id());
  }
}

TEST_F(SampleTraining, NoDisasterComesBeforeTheFirstBattle) {
  // Spot 31 does hide a disaster for the unchanged account, as the next test shows, so the count
  // of 0 is what empties the pool.
  server->EditUser(uid, [](Json& user) { user["params"].Set("mission_training_count", 0); });
  EXPECT_EQ(Start(109, 31)["disaster_pool"].Size(), 0u);
}

TEST_F(SampleTraining, AnEventSpotsDisasterComesOnceAndWaitsUntilItIsLetGo) {
  EXPECT_EQ(Start()["disaster_pool"].Size(), 0u);
  // The run at spot 7 is still open, but another spot makes this a new run with a pool of its own.
  const Json pool = Start(109, 31)["disaster_pool"];
  ASSERT_EQ(pool.Size(), 1u);
  EXPECT_EQ(User()["training_data"]["disaster_pool"], pool) << "for a run that is taken up again";

  const Json token = Json::Object({{"disaster_token", pool[0]["token"]}});
  const Json met = Ask("game/eventHitDisaster", token)["disaster"];
  // The first hit settles which disaster it is; the same token then brings the same one again, and
  // so does home.
  EXPECT_EQ(Ask("game/eventHitDisaster", token)["disaster"], met);
  EXPECT_EQ(Ask("game/home")["disaster"], met);

  Ask("game/eventDisasterStop");
  EXPECT_FALSE(Ask("game/home").Has("disaster"));
  // Letting the disaster go also uses up its token.
  EXPECT_NE(Ask("game/eventHitDisaster", token).Get<int>("status"), 0);
}

TEST_F(SampleTraining, EventItemsLureMoreDisastersAndAMaskAStrongerOne) {
  constexpr int kPlain = 109, kMask = 207, kIncense = 206, kCrystal = 205;
  const auto meet = [&](int item, int event_item) {
    // Needed because each round starts at spot 31. A run still open there in part 1 would make the
    // next start a repeat, which is not paid for.
    Ask("game/trainingStop");
    server->EditUser(uid, [](Json& user) {
      user["params"].Set("stamina_tp", 100);
      for (const char* id : {"109", "205", "206", "207"}) user["items"].Set(id, 1);
    });
    const Json pool =
        Ask("game/trainingStart", Json::Object({{"resin_id", 31},
                                                {"party_no", 1},
                                                {"friend_slot_type", 0},
                                                {"friend_slot_id", 1001},
                                                {"items", std::vector{item}},
                                                {"event_item_id", event_item}}))["disaster_pool"];
    std::vector<int> parts;
    // Dividing the id by 1100 gives the number of the part in which the disaster hides.
    for (const Json& hidden : pool.Items()) parts.push_back(hidden.Get<int>("part_id") / 1100);
    const Json token = Json::Object({{"disaster_token", pool[0]["token"]}});
    const Json met = Ask("game/eventHitDisaster", token)["disaster"];
    EXPECT_EQ(User()["training_data"]["disaster_pool"].Size(), parts.size() - 1) << "the others stay hidden";
    // The parts tell how many disasters were lured, and the rank how strong the first of them is.
    return std::pair(parts, met.Get<int>("rank"));
  };
  // The incense alone gives two disasters, the first of rank 2. The crystal fills all four parts,
  // and with the mask among the usual items the first has rank 3.
  EXPECT_EQ(meet(kPlain, kIncense), std::pair(std::vector{1, 2}, 2));
  EXPECT_EQ(meet(kMask, kCrystal), std::pair(std::vector{1, 2, 3, 4}, 3));
}

TEST_F(SampleTraining, ASpotThatARankOpensKeepsItsScores) {
  constexpr int kFromRankFive = 7;
  device = "new phone";
  // From here on the requests belong to this new account, which starts below the rank that the
  // spot needs.
  uid = Ask("game/signup", Json::Parse(R"({"birth_month": 2, "birth_day": 29, "gender_id": 1,
      "first_name": "甲", "last_name": "乙", "player_name": "丙", "service_term_id": 1})"))
            .Get<std::string>("uid");
  // Asks home on each call, because the list grows when home is asked for and not when the rank
  // changes.
  const auto lists_it = [&] {
    return std::ranges::any_of(Ask("game/home")["resins"].Items(),
                               [](const Json& spot) { return spot.Get<int>("id") == kFromRankFive; });
  };
  EXPECT_FALSE(lists_it());
  server->EditUser(uid, [](Json& user) { user["params"].Set("rank", 5); });
  EXPECT_TRUE(lists_it());
}

TEST_F(SampleTraining, ARunBringsItsFindsAndASpotsPrizeOnlyOnce) {
  Start();
  const Json end = End(4416, true);
  EXPECT_EQ(end["normal_items"].Size(), 2u);
  EXPECT_EQ(end["rare_items"].Size(), 1u);
  EXPECT_TRUE(end.Has("highscore_rewards"));
  // The same score a second time passes no mark that was not passed before, so the prize must be
  // missing.
  Start();
  EXPECT_FALSE(End(4416, true).Has("highscore_rewards"));
}

}  // namespace

}  // namespace velumen::sample
