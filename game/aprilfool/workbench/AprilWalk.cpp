/*
 * Walks through four April games as a user would, by taps, and takes pictures on the way. The
 * server's clock chooses the game: for each one the date is set, the program restarted and the
 * title awaited. Three games are sat out to their result by SitOut, and the sea fight is won by
 * BeatTheShip. The stretch ends at home with a check of the server's books.
 */
#include "engine/testing/Player.h"
#include "game/aprilfool/pirates/Af2023MainView.h"
#include "game/title/TitleSceneController.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// The date must be set before the restart, so that the title comes up under the new day.
void ToTitleOn(Visit& visit, DateTime date) {
  visit.Server().SetNow(date);
  visit.Restart();
  visit.WaitFor("startButton");
}

/// Pauses and goes on, sits the run out, and leaves by the result.
void SitOut(Visit& visit, const std::string& name, const char* go_on) {
  visit.Pause(8);
  player::Drag({0, -300}, {-120, -300});
  visit.See(name);
  visit.Tap("pauseButton");
  visit.Tap(go_on);
  // Looks for the button before each pause and gives the run up to 120 times 5, or 600 seconds, to
  // end.
  for (int i = 0; i < 120 && !player::CanTouch("toTitleButton"); ++i) visit.Pause(5);
  visit.See(name + "-result");
  visit.Tap("toTitleButton");
  visit.WaitFor("aprilDoor");
}

void BeatTheShip(Visit& visit) {
  const Ref<Af2023MainView> view = TitleSceneController::Instance()->Node().FindBelow<Af2023MainView>();
  // At most 600 shots 0.3 s apart, about three minutes. The view is tested anew each round, since
  // it may go away during the pause.
  for (int shot = 0; shot < 600 && view && view->state != Af2023MainView::MainState::Clear; ++shot) {
    player::TapAt({0, -200});
    visit.Pause(0.3);
    if (shot == 40) visit.See("pirates");
  }
}

const Stretch registered({.name = "april", .date = DateTime(2021, 4, 2, 12)}, [](Visit& visit) {
  ToTitleOn(visit, DateTime(2021, 4, 2, 13));
  visit.See("door");
  visit.Tap("aprilDoor");
  visit.Tap("chara1");
  visit.Tap("chooseButton");
  SitOut(visit, "bike", "restartButton");

  ToTitleOn(visit, DateTime(2022, 4, 2, 12));
  visit.Tap("aprilDoor");
  visit.Tap("stage2");
  visit.Pause(1);
  visit.Tap("stageButton");
  visit.Tap("chooseButton");
  SitOut(visit, "ghosts", "button2");

  ToTitleOn(visit, DateTime(2026, 4, 5, 12));
  visit.Tap("aprilDoor");
  visit.Tap("chooseButton");
  SitOut(visit, "catch", "button2");

  // On the day itself the game comes after the login, with its rules.
  ToTitleOn(visit, DateTime(2027, 4, 1, 12));
  visit.Tap("startButton");
  visit.WaitFor("closeButton");
  visit.See("rules");
  visit.Tap("closeButton");
  visit.Tap("following");
  visit.Tap("chara2");
  visit.Tap("chooseButton");
  visit.Tap("stageButton");
  visit.WaitFor("pad");
  BeatTheShip(visit);
  visit.Tap("shareButton");
  visit.WaitFor("button1");
  visit.See("shared");
  visit.Tap("button1");
  // Holds only because no earlier part of this stretch has played the sea fight; a fight put
  // before it could take the record first.
  visit.Expect(player::Find("newRecord")->IsActive(), "the first time is a record");
  visit.Tap("retryButton");
  visit.Tap("recordButton");
  visit.See("records");
  visit.Back();
  visit.Back();
  visit.Tap("startButton");
  visit.GoOnToHome();
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

}  // namespace
}  // namespace velumen
