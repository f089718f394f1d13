/*
 * Walks through a first visit to the book, from the house to the tutorial, a text being opened, a
 * turned page and another country, and back.
 */
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/house/BookInfo.h"
#include "game/house/top/EnterHouse.h"
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

const Stretch registered({.name = "sage-book"}, [](Visit& visit) {
  EnterHouse(visit);
  visit.Tap("bookOfSageButton");
  visit.WaitUntil("the book", [] { return Visit::IsIn("SageBook"); });
  visit.Pause(1.3);
  visit.See("opening");
  // The tutorial has not been ended beforehand, so its three steps have to be tapped away first.
  for (int step = 0; step < 3; ++step) {
    visit.WaitFor("tapCatcher");
    visit.Pause(1.5);
    visit.See("guided");
    visit.Tap("tapCatcher");
  }
  visit.Tap("readySlip");
  visit.See("torn-off");
  visit.Expect(DataManager::book_info().CheckOpened(103), "the text is open");
  visit.Tap("lockedSlip");
  visit.Tap("closeButton");
  player::Tap("arrow1");
  // Short, so that the picture catches the leaf in motion.
  visit.Pause(0.25);
  visit.See("turning");
  visit.Tap("kuniTab2");
  visit.Tap("icon11");
  visit.See("east");
  visit.Back();
  WaitForHouseTop(visit);
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::SageBook), "the book is explained");
});

}  // namespace

}  // namespace velumen
