/*
 * Checks how answers change the player's data in `DataManager`, starting from the sample account
 * that the fixture logs in. Most tests hand a sample answer, with some members replaced, straight
 * to a request's `SetResponse` through `Apply`, so no connection is involved. Those that need
 * retries, waiting or the order of requests post to the sample server instead. The expected
 * numbers come from the sample data and build up within a test, so moving a step can change the
 * values after it.
 */
#include "engine/device/Platform.h"
#include "engine/storage/Preferences.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/endpoints/FriendEndpoints.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/endpoints/ShopEndpoints.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/endpoints/WorkshopEndpoints.h"
#include "game/core/start/UserData.h"
#include "game/data/ServerClock.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/PresentInfo.h"
#include "game/data/player/daily/TaskHistoryInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/player/shops/PurchaseAllowance.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/language/Localized.h"
#include "game/testing/GameFixture.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/workbench/NumbersAsTexts.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

using namespace DataManager;
using testing::ElementsAre;
using Rewards = std::vector<RewardInfo>;

/// What answers change for the sample account.
class Answers : public GameFixture {
 protected:
  Answers() { LogIn(); }

  static Json Sample(std::string_view name) {
    return sample::SampleAnswer(name, sample::SampleNow()).value();
  }

  /// The sample answer to that request, with these members in the place of its own.
  static void Apply(auto&& api, const Json& changes = Json::Object()) {
    // Sample answers are named after the last part of the request's path: `game/home` gives
    // `home`. A name without a slash is used whole, since `npos + 1` is 0.
    const std::string path = api.ApiName();
    Json answer = Sample(path.substr(path.rfind('/') + 1));
    // Replaces whole members only: a nested object in `changes` takes the place of the sample's,
    // it is not merged into it.
    for (const auto& [key, value] : changes.Members()) answer.Set(key, value);
    api.SetResponse(answer);
  }
  static void Apply(auto&& api, const char* changes) { Apply(api, Json::Parse(changes)); }

  /// One present has come into the box and has pushed the oldest out.
  static Json Overflow() {
    // A copy of a present from the sample box under the new id 6000, while 5002 is named as the
    // one pushed out.
    Json present = Sample("home")["user"]["present_box"][0];
    present.Set("id", 6000);
    return Json::Object(
        {{"item_max_presents", Json::Array({present})}, {"deleted_present_ids", std::vector{5002}}});
  }
  // The result is dereferenced without a check, so an id that is not in the box has to give an
  // entry too, one with another id.
  static bool BoxHas(int id) { return present_info().GetInfoById(PresentId(id))->id == PresentId(id); }
  static int Count(int item) { return my_item().GetitemCount(ItemID(item)); }
  /// A copy of a card that is not in the album. 104 is rare, 82 is not.
  static Json NewCard(int card_id = 104) {
    // The card list is borrowed from a draw's answer, and only the id of its first card is
    // changed.
    Json cards = Sample("selectGachaReflect")["result"];
    cards["cards"][0].Set("card_id", card_id);
    return Json::Object({{"character_cards", cards}});
  }
};

