/*
 * Plays whole visits to a wizard's room against the sample server and checks what the player sees,
 * hears and sends. The fixture's helpers drive the screen by object names, `server` keeps the
 * requests by path and can be told to fail some, and DataManager shows what the player's side made
 * of the answers. Failures and changed tables are set before the step that should meet them, and
 * time has to be played on before a check can see a result.
 */
#include "engine/assets/Bundle.h"
#include "engine/controls/Slider.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/figures/Figure.h"
#include "engine/storage/Compression.h"
#include "engine/storage/Preferences.h"
#include "engine/testing/Player.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/RoomNewRewardInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/house/RoomRewardTables.h"
#include "game/data/tables/testing/Tables.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/room/RoomController.h"
#include "game/house/testing/HouseFixture.h"
#include "game/house/wardrobe/RoomRewards.h"
#include "game/house/wardrobe/WizardRoomFaceChoicePanel.h"
#include "game/house/workbench/SampleHouse.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/workbench/Books.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

constexpr char kRooms[] = "game/wizardRoomInfo", kRaise[] = "game/upUnderstanding";

class RoomTest : public HouseFixture {
 protected:
  /// On the fifth floor: Isetin, or the twins at place 0.
  void Visit(const std::string& place = "place4") {
    // The map is entered only while no RoomController exists. Otherwise the place is tapped on the
    // map as it stands, so a test that has left a room can call Visit again.
    if (!RoomController::Instance()) EnterMap(5);
    Tap(place);
  }
  void Leave() { Tap("controls/header/backButton"); }
  static Ref<RoomController> Room() { return RoomController::Instance(); }
  // Gives a copy, so each expectation has to call it again to see what the latest answer changed.
  static RoomCharaInfo::Info Isetin() { return DataManager::room_chara_info().GetInfo(CharaId::isetin); }
  /// As a new start finds them.
  static std::size_t UntoldFaces() {
    // Built from an empty object and not taken from DataManager, so what it finds was already kept
    // and does not hang on the running program's own list.
    return RoomNewRewardInfo(Json::Object()).GetInfo(CharaId::isetin).facial_expression_ids.size();
  }
  void TapHead() {
    player::Tap("head_tap");
    Play(1);
  }
};

TEST_F(RoomTest, TouchesRaiseThreeTimesInAPeriodAndChancesGiveRaisesBack) {
  Visit();
  EXPECT_EQ(Voice(), "voice_1_62_1");
  // Three raises fit in a period and one is used, so the first two taps send a request and the
  // third sends none.
  for (int i = 0; i < 3; ++i) TapHead();
  EXPECT_EQ(server.Requests(kRaise).size(), 2u);  // the sample account had used one
  EXPECT_TRUE(IsShown("rikaidoMaxIcon"));

  Tap("cupButton");
  // Goes from one chance to two, the number that the request then carries.
  Tap("plus");
  EXPECT_FALSE(CanvasGroup::AllowsInteraction(*player::Find("plus")));  // he holds two
  Tap("useButton");
  EXPECT_EQ(LastBody("game/resetUnderstanding"), R"({"char_id":1,"reset_item_count":2})");
  SampleHouse::StrokeHead();
  Play(1);
  EXPECT_EQ(Isetin().understanding_count, 15);
  EXPECT_EQ(Dialog().wintext, "學會了新表情「別過臉」。");
  PressDialog(1);

  // The two chances took the used raises from 3 to 1; the stroke made it 2 and this tap makes it
  // 3. The maximum is reached again, now with no chance left to spend.
  TapHead();
  player::TapAt(player::PointOf(player::Find("rikaidoMaxIcon")) + Vec2{0, 16});  // above the cup
  Play(0.5);
  EXPECT_FALSE(player::Find("useButton")->Find<QxButton>()->IsEnabled());
}

