/*
 * Checks drawing from the tap on a button to the cards in the account: payment, refusals, the
 * presentation, the choice among offered cards, and the odds. Most tests play the real screens
 * against the fixture's server, then compare what the player sees with the requests posted and
 * with the counts in DataManager. Others post the calls themselves, or put cards into the gacha
 * record, and load the presentation directly. The last two need no game at all and read the sample
 * server's tables and its dice.
 */
#include <gtest/gtest.h>

#include "engine/sound/Mixer.h"
#include "engine/testing/Player.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/shops/GachaTables.h"
#include "game/gacha/rules/DrawCost.h"
#include "game/gacha/screen/GachaScreenController.h"
#include "game/gacha/selective/GachaOpenAPI.h"
#include "game/gacha/show/GachaAnimationController.h"
#include "game/gacha/show/ObtainedCards.h"
#include "game/home/testing/HomeFixture.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/workbench/Books.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/gacha/Odds.h"

namespace velumen {
namespace {

// The helpers drive the game as a player would, in played time, so their limits are seconds of
// play and not of the clock. Counts that a test compares are to be taken before its first tap.
class DrawTest : public HomeFixture {
 protected:
  void EnterDraw(int gacha) {
    Prepare();
    answer = Json();
    // Chosen before home is entered, so that home opens on this draw.
    DataManager::homeScreenDisplayInfo().SetScreenGacha(GachaId{gacha});
    EnterHome();
  }
  void TapWhenThere(const char* object) {
    // A failed ASSERT leaves only this helper; the test itself goes on with its next step.
    ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(object); }, 30)) << object;
    Play(0.4);
    Tap(object);
  }
  /// Hurries through the presentation until that is in reach.
  void SkipUntil(const char* object) {
    // A round plays 0.7 s whether or not a button was there, so 200 rounds give the show 140 s.
    // The target is looked for between rounds, which means that one more tap may land after it has
    // appeared.
    for (int taps = 0; taps < 200 && !player::CanTouch(object); ++taps) {
      for (const char* button : {"skipButton", "screenButton"}) {
        if (player::CanTouch(button)) player::Tap(button);
        Play(0.35);
      }
    }
    Play(0.5);
    ASSERT_TRUE(player::CanTouch(object)) << object;
  }
  /// By its path from the presentation's root.
  static bool IsOnStage(const char* path) {
    const Ref<GachaAnimationController> show = GachaAnimationController::Instance();
    // False once the presentation is gone. While it lives, the path must exist, for the child is
    // used without a check.
    return show && show->Node().Child(path)->IsActive();
  }
  /// The titles of the cards that are presented.
  std::vector<std::string> CardsUntilHome() {
    std::vector<std::string> seen;
    // Looks every 0.4 s for at most a minute. The step is in the loop's header so that time also
    // passes on the rounds that leave early.
    for (int step = 0; step < 150 && SceneManager::Instance()->actualScene != "Home"; ++step, Play(0.4)) {
      if (!IsOnStage("view/cardAct/namePlate")) continue;
      const std::string title = TextOf(player::Find("cardName"));
      // A title is seen on many rounds in a row and is noted once; two equal cards in succession
      // would therefore count as one.
      if (seen.empty() || seen.back() != title) seen.push_back(title);
      // One tap in eight rounds, 3.2 s apart, leaves each title time to be noted before the show
      // moves on.
      if (player::CanTouch("screenButton") && step % 8 == 0) player::Tap("screenButton");
    }
    EXPECT_EQ(SceneAfterChange(), "Home");
    return seen;
  }
  static int Held(int item) { return DataManager::my_item().GetitemCount(ItemID{item}); }
  static int Cards() { return DataManager::my_card().GetCardCount(); }
  Outcome Roll(int gacha, int button) {
    // Posts without the screen, so no presentation is started by this helper, and names item 2 as
    // the payment.
    return PostAndWait(GachaRollApi(GachaButtonId{button}, GachaId{gacha}, ItemID{2}));
  }
  // A reference to the game's own record: what a test writes here is what the presentation will
  // show.
  GachaInfo& gachas = DataManager::gacha_info();
};

