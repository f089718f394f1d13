#include "engine/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/text/LineBreaks.h"

namespace velumen {
namespace {

constexpr float kUsualLine = 1.4f;
constexpr float kUprightLine = 1.1f;
/// A rectangle that was made as wide as its text must hold it, whatever rounding did on the way.
constexpr float kSlack = 0.05f;

float LineHeight(const TextForm& form, float size) {
  if (form.line > 0 && form.size > 0) return size * form.line / form.size;
  return size * (form.upright ? kUprightLine : kUsualLine);
}

struct Line {
  std::size_t begin = 0, end = 0;
  float width = 0;  // without the blanks at its end, where it was wrapped
  float height = 0;
  float size = 0;  // of its largest character
};

/// Sets one text, at the size of its form or at a part of that.
class Setter {
 public:
  Setter(const ShapedText& text, const TextForm& form, float width)
      : text(text), form(form), count(text.steps.size()), room(form.wrap ? width + kSlack : kAnyWidth) {}

  /// Gives the extent of the lines.
  Vec2 BreakLines(float size) {
    scale = form.size > 0 ? size / form.size : 0;
    lines.clear();
    Vec2 extent;
    do {
      const Line& line = lines.emplace_back(LineFrom(lines.empty() ? 0 : lines.back().end));
      extent = {std::max(extent.x, line.width), extent.y + line.height};
    } while (lines.back().end < count || EndsInFeed(lines.back()));
    return extent;
  }

  void PlaceLines(TextLayout& layout, Vec2 rectangle) const {
    layout.characters.reserve(count);
    float top = -(rectangle.y - layout.extent.y) * static_cast<int>(form.stand) / 2;
    int number = 0;
    for (const Line& line : lines) {
      Vec2 pen{(rectangle.x - line.width) * static_cast<int>(form.align) / 2,
               top - (line.height - line.size) / 2 - CharacterPlace::kAscent * line.size};
      for (std::size_t at = line.begin; at < line.end; ++at) {
        layout.characters.push_back({pen, WidthOf(at), SizeOf(at), number});
        pen.x += WidthOf(at) + SpacingAfter(at);
      }
      layout.end = {pen, 0, line.size, number++};
      top -= line.height;
    }
  }

 private:
  char32_t CodeOf(std::size_t at) const { return text.text.characters[at].code; }
  bool IsBlank(std::size_t at) const { return CodeOf(at) == U' ' || CodeOf(at) == U'\u3000'; }
  bool EndsInFeed(const Line& line) const { return line.end > line.begin && CodeOf(line.end - 1) == U'\n'; }

  float SizeOf(std::size_t at) const {
    const float tagged = text.text.EmphasisAt(at).size;
    return (tagged > 0 ? tagged : form.size) * scale;
  }
  float WidthOf(std::size_t at) const { return text.steps[at].advance * SizeOf(at); }
  float SpacingAfter(std::size_t at) const { return text.steps[at].advance > 0 ? form.spacing * scale : 0; }

  Line LineFrom(std::size_t begin) {
    Line line{.begin = begin, .end = EndOfLine(begin)};
    const bool was_wrapped = line.end < count && !EndsInFeed(line);
    float pen = 0;
    for (std::size_t at = begin; at < line.end; ++at) {
      if (WidthOf(at) > 0 && !(was_wrapped && IsBlank(at))) line.width = pen + WidthOf(at);
      pen += WidthOf(at) + SpacingAfter(at);
      if (CodeOf(at) != U'\n' || at == begin) line.size = std::max(line.size, SizeOf(at));
    }
    if (line.end == begin) line.size = form.size * scale;
    line.height = LineHeight(form, line.size);
    return line;
  }

  std::size_t EndOfLine(std::size_t begin) {
    float pen = 0;
    for (std::size_t at = begin; at < count; ++at) {
      if (CodeOf(at) == U'\n') return at + 1;
      if (at > begin && text.steps[at].stands_alone) {
        if (form.upright) return at;
        if (pen + WidthOf(at) > room && !IsBlank(at)) return BreakBefore(begin, at);
      }
      pen += WidthOf(at) + SpacingAfter(at);
    }
    return count;
  }

  /// The last place that the rules allow. A word that is longer than the line is cut where the line is full.
  std::size_t BreakBefore(std::size_t begin, std::size_t too_far) {
    if (may_begin_line.empty()) may_begin_line = Service<LineBreaks>().Find(text.text);
    for (std::size_t at = too_far; at > begin; --at) {
      if (may_begin_line[at] && text.steps[at].stands_alone) return at;
    }
    return too_far;
  }

  const ShapedText& text;
  const TextForm& form;
  const std::size_t count;
  const float room;
  float scale = 1;
  std::vector<Line> lines;
  std::vector<bool> may_begin_line;  // asked for only when a line is too long
};

/// Lines fit as long as their characters do: the air above the first and below the last may reach out.
bool Fits(Vec2 extent, Vec2 room, float size, const TextForm& form) {
  const float air = LineHeight(form, size) - size;
  return extent.x <= room.x + kSlack && extent.y - air <= room.y + kSlack;
}

}  // namespace

TextLayout LayOut(const ShapedText& text, const TextForm& form, Vec2 room) {
  Setter setter(text, form, room.x);
  TextLayout layout{.extent = setter.BreakLines(form.size), .size = form.size};
  while (form.smallest > 0 && layout.size > form.smallest && !Fits(layout.extent, room, layout.size, form)) {
    layout.size = std::max(form.smallest, std::min(layout.size, kLargestTextSize) - 1);
    layout.extent = setter.BreakLines(layout.size);
  }
  setter.PlaceLines(layout, room);
  return layout;
}

Vec2 Measure(const ShapedText& text, const TextForm& form, float width) {
  return Setter(text, form, width).BreakLines(form.size);
}

}  // namespace velumen
