/*
 * Plays the training windows through taps and drags and checks what can be touched afterwards,
 * which texts appear and which handlers were called. The fixture holds a menu whose handlers write
 * into heard and fixed; tests of the menu open its windows, and the other two make their own view
 * in the same scene. Time moves on only through Play, so a tap needs some before it for the window
 * to settle and some after it for the effect. The order of entries in heard is part of what is
 * tested.
 */
#include <algorithm>

#include "engine/lists/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "engine/values/Format.h"
#include "game/data/ServerClock.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/resources/sound/AudioManager.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/training/windows/DisasterAppearView.h"
#include "game/training/windows/LogView.h"
#include "game/training/windows/menu/MenuView.h"
#include "game/training/windows/menu/SettingWindow.h"

namespace velumen::Ikusei {
namespace {

// Logs in before the menu is made, as the items come from the player's data tables. The score
// handler answers by opening the score window with 1000 and 234, the way an owner of the menu
// would; the others just record.
class TrainingWindows : public GameFixture {
 protected:
  TrainingWindows() {
    LogIn();
    menu = Instantiate<MenuView>(scene);
    menu->Initialize(
        "", {}, {ItemInfo::Of(ItemID{101}), ItemInfo::Of(ItemID{102})},
        {.onClickScoreButton = {this, [this] { menu->ShowSocreWindow(1000, 234); }},
         .onDiscontinue = {this, [this] { heard.push_back("give up"); }},
         .onClickItemUse = {this, [this](int number) { heard.push_back(Format("use {0}", number)); }},
         .setting = {
             .onFixed = {this, [this](const SettingInfo&, const IkuseiSettingInfo& info) { fixed = info; }},
             .getLowestParamType = [] { return ParamType::Cool; }}});
  }

  // Waits on both sides of the tap: first for an opening window to become touchable, then for the
  // tap to take effect.
  void TapAndRest(std::string_view name) {
    Play(0.4);
    player::Tap(name);
    Play(0.4);
  }
  // Taps a point that the windows leave free, which closes the one in front.
  void TapBeside() {
    Play(0.6);  // until he can have read it
    player::TapAt({0, -630});
    Play(0.4);
  }