TEST_F(DrawTest, ARefusedDrawCanBeTriedAgainAndTwoCallsPostOne) {
  EnterDraw(1);
  const int cards = Cards(), stones = Held(2);
  // Only the draw is made to fail, so the way to the screen still works.
  server.Fail({.how = Failure::Status, .path = "game/gachaRoll", .code = 30001});
  TapWhenThere("draw1");
  TapWhenThere("okButton");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }, 5));
  PressDialog(1);
  TapWhenThere("draw1");
  player::Tap("okButton");
  // Calls again on every frame for as long as the screen lives, beside the tap that has already
  // confirmed the draw.
  for (int frame = 0; frame < 60 && GachaScreenController::Instance(); ++frame) {
    GachaScreenController::Instance()->CALL_GACHA_API(GachaId{1}, GachaButtonId{11}, ItemID{2}, ItemID::none);
    Play(0.02);
  }
  EXPECT_EQ(BooksDisagree(server), "");
  SkipUntil("again");
  // The refused post and one that succeeded; the repeated calls have added none.
  EXPECT_EQ(server.Requests("game/gachaRoll").size(), 2u);
  EXPECT_EQ(Cards(), cards + 1);
  EXPECT_EQ(Held(2), stones - 30);
  // The result is used up by the show, which later tests rely on when they wait for a new one.
  EXPECT_TRUE(gachas.result.empty());

  const std::string before = TextOf(player::Find("heldCount"));
  // A purchase made while the result is open has to reach the count on the screen.
  PostAndWait(ManaBuyApi(1, R"({"product_id": 1, "transaction_id": 1})"));
  EXPECT_NE(TextOf(player::Find("heldCount")), before);
}

TEST_F(DrawTest, ARefusedDrawIsNotWhereHomeOpensNext) {
  EnterDraw(1);
  server.Fail({.how = Failure::Status, .path = "game/gachaRoll", .code = 30001});
  TapWhenThere("draw1");
  TapWhenThere("okButton");
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }, 5));
  PressDialog(1);
  GoTo("Home");
  // The refusal must not leave the draw screen behind as the place to return to.
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "Home");
}

TEST_F(DrawTest, StonesThatArriveMeanwhileDoNotTurnTheWayToTheShopIntoADraw) {
  EnterDraw(1);
  for (const int item : {2, 3}) DataManager::my_item().SetItemCount(ItemID{item}, 0);
  TapWhenThere("draw1");
  Play(0.5);
  // The dialog opened when there was nothing to pay with. Now 60 would cover the price of 30, but
  // the button has to do what it offered when it was opened.
  DataManager::my_item().SetItemCount(ItemID{3}, 60);
  Tap("okButton");
  EXPECT_EQ(server.Requests("game/manaShopInfo").size(), 1u);
  EXPECT_TRUE(server.Requests("game/gachaRoll").empty());
}

TEST_F(DrawTest, WithoutTheTicketOrADrawNothingIsPosted) {
  EnterDraw(3);
  DataManager::my_item().SetItemCount(ItemID{31}, 0);
  TapWhenThere("draw0");
  EXPECT_TRUE(SaysWhyNot());
  PressDialog(1);
  // Empty answers take all draws away; the screen must still open and lead back home.
  gachas.UpdateInfo(Json::Object());
  DataManager::selective_gacha_info().UpdateInfo(Json::Object());
  GachaScreenController::Instance()->GachaViewOpen();
  Play(0.5);
  EXPECT_FALSE(player::CanTouch("draw0"));
  Tap("backButton");
  EXPECT_TRUE(Home()->Shows("Home"));
  EXPECT_TRUE(server.Requests("game/gachaRoll").empty());
}

TEST_F(DrawTest, WhoHoldsOneTicketAloneSeesADrawThatTakesIt) {
  EnterDraw(4);  // of its two tickets the sample account has the second one
  const ItemTable& items = DataManager::item_table();
  EXPECT_EQ(TextOf(player::Find("stockName")), items.GetInfo(ItemID{33}).name);

  const std::vector<ItemTable::Info> tickets = items.GetItemsbyType(ItemType::gacha_ticket);
  const auto hold_only = [&](ItemID held) {
    for (const ItemTable::Info& ticket : tickets)
      DataManager::my_item().SetItemCount(ticket.id, ticket.id == held);
  };
  for (const ItemTable::Info& held : tickets) {
    hold_only(held.id);
    const auto takes_it = [&](const GachaInfo::Info& button) { return button.cost_item_id == held.id; };
    // Searches only the draws that are shown, since a ticket whose draw stays hidden would be
    // useless to its holder.
    EXPECT_TRUE(std::ranges::any_of(ShownGachas(), [&](GachaId id) {
      return std::ranges::any_of(gachas.GetGachaButton(id), takes_it);
    })) << held.name;
  }
  hold_only(ItemID::none);
  EXPECT_THAT(ShownGachas(), testing::Not(testing::Contains(GachaId{4})));
}

