/*
 * Plays through the story menus as a scripted visit and checks the records it should leave behind.
 * It gives one main episode a heart, reads the next one to its end, then looks at the events and a
 * character's card stories. Every step starts from the screen the previous one left open, so steps
 * cannot be reordered freely.
 */
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

const Stretch registered({.name = "story"}, [](Visit& visit) {
  visit.Tap("screenButton1");
  visit.WaitFor("mainStory");
  visit.See("menu");
  visit.Tap("mainStory");
  visit.Tap("part1");
  for (const char* chapter : {"entry2", "entry4", "entry5"}) visit.Tap(chapter);
  visit.Tap("episode62/heart");
  visit.See("episodes");

  visit.Tap("episode63");
  visit.Tap("withVoice");
  visit.WaitUntil("the story plays", [] { return Visit::IsIn("Story"); });
  visit.Pause(4);
  visit.See("reading");
  // The limit of 100 turns ends the loop even if the story never closes; normally it stops once
  // the Story scene is left.
  for (int turn = 0; turn < 100 && Visit::IsIn("Story"); ++turn) {
    visit.TapAny({"rewardOkButton", "closeButton", "button2", "lantern1", "menu_button"});
    visit.Pause();
  }
  visit.WaitFor("toStampButton");
  visit.See("a stamp for it");
  visit.Tap("closeButton");
  visit.WaitFor("episode63");
  visit.See("back in the list");
  visit.Expect(DataManager::scenario_select_info().MainIsRead(63), "the episode is read");
  // The heart was given to episode 62 and the reading done in 63, so neither check can pass on
  // account of the other.
  visit.Expect(DataManager::scenario_favorites_info().HasHeart(StoryType::MainStory, 62),
               "the server has kept the heart");

  visit.Tap("screenButton1");
  visit.Tap("eventStory");
  visit.Pause(1);
  visit.See("events");
  visit.Back();
  visit.Tap("charaStory");
  visit.Tap("character1");
  visit.Tap("tab1");
  visit.See("card stories");
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

}  // namespace

}  // namespace velumen
