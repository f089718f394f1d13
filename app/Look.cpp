/*
 * Opens showings on a Workbench, in a window or as PNG files. Look picks the way: a picture path
 * draws one file, neither picture nor folder opens a window, and a folder gets one file per name.
 * Logged errors make either way give false, and layout faults do so for drawings.
 */
#include "app/Look.h"

#include <fstream>
#include <iostream>

#include "app/Workbench.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/pages/WebPage.h"
#include "engine/storage/Folders.h"
#include "engine/window/AppWindow.h"
#include "game/workbench/LayoutCheck.h"

namespace velumen {
namespace {

bool ShowInWindow(const std::string& name, const Options& options) {
  AppWindow window(name, options.tall);
  Workbench bench(name, options);
  Service<WebPages>().use_web_engine = true;
  window.OnReload.Add(&bench, &Workbench::Reload);
  window.Run();
  return bench.Errors().empty();
}

// The try covers the whole function, so a showing that throws costs only its own picture and Look
// goes on to the next name.
bool DrawToFile(const std::string& name, const std::string& path, const Options& options) try {
  Workbench bench(name, options);
  Service<WebPages>().use_web_engine = true;
  bench.Play(options.seconds);
  const LayoutReport layout = CheckLayout();
  for (const std::string& fault : layout.faults) std::cout << name << ": FAULT: " << fault << "\n";
  for (const std::string& remark : layout.remarks) std::cout << name << ": " << remark << "\n";

  std::ofstream file(path, std::ios::binary);
  file << ToPng(Service<Renderer>().TakePicture()) << std::flush;
  // The flush comes before this check because a full disk may show only when the buffer is written
  // out.
  if (!file) throw std::runtime_error("'" + path + "' could not be written");
  if (!bench.Errors().empty()) std::cout << name << ": FAULT: errors were logged\n";
  return bench.Errors().empty() && layout.faults.empty();
} catch (const std::exception& error) {
  std::cerr << name << ": " << error.what() << "\n";
  return false;
}

}  // namespace

bool Look(const Options& options) {
  const std::vector<std::string> names = options.NamesAmong(Workbench::ShowingNames());
  // Parse leaves at least one name and NamesAmong throws on a pattern without a match, so front()
  // exists. For one picture or a window, a pattern opens just its first match.
  if (!options.picture.empty()) return DrawToFile(names.front(), options.picture, options);
  if (options.folder.empty()) return ShowInWindow(names.front(), options);

  if (!MakeFolder(options.folder)) throw std::runtime_error("'" + options.folder + "' could not be made");
  bool sound = true;
  for (const std::string& name : names) {
    const std::string path = fmt::format("{}/{}{}{}.png", options.folder, name, options.tall ? "-tall" : "",
                                         options.simplified_chinese ? "-cn" : "");
    // With &= each name is drawn even after a failure; && would stop drawing at the first one.
    sound &= DrawToFile(name, path, options);
  }
  return sound;
}

}  // namespace velumen
