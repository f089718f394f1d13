/*
 * Posts requests to the sample server and compares the path and the exact body text that arrive
 * there. Each test gives `Check` a table of cases; `Check` posts them one after another and waits
 * for each to succeed before it looks at what the server recorded. The requests of a table are all
 * built before the first of them is posted, so a constructor that reads the player's data sees it
 * as it was before any answer of that table. Whatever depends on an earlier answer needs a second
 * `Check`.
 */
#include "engine/values/Random.h"
#include "game/core/endpoints/AccountEndpoints.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/endpoints/FriendEndpoints.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/endpoints/ShopEndpoints.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/endpoints/WorkshopEndpoints.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

// One row of a table: a request, where it must arrive and what it must carry.
struct Case {
  // The template lets one braced list hold requests of different types: each is moved into a
  // shared pointer of its own type and kept as an `IAPI`. The default body is that of a request
  // without fields, so such rows name only the path.
  template <class Api>
  Case(Api api, std::string path, std::string body = "{}")
      : api(std::make_shared<Api>(std::move(api))), path(std::move(path)), body(std::move(body)) {}

  std::shared_ptr<IAPI> api;
  std::string path, body;
};

// Takes numbers as they are, 0 and negative ones too, because the tables use them as empty slots
// that the requests must drop.
std::vector<ItemID> Items(std::initializer_list<int> ids) {
  std::vector<ItemID> items;
  for (const int id : ids) items.push_back(ItemID(id));
  return items;
}

/// Each request's path and body as the server must see them; and the sample server's answer is understood.
class EachRequest : public GameFixture {
 protected:
  // Runs anew for each test, since the test framework builds a fresh fixture for every `TEST_F`.
  EachRequest() { LogIn(); }

  // The order of the rows matters, as the answer to one is taken in before the next is posted.
  void Check(const std::vector<Case>& cases) {
    for (const auto& [api, path, body] : cases) {
      // Adds path and expected body to a failure message; the line number alone would be the same
      // for all rows.
      SCOPED_TRACE(path + " " + body);
      // Several rows may share a path, and the server keeps the earlier requests. If one was there
      // before, `before` is 1 and the request of this row is the one at index 1.
      const std::size_t before = server.Requests(path).size();
      // Without this the `Succeeded` of the row before would still stand, and the wait could end
      // before the new answer is in.
      outcome = Outcome::Open;
      ApiManager::Instance()->Post(api, {this, [this] { outcome = Outcome::Succeeded; }});
      // A failure here leaves `Check` and skips the rest of the table, because the server may have
      // no body to compare. The calling test still goes on after `Check`.
      ASSERT_EQ(WaitForOutcome(), Outcome::Succeeded);
      // Compares text and not parsed values, so the order of the keys counts as well. A wrong body
      // does not stop the rows that follow.
      EXPECT_EQ(server.Requests(path).at(before).body, body);
    }
  }
};

