/*
 * Registers named states of the draw screens, so that each can be opened directly. An entry pairs
 * a name with a function that fills the DataManager records, makes the home scene or the
 * presentation scene beside the stage, and then taps its way to the state wanted. The records are
 * shared by the whole program and are filled before the scene is made, so that it finds them
 * complete when it starts.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "engine/values/Random.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/ItemShopResultCards.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/tables/shops/GachaTables.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// The draw is stored before the home scene is made, so the scene can open on it at once.
void OpenDraws(Object& stage, int gacha) {
  Service<SampleGame>().SkipFirstVisits();
  DataManager::homeScreenDisplayInfo().SetScreenGacha(GachaId{gacha});
  Instantiate("HomeScene", stage.Parent());
}

// Waits for up to 300 rounds of 0.1 s, half a minute of play, then 0.4 s more for movement to
// settle. The tap follows even if the object never came into reach.
void TapWhenThere(const char* object) {
  for (int i = 0; i < 300 && !player::CanTouch(object); ++i) Engine::Get().Play(0.1, 0.05);
  Engine::Get().Play(0.4, 0.05);
  player::Tap(object);
}

// Captures by value, because the returned function runs long after the arguments of the table
// below are gone. The names themselves are string literals and outlive it.
Showing::Open AfterTaps(int gacha, std::vector<const char*> objects) {
  return [=](Object& stage) {
    OpenDraws(stage, gacha);
    for (const char* object : objects) TapWhenThere(object);
  };
}

/// Every third card is new.
void SetDrawn(std::vector<int> cards, int gacha, int button) {
  Service<SampleGame>().LogIn();
  GachaInfo& info = DataManager::gacha_info();
  for (const int id : cards) {
    // The size is read before the card is added, so of ten cards those at 0, 3, 6 and 9 are new.
    // Swapping the two lines would shift the pattern.
    info.result_new.push_back(info.result.size() % 3 == 0);
    info.result.push_back(CardId{id});
  }
  info.result_gacha_id = GachaId{gacha};
  info.result_button_id = GachaButtonId{button};
  info.gacha_reward_count = static_cast<int>(cards.size());
  info.gacha_reward_item_id = ItemID{20000};
}

Showing::Open Result(std::vector<int> cards, int gacha, int button, bool with_slip = false) {
  return [=](Object& stage) {
    SetDrawn(cards, gacha, button);
    // Must come before the home scene is made, like the cards.
    if (with_slip)
      DataManager::gacha_info().lottery_reward.emplace(
          Json::Parse(R"({"lottery_id": 4, "lottery_box_presents": [{"type": 1, "id": 31, "count": 2}]})"));
    OpenDraws(stage, gacha);
  };
}

/// The dice choose the promotions (0 from SR, 3 by a tap, 50 none) and then the tablet's light.
Showing::Open Presentation(std::vector<int> cards, int promotion, std::vector<const char*> taps) {
  return [=](Object& stage) {
    SetDrawn(cards, 1, 11);
    Instantiate("GachaAnimationScene", stage.Parent());
    // Seeded after the scene is made, so that numbers used up in making it cannot shift those of
    // the show.
    Service<Random>().Seed(1);
    // Two cards or more leave everything to the seed; the 50 that DrawHall passes is not used.
    if (cards.size() == 1) Service<Random>().Script({promotion, 99});
    for (const char* object : taps) TapWhenThere(object);
  };
}

Showing::Open Choice(std::vector<const char*> taps) {
  return [=](Object& stage) {
    Service<SampleGame>().LogIn();
    // Five cards are on offer without any post to a server.
    DataManager::select_gacha_info().SetList(Json::Parse(R"({"card_ids": [123, 104, 193, 83, 153]})"),
                                             SelectGachaInfo::Scene::Gacha);
    Instantiate("GachaAnimationScene", stage.Parent());
    for (const char* object : taps) TapWhenThere(object);
  };
}

// Has to stay above the table: objects in one file are initialized from top to bottom, and the
// table copies these cards while it is being built.
const std::vector<int> kTen{21, 42, 71, 144, 101, 123, 62, 141, 193, 82};

// Longer lists of taps pass through the states of the shorter ones. DrawLift taps once,
// DrawCrystal also skips, DrawLine taps once more and DrawReveal twice more again, so a change
// early in the show moves the later entries too.
const Showing registered[] = {
    {"DrawTop", AfterTaps(12, {})},
    {"DrawTopSteps", AfterTaps(6, {})},
    {"DrawTopTickets", AfterTaps(3, {})},
    {"DrawList", AfterTaps(6, {"allDraws"})},
    {"DrawOdds", AfterTaps(12, {"info"})},
    {"DrawOddsSteps", AfterTaps(19, {"stepInfo"})},
    {"DrawConfirm", AfterTaps(12, {"draw2"})},
    {"DrawConfirmTicket", AfterTaps(3, {"draw0"})},
    {"DrawSelective", AfterTaps(15, {"selective"})},
    {"DrawSelectiveConfirm", AfterTaps(15, {"selective", "target"})},
    {"DrawResult", Result(kTen, 19, 191)},
    {"DrawResultOne", Result({123}, 1, 11)},
    {"DrawResultEleven", Result({21, 42, 71, 82, 101, 123, 62, 141, 193, 11, 12}, 1, 12)},
    {"DrawFortune", Result(kTen, 12, 122, /*with_slip=*/true)},
    {"DrawHall", Presentation({144, 104}, 50, {})},
    {"DrawLift", Presentation({144}, 50, {"screenButton"})},
    {"DrawCrystal", Presentation({144}, 50, {"screenButton", "skipButton"})},
    {"DrawPromotion", Presentation({144}, 0, {"screenButton", "skipButton"})},
    {"DrawPromotionByTap", Presentation({144}, 3, {"screenButton", "skipButton"})},
    {"DrawLine", Presentation({144}, 50, {"screenButton", "skipButton", "screenButton"})},
    {"DrawReveal",
     Presentation({144}, 50, {"screenButton", "skipButton", "screenButton", "screenButton", "screenButton"})},
    {"DrawEnvelope", Choice({})},
    {"DrawEnvelopeCard", Choice({"envelopeButton"})},
    {"DrawChoice", Choice({"envelopeButton", "skipCards"})},
    {"DrawBought",
     [](Object& stage) {
       Service<SampleGame>().LogIn();
       // The purchase has its own record; the gacha record is left alone here.
       DataManager::item_shop_result_cards() = ItemShopResultCards(std::vector{CardId{184}});
       Instantiate("GachaAnimationScene", stage.Parent());
     }},
};

}  // namespace

}  // namespace velumen
