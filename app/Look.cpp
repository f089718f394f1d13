#include "app/Look.h"

#include <fstream>
#include <optional>

#include "app/Workbench.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/pages/WebPage.h"
#include "engine/window/AppWindow.h"

namespace velumen {
namespace {

void WritePicture(const std::string& path) {
  std::ofstream file(path, std::ios::binary);
  file << ToPng(Service<Renderer>().TakePicture()) << std::flush;
  if (!file) throw std::runtime_error("'" + path + "' could not be written");
}

}  // namespace

bool Look(const Options& options) {
  std::optional<AppWindow> window;
  if (options.picture.empty()) window.emplace(options.look_at, options.tall);
  Workbench bench(options);
  Service<WebPages>().use_web_engine = true;
  if (window) {
    window->OnReload.Add(&bench, &Workbench::Reload);
    window->Run();
  } else {
    bench.Play(options.seconds);
    WritePicture(options.picture);
  }
  return bench.Errors().empty();
}

}  // namespace velumen