// Synthesis is started in two ways here: with materials, where the slots {0, 305, 0} must arrive
// as [305], and with a time-saving item alone, where the materials are left out altogether.
TEST_F(EachRequest, OfTheHouse) {
  // Its rule wants five materials.
  server.Serve("game/itemSynthesisStart",
               R"({"status": 0, "items": {}, "item_max_presents": [], "deleted_present_ids": []})");
  const CharaId chara{1};
  // A costume change names either the card or the costume: with card 13 the costume id 3 is not
  // sent, and with `CardId::none` costume 11 is. Traded items keep the order in which they were
  // given, 102 before 101, and are not sorted by id.
  Check({
      {WizardsHouseInfoAPI(), "game/wizardsHouseInfo"},
      {WizardsHouseInfoAPI(10), "game/wizardsHouseInfo", R"({"current_tutorial_status":10})"},
      {TapItemMarkAPI(2), "game/tapItemMark", R"({"mark_no":2})"},
      {WizardRoomInfoAPI(), "game/wizardRoomInfo"},
      {UpUnderstandingAPI(chara), "game/upUnderstanding", R"({"char_id":1})"},
      {UpUnderstandingWithItemAPI(chara, ItemID{22}), "game/upUnderstandingWithItem",
       R"({"char_id":1,"item_id":22})"},
      {ResetUnderstandingAPI(chara, 2), "game/resetUnderstanding", R"({"char_id":1,"reset_item_count":2})"},
      {ChangeCostumeAPI(chara, CardId{13}, CostumeId{3}), "game/changeCostume",
       R"({"char_id":1,"card_id":13})"},
      {ChangeCostumeAPI(chara, CardId::none, CostumeId{11}), "game/changeCostume",
       R"({"char_id":1,"costume_id":11})"},
      {phonographUnlockVoice(PhonographId{33}), "game/phonographUnlockVoice", R"({"voice_id":33})"},
      {phonographFavorites({PhonographId{31}}, {}), "game/phonographFavorites",
       R"({"voices_to_add":[31],"voices_to_delete":[]})"},
      {SageBookInfoAPI(), "game/sageBookInfo"},
      {OpenSageBookTextApi(BookTextId{107}), "game/openSageBookText", R"({"text_id":107})"},
      {SageReportInfoAPI(), "game/sageReportInfo"},
      {UpdateTutorialStatusAPI(82, 10), "game/updateTutorialStatus",
       R"({"tutorial_id":82,"current_tutorial_status":10})"},
      {ItemTradeAPI({{ItemID{102}, 3}, {ItemID{101}, 1}}), "game/itemTrade",
       R"({"trade_items":{"102":3,"101":1}})"},
      {ItemSynthesisStartAPI(3, Items({0, 305, 0})), "game/itemSynthesisStart",
       R"({"synthesis_items":[305],"synthesis_slot_id":3})"},
      {ItemSynthesisStartAPI(3, {}, ItemID{41}), "game/itemSynthesisStart",
       R"({"time_short_item":41,"synthesis_slot_id":3})"},
      {ItemSyntyhesisEndAPI(2), "game/itemSynthesisEnd", R"({"synthesis_slot_id":2})"},
      {ItemSynthesisTimeShortAPI(ItemID{41}, 1), "game/itemSynthesisTimeShort",
       R"({"time_short_item":41,"synthesis_slot_id":1})"},
  });
}

// Some of these bodies are worked out from the arguments. Buying 3 at a price of 3000 must offer
// 9000 of item 1, and the text "12#3" must split into task 12 and number 3.
TEST_F(EachRequest, OfPresentsShopsAndStories) {
  server.Serve("game/mainScenarioShareRewardReceive", R"({"status": 0})");  // he has read no part to its end
  // A task id that is empty sends no fields, while one that can't be read, such as "x", sends 0
  // for both. The flag of `ScenarioUnlockAPI` decides whether its number goes out as `chapter_id`
  // or as `scenario_id`. A story part travels as text without needless decimals: 1 becomes "1" and
  // 3.5 stays "3.5".
  Check({
      {PresentApi(), "game/home", R"({"finish_forced_tutorial_flag":true,"finish_all_tutorial_flag":false})"},
      {PresentReceiveApi(), "game/presentReceive"},
      {PresentReceiveApi(PresentId{5012}), "game/presentReceive", R"({"present_id":5012})"},
      {TaskPresentReceive(""), "game/taskPresentReceive"},
      {TaskPresentReceive("12#3"), "game/taskPresentReceive", R"({"task_id":12,"no":3})"},
      {TaskPresentReceive("x"), "game/taskPresentReceive", R"({"task_id":0,"no":0})"},
      {TaskPresentReceiveHistory(), "game/taskPresentReceivedHistory"},
      {ItemBuyApi(ItemShopSetId{1}, 3, ItemID{1}, 3000), "game/itemBuy",
       R"({"shop_item_id":1,"count":3,"use_item_ids":{"1":9000}})"},
      {ArchiveItemBuy(ArchiveShopItemId{8}, 2), "game/archiveItemBuy",
       R"({"archive_shop_item_id":8,"count":2})"},
      {CheckScenarioReadApi(StoryType::Event, 701, {}), "game/checkScenarioRead", R"({"type":4,"id":701})"},
      {ScenarioReadApi(StoryType::MainStory, 62), "game/scenarioRead", R"({"type":1,"id":62})"},
      {ScenarioUnlockAPI(StoryType::Event, 7, true), "game/scenarioUnlock", R"({"type":4,"chapter_id":7})"},
      {ScenarioUnlockAPI(StoryType::Event, 701, false), "game/scenarioUnlock",
       R"({"type":4,"scenario_id":701})"},
      {ScenarioFavoritesAPI(), "game/scenarioFavorites"},
      {MainScenarioShareRewardReceiveApi(1), "game/mainScenarioShareRewardReceive",
       R"({"main_scenario_part_id":"1"})"},
      {MainScenarioShareRewardReceiveApi(3.5), "game/mainScenarioShareRewardReceive",
       R"({"main_scenario_part_id":"3.5"})"},
      {StampRallyApi(false), "game/stampRally"},
      {StampRallyApi(true), "game/stampRally", R"({"info":true})"},
      {StampRallyApi(std::vector{1, 2}), "game/stampRally", R"({"page_ids":[1,2]})"},
  });
}

