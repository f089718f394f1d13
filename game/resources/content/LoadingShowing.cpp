/*
 * Registers showings that hold the loading screens still, so that each can be looked at: the
 * download scene, the curtain, the connecting sign and the load window. Each lambda sets up the
 * state that keeps its screen up.
 */
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/content/LoadWindow.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

const Showing download("DownloadScene", [](Object& stage) {
  // One file keeps failing, so that the scene stays for a while.
  Service<SampleGame>().Server().Fail({.path = "/late", .times = sample::Failure::kAlways});
  // Only name and version are given, so the other fields keep their defaults and all three count
  // as bundles. The failure above is aimed at "late".
  const FileAssetList list{{{"early", 1}, {"soon", 1}, {"late", 1}}};
  ContentUpdate::Instance()->Plan() = DownloadPlan::Compare(list, 0, {}, {});
  Instantiate("DownloadScene", &stage);
});

const Showing curtain("LoadingCurtain", [](Object&) {
  Engine::Get().scenes.Define("NeverReady", [](Object&) {});
  SceneManager::Instance()->LoadScene("NeverReady");
});

const Showing connecting("LoadingSign", [](Object&) { SceneManager::Instance()->ShowConnecting(true); });

// Holds the window as a member, so it stays up as long as the component lives.
struct EndlessLoad : Component {
  LoadWindow window;
};
const Showing loading("LoadWindow",
                      [](Object& stage) { stage.Add<EndlessLoad>()->window.SetLoadBarValue(0.62f); });

}  // namespace
}  // namespace velumen
