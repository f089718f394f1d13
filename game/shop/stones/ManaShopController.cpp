/*
 * Opens the stone shop, runs its tabs and asks for the player's birthday when it is needed. A call
 * to `OpenManaIshiShop` posts `ManaShopInfo` first, and the answer creates the controller.
 * `ManaShopInit` then opens the product list, either at once or after `AgeVerification` has
 * succeeded. From there on `SetTab` does all the drawing, for a tapped tab as for a change in the
 * offers. Closing the list destroys the whole shop.
 */
#include "game/shop/stones/ManaShopController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/controls/Dropdown.h"
#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "engine/values/DateTime.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Analytics.h"
#include "game/core/start/Environment.h"
#include "game/core/words/Texts.h"
#include "game/data/Overlay.h"
#include "game/data/ServerClock.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/RankPackOffer.h"
#include "game/resources/language/Localized.h"
#include "game/shop/purchase/ManaShopEndpoints.h"
#include "game/shop/purchase/PurchaserManager.h"
#include "game/shop/stones/ManaShopTabs.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<ManaShopController> registered_shop;
const Registered<AgeVerification> registered_age;
const Registered<PurchaseHistory> registered_history;

void OpenManaIshiShop(ManaShopTabType tab, bool ignore_packs) {
  // Packs on offer take precedence over the tab that was asked for, unless the caller sets
  // `ignore_packs`. This is decided from the data held before the request is posted.
  if (!ignore_packs && !DataManager::mana_shop_pack_info().GetInfo().empty()) tab = ManaShopTabType::Pack;
  Post(ManaShopInfo(), {&DataManager::shared_windows(), [tab] {
                          // Two quick calls can both post before either is answered. The second
                          // answer finds the shop open and stops here, so there is no second shop
                          // and no second event.
                          if (ManaShopController::Instance()) return;
                          Instantiate<ManaShopController>(DataManager::Overlay())->ManaShopInit(tab);
                          Util::SendAppsflyerEvent(Util::AppsflyerEventName::manashop_open);
                        }});
}

// The shop hooks itself to the event, so whoever wants to open it needs only `SharedWindows` and
// not this class.
const SharedWindows::Listener opens_shop([](SharedWindows& all) {
  all.OpenManaIshiShop.Add(
      &all, [](ManaShopTabType tab, bool ignore_packs) { OpenManaIshiShop(tab, ignore_packs); });
});

// Counts up or down, with both ends included: 1 to 12 gives twelve months, and 2023 to 1900 gives
// the years with the latest first. Equal ends give one number.
std::vector<std::string> NumbersFrom(int first, int last) {
  std::vector<std::string> numbers{std::to_string(first)};
  while (first != last) numbers.push_back(std::to_string(first < last ? ++first : --first));
  return numbers;
}

void DrawHistoryRow(Object& row, const ManaBuyHistoryApi::History& entry) {
  // The row's children are found by name, so these names have to match those in the row's
  // template.
  const auto write = [&](const char* label, const std::string& text) {
    row.Child(label)->Find<Label>()->SetText(text);
  };
  write("day", entry.purchase_time.ToString("yyyy/MM/dd"));
  write("time", entry.purchase_time.ToString("HH:mm"));
  write("product", WithLineBreaks(entry.name));
  // Any free stones choose the text with both numbers, even when the paid count is 0. Paid stones
  // alone give the text with one number, and a purchase without stones the one with none.
  write("stones", entry.free_mana != 0
                      ? Localized("HOME_MANA_SHOP_HISTORY_TEXT_DETAIL_2", entry.charge_mana, entry.free_mana)
                  : entry.charge_mana != 0
                      ? Localized("HOME_MANA_SHOP_HISTORY_TEXT_DETAIL_1", entry.charge_mana)
                      : Localized("HOME_MANA_SHOP_HISTORY_TEXT_DETAIL_0"));
}

}  // namespace

void ManaShopController::ManaShopInit(ManaShopTabType tab) {
  PurchaserManager::Instance()->open_shop = &Node();
  PurchaserManager::Instance()->InitPurcharser();
  // `PaidConfirmation::Purchase` fires this after failures too, so that offers which have run out
  // are drawn again.
  Service<ManaShopEvents>().OnOffersChanged.Add(this, &ManaShopController::Refill);
  if (DataManager::main_info().purchase_birthdate) return OpenProductList(tab);
  // The list stays hidden until the birthday is known.
  ProductList->Node().SetActive(false);
  Instantiate<AgeVerification>(&Node())->Init({this, [this, tab] { OpenProductList(tab); }},
                                              {this, [this] {
                                                 // This runs however the window closes. An active
                                                 // list means that the birthday was accepted, since
                                                 // `on_verified` has opened it by then; otherwise the
                                                 // player gave up, and the shop goes too.
                                                 if (!ProductList->Node().IsActive()) Node().Destroy();
                                               }});
}

void ManaShopController::OpenProductList(ManaShopTabType tab) {
  ProductList->Open();
  SetTab(tab);
}