TEST_F(Answers, WhatDoesNotFitGoesToTheBoxAndOnlySomeRequestsSaySo) {
  // Applies the request twice, first without and then with an overflow. `text_key` is the text
  // that the dialog must show; null means that the box changes but no dialog opens.
  const auto check = [&](auto api, const char* text_key) {
    SCOPED_TRACE(api.ApiName());
    // Each request starts from the sample box, or present 6000 would still be there from the one
    // before.
    present_info() = PresentInfo(Sample("home")["user"]["present_box"]);
    Apply(api);
    EXPECT_EQ(DialogCount(), 0);
    Apply(api, Overflow());
    EXPECT_EQ(present_info().GetList().front()->id, PresentId{6000});
    EXPECT_FALSE(BoxHas(5002));
    // A failed `ASSERT_EQ` leaves only this lambda, so the requests after it are still checked.
    ASSERT_EQ(DialogCount(), text_key ? 1 : 0);
    if (!text_key) return;
    EXPECT_EQ(Dialog().wintext, Localized(text_key));
    // Closes the dialog, because the next check expects to start with none.
    PressDialog(1);
  };
  Apply(WizardRoomInfoAPI());
  check(TapItemMarkAPI(1), "API_MANAGER_ITEM_MAX_TEXT");
  check(UpUnderstandingAPI(CharaId{1}), "API_MANAGER_ITEM_MAX_TEXT");
  check(TrainingCardSellApi({1029}), "API_MANAGER_ITEM_MAX_TEXT");
  check(MissionCharacterTrade(4), "API_MANAGER_ITEM_MAX_TEXT");
  check(ItemTradeAPI({}), "API_MANAGER_EN_MAX_TEXT");
  check(ItemSyntyhesisEndAPI(2), nullptr);
  check(TutorialIkuseiStart(), nullptr);
  check(TaskPresentReceive(""), nullptr);
  check(ItemBuyApi({}, 1, {}, 1), nullptr);
  check(ArchiveItemBuy({}, 1), nullptr);
}

TEST_F(Answers, NumbersMayComeAsTextsAtHome) {
  // These are copies, as the home answer below replaces the originals.
  const std::vector<int> climbers = tower_minis().dungeon_party, explorers = tower_minis().explorers;
  const auto trips = event_info_list().Current().explore_finish_times;
  // Empty lists would be equal whatever the parser did with the texts.
  ASSERT_FALSE(climbers.empty() || explorers.empty() || trips.empty());
  ASSERT_EQ(PostAndWait(NumbersAsTextsApi()), Outcome::Succeeded);
  ASSERT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  EXPECT_EQ(tower_minis().dungeon_party, climbers);
  EXPECT_EQ(tower_minis().explorers, explorers);
  EXPECT_EQ(event_info_list().Current().explore_finish_times, trips);
}

TEST_F(Answers, PresentsAreReceivedAndThoseThatStayAreNamed) {
  Rewards received, left;
  Json answer = NewCard();
  // The presents that stay in the box. 5012 is not among them and so counts as received below.
  answer.Set("unopened_presents", std::vector{5011, 5004, 9999});
  answer.Set("received_items",
             Json::Parse(R"([{"type":8,"id":999,"count":1},{"type":9,"id":32,"count":1}])"));
  Apply(PresentReceiveApi({this,
                           [&](const Rewards& got, const Rewards& unopened) {
                             received = got;
                             left = unopened;
                           }}),
        answer);
  EXPECT_EQ(received.size(), 2u);
  EXPECT_THAT(left, ElementsAre(RewardInfo{RewardType::item, 5, 2}));
  EXPECT_TRUE(present_info().GetInfoById(PresentId{5012})->received);
  EXPECT_EQ(Count(2), 3310);
  EXPECT_TRUE(shougou_info().HasTitle(ShougouId{999}));
  EXPECT_TRUE(user_card_album().HasKyara(CardId{104}));
  // The voice was in `received_items`, yet this request does not unlock it. A purchase with the
  // same item does, as the shop test shows.
  EXPECT_FALSE(phonographVoiceInfo().IsVoice(PhonographId{32}));

  // The fresh box from the sample has 5012 unopened again, which shows that it was replaced as a
  // whole.
  Apply(PresentApi());
  EXPECT_FALSE(present_info().GetInfoById(PresentId{5012})->received);
  EXPECT_EQ(Count(2), 3310) << "nothing but the box is taken from that home answer";
}

