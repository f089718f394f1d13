/*
 * Walks through training as a player would, tapping controls by name and checking the data
 * afterwards. The guides at the top each take one tap when their tutorial is under way and return
 * false when it is not their turn. One stretch plays a whole run with a restart in the middle; the
 * other resets the tutorials and hands over to FollowTrainingGuide(), which follows the guide from
 * home to the end of the first free run.
 */
#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/HomeSceneController.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/workbench/Books.h"
#include "game/workbench/Guided.h"
#include "game/workbench/Stretch.h"
#include "game/workbench/Visit.h"

namespace velumen {
namespace {

/// Whatever the guide leaves to be tapped on the forced way into the first run.
const Visit::Guide into_first_run([](Visit& visit) {
  return TutorialUtil::IsPreparingFirstRun() &&
         visit.TapAny({"characterMoveScreen", "startButton", "okButton", "ResinBanner", "cardButton"});
});

/// Takes the first lender; they are others each time.
bool TapLender(Visit& visit) {
  // Stops at the first lender whose control could be tapped, and returns false when the list is
  // empty or none can be reached. The joined name lives until TapAny() has returned.
  return std::ranges::any_of(DataManager::training_friend_info().List(), [&](const auto& lender) {
    return visit.TapAny({("friend" + lender->uniqueId).c_str()});
  });
}

/// Neither the back key nor home's buttons lead out of the way into the first free run.
const Visit::Guide into_first_free_run([](Visit& visit) {
  const auto home = HomeSceneController::Instance();
  if (!home || !home->Shows("Ikusei") || !IsTrainingTutorialDue()) return false;
  if (!TapLender(visit) && !visit.TapAny({"next", "closeButton", "form", "startButton", "autoButton",
                                          "partnerCard4", "okButton"})) {
    player::TapAt({0, 620});
  }
  return true;
});

/// Who leaves the first free run is led back into it, so the way home goes through its end.
const Visit::Guide through_first_free_run([](Visit& visit) {
  if (!Visit::IsIn("Ikusei") || !TutorialUtil::TutorialEnd() ||
      !TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) {
    return false;
  }
  if (!visit.TapAny({"next", "closeButton", "seeCloseButton", "cancelButton", "backButton", "selectButton0",
                     "lesson1", "commuButton", "okButton", "kakuseiButton", "kakuseiCharaWindowOKButton"})) {
    player::TapAt({0, 100});
  }
  return true;
});

/// Taps through what a guide says, and through help slides.
void ListenUntil(Visit& visit, const std::string& control) {
  // Remembers the last backdrop seen, so that each explained part is recorded once and not again
  // on every round of the wait. The pause lets it settle first, and after it the round goes on to
  // tap.
  Ref<Object> seen;
  visit.WaitUntil("'" + control + "'", [&] {
    if (player::CanTouch(control)) return true;
    if (const auto guide = MiniTutorialController::Instance()) {
      for (const Ref<Object>& lifted : guide->GetHighLightParentTransform()->Children()) {
        if (!lifted->name.ends_with("Back") || std::exchange(seen, lifted) == lifted) continue;
        visit.Pause(2);
        visit.See(lifted->name);
        break;
      }
    }
    if (!visit.TapAny({"next", "closeButton"})) player::TapAt({0, 620});
    return false;
  });
}

/// Plays the first free run, always taking a lesson, and hears out each tip.
void LearnUntil(Visit& visit, const std::string& control) {
  // The reference turns empty when the tip it holds is gone. The control therefore ends the wait
  // only while no tip is up, even if it can already be touched.
  Ref<MiniTutorialController> seen;
  visit.WaitUntil("'" + control + "'", [&] {
    if (const auto guide = MiniTutorialController::Instance(); guide && guide != seen) {
      seen = guide;
      visit.Pause(1.5);
      visit.See("tip");
    }
    if (!seen && player::CanTouch(control)) return true;
    // The first name that can be touched wins, so words and dialogs are cleared before a lesson is
    // taken.
    for (const char* name : {"next", "closeButton", "selectButton0", "lesson1", "commuButton", "okButton"}) {
      if (!player::CanTouch(name)) continue;
      player::Tap(name);
      return false;
    }
    player::TapAt({0, 100});
    return false;
  });
}

// Waits for the scene and for its controller, since the walk goes on to use the controller without
// a check.
void SetOut(Visit& visit) {
  visit.Tap("startButton");
  visit.WaitUntil("the run",
                  [] { return Visit::IsIn("Ikusei") && Ikusei::IkuseiSceneController::Instance(); });
}

const Stretch training({.name = "training"}, [](Visit& visit) {
  // Counted before the run, so that the end can check for exactly one more.
  const std::size_t minis = DataManager::my_mini().GetAll().size();
  visit.Tap("trainingButton");
  visit.WaitFor("okButton");
  visit.See("main card");
  visit.Tap("okButton");
  visit.Tap("countryTab4");
  visit.Pause(1);
  visit.Tap("detailButton");
  visit.Tap("tab1");
  visit.See("best runs");
  visit.Back();
  visit.Tap("ResinBanner");
  visit.See("spots");
  visit.Tap("okButton");

  visit.Tap("partnerCard4");
  visit.WaitFor("friend204418820");
  visit.See("lenders");
  visit.Tap("friend204418820");
  visit.Tap("itemIcon0");
  visit.Tap("item101");
  visit.Tap("closeButton");
  visit.See("party");
  SetOut(visit);
  const auto run = DataManager::user_training_data;  // asked each time: a restart makes a new record
  // The friend's card was put into place 4 and the spot tapped on the map; both must have reached
  // the record of the run.
  visit.Expect(run().support_isFriend && run().resin_id == ResinId{1},
               "the run has the spot and the card that were chosen");

  visit.WaitUntil("the first turn", [] {
    if (player::CanTouch("commuButton")) return true;
    player::TapAt(player::CanTouch("selectButton0") ? player::PointOf(player::Find("selectButton0"))
                                                    : Vec2{0, 100});
    return false;
  });
  visit.See("turn");
  // The restart falls into an open run, so the next tap at home has to bring up the dialog about
  // it instead of the main card.
  visit.Restart();
  visit.GoOnToHome();
  visit.Tap("trainingButton");
  visit.WaitFor("okButton");
  visit.Pause(1);
  visit.See("open run");
  visit.Tap("okButton");
  visit.WaitFor("commuButton");

  Ikusei::SampleRun::PlayByItself(*Ikusei::IkuseiSceneController::Instance()->Presenter());
  for (int part = 2; part <= 4; ++part)
    visit.WaitUntil("the next part", [&] { return run().part_num >= part; });
  visit.WaitUntil("the earnings", [] { return player::CanTouch("infoPanel/okButton"); });
  visit.See("earnings");
  visit.Tap("okButton");
  visit.WaitUntil("the mini character", [&] {
    visit.TapAny({"button1", "okButton"});
    return player::CanTouch("kakuseiCharaWindowOKButton");
  });
  visit.See("awakened");
  visit.Tap("kakuseiCharaWindowOKButton");
  visit.WaitUntil("the map", [&] {
    if (player::CanTouch("countryTab0")) return true;
    const bool shows_prize = player::CanTouch("thisbutton");  // of a title, at home
    if (Visit::IsIn("Ikusei") || shows_prize) visit.TapAny({"button1", "okButton"});
    return false;
  });
  visit.Expect(DataManager::my_mini().GetAll().size() == minis + 1, "the run has woken a mini character");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

const Stretch first_free_run({.name = "training-tutorial"}, [](Visit& visit) {
  // Clears all tutorials, then marks the forced one and the two about cards as done, so that those
  // of the first free run are what is left.
  TutorialUtil::ClearTutorialData();
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  for (const KobetsuType done : {KobetsuType::PreCardSeichou, KobetsuType::CardSeichou})
    TutorialUtil::EndKobetsuTutorial(done);
  visit.Tap("trainingButton");
  FollowTrainingGuide(visit);
});

}  // namespace

void FollowTrainingGuide(Visit& visit) {
  ListenUntil(visit, "trainingButton");
  visit.Tap("trainingButton");
  ListenUntil(visit, "okButton");
  visit.Pause(1);
  visit.See("main card");
  visit.Tap("okButton");
  visit.Pause(2);
  ListenUntil(visit, "okButton");
  // The tutorial refuses the way back, so the map must still be there after this.
  visit.Back();
  visit.Expect(player::CanTouch("countryTab0"), "there is no way back");
  visit.Tap("okButton");
  ListenUntil(visit, "autoButton");
  visit.See("empty party");
  visit.Tap("autoButton");
  visit.Tap("form");
  ListenUntil(visit, "partnerCard4");
  visit.See("friend's place");
  visit.Tap("partnerCard4");
  visit.WaitUntil("a lender", [&] { return TapLender(visit); });
  visit.Pause();
  ListenUntil(visit, "startButton");
  visit.See("start");
  SetOut(visit);
  // The explanation of the way in is over as soon as the run starts, while the tutorial of the run
  // itself stays due until the last check below.
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::IkuseiSpot), "the way in has been learnt");

  LearnUntil(visit, "kakuseiButton");
  // A tip may still come up just after the button can be touched, so the wait is made a second
  // time after a pause.
  visit.Pause(1);
  LearnUntil(visit, "kakuseiButton");
  visit.Tap("kakuseiButton");
  visit.Tap("button2");
  LearnUntil(visit, "kakuseiCharaWindowOKButton");
  visit.Pause(1);
  LearnUntil(visit, "kakuseiCharaWindowOKButton");
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei), "the guide has said her last word");
}

}  // namespace velumen
