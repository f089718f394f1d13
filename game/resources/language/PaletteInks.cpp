/*
 * Sorts a loud colour by its hue into one of a few palette inks, in the shade that can be read
 * beside the given colour, and hands quiet colours back unchanged.
 */
#include "game/resources/language/PaletteInks.h"

#include <algorithm>
#include <cmath>

namespace velumen {
namespace {

struct Ink {
  float up_to;  ///< in degrees round the colour circle, from red
  Color on_lamp, on_night;
};

// Must stay sorted by up_to, since the first row that reaches the hue is taken. Coral stands at
// both ends because red lies where the circle closes, and the row for 360 makes sure that one is
// found.
constexpr Ink kInks[] = {
    {22, Color::Hex(0xC8432F), Color::Hex(0xFF9880)},   // coral
    {62, Color::Hex(0xB5803A), Color::Hex(0xFBCB78)},   // gold
    {170, Color::Hex(0x1F6152), Color::Hex(0xCFEBC4)},  // green
    {270, Color::Hex(0x1F5470), Color::Hex(0x9AC4E4)},  // blue
    {360, Color::Hex(0xC8432F), Color::Hex(0xFF9880)},
};

}  // namespace

Color PaletteInk(Color named, Color beside) {
  const auto [low, high] = std::minmax({named.r, named.g, named.b});
  const float span = high - low;
  // Greys leave here too, so span is not zero in the divisions below.
  if (high < 0.6f || span < 0.5f * high) return named;

  const float sixths = high == named.r   ? (named.g - named.b) / span
                       : high == named.g ? 2 + (named.b - named.r) / span
                                         : 4 + (named.r - named.g) / span;
  // Reds that lean to blue come out negative, hence the added turn: 0xFF1568 gives about -21
  // degrees, which becomes 339 and so coral.
  const float hue = std::fmod(sixths * 60 + 360, 360.0f);
  const Ink& ink = *std::ranges::find_if(kInks, [&](const Ink& each) { return hue <= each.up_to; });
  // A light colour beside means light writing on dark paper, which calls for the lighter ink.
  const bool is_on_night = 0.3f * beside.r + 0.59f * beside.g + 0.11f * beside.b > 0.5f;
  return (is_on_night ? ink.on_night : ink.on_lamp).WithAlpha(named.a);
}

}  // namespace velumen