TEST_F(DrawTest, AHeldTicketPaysInPlaceOfStones) {
  EnterDraw(1);
  const int stones = Held(2);
  TapWhenThere("draw2");
  TapWhenThere("okButton");
  // Waits for the answer and not for the show, as only the payment matters here.
  ASSERT_TRUE(PlayUntil([&] { return !gachas.result.empty(); }, 5));
  PostAndWait(HomeApi());
  EXPECT_EQ(Held(36), 0);
  EXPECT_EQ(Held(2), stones);
}

TEST_F(DrawTest, ADragOrAFlickChoosesTheNextDraw) {
  EnterDraw(12);
  Play(0.5);
  // The stepInfo button tells the two draws apart: the first lacks it and its neighbour has it.
  EXPECT_FALSE(player::CanTouch("stepInfo"));
  player::Drag("carousel", {-200, 0}, 0.3, 0.2);
  Play(0.5);
  EXPECT_TRUE(player::CanTouch("stepInfo"));
  // Much shorter than the drag before it, but quick: 60 in 0.1 s is enough to go back.
  player::Drag("carousel", {60, 0}, 0.1);
  Play(0.5);
  EXPECT_FALSE(player::CanTouch("stepInfo"));
  for (const float way : {-30, 30}) {  // too short to be a drag
    player::Drag("carousel", {way, 0}, 0.05);
    Play(0.5);
    // The flick of -30 brings the neighbour in, and the one of 30 takes it away again.
    EXPECT_EQ(player::CanTouch("stepInfo"), way < 0);
  }
}

TEST_F(DrawTest, TheFirstDrawIsRedoneAndTheLastOneKept) {
  SignUp();
  ContentUpdate::Instance()->Install(ContentUpdate::Instance()->Plan().value().maxVer);
  TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_gacha);
  TutorialUtil::LoadNextTutorial();
  TapWhenThere("draw0");
  // Copied now, because the show empties the record.
  const std::vector<CardId> first = gachas.result;
  SkipUntil("again");
  EXPECT_FALSE(player::CanTouch("screenButton0"));
  Tap("again");
  PressDialog(2);
  // Not empty means a new answer here only because the first result has already been used up.
  ASSERT_TRUE(PlayUntil([&] { return !gachas.result.empty(); }, 5));
  const std::vector<CardId> second = gachas.result;
  EXPECT_NE(second, first);
  EXPECT_EQ(SceneAfterChange(), "GachaAnimation");
  SkipUntil("again");
  Tap("okButton");
  PressDialog(2);
  for (int taps = 0; taps < 30 && TutorialUtil::TutorialValue() != TutorialUtil::flag_movie;
       ++taps, Play(0.5))
    player::TapAt({0, 300});
  EXPECT_EQ(SceneAfterChange(), "Movie");
  PostAndWait(HomeApi());
  // Ten and not twenty: the cards of the first draw never reach the account.
  EXPECT_EQ(Cards(), 10);
  for (const CardId id : second) EXPECT_TRUE(DataManager::user_card_album().HasKyara(id));
  EXPECT_FALSE(gachas.GetGachaButton(GachaId{10001}).empty());
}

TEST_F(DrawTest, ASkipStopsAtANewRareCard) {
  LogIn();
  UseEmptyScenes();
  gachas.result = {CardId{11}, CardId{999999}, CardId{13}, CardId{184}, CardId{21}};
  gachas.result_new = {true, false, false, true, false};
  SceneManager::Instance()->LoadScene("GachaAnimation");
  Service<Random>().Script({99, 0});  // one in a hundred SSR cards would wait for a tap
  TapWhenThere("screenButton");
  player::Tap("skipButton");
  // Five cards, two titles. The skip passes card 11 although it is new, stops at 184, the new one
  // in fourth place, and 21 follows it. The unknown id 999999 must not break the show on the way.
  EXPECT_THAT(CardsUntilHome(), testing::ElementsAre("【火數錯的一拍】", "【門前三步】"));
}