TEST_F(RoomTest, ChancesAreSpentOnlyForRaisesThatAreUsedUp) {
  Visit();
  // More chances than a period has raises, so that the number of used raises sets the limit and
  // not the stock.
  DataManager::wizards_house_info().understanding_reset_count = 5;
  const Vec2 cup = player::PointOf(player::Find("cupButton"));
  player::TapAt(cup);
  Play(0.5);
  // Only one of the three raises is used here, and the cup offers no button to press. Two taps
  // later all three are gone.
  EXPECT_FALSE(player::CanTouch("useButton"));
  for (int i = 0; i < 2; ++i) TapHead();
  player::TapAt(cup);
  Play(0.5);
  // Goes from one to three. A fourth chance would have no used raise to give back, although five
  // are held.
  for (int i = 0; i < 2; ++i) Tap("plus");
  EXPECT_FALSE(CanvasGroup::AllowsInteraction(*player::Find("plus"))) << "three are used up";
}

TEST_F(RoomTest, WhatWasLostOnTheWayCountsOnceWhenThePlayerTriesAgain) {
  Visit();
  // Does the deed while its request is broken off, then presses the second button to try again.
  // ASSERT_TRUE leaves only this lambda, so after a failure the test still runs its later lines.
  const auto lose = [this](const char* path, const auto& deed) {
    server.Fail({.how = Failure::BreakOff, .path = path});
    deed();
    ASSERT_TRUE(PlayUntil([this] { return DialogCount() == 1; }));
    PressDialog(2);
    Play(1);
    EXPECT_EQ(server.Requests(path).size(), 1u);
  };
  lose(kRaise, [this] { TapHead(); });
  // One raise from the sample account and one from the tap. Had the repeated request counted as
  // well, this would be 3.
  EXPECT_EQ(DataManager::room_chara_info().understanding_count_per_period, 2);
  // Set on the player's side alone, so that the cup's window can be used; the server still has 2.
  // One chance spent there leaves the 1 expected below, which shows that the server's number
  // replaces this one.
  DataManager::room_chara_info().understanding_count_per_period = 3;
  lose("game/resetUnderstanding", [this] {
    Tap("cupButton");
    Tap("useButton");
  });
  EXPECT_EQ(DataManager::room_chara_info().understanding_count_per_period, 1);
  EXPECT_EQ(DataManager::wizards_house_info().understanding_reset_count, 1);
}

TEST_F(RoomTest, WhereADialogHasJustClosedAStrokeCountsAndATapDoesNot) {
  Visit();
  const Vec2 head = player::PointOf(player::Find("head_tap"));
  // Closes a notice with a tap on the very point of his head and returns as soon as the head can
  // be touched again, so the caller's next touch comes right after the closing one.
  const auto close_a_dialog_there = [&] {
    Play(2);
    ShowNotice("");
    Play(1);
    // The button is moved over his head; from its usual place the closing tap would not share a
    // point with the next touch.
    player::Find("button1")->place.SetWorld(head);
    PlayFrames();
    player::TapAt(head);
    ASSERT_TRUE(PlayUntil([] { return player::CanTouch("head_tap"); }, 1));
  };
  SampleHouse::StrokeHead();
  close_a_dialog_there();
  player::TapAt(head);
  Play(1);
  // The one request belongs to the stroke before the notice; the tap just after it added none.
  EXPECT_EQ(server.Requests(kRaise).size(), 1u);
  close_a_dialog_there();
  SampleHouse::StrokeHead();
  EXPECT_EQ(server.Requests(kRaise).size(), 2u);
}

TEST_F(RoomTest, ZoomAndGazeSilenceTouchesAndOnlyAFingerBringsTheCloseUpsAnswer) {
  Visit();
  Tap("gazeButton");
  // With the gaze on, the tap may not raise anything; the empty request list at the end covers
  // this one and the one in the close-up.
  TapHead();
  Tap("gazeButton");
  Tap("zoomButton");
  // Pulls the knob to its end, which brings the voice for MaxZoom.
  player::Drag("knob", {400, 0});
  Play(0.1);
  EXPECT_EQ(Voice(), "voice_1_67_1");
  // In the close-up a touch leads back to the usual mode and does not count as a touch of the
  // wizard.
  TapHead();
  EXPECT_EQ(Room()->GetMode(), RoomController::Mode::Usual);
  EXPECT_TRUE(server.Requests(kRaise).empty());

  Leave();
  Visit();
  // The zoom is kept between visits. The slider stands at its end again, but since no finger moved
  // it the greeting is heard and not voice_1_67_1.
  EXPECT_EQ(Part("zoomSlider")->Find<Slider>()->Value(), 1);
  EXPECT_EQ(Voice(), "voice_1_62_1");
}