void ManaShopController::SetTab(ManaShopTabType tab) {
  // `Refill` passes `NotChange` to redraw the page that is already open.
  if (tab != ManaShopTabType::NotChange) currentTabType = tab;
  // Whoever buys the last of them stays on their page, without its button.
  tabButton[ToInt(ManaShopTabType::Special)]->Node().SetActive(
      DataManager::mana_shop_table().HasManaInfoByProductType(ManaShopProductType::Special));
  // Buttons and pages are matched by position, and that position is the value of
  // `ManaShopTabType`. A new tab needs its button, its page and its enum value in the same place.
  // Pages that aren't current are told so, which hides them.
  for (int slot = 0; slot < std::ssize(pages); ++slot) {
    tabButton[slot]->SetTab(slot == ToInt(currentTabType));
    pages[slot]->ManaShopUpdate(slot == ToInt(currentTabType));
  }
  const Stones held = Stones::Held();
  YushoManaText->SetText(Localized("HOME_MANA_SHOP_MANA_TEXT", Util::Get3DigitSring(held.paid)));
  MushoManaText->SetText(Localized("HOME_MANA_SHOP_MANA_TEXT", Util::Get3DigitSring(held.free)));
}

void ManaShopController::ProductListCloseButton() {
  // From any other screen, home sees to its banner when it opens again.
  if (const Ref<HomeSceneController> home = HomeSceneController::Instance();
      home && home->home_screen->Node().IsActive())
    home->home_screen->rank_pack->RankPackBanner();
  // The node is destroyed only when the list reports that it has closed, not at once.
  ProductList->Close({this, [this] { Node().Destroy(); }});
}

void ManaShopController::VariousTermsButton() { OpenShopPage("oshirase/important_matter"); }

void ManaShopController::PurchaseHistoryButton() { Instantiate<PurchaseHistory>(&Node())->OpenAndAsk(); }

void ManaShopController::RefreshButton() {
  // Despite `SUCCESS` in the keys, these texts ask the question: `Refresh` runs only after the
  // player agrees.
  AskOkCancel(Localized("HOME_MANA_SHOP_REFRESH_SUCCESS_TEXT"),
              {PurchaserManager::Instance(), &PurchaserManager::Refresh}, {},
              Localized("HOME_MANA_SHOP_REFRESH_SUCCESS_TITLE"));
}

void ManaShopController::OnPause(bool paused) {
  // The top-up banner sends the player out to a browser, so a return to the game is the moment to
  // ask the server for news.
  if (!paused && Util::IsTopup()) Post(MyCardUpdateAPI());
}

void AgeVerification::Init(Callback<> verified, Callback<> closed) {
  on_verified = std::move(verified);
  const DateTime now = DataManager::GetAcutalServerTime();
  // The years start with last year, so the current one can't be chosen.
  yearDropdown->SetOptions(NumbersFrom(now.Year() - 1, 1900));
  monthDropdown->SetOptions(NumbersFrom(1, 12));
  monthDropdown->SetValue(now.Month() - 1);
  // Has to follow the year and the month, which it reads, and come before the day is set. On 29
  // February 2024 the year starts at 2023, so the list has 28 days and the day is held to the
  // 28th, at position 27.
  ChangeDayWithMonth();
  dayDropdown->SetValue(std::min<int>(now.Day(), dayDropdown->Options().size()) - 1);
  // The listeners are added after the starting values, so setting those doesn't rebuild the days.
  yearDropdown->OnChanged.Add(this, [this] { ChangeDayWithMonth(); });
  monthDropdown->OnChanged.Add(this, [this] { ChangeDayWithMonth(); });
  FitToBody();
  Present(std::move(closed));
}

void AgeVerification::ChangeDayWithMonth() {
  // The month's position counts from 0, hence the 1 added. The year is read from its caption
  // because its list runs backwards and position says nothing directly.
  dayDropdown->SetOptions(
      NumbersFrom(1, DateTime::DaysInMonth(ParseInt(yearDropdown->Caption()), monthDropdown->Value() + 1)));
}

void AgeVerification::AgeVerificationOKButton() {
  const int year = ParseInt(yearDropdown->Caption()), month = monthDropdown->Value() + 1,
            day = dayDropdown->Value() + 1;
  // Copies the three numbers, so what is sent is exactly what the player was asked to confirm. In
  // the answer `on_verified` has to run before `Dismiss`, because `ManaShopInit` tells success
  // from giving up by whether the list is open.
  const auto send = [=, this] {
    Post(ProfileUpdateApi(year, month, day), {this, [this] {
                                                on_verified();
                                                Dismiss();
                                              }});
  };
  AskOkCancel(Localized("HOME_MANA_SHOP_AGE_VERIFY_CONFIRM_TEXT", year, month, day), {this, send});
}

void PurchaseHistory::OpenAndAsk() {
  // The window appears at once, and its rows follow when the server answers.
  Present();
  Post(ManaBuyHistoryApi(),
       {this, [this](const ManaBuyHistoryApi& api) { list->Show<Object>(api.history, &DrawHistoryRow); }});
}

}  // namespace velumen
