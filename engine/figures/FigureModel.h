#pragma once

#include <memory>

#include "engine/assets/Bundle.h"
#include "engine/figures/Cutouts.h"
#include "engine/figures/Rig.h"

namespace velumen {

/// A figure as it comes out of its bundle. All who show it share one.
struct FigureModel {
  /// A figure that is missing or damaged is logged with its name and gives null. A part whose picture is
  /// damaged is logged and left out.
  static std::shared_ptr<const FigureModel> Open(const Bundle& bundle, const std::string& name);

  std::string name;
  Rig rig;
  std::vector<Cutout> cutouts;  ///< by part; their corners are in the rig's units
};

using SharedFigureModel = std::shared_ptr<const FigureModel>;

}  // namespace velumen
