/*
 * Walks through the mission area as a player would, in stretches that start from a given account
 * or date: a usual round, a Disaster met during a run, a loss, lost answers and a first mission.
 * Fight, ListenUntil and CloseNoticesUntil carry a visit over passages whose length or notices
 * vary, and the stretches name the stations to be seen between them. Values read before a battle
 * are compared after it, and BooksDisagree checks the client against the server at the end of
 * several passages. FollowMissionGuide stands outside the unnamed namespace, so that other
 * stretches can start with it.
 */
#include "engine/testing/Player.h"
#include "game/battle/model/MissionData.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/event/workbench/EventDays.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/workbench/SampleRun.h"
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
  // Taps through whatever the battle puts in the way, for at most 60 rounds, until touchScreen
  // shows that the result is counting. Notices that come after it are left to the caller.
  for (int i = 0; i < 60 && !player::CanTouch("touchScreen"); ++i) {
    visit.TapAny({"tapCatcher", "skipButton"});
    visit.Pause(1);
  }
  visit.Tap("touchScreen");
}

/// Taps through what the guide says, until that can be touched.
void ListenUntil(Visit& visit, const char* control) {
  for (int i = 0; i < 80 && !player::CanTouch(control); ++i) {
    // Taps only while the catcher lies over the screen, so that a tap cannot land on a control
    // once the guide is silent.
    if (player::CanTouch("tapCatcher")) player::TapAt({});
    visit.Pause();
  }
  // Takes over if 80 rounds were not enough, and lets the control settle for a moment before the
  // caller uses it.
  visit.WaitFor(control);
  visit.Pause(1);
}

// Closes a notice by its button if it has one of these, and otherwise by a tap beside the windows.
// It gives up after 30 rounds without saying so, so the caller's next step has to find out whether
// the control is there.
void CloseNoticesUntil(Visit& visit, const char* control) {
  for (int i = 0; i < 30 && !player::CanTouch(control); ++i) {
    if (!visit.TapAny({"okButton", "skipCount", "postponeButton", "button1"})) player::TapAt({0, 600});
    visit.Pause(1);
  }
}

