/*
 * Runs the start of the game: the splash scene wakes the managers, a routine plays the two
 * pictures, and then the server list is requested. Success leads through the question about
 * notifications to the next scene; failure opens a window whose button starts the request again.
 * The managers must be up before the scene's objects are made, as those use sound, language and
 * windows.
 */
#include "game/core/start/GameInitializer.h"

#include "engine/device/Device.h"
#include "engine/device/Platform.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/time/Routine.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"
#include "game/core/notifications/FirebaseManager.h"
#include "game/core/notifications/LocalNotificationManager.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerList.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen {
namespace {

const Registered<GameInitializer> registered;

constexpr const char* kSplash = "Splash";
constexpr float kDarkness = 0.2f;
constexpr float kFade = 0.4f;
constexpr float kHold = 1.5f;

void OfferToCopy(const std::string& address) {
  // The callback belongs to an object the engine keeps, not to a scene, so the offer still works
  // after the splash scene is gone. The address is captured by value because the answer comes
  // later.
  AskOkCancel(Localized("GAME_INITIALIZER_NOTHING_OPENS_TEXT"),
              {Engine::Get().Kept(), [address] { Service<Device>().CopyToClipboard(address); }});
}

}  // namespace

void GameInitializer::LoadSplash() {
  Engine::Get().scenes.Define(kSplash, [](Object& root) {
    // Runs while the scene is being built, ahead of Instantiate, so that OnStart finds the
    // managers ready.
    InitializeManagers();
    Instantiate("SplashScene", &root);
  });
  Engine::Get().scenes.Load(kSplash);
}

void GameInitializer::InitializeManagers() {
  LocalizeManager::Instance()->Initialize();  // first: the folders and addresses depend on the language
  // Makes the cache folder, whose name contains the language chosen one line above.
  Util::InitializeUtil();
  ResourceManager::Instance()->Initialize();
  AudioManager::Instance()->Initialize();
  Util::Save();
  BackKeyManager::Instance();
  PopupManager::Instance();
  LocalNotificationManager::Instance();
  Service<Device>().OnNothingOpens.Add(Engine::Get().Kept(), OfferToCopy);
}

void GameInitializer::Build() {
  // Both pictures start invisible; otherwise they would show during the dark moment before the
  // first fade.
  splash_img->SetAlpha(0);
  quorsel_logo->SetAlpha(0);
}

void GameInitializer::OnStart() {
  Service<CrashReports>().metadata["uid"] = Util::Uid();
  Service<CrashReports>().metadata["env"] = Util::GetEnvironment();
  Start(Splash());
}

// The first picture takes 0.2 + 0.4 + 1.5 + 0.4 = 2.5 seconds and the second 1.5 + 0.4 = 1.9, so
// the servers are asked for after about 4.4 seconds.
Routine GameInitializer::Splash() {
  co_await Seconds(kDarkness);
  AudioManager::Instance()->SwitchVolume(VolumeType::General);
  // An empty setting means no voice, and Pick is never given an empty list.
  if (const std::vector<std::string_view> voices = Words(*brel_voice); !voices.empty()) {
    AudioManager::Instance()->PlayVoice(std::string(Service<Random>().Pick(voices)));
  }
  co_await FadeTo(splash_img, 1, kFade);
  co_await Seconds(kHold);
  co_await FadeTo(splash_img, 0, kFade);

  // Not awaited, unlike the other fades: it runs within the hold, which leaves the mark fully
  // visible for 1.5 - 0.4 = 1.1 seconds.
  FadeTo(quorsel_logo, 1, kFade);
  co_await Seconds(kHold);
  co_await FadeTo(quorsel_logo, 0, kFade);
  FindServers();
}

void GameInitializer::FindServers() {
  SceneManager::Instance()->ShowConnecting(true);
  Util::RequestServerList({this, [this](bool found) {
                             // The connecting sign goes away first, in both cases, so it does not
                             // lie over the question or the retry window.
                             SceneManager::Instance()->ShowConnecting(false);
                             found ? FirebaseManager::AskPermissionRequst({this, &GameInitializer::Leave})
                                   : OfferRetry();
                           }});
}

// There is no "cancel": without its servers the game has nowhere to go.
void GameInitializer::OfferRetry() {
  ErrorWinInfo info = ErrorWinInfo::Standard();
  info.wintext = Localized("GAME_INITIALIZER_NO_SERVER_TEXT");
  info.Button1Text = Localized("ERROR_MANAGER_UNASPECTED_ERROR_BUTTON_2");
  info.Button1Color = WinButtonColor::pink;
  // Pressing the button enters FindServers again, so the player can retry without limit.
  info.func1 = {this, &GameInitializer::FindServers};
  ErrorManager::Instance()->InstanceWindow(info);
}

void GameInitializer::Leave() {
  SceneManager::Instance()->LoadScene(TutorialUtil::SkipMovie() ? "Title" : "Movie");
}

}  // namespace velumen
