/*
 * Sets up scenes of the anniversary shows, the reward window and the gift selection, stopped at
 * chosen moments. For a show, `EditionAfter` puts a sample offer into `DataManager`, instantiates
 * the controller by name and then works through taps and stretches of play time. That order
 * counts, because the doors and book controllers copy their offer into a const member while they
 * are constructed. The last two showings build a window directly and start its task themselves.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/data/ServerClock.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"
#include "game/loginbonus/selection/LoginBonusSecondPartComplete.h"
#include "game/resources/language/Localized.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// A button, if any, and the seconds after it.
using ShowSteps = std::vector<std::pair<const char*, double>>;

/// That edition on that of its six days.
Showing::Open EditionAfter(const char* name, int day, ShowSteps steps) {
  // Captured by copy, since the lambda runs after this function has returned and its parameters
  // are gone.
  return [=](Object& stage) {
    Service<SampleGame>().LogIn();
    Service<SampleGame>().SkipFirstVisits();
    Json offer = Json::Parse(R"({"skip_flag": false, "char_ids": [293, 297, 304], "box_presents": [
        {"item": {"type": 1, "id": 2, "count": 100}}, {"item": {"type": 1, "id": 31, "count": 1}}]})");
    const DateTime today = DataManager::GetAcutalServerTime().Date();
    offer.Set("login_day", day);
    // The dates are laid around today so that today is the given day of six. For day 2 the offer
    // began yesterday and ends one second before midnight five days from now.
    offer.Set("start_time", today.AddDays(1 - day).ToString());
    offer.Set("end_time", today.AddDays(7 - day).AddSeconds(-1).ToString());
    DataManager::login_offers() = {AnniversaryLoginBonusInfo(offer), Anniv2ndLoginBonusInfo(offer),
                                   AnnivDayLoginBonusInfo(offer), AnnivDayLoginBonusInfo(offer)};
    Instantiate<AnniversaryShow>(name, &stage)->Init({});
    for (const auto& [button, seconds] : steps) {
      // A null button just lets time pass, which is how an opening is played before the first tap.
      if (button) player::Tap(button);
      Engine::Get().Play(seconds, 1.0 / 20);
    }
  };
}

constexpr char kRace[] = "AnniversaryLoginBonusController", kDoors[] = "Anniv2ndLoginBonusController",
               kBook[] = "Anniv3rdLoginBonusController", kSea[] = "Anniv4thLoginBonusController";

const Showing race("Anniversary1", EditionAfter(kRace, 2, {{nullptr, 7}, {"runner1", 0.2}}));
// The doors begin to knock after 2 + 3.5 + 1 + 1 = 7.5 seconds, so 9.5 finds them waiting for a
// tap.
const Showing doors("Anniversary2", EditionAfter(kDoors, 4, {{nullptr, 9.5}}));
const Showing five_doors("Anniversary2North", EditionAfter(kDoors, 5, {{nullptr, 9.5}}));
const Showing parade("Anniversary2Parade", EditionAfter(kDoors, 6, {{nullptr, 3}, {"tapButton", 4.5}}));
const Showing shut_book("Anniversary3Start", EditionAfter(kBook, 3, {{nullptr, 2}}));
// The first tap opens the book, which takes 0.82 + 1.68 = 2.5 seconds, so the second tap after 3
// seconds turns a page. The wizard comes out a second later and is still there at 2.5.
const Showing book("Anniversary3",
                   EditionAfter(kBook, 3, {{nullptr, 2}, {"tapButton", 3}, {"tapButton", 2.5}}));
const Showing dive("Anniversary4Dive", EditionAfter(kSea, 2, {{nullptr, 2}, {"tapButton", 4}}));
const Showing sea("Anniversary4", EditionAfter(kSea, 6, {{nullptr, 2}, {"tapButton", 40}}));
const Showing sea_rewards("Anniversary4Rewards", EditionAfter(kSea, 1, {{nullptr, 2}, {"skipButton", 1}}));

const Showing gifts("AnniversaryGifts", [](Object& stage) {
  Service<SampleGame>().LogIn();
  std::vector<RewardGroup> rewards;
  std::string text;
  for (const int item : {2, 31, 5, 7, 11}) {
    // One group for each item, so the window gets five separate rewards, while their names share
    // one text with a line for each.
    rewards.push_back({{{RewardType::item, item, 1}}});
    text += rewards.back().info[0].GetName() + "\n";
  }
  const auto window = Instantiate<AnniversaryRewardWindow>(&stage);
  window->Start(window->Show(
      {rewards, Localized("LOGIN_BONUS_CHOSEN_BOOK", 1), text + Localized("RECEIVE_PRESENT_MESSAGE")}));
  Engine::Get().Play(3, 1.0 / 20);
});

const Showing selection("AnniversarySelection", [](Object& stage) {
  Service<SampleGame>().LogIn();
  const auto screen = Instantiate<LoginBonusSecondPartComplete>(&stage);
  screen->Start(screen->PlayAnimation({.EndTime = DateTime(2027, 11, 21, 23, 59)}));
});

}  // namespace
}  // namespace velumen
