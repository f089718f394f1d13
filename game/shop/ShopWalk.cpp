/*
 * Walks through the shops as a player would, in three stretches: a round of purchases from stones
 * to coins, two cards bought in different shops, and a payment the server refuses. Balances are
 * noted before a purchase and compared afterwards, so that goods delivered twice show up as well
 * as goods that did not come. The helpers take care of the dialogs, which appear only after an
 * answer and have to be waited for. The first two walks end on the home screen.
 */
#include "engine/values/Json.h"
#include "game/core/start/Identity.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "game/workbench/Visit.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

void AnswerShopDialog(Visit& visit, const char* button, const char* station = nullptr) {
  visit.WaitFor(button);
  if (station) visit.See(station);
  visit.Tap(button);
}

// Expects the confirmation to be open already, and leaves no dialog behind, so the next tap can go
// to the shop's page.
void PayAtThePaperStore(Visit& visit) {
  visit.Tap("okButton");
  AnswerShopDialog(visit, "button2", "store");
  AnswerShopDialog(visit, "button1", "delivered");
}

const Stretch registered({.name = "shop"}, [](Visit& visit) {
  const Stones before = Stones::Held();
  visit.Tap("stoneButton");
  visit.WaitFor("product103");
  visit.See("packs");
  visit.Tap("product103");
  PayAtThePaperStore(visit);
  visit.Tap("tab0");
  visit.See("stones");
  visit.Tap("product11");
  PayAtThePaperStore(visit);
  // Checked before the pass is bought, so that only two purchases count: the pack brings 400 paid
  // and 300 free stones, product 11 brings 750 and 150.
  visit.Expect(Stones::Held() == Stones{before.paid + 400 + 750, before.free + 300 + 150},
               "the stones have come once");
  visit.Tap("tab1");
  visit.Tap("product21");
  PayAtThePaperStore(visit);
  visit.See("pass");
  visit.Back();
  visit.Tap("termsButton");
  visit.See("terms");
  visit.Back();
  visit.Tap("historyButton");
  visit.See("history");
  visit.Back();
  visit.Back();

  const int tp = DataManager::main_info().tp;
  visit.Tap("tp");
  visit.See("remedies");
  visit.Tap("remedy6/useButton");
  visit.Tap("useOkButton");
  AnswerShopDialog(visit, "finishButton", "refilled");
  visit.Expect(DataManager::main_info().tp > tp, "TP has risen");

  visit.Tap("screenButton4");
  visit.Tap("menuShops");
  visit.WaitFor("shop1");
  visit.See("shops");
  visit.Tap("shop1");
  visit.Tap("ware1/buyButton");
  visit.Tap("chooser/plus");
  AnswerShopDialog(visit, "okButton", "count");
  AnswerShopDialog(visit, "button1", "bought");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Back();
  visit.Back();
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
});

// The presentation runs in a scene of its own, and the shop has to be reopened after it. Waiting
// for the scene first matters: before it starts there may be no guide to follow, and the second
// wait would end at once.
void BuyCard(Visit& visit, const char* button) {
  visit.Tap(button);
  visit.Tap("okButton");
  visit.WaitUntil("the card's presentation", [] { return Visit::IsIn("GachaAnimation"); });
  visit.WaitUntil("its end", [&] { return !visit.FollowGuide(); });
  AnswerShopDialog(visit, "button1", "back");
}

const Stretch bought_card({.name = "shop-card"}, [](Visit& visit) {
  // Both the server and the client get the 1200, as nothing here asks for the home data again.
  for (const int item : {15, 1001}) {
    visit.Server().EditUser(Util::Uid(), [&](Json& user) { user["items"].Set(std::to_string(item), 1200); });
    DataManager::my_item().SetItemCount(ItemID{item}, 1200);
  }
  visit.Tap("specialShopButton");
  BuyCard(visit, "ware49/buyButton");
  visit.WaitFor("ware47");
  visit.Back();

  for (const char* button : {"screenButton4", "menuShops", "shop9"}) visit.Tap(button);
  BuyCard(visit, "ware36/buyButton");
  // Seeing a ware of the same shop proves that the card led back to where it was bought. Two steps
  // back are needed here because shop 9 was entered through the list, against one for the special
  // shop.
  visit.WaitFor("ware34");
  visit.Back();
  visit.Back();
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
});

const Stretch interrupted({.name = "shop-interrupted"}, [](Visit& visit) {
  const int before = Stones::Held().paid;
  // The store's dialog is confirmed, but the game's server refuses the purchase, so the stones are
  // still owed when the visit restarts.
  visit.Server().Fail({.how = sample::Failure::Status, .path = "game/manaBuy", .code = 10040});
  visit.Tap("stoneButton");
  visit.Tap("product103");
  visit.Tap("okButton");
  visit.Tap("button2");
  visit.See("refused");
  // The first start has to deliver the owed 400, and the second shows that they do not come again.
  for (int start = 0; start < 2; ++start) {
    visit.Restart();
    visit.GoOnToHome();
    visit.Expect(Stones::Held().paid == before + 400, "the stones have come once");
  }
});

}  // namespace
}  // namespace velumen