TEST_F(Answers, ATasksRewardIsReceivedOnceAndHeadsTheHistory) {
  Apply(TaskPresentReceiveHistory());
  Rewards received;
  // Goes through the server, unlike the `Apply` calls around it, so the test has to play on until
  // the callback has run.
  IraiInfo::CompleteIrai("1#1", {this, [&](const Rewards& got, bool) { received = got; }});
  ASSERT_TRUE(PlayUntil([&] { return !received.empty(); }));
  EXPECT_EQ(irai_info().GetInfo("1#1").status, IraiStatus::received);
  EXPECT_EQ(Count(1), 187420);
  EXPECT_EQ(task_history_info().GetTaskReceiveHistories().front().receiveTime, sample::SampleNow());

  Apply(TaskPresentReceive(""), NewCard());
  EXPECT_TRUE(user_card_album().HasKyara(CardId{104}));

  std::vector<bool> told;
  // The same overflow comes twice. The second time present 6000 is already in the box, and the
  // callback is told of no overflow.
  for (int i = 0; i < 2; ++i)
    Apply(TaskPresentReceive("", {this, [&](const Rewards&, bool overflow) { told.push_back(overflow); }}),
          Overflow());
  EXPECT_THAT(told, ElementsAre(true, false));
}

TEST_F(Answers, ShopsGiveCardsVoicesAndStories) {
  Json answer = NewCard();
  answer.Set("received_items", Json::Parse(R"([{"type":9,"id":32,"count":1}])"));
  answer.Set("warning_code", std::vector{7});
  ItemBuyApi purchase({}, 1, {}, 1);
  Apply(purchase, answer);
  EXPECT_THAT(purchase.warning_code, ElementsAre(7));
  EXPECT_THAT(item_shop_result_cards().GetCardList(), ElementsAre(CardId{104}));
  // Card 104 is rare and waits for its show before it enters the album. Card 82 below is not, and
  // enters it at once.
  EXPECT_FALSE(user_card_album().HasKyara(CardId{104})) << "its show has yet to say that it is new";
  EXPECT_TRUE(phonographVoiceInfo().IsVoice(PhonographId{32}));
  EXPECT_EQ(Count(305), 51);
  Apply(purchase, NewCard(82));
  EXPECT_TRUE(user_card_album().HasKyara(CardId{82}));

  // An empty list and a null both have to pass as "no overflow", without keeping the story from
  // being unlocked.
  answer = Json::Parse(R"({"item_max_presents":[],"deleted_present_ids":null,
                           "scenario_status":{"card":{"unlocked_ids":[77],"unread_ids":[]}}})");
  Apply(ArchiveItemBuy({}, 1), answer);
  EXPECT_TRUE(scenario_select_info().CharaStoryIsUnlocked(77));
}

TEST_F(Answers, TheHouseFollowsTouchesPurchasesAndPots) {
  Apply(WizardsHouseInfoAPI());
  Apply(WizardRoomInfoAPI());
  Apply(TapItemMarkAPI(1));
  EXPECT_EQ(wizards_house_info().GetItemMarks().size(), 2u);
  Apply(UpUnderstandingAPI(CharaId{1}));
  EXPECT_EQ(room_chara_info().GetInfo(CharaId{1}).understanding_degree, 3);
  EXPECT_EQ(room_chara_info().understanding_count_per_period, 2);
  // The count was 2 after the touch above; null is read as 0, not as "unchanged".
  Apply(ResetUnderstandingAPI(CharaId{1}, 1), R"({"understanding_count_per_period":null})");
  EXPECT_EQ(room_chara_info().understanding_count_per_period, 0);
  EXPECT_EQ(wizards_house_info().understanding_reset_count, 1);
  Apply(ChangeCostumeAPI(CharaId{1}, CardId{13}, {}));
  EXPECT_EQ(room_chara_info().GetInfo(CharaId{1}).wearing_card_id, 13);
  Apply(phonographUnlockVoice(PhonographId{32}));
  EXPECT_TRUE(phonographVoiceInfo().IsVoice(PhonographId{32}));
  EXPECT_EQ(Count(21), 7);

  Apply(ItemSynthesisStartAPI(3, {}));
  EXPECT_EQ(synthesis_info().GetInfo(3).status, SynthesisStatus::Synthesizing);
  Apply(ItemSyntyhesisEndAPI(2));
  // The finished pot gives two items, and the check expects them in this order.
  EXPECT_THAT(synthesis_result_item_info().GetItemIDList(), ElementsAre(ItemID{302}, ItemID{305}));
  EXPECT_EQ(Count(305), 49);
}

