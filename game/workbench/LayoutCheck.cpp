/*
 * Takes one snapshot of the stage in screen coordinates and runs three checks over it. PlaceAll
 * turns each stage item into a Placed with its bounds, the window through which it shows and, for
 * labels to be checked, the boxes of their ink. CheckTexts and CheckPictures then add faults,
 * CheckButtons adds remarks. The snapshot keeps the order of the stage's items, and the overlap
 * check takes a later entry as lying above an earlier one. It holds plain pointers to the
 * graphics, so it must not outlive them.
 */
#include "game/workbench/LayoutCheck.h"

#include <map>

#include "engine/Engine.h"
#include "engine/assets/BuiltIn.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Registered.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/touch/Hits.h"

namespace velumen {

// A mark without behaviour: PlaceAll works out no ink for labels below it, and CheckTexts passes
// over labels without ink.
class LooseText : public Component {};

namespace {

const Registered<LooseText> registered;

constexpr float kLeastButton = 64;
/// What is fainter is on its way in or out.
constexpr float kLeastAlpha = 0.3f;
/// A glyph leaves about this part of its square empty on each side.
constexpr float kBearing = 0.15f;

/// A graphic as it stands on the screen.
struct Placed {
  Graphic* graphic;
  Rect bounds;
  Rect window;  ///< what the screen and the clip masks leave of it
  bool is_clipped, is_seen, takes_touches;
  std::vector<Rect> lines;  ///< of a label that is checked: its ink

