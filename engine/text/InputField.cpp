/*
 * Runs a text field of one line: keys, composed words and touches change the editor, and `Show`
 * carries its state to the label and the marks. Which field is being edited stands only in the
 * `Keyboard` service, so there is one at most. A word that is being composed stays in `composing`,
 * outside the editor and outside `Text`, until it is typed. Events run foreign code that may
 * destroy the field, so methods that go on after one first check a `Ref` to themselves.
 */
#include "engine/text/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

const Registered<InputField> registered;

constexpr float kStroke = 2;     // of the caret, and of the line under a word that is being composed
constexpr float kOverhang = 3;   // of the marks, above and below the characters
constexpr double kBlink = 1.06;  // seconds from one appearance of the caret to the next
constexpr char32_t kPasswordSign = U'*';

}  // namespace

void InputField::ReadTemplate(Attributes& attributes) {
  attributes.Read("limit", editor.limit);
  attributes.Read("password", password);
  if (const auto key = attributes.TextKey("placeholder")) hint->SetKey(*key);
  attributes.Bind("onChanged", OnChanged);
  attributes.Bind("onEndEdit", OnEndEdit);
}

void InputField::Build() {
  // A typed "<b>" must count as three characters, or the editor's places would not match the
  // label's.
  label->SetReadsTags(false);
  Show();
}

void InputField::CopyLook(const Component& original) {
  const auto& from = static_cast<const InputField&>(original);
  editor = from.editor;
  password = from.password;
  Show();
}

void InputField::OnFrame() {
  if (!IsEditing()) return;
  const Input& input = Service<Input>();
  const bool touched_elsewhere = input.WentDown() && !ScreenBounds(Node()).Contains(input.Position());
  if (touched_elsewhere || !MayEdit()) return EndEditing();
  // Seen for the first 0.53 of every 1.06 seconds. `Show` resets `shown_at`, so the caret stays
  // visible while somebody types: 2 seconds later the remainder is 0.94 and it is hidden.
  caret->SetEnabled(std::fmod(Engine::Get().time.real - shown_at, kBlink) < kBlink / 2);
}

void InputField::SetText(std::string_view text) {
  // The same text again leaves the caret and a half-composed word alone.
  if (text == Text()) return;
  editor.SetText(text);
  composing.clear();
  Show();
}

void InputField::SetPassword(bool on) {
  password = on;
  Show();
}

void InputField::SetInteractable(bool on) {
  interactable = on;
  if (!on) EndEditing();
}

// ---- Editing ----

bool InputField::MayEdit() const {
  return interactable && IsActive() && CanvasGroup::AllowsInteraction(Node());
}
bool InputField::IsEditing() const { return Service<Keyboard>().field.OrNull() == this; }

void InputField::BeginEditing() {
  if (IsEditing() || !MayEdit()) return;
  const Ref<InputField> self = this;
  // Ends the editing of another field first. Its `OnEndEdit` may destroy this one, hence the check
  // that follows.
  Service<Keyboard>().EndEditing();
  if (!self) return;
  Service<Keyboard>().field = self;
  text_at_begin = Text();
  editor.MoveTo(editor.Length());
  Show();
}

void InputField::EndEditing() {
  if (!IsEditing()) return;
  // Cleared before any event fires, so a handler that calls `EndEditing` again returns at once.
  Service<Keyboard>().field = nullptr;
  if (IsEnding()) return;
  const Ref<InputField> self = this;
  // May fire `OnChanged`, so that `OnEndEdit` comes last and with the kept word in its text.
  KeepWord();
  if (!self) return;
  Show();
  OnEndEdit.Fire(Text());
}

void InputField::Type(std::string_view text) {
  const std::string before = Text();
  composing.clear();
  editor.Insert(text);
  ShowAndTell(before);
}

void InputField::Compose(std::string_view text) {
  const std::string before = Text();
  composing = ToCharacters(text);
  // This alone can change `Text`: with "b" selected in "abc", the first composed letter leaves
  // "ac" and fires `OnChanged`.
  if (!composing.empty()) editor.Insert("");  // the word takes the place of the selection
  ShowAndTell(before);
}