/// The scenes between home and the battle's end have no back button while they play.
const Visit::Guide through_battles([](Visit& visit) {
  // Tells whether something was tapped. In HintTalk this line alone decides, and it keeps still as
  // soon as a back button is there.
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
  // Read before the battle, to be compared once the stages are showing again.
  const int score = DataManager::sage_league_info().league_score;
  Fight(visit);
  CloseNoticesUntil(visit, "leaveButton");
  visit.See("result");
  visit.Tap("detailButton");
  visit.Pause();
  visit.Tap("detailTab1");
  visit.Tap("turn1");
  visit.See("course");
  // Closes the details, which lie over the result, so that leaveButton can be reached.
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
  // It takes two visits to fell this Disaster. After the first, playButton offers the next one;
  // after the second come the event points and the result.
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

/// A Disaster appears in the second part, and its fall completes the chosen re-run. The run goes on in the
/// turn that was left.
const Stretch from_run({.name = "mission-from-run", .date = EventDays::kChoice}, [](Visit& visit) {
  // The re-run is chosen first, because the last rung and the id of the points below are those of
  // the current event.
  for (const char* control : {"eventButton", "rerun2/button", "decisionButton"}) visit.Tap(control);
  visit.Pause(3);
  const EventInfo& events = DataManager::event_info_list();
  const int last = events.GetEventTopInfo(events.GetEventId()).reward_point.back();
  visit.Server().EditUser(Util::Uid(), [&](Json& user) {
    // One point short of the last rung, so that the Disaster's fall completes the re-run.
    user["items"].Set(std::to_string(ToInt(EventInfo::GetEventPointID(events.GetEventId()))), last - 1);
  });
  // The account was changed at the server behind the client's back, so the game starts anew to
  // read it.
  visit.Restart();
  visit.GoOnToHome();

  constexpr ResinId kEventSpot{31};
  // The callback holds a reference to this local, which the wait below keeps alive until the
  // answer has come.
  bool is_open = false;
  Post(TrainingStartApi(kEventSpot, 1, false, -1, "", {}, {}), {&visit, [&] { is_open = true; }});
  visit.WaitUntil("the run", [&] { return is_open; });
  SceneManager::Instance()->LoadScene("Ikusei");
  // Looked up anew at each use, because the battles leave the run's scene and come back to it, and
  // a presenter kept from before could be out of date.
  const auto presenter = [] { return Ikusei::IkuseiSceneController::Instance()->Presenter(); };
  // Reads on until commuButton shows that the turn's choice has come, taking the first option
  // wherever one is offered. The scene is checked first, as the way back from a battle passes
  // through others.
  const auto read_on_to_choice = [&] {
    visit.WaitUntil("the turn's choice", [&] {
      if (!Visit::IsIn("Ikusei")) return false;
      if (player::CanTouch("commuButton")) return true;
      if (!visit.TapAny({"selectButton0", "closeButton"})) player::TapAt({0, 100});
      return false;
    });
    visit.Pause();
  };
  read_on_to_choice();
  Ikusei::SampleRun::PlayByItself(*presenter());
  visit.WaitFor("subjugationButton");
  // Stops the run from playing itself once the Disaster has been met, so that the turn noted next
  // stays the current one.
  presenter()->SetAuto(false);
  const int turn = presenter()->Run().CurrentTurnNo();
  visit.See("met");

  visit.Tap("subjugationButton");
  visit.Tap("playButton");
  Fight(visit);
  visit.Tap("playButton");
  // Puts the second visit off. The run goes on with the Disaster still standing, and
  // disasterAppearingButton leads back to it.
  visit.Tap("laterButton");
  read_on_to_choice();
  visit.See("back in the run");

  visit.Tap("disasterAppearingButton");
  visit.Tap("playButton");
  // Spends 3 MP for five times the attack, as MissionTest expects of this button.
  visit.Tap("useMp2");
  Fight(visit);
  CloseNoticesUntil(visit, "changeEventTopButton");
  visit.See("re-run completed");
  visit.Tap("closeButton");
  visit.Pause(3);
  CloseNoticesUntil(visit, "leaveButton");
  visit.Tap("leaveButton");
  read_on_to_choice();
  visit.See("after its fall");
  // Neither battle may use up a turn: the part and the turn noted before the first visit must
  // still be current.
  visit.Expect(DataManager::user_training_data().part_num == 2 && presenter()->Run().CurrentTurnNo() == turn,
               "the run is where it was left");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

/// He waits for an MP, looks at the strongest rival's party, and loses.
const Stretch lost({.name = "mission-lost"}, [](Visit& visit) {
  // With no MP left and the next one due in a minute, the wait further down is short. The restart
  // makes the client read both values.
  const DateTime due = DataManager::GetAcutalServerTime().AddMinutes(1);
  visit.Server().EditUser(Util::Uid(), [&](Json& user) {
    user["params"].Set("stamina_mp", 0);
    user["params"].Set("mp_next_recover_time", due.ToString());
  });
  visit.Restart();
  visit.GoOnToHome();
  for (const char* control :
       {"missionButton", "sparringButton", "stage2/stageButton", "playButton", "rival5"})
    visit.Tap(control);
  visit.See("no MP");
  visit.Expect(DataManager::main_info().mp == 0, "he has no MP");
  player::Hold("rival", 1.2);
  visit.WaitFor("closeRival");
  visit.See("his party");
  visit.Tap("closeRival");
  visit.WaitUntil("an MP", [] { return DataManager::main_info().mp == 1; });
  // Brings the server to the client's time, so that it too counts the MP as recovered before the
  // battle asks for it.
  visit.Server().SetNow(DataManager::GetAcutalServerTime());
  visit.See("one MP");
  Fight(visit);
  CloseNoticesUntil(visit, "leaveButton");
  visit.Expect(!Battle().IsWin, "he has lost");
  visit.Tap("detailButton");
  visit.Pause();
  visit.See("why");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

/// Answers get lost all the way. Each time the player is told, goes on, and has paid once.
const Stretch failures({.name = "mission-failures"}, [](Visit& visit) {
  using sample::Failure;
  // The errors are provoked here, so they must not fail the visit.
  visit.minds_errors = false;
  const auto lose = [&](Failure::How how, const char* path) {
    visit.Server().Fail({.how = how, .path = path});
  };
  // Waits for the error's dialog and sends the request again with its second button.
  const auto retry = [&](const char* station) {
    visit.WaitFor("button2");
    visit.See(station);
    visit.Tap("button2");
    visit.Pause(1);
  };
  // Uses EditUser only to read: the function handed over changes nothing. The client's own number
  // would not do, since it may lack what a lost answer has told.
  const auto mp_at_server = [&] {
    int mp = 0;
    visit.Server().EditUser(Util::Uid(), [&](Json& user) { mp = user["params"].Get<int>("stamina_mp"); });
    return mp;
  };

  for (const char* control : {"missionButton", "sparringButton"}) visit.Tap(control);
  visit.Pause(1);
  lose(Failure::Drop, "game/missionStagePick");
  visit.Tap("stage2/stageButton");
  retry("no field");
  visit.Tap("playButton");
  visit.WaitFor("refreshButton");
  visit.Pause(1);
  lose(Failure::Drop, "game/missionRivalList");
  visit.Tap("refreshButton");
  retry("no rivals");
  visit.Tap("rival0");
  // The amount both payments are measured from. With 5 MP, 4 must be left after the repeated
  // battle and 3 after the visit.
  const int mp = mp_at_server();
  // The server may have done its work although the answer is lost, so the repeated request must
  // not be charged a second time.
  lose(Failure::BreakOff, "game/missionTrainingStart");
  visit.Tap("fightButton");
  retry("no battle");
  visit.WaitUntil("the battle", [] { return Visit::IsIn("Mission"); });
  visit.Pause(8);
  visit.Expect(mp_at_server() == mp - 1, "he has paid once");

  visit.Restart();
  visit.GoOnToHome();
  for (const char* control : {"missionButton", "visitationButton", "disasterButton", "playButton"})
    visit.Tap(control);
  visit.Pause(1);
  // Read before the visit, since home must show less afterwards although the visit's own answer
  // never arrived.
  const int hp = DataManager::mission_select_info().GetSingleYakusai().actual_hp;
  lose(Failure::BreakOff, "game/eventDisasterStart");
  visit.Tap("fightButton");
  visit.WaitFor("button1");
  visit.See("no visit");
  // Goes home this time and does not ask again. The visit has counted at the server all the same,
  // so the MP is spent and the Disaster is weakened.
  visit.Tap("button1");
  visit.WaitFor("disasterButton");
  visit.Expect(mp_at_server() == mp - 2, "he has paid once again");
  visit.Expect(DataManager::mission_select_info().GetSingleYakusai().actual_hp < hp,
               "home shows what the visit has done");
});

/// A new player, straight from the forced tutorial.
const Stretch first_mission({.name = "first-mission", .start = Stretch::Start::NewPlayer}, [](Visit& visit) {
  FollowMissionGuide(visit);

  visit.Tap("screenButton0");
  visit.GoOnToHome();
  visit.Tap("taskButton");
  visit.See("tasks");
  visit.Tap("getAllButton");
  visit.Expect(DataManager::irai_info().GetInfo("303#1").status == IraiStatus::received,
               "the beginners' task of a battle has paid");
});

}  // namespace

// Expects a visit at home whose guide to the first mission is still due. It returns with the guide
// ended and its last slides on the screen, which the caller has to leave.
void FollowMissionGuide(Visit& visit) {
  visit.Tap("missionButton");
  // Hears the guide out before each control, and names the station after it. The order of the
  // controls is the guide's own.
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
  // Held first for its details, which are closed again below before a plain tap chooses it.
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
  // Not compared for equality, because an MP may recover while the battle runs.
  visit.Expect(DataManager::main_info().mp >= mp && Battle().IsWin, "the first battle is free, and won");
  // The catcher marks the point where the guide speaks again, so it is left for the next step to
  // tap.
  CloseNoticesUntil(visit, "tapCatcher");
  follow({"joinedButton", "leaveButton"});
  visit.WaitUntil("home", [] { return Visit::IsIn("Home"); });
  visit.Pause(3);
  visit.See("slides");
  // Goes on through slides and notices for at most 20 rounds, until the stage itself can be
  // touched.
  for (int i = 0; i < 20 && !player::CanTouch("stageButton"); ++i) {
    if (!visit.TapAny({"button1", "okButton", "closeButton", "next"})) player::TapAt({});
    visit.Pause(1);
  }
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission), "the guide has ended");
}

}  // namespace velumen