TEST_F(Answers, StoriesBringStampsAndHeartsWaitForTheirAnswer) {
  Apply(ScenarioReadApi(StoryType::MainStory, 62), R"({"new_stamp_ids":[4]})");
  EXPECT_THAT(stamp_rally_info().storyReadStamps, ElementsAre(4));
  Apply(StampRallyApi(true));
  EXPECT_THAT(stamp_rally_info().newStampIds, ElementsAre(5));
  // The stamps belong to the account, so a change of account has to empty them.
  Util::UserDeleteAndTransfer();
  EXPECT_TRUE(stamp_rally_info().alreadyGetStampIds.empty());

  ScenarioFavoritesAPI hearts;
  // Hearts that wait to be sent, by story type. The type without ids must leave no trace in the
  // request, and the others keep the order given here.
  scenario_favorites_info().addDict = {
      {StoryType::Event, {8, 7}}, {StoryType::Love, {}}, {StoryType::MainStory, {21}}};
  EXPECT_EQ(hearts.GetDataToSend(),
            R"({"scenarios_to_add":[{"type":4,"id":8},{"type":4,"id":7},{"type":1,"id":21}]})");
  Apply(hearts);
  // The answer empties the waiting list, so the same hearts are not sent twice.
  EXPECT_EQ(hearts.GetDataToSend(), "{}");
  EXPECT_EQ(scenario_favorites_info().list.back().id, 21);
}

TEST_F(Answers, CardsAndMiniCharactersGrowAndLeave) {
  std::vector<int> gone;
  Apply(TrainingCardPowerUpApi(1019, {1029}, {},
                               {this, [&](const std::vector<int>& rows, bool) { gone = rows; }}));
  EXPECT_THAT(gone, ElementsAre(1029));
  EXPECT_EQ(my_card().GetCardInfo(1019)->exp, 23848);
  Apply(TrainingCardSellApi({1040}));
  // 40 cards at first, less 1029, which was used up, and 1040, which was sold.
  EXPECT_EQ(my_card().GetCardCount(), 38);
  EXPECT_EQ(Count(10), 360);
  Apply(TrainingCardSlotAddApi(1));
  Apply(MissionCardSlotAddApi(1));
  EXPECT_EQ(std::pair(main_info().max_character_cards, main_info().max_mission_characters),
            std::pair(165, 105));

  Apply(MissionCharacterGrow(7, {}));
  EXPECT_EQ(my_mini().GetCardInfo(7)->commu_bonus[0], 272);
  Apply(MissionCharacterTrade(std::vector{5, 0, 7}));
  EXPECT_EQ(my_mini().GetCardCount(), 28);
}

TEST_F(Answers, ARunOpensOutlastsAHomeAnswerAndIsGivenUp) {
  ASSERT_EQ(PostAndWait(TrainingStartApi(ResinId{2}, 3, true, -1, "204418820", {ItemID{109}}, {})),
            Outcome::Succeeded);
  // The first round looks at what the start answer left, the second at what the home answer made
  // of it. Both must show the same run, with stamina and items paid once.
  for (int i = 0; i < 2; ++i) {
    const UserTrainingData& run = user_training_data();
    EXPECT_TRUE(run.IsIkusei());
    EXPECT_EQ(run.party_id, 3);
    EXPECT_THAT(run.part_id, ElementsAre(IkuPartId{1102}));
    EXPECT_EQ(run.support_card->card_id, CardId{24});
    EXPECT_EQ(std::pair(main_info().tp, Count(109)), std::pair(76, 5));
    PostAndWait(HomeApi());
  }
  PostAndWait(TrainingStopApi());
  EXPECT_FALSE(user_training_data().IsIkusei());
}

