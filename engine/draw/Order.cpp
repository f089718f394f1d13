#include "engine/draw/Order.h"

namespace velumen {

std::optional<Layer> LayerByName(std::string_view name) {
  if (name == "Default") return Layer::Default;
  if (name == "UI") return Layer::UI;
  if (name == "Effects") return Layer::Effects;
  if (name == "Top") return Layer::Top;
  return std::nullopt;
}

}  // namespace velumen
