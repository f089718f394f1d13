/*
 * Boots the sample game in an engine of its own and builds one showing or template as its only
 * defined scene. The constructor and `Reload` just ask for the scene; `Open` fills it when a frame
 * carries out the load.
 */
#include "app/Workbench.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/language/LocalizeManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

constexpr const char* kScene = "Look";

}  // namespace

std::vector<std::string> Workbench::ShowingNames() {
  std::vector<std::string> names;
  for (const auto& [name, open] : Showing::All()) names.push_back(name);
  return names;
}

Workbench::Workbench(std::string given, const Options& options) : name(std::move(given)) {
  // Listens before anything boots, so that errors from booting and logging in are gathered too.
  log::OnEntry().Add(this, [this](const LogEntry& entry) {
    if (entry.kind >= LogKind::Error) errors += entry.text + "\n";
  });
  Service<Screen>().SetTall(options.tall);
  Service<SampleGame>().Boot();
  Service<MasterData>().build_late = true;
  if (options.simplified_chinese) LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
  // The result is dropped. An unknown name is to throw here and not in a later frame, within
  // `Open`.
  if (!Showing::All().contains(name)) Template::Named(name);
  Service<SampleGame>().LogIn();

  engine.scenes.Define(kScene, [this](Object& root) { Open(root); });
  engine.scenes.Load(kScene);
}

void Workbench::Reload() {
  Service<Templates>().Reload();
  engine.scenes.Load(kScene);
}

void Workbench::Play(double seconds) {
  // Carries out a load that is still waiting, so that `seconds` count from the opened scene.
  engine.Frame(0);
  engine.Play(seconds);
}

void Workbench::Open(Object& root) const {
  root.AddChild("backdrop")->Add<Camera>()->SetBackground(StyleColor("nightDeep"));
  const Ref<Object> stage = root.AddChild("stage");
  stage->Add<Canvas>();
  // A showing goes before a template of the same name.
  if (const auto showing = Showing::All().find(name); showing != Showing::All().end()) {
    showing->second(*stage);
  } else {
    // A scene brings its own canvases.
    Instantiate(name, name.ends_with("Scene") ? Ref<Object>(&root) : stage);
  }
}

}  // namespace velumen
