#pragma once

#include <climits>
#include <string>
#include <string_view>

#include "engine/draw/Graphic.h"
#include "engine/layout/Preferred.h"
#include "engine/text/TextForm.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextPaint.h"

namespace velumen {

/// A text in the object's rectangle. What does not fit reaches beyond it, unless the form wraps or shrinks
/// it.
///
///     <Label style="title" text="CONFIRM_TITLE"/>
///
/// docs/text.md lists its attributes. Changing it costs nothing until somebody looks or asks for a measure.
class Label : public Graphic, public HasPreferredSize {
 public:
  Label();
  void ReadTemplate(Attributes& attributes) override;
  void Build() override;
  void CopyLook(const Component& original) override;

  const std::string& Text() const { return text; }
  void SetText(std::string_view to);
  /// Shows the text of this key, in whatever language is chosen, until `SetText` is called.
  void SetKey(std::string_view to);
  /// Off for all that players wrote: "<size=400>" is then shown as it stands.
  void SetReadsTags(bool on);

  void SetForm(const TextForm& to);
  void SetTypeSize(float size);
  void SetAlign(TextAlign align);
  void SetWrap(bool on);

  const TextPaint& Paint() const { return paint; }
  void SetOutline(TextOutline to) { SetLook(paint.outline, to); }
  void SetShadow(TextShadow to) { SetLook(paint.shadow, to); }
  void SetGradient(std::optional<TextGradient> to) { SetLook(paint.gradient, to); }

  /// Without the tags; blanks and line feeds count.
  int CharacterCount() const;
  /// For typing a text out: only so many characters are drawn, each where it will stay. It holds for the
  /// texts that follow, too.
  void SetShownCharacters(int count) { SetLook(shown_characters, std::max(0, count)); }
  int ShownCharacters() const { return std::min(shown_characters, CharacterCount()); }
  static constexpr int kAllCharacters = INT_MAX;

  /// The square of a character, from the object's pivot. At `CharacterCount` and beyond it is the place,
  /// without width, where the next would begin.
  Rect CharacterBounds(int index) const;
  int LineCount() const { return Layout().LineCount(); }

  float PreferredWidth() const override;
  float PreferredHeight(float width) const override;

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  class LanguageWatch;

  template <class T>
  void SetLook(T& value, const T& to) {
    if (std::exchange(value, to) != to) MeshChanged();
  }
  void Show(std::string_view to);
  void ShapeChanged();
  void FormChanged();
  const ShapedText& Shaped() const;
  const TextLayout& Layout() const { return LayoutIn(Node().place.Size()); }
  const TextLayout& LayoutIn(Vec2 room) const;

  std::string text;
  std::string key;
  bool reads_tags = true;
  TextForm form;
  TextPaint paint;
  int shown_characters = kAllCharacters;

  mutable std::optional<ShapedText> shaped;
  mutable std::optional<TextLayout> layout;
  mutable Vec2 layout_room;
};

}  // namespace velumen
