#pragma once

#include <compare>
#include <optional>

namespace velumen {

class Attributes;

enum class Layer { Default, UI, Effects, Top };

/// The one order of all that is drawn and touched: by layer, then by number, then by the place in the tree.
/// The greater lies on top.
struct Order {
  Layer layer = Layer::Default;
  int number = 0;

  friend auto operator<=>(const Order&, const Order&) = default;
};

/// What a canvas or a graphic says about its order. What it leaves open is as in the canvas round it.
struct OwnOrder {
  std::optional<Layer> layer;
  std::optional<int> number;

  /// `layer="UI" order="81"`
  void Read(Attributes& attributes);

  Order Within(Order outer) const { return {layer.value_or(outer.layer), number.value_or(outer.number)}; }

  friend bool operator==(const OwnOrder&, const OwnOrder&) = default;
};

}  // namespace velumen
