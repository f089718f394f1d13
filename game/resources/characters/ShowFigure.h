#pragma once

#include <string>

#include "engine/figures/Figure.h"

namespace velumen {

/// The model of that name if `ResourceManager` has loaded it; null if not, or if it is damaged. It is
/// unpacked once for all who show it.
SharedFigureModel LoadedFigureModel(const std::string& name);

/// Shows the model of that name as soon as it is loaded; the latest call for a figure wins.
///
///     ShowFigure(disaster, "mission_yakusai_1_1");
///
/// `done` comes also if there is no such model; the figure stays empty then.
void ShowFigure(const Ref<Figure>& figure, const std::string& name, Callback<> done = {});

}  // namespace velumen
