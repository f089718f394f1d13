/*
 * Turns a text into quads by stages that are kept: `Shaped` reads the tags and shapes, `LayoutIn`
 * sets the lines for a room, and `BuildMesh` paints. Each stage is made when it is first asked
 * for. A change drops only what it spoils: `ShapeChanged` both caches, `FormChanged` the layout,
 * and a change of paint just the mesh. Labels with a key look it up again when the language
 * changes.
 */
#include "engine/text/Label.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextPainter.h"
#include "engine/text/Wording.h"

namespace velumen {
namespace {

const Registered<Label> registered;

void ReadForm(Attributes& attributes, TextForm& form) {
  attributes.ReadChoice("font", form.typeface, {"serif", "sans"});
  attributes.Read("fontSize", form.size);
  attributes.Read("lineHeight", form.line);
  attributes.Read("letterSpacing", form.spacing);
  attributes.ReadChoice("align", form.align, {"left", "center", "right"});
  attributes.ReadChoice("stand", form.stand, {"top", "middle", "bottom"});
  attributes.Read("wrap", form.wrap);
  attributes.Read("upright", form.upright);
  attributes.Read("shrinkTo", form.smallest);
}

void ReadPaint(Attributes& attributes, TextPaint& paint) {
  constexpr float kUsualOutline = 2;
  // A colour alone is enough for an outline. The width is read afterwards, so that it can replace
  // the usual one.
  if (attributes.Read("outline", paint.outline.color)) paint.outline.width = kUsualOutline;
  attributes.Read("outlineWidth", paint.outline.width);
  attributes.Read("shadow", paint.shadow.color);
  attributes.Read("shadowOffset", paint.shadow.offset);
  if (TextGradient gradient; attributes.Read("gradientFrom", gradient.first)) {
    attributes.Read("gradientTo", gradient.second);
    attributes.Read("gradientAngle", gradient.angle);
    paint.gradient = gradient;
  }
}

/// No label can show more than this many bytes, and shaping takes a hundred times the text's memory. What a
/// player wrote is a name or a comment, and stands in lists by the dozen.
std::string_view Showable(std::string_view text, bool is_players) {
  std::size_t end = is_players ? 2'000 : 64'000;
  // `text[end]` is the first byte to go. If it lies inside a UTF-8 character, the cut moves back
  // to where that begins: with characters of three bytes, 2,000 becomes 1,998, or 666 whole
  // characters.
  if (text.size() <= end) return text;
  while (end > 0 && (text[end] & 0xC0) == 0x80) --end;
  return text.substr(0, end);
}

}  // namespace

/// One listener for all labels: they come and go by the hundred, and the language hardly ever changes.
class Label::LanguageWatch : public Living {
 public:
  LanguageWatch() {
    Service<Wording>().OnChanged.Add(this, [] { Refresh(Engine::Get().Top()); });
    Service<Fonts>().OnChanged.Add(this, [] { Refresh(Engine::Get().Top()); });
  }