// The party updates stand before the sales and the growth in the table, but their bodies were
// already fixed when the table was built.
TEST_F(EachRequest, OfCardsTrainingAndDraws) {
  // Has a closing brace but no opening one, so that it can end a body that begins with other
  // fields. The full form sends these four each time.
  const std::string home =
      R"("home_card_id":1011,"lend_card_id":1010,"special_illust_id":1,"home_card_status":0})";
  // Stops right after the key, so each row adds its own slot type and the rest. The type is 0 for
  // slot 1001, 1 for a friend with an id, and -1 where the slot is -1 or the friend's id is empty.
  const std::string run = R"({"resin_id":2,"party_no":1,"friend_slot_type":)";
  const ResinId spot{2};
  const GachaButtonId button{12};
  // The numbers {1, 1} must give party 1 only once. The two short updates check opposite halves:
  // compared with card 1011, painting 1 and status 0, the first differs only in the card and the
  // second only in painting and status. In the training rows, {0, 109, -1} must arrive as [109],
  // and an event item of 0 or `none` is left out.
  Check({
      {TrainingCardSlotAddApi(2), "game/trainingCardSlotAdd", R"({"count":2})"},
      {TrainingPartyUpdateApi(), "game/trainingPartyUpdate", "{" + home},
      {TrainingPartyUpdateApi(DataManager::my_card_parties(), 1008, {1, 1}, true), "game/trainingPartyUpdate",
       R"({"training_parties":[{"party_no":1,"name":"早餐前出發","cards":[1010,1034,1037,1009]}],)"
       R"("user_scenario_card_id":1008,)" +
           home},
      {TrainingPartyUpdateApi(1001, SpecialIllustId{1}, HomeCardStatus::Live2d), "game/trainingPartyUpdate",
       R"({"home_card_id":1011})"},
      {TrainingPartyUpdateApi(1011, SpecialIllustId{2}, HomeCardStatus::CardIllust),
       "game/trainingPartyUpdate", R"({"special_illust_id":1,"home_card_status":0})"},
      {TrainingCardSellApi({1029, 1040}), "game/trainingCardSell", R"({"cards":[1029,1040]})"},
      {TrainingCardPowerUpApi(1019, {1002}, {}), "game/trainingCardGrow",
       R"({"target_card_id":1019,"cards":[1002]})"},
      {TrainingCardPowerUpApi(1019, {}, {{ItemID{302}, 3}}), "game/trainingCardGrow",
       R"({"target_card_id":1019,"cards":[],"items":{"302":3}})"},

      {TrainingStartApi(spot, 1, false, 1001, "", Items({0, 109, -1}), ItemID{205}), "game/trainingStart",
       run + R"(0,"friend_slot_id":1001,"items":[109],"event_item_id":205})"},
      {TrainingStartApi(spot, 1, false, -1, "", {}, ItemID{0}), "game/trainingStart",
       run + R"(-1,"friend_slot_id":-1,"items":[]})"},
      {TrainingStartApi(spot, 1, true, -1, "204418820", {}, ItemID::none), "game/trainingStart",
       run + R"(1,"friend_slot_friend_id":"204418820","items":[]})"},
      {TrainingStartApi(spot, 1, true, -1, "", {}, ItemID::none), "game/trainingStart",
       run + R"(-1,"friend_slot_friend_id":"","items":[]})"},
      {TrainingStopApi(), "game/trainingStop"},
      {TrainingFriendListApi(), "game/trainingFriendList"},
      {TutorialIkuseiStart(), "game/tutorialIkuseiStart"},

      {GachaRollApi(button, GachaId{1}, ItemID{2}), "game/gachaRoll", R"({"id":12})"},
      {GachaRollApi(button, GachaId{1}, ItemID{2}, ItemID{36}), "game/gachaRoll",
       R"({"id":12,"priority_cost_item_id":36})"},
      {SelectGachaRoll(GachaId{14}, GachaButtonId{141}), "game/selectGachaRoll", R"({"id":141})"},
      {TutorialGachaRollApi(button, GachaId{10000}, false), "game/tutorialGachaRoll",
       R"({"save_data_flag":false})"},
      {TutorialGachaReflect(), "game/tutorialGachaReflect"},
  });
  // The cards on offer are known only once the answer to `SelectGachaRoll` is taken in, which is
  // why this can't be a row of the table above. `at` throws if nothing is on offer.
  const CardId offered = DataManager::select_gacha_info().cardIdList.at(0);
  Check({{SelectGachaRollReflect(offered), "game/selectGachaReflect",
          R"({"card_id":)" + std::to_string(ToInt(offered)) + "}"}});
}