TEST_F(RoomTest, HisFeetCanBeTouchedUnderTheTable) {
  Visit();
  player::TapAt({90, -590});  // between the buttons
  Play(1);
  EXPECT_EQ(Voice(), "voice_1_70_1");
  EXPECT_EQ(server.Requests(kRaise).size(), 1u);
}

TEST_F(RoomTest, HiddenControlsComeBackWithTwoQuickTaps) {
  Visit();
  Tap("hideButton");
  PressDialog(1);
  // Each number is the pause after a tap. The first two taps are 1.2 seconds apart and bring
  // nothing back; the third follows the second after 0.1 and does.
  for (const double pause : {1.2, 0.1, 0.4}) {
    EXPECT_FALSE(player::CanTouch("dressButton"));
    player::TapAt({-300, 560});
    Play(pause);
  }
  EXPECT_TRUE(player::CanTouch("dressButton"));
}

TEST_F(RoomTest, TheTwinsShareADoorAndTimersDoNotPileUp) {
  Visit("place0");
  // The switch is remembered: after leaving and entering by the same door, the twin chosen last is
  // there.
  Tap("twinSwitch");
  Leave();
  Visit("place0");
  EXPECT_EQ(Room()->Chara(), CharaId::noen);
  Tap("twinSwitch");
  EXPECT_EQ(Room()->Chara(), CharaId::nora);

  // Counted from the last switch. A timer left over from the earlier visit or the other twin would
  // speak well before the 60 seconds are over.
  const double entered = engine.time.real;
  Play(4);
  while (Voice().empty() && engine.time.real < entered + 70) engine.Play(0.1, 0.1);
  EXPECT_EQ(Voice(), "voice_5_68_2");
  EXPECT_NEAR(engine.time.real - entered, 60, 2);

  // Moving the reset time makes the room ask the server again. Five seconds are played to see that
  // it asks once and not over and over.
  DataManager::room_chara_info().understanding_next_reset_time = DateTime(2026, 12, 26, 11);
  engine.Play(5, 0.1);
  EXPECT_EQ(server.Requests(kRooms).size(), 2u);
}

TEST_F(RoomTest, AnEntryThatFailsLeadsBackToTheMap) {
  // Two refusals: the first meets the entry to the map, the second the first tap on place4. The
  // second tap gets through and meets the empty bundle, which has no model.
  server.Fail({.how = Failure::Status, .path = kRooms, .code = 10036, .times = 2});
  server.Serve("/isetin_training", PackLzma(BundleWriter().Finish()));
  EnterMap(5);
  PressDialog(1);
  for (int i = 0; i < 2; ++i) {  // refused again, then without a model
    Tap("place4");
    PressDialog(1);
    ASSERT_TRUE(player::CanTouch("place5"));
  }
  // A missing voice, unlike a missing model, does not keep the player out of the room.
  server.Serve("/voice_8_62_1", PackLzma(BundleWriter().Finish()));
  Tap("place5");
  EXPECT_TRUE(player::CanTouch("dressButton"));  // also without its voice
  TakeErrors();
}

