/*
 * Walks through the card collection by tapping objects by name. One stretch looks at cards, grows
 * one and parts with two; the other follows the guide through a first growth. Both end by
 * comparing the player's books with the server's. `FollowGrowthGuide` stands outside the unnamed
 * namespace so that other walks can use it.
 */
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyCard.h"
#include "game/workbench/Books.h"
#include "game/workbench/Guided.h"
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

void TapAll(Visit& visit, std::initializer_list<const char*> objects) {
  for (const char* object : objects) visit.Tap(object);
}

/// Taps through what a guide says and what an answer tells, until a finger reaches it.
void ReadOnTo(Visit& visit, const char* object) {
  for (int i = 0; i < 40 && !player::CanTouch(object); ++i) {
    if (player::CanTouch("tapCatcher")) player::Tap("tapCatcher");
    // Asked again, because the tap just made may have cleared the way.
    if (!player::CanTouch(object)) visit.TapAny({"closeSteps", "closeButton"});
    visit.Pause();
  }
  visit.WaitFor(object);
}

const Stretch collection({.name = "collection"}, [](Visit& visit) {
  TapAll(visit, {"screenButton2", "allViewButton"});
  visit.See("cards");
  TapAll(visit, {"refineButton", "rarity2", "tab1", "sort4", "confirm", "card1008", "lock"});
  visit.See("card-details");
  visit.Back();
  TapAll(visit, {"expandButton", "expand", "done"});
  visit.Back();

  visit.Tap("growButton");
  TapAll(visit, {"card1037", "card1002", "growTab1", "growItem301/most"});
  visit.See("card-growth");
  TapAll(visit, {"growButton", "okButton"});
  visit.Pause(3.5);
  visit.See("card-grown");
  visit.Pause(2);
  ReadOnTo(visit, "closeResult");
  visit.Tap("closeResult");
  visit.Back();

  visit.Tap("wakareButton");
  ReadOnTo(visit, "card1003");
  TapAll(visit, {"card1003", "card1012", "wakareButton", "okButton"});
  visit.See("card-farewell");
  visit.Tap("done");
  visit.Back();

  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
  // One card was used up in the growth and two went in the farewell.
  visit.Expect(DataManager::my_card().GetCardCount() == 37, "three cards have gone");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

const Stretch first_growth({.name = "first-growth"}, [](Visit& visit) {
  // Starts from cleared progress with the main tutorial at its end, leaving the card growth guide
  // as the one under way.
  TutorialUtil::ClearTutorialData();
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
  TutorialUtil::status().DoingCardSeichouKobetsuTutorial = true;
  FollowGrowthGuide(visit);
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

}  // namespace

void FollowGrowthGuide(Visit& visit) {
  visit.Tap("screenButton2");
  ReadOnTo(visit, "growButton");
  visit.Pause(1);
  visit.See("hub");
  visit.Tap("growButton");
  for (const std::string control :
       {"cardButton", "growTab1", "plus", "growButton", "okButton", "closeResult", "tutorialHomeButton"}) {
    // The guide points at this button only after the cranes, the flash and the bar are through.
    if (control == "closeResult") visit.Pause(6);
    ReadOnTo(visit, control.c_str());
    visit.Pause(1);
    visit.See(control);
    // Five taps on "plus" choose five of the item; the other controls need one.
    for (int taps = control == "plus" ? 5 : 1; taps > 0; --taps) visit.Tap(control);
    visit.Pause(1);
  }
  ReadOnTo(visit, "trainingButton");  // where the next tutorial leads
}

}  // namespace velumen