TEST_F(Answers, ADrawMarksWhatIsNewAndSaysWhatWentToTheBox) {
  const GachaInfo& gacha = gacha_info();
  Json answer = Sample("selectGachaReflect");
  // Draws one card and tells whether it was marked as new. The button's id follows from the
  // gacha's, such as 201 for gacha 20. `answer` is shared, so members set later stay for the
  // following draws.
  const auto draw = [&](int gacha_id, int card_id) {
    answer["result"]["cards"][0].Set("card_id", card_id);
    Apply(GachaRollApi(GachaButtonId(gacha_id * 10 + 1), GachaId(gacha_id), ItemID{2}), answer);
    return gacha.result_new.at(0);
  };
  constexpr int kOnlyUnowned = 20, kGivenAway = 101;
  EXPECT_TRUE(draw(1, 104));
  // Gacha 20 marks card 101 as new. After the home answer, gacha 1 does not mark the same card, so
  // the mark depends on the gacha as well.
  EXPECT_TRUE(draw(kOnlyUnowned, kGivenAway));
  ApplyHomeAnswer(Sample("home"));
  EXPECT_FALSE(draw(1, kGivenAway));
  EXPECT_THAT(gacha.result, ElementsAre(CardId{kGivenAway}));

  // Cards may exceed the maximum by 100. With 40 cards this sets -59, so the limit is 41: the
  // first draw just fits and the second goes to the box.
  main_info().max_character_cards = my_card().GetCardCount() + 1 - 100;
  draw(1, 11);
  EXPECT_FALSE(gacha.has_present);
  draw(1, 11);
  EXPECT_TRUE(gacha.has_present);

  // Gives the cards room again, so that `has_present` can now come from `box_presents` alone.
  main_info().max_character_cards = 500;
  // The count is the largest 32-bit integer, so adding anything to it would overflow.
  answer.Set("box_presents", Json::Parse(R"([{"id":4,"count":2147483647}])"));
  answer.Set("lottery_reward", Json::Parse(R"({"lottery_id":3,"lottery_box_presents":[]})"));
  draw(1, 11);
  EXPECT_TRUE(gacha.has_present);
  EXPECT_EQ(gacha.lottery_reward.value().rarity, 3);
  // A plain answer has to clear both marks of the draw before it.
  Apply(GachaRollApi({}, {}, {}));
  EXPECT_FALSE(gacha.has_present || gacha.lottery_reward);
}

TEST_F(Answers, AChosenCardIsKeptOnlyOnTheDrawsScreenAndTheTutorialsDrawIsTakenBack) {
  Apply(SelectGachaRollReflect(CardId{104}));
  // Still 40: outside the draw's screen the chosen card is not added.
  EXPECT_EQ(my_card().GetCardCount(), 40);
  // Gacha 777 has no buttons, and its result must give button id 0 instead of failing.
  for (const auto& [gacha_id, button] : {std::pair{14, 141}, {/*without buttons*/ 777, 0}}) {
    Apply(SelectGachaRoll(GachaId(gacha_id), {}));
    Apply(SelectGachaRollReflect(CardId{104}));
    EXPECT_EQ(ToInt(gacha_info().result_button_id), button);
    EXPECT_THAT(gacha_info().result_new, ElementsAre(false));
  }
  TutorialGachaRollApi first_draw({}, GachaId{10000}, false);
  server.Serve("game/tutorialGachaRoll", Sample("tutorialGachaRoll").Dump());
  // The first draw can be repeated, so the second answer must replace the cards of the first.
  for (int i = 0; i < 2; ++i) ASSERT_EQ(PostAndWait(first_draw), Outcome::Succeeded);
  // The 40 from before, one card from each of the two rounds above, and ten from the tutorial's
  // draw, counted once although it was made twice.
  EXPECT_EQ(my_card().GetCardCount(), 40 + 2 + 10);
}

