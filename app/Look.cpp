#include "app/Look.h"

#include <fstream>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/pages/WebPage.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/templates/Templates.h"
#include "engine/window/AppWindow.h"
#include "game/resources/LocalizeManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

constexpr const char* kScene = "Look";
constexpr Color kBackdrop = Color::Hex(0x241D50);

/// An engine in which the one thing stands.
class Workbench : public Living {
 public:
  explicit Workbench(const Options& options) : name(options.look_at) {
    log::OnEntry().Add(this, [this](const LogEntry& entry) { all_well &= entry.kind < LogKind::Error; });
    Service<Screen>().SetTall(options.tall);
    Service<WebPages>().use_web_engine = true;
    Service<SampleGame>().Boot();
    if (options.simplified_chinese) LocalizeManager::Instance()->ChangeLanguage(Language::SimplifiedChinese);
    if (!Showing::All().contains(name)) Template::Named(name);  // throws if there is none
    Service<SampleGame>().LogIn();

    engine.scenes.Define(kScene, [this](Object& root) { Open(root); });
    engine.scenes.Load(kScene);
  }
  ~Workbench() { EndLife(); }

  void Reload() {
    Service<Templates>().Reload();
    engine.scenes.Load(kScene);
  }

  void DrawTo(const std::string& path, double seconds) {
    engine.Frame(0);
    engine.Play(seconds);
    std::ofstream file(path, std::ios::binary);
    file << ToPng(Service<Renderer>().TakePicture()) << std::flush;
    if (!file) throw std::runtime_error("'" + path + "' could not be written");
  }

  bool all_well = true;

 private:
  void Open(Object& root) const {
    root.AddChild("backdrop")->Add<Camera>()->SetBackground(kBackdrop);
    const Ref<Object> stage = root.AddChild("stage");
    stage->Add<Canvas>();
    if (const auto showing = Showing::All().find(name); showing != Showing::All().end()) {
      showing->second(*stage);
    } else {
      // A scene brings its own canvases.
      Instantiate(name, name.ends_with("Scene") ? Ref<Object>(&root) : stage);
    }
  }

  Engine engine;
  std::string name;
};

}  // namespace

bool Look(const Options& options) {
  if (!options.picture.empty()) {
    Workbench bench(options);
    bench.DrawTo(options.picture, options.seconds);
    return bench.all_well;
  }
  AppWindow window(options.look_at, options.tall);
  Workbench bench(options);
  window.OnReload.Add(&bench, &Workbench::Reload);
  window.Run();
  return bench.all_well;
}

}  // namespace velumen