  Object& Node() const { return graphic->Node(); }
  // Paper can carry text and hide what lies below it, which a faint or light image does not.
  bool IsPaper() const { return is_seen && dynamic_cast<Image*>(graphic) && !graphic->IsLight(); }
};

// Shrinks each character's square by 0.15 of its height on every side and joins the rest into
// lines. A character belongs to the current line if its middle lies within that line's height;
// otherwise it begins a new one. A square 40 high loses 6 on each side, so one narrower than 12 is
// left empty and adds nothing.
std::vector<Rect> InkOf(const Label& label, const Matrix& to_screen) {
  std::vector<Rect> lines;
  for (int i = 0; i < label.ShownCharacters(); ++i) {
    const Rect square = to_screen.Map(label.CharacterBounds(i));
    const float bearing = square.Height() * kBearing;
    const Rect ink = square.Grown({-bearing, -bearing});
    if (ink.IsEmpty()) continue;
    if (!lines.empty() && ink.Centre().y > lines.back().min.y && ink.Centre().y < lines.back().max.y) {
      lines.back() = lines.back().With(ink);
    } else {
      lines.push_back(ink);
    }
  }
  return lines;
}

std::vector<Placed> PlaceAll() {
  Stage& stage = Service<Stage>();
  // Copies: measuring a text may have the lists made anew.
  const std::vector<Stage::Item> items = stage.Items();
  const std::vector<Stage::Clip> clips = stage.Clips();
  std::vector<Placed> all;
  for (const auto& [graphic, here] : items) {
    const Matrix view = here.overlay ? Camera::OverlayToScreen() : Camera::WorldToScreen();
    const Matrix to_screen = view.Times(here.standing.world);
    Placed placed{.graphic = graphic,
                  .bounds = to_screen.Map(here.standing.bounds),
                  .window = Service<Screen>().Bounds(),
                  .is_clipped = here.clip != Surroundings::kNone,
                  .is_seen = here.alpha * graphic->Alpha() >= kLeastAlpha,
                  .takes_touches = here.takes_touches && graphic->TakesTouches()};
    // Masks are nested, each naming the one around it, so the window shrinks to what all of them
    // and the screen have in common.
    for (int at = here.clip; at != Surroundings::kNone; at = clips[at].outer)
      placed.window = placed.window.Within(view.Times(clips[at].world).Map(clips[at].rect));
    const Object& node = graphic->Node();
    const auto* label = dynamic_cast<Label*>(graphic);
    // Boxes follow the screen's axes and would be larger than the ink of turned text, so such
    // labels get no lines and go unchecked.
    if (label && placed.is_seen && to_screen.IsUpright() && !node.FindAbove<LooseText>() &&
        !node.FindAbove<InputField>()) {
      placed.lines = InkOf(*label, to_screen);
    }
    all.push_back(std::move(placed));
  }
  return all;
}

/// The end of its path is enough to find it.
std::string Described(const Object& object) {
  // A longer path is cut at the first slash within its last 70 bytes, or stays whole if there is
  // none. Cutting at a slash cannot split a character of several bytes.
  constexpr std::size_t kLongest = 70;
  const std::string path = object.Path();
  const std::size_t cut = path.size() > kLongest ? path.find('/', path.size() - kLongest) : path.npos;
  const Ref<Label> label = object.Find<Label>();
  return (cut == path.npos ? path : "…" + path.substr(cut)) +
         (label ? " \"" + label->Text().substr(0, label->Text().find('\n')) + "\"" : "");
}

// Looks for an opening brace with a digit right after it and a closing one further on: "{0} 個"
// counts, "{name}" does not. After a brace at the very end, `text[at + 1]` reads the string's
// closing null.
bool HasOpenGap(const std::string& text) {
  for (std::size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
    if (text[at + 1] >= '0' && text[at + 1] <= '9' && text.find('}', at) != text.npos) return true;
  }
  return false;
}

/// A list cuts its rows where it scrolls, and may.
bool IsCut(const Placed& text, const Rect& ink) {
  // Text wholly outside its window is hidden, not cut.
  if (!ink.Overlaps(text.window)) return false;
  bool at_sides = ink.min.x < text.window.min.x || ink.max.x > text.window.max.x;
  bool at_ends = ink.min.y < text.window.min.y || ink.max.y > text.window.max.y;
  for (Ref<Object> above = &text.Node(); above; above = above->Parent()) {
    const Ref<ScrollView> list = above->Find<ScrollView>();
    // A list excuses cuts only in a direction in which it can scroll: a range of {0, 500} forgives
    // the ends but not the sides.
    at_sides &= !(list && list->Range().x > 0);
    at_ends &= !(list && list->Range().y > 0);
  }
  return at_sides || at_ends;
}

/// The picture that it stands on: the nearest above it in the tree that holds its middle.
const Placed* PaperOf(const Placed& text, const std::map<const Object*, const Placed*>& papers) {
  for (Ref<Object> above = &text.Node(); above; above = above->Parent()) {
    const auto paper = papers.find(&*above);
    if (paper != papers.end() && paper->second->bounds.Contains(text.bounds.Centre())) return paper->second;
    // The list's own picture has just been tried; what lies further out does not move with the
    // rows and is not their paper.
    if (above->Find<ScrollView>()) break;
  }
  return nullptr;
}

// `none_of` walks from `lower` up to `upper` by address, so both must be elements of the same
// snapshot, `lower` first. Ink that meets is no overlap if it lies outside either window, or if
// paper between the two covers the middle of the shared part.
bool Overlap(const Placed& lower, const Placed& upper) {
  for (const Rect& one : lower.lines) {
    for (const Rect& other : upper.lines) {
      const Rect both = one.Within(other).Within(lower.window).Within(upper.window);
      const auto lies_between = [&](const Placed& each) {
        return each.IsPaper() && each.bounds.Within(each.window).Contains(both.Centre());
      };
      if (!both.IsEmpty() && std::none_of(&lower, &upper, lies_between)) return true;
    }
  }
  return false;
}

void CheckTexts(const std::vector<Placed>& all, std::vector<std::string>& faults) {
  std::map<const Object*, const Placed*> papers;
  for (const Placed& each : all) {
    if (each.IsPaper()) papers[&each.Node()] = &each;
  }
  std::vector<const Placed*> earlier;
  for (const Placed& text : all) {
    if (text.lines.empty()) continue;
    const auto say = [&](const std::string& what) { faults.push_back(Described(text.Node()) + " " + what); };
    const std::string& words = static_cast<Label*>(text.graphic)->Text();
    Rect ink = text.lines.front();
    for (const Rect& line : text.lines) ink = ink.With(line);

    if (HasOpenGap(words)) say("has a gap left open");
    if (IsCut(text, ink)) say("is cut");
    // A label that was put across an edge, as a count on an icon's corner is, may stay there.
    const Placed* paper = PaperOf(text, papers);
    // Ink of 20 x 20 across the corner of a 100 x 100 icon passes as long as it keeps within its
    // label's own bounds. Ink 180 wide on paper 120 wide never does.
    if (paper && !paper->bounds.Contains(ink) &&
        (!text.bounds.Contains(ink) || ink.Width() > paper->bounds.Width() ||
         ink.Height() > paper->bounds.Height())) {
      say("leaves its paper");
    }
    // Only earlier texts are compared, so each pair is looked at once.
    for (const Placed* lower : earlier) {
      // The same words twice are a shadow or a glow.
      if (static_cast<Label*>(lower->graphic)->Text() != words && Overlap(*lower, text))
        say("overlaps " + Described(lower->Node()));
    }
    earlier.push_back(&text);
  }
}

void CheckPictures(const std::vector<Placed>& all, std::vector<std::string>& faults) {
  const auto& loaded = Service<Sprites>().loaded;
  for (const Placed& each : all) {
    const auto* image = dynamic_cast<Image*>(each.graphic);
    const std::string_view name = image && each.is_seen ? image->NameToFind() : "";
    // `loaded` may be unset; then built-in pictures alone count as there.
    if (!name.empty() && !Service<BuiltIn>().has_picture(name) && !(loaded && loaded(name)))
      faults.push_back(fmt::format("{} shows {}, which has not been loaded", Described(each.Node()), name));
  }
}

void CheckButtons(const std::vector<Placed>& all, std::vector<std::string>& remarks) {
  std::vector<std::pair<Ref<Object>, Placed>> buttons;  // each with all that takes touches for it
  for (const Placed& each : all) {
    const Ref<Object> button = each.takes_touches ? NearestWith<PressHandler>(&each.Node()) : nullptr;
    // An object that takes drags as well as presses is not measured as a button.
    if (!button || each.bounds.IsEmpty() || NearestWith<DragHandler>(button) == button) continue;
    const auto known = std::ranges::find_if(buttons, [&](const auto& one) { return one.first == button; });
    if (known == buttons.end()) {
      buttons.emplace_back(button, each);
    } else {
      // Only the bounds grow; window and clipping stay those of the button's first graphic.
      known->second.bounds = known->second.bounds.With(each.bounds);
    }
  }
  for (const auto& [button, placed] : buttons) {
    const Rect& bounds = placed.bounds;
    // A clipped button may just be scrolled away, so it is not reported. For size, the shorter
    // side counts after rounding: 63.6 passes as 64. A small button is remarked on only if a touch
    // at its middle would reach it, not if something covers it.
    if (!placed.is_clipped && !placed.window.Contains(bounds.Centre())) {
      remarks.push_back(Described(*button) + " is off the screen");
    } else if (std::round(std::min(bounds.Width(), bounds.Height())) < kLeastButton &&
               NearestWith<PressHandler>(TopHitAt(bounds.Centre())) == button) {
      remarks.push_back(fmt::format("{} is a small button: {:.0f} x {:.0f}", Described(*button),
                                    bounds.Width(), bounds.Height()));
    }
  }
}

}  // namespace

LayoutReport CheckLayout() {
  const std::vector<Placed> all = PlaceAll();
  LayoutReport report;
  CheckTexts(all, report.faults);
  CheckPictures(all, report.faults);
  CheckButtons(all, report.remarks);
  return report;
}

}  // namespace velumen