bool InputField::KeepWord() {
  if (composing.empty()) return false;
  Service<Keyboard>().has_kept_word = true;
  Type(FromCharacters(composing));
  return true;
}

void InputField::Press(EditKey key, bool with_shift) {
  if (!composing.empty()) return;  // the keys are the input method's
  const Ref<InputField> self = this;
  const std::string before = Text();
  Edit(key, with_shift);
  ShowAndTell(before);
  // Escape has already put the old text back in `Edit`, so `OnChanged` comes before `OnEndEdit`.
  // Tab ends nothing by itself: `BeginEditing` of the next field does, and without a next field
  // this one stays in use.
  if (self && (key == EditKey::Enter || key == EditKey::Escape)) EndEditing();
  if (self && key == EditKey::Tab) PassOn(with_shift);
}

/// To the next field on the same canvas, if there is one.
void InputField::PassOn(bool backwards) {
  const Ref<Canvas> canvas = Node().FindAbove<Canvas>();
  if (!canvas) return;
  std::vector<Ref<InputField>> fields;
  Gather(canvas->Node(), fields);
  if (backwards) std::ranges::reverse(fields);
  const auto own = std::ranges::find(fields, this, &Ref<InputField>::OrNull);
  // On the second of three fields the distance is 2 and the third begins. It is 1 on the last, and
  // 0 if a handler has made this field uneditable so that it was not gathered.
  if (fields.end() - own > 1) own[1]->BeginEditing();
}

// Depth first, an object before its children, so Tab follows the order of the tree and skips
// fields that may not be edited.
void InputField::Gather(Object& below, std::vector<Ref<InputField>>& fields) {
  if (const auto field = below.Find<InputField>(); field && field->MayEdit()) fields.push_back(field);
  for (const auto& child : below.Children()) Gather(*child, fields);
}

void InputField::Edit(EditKey key, bool with_shift) {
  switch (key) {
    case EditKey::Left:
      return editor.Step(-1, with_shift);
    case EditKey::Right:
      return editor.Step(1, with_shift);
    case EditKey::Home:
      return editor.MoveTo(0, with_shift);
    case EditKey::End:
      return editor.MoveTo(editor.Length(), with_shift);
    case EditKey::Backspace:
      return editor.Erase(-1);
    case EditKey::Delete:
      return editor.Erase(1);
    case EditKey::Enter:
    case EditKey::Tab:
      return;
    case EditKey::Escape:
      return editor.SetText(text_at_begin);
    case EditKey::SelectAll:
      // The first move drops the selection and sets its fixed end, and the second stretches it to
      // the end.
      editor.MoveTo(0);
      return editor.MoveTo(editor.Length(), true);
    case EditKey::Copy:
      return Copy();
    case EditKey::Cut:
      Copy();
      return editor.Insert("");
    case EditKey::Paste:
      return editor.Insert(Service<Device>().clipboard());
  }
}

void InputField::Copy() const {
  if (editor.HasSelection() && !password) Service<Device>().CopyToClipboard(editor.Selected());
}

void InputField::ShowAndTell(const std::string& text_before) {
  Show();
  // The event comes last, for the field may be gone after it.
  if (const std::string text = Text(); text != text_before) OnChanged.Fire(text);
}

// ---- Touch ----

void InputField::OnPointerClick(const PointerEvent& event) {
  if (was_dragged) return;
  const Ref<InputField> self = this;
  const int place = PlaceAt(event.position);  // before the text scrolls to its end
  // `BeginEditing` puts the caret at the end and scrolls there. Going back to the old scroll keeps
  // the tapped character under the finger.
  const float scroll = label->Node().place.Anchored().x;
  BeginEditing();
  if (!self || !IsEditing() || !composing.empty()) return;
  label->Node().place.SetAnchoredX(scroll);
  editor.MoveTo(place);
  Show();
}

