/*
 * Turns one number, position, counted in entries, into a column of label cells and a selected
 * entry. Buttons, drags and the wheel all go through AddScrollPositionFloat, which starts the
 * StayOpen routine or renews its time and then moves the column. A lifted finger leaves a speed,
 * which the routine spends frame by frame in Coast. When the time runs out, Close settles on the
 * nearest entry, puts mainText back in place of the column and reports a change.
 */
#include "game/title/debug/ScrollDropdown.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/text/Label.h"
#include "engine/touch/Input.h"
#include "engine/values/Numbers.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<ScrollDropdown> registered;

constexpr int kNoEntry = -1;
constexpr float kAlmost = 0.01f;
/// A finger that rested longer than this before it was lifted flicks nothing.
constexpr int kFlickFrames = 2;

}  // namespace

void ScrollDropdown::Build() {
  // Two cells are the least with which the loop reaches count / 2 and so takes in templeteCenter:
  // with 5 cells that is number 2, with 2 cells number 1.
  const int count = std::max(*viewTextCount, 2);
  const Object& model = templete->Node();
  texts = {templete};
  for (int cell = 1; cell < count; ++cell) {
    texts.push_back(cell == count / 2 ? Ref<Label>(templeteCenter)
                                      : Copy(model, model.Parent())->Find<Label>());
  }
  ScrollRectSetActive(false);
  if (upButton) upButton->OnClick.Add(this, [this] { AddScrollPositionFloat(-1); });
  if (downButton) downButton->OnClick.Add(this, [this] { AddScrollPositionFloat(1); });
}

// ---- Entries and cells ----

std::string ScrollDropdown::Entry(int index) const {
  // The remainder is taken twice because % keeps the sign: with 12 entries, -1 becomes (-1 + 12) %
  // 12 = 11.
  if (isLoop && !Contents.empty()) index = (index % EntryCount() + EntryCount()) % EntryCount();
  return index >= 0 && index < EntryCount() ? Contents[index] : "";
}

float ScrollDropdown::CellHeight() const { return templete->Node().place.Size().y; }

int ScrollDropdown::SelectedValue() const {
  if (Contents.empty()) return 0;
  const int nearest = RoundHalfToEven(position);
  // Just before a round is full, the first entry stands in the middle.
  return isLoop && nearest == EntryCount() ? 0 : std::clamp(nearest, 0, EntryCount() - 1);
}

void ScrollDropdown::UpdateContent() { UpdateContent(RoundHalfToEven(position)); }

void ScrollDropdown::UpdateContent(int select) {
  // Forgetting the top entry makes ScrollPositionUpdate rewrite the cells even if the same index
  // stays on top, as it may when only Contents has changed.
  viewPosition.reset();
  // An empty list gives min(select, -1) and so 0; std::clamp does not allow an upper bound below
  // the lower one.
  position = static_cast<float>(std::max(0, std::min(select, EntryCount() - 1)));
  ScrollPositionUpdate(position);
  mainText->SetText(Entry(SelectedValue()));
}

void ScrollDropdown::ScrollPositionUpdate(float newPosition) {
  if (Contents.empty()) return;
  const float count = static_cast<float>(EntryCount());
  if (!isLoop) {
    position = std::clamp(newPosition, -*scrollRectPlay, count - 1 + scrollRectPlay);
  } else {
    // With 12 entries, -0.5 gives -1 rounds and position 11.5, and OnLoop fires -1.
    const float rounds = std::floor(newPosition / count);
    position = newPosition - rounds * count;
    if (rounds != 0) OnLoop.Fire(rounds > 0 ? 1 : -1);
  }

  // With 5 cells and position 3 this is floor(3 - 2.5 + 1) = 1: the cells hold entries 1 to 5, and
  // entry 3 sits at height 0.
  const int first = FloorToInt(position - static_cast<float>(*viewTextCount) / 2 + 1);
  const bool has_turned = std::exchange(viewPosition, first) != first;
  for (int entry = first; const Ref<Label>& cell : texts) {
    if (has_turned) cell->SetText(Entry(entry));
    cell->Node().place.SetAnchored({0, (position - static_cast<float>(entry++)) * CellHeight()});
  }
}

void ScrollDropdown::ScrollRectSetActive(bool active) {
  for (const Ref<Label>& cell : texts) cell->Node().SetActive(active);
  mainText->Node().SetActive(!active);
}

// ---- Open and closed ----

void ScrollDropdown::AddScrollPositionFloat(float entries) {
  Open();
  ScrollPositionUpdate(position + entries);
}

void ScrollDropdown::Open() {
  openTime = closeTime;
  if (staying_open.IsOver()) staying_open = Start(StayOpen());
}

Routine ScrollDropdown::StayOpen() {
  const int start_value = SelectedValue();
  ScrollRectSetActive(true);
  while (openTime > 0) {
    co_await NextFrame();
    const float seconds = Engine::Get().time.delta;
    Coast(seconds);
    // This has to follow Coast, which may renew openTime: a touch elsewhere then closes even a
    // coasting column.
    openTime = WasLeft() ? 0 : openTime - seconds;
  }
  Close(start_value);
}

void ScrollDropdown::Coast(float seconds) {
  const float pace = std::abs(speed) - drug * seconds;
  // Positions are clamped to scrollRectPlay past the ends; kAlmost lets one that lies there count
  // as being at the end in spite of rounding.
  const float room = scrollRectPlay - kAlmost;
  const bool is_at_an_end =
      !isLoop && (position < -room || position > static_cast<float>(EntryCount() - 1) + room);
  speed = pace > minSpeed && !is_at_an_end ? std::copysign(pace, speed) : 0;
  if (speed == 0) return;
  openTime = closeTime;
  ScrollPositionUpdate(position + speed * seconds);
}

/// A finger went down on something else.
bool ScrollDropdown::WasLeft() const {
  const Input& input = Service<Input>();
  return input.WentDown() && !ScreenBounds(Node()).Contains(input.Position());
}

void ScrollDropdown::Close(int oldValue) {
  speed = openTime = 0;
  ScrollRectSetActive(false);
  UpdateContent(SelectedValue());
  if (SelectedValue() != oldValue) OnValueChanged.Fire(SelectedValue());
}

void ScrollDropdown::OnDisable() {
  // The value from before the opening is local to the routine, so kNoEntry stands in for it. It
  // equals no index, and OnValueChanged fires whichever entry is selected.
  if (openTime > 0 && !IsEnding()) Close(kNoEntry);
}

// ---- Finger and wheel ----

void ScrollDropdown::OnDrag(const PointerEvent& event) {
  if (Contents.empty()) return;
  const float count = static_cast<float>(EntryCount());
  // A drag by one cell height moves (count - 1) / count entries: 11/12 with 12 entries, nothing
  // with a single one.
  last_drag = event.delta.y / CellHeight() / count * (count - 1);
  last_drag_frame = Engine::Get().time.frame;
  AddScrollPositionFloat(last_drag);
}

void ScrollDropdown::OnEndDrag(const PointerEvent&) {
  const Time& time = Engine::Get().time;
  if (time.delta <= 0 || time.frame > last_drag_frame + kFlickFrames) return;
  speed = std::clamp(slideSpeed * last_drag / time.delta, -*maxSpeed, *maxSpeed);
}

void ScrollDropdown::OnWheel(const PointerEvent&, float steps) {
  speed = 0;
  AddScrollPositionFloat(steps * scrolSensitivity);
}

}  // namespace velumen
