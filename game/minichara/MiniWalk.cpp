/*
 * Plays through the mini character screens by tapping named buttons, and takes pictures and checks
 * results on the way. One walk runs four errands from the same hub, compares the books with the
 * server and restarts, so that the last checks see what was kept. The other makes three guides due
 * and follows each to its end. An errand has to finish on the hub, because the next one starts
 * with one of its buttons.
 */
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/workbench/Books.h"
#include "game/workbench/MakeDue.h"
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

// The row must be held, as the result is dereferenced unchecked. Callers ask again after a change
// and keep no reference across it.
const MiniCopy& HeldMini(int row_id) { return *DataManager::my_mini().GetCardInfo(row_id); }

void TapEach(Visit& visit, std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) visit.Tap(button);
}

// Two of its changes are checked: the worn medal here, and what `expand` adds after the restart,
// as a room of 105.
void LookThroughTheList(Visit& visit) {
  visit.Tap("allViewButton");
  visit.Tap("filterButton");
  visit.See("filter");
  visit.Back();
  visit.See("list");
  visit.Tap("mini24");
  visit.See("detail");
  TapEach(visit, {"medalButton", "medal5", "wear", "closeDetail"});
  visit.Expect(HeldMini(24).set_medal_id == MedalId{5}, "the medal is worn");
  TapEach(visit, {"expandButton", "expand", "done"});
  visit.Back();
}

// `before` is a copied number, so it stays put while the mini grows. Two taps on `plus` only make
// a plan, which `decide` and `button2` send: a bonus of 10 must then read 12.
void GrowOne(Visit& visit) {
  const int before = HeldMini(30).commu_bonus[0];
  visit.Tap("growButton");
  visit.Tap("mini30");
  visit.Pause(1);
  TapEach(visit, {"plus", "plus"});
  visit.See("plan");
  TapEach(visit, {"decide", "button2"});
  visit.Pause(1.5);
  visit.See("grown");
  visit.Tap("closeResult");
  visit.Expect(HeldMini(30).commu_bonus[0] == before + 2, "it has grown by two");
  visit.Back();
  visit.Back();
}

void PartWithTwo(Visit& visit) {
  const std::size_t before = DataManager::my_mini().GetAll().size();
  visit.Tap("wakareButton");
  TapEach(visit, {"bulkButton", "mini4", "mini9", "bulkDecide"});
  visit.See("farewell");
  TapEach(visit, {"sayFarewell", "button1"});
  visit.Expect(DataManager::my_mini().GetAll().size() == before - 2, "two have left");
  visit.Back();
}

// What is formed under `partyTab3` is read after the restart as party 4.
void FormAParty(Visit& visit) {
  visit.Tap("henseiButton");
  TapEach(visit, {"partyTab3", "autoButton", "form"});
  visit.See("party");
  visit.Back();
}

const Stretch minis({.name = "collection-minis"}, [](Visit& visit) {
  TapEach(visit, {"screenButton2", "viewTab1"});
  visit.See("hub");
  for (const auto errand : {LookThroughTheList, GrowOne, PartWithTwo, FormAParty}) {
    errand(visit);
    // Holds back the next errand until the hub can be used again, or its first tap could meet a
    // window that is still closing.
    visit.WaitFor("henseiButton");
  }
  // Compared before the restart, while the client still holds the results of its own errands.
  const std::string differences = BooksDisagree(visit.Server());
  visit.Expect(differences.empty(), "the books agree: " + differences);

  visit.Restart();
  visit.GoOnToHome();
  visit.Expect(DataManager::main_info().max_mission_characters == 105, "the server has kept the room");
  visit.Expect(!Holds(DataManager::my_mini_parties().GetPartyRowIds(4), kNoMini),
               "the server has kept the party");
});

/// Reads what a guide says, with a picture of each line, until a finger reaches that.
void ListenUntil(Visit& visit, const char* control) {
  // The control is tested again after the pause, since it may come free meanwhile, and a further
  // tap would then land on the finished screen. After 20 lines the loop gives up, and `WaitFor`
  // decides.
  for (int line = 0; line < 20 && !player::CanTouch(control); ++line) {
    visit.Pause(2);
    if (player::CanTouch(control)) break;
    visit.See("guide");
    player::TapAt({});
    visit.Pause();
  }
  visit.WaitFor(control);
}

const Stretch first_minis({.name = "first-minis"}, [](Visit& visit) {
  using enum KobetsuType;
  for (const KobetsuType tutorial : {MiniParty, MiniKyouka, MiniWakare}) MakeDue(tutorial);
  TapEach(visit, {"screenButton2", "viewTab1", "henseiButton"});
  ListenUntil(visit, "backButton");
  visit.Back();

  TapEach(visit, {"wakareButton", "mini25"});
  ListenUntil(visit, "backButton");
  visit.Back();
  visit.Back();

  TapEach(visit, {"growButton", "mini30"});
  // This guide wants real controls used between its lines, so its end is read from the tutorial's
  // own state. A round taps one of the three if it can, and otherwise just taps to go on.
  for (int line = 0; line < 30 && TutorialUtil::NeedKobetsuTutorial(MiniKyouka); ++line) {
    visit.Pause(2);
    visit.See("guide");
    if (!visit.TapAny({"tapCatcher", "axis1", "growthTab1"})) player::TapAt({});
  }
  for (const KobetsuType tutorial : {MiniParty, MiniKyouka, MiniWakare})
    visit.Expect(!TutorialUtil::NeedKobetsuTutorial(tutorial), "each is explained once");
});

}  // namespace
}  // namespace velumen