// Of the two parties given, only number 2 is asked for, so "a" must not show up. The ten ids of
// "b" are split by place: 11 leads, then come three each for sky, land and marine.
TEST_F(EachRequest, OfMissions) {
  const MissionStageId stage{3};
  // Growth sends its three point fields even when they are 0, but characteristics, positions and
  // raised limits only when given. Trading one row uses `row_id`, trading a list uses `row_ids`
  // and drops the 0 from {5, 0, 7}. An item list that has nothing but empty slots is still sent,
  // as [].
  Check({
      {MissionCardSlotAddApi(1), "game/missionCharacterSlotAdd", R"({"count":1})"},
      {MissionPartyUpdateApi(), "game/missionPartyUpdate"},
      {MissionPartyUpdateApi({{"a", 1}, {"b", 2, {11, 1, 2, 3, 4, 5, 6, 7, 8, 9}}}, {2}),
       "game/missionPartyUpdate",
       R"({"mission_parties":[{"party_no":2,"name":"b","leader_char_id":11,)"
       R"("sky":[1,2,3],"land":[4,5,6],"marine":[7,8,9]}]})"},
      {MissionCharacterSetMedal(24, MedalId{5}), "game/missionCharacterSetMedal",
       R"({"row_id":24,"medal_id":5})"},
      {MissionCharacterGrow(7, {{8, 16, 0, 0, 0}, 300, 450}), "game/missionCharacterGrow",
       R"({"row_id":7,"params_mp":[8,16,0,0,0],"mission_skill_mp":300,"leader_skill_mp":450})"},
      {MissionCharacterGrow(3, {{0, 0, 0, 0, 0}, 0, 0, {{CharacteristicId{45}, 5}}, {6}, {0, 1, 0, 0, 0}}),
       "game/missionCharacterGrow",
       R"({"row_id":3,"params_mp":[0,0,0,0,0],"mission_skill_mp":0,"leader_skill_mp":0,)"
       R"("characteristics_mp":{"45":5},"position_mp":[6],"params_max_up_item":[0,1,0,0,0]})"},
      {MissionCharacterTrade(4), "game/missionCharacterTrade", R"({"row_id":4})"},
      {MissionCharacterTrade(std::vector{5, 0, 7}), "game/missionCharacterTrade", R"({"row_ids":[5,7]})"},
      {MissionStageChance(), "game/missionStageChance"},
      {MissionStagePick(stage), "game/missionStagePick", R"({"stage_id":3})"},
      {MissionRivalList(stage, 1, true), "game/missionRivalList",
       R"({"stage_id":3,"party_no":1,"force_update_flag":true})"},
      {MissionTrainingStart(stage, 2, 1, Items({-1, 201})), "game/missionTrainingStart",
       R"({"stage_id":3,"rival_no":2,"party_no":1,"items":[201]})"},
      {MissionDisasterStartApi(5, 1, 3, Items({0})), "game/eventDisasterStart",
       R"({"disaster_id":5,"party_no":1,"subtract_mp":3,"items":[]})"},
      {MissionDisasterStopApi(), "game/eventDisasterStop"},
  });
}