TEST_F(Answers, BattlesKeepWhatWasBeforeAndTheDisasterThatStands) {
  std::string reported;
  // Writes the last report as one line, the name and then ` key=value` for each value, so that one
  // comparison covers the names, values and order.
  Service<Analytics>().OnEvent.Add(this, [&](const std::string& name, const Analytics::Values& values) {
    reported = name;
    for (const auto& [key, value] : values) reported += " " + key + "=" + value;
  });
  Apply(MissionRivalList({}, 1, false));
  EXPECT_EQ(mission_select_info().enemy.at(0).mission_characters.at(0)->card_id, MissionCharaId{94});
  Apply(MissionTrainingStart({}, 2, 1, {}));
  const MissionOutcome& sparring = mission_result_info().result;
  EXPECT_THAT((std::vector{sparring.last_exp, sparring.next_exp, sparring.get_mp}),
              ElementsAre(8056, 8096, 45));
  EXPECT_EQ(reported, "kunren result=win current_class=4");

  Json hurt = Sample("home")["disaster"];
  // The disaster survives with 5 points left, and the judge result 2 is reported as a loss.
  hurt.Set("actual_hp", 5);
  Apply(MissionDisasterStartApi(1, 1, 1, {}),
        Json::Object({{"final_judge_result", 2}, {"current_disaster", hurt}}));
  EXPECT_EQ(reported, "yakusai result=lose disaster_id=1 self_params_total=23360");
  EXPECT_EQ(yakusai_result_info().result.last_event_point, 2840);
  // The result keeps the 42000 points from before the battle, while the selection below already
  // shows the 5 from the answer.
  EXPECT_EQ(yakusai_result_info().result.start_yakusai.actual_hp, 42000);
  EXPECT_EQ(mission_select_info().GetSingleYakusai().actual_hp, 5);

  Apply(MissionDisasterStartApi(1, 1, 1, {}));
  // `current_class` is reported for the win but not for the loss above.
  EXPECT_EQ(reported, "yakusai result=win disaster_id=1 self_params_total=23360 current_class=4");
  EXPECT_EQ(yakusai_result_info().result.end_yakusai.actual_hp, 0);
  // Beaten down to 0, the disaster is no longer offered.
  EXPECT_FALSE(mission_select_info().GetSingleYakusai().Exist());
}

TEST_F(Answers, FriendsWhoAreGoneAreDroppedAndLendersAreFetchedEveryFiveMinutes) {
  Apply(FollowUpdateApi({}, {}, true, true),
        R"({"failed_users":["204418820"],"account_deleted_users":["771020394"]})");
  EXPECT_EQ(friend_info().follow.front()->uniqueId, "150993027");

  const auto requests_after_asking = [&](int minutes_later) {
    // Counted from the fixed sample time, not from the call before, so the calls are at minutes 0,
    // 4 and 6.
    SetServerTime(sample::SampleNow().AddMinutes(minutes_later));
    FriendInfo::List lenders;
    training_friend_info().GetAllInfo({this, [&](const FriendInfo::List& list) { lenders = list; }});
    EXPECT_TRUE(PlayUntil([&] { return !lenders.empty(); }));
    EXPECT_TRUE(!lenders.at(0)->is_follow && lenders.at(2)->is_follow);
    return server.Requests("game/trainingFriendList").size();
  };
  // Minute 4 is answered from the list already fetched; minute 6 is past the limit and asks again,
  // which makes two requests in all.
  EXPECT_EQ(requests_after_asking(0), 1u);
  EXPECT_EQ(requests_after_asking(4), 1u);
  EXPECT_EQ(requests_after_asking(6), 2u);
}