TEST_F(DrawTest, APurchaseIsShownBeforeADrawThatWaitsAndNotAfterALaterOne) {
  LogIn();
  UseEmptyScenes();
  ItemShopResultCards& bought = DataManager::item_shop_result_cards();
  Roll(1, 11);
  bought = ItemShopResultCards(std::vector{CardId{23}});
  SceneManager::Instance()->LoadScene("GachaAnimation");
  EXPECT_THAT(CardsUntilHome(), testing::ElementsAre("【今晚不守門】"));
  // The purchase took the scene for itself and left the result of the draw untouched.
  EXPECT_EQ(gachas.result.size(), 1u) << "the draw still waits";

  bought = ItemShopResultCards(std::vector{CardId{23}});
  Roll(1, 11);
  // A new draw drops a purchase that was not yet shown, so that it cannot turn up after the cards
  // of that draw.
  EXPECT_TRUE(bought.GetCardList().empty());
}

TEST_F(DrawTest, WhoSkipsTheShowWithATapTooManyOpensNoShop) {
  EnterDraw(1);
  for (const char* button : {"draw0", "okButton", "screenButton"}) TapWhenThere(button);
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("skipButton"); }, 30));
  // The point is kept and not the button, because the stone button later lies under the same spot.
  const Vec2 skip = player::PointOf(player::Find("skipButton"));
  const auto tap = [&] { player::TapAt(skip), Play(0.3); };
  for (int taps = 0; taps < 200 && !player::CanTouch("stoneButton"); ++taps) tap();
  // Three taps in about a second, as from a player who is still skipping; they must have no
  // effect. After a further second of rest the same tap counts.
  for (int taps = 0; taps < 3; ++taps) tap();
  Play(1);
  EXPECT_TRUE(player::CanTouch("stoneButton"));
  tap();
  Play(1);
  EXPECT_FALSE(player::CanTouch("stoneButton")) << "now he means it";
}

TEST_F(DrawTest, APromotionWaitsForItsTapOrForTheSkipButton) {
  LogIn();
  UseEmptyScenes();
  // The skip comes second because it ends the show, and the check after the loop expects home.
  for (const char* button : {"screenButton", "skipButton"}) {
    gachas.result = {CardId{144}};
    gachas.result_new = {true};
    SceneManager::Instance()->LoadScene("GachaAnimation");
    // The 3 is the promotion that needs a tap. It is set before the hall is left, which is when
    // the show goes on.
    Service<Random>().Script({3, 0});
    TapWhenThere("screenButton");
    // Far longer than the act needs; the crystal still being there shows that it waits.
    Play(20);
    ASSERT_TRUE(IsOnStage("view/crystalAct"));
    player::Tap(button);
    // Either way out ends the wait. The tap leads to the card, while the skip leaves without
    // presenting it, and the check below tells them apart.
    const auto has_passed = [] {
      return IsOnStage("view/cardAct/namePlate") || !GachaAnimationController::Instance();
    };
    ASSERT_TRUE(PlayUntil(has_passed, 15));
    EXPECT_EQ(IsOnStage("view/cardAct/namePlate"), button == std::string("screenButton"));
  }
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_THAT(Service<Mixer>().Playing(), testing::ElementsAre("gacha_bgm"));
}

TEST_F(DrawTest, ACardIsPresentedOverAnotherScene) {
  EnterDraw(1);
  bool done = false;
  ShowObtainedCards({CardId{23}}, {this, [&] { done = true; }});
  Play(1);
  // The draw screen is still there beneath the card but must not be touched through it.
  EXPECT_FALSE(player::CanTouch("draw0"));
  SkipUntil("draw0");
  EXPECT_TRUE(done);
}

