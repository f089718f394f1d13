#include "game/data/player/PlayerMainInfo.h"
#include "game/shop/common/Stones.h"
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
  visit.Tap("icon4");
  visit.WaitFor("shop1");
  visit.See("shops");
  visit.Tap("shop1");
  visit.Tap("ware1/buyButton");
  visit.Tap("chooser/plus");
  AnswerShopDialog(visit, "okButton", "how many");
  AnswerShopDialog(visit, "button1", "bought");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Back();
  visit.Back();
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
});

}  // namespace
}  // namespace velumen