TEST_F(RoomTest, ARefusedChangeOfClothesLeavesHimStandingAndTheSameOnesAreNotSent) {
  constexpr char kChange[] = "game/changeCostume";
  Visit();
  // Opens the wardrobe anew for each choice and picks a row of the costume list by its index.
  const auto choose_costume = [this](int row) {
    Tap("dressButton");
    Tap("dressTab1");
    player::Tap(Part("costumeList")->Find<CellList>()->CellOf(row));
    Play(0.7);
  };
  choose_costume(1);
  EXPECT_EQ(Dialog().wintext, "和伊絲汀的默契到 40 後，\n就能穿上。");
  PressDialog(1);
  server.Fail({.how = Failure::Status, .path = kChange, .code = 10036});
  Tap("backToDefault");
  PressDialog(1);
  // The refusal comes before the model is loaded again, so the old one has to be there still.
  EXPECT_TRUE(Room()->live2DController->Live2D());
  // Row 0 is what he already wears. The single request counted below is the refused one.
  choose_costume(0);
  EXPECT_EQ(server.Requests(kChange).size(), 1u);

  Tap("dressButton");
  Tap("IkuseiCardContent");
  EXPECT_NE(Isetin().wearing_card_id, 0);
  EXPECT_EQ(Voice(), "voice_1_63_1");

  // The first call raises the number on the server, the second fetches the rooms so that the
  // player's side learns of it and unlocks row 1.
  ASSERT_EQ(PostAndWait(ChangeUnderstandingCountAPI(1, 40)), Outcome::Succeeded);
  ASSERT_EQ(PostAndWait(WizardRoomInfoAPI()), Outcome::Succeeded);
  choose_costume(1);
  EXPECT_EQ(Voice(), "voice_1_105_2");  // this one has a line of its own
}

TEST_F(RoomTest, NewsSkipARowThatPointsAtNothingAndAFaceKeepsItsMarkUntilOneIsChosen) {
  Prepare();
  PostAndWait(ChangeUnderstandingCountAPI(1, 40));
  // With an understanding of 40 the rows for 15, 15 and 30 are reached and the one for 50 is not.
  // Face 102 has no row in the motion table and is skipped with an error, which leaves face 103
  // and the costume as news, while 104 stays locked.
  SetRows<RoomRewardTable>("1,1,1,1,15,2,12,,\n2,1,1,1,15,1,102,,\n3,1,1,1,30,1,103,,\n4,1,1,1,50,1,104,,");
  SetRows<RoomRewardMotionTable>(
      "1,1,1,103,0,ac_jushin02,exp_surprise01,,嚇一跳,0\n"
      "2,1,1,104,0,ac_hitei01,exp_angry01,,鬧脾氣,0");
  Visit();
  EXPECT_TRUE(TakeErrors().starts_with("room reward 102 of isetin"));
  for (const char* news : {"學會了新表情「嚇一跳」。", "赴宴衣裝可以穿了。"}) {
    Play(0.3);
    EXPECT_EQ(Dialog().wintext, news);
    PressDialog(1);
  }

  Tap("faceButton");
  const Ref<CellList> faces = Part("faces")->Find<CellList>();
  EXPECT_TRUE(faces->Rows<FaceChoice>().at(1).isNew);
  player::Tap(faces->CellOf(1));
  Play(0.4);
  // A locked face only brings a dialog. The choice stays on row 1, as the saved name shows after
  // facesDone.
  player::Tap(faces->CellOf(2));
  PressDialog(1);  // it is locked
  Tap("facesDone");
  EXPECT_EQ(GetFaceName(CharaId::isetin), "exp_surprise01");
  EXPECT_TRUE(RoomRewards::NewFaceIds(CharaId::isetin).empty());
  // A second Preferences object reads what was really stored, so a value that was set but not
  // saved would differ here.
  const Preferences after_a_kill;
  for (const auto key : {PPKeys::WizardRoom_choiceFaceDict, PPKeys::WizardRoom_releaseFaceList})
    EXPECT_EQ(after_a_kill.GetText(key, "none"), Util::LoadString(key));
  EXPECT_EQ(after_a_kill.GetInt(PPKeys::WuzardMap_Floor), 5);
  Leave();
  Visit();
  EXPECT_EQ(DialogCount(), 0);
}

