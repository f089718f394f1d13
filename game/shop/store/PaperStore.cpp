/*
 * Plays the part of a store without taking money: a dialog stands for the payment, and the sales
 * live as a JSON array in the preferences. `Sell` writes a sale there before it reports it, and
 * `ConfirmPendingPurchase` takes it out again. What is still there at the next start is reported
 * once more by `Open`, so a sale survives a program that ends between payment and delivery.
 */
#include "game/shop/store/PaperStore.h"

#include <algorithm>

#include "engine/time/Called.h"
#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Identity.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/shop/common/ShopWords.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

constexpr char kOpenSalesKey[] = "PaperStoreOpenSales";

// Text that is missing or is no array counts as no sales. Entries without one of the three keys
// are dropped, since the readers below use them unchecked.
Json::ItemList OpenSales() {
  Json sales = Json::TryParse(Util::LoadString(kOpenSalesKey)).value_or(Json());
  if (!sales.IsArray()) return {};
  std::erase_if(sales.Items(), [](const Json& sale) {
    return !sale.Find("product_id") || !sale.Find("transaction_id") || !sale.Find("payer");
  });
  return sales.Items();
}

// This replaces the whole list, so a caller loads it, changes it and hands it back complete.
void KeepOpenSales(Json::ItemList sales) {
  Util::SaveString(kOpenSalesKey, Json(std::move(sales)).Dump());
  Util::Save();
}

void AskToPay(const ManaShopTable::Info& product, Callback<> pay) {
  ErrorWinInfo info = ErrorWinInfo::Standard();
  info.titleText = Localized("SHOP_PAPER_TITLE");
  info.WinTitleColor = WinTitleBackColor::blue;
  info.wintext = Localized("SHOP_PAPER_TEXT", WithLineBreaks(product.name), MoneyText(product.price));
  info.Button1Text = LocalizeTextDic::CANCEL_BUTTON();
  info.Button2Text = Localized("SHOP_PAPER_PAY");
  info.func2 = std::move(pay);
  info.closeFuncNo = 1;
  ErrorManager::Instance()->InstanceWindow(info);
}

}  // namespace

void PaperStore::Initialize(std::vector<StoreProduct> catalogue, StoreListener listener) {
  products = std::move(catalogue);
  heard_by = std::move(listener);
  Start(Open());
}

Task PaperStore::Open() {
  // The frame's wait lets `Initialize` return to its caller before the listener hears anything.
  co_await NextFrame();
  heard_by.initialized();
  // The loop runs over its own copy, so a listener may confirm a sale, and so rewrite the stored
  // list, while it is being told.
  for (const Json& sale : OpenSales()) {
    // Sales of another account stay stored until that account is the one playing.
    if (sale["payer"].ToText() == Util::Uid()) Report(sale);
  }
}

bool PaperStore::IsAvailable(const std::string& product_id) const {
  return std::ranges::count(products, product_id, &StoreProduct::id) > 0;
}

void PaperStore::InitiatePurchase(const std::string& product_id, const std::string& payload) {
  Start(Sell(product_id, payload));
}

// Both texts are taken by value because the task goes on after the caller's strings may be gone.
Task PaperStore::Sell(std::string product_id, std::string payer) {
  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(ParseInt(product_id));
  if (!co_await Called([&](Callback<> pay) { AskToPay(product, pay); })) {
    heard_by.failed(PurchaseFailureReason::UserCancelled, "cancelled");
    co_return;
  }
  const Json sale =
      Json::Object({{"product_id", product.id}, {"transaction_id", Util::DIDGenerate()}, {"payer", payer}});
  // The list is loaded after the dialog, not before, so changes made while it was open are not
  // overwritten.
  Json::ItemList sales = OpenSales();
  sales.push_back(sale);
  KeepOpenSales(std::move(sales));
  Report(sale);
}

void PaperStore::Report(const Json& sale) const {
  const std::string transaction = sale["transaction_id"].ToText();
  heard_by.paid(
      {sale["product_id"].ToText(), transaction, WrapReceipt("PaperStore", transaction, sale.Dump()), "TWD"});
}

void PaperStore::ConfirmPendingPurchase(const StorePurchase& purchase) {
  Json::ItemList sales = OpenSales();
  // A transaction that isn't in the list removes nothing, so confirming twice does no harm.
  std::erase_if(sales,
                [&](const Json& sale) { return sale["transaction_id"].ToText() == purchase.transaction_id; });
  KeepOpenSales(std::move(sales));
}

}  // namespace velumen