TEST_F(DrawTest, AChoiceIsPaidOnceAndComesAgainAfterTheLogin) {
  LogIn();
  game.SkipFirstVisits();
  UseEmptyScenes();
  const int cards = Cards();
  SelectGachaInfo& choice = DataManager::select_gacha_info();
  PostAndWait(SelectGachaRoll(GachaId{14}, GachaButtonId{141}));
  const std::vector<CardId> offered = choice.cardIdList;
  // The same roll again is answered as a success and gives no second offer to pay for.
  EXPECT_EQ(PostAndWait(SelectGachaRoll(GachaId{14}, GachaButtonId{141})), Outcome::Succeeded);
  // Clears the local copy, so that the list compared next can only have come with the login.
  choice.DataReset();
  PostAndWait(LogInApi());
  ASSERT_EQ(choice.cardIdList, offered);

  TutorialUtil::LoadNextTutorial();
  ASSERT_TRUE(PlayUntil([] { return IsOnStage("choice/caption"); }, 20));
  TapWhenThere("offer2");
  TapWhenThere("okButton");
  SkipUntil("choice/result");
  Tap("okButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
  // Repeats the pick that the screen has already posted. It succeeds, and the count below still
  // rises by one card only.
  EXPECT_EQ(PostAndWait(SelectGachaRollReflect(offered[2])), Outcome::Succeeded);
  PostAndWait(HomeApi());
  EXPECT_EQ(Cards(), cards + 1);
  EXPECT_EQ(Held(35), 0);
}

TEST_F(DrawTest, ARefusedPickCanBeMadeAgainAndALostOneIsToldAfterTheLogin) {
  LogIn();
  game.SkipFirstVisits();
  UseEmptyScenes();
  const int cards = Cards();
  PostAndWait(SelectGachaRoll(GachaId{14}, GachaButtonId{141}));
  PostAndWait(LogInApi());
  TutorialUtil::LoadNextTutorial();
  ASSERT_TRUE(PlayUntil([] { return IsOnStage("choice/caption"); }, 20));
  TapWhenThere("offer2");
  // Fails the post of the pick and nothing else, so the logins around it go through. Each use
  // needs the confirming button back in reach, which is how the first call shows that a refusal
  // allows another try.
  const auto lose = [&](Failure failure) {
    failure.path = "game/selectGachaReflect";
    server.Fail(failure);
    TapWhenThere("okButton");
    ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }, 5));
  };
  lose({.how = Failure::Status, .code = 30001});
  PressDialog(1);
  lose({.how = Failure::Drop});
  PressDialog(1);
  // A dropped connection leads to the title, unlike the refusal before it, which leaves the choice
  // open.
  EXPECT_EQ(SceneAfterChange(), "Title");

  PostAndWait(LogInApi());
  TutorialUtil::LoadNextTutorial();
  ASSERT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Home"; }, 20));
  PostAndWait(HomeApi());
  // The pick had arrived although its answer had not, so the card is there and the choice is not
  // offered again.
  EXPECT_EQ(Cards(), cards + 1);
}

TEST_F(DrawTest, APickWhoseAnswerWasLostDoesNotDecideTheNextChoice) {
  LogIn();
  game.SkipFirstVisits();
  UseEmptyScenes();
  // One ticket for each of the two rolls.
  server.EditUser(Util::Uid(), [](Json& user) { user["items"].Set("35", 2); });
  SelectGachaInfo& choice = DataManager::select_gacha_info();
  PostAndWait(SelectGachaRoll(GachaId{14}, GachaButtonId{141}));
  choice.selectCardId = choice.cardIdList.at(0);
  PostAndWait(SelectGachaRollReflect(choice.selectCardId));
  PostAndWait(LogInApi());

  PostAndWait(SelectGachaRoll(GachaId{14}, GachaButtonId{141}));
  SceneManager::Instance()->LoadScene("GachaAnimation");
  EXPECT_TRUE(PlayUntil([] { return player::CanTouch("envelopeButton"); }, 20));
  // Only the first pick was posted. Had selectCardId decided the new offer as well, there would be
  // a second request.
  EXPECT_EQ(server.Requests("game/selectGachaReflect").size(), 1u);
}

TEST_F(DrawTest, ATargetIsOpenedOnceAndTheTopScreenShowsIt) {
  EnterDraw(15);
  TapWhenThere("selective");
  TapWhenThere("target");
  TapWhenThere("okButton");
  TapWhenThere("draw0");
  EXPECT_EQ(Held(35), 0);
  // Opening the same target again is a success and changes nothing, but another target is refused
  // once one is open.
  EXPECT_EQ(PostAndWait(GachaOpenAPI(GachaId{15}, GachaId{16})), Outcome::Succeeded);
  EXPECT_EQ(gachas.GetGachaButton(GachaId{16}).size(), 1u);
  EXPECT_EQ(PostAndWait(GachaOpenAPI(GachaId{15}, GachaId{17})), Outcome::Failed);
}

