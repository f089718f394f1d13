#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/objects/Object.h"

namespace velumen {

/// Opens a window or scene with sample data: its author's workbench. `./look NAME` draws it, and the gallery
/// test opens each one. They stand in a file …Showing.cpp beside what they show.
///
///     const Showing rank_up("RankUpWindow", [](Object& stage) { Instantiate<RankUpWindow>(&stage)->Show(12);
///     });
///
/// `stage` is a canvas that fills the screen.
class Showing {
 public:
  using Open = std::function<void(Object& stage)>;
  Showing(std::string name, Open open);

  static const std::map<std::string, Open, std::less<>>& All();
};

}  // namespace velumen
