/*
 * Tests the game day's turn at 04:00 and the scene manager's changes, mostly on empty scenes that
 * need no templates. A test asks for a scene, lets time play until the change is over and looks at
 * the scene reached, the curtain, the dialogs and what was left behind. The server's clock and its
 * answers are set by hand, which makes new days and tutorial states repeatable. Pausing and
 * resuming the engine stands for leaving the program and coming back.
 */
#include "engine/device/DeviceTime.h"
#include "engine/draw/Image.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/GameDays.h"
#include "game/data/Overlay.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/testing/GameFixture.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/loading/LoadingCurtain.h"

namespace velumen {
namespace {

class SceneManagerTest : public GameFixture {
 protected:
  SceneManagerTest() { UseEmptyScenes({"Title", "Home", "Story", "Mission", "Cooking"}); }

  // Gives the scene in which the player ends up, which is the old one if the wish was refused:
  // Home for a locked kitchen.
  std::string GoTo(std::string name) {
    scenes->LoadScene(std::move(name));
    return SceneAfterChange();
  }
  bool SceneTakesTouches() {
    // The probe belongs to the current scene, so after a change the new scene gets its own.
    if (!scene->Child("probe")) {
      const Ref<Object> probe = scene->AddChild("probe");
      probe->place.SetSize({100, 100});
      probe->Add<Image>();
    }
    return player::CanTouch("probe");
  }