bool InputField::WantsDrag(Vec2 way) const { return IsEditing() && std::abs(way.x) > std::abs(way.y); }

void InputField::OnBeginDrag(const PointerEvent& event) {
  was_dragged = IsEditing();
  // From where the finger went down, not from where it is now: it has already moved some way
  // before the drag begins.
  if (IsEditing() && composing.empty()) editor.MoveTo(PlaceAt(event.press_position));
}

void InputField::OnDrag(const PointerEvent& event) {
  if (!IsEditing() || !composing.empty()) return;
  editor.MoveTo(PlaceAt(event.position), true);
  Show();
}

// Counts the characters whose centre lies left of the point. With characters 20 wide from 0, x =
// 25 gives 1 and x = 31 gives 2, so the caret goes to the nearer edge.
int InputField::PlaceAt(Vec2 screen_point) const {
  const float x = FromScreen(label->Node(), screen_point).x;
  int place = 0;
  while (place < label->CharacterCount() && label->CharacterBounds(place).Centre().x < x) ++place;
  return place;
}

// ---- What is seen ----

void InputField::Show() {
  std::u32string shown = editor.Characters();
  // One `char32_t` is one character of the label, so places in the editor hold there too, and a
  // password keeps its length in stars.
  shown.insert(editor.Caret(), composing);
  if (password) shown.assign(shown.size(), kPasswordSign);
  label->SetText(FromCharacters(shown));
  hint->SetEnabled(shown.empty());
  shown_at = Engine::Get().time.real;

  const bool editing = IsEditing();
  if (lit) lit->SetActive(editing);
  caret->SetEnabled(editing);
  selection->SetEnabled(editing && editor.HasSelection());
  underline->SetEnabled(!composing.empty());
  if (editing) return ShowMarks();
  label->Node().place.SetAnchoredX(0);
}

void InputField::ShowMarks() {
  const int caret_place = editor.Caret() + static_cast<int>(composing.size());
  // Needs no shift for the composed word, since composing has already removed the selection.
  Cover(*selection, editor.SelectionBegin(), editor.SelectionEnd());

  Cover(*underline, editor.Caret(), caret_place);
  Place& line = underline->Node().place;
  // Moved by half the old height before the height changes: a mark 52 high round 0 goes down to
  // -26 and only then becomes a thin line.
  line.SetLocalY(line.Local().y - line.Size().y / 2);
  line.SetHeight(kStroke);

  Cover(*caret, caret_place, caret_place);
  caret->Node().place.SetWidth(kStroke);
  ScrollTo(caret->Node().place.Local().x);
}

// Reaches from the left edge of `begin` to that of `end`, which may be the place after the last
// character. If both are the same the mark has no width, so the caret gets its own afterwards.
void InputField::Cover(Image& mark, int begin, int end) const {
  const Rect first = label->CharacterBounds(begin);
  const Rect span{first.min, {label->CharacterBounds(end).min.x, first.max.y}};
  mark.Node().place.SetLocal(span.Centre());
  mark.Node().place.SetSize(span.Grown({0, kOverhang}).Size());
}

/// As little as brings `x` into view, and never so far that there is room to spare beside a long text.
void InputField::ScrollTo(float x) {
  const Rect room = view->place.Bounds();
  const float begin = label->CharacterBounds(0).min.x,
              end = label->CharacterBounds(Label::kAllCharacters).min.x;
  Place& place = label->Node().place;
  // With a room from 0 to 200, no scroll yet and the caret at 250, this gives -50, which puts the
  // caret on the right edge. A caret that is in view already changes nothing.
  const float needed = std::min(std::max(place.Anchored().x, room.min.x - x), room.max.x - x);
  // If the text then shrinks from 300 to 220, a scroll of -100 is pulled back to -20. For a text
  // that fits both limits are 0. The lower is never above 0 nor the upper below it, as `clamp`
  // needs.
  place.SetAnchoredX(
      std::clamp(needed, std::min(0.0f, room.max.x - end), std::max(0.0f, room.min.x - begin)));
}

}  // namespace velumen
