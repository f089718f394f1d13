/*
 * Decides which minigame is offered on the title, and opens it either through a door or by force.
 * The server's status and clock pick one row of kOffers, and that row supplies the door, the
 * sounds, the played mark and the game to create. CheckShowAf puts up the door whose click leads
 * to ShowMiniGame, while ForceAfMiniGame tells whether the game is due without a click. The title
 * calls have to be loaded, as LoadAfResources does, before PlayRandomAfVoice can play one.
 */
#include "game/aprilfool/entry/AfTitleSceneController.h"

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/aprilfool/kit/AfMiniGameControllerBase.h"
#include "game/aprilfool/kit/AfProps.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/home/TitleInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<AfTitleSceneController> registered;

enum AfStatus { kAprilFoolDay = 1, kEvent = 2, kReplay = 3 };

struct Offer {
  const char* game;
  std::string_view played_key;
  const char* door;
  const char* name;
  std::string_view door_se = {};
  std::string_view title_call = {};  ///< with a wizard's number behind it
};

/// By `AfYear`.
constexpr Offer kOffers[] = {
    {"Aprilfool2020Manager", PPKeys::AF2020_PLAYED, "door_east", "APRIL_2020_TITLE"},
    {"AfMiniGameController", PPKeys::AF2021_PLAYED, "door_central", "APRIL_2021_TITLE"},
    {"Af2022MiniGameController", PPKeys::AF2022_PLAYED, "door_west", "APRIL_2022_TITLE",
     "af_minigame_3rd_door_tap_se", "title_call_af_3rd_"},
    {"Af2023MiniGameController", PPKeys::AF2023_PLAYED, "door_south", "APRIL_2023_TITLE",
     "af_minigame_4th_door_tap_se", "title_call_af_4th_"},
};

/// A game that could not be prepared is still unplayed. Forced at every login it would keep the player out.
struct OpenedSinceStart {
  bool yes = false;
};

int Status() { return DataManager::title_info().af_status; }
// The rows of kOffers must stay in the order of AfYear, as the value is used as an index.
const Offer& TodaysOffer() { return kOffers[static_cast<int>(AfTitleSceneController::GetAfYear())]; }
bool OncePlayedMiniGame() { return Util::LoadInt(TodaysOffer().played_key) == 1; }
// The end time itself already counts as over.
bool IsOver() { return DataManager::title_info().af_game_end_time <= DataManager::GetAcutalServerTime(); }

}  // namespace

AfTitleSceneController::AfYear AfTitleSceneController::GetAfYear() {
  if (Status() == kReplay) return AfYear::Y20;
  const int year = DataManager::GetAcutalServerTime().Year() - 2020;
  // In an event 2021 gives 1 and so Y21, while 2023 gives 3 and falls to Y23, as does a status
  // other than kEvent and kReplay.
  return Status() == kEvent && year >= 0 && year <= 2 ? AfYear{year} : AfYear::Y23;
}

void AfTitleSceneController::LoadAfResources(Callback<> loaded) {
  const Offer& offer = TodaysOffer();
  // `loaded` is called at once when there is nothing to load, so that the caller goes on in either
  // case.
  if (!TutorialUtil::TutorialEnd() || offer.title_call.empty()) return loaded();
  std::vector<std::string> names = AfForEachWizard(offer.title_call);
  names.emplace_back(offer.door_se);
  ResourceManager::Instance()->LoadObjectbyList(names, std::move(loaded));
}

void AfTitleSceneController::CheckShowAf(Object& canvas, Object&) {
  DataManager::login_offers().april_game_waits = false;
  // On the day itself the door waits for the first play; until then ForceAfMiniGame answers for
  // the game.
  const bool is_due =
      Status() == kEvent || Status() == kReplay || (Status() == kAprilFoolDay && OncePlayedMiniGame());
  // A door from an earlier call is kept, so calling this again adds no second one.
  if (door || !is_due || !TutorialUtil::TutorialEnd()) return;
  // Not among the title's pictures: its start button lies over those.
  door = Instantiate("AfDoor", &Node());
  const Ref<QxButton> button = door->FindBelow<QxButton>();
  button->TargetImage()->SetSprite(TodaysOffer().door);
  button->OnClick.Add(this, [this, canvas = Ref<Object>(&canvas)] { ShowMiniGame(*canvas); });
  door->FindBelow<Label>()->SetKey(TodaysOffer().name);
}

bool AfTitleSceneController::PlayRandomAfVoice() {
  if (TodaysOffer().title_call.empty()) return false;
  const std::vector<std::string> calls = AfForEachWizard(TodaysOffer().title_call);
  const std::string& call = Service<Random>().Pick(calls);
  // A voice that is not loaded is given up rather than waited for, and the caller gets false.
  if (!ResourceManager::Instance()->GetObjectDirect(call)) return false;
  AudioManager::Instance()->PlayVoice(call);
  return true;
}

bool AfTitleSceneController::ForceAfMiniGame() const {
  return Status() == kAprilFoolDay && !OncePlayedMiniGame() && TutorialUtil::TutorialEnd() && !IsOver() &&
         !Service<OpenedSinceStart>().yes;
}

void AfTitleSceneController::ShowMiniGame(Object& canvas) {
  if (game) return;
  const Offer& offer = TodaysOffer();
  if (!offer.door_se.empty()) AfPlaySe(std::string(offer.door_se));
  // Asked at the click, because CheckShowAf puts up the door without looking at the end time.
  if (IsOver()) return AfShowEventEnd();
  // The game's requests would be held back for it, and the way from the download leads home.
  if (ResourceManager::Instance()->CheckNextReservationDate()) {
    DataManager::login_offers().april_game_waits = true;
    return ErrorManager::Instance()->OpenDownloadWin();
  }
  // Set before the game is created, so ForceAfMiniGame gives false from here on whatever becomes
  // of the game.
  Service<OpenedSinceStart>().yes = true;
  game = Instantiate<AfMiniGameControllerBase>(offer.game, &canvas);
  game->Node().SetSiblingIndex(tapEffectController->SiblingIndex());
  // Given before Init, so that it is in place when the game first wants to switch the tap effect.
  game->SetCallBack({this, [this](bool on) { tapEffectController->SetActive(on); }});
  game->Init();
}

}  // namespace velumen