  Ref<MenuView> menu;
  std::vector<std::string> heard;
  IkuseiSettingInfo fixed;
};

// Each tap on a button of the main window is also the proof that it came back, since the button
// could not be reached otherwise.
TEST_F(TrainingWindows, AWindowGivesTheMenuBackUnlessItWasOpenedDirectly) {
  menu->OpenMainWindow();
  TapAndRest("scoreButton");
  // 1000 and 234 are added and grouped by thousands.
  EXPECT_EQ(TextOf("totalScore"), "1,234");
  TapBeside();
  TapAndRest("discontinueButton");
  // The first button declines: the menu returns and nothing is recorded. The second, further down,
  // confirms, so "give up" is heard once.
  PressDialog(1);
  TapAndRest("partyButton");
  TapBeside();
  TapAndRest("discontinueButton");
  PressDialog(2);
  EXPECT_EQ(heard, std::vector<std::string>{"give up"});

  // Opened directly, the party window leaves nothing behind it when it closes.
  menu->ShowPartyWindow(true);
  TapBeside();
  EXPECT_FALSE(player::CanTouch("scoreButton"));
}

TEST_F(TrainingWindows, AnItemIsUsedAfterAQuestionAndOnlyWhenItMayBe) {
  // Item 101 is used and has no button, so "useButton" is found in the row of item 102. That is
  // the second, hence "use 2" at the end.
  const std::vector states{ItemStateType::Used, ItemStateType::UnUsed};
  menu->OpenItemWindow(false, states, false, true);
  TapAndRest("useButton");
  // The list is not available here, so the tap on the greyed button must not lead to the question.
  EXPECT_FALSE(player::CanTouch("itemUseButton"));

  menu->OpenItemWindow(true, states, false, true);
  TapAndRest("useButton");
  // Leaving the question brings the list back; without that the next tap on "useButton" would find
  // nothing.
  TapBeside();
  TapAndRest("useButton");
  TapAndRest("itemUseButton");
  EXPECT_EQ(heard, std::vector<std::string>{"use 2"});
}

TEST_F(TrainingWindows, TheSwitchesOfAutoPlayHangTogetherAndCancellingPutsTheVolumeBack) {
  // The start values are far from the expected ones on purpose of the check: restPercentIdx begins
  // at 9 and must be back at its default, while isSkipCardScenario begins true and must survive
  // the taps.
  menu->OpenSettingWindow({.bgmValue = 40, .textSpeedValue = -1},
                          {.restPercentIdx = 9, .isSkipCardScenario = true}, SettingWindow::TabType::Auto,
                          true);
  for (const char* name : {"autoDefaultButton", "ikuseiAutoButton", "partResultAutoButton",
                           "selectionStopButton", "fixedButton"})
    TapAndRest(name);
  // isImportanceCool agrees with getLowestParamType of the fixture, which answers Cool.
  EXPECT_EQ(fixed,
            (IkuseiSettingInfo{
                .isSettingPartResultAuto = true, .isImportanceCool = true, .isSkipCardScenario = true}));

  TapAndRest("tab0");
  // Cancelling comes first: it restores 40 of 100, so the second drag again has a volume to pull
  // down. The fixture gives no onCancel, so the settings stay open between the rounds.
  for (const bool cancels : {true, false}) {
    player::Drag("soundSettingSlider0", {-300, 0});
    EXPECT_EQ(AudioManager::Instance()->GetVolume_BGM(VolumeType::General), 0);
    cancels ? TapAndRest("cancelButton") : TapBeside();
    EXPECT_FLOAT_EQ(AudioManager::Instance()->GetVolume_BGM(VolumeType::General), cancels ? 0.4f : 0);
  }
}

TEST_F(TrainingWindows, ADisasterCanBeAnsweredAfterOneThatCouldNot) {
  const auto view = Instantiate<DisasterAppearView>(scene);
  const auto note = [this](const char* what) {
    return Callback<>(this, [this, what] { heard.push_back(what); });
  };
  view->Initialize({.onClickPostpone = note("later")});
  // 25.5 hours show that the hours are not folded into days, and the spare half hour keeps the
  // text at "25:" while the test plays.
  const MissionSelectInfo::YakusaiInfo disaster{.id = 1,
                                                .rank = 2,
                                                .end_time = DataManager::GetAcutalServerTime().AddHours(25.5),
                                                .yakusai_model_id = 5};
  // The third argument is what forbids postponing. The later Show leaves it out, and the button
  // has to work again on the same view.
  view->Show(disaster, note("hidden"), false, note("shown"));
  Play(3);
  EXPECT_TRUE(TextOf("limitTimeText").starts_with("25:"));
  EXPECT_FALSE(player::CanTouch("postponeButton"));
  view->Hide(true);
  Play(0.5);
  view->Show(disaster, {});
  Play(2);
  player::Tap("postponeButton");
  EXPECT_EQ(heard, (std::vector<std::string>{"shown", "hidden", "later"}));
}

TEST_F(TrainingWindows, TheLogShowsItsEndAndKeepsItsEntriesForAShorterOne) {
  const auto view = Instantiate<LogView>(scene);
  // Only the last of the 120 entries gets a voice file, so a touchable voice button means that the
  // list stands at its end.
  std::vector<LogInfo> entries(120, {.type = LogType::CharaSpeak, .text = "早"});  // without an icon
  entries.back().voiceFileName = "voice_1_dl";
  view->Show(entries);
  Play(0.3);
  EXPECT_TRUE(player::CanTouch("voiceButton"));
  entries.resize(50);
  view->Show(entries);
  const auto made = view->Node().FindBelow<ScrollView>()->Content().Children();
  // Rows made for the longer log may remain as children; those beyond the 50 must be switched off,
  // so active ones are counted.
  EXPECT_EQ(std::ranges::count_if(made, &Object::IsActive), 50);
}

}  // namespace
}  // namespace velumen::Ikusei
