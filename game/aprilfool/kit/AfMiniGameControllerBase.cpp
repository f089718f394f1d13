/*
 * Takes a mini game from hidden to playable and back to the title. `Init` hides the node and
 * starts `ReloadTables`, which waits for the curtain, drops the stored tables and loads them
 * again. Success leads to `InitController`, failure to `Abandon`. `Reveal` and `Abandon` both lift
 * the curtain, so each way out of loading has to reach one of them.
 */
#include "game/aprilfool/kit/AfMiniGameControllerBase.h"

#include "engine/Engine.h"
#include "engine/time/Called.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/data/CharaId.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/title/TitleSceneController.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/loading/LoadingCurtain.h"

namespace velumen {

void AfMiniGameControllerBase::Init() {
  Node().SetActive(false);
  LoadMstData();
}

void AfMiniGameControllerBase::LoadMstData() { Start(ReloadTables()); }

Task AfMiniGameControllerBase::ReloadTables() {
  co_await Called([](Callback<> shown) { SceneManager::Instance()->GetCurtain()->Show(shown); });
  // Deleted before the load, so that the old file cannot serve as its source.
  ResourceManager::DeleteFile(Util::GetMasterDataFileName());
  const bool loaded = co_await Called(
      [](Callback<> done, Callback<> failed) { Service<MasterData>().LoadMasterData(done, failed); });
  loaded ? InitController() : Abandon();
}

bool AfMiniGameControllerBase::Reveal(std::string_view played_key) {
  Node().SetActive(true);
  SceneManager::Instance()->FadeCurtainOut();
  // A stored 0 counts as not yet played. The first call writes 1 and gives true; later calls find
  // the 1 and write nothing.
  if (Util::LoadInt(played_key) != 0) return false;
  Util::SaveInt(played_key, 1);
  Util::Save();
  return true;
}

// Unlike `Close`, this leaves music and tap effect alone.
void AfMiniGameControllerBase::Abandon() {
  SceneManager::Instance()->FadeCurtainOut();
  Node().Destroy();
}

void AfMiniGameControllerBase::Close() {
  ChangeTapEffectEnabled(true);
  AudioManager::Instance()->PlayBgm(CommonBGM::title);
  // The voice is skipped when there is no title controller.
  if (const auto title = TitleSceneController::Instance()) title->PlayTitleVoice();
  Node().Destroy();
}

std::vector<std::string> AfForEachWizard(std::string_view prefix) {
  std::vector<std::string> names;
  // Ids start at 1, so the name for id n stands at index n - 1.
  for (int id = 1; id <= kMainCharaCount; ++id) names.push_back(std::string(prefix) + std::to_string(id));
  return names;
}

void AfShowEventEnd() {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  ErrorManager::Instance()->InstanceWindow(
      {.func1 = {scenes, [scenes] { scenes->LoadScene("Title"); }},
       .Button1Text = Localized("MINIGAME_AFTITLE_SCENE_EVENT_END_BUTTON_1"),
       .Button1Color = WinButtonColor::pink,
       .Button1SE = CommonSE::af2023_cancel_se,
       .wintext = Localized("MINIGAME_AFTITLE_SCENE_EVENT_END_TEXT"),
       .titleText = Localized("CONFIRM_TITLE")});
}

}  // namespace velumen
