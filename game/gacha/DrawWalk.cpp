#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyCard.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// The presentation, and the first draw on the forced way home.
const Visit::Guide guide([](Visit& visit) {
  if (Visit::IsIn("GachaAnimation")) {
    visit.TapAny({"button2", "button1", "okButton", "skipButton", "screenButton", "skipCards",
                  "envelopeButton", "offer0"});
    return true;
  }
  return TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha && visit.TapAny({"draw0"});
});

void WatchToTheResult(Visit& visit) {
  visit.WaitUntil("the presentation", [] { return Visit::IsIn("GachaAnimation"); });
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree: " + BooksDisagree(visit.Server()));
  visit.WaitUntil("home", [&] { return !visit.FollowGuide() && Visit::IsIn("Home"); });
}

void ChooseDraw(Visit& visit, const char* object) {
  visit.WaitUntil(object, [&] {
    if (player::CanTouch(object)) return true;
    visit.Tap("arrow1");
    return false;
  });
}

const Stretch registered({.name = "draw"}, [](Visit& visit) {
  const int cards = DataManager::my_card().GetCardCount();
  visit.Tap("screenButton3");
  visit.WaitFor("draw2");
  visit.Tap("arrow1");
  visit.See("top");
  visit.Tap("draw2");
  visit.See("confirm");
  visit.Tap("okButton");
  visit.WaitFor("screenButton");
  visit.See("hall");
  visit.Tap("screenButton");
  visit.Pause(1.5);
  visit.See("tablet");
  WatchToTheResult(visit);
  visit.WaitFor("OmikujiResultWindow/windowObject");
  visit.See("fortune");
  visit.Tap("okButton");
  visit.WaitFor("again");
  visit.See("result");
  visit.Expect(DataManager::my_card().GetCardCount() == cards + 10, "ten cards have come");
  visit.Tap("okButton");

  ChooseDraw(visit, "selective");
  visit.Tap("arrow1");
  visit.Tap("draw0");
  visit.Tap("okButton");
  visit.Tap("envelopeButton");
  visit.WaitFor("offer1");
  visit.Pause(1.5);
  visit.See("choice");
  visit.Tap("offer1");
  visit.Tap("okButton");
  WatchToTheResult(visit);
  visit.Tap("okButton");
  visit.Expect(DataManager::my_card().GetCardCount() == cards + 11, "the chosen card has come");
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
});

}  // namespace

}  // namespace velumen
