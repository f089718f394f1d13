/*
 * Loads an event's screens and moves between its top, rewards, box gacha and bingo. Load fetches
 * the pictures and music, prepares the top and asks for it through ChangeScreen. Each later move
 * takes the same way: ChangeScreen starts Switch, which fades out the old screen, runs the
 * caller's callback to fill the new one, and fades that in. actualScreenId and switching decide
 * together whether a request is accepted.
 */
#include "game/event/screen/EventController.h"

#include "engine/draw/Fades.h"
#include "engine/time/Called.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/event/bingo/EventBingoController.h"
#include "game/event/bingo/rules/EventBingoInfo.h"
#include "game/event/box/EventBoxGachaController.h"
#include "game/event/rewards/EventRankingAndRewardController.h"
#include "game/event/screen/EventTopController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

const Registered<EventController> registered;

}  // namespace

void EventController::InitEventController() { Start(Load()); }

Routine EventController::Load() {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  const std::string music = Util::Named("event_bgm_", DataManager::event_info_list().GetReplayEventId());
  // If either load fails, the routine ends and no screen is shown.
  if (!co_await Called([&](Callback<> loaded) {
        resources->LoadSpritesbyList(eventTopController->GetLoadFileNames(), loaded);
      }))
    co_return;
  if (!co_await Called([&](Callback<> loaded) { resources->LoadObjectbyList({music}, loaded); })) co_return;
  if (DataManager::event_info_list().IsEvent()) AudioManager::Instance()->PlayBgm(music);
  eventTopController->InitEventTop();
  ChangeScreen(SubScreen::Top);
}

Ref<CanvasGroup> EventController::CanvasOf(SubScreen screen) const {
  const Object* const nodes[] = {&eventTopController->Node(), &rankingAndRewardController->Node(),
                                 &eventBoxGachaController->Node(), &eventBingoController->Node()};
  // The nodes follow the order of SubScreen without None, so BoxGacha, which is 3, finds index 2.
  // None would give -1 and must not be passed.
  return nodes[static_cast<int>(screen) - 1]->Find<CanvasGroup>();
}

void EventController::ChangeScreen(SubScreen screen, Callback<> between) {
  // A request made during a switch is dropped together with its callback; it is not queued.
  if (screen != actualScreenId && switching.IsOver()) switching = Start(Switch(screen, std::move(between)));
}

Routine EventController::Switch(SubScreen screen, Callback<> between) {
  constexpr float kFadeTime = 0.2f;
  // Held until the routine ends, so touches stay blocked through both fades.
  const TouchBlock dontTouchCurtain;
  if (actualScreenId != SubScreen::None) {
    co_await FadeTo(CanvasOf(actualScreenId), 0, kFadeTime);
    CanvasOf(actualScreenId)->Node().SetActive(false);
  }
  const Ref<CanvasGroup> next = CanvasOf(screen);
  next->Node().SetActive(true);
  // Runs with the new screen already active but before it fades in, so its content is set up by
  // then.
  between();
  // The flag is read and cleared in one step, so it skips the fade for a single switch only.
  if (std::exchange(DataManager::homeScreenDisplayInfo().continuous_battle_select_open, false)) {
    next->SetAlpha(1);
  } else {
    co_await FadeTo(next, 1, kFadeTime);
  }
  // Set last, because the fade-out above still needs the old screen's id.
  actualScreenId = screen;
}

void EventController::BackToTop() {
  ChangeScreen(SubScreen::Top, {eventTopController, [this] { eventTopController->Refresh(); }});
}

void EventController::OpenRankingOrReward(RankingOrReward tab) {
  ChangeScreen(SubScreen::RankingAndReward,
               {this, [this, tab] { rankingAndRewardController->InitEventRankingAndReward(tab); }});
}

void EventController::OpenBoxGacha() {
  ChangeScreen(SubScreen::BoxGacha, {this, [this] { eventBoxGachaController->InitEventBoxGacha(); }});
}

void EventController::OpenBingo() {
  // The screen changes only in the callback of the request, so the bingo is set up after the
  // card's data has been asked for.
  Post(EventBingoInfoAPI(),
       {this, [this] {
          ChangeScreen(SubScreen::Bingo,
                       {this, [this] { eventBingoController->Init(eventTopController->GetBg()); }});
        }});
}

}  // namespace velumen
