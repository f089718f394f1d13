#include "engine/testing/Player.h"
#include "game/battle/model/MissionData.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Guided.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// From the last question to the result, with its counting cut short.
void Fight(Visit& visit) {
  visit.Tap("fightButton");
  visit.WaitUntil("the battle", [] { return Visit::IsIn("Mission"); });
  for (int i = 0; i < 60 && !player::CanTouch("touchScreen"); ++i) {
    visit.TapAny({"tapCatcher", "skipButton"});
    visit.Pause(1);
  }
  visit.Tap("touchScreen");
}

/// Taps through what the guide says, until that can be touched.
void ListenUntil(Visit& visit, const char* control) {
  for (int i = 0; i < 80 && !player::CanTouch(control); ++i) {
    if (player::CanTouch("tapCatcher")) player::TapAt({});
    visit.Pause();
  }
  visit.WaitFor(control);
  visit.Pause(1);
}

void CloseNoticesUntil(Visit& visit, const char* control) {
  for (int i = 0; i < 30 && !player::CanTouch(control); ++i) {
    if (!visit.TapAny({"okButton", "skipCount", "postponeButton", "button1"})) player::TapAt({0, 600});
    visit.Pause(1);
  }
}

/// The scenes between home and the battle's end have no back button while they play.
const Visit::Guide through_battles([](Visit& visit) {
  if (Visit::IsIn("HintTalk")) return !player::CanTouch("backButton") && visit.TapAny({"tapCatcher", "card"});
  return Visit::IsIn("Mission") && visit.TapAny({"postponeButton", "leaveButton"});
});

const Stretch mission({.name = "mission", .date = DateTime(2027, 5, 4, 12)}, [](Visit& visit) {
  visit.Tap("missionButton");
  visit.WaitFor("sparringButton");
  visit.See("top");
  visit.Tap("sparringButton");
  visit.Pause(1);
  visit.Tap("stageTab1");
  visit.See("stages");
  visit.Tap("stage15/stageButton");
  visit.Tap("playButton");
  visit.Tap("rival0");
  visit.See("question");
  const int score = DataManager::sage_league_info().league_score;
  Fight(visit);
  CloseNoticesUntil(visit, "leaveButton");
  visit.See("result");
  visit.Tap("detailButton");
  visit.Pause();
  visit.Tap("detailTab1");
  visit.Tap("turn1");
  visit.See("course");
  visit.Back();
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree after a battle");
  visit.Pause();
  visit.Tap("leaveButton");
  visit.WaitFor("stage15/stageButton");
  visit.Expect(DataManager::sage_league_info().league_score > score, "the league has counted it");
  visit.Pause(1);
  visit.Back();

  visit.Pause();
  visit.Tap("visitationButton");
  visit.Pause();
  visit.See("disasters");
  visit.Tap("disasterButton");
  for (const char* station : {"first visit", "second visit"}) {
    visit.Tap("playButton");
    visit.Pause();
    visit.See(station);
    Fight(visit);
  }
  visit.Tap("skipCount");
  visit.See("event points");
  CloseNoticesUntil(visit, "leaveButton");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree after a Disaster");
  visit.Tap("leaveButton");
  visit.WaitUntil("home", [] { return Visit::IsIn("Home"); });
});

/// A new player who has made his tenth mini character.
const Stretch first_mission({.name = "first-mission", .start = Stretch::Start::NewPlayer}, [](Visit& visit) {
  visit.Server().EditUser(Util::Uid(), [](Json& user) {
    for (int row = 2; row <= 10; ++row) {
      Json mini = user["mission_characters"][0];
      mini.Set("row_id", row);
      mini.Set("mission_char_id", row * 10 + 1);
      user["mission_characters"].Add(mini);
    }
  });
  visit.Restart();
  visit.GoOnToHome();
  FollowMissionGuide(visit);
});

}  // namespace

void FollowMissionGuide(Visit& visit) {
  visit.Tap("missionButton");
  const auto follow = [&](std::initializer_list<const char*> controls) {
    for (const char* control : controls) {
      ListenUntil(visit, control);
      visit.See(control);
      visit.Tap(control);
    }
  };
  visit.Pause(2);
  follow({"sparringButton", "stageButton", "tipsButton", "closeHint", "slot0"});
  ListenUntil(visit, "mini1");
  player::Hold("mini1", 1.2);
  follow({"closeDetail", "mini1", "backButton", "playButton"});
  visit.Pause(3);
  ListenUntil(visit, "rival5");
  visit.See("strongest");
  player::Hold("rival5", 1.2);
  visit.Pause(2);
  follow({"closeRival", "rival0"});
  ListenUntil(visit, "fightButton");
  visit.See("question");
  const int mp = DataManager::main_info().mp;
  Fight(visit);
  visit.Expect(DataManager::main_info().mp >= mp && Battle().IsWin, "the first battle is free, and won");
  CloseNoticesUntil(visit, "tapCatcher");
  follow({"joinedButton", "leaveButton"});
  visit.WaitUntil("home", [] { return Visit::IsIn("Home"); });
  visit.Pause(3);
  visit.See("slides");
  for (int i = 0; i < 20 && !player::CanTouch("stageButton"); ++i) {
    if (!visit.TapAny({"button1", "okButton", "closeButton", "next"})) player::TapAt({});
    visit.Pause(1);
  }
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission), "the guide has ended");
}

}  // namespace velumen
