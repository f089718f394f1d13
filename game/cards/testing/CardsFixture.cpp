/*
 * Gives tests a logged-in player, taps and holds on cards, and three card windows to open. Each
 * `Open…` method prepares the shared party data for its mode, then creates, initialises and opens
 * the window and lets time pass. All three count into `closings`, so a test can tell that its
 * window has closed.
 */
#include "game/cards/testing/CardsFixture.h"

#include "engine/values/Strings.h"
#include "game/cards/farewell/PartnerWakareWindow.h"
#include "game/cards/growth/SelectGrowTargetCardWindow.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/cards/list/PartnerIchiranWindow.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"

namespace velumen {
namespace {

// Names that are not "card" and a number are left alone, so buttons can stand in the same list of
// taps. A card name needs a "cards" object on the screen.
void ScrollToCard(std::string_view name) {
  const std::optional<int> row_id = name.starts_with("card") ? TryParseInt(name.substr(4)) : std::nullopt;
  if (!row_id) return;
  if (const auto list = player::Find("cards")->FindAbove<IkuseiCardListView>()) list->BringIntoView(*row_id);
}

}  // namespace

CardsFixture::CardsFixture() {
  LogIn();
  // Comes after the login, as it works on the account that this brings.
  game.SkipFirstVisits();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare);
  DataManager::my_card_last_check_level().Load();
}

void CardsFixture::TapEach(std::initializer_list<std::string_view> names) {
  for (const std::string_view name : names) {
    ScrollToCard(name);
    player::Tap(name);
    Play(0.5);
  }
}

void CardsFixture::HoldCard(int row_id) {
  const std::string name = "card" + std::to_string(row_id);
  // A hold, like a tap, goes to what is in view, so the card is brought there first.
  ScrollToCard(name);
  player::Hold(name, 1.2);
  Play(0.5);
}

int CardsFixture::Held(int item_id) { return DataManager::my_item().GetitemCount(ItemID{item_id}); }

void CardsFixture::Refuse(std::string path) {
  server.Fail({.how = Failure::Status, .path = std::move(path), .code = 10015});
  UseEmptyScenes();
}

void CardsFixture::OpenInventory() {
  // Sets the mode before the window exists; the other two openers keep the same order.
  IkuData().InitPartyIchiran();
  const auto window = Instantiate<PartnerIchiranWindow>(scene);
  window->Init({this, [this] { ++closings; }});
  window->Open();
  Play(0.5);
}

void CardsFixture::OpenFarewell() {
  IkuData().InitPartyWakare();
  const auto window = Instantiate<PartnerWakareWindow>(scene);
  window->Init({this, [this] { ++closings; }});
  window->Open();
  Play(0.5);
}

void CardsFixture::OpenGrowth() {
  IkuData().InitPartyGrowView();
  const auto window = Instantiate<SelectGrowTargetCardWindow>(scene);
  window->Init({this, [this] { ++closings; }}, scene);
  window->Open();
  Play(0.5);
}

}  // namespace velumen
