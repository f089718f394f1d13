/*
 * Walks through the draws as a player would, from home and back, and checks at the end of each
 * part what the account holds. The guide taps through the presentation wherever a walk has no wish
 * of its own, while the stretches do the choosing, the pictures and the checks. Counts build on
 * each other within a stretch, so a step that is added or removed may change the numbers expected
 * further down.
 */
#include <algorithm>

#include "engine/testing/Player.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/Stones.h"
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
    // True throughout the scene, even when nothing could be tapped. A walk that waits for the
    // guide to fall idle thus keeps waiting while an animation plays.
    return true;
  }
  return TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha && visit.TapAny({"draw0"});
});

void WatchToTheResult(Visit& visit) {
  visit.WaitUntil("the presentation", [] { return Visit::IsIn("GachaAnimation"); });
  // Compared as soon as the show has begun, when the draw is already paid.
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree: " + BooksDisagree(visit.Server()));
  // The guide is asked first on every round, for asking is what makes it tap; home counts only
  // when it has nothing left to do.
  visit.WaitUntil("home", [&] { return !visit.FollowGuide() && Visit::IsIn("Home"); });
}

void ChooseDraw(Visit& visit, const char* object) {
  visit.WaitUntil(object, [&] {
    // Looked for before each tap, so a draw that is already in front is not paged away.
    if (player::CanTouch(object)) return true;
    visit.Tap("arrow1");
    return false;
  });
}

const Stretch registered({.name = "draw"}, [](Visit& visit) {
  // The base of both counts below: 10 more after the first draw, 11 after the chosen card.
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
  // The slip lies over the result and has to be closed before the button beneath can be reached.
  visit.WaitFor("OmikujiResultWindow/windowObject");
  visit.See("fortune");
  visit.Tap("okButton");
  visit.WaitFor("again");
  visit.See("result");
  visit.Expect(DataManager::my_card().GetCardCount() == cards + 10, "ten cards have come");
  visit.Tap("okButton");

  ChooseDraw(visit, "selective");
  // The draw with the choice lies one arrow beyond the selective one.
  visit.Tap("arrow1");
  visit.Tap("draw0");
  visit.Tap("okButton");
  // Tapped here and not left to the guide, which would go on to take the first offer before the
  // picture.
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

const Stretch into_the_shops({.name = "draw-shops"}, [](Visit& visit) {
  // Set at the server and in the game alike, so that the two agree. The 20 stones are too few for
  // ten cards, which leads to the shop.
  for (const auto& [item, count] : {std::pair{2, 0}, {3, 20}, {20000, 25}}) {
    visit.Server().EditUser(Util::Uid(), [&](Json& user) { user["items"].Set(std::to_string(item), count); });
    DataManager::my_item().SetItemCount(ItemID{item}, count);
  }
  visit.Tap("screenButton3");
  visit.Tap("arrow1");
  visit.Tap("info");
  visit.WaitFor("webView");
  visit.Back();

  visit.Tap("draw2");
  visit.See("short");
  visit.Tap("okButton");
  visit.WaitFor("tab0");
  visit.See("stones");
  for (const char* button : {"tab0", "product11", "okButton", "button2", "button1"}) visit.Tap(button);
  visit.Back();
  // The same button as before the purchase; this time the dialog finds enough.
  visit.Tap("draw2");
  visit.See("enough");
  visit.Tap("okButton");
  WatchToTheResult(visit);
  visit.WaitFor("OmikujiResultWindow/windowObject");
  visit.Tap("okButton");
  visit.WaitFor("again");
  visit.Tap("okButton");

  visit.Tap("exchange");
  visit.WaitFor("ware46");
  visit.See("exchange");
  for (const char* button : {"ware46/buyButton", "okButton", "button1"}) visit.Tap(button);
  // 5 remain: the draw has added 10 to the 25, and the ware has cost 30.
  visit.Expect(DataManager::my_item().GetitemCount(ItemID{20000}) == 25 + 10 - 30, "the bonus has paid");
  visit.Back();
  visit.Tap("shop1");
  visit.WaitFor("ware1/buyButton");
  visit.See("another-shop");
  visit.Back();
  visit.Back();
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
});

const Stretch broken_off({.name = "draw-interrupted"}, [](Visit& visit) {
  const int cards = DataManager::my_card().GetCardCount(), stones = Stones::Held().Total();
  visit.Tap("screenButton3");
  visit.Tap("draw1");
  // Errors are expected only until the lost draw has been dealt with; from then on they count
  // again.
  visit.minds_errors = false;
  visit.Server().Fail({.how = sample::Failure::BreakOff, .path = "game/gachaRoll"});
  visit.Tap("okButton");
  visit.See("lost");
  visit.Tap("button1");
  visit.minds_errors = true;
  visit.WaitFor("draw1");
  // One card more and 30 stones fewer: the draw was carried out although its answer never came,
  // and it was not repeated.
  visit.Expect(DataManager::my_card().GetCardCount() == cards + 1 && Stones::Held().Total() == stones - 30,
               "the lost draw was paid and given once");

  ChooseDraw(visit, "selective");
  for (const char* button : {"arrow1", "draw0", "okButton"}) visit.Tap(button);
  visit.WaitFor("envelopeButton");
  // Leaves the game with the roll paid and no card picked; the offer has to come back after the
  // start.
  visit.Restart();
  visit.Tap("startButton");
  visit.WaitFor("offer1");
  visit.Pause(1.5);
  visit.See("resumed");
  visit.Tap("offer1");
  visit.See("question");
  visit.Tap("okButton");
  // The result is looked for first, so that the guide does not tap it away before the picture.
  visit.WaitUntil("the kept card", [&] { return player::CanTouch("choice/result") || !visit.FollowGuide(); });
  visit.Pause(1);
  visit.See("kept");
  visit.GoOnToHome();
  visit.Expect(DataManager::my_card().GetCardCount() == cards + 2, "the chosen card has come");
});

const Stretch first_broken_off(
    {.name = "draw-first-interrupted", .start = Stretch::Start::NewDevice}, [](Visit& visit) {
      // Each round tries the guide first, then the buttons that are known on the way, and last a
      // tap on the bare screen, so that scenes without a button move on too.
      const auto go_until = [&](const char* what, const std::function<bool()>& is_there) {
        visit.WaitUntil(what, [&] {
          if (is_there()) return true;
          if (!visit.FollowGuide() &&
              !visit.TapAny({"button2", "button1", "okButton", "titleButton", "next", "startButton"}))
            player::TapAt({});
          return false;
        });
      };
      visit.Launch();
      visit.Register();
      go_until("the presentation", [] { return Visit::IsIn("GachaAnimation"); });
      // Copied before the restart, to be compared with the server at the end.
      const std::vector<CardId> drawn = DataManager::gacha_info().result;
      visit.Restart();
      go_until("the result", [] { return player::CanTouch("again"); });
      visit.See("result");
      visit.Tap("okButton");
      visit.Tap("button2");
      // Breaks off right after the cards were confirmed, when a repeated post could give them
      // twice.
      visit.Restart();
      // At least the film and not exactly it, as the walk may already be further on.
      go_until("the film", [] { return TutorialUtil::TutorialValue() >= TutorialUtil::flag_movie; });
      const Json kept = visit.Server().UserOf(Util::Uid())["character_cards"]["cards"];
      // Length and order must match as well, so a card kept twice fails here.
      visit.Expect(std::ranges::equal(drawn, kept.Items(), {}, {},
                                      [](const Json& card) { return card.Get<CardId>("card_id"); }),
                   "the ten cards are kept, once");
    });

}  // namespace

}  // namespace velumen