 private:
  static void Refresh(const Object& object) {
    for (const Ref<Label>& label : object.FindAll<Label>()) {
      // A copy, because `SetKey` takes a view and assigns it to `key`, the very string it would
      // point into.
      if (!label->key.empty()) label->SetKey(std::string(label->key));
      // Needed even where the words stay the same: `Show` then returns early, but the font may be
      // another.
      label->ShapeChanged();
    }
    for (const Ref<Object>& child : object.Children()) Refresh(*child);
  }
};

Label::Label() { colors_its_mesh = snaps_to_pixels = true; }

void Label::ReadTemplate(Attributes& attributes) {
  Graphic::ReadTemplate(attributes);
  ReadForm(attributes, form);
  ReadPaint(attributes, paint);
  attributes.Read("tags", reads_tags);
  if (const auto literal = attributes.Text("literal")) SetText(*literal);
  // Read after the literal, so the key wins if both are given.
  if (const auto written = attributes.TextKey("text")) SetKey(*written);
}

// Asking for the service brings the one listener into being.
void Label::Build() { Service<LanguageWatch>(); }

void Label::CopyLook(const Component& original) {
  Graphic::CopyLook(original);
  const auto& from = static_cast<const Label&>(original);
  text = from.text;
  key = from.key;
  reads_tags = from.reads_tags;
  form = from.form;
  paint = from.paint;
  shown_characters = from.shown_characters;
  ShapeChanged();
}

void Label::SetText(std::string_view to) {
  Show(to);
  // Without its key, the label keeps this text when the language changes.
  key.clear();
}

void Label::SetKey(std::string_view to) {
  const std::optional<std::string> found = Service<Wording>().find(to);
  if (!found && !to.empty()) Service<Wording>().report_missing(to);
  Show(found.value_or(""));
  // Kept even if nothing was found, so that a later change of language can still fill the label.
  key = to;
}

void Label::Show(std::string_view to) {
  to = Showable(to, /*is_players=*/false);
  if (text == to) return;
  text = to;
  ShapeChanged();
}

void Label::SetReadsTags(bool on) {
  if (std::exchange(reads_tags, on) != on) ShapeChanged();
}

void Label::SetForm(const TextForm& to) {
  if (form == to) return;
  // Shaping depends on the typeface only. Size, spacing and wrapping are matters of the layout, so
  // the costly shaping is kept.
  if (form.typeface != to.typeface) shaped.reset();
  form = to;
  FormChanged();
}

void Label::SetTypeSize(float size) {
  TextForm changed = form;
  changed.size = size;
  // Keeps the proportion: a size of 30 with lines of 46, set to 15, gets lines of 23. A size of 0
  // has no proportion, and the line stays.
  if (form.size > 0) changed.line *= size / form.size;
  SetForm(changed);
}

void Label::SetAlign(TextAlign align) {
  if (std::exchange(form.align, align) != align) FormChanged();
}

void Label::SetWrap(bool on) {
  if (std::exchange(form.wrap, on) != on) FormChanged();
}

void Label::ShapeChanged() {
  shaped.reset();
  FormChanged();
}

void Label::FormChanged() {
  layout.reset();
  MeshChanged();
  LayoutChanged(Node());
}

// The tighter limit for players' texts applies here and not to `text`, so turning the tags on
// again brings back the rest.
const ShapedText& Label::Shaped() const {
  if (!shaped)
    shaped.emplace(reads_tags ? ReadTags(text) : WithoutReadingTags(Showable(text, /*is_players=*/true)),
                   form.typeface);
  return *shaped;
}

// Keeps the layout of one room only; asking by turns for two sizes sets the text each time.
const TextLayout& Label::LayoutIn(Vec2 room) const {
  if (!layout || room != layout_room) {
    layout = LayOut(Shaped(), form, room);
    layout_room = room;
  }
  return *layout;
}

int Label::CharacterCount() const { return static_cast<int>(Shaped().steps.size()); }

Rect Label::CharacterBounds(int index) const {
  const Rect bounds = Node().place.Bounds();
  const TextLayout& set = LayoutIn(bounds.Size());
  // Any index past the last character gives the end, so callers may pass `kAllCharacters`.
  const CharacterPlace& place = index < CharacterCount() ? set.characters.at(index) : set.end;
  const Vec2 upper_left = bounds.At({0, 1});
  return {upper_left + place.LowerLeft(), upper_left + place.UpperRight()};
}

// Rounded up, since a label given less than its measured width might have to wrap.
float Label::PreferredWidth() const { return std::ceil(Measure(Shaped(), form).x); }
float Label::PreferredHeight(float width) const { return std::round(Measure(Shaped(), form, width).y); }

void Label::BuildMesh(Mesh& mesh, const Rect& bounds) {
  if (text.empty()) return;
  const TextPainter painter(Shaped(), LayoutIn(bounds.Size()), bounds.At({0, 1}));
  painter.Paint(mesh, GetColor().WithAlpha(1), paint, shown_characters);
}

}  // namespace velumen