TEST_F(Answers, AllowanceStaminaAndCredentials) {
  // A credit of -1 does not become a negative allowance but 999999.
  Apply(ProfileUpdateApi(2001, 4, 9), R"({"credit":-1})");
  EXPECT_EQ(purchase_allowance().remaining_money, 999999);
  Apply(StaminaRecoverApi::WithItems(ItemID{5}, 1));
  EXPECT_EQ(std::pair(main_info().tp, Count(5)), std::pair(146, 5));

  Apply(S3SecretAPI(), R"({"sak":"hush"})");
  EXPECT_EQ(Service<ProtectedPreferences>().GetText("AWSSecretKey"), "hush");
  // The expiry is counted from the server's time, not the device's.
  EXPECT_EQ(s3TokenExpirationTime(), GetAcutalServerTime().AddMinutes(45));
}

}  // namespace

TEST_F(Answers, NoAnswerDropsAHeartThatTheServerHasNotHeardOf) {
  ScenarioFavoritesInfo& hearts = scenario_favorites_info();
  const auto has = [&](int id) {
    return std::ranges::count(hearts.list, ScenarioFavoritesInfo::Info{StoryType::Event, id});
  };
  hearts.addDict = {{StoryType::Event, {71, 72}}};
  // A new login replaces the heart list with the server's, and the two hearts that wait to be sent
  // have to be laid over it again.
  LogIn();
  EXPECT_TRUE(has(71) && has(72));

  server.Serve("game/scenarioFavorites",
               R"({"status":0,"scenario_favorites":[{"type":4,"id":71},{"type":4,"id":72}]})");
  // Posted without waiting, so that the next line can change the hearts before the answer is
  // there.
  Post(ScenarioFavoritesAPI(), {this, [this] { outcome = Outcome::Succeeded; }});
  hearts.addDict = {{StoryType::Event, {71, 73}}};  // while it is under way
  ASSERT_EQ(WaitForOutcome(), Outcome::Succeeded);
  EXPECT_TRUE(has(71) && !has(72) && has(73));
  // The server now has 71 and 72 while the player wants 71 and 73. So 73 is still to be added and
  // 72 to be deleted, and 71 needs nothing more.
  EXPECT_EQ(ScenarioFavoritesAPI().GetDataToSend(),
            R"({"scenarios_to_add":[{"type":4,"id":73}],"scenarios_to_delete":[{"type":4,"id":72}]})");
}

TEST_F(Answers, AHeartOutlastsPausesWithoutAConnectionAndLeavesAsTheProgramCloses) {
  UseEmptyScenes();
  server.Fail({.how = Failure::Drop, .path = "game/scenarioFavorites", .times = Failure::kAlways});
  ASSERT_TRUE(scenario_favorites_info().ToggleHeart(StoryType::MainStory, 62));
  const auto has_heart = [] { return scenario_favorites_info().HasHeart(StoryType::MainStory, 62); };
  // A pause may try to send the heart and fail. Two rounds show that a failed try does not use it
  // up, and a dialog is closed only if one opened.
  for (int i = 0; i < 2; ++i) {
    engine.SetPaused(true);
    engine.SetPaused(false);
    Play(0.5);
    if (DialogCount() > 0) PressDialog(1);
  }
  // The server has not heard of the heart, so its login answer lacks it; the waiting one must fill
  // the gap.
  LogIn();
  EXPECT_TRUE(has_heart());
  server.StopFailing();
  CloseProgram();
  EXPECT_TRUE(has_heart());
}

TEST_F(Answers, ADisastersResultIsBuiltAfterThePlayerHasHisGains) {
  // Starts at -1 so that an event that never came is not mistaken for the 0 of a result not yet
  // built.
  int party_seen = -1;
  Service<PlayerEvents>().OnParamsRefreshed.Add(this,
                                                [&] { party_seen = yakusai_result_info().result.party_no; });
  Apply(MissionDisasterStartApi(1, 3, 1, {}));
  // Listeners of the refresh still see party 0; the result with party 3 is there only after
  // `Apply`. Building it earlier would change what they see.
  EXPECT_EQ(std::pair(party_seen, yakusai_result_info().result.party_no), std::pair(0, 3));
}

}  // namespace velumen
