/*
 * Two scripted walks through the tower's screens against the sample server: one plays with the
 * beast, the other sends a party out. Both come in by `EnterFromHome` and end in
 * `LeaveWithSoundBooks`, which compares the books before it goes home. In between, `TapOnTo`
 * carries them over whatever pages come up before the button they need.
 */
#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/testing/Player.h"
#include "game/core/requests/ApiManager.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/ui/lists/CellList.h"
#include "game/workbench/Books.h"
#include "game/workbench/NumbersAsTexts.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Accounts.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// Past help pages, rewards and notices. Gives whether a talk was among them; it is read to its end.
bool TapOnTo(Visit& visit, const char* goal) {
  bool has_talked = false;
  // The limit of 200 ends the loop if the goal never comes up; the `WaitFor` after it then has the
  // last word.
  for (int taps = 0; taps < 200 && !player::CanTouch(goal); ++taps) {
    if (player::CanTouch("talkCloseButton")) {
      // Noted before the tap below, which may close the talk.
      has_talked = true;
      visit.See("talk");
    }
    // The order counts: the first name that can be touched is tapped, so a talk goes before the
    // buttons and `touchPanel` comes last.
    constexpr const char* kOnward[] = {"talkCloseButton", "TouchButton", "next",      "closeButton",
                                       "okButton",        "button1",     "touchPanel"};
    const auto* button = std::ranges::find_if(kOnward, player::CanTouch);
    // Between two pages there may be nothing to touch; the round then only waits.
    if (button != std::end(kOnward)) player::Tap(*button);
    visit.Pause();
  }
  visit.WaitFor(goal);
  return has_talked;
}

void EnterFromHome(Visit& visit, const char* button, const char* there) {
  Post(NumbersAsTextsApi());
  visit.Tap("eventButton");
  visit.Pause(2);
  TapOnTo(visit, button);
  visit.Tap(button);
  visit.Pause(1);
  TapOnTo(visit, there);
}

void LeaveWithSoundBooks(Visit& visit) {
  const std::string disagreement = BooksDisagree(visit.Server());
  visit.Expect(disagreement.empty(), disagreement);
  visit.Tap("homeButton");
  visit.WaitFor("trainingButton");
}

void TapAll(Visit& visit, std::initializer_list<const char*> objects) {
  for (const char* object : objects) visit.Tap(object);
}

const Stretch playing({.name = "tower-beast"}, [](Visit& visit) {
  EnterFromHome(visit, "contactButton", "recoverButton");
  visit.Back();
  visit.Tap("contactButton");
  visit.Tap("beastButton");
  visit.See("poked");
  visit.Pause(3);
  visit.Tap("uiOffButton");
  visit.See("alone");
  visit.Tap("uiOnPanel");

  TapAll(visit, {"command2", "command2"});
  visit.See("answer");
  TapOnTo(visit, "recoverButton");
  TapAll(visit, {"feeding", "food0"});
  visit.See("foods");
  for (int meal = 0; meal < 3; ++meal) {
    // For the first meal `feeding` was tapped before the loop, so only later meals need this extra
    // tap.
    if (meal > 0) visit.Tap("feeding");
    visit.Tap("feeding");
    TapOnTo(visit, "recoverButton");
  }
  visit.See("full");
  // The sample account starts at trust 6 with 610 of 683, so the steps so far have to bring at
  // least 73.
  visit.Expect(DataManager::rovora_info().rovora_common.sympathy_level == 7, "the trust has risen");
  TapAll(visit,
         {"resetButton", "confirmButton", "finishButton", "recoverButton", "useButton", "confirmButton"});
  visit.See("recovered");
  visit.Tap("finishButton");

  // With a bag full of that item the next stage of trust, and its talk, is not far.
  visit.Server().EditUser(sample::Accounts::kSampleUid, [](Json& user) { user["items"].Set("14004", 99); });
  bool has_talked = false;
  // Ends with the first talk, or after 40 rounds without one, and then the check below fails.
  for (int round = 0; round < 40 && !has_talked; ++round) {
    // While the command cannot be chosen, an item is used to recover first.
    if (!player::CanTouch("command2/tag/selectButton"))
      TapAll(visit, {"recoverButton", "useButton", "confirmButton", "finishButton"});
    TapAll(visit, {"command2", "command2"});
    has_talked = TapOnTo(visit, "recoverButton");
  }
  visit.Expect(has_talked, "the beast has a talk");
  LeaveWithSoundBooks(visit);
});

const Stretch exploring({.name = "tower-explore"}, [](Visit& visit) {
  EnterFromHome(visit, "exploreTowerButton", "collectButton");
  visit.See("storeys");
  visit.Tap("collectButton");
  visit.See("back");
  visit.WaitFor("resultOkButton");
  visit.Pause(4);
  visit.See("result");
  visit.Tap("resultOkButton");
  TapOnTo(visit, "detailButton");

  visit.Tap("detailButton");
  visit.See("details");
  TapAll(visit, {"giveUpButton", "button2", "slot2/free/readyButton", "member0"});
  // Of the seven SSR at the head of the list, four belong to other slots and are refused.
  const Ref<CellList> minis = player::Find("minis")->Find<CellList>();
  // The three that are accepted make up the party.
  for (int row = 1; row <= 7; ++row) {
    player::Tap(minis->CellOf(row));
    visit.Pause();
  }
  visit.See("party");
  TapAll(visit, {"backButton", "boostButton"});
  visit.See("ready");
  visit.Tap("startButton");
  visit.See("setting-out");
  visit.WaitFor("slot2/detailButton");
  visit.Expect(DataManager::eventRovoraEventInfo().IsSlotExploring(2) == 1, "the party is out");
  // Leaves and comes back, so that the running exploration is also checked after entering again.
  visit.Back();
  visit.Tap("exploreTowerButton");
  visit.WaitFor("slot2/detailButton");
  visit.See("under-way");
  LeaveWithSoundBooks(visit);
});

}  // namespace

}  // namespace velumen