// The two flags of `FollowUpdateApi` arrive in reverse order: the true given first is
// `searchable_id`, the false after it `searchable_nickname`.
TEST_F(EachRequest, OfFriendsProfileAndAccount) {
  // A search sends only the field that is filled, and a quote in a name must arrive escaped.
  // `ProfileUpdateApi` without arguments sends the player's whole profile, while the other two
  // forms send only what they are given; the birthdate has no leading zeros, "2001-4-9". Recovery
  // by items, by MP and by TP is told apart by types 1, 2 and 3, and the last needs no further
  // field.
  Check({
      {FollowUpdateApi({"1"}, {}, true, false), "game/followUpdate",
       R"({"follow":["1"],"remove":[],"searchable_nickname":false,"searchable_id":true})"},
      {UserSearchApi("12", ""), "game/userSearch", R"({"friend_id":"12"})"},
      {UserSearchApi("", "a\"b"), "game/userSearch", R"({"player_name":"a\"b"})"},
      {UserSuggestApi(), "game/userSuggest"},
      {ProfileUpdateApi(), "game/profileUpdate",
       R"({"first_name":"小滿","last_name":"林","player_name":"小滿","comment":"茶還熱著。","title_id":7,)"
       R"("title_id2":3,"gender_id":2,"background_id":2,"bgm_id":1,"card_auto_lock":true,)"
       R"("card_auto_lock_new":false,"card_auto_lock_rarity":4})"},
      {ProfileUpdateApi(BackgroundId{14}, 1011, PhonographId{11}), "game/profileUpdate",
       R"({"phonograph_background_id":14,"phonograph_card_row_id":1011,"phonograph_voice_id":11})"},
      {ProfileUpdateApi(2001, 4, 9), "game/profileUpdate", R"({"purchase_birthdate":"2001-4-9"})"},
      {StaminaRecoverApi::WithItems(ItemID{5}, 2), "game/staminaRecover", R"({"type":1,"item":5,"count":2})"},
      {StaminaRecoverApi::OfMp(3), "game/staminaRecover", R"({"type":2,"mp":3})"},
      {StaminaRecoverApi::OfTp(), "game/staminaRecover", R"({"type":3})"},
      {ThirdPartyBindAPI("id", "a@b", "google"), "game/authBinding",
       R"({"auth_id":"id","email":"a@b","platform":"google"})"},
      {ThirdPartyCheckAPI("id", "google"), "game/authBindingCheck",
       R"({"auth_id":"id","platform":"google"})"},
      {ThirdPartyLoginAPI("id", "google"), "game/authLogin",
       R"({"auth_id":"id","platform":"google","os":3,"os_version":"Linux","opengl_version":"3.0","device":"PC"})"},
      {ThirdPartyUnbindAPI(), "game/removeAppleAuthBinding"},
      {AccountDeleteAPI(), "game/accountDelete"},
  });
}