  Ref<SceneManager> scenes = SceneManager::Instance();
};

TEST(GameDayTest, ChangesAtFourInTheMorning) {
  const auto at = [](int day, int hour) { return DateTime(2024, 5, day, hour); };
  // 02:00 on the 5th still belongs to the game day of the 4th, so 04:00 begins a new one, while
  // 23:00 and the following 02:00 share a day. The same day number a month later is new, and a
  // clock that goes back from 04:00 to 03:00 is not.
  const std::tuple<DateTime, DateTime, bool> cases[] = {
      {at(5, 2), at(5, 4), true},  {at(5, 4), at(5, 23), false}, {at(5, 23), at(6, 2), false},
      {at(5, 23), at(6, 5), true}, {at(5, 2), at(6, 3), true},   {at(5, 9), at(5, 9).AddMonths(1), true},
      {at(5, 4), at(5, 3), false}};
  for (const auto& [first, then, changed] : cases) {
    GameDay day;
    EXPECT_FALSE(day.CheckDate(first));
    EXPECT_EQ(day.CheckDate(then), changed) << first.ToString() << " to " << then.ToString();
    // The check has stored the new time, so the same time is no second change.
    EXPECT_FALSE(day.CheckDate(then));
  }
}

TEST(GameDayTest, AMonthBeginsOnItsFirstDayAtFour) {
  // At 03:59 on 1 December the game is still in November, and its next month begins a minute
  // later. From 04:00 on the next one is January of the following year.
  EXPECT_EQ(NextGameMonth({2026, 12, 1, 3, 59}), DateTime(2026, 12, 1, 4));
  EXPECT_EQ(NextGameMonth({2026, 12, 1, 4}), DateTime(2027, 1, 1, 4));
  EXPECT_EQ(NextGameMonth({2026, 12, 31}), DateTime(2027, 1, 1, 4));
}

TEST_F(SceneManagerTest, ScenesAreExchangedBehindTheClosedCurtainAndASecondWishIsDropped) {
  // Both references turn empty when their objects are destroyed, which shows when the exchange has
  // happened and that the overlay was cleared.
  const Ref<Object> old_scene = scene, popup = DataManager::Overlay()->AddChild("popup");
  scenes->LoadScene("Home");
  scenes->LoadScene("Story");
  EXPECT_FALSE(SceneTakesTouches());
  ASSERT_TRUE(PlayUntil([&] { return !old_scene; }));
  EXPECT_EQ(scenes->GetCurtain()->Closed(), 1);
  EXPECT_FALSE(popup);
  Play(0.4);
  EXPECT_EQ(scenes->actualScene, "Home");
  EXPECT_TRUE(SceneTakesTouches());
}

TEST_F(SceneManagerTest, TheCurtainStaysForAChangeThatBeginsWhileItOpens) {
  // This scene never calls FadeCurtainOut, so nothing but a mistake could open or switch off its
  // curtain.
  engine.scenes.Define("Slow", [](Object&) {});
  scenes->LoadScene("Home");
  ASSERT_TRUE(PlayUntil([&] { return scenes->actualScene == "Home"; }));
  // The curtain is still opening at this moment, and the end of that opening must not switch it
  // off under the next change.
  Play(0.1);
  GoTo("Slow");
  EXPECT_EQ(scenes->GetCurtain()->Closed(), 1);
  EXPECT_TRUE(scenes->GetCurtain()->IsActive());
}

TEST_F(SceneManagerTest, ASceneThatCannotBeBuiltLeadsBackToTheTitle) {
  GoTo("Nowhere");
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("NowhereScene"));
  PressDialog(1);
  EXPECT_EQ(SceneAfterChange(), "Title");
}

TEST_F(SceneManagerTest, TitleAndStoryTidyUpAfterThemselves) {
  ShowNotice("left over");
  EXPECT_EQ(GoTo(""), "Title");
  EXPECT_EQ(DialogCount(), 0);

  // Only the file marked for deletion may go when the title is left; the other one proves that the
  // rest is kept.
  for (const char* name : {"film", "kept"}) ASSERT_TRUE(CacheFolder::WriteAllBytes(name, "…"));
  CacheFolder::AppendFileNeedToBEDeleted("film");
  GoTo("Story");
  EXPECT_FALSE(CacheFolder::CheckFile("film"));
  EXPECT_TRUE(CacheFolder::CheckFile("kept"));

  // With the story's volumes in use, leaving the story takes the path that fades the music before
  // the exchange.
  AudioManager::Instance()->SwitchVolume(VolumeType::Story);
  EXPECT_EQ(GoTo("Home"), "Home");
  EXPECT_EQ(AudioManager::Instance()->CurrentType(), VolumeType::General);
}

TEST_F(SceneManagerTest, ComingBackOnANewDayLeadsToTheTitleButNotOutOfABattle) {
  DataManager::SetServerTime(DateTime(2026, 12, 26, 12));
  EXPECT_FALSE(scenes->DateChangeCheck());
  GoTo("Mission");
  // Midnight of the current day plus 29 hours is 05:00 on the next day, an hour past the turn.
  DataManager::SetServerTime(DataManager::GetAcutalServerTime().Date().AddHours(24 + 5));
  engine.SetPaused(false);
  EXPECT_EQ(DialogCount(), 0);
  GoTo("Home");
  // The battle did not use up the new day, so coming back at home still finds it.
  engine.SetPaused(false);
  EXPECT_EQ(Dialog().wintext, Localized("SCENE_MANAGER_DATE_CHANGE_TEXT"));
  TapBesideDialog();
  EXPECT_EQ(SceneAfterChange(), "Title");
}

TEST_F(SceneManagerTest, BeforeTheFirstAnswerTheDayDoesNotGoByTheDevicesClock) {
  engine.SetPaused(false);
  EXPECT_FALSE(scenes->DateChangeCheck());
  // The server is a day ahead of the device. This is still no new day, as the check before it
  // stored nothing and this one has no earlier time to compare with.
  DataManager::SetServerTime(DeviceTime().Date().AddHours(24 + 5));
  EXPECT_FALSE(scenes->DateChangeCheck());
}

TEST_F(SceneManagerTest, TheKitchenSaysWhichTutorialsAreStillDue) {
  GoTo("Home");
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  // With this tutorial done, the one for missions is what still locks the kitchen, and the dialog
  // must end with it.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::Ikusei);
  EXPECT_EQ(GoTo("Cooking"), "Home");
  EXPECT_THAT(Dialog().wintext, testing::EndsWith(Localized("UTIL_RELEASE_CONDITION_WIN_END_MISSION_TEXT")));
}

TEST_F(SceneManagerTest, TheKitchenWaitsForTheHousesOwnTutorial) {
  LogIn();
  GoTo("Home");
  for (const KobetsuType type : {KobetsuType::Ikusei, KobetsuType::Mission})
    TutorialUtil::EndKobetsuTutorial(type);
  std::string wanted;
  scenes->OnHomeScreenWanted.Add(this, [&](const std::string& screen) { wanted = screen; });
  // Status 10 leaves the house's tutorial open, so the player stays at home and its screen is
  // asked for. Status 30 lets him into the kitchen; the wanted screen is then still the one from
  // the first round.
  for (const auto& [status, reached] : {std::pair("10", "Home"), std::pair("30", "Cooking")}) {
    server.Serve("game/wizardsHouseInfo", std::string(R"({"status":0,"tutorial_status":)") + status + "}");
    scenes->LoadScene("Cooking");
    Play(1);
    EXPECT_EQ(scenes->actualScene, reached);
    EXPECT_EQ(wanted, "MagicalHouse");
  }
}

TEST_F(SceneManagerTest, LeavingTheForegroundSendsEveryKindOfUnsentChange) {
  LogIn();
  // Changing the lock puts a card on the list of changes, which is empty again once the update has
  // gone through.
  DataManager::my_card().UpdateFavoriteLock(DataManager::my_card().GetAll().at(0)->row_id, true, true);
  DataManager::my_mini().UpdateFavoriteLock(DataManager::my_mini().GetAll().at(0)->row_id, true, true);
  engine.SetPaused(true);
  Play(0.5);
  EXPECT_TRUE(DataManager::my_card().changed_card_rowids.empty());
  EXPECT_TRUE(DataManager::my_mini().changed_card_rowids.empty());
}

}  // namespace
}  // namespace velumen
