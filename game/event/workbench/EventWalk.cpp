/*
 * Walks through the events as a player would, from home to an event's top, on to its rewards,
 * votes, boxes, bingo or training, and back. A Stretch has a name and, except for the stamps, a
 * date that decides which event is running; its walk records screens with See and checks outcomes
 * with Expect. Two guides deal with windows that come up by themselves, the introduction and the
 * stamp card. Many walks end in LeaveEvent, which compares the game's books with the server's.
 * Train and FellDisaster both start on the event's top and return to it.
 */
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/event/bingo/rules/EventBingoInfo.h"
#include "game/event/screen/EventController.h"
#include "game/event/workbench/EventDays.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/workbench/SampleRun.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Accounts.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// An event's introduction has to be read to its last page.
bool ReadIntroduction(Visit& visit) {
  // True means that a button was pressed, so there may be more to read. False means that no
  // introduction is open or that neither button could be pressed yet.
  return player::CanTouch("slide") && visit.TapAny({"next", "closeButton"});
}

const Visit::Guide introduction_guide([](Visit& visit) {
  // Outside home there is no controller, so it is tested before its node is used.
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  return home && home->Node().FindBelow<EventController>() && ReadIntroduction(visit);
});

/// Home leads to a full stamp card by itself.
const Visit::Guide stamps_guide([](Visit& visit) {
  return player::CanTouch("stampTab0") && visit.TapAny({"backButton"});
});

void WaitForTop(Visit& visit, const char* button = "ruleButton") {
  // The introduction may come up a little after the top, so two seconds pass before the first
  // look.
  visit.Pause(2);
  // As long as a page was just turned the button is not asked about, so the wait does not end
  // beneath the introduction.
  visit.WaitUntil(button, [&] { return !ReadIntroduction(visit) && player::CanTouch(button); });
}

void EnterEvent(Visit& visit) {
  visit.Tap("eventButton");
  WaitForTop(visit);
  visit.See("top");
}

void LeaveEvent(Visit& visit) {
  visit.WaitFor("ruleButton");
  // Must be called on the top. The books are compared before leaving, and the difference becomes
  // part of the message; a touchable trainingButton then tells that home is reached.
  const std::string disagreement = BooksDisagree(visit.Server());
  visit.Expect(disagreement.empty(), "the books agree: " + disagreement);
  visit.Back();
  visit.WaitFor("trainingButton");
}

void LookAtRewards(Visit& visit) {
  EnterEvent(visit);
  visit.Tap("rewardListButton");
  visit.Pause();
  visit.See("rewards");
  visit.Back();
  LeaveEvent(visit);
}

const Stretch normal_walk({.name = "events", .date = EventDays::kNormal}, [](Visit& visit) {
  LookAtRewards(visit);
  visit.Tap("eventButton");
  visit.Tap("eventStoryButton");
  visit.Pause(3);
  visit.See("stories");
  visit.Back();
  visit.Tap("missionButton");
  // The button may lead to another screen of home or out of home altogether, where the controller
  // is gone. Either ends the wait, and the missing controller is tested first.
  visit.WaitUntil("the way to the points", [] {
    return !HomeSceneController::Instance() || !HomeSceneController::Instance()->Shows("Event");
  });
});
// This and the next three share one walk and differ only in name and day.
const Stretch over_walk({.name = "events-over", .date = EventDays::kNormalOver}, LookAtRewards);
const Stretch rerun_walk({.name = "events-rerun", .date = EventDays::kRerun}, LookAtRewards);
const Stretch old_rerun_walk({.name = "events-rerun-old", .date = EventDays::kOldRerun}, LookAtRewards);
const Stretch score_walk({.name = "events-score", .date = EventDays::kScore}, LookAtRewards);

