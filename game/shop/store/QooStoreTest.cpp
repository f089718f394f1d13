/*
 * Tests the QooApp store against a scripted bridge that answers within the call, so a test can
 * check the outcome on the next line without waiting. A test puts the store's next answer into
 * `next`, and reads the effects from `paid`, `failure` and the bridge's `consumed`.
 */
#include <memory>

#include "engine/storage/Encodings.h"
#include "engine/values/Json.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/shop/store/QooStore.h"
#include "game/shop/store/Store.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

struct ScriptedBridge : QooBridge {
  static std::string Wrapped(std::string_view data) {
    return Json::Object({{"data", ToBase64(data)}}).Dump();
  }

  void Initialize(Hear success, Hear) override { success(""); }
  void Login(Hear success, Hear) override { success(""); }
  // Just "one" is offered, so product "2" of the fixture's catalogue, known to the store as "two",
  // drops out.
  void QueryProducts(Hear success, Hear) override { success(Wrapped(R"([{"product_id": "one"}])")); }
  void Purchase(const std::string&, const std::string&, const std::string&, Hear complete, Hear,
                Callback<>) override {
    complete(Wrapped(next));
  }
  void Consume(const std::string& id, const std::string& token, Hear success, Hear) override {
    // Calls are written one after the other as "id:token ", so both their order and their number
    // can be compared.
    consumed += id + ":" + token + " ";
    success("");
  }
  void RestorePurchases(Hear success, Hear) override { success(Wrapped(next)); }

  std::string next, consumed;
};

class QooStoreTest : public GameFixture {
 protected:
  // The members below are initialized before this body runs, and `bridge` must stay declared ahead
  // of `store`, which is built from it.
  QooStoreTest() {
    store->Initialize(
        {{"1", {{QooStore::Name, "one"}}}, {"2", {{QooStore::Name, "two"}}}},
        {.paid = {this, [this](const StorePurchase& purchase) { paid.push_back(purchase); }},
         .failed = {this, [this](PurchaseFailureReason, const std::string& why) { failure = why; }}});
  }

  std::shared_ptr<ScriptedBridge> bridge = std::make_shared<ScriptedBridge>();
  Ref<QooStore> store = scene->Add<QooStore>(bridge);
  std::vector<StorePurchase> paid;
  std::string failure;
};

TEST_F(QooStoreTest, SellsWhatItKnowsAndConsumesWhenConfirmed) {
  EXPECT_FALSE(store->IsAvailable("2"));
  bridge->next = R"({"status": "refunded"})";
  store->InitiatePurchase("1", "me");
  EXPECT_TRUE(failure.ends_with("Refunded"));
  bridge->next = R"({"status": "success", "purchase_id": "p", "token": "t"})";
  store->InitiatePurchase("1", "me");
  ASSERT_EQ(paid.size(), 1u);
  // Payment by itself consumes nothing; that waits for the confirmation.
  EXPECT_EQ(bridge->consumed, "");
  store->ConfirmPendingPurchase(paid[0]);
  EXPECT_EQ(bridge->consumed, "p:t ");
}

TEST_F(QooStoreTest, RestoresOnlyThePlayersOwn) {
  bridge->next = R"([{"status": "success", "purchase_id": "a", "token": "1", "developerPayload": "me,5"},
                     {"status": "refunded", "purchase_id": "b", "token": "2", "developerPayload": "you,6"}])";
  // "you" owns just the refunded "b", so nothing is posted for that player. "me" owns the paid
  // "a", and finishing consumes it with the token "1" from the answer.
  for (const char* player : {"you", "me"})
    store->RestorePurchase({this, [](const std::string&, Callback<> finish) { finish(); }}, player);
  EXPECT_EQ(bridge->consumed, "a:1 ");
}

}  // namespace
}  // namespace velumen