TEST_F(RoomTest, TheLastDropletMakesTeaAndThenTheShopIsOffered) {
  Prepare();
  // The stock is set on the server and on the player's side alike; otherwise the comparison of
  // both at the end would find a difference of its own making.
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) { user["items"].Set("22", 1); });
  DataManager::my_item().SetItemCount(ItemID{22}, 1);
  Visit();
  for (const char* button : {"dropletTabButton", "dropletButton", "okButton"}) Tap(button);
  engine.Play(7, 0.1);
  EXPECT_EQ(Voice(), "voice_droplet_1");
  // The new face is kept before its dialog has been read, and is struck off only once the dialog
  // is closed.
  EXPECT_EQ(UntoldFaces(), 1u);  // should the program end now, the next visit tells of it
  Tap("dropletChat");
  PressDialog(1);
  EXPECT_EQ(UntoldFaces(), 0u);
  Play(0.6);  // his blush fades
  EXPECT_EQ(Room()->live2DController->Live2D()->GetFigure()->Parameter("ParamCheek"), 0);
  EXPECT_EQ(Isetin().understanding_count, 15);
  EXPECT_EQ(BooksDisagree(server), "");

  UseEmptyScenes();
  // The only droplet is used up, so the same button now offers the shop.
  TapSoon("dropletButton");
  Tap("shopButton");
  EXPECT_EQ(SceneAfterChange(), "Home");
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().DirectBannerId, 2);
  EXPECT_NE(DataManager::homeScreenDisplayInfo().magical_house_screen_name,
            MagicalHouseScreenStatus::MagicalHouseMap);
}

TEST_F(RoomTest, TheGuideAsksForAnotherStrokeIfTheFirstDidNotCount) {
  SetHouseGuide(0);
  EnterHouse();
  for (const char* target : {"wizardRoomButton", "floorTab1", "place0"}) {
    ASSERT_TRUE(ReadOnUntil([=] { return MiniTutorialController::Instance() && player::CanTouch(target); }))
        << target;
    TapSoon(target);
  }
  const auto is_asked = [] { return MiniTutorialController::Instance() && player::CanTouch("head_tap"); };
  // One stroke is refused by the server and one gets no answer. After each, the guide has to ask
  // again and may not go on to its second part.
  for (const Failure::How how : {Failure::Status, Failure::Drop}) {
    ASSERT_TRUE(ReadOnUntil(is_asked));
    server.Fail({.how = how, .path = kRaise, .code = 10036});
    SampleHouse::StrokeHead();
    ASSERT_TRUE(PlayUntil([this] { return DialogCount() == 1; }));
    PressDialog(how == Failure::Status ? 1 : 2);
  }
  ASSERT_TRUE(ReadOnUntil(is_asked));
  SampleHouse::StrokeHead();
  // Either object shows that the guide is talking again, now in the second part.
  EXPECT_TRUE(PlayUntil([] { return player::CanTouch("tapCatcher") || player::CanTouch("skipTyping"); }));
  EXPECT_EQ(DataManager::wizards_house_info().tutorial_status, MagicalHouseTutorial::NadeNade);
}

TEST_F(RoomTest, AGuideThatWasBrokenOffGoesOnInARoomWhereOnlyItsStepsCount) {
  SetHouseGuide(10);
  EnterHome();
  Home()->ChangeScreen("MagicalHouse");
  ASSERT_TRUE(PlayUntil([] { return Room() && MiniTutorialController::Instance(); }));
  EXPECT_EQ(Room()->Chara(), CharaId::roland);
  ASSERT_TRUE(ReadOnUntil([] { return player::CanTouch("cupButton"); }));
  Tap("cupButton");
  Play(4);
  Tap("useButton");
  // Within the guide the button may not spend a real chance, so nothing is sent.
  EXPECT_TRUE(server.Requests("game/resetUnderstanding").empty());
  Tap("cancelButton");
  // The same button name is used twice, first to leave the room and then the screen behind it;
  // only after that is the status awaited.
  for (int screen = 0; screen < 2; ++screen) TapSoon("backButton");
  ASSERT_TRUE(PlayUntil(
      [] { return DataManager::wizards_house_info().tutorial_status == MagicalHouseTutorial::ReturnTop; }));
}

}  // namespace
}  // namespace velumen