const Stretch vote_walk({.name = "events-vote", .date = EventDays::kVoteInterim}, [](Visit& visit) {
  visit.Tap("eventButton");
  // The interim results cover the top here, so their okButton is awaited in place of ruleButton.
  // Tapping it leads on to the teams, which is why slot1 follows without itemShopButton.
  WaitForTop(visit, "okButton");
  visit.See("interim");
  for (const char* button : {"okButton", "slot1", "okButton", "itemShopButton", "voteButton"})
    visit.Tap(button);
  visit.Pause();
  visit.Back();
  visit.WaitFor("okButton");
  visit.See("reward");
  visit.Tap("okButton");
  visit.See("votes");
  // The walk sets no tickets itself, so twelve is the sample player's own stock and has to change
  // along with it.
  visit.Expect(DataManager::event_vote_info().vote_count == 12, "all tickets are cast");
  visit.Back();
  LeaveEvent(visit);
});

const Stretch box_walk({.name = "events-box", .date = EventDays::kBox}, [](Visit& visit) {
  EnterEvent(visit);
  for (const char* button : {"itemShopButton", "multiGachaButton", "okButton"}) visit.Tap(button);
  visit.WaitFor("oneMoreButton");
  visit.See("prizes");
  for (const char* button : {"oneMoreButton", "okButton", "returnButton"}) visit.Tap(button);
  visit.See("box");
  // The two multiple rolls must use up exactly what the sample player owns.
  visit.Expect(DataManager::my_item().GetitemCount(DataManager::event_boxgacha_info().piece_id) == 0,
               "all pieces are spent");
  visit.Back();
  LeaveEvent(visit);
});

const Stretch bingo_walk({.name = "events-bingo", .date = EventDays::kBingo}, [](Visit& visit) {
  EnterEvent(visit);
  visit.Tap("itemShopButton");
  visit.WaitFor("bingoPlay5Button");
  visit.See("card");
  visit.Tap("bingoPlay5Button");
  // Each roll offers the next, until the main reward is won; then the game offers another card.
  visit.WaitUntil("another card", [&] {
    // This is asked before any tap, because the window with the cards has an okButton as well, and
    // the list below would press it before the cards were seen.
    if (player::CanTouch("nowStageTab")) return true;
    visit.TapAny({"okButton", "button2", "skipButton"});
    return false;
  });
  visit.See("cards");
  visit.Tap("okButton");
  visit.WaitFor("stageDetailButton");
  visit.Expect(DataManager::bingoInfo().bingo_card_id == 2, "the second card is dealt");
  visit.Back();
  LeaveEvent(visit);
});

const Stretch choice_walk({.name = "events-choice", .date = EventDays::kChoice}, [](Visit& visit) {
  visit.Tap("eventButton");
  visit.Tap("rerun2/showListButton");
  visit.See("rewards");
  visit.Back();
  visit.Tap("rerun2/button");
  visit.Tap("decisionButton");
  WaitForTop(visit);
  visit.See("top");
  visit.Expect(DataManager::event_info_list().GetReplayEventId() == EventId{2},
               "the chosen play is on stage");
  LeaveEvent(visit);
});

// ---- Earning ----

int Points() { return DataManager::event_info_list().GetEventPointCount(); }

/// A rank-up has no button.
void TapOn(Visit& visit, std::initializer_list<const char*> buttons) {
  // The bare spot is tapped only when none of the buttons took the tap, so callers can repeat this
  // in every round of a wait.
  if (!visit.TapAny(buttons)) player::TapAt({0, 600});
}

/// From the top through a run at the event's spot, whose Disaster is left for later, and back.
void Train(Visit& visit) {
  const int before = Points();
  LeaveEvent(visit);
  for (const char* button : {"trainingButton", "okButton"}) visit.Tap(button);
  visit.Pause(1);
  visit.Tap("countryTab5");
  visit.Pause(1);
  visit.See("spot");
  visit.Tap("ResinBanner");
  for (const char* button : {"okButton", "partnerCard4", "friend204418820", "startButton"}) visit.Tap(button);
  // The scene and its Presenter are used without a test here, so both must exist; the wait for the
  // run sees to that before the first call.
  const auto play_on = [&] {
    visit.Pause();
    Ikusei::SampleRun::PlayByItself(*Ikusei::IkuseiSceneController::Instance()->Presenter());
  };
  visit.WaitUntil("the run", [] {
    const auto scene = Ikusei::IkuseiSceneController::Instance();
    return scene && scene->Presenter();
  });
  play_on();
  // Parts 2 to 4 are awaited in turn. A pressed postponeButton or closeButton means that the run
  // had stopped at a window, so playing is started again after it.
  for (int part = 2; part <= 4; ++part) {
    visit.WaitUntil("the next part", [&] {
      if (visit.TapAny({"postponeButton", "closeButton"})) play_on();
      return DataManager::user_training_data().part_num >= part;
    });
  }
  visit.WaitFor("infoPanel/okButton");
  visit.WaitUntil("the map", [&] {
    // Tapping ends with the run's scene, so nothing on the map behind it is pressed by accident.
    if (Visit::IsIn("Ikusei")) TapOn(visit, {"button1", "okButton", "kakuseiCharaWindowOKButton"});
    return player::CanTouch("countryTab0");
  });
  visit.Expect(Points() > before, "the run has earned points");
  // Back is pressed once a round until home shows its eventButton, however many screens lie
  // between.
  visit.WaitUntil("home", [&] {
    if (player::CanTouch("eventButton")) return true;
    visit.Back();
    return false;
  });
  EnterEvent(visit);
}

