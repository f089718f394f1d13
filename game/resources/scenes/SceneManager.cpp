/*
 * Leads a change of scene through fixed steps: LoadScene checks the wish, FadeCurtainIn closes the
 * curtain, and ChangeScene and Exchange then clear away the old scene and load the new one. From
 * the closing of the curtain until the load, state is Closing; further wishes are dropped and the
 * curtain cannot be opened. The kitchen may first need the house's data from the server. The
 * loading sign depends on both the curtain and the running requests. A new day on the server's
 * clock may break into a change and lead to the title.
 */
#include "game/resources/scenes/SceneManager.h"

#include <algorithm>
#include <array>

#include "engine/base/Allocator.h"
#include "engine/device/Device.h"
#include "engine/device/Platform.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/Overlay.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/Downloader.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"
#include "game/ui/loading/LoadingCurtain.h"
#include "game/ui/loading/LoadingSign.h"

namespace velumen {
namespace {

constexpr const char* kTitle = "Title";
constexpr const char* kCooking = "Cooking";
constexpr float kStoryMusicFade = 0.1f;
/// A run or a battle is not broken off by coming back to it; its next request will tell.
constexpr std::array<std::string_view, 3> kScenesThatOutlastTheDay = {"Ikusei", "Mission",
                                                                      "AnniversaryLogbo"};

// Guarded gives false when the building fails, and the fatal error then offers the way back to the
// title.
void BuildFromTemplate(const std::string& name, Object& root) {
  // Nobody is there to open the curtain, so the player needs a way out.
  if (!Guarded(name, [&] { Instantiate(name, &root); })) ErrorManager::Instance()->FatalError({});
}

/// The program may be closed while it is away, and closing it is a pause, too.
void PostUnsentChanges() {
  using namespace DataManager;
  if (!my_card().changed_card_rowids.empty() && !user_training_data().is_home_partner_selecting)
    Post(TrainingPartyUpdateApi());
  if (!my_mini().changed_card_rowids.empty()) Post(MissionPartyUpdateApi());
  // Two requests with the same hearts, on their way together or both failed, would cost the player these.
  if (scenario_favorites_info().IsChangeFavorite() && Service<Device>().wants_to_quit)
    Post(ScenarioFavoritesAPI());
  friend_info().UpdateFriendApi();
}

}  // namespace

void SceneManager::Build() {
  if (!Util::IsProduct()) fps_visual = Instantiate("FrameTimeDisplay", CanvasOver(OverScene::FrameTime));
}

// ---- From scene to scene ----

void SceneManager::LoadScene(std::string name) {
  if (name.empty()) name = kTitle;
  // The state is asked first, since CanLoadScene may open a window and a dropped wish must not do
  // that.
  if (state == Fasing::Closing || !CanLoadScene(name)) return;
  const WizardsHouseInfo& house = DataManager::wizards_house_info();
  // With a reset time of Min or the tutorial still open, the house's data are fetched before the
  // kitchen is decided on. The state stays Ready meanwhile.
  const bool house_is_ready = house.item_next_reset_time != DateTime::Min() && !house.GetIsTutorial();
  if (name != kCooking || house_is_ready) return FadeCurtainIn(name);
  Post(WizardsHouseInfoAPI(), {this, &SceneManager::EnterKitchen});
}

/// The way to it leads through the house's tutorial.
void SceneManager::EnterKitchen() {
  if (DataManager::wizards_house_info().GetIsTutorial()) return OnHomeScreenWanted.Fire("MagicalHouse");
  // Another change may have begun while the answer was on its way; that one goes on and the
  // kitchen is dropped.
  if (state == Fasing::Ready) FadeCurtainIn(kCooking);
}

bool SceneManager::CanLoadScene(const std::string& name) {
  if ((name == kCooking || name == "WizardRoomMap") && !TutorialUtil::CanCook()) {
    ReleaseConditionWin::OpenCookConfirmWin();
    return false;
  }
  return true;
}

void SceneManager::FadeCurtainIn(const std::string& name) {
  state = Fasing::Closing;
  if (name == kTitle) {
    ErrorManager::Instance()->CloseAllErrorWin();
    Downloader::Instance()->GiveUpWaiting();
  }
  // Each change takes a number. If Home took 4 and the title then takes 5 before the curtain has
  // closed, Home's callback finds 5 and does nothing, so only the title is loaded.
  GetCurtain()->Show({this, [this, name, change = ++changes] {
                        if (change == changes) ChangeScene(name);  // else a new day has overtaken it
                      }});
  // This has to follow Show, because the sign goes by whether the curtain is shown.
  RefreshLoadingSign();
}

void SceneManager::ChangeScene(const std::string& name) {
  // Until Exchange runs, actualScene still names the scene that is being left.
  if (actualScene == kTitle) CacheFolder::DeleteTemporaryFiles();
  const Ref<AudioManager> audio = AudioManager::Instance();
  if (actualScene != "Story" || audio->CurrentType() != VolumeType::Story) return Exchange(name);
  // The story's music fades out before the volumes change, so that it is not heard jumping to
  // another level. The exchange waits for this behind the curtain.
  audio->StopBgm(kStoryMusicFade, {this, [this, name, audio] {
                                     audio->SwitchVolume(VolumeType::General);
                                     Exchange(name);
                                   }});
}

void SceneManager::Exchange(const std::string& name) {
  lastScene = std::exchange(actualScene, name);
  Service<CrashReports>().metadata["Scene"] = name;
  DataManager::ClearOverlayPopUp();
  BackKeyManager::ClearAllButton();
  ErrorManager::Instance()->ResetErrorWinOrder();
  ResourceManager::Instance()->UnloadSceneResources();
  Scenes& scenes = Engine::Get().scenes;
  // A scene is defined once, at its first visit; one that is defined already keeps its builder.
  // The name Home is built from HomeScene.
  if (!scenes.IsDefined(name))
    scenes.Define(name, [name](Object& root) { BuildFromTemplate(name + "Scene", root); });
  scenes.Load(name);
  // From here on FadeCurtainOut works again; before this it would return without opening anything.
  state = Fasing::Ready;
}

// ---- Curtain and lantern ----

Ref<LoadingCurtain> SceneManager::GetCurtain() {
  if (!sceneCurtain) {
    sceneCurtain = Instantiate<LoadingCurtain>(CanvasOver(OverScene::Curtain));
    sceneCurtain->Node().SetActive(false);
  }
  return sceneCurtain;
}

void SceneManager::FadeCurtainOut() {
  if (!sceneCurtain || state == Fasing::Closing) return;
  if (sceneCurtain->IsShown()) GiveBackFreedMemory();  // the scene before has left it
  sceneCurtain->Hide({this, [this] {
                        // A new change may have shown the curtain again while it was opening. It
                        // is switched off only if it is fully open and nobody wants it shown.
                        if (sceneCurtain->Closed() == 0 && !sceneCurtain->IsShown())
                          sceneCurtain->Node().SetActive(false);
                      }});
  RefreshLoadingSign();
}

void SceneManager::ShowConnecting(bool on) {
  connecting = on;
  RefreshLoadingSign();
}

void SceneManager::RefreshLoadingSign() {
  if (!loading_win) loading_win = Instantiate<LoadingSign>(CanvasOver(OverScene::LoadingSign));
  loading_win->SetText(connecting ? "Connecting..." : "Now Loading...");
  // If a request ends while the curtain is shown, the sign stays and only its text changes.
  loading_win->Node().SetActive(connecting || (sceneCurtain && sceneCurtain->IsShown()));
}

Ref<Object> SceneManager::OverSceneCanvas() { return CanvasOver(OverScene::Windows); }

// ---- The game's day ----

bool SceneManager::DateChangeCheck() {
  // Against the device's own date, the first answer could look like a new day.
  if (!DataManager::IsServerTimeKnown()) return false;
  // A new day is reported once, so a second check before the title is reached opens no second
  // dialog.
  if (!game_day.CheckDate(DataManager::GetAcutalServerTime())) return false;
  if (Util::IsDebug() && ApiManager::Instance()->dev_ignore_date_change_window) {
    log::Warning("a new day has begun; its dialog is switched off");
    return false;
  }
  const auto to_title = [this] {
    // A change may be under way, and LoadScene would drop the title while state is Closing. The
    // new number in FadeCurtainIn then makes the older change void.
    state = Fasing::Ready;
    LoadScene(kTitle);
  };
  // With closeFuncNo at 1, a tap beside the dialog runs func1 as well and leads to the title.
  ErrorManager::Instance()->InstanceWindow({.func1 = {this, to_title},
                                            .Button1Text = Localized("SCENE_MANAGER_DATE_CHANGE_BUTTON_1"),
                                            .Button1Color = WinButtonColor::pink,
                                            .wintext = Localized("SCENE_MANAGER_DATE_CHANGE_TEXT"),
                                            .titleText = LocalizeTextDic::CONFIRM_TITLE(),
                                            .closeFuncNo = 1});
  return true;
}

void SceneManager::OnPause(bool paused) {
  if (paused) return PostUnsentChanges();
  // In the excepted scenes CheckDate is not called at all, so the new day stays unreported and the
  // next check elsewhere still finds it.
  if (!std::ranges::count(kScenesThatOutlastTheDay, actualScene)) DateChangeCheck();
}

}  // namespace velumen