TEST_F(DrawTest, StepsEndAndTheDailyButtonRests) {
  LogIn();
  for (int step = 1; step <= 3; ++step) {
    // The step is read afresh on every round, after the HomeApi at the end of the round before.
    EXPECT_EQ(gachas.GetSingleGachaButton(GachaId{6}, GachaButtonId{61}).step, step);
    ASSERT_EQ(Roll(6, 61), Outcome::Succeeded);
    EXPECT_EQ(DataManager::character_card_table().GetInfo(gachas.result.back()).rarity, Rarity::ssr);
    PostAndWait(HomeApi());
  }
  EXPECT_TRUE(gachas.GetGachaButton(GachaId{6}).empty());
  EXPECT_EQ(Roll(1, 13), Outcome::Succeeded);
  // The second use on the same day is refused, and the dialog carries the server's code.
  EXPECT_EQ(Roll(1, 13), Outcome::Failed);
  EXPECT_EQ(Dialog().errorNum, "10024");
}

TEST_F(DrawTest, WhoHoldsAllThatHeCanOfTheBonusStillDraws) {
  LogIn();
  server.EditUser("318204771", [](Json& user) { user["items"].Set("20000", 99'999); });
  EXPECT_EQ(Roll(1, 11), Outcome::Succeeded);
  // A bonus that finds no room must not refuse the draw that brings it.
  EXPECT_TRUE(gachas.has_present);
}

TEST(DrawTables, TheButtonBesideTheBonusOpensAShopThatTakesIt) {
  using sample::RowsOf;
  for (const sample::Row& button : RowsOf("GachaButtonTable")) {
    const std::vector<const sample::Row*> bonus =
        RowsOf("RewardGroupTable").Where("reward_group_id", button.Text("reward_group_id"));
    // Buttons without a bonus, or whose first reward is not an item, are passed over. Only that
    // first row is compared with the wares.
    if (bonus.empty() || !bonus[0]->Has("item_id")) continue;
    const sample::Row& draw = sample::RowOf("GachaTable", button.Int("gacha_id"));
    const std::vector<const sample::Row*> wares =
        RowsOf("ItemShopTable").Where("shop_id", draw.Text("item_shop_banner"));
    EXPECT_TRUE(std::ranges::any_of(wares, [&](const sample::Row* ware) {
      return ware->Text("cost_item") == bonus[0]->Text("item_id");
    })) << draw.Text("gacha_name");
  }
}

TEST(DrawOdds, TheDiceFallAsThePageSays) {
  EXPECT_THAT(
      sample::DrawPage("gacha_12.html").value(),
      testing::HasSubstr("前 9 張<br>SSR 3%・SR 12%・R 40%・N 45%</li><li>最後一張<br>SSR 3%・SR 97%"));
  // A draw without a page gives an empty value and not an empty page.
  EXPECT_FALSE(sample::DrawPage("gacha_77.html"));
  const sample::DrawOffer offer = sample::DrawOffer::Of(sample::RowOf("GachaButtonTable", 122)).at(0);
  const sample::DrawPool pool(12, DateTime(2026, 12, 26));
  Dice dice;
  // A fixed seed makes the shares the same on every run, so the tolerances below cannot fail by
  // chance.
  dice.Seed(1);
  constexpr int kThrows = 40'000;
  // Place 0 stands for the first nine cards and place 9 for the last. The shares run from N up to
  // SSR, the reverse of the page: 45, 40, 12, 3.
  for (const auto& [place, percent] : {std::pair{0, std::array{45, 40, 12, 3}}, {9, {0, 0, 97, 3}}}) {
    std::array<double, 4> shares{};
    double featured = 0;
    for (int i = 0; i < kThrows; ++i) {
      const int card = pool.Draw(offer.Odds(place), dice);
      // Rarity 1 goes to index 0, and at() throws for one outside 1 to 4. Each throw adds 0.0025,
      // so that 40,000 make 100 percent.
      shares.at(sample::RowOf("CharacterCardTable", card).Int("rarity") - 1) += 100.0 / kThrows;
      featured += std::ranges::count(pool.featured, card) * 100.0 / kThrows;
    }
    EXPECT_THAT(shares, testing::Pointwise(testing::DoubleNear(0.7), percent));
    // The featured cards keep their 1.5 percent at both places.
    EXPECT_NEAR(featured, 1.5, 0.3);
  }
}

}  // namespace

}  // namespace velumen