/// From the top until the Disaster has fallen, and back. Says whether a re-run was called complete.
bool FellDisaster(Visit& visit) {
  const int before = Points();
  bool is_complete = false;
  visit.Tap("missionButton");
  visit.WaitUntil("the top", [&] {
    // Being home is not enough; the points must have risen as well.
    if (Visit::IsIn("Home")) return Points() > before;
    // Tried before the general list, as this button is the sign of a completed re-run and has to
    // be noted. The wait goes on afterwards, because the top is not reached yet.
    if (visit.TapAny({"changeEventTopButton"})) {
      is_complete = true;
      return false;
    }
    TapOn(visit, {"fightButton", "playButton", "touchScreen", "skipCount", "okButton", "postponeButton",
                  "button1", "leaveButton", "tapCatcher", "skipButton"});
    return false;
  });
  WaitForTop(visit);
  visit.See("earned");
  return is_complete;
}

const Stretch earning_walk({.name = "events-earning", .date = EventDays::kBingo}, [](Visit& visit) {
  const auto balls = [] { return DataManager::my_item().GetitemCount(ItemID{13000}); };
  EnterEvent(visit);
  // Counted before the fight, so the gain can be told from what the player already had.
  const int before = balls();
  FellDisaster(visit);
  visit.Expect(balls() > before, "a Disaster leaves balls");
  LeaveEvent(visit);
});

const Stretch completion_walk({.name = "events-choice-completed", .date = EventDays::kChoice},
                              [](Visit& visit) {
                                for (const char* button : {"eventButton", "rerun2/button", "decisionButton"})
                                  visit.Tap(button);
                                WaitForTop(visit);
                                Train(visit);
                                // The count is set just below the last reward, so that the points
                                // of the one Disaster left by Train carry it over.
                                visit.Server().EditUser(sample::Accounts::kSampleUid,
                                                        [](Json& user) { user["items"].Set("510", 2990); });
                                // The edit was made on the server only, so home is loaded again
                                // before the event is entered with the new count.
                                SceneManager::Instance()->LoadScene("Home");
                                visit.Pause(2);
                                EnterEvent(visit);
                                visit.Expect(FellDisaster(visit), "the last reward ends the re-run");
                                // With the re-run completed another can be chosen, which was not
                                // possible before.
                                for (const char* button :
                                     {"reprintEventButton", "rerun3/button", "decisionButton"})
                                  visit.Tap(button);
                                visit.WaitFor("missionButton");
                                LeaveEvent(visit);
                              });

const Stretch stamps_walk({.name = "events-stamps"}, [](Visit& visit) {
  visit.Tap("screenButton1");
  visit.Tap("stampRallyButton");
  visit.WaitFor("rewardAllViewButton");
  // An empty list means that the new stamp has been dealt with, so the card is recorded in its
  // final state.
  visit.WaitUntil("the new stamp", [] { return DataManager::stamp_rally_info().newStampIds.empty(); });
  visit.See("card");
  visit.Tap("rewardAllViewButton");
  visit.See("rewards");
  // The first Back closes the rewards, the second the card.
  visit.Back();
  visit.Back();
  visit.WaitFor("stampRallyButton");
});

}  // namespace
}  // namespace velumen