TEST_F(EachRequest, OfDevelopers) {
  // Closes the mini's object, so a row has only to add the id in front and the end of the list
  // behind.
  const std::string unwished = R"("basic_params":null,"leader_skill_lv":null,"mission_skill_lv":null,)"
                               R"("acquired_positions":null,"acquired_characteristics":null})";
  // Must come before the table, because `CheatMini` draws its ids while it is built. The first row
  // takes both numbers, 5 for the first mini and 9 for the second.
  Service<Random>().Script({5, 9});
  // The second row fills the wish by position: not all, id 7, one piece, then parameters, both
  // levels, positions and characteristics. `CheatBackground` without an id must send null and not
  // leave the key out.
  Check({
      {CheatMini({.count = 2}), "debug/addMissionChar",
       R"({"mission_chars":[{"mission_char_id":5,)" + unwished + R"(,{"mission_char_id":9,)" + unwished +
           "]}"},
      {CheatMini({false, 7, 1, {1, 2}, 3, 4, {true, false}, {8}}), "debug/addMissionChar",
       R"({"mission_chars":[{"mission_char_id":7,"basic_params":[1,2],"leader_skill_lv":3,"mission_skill_lv":4,)"
       R"("acquired_positions":[true,false],"acquired_characteristics":[8]}]})"},
      {CheatItem(), "debug/addAllItem"},
      {CheatAddAnyItem(4, 9), "debug/addItem", R"({"items":{"4":9}})"},
      {CheatCard(14), "debug/addCharacterCards", R"({"cards":[14]})"},
      {CheatBackground(), "debug/addBackground", R"({"background_id":null})"},
      {CheatBackground(BackgroundId{3}), "debug/addBackground", R"({"background_id":3})"},
      {CheatAddRankExp(50), "debug/addRankExp", R"({"exp":50})"},
      {MaximizeCardAndCharSlotApi(), "debug/maximizeCardAndCharSlot"},
      {CheatAllUnlock(), "debug/scenarioDebug"},
      {OpenAffectionScenarioAPI(), "debug/openAffectionScenario"},
      {CheatCharaSubEpiAll(), "debug/openCharEpiAll"},
      {DebugAddScenarioFavoritesAPI(5), "debug/addScenarioFavorites", R"({"count":5})"},
      {DebugResetScenarioFavoritesAPI(), "debug/resetScenarioFavorites"},
      {ChaetStageChance(), "debug/cheatStageChance"},
      {ChangeCharHungryAPI(), "debug/changeCharHungry"},
      {CheatResetItemMark(), "debug/resetItemMark"},
      {MaximizeUnderstandingResetAPI(), "debug/maximizeUnderstandingReset"},
      {ChangeUnderstandingCountAPI(1, 4), "debug/changeUnderstandingCount", R"({"char_id":1,"count":4})"},
      {FinishPracticeGroundTutorial(), "debug/finishPracticeGroundTutorial"},
      {FinishNewComerTasks(), "debug/finishNewComerTasks"},
      {FinishWizardsHouseTutorialAPI(), "debug/finishWizardsHouseTutorial"},
      {FinishCookingTutorialAPI(), "debug/finishCookingTutorial"},
      {LogAPI("hello"), "extra/sandbox/log", R"({"message":"hello"})"},
      {S3SecretAPI(), "debug/getAuthToken"},
  });
  // Only the body is looked at here, nothing is posted. The leader level of 3 is there to show
  // that `all` makes it count for nothing.
  const Json all = Json::Parse(CheatMini({.all = true, .leaderLv = 3}).GetDataToSend())["mission_chars"];
  const int biggest = DataManager::mission_character_table().GetBiggestCardId();
  // Ids run from 1 to `biggest` without gaps, so the count equals the biggest id. Stops the test
  // on a mismatch, as the next line needs a last entry.
  ASSERT_EQ(std::ssize(all.Items()), biggest);
  // The last entry must have the biggest id and null for everything else, the leader level
  // included.
  EXPECT_EQ(all.Items().back().Dump(), R"({"mission_char_id":)" + std::to_string(biggest) + "," + unwished);
}

}  // namespace

}  // namespace velumen
