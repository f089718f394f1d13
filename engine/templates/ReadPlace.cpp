/*
 * Works out an object's place from the attributes of its element and removes each one that it
 * reads. `Read` goes from the general to the particular: anchors and pivot first, then position
 * and size, and the margin last, since it corrects what the others have set. Numbers pass through
 * the style, so names such as "gap" work in all of them.
 */
#include "engine/templates/ReadPlace.h"

#include <algorithm>

#include "engine/templates/Templates.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

constexpr std::string_view kFill = "fill";

// Fractions of the parent's size, with y pointing up: "top-left" is 0 across and 1 up.
constexpr std::pair<std::string_view, Vec2> kPoints[] = {
    {"top-left", {0, 1}},    {"top", {0.5f, 1}},       {"top-right", {1, 1}},
    {"left", {0, 0.5f}},     {"center", {0.5f, 0.5f}}, {"right", {1, 0.5f}},
    {"bottom-left", {0, 0}}, {"bottom", {0.5f, 0}},    {"bottom-right", {1, 0}}};

class PlaceReader {
 public:
  PlaceReader(Element& element, const Style& style) : element(element), style(style) {}

  RecipePlace Read() {
    // The pivot follows the anchor, so with "right" the object's own right edge lies on its
    // parent's. `anchors` and `pivot` below can still override this.
    if (const auto anchor = Point("anchor")) place.anchor_min = place.anchor_max = place.pivot = *anchor;
    if (const auto anchors = Take("anchors")) {
      const std::vector<float> corners = Numbers(*anchors, 4);
      place.anchor_min = {corners[0], corners[1]};
      place.anchor_max = {corners[2], corners[3]};
    }
    place.pivot = Point("pivot").value_or(place.pivot);
    if (const auto at = Take("at")) place.anchored = Pair(*at);
    if (const auto scale = Take("scale")) place.scale = Pair(*scale);
    if (const auto angle = Take("angle")) place.angle = Numbers(*angle, 1)[0];
    if (const auto size = Take("size")) ReadSize(*size);
    // The sides come as left, top, right, bottom. This must follow `ReadSize`, because "fill"
    // stretches the anchors and `Inset` asks whether they are apart.
    if (const auto margin = Take("margin")) {
      const std::vector<float> sides = Numbers(*margin, 4);
      Inset(&Vec2::x, sides[0], sides[2]);
      Inset(&Vec2::y, sides[3], sides[1]);
    }
    return place;
  }

 private:
  std::optional<std::string> Take(std::string_view name) {
    const std::string* value = element.Find(name);
    if (!value) return std::nullopt;
    // Copied first, because `Remove` destroys the string that `value` points to.
    std::string taken = *value;
    element.Remove(name);
    return taken;
  }

  /// Fewer numbers are repeated: "8" is "8 8", and "8 16" is "8 16 8 16".
  std::vector<float> Numbers(std::string_view text, std::size_t count) const {
    auto numbers = style.Numbers(text);
    // The count must be a multiple of what is given, so three numbers fail for a pair as well as
    // for four sides.
    if (!numbers || numbers->empty() || count % numbers->size() != 0) {
      throw TemplateError(element.where, Format("'{0}' does not give {1} numbers", text, count));
    }
    for (std::size_t i = 0; numbers->size() < count; ++i) numbers->push_back((*numbers)[i]);
    return *numbers;
  }

  Vec2 Pair(std::string_view text) const {
    const std::vector<float> numbers = Numbers(text, 2);
    return {numbers[0], numbers[1]};
  }

  std::optional<Vec2> Point(std::string_view name) {
    const auto text = Take(name);
    if (!text) return std::nullopt;
    // A text that is no named point is read as a pair, so "0.25 1" works too.
    const auto* named = std::ranges::find(kPoints, *text, &std::pair<std::string_view, Vec2>::first);
    return named != std::end(kPoints) ? named->second : Pair(*text);
  }

  void ReadSize(std::string_view text) {
    std::vector<std::string_view> words = Words(text);
    for (const auto axis : {&Vec2::x, &Vec2::y}) {
      // A single word is both front and back, so "fill" alone stretches both axes, while "fill 80"
      // stretches only x.
      if (words.empty() || (axis == &Vec2::x ? words.front() : words.back()) != kFill) continue;
      place.anchor_min.*axis = 0;
      place.anchor_max.*axis = 1;
    }
    // The size of a stretched axis is an offset from its parent's, so "fill" becomes 0: exactly as
    // large.
    std::ranges::replace(words, kFill, std::string_view("0"));
    place.size_offset = Pair(Join(words, " "));
  }

  /// Along an axis that is stretched it keeps away from both sides; else from the side that it is anchored
  /// to.
  void Inset(float Vec2::* axis, float low, float high) {
    // With left 1 and right 3 on a stretched axis and pivot 0.5, the size shrinks by 4 and the
    // position moves by 1 - 4 * 0.5 = -1. An axis anchored elsewhere than at 0 or 1 ignores the
    // margin.
    if (place.anchor_min.*axis != place.anchor_max.*axis) {
      place.size_offset.*axis -= low + high;
      place.anchored.*axis += low - (low + high) * place.pivot.*axis;
    } else if (place.anchor_min.*axis == 0) {
      place.anchored.*axis += low;
    } else if (place.anchor_min.*axis == 1) {
      place.anchored.*axis -= high;
    }
  }

  Element& element;
  const Style& style;
  RecipePlace place;
};

}  // namespace

RecipePlace TakePlace(Element& element, const Style& style) { return PlaceReader(element, style).Read(); }

}  // namespace velumen
