/*
 * Offers a list of texts that exists only while it is open. Open puts a new object under the
 * outermost canvas and gives it an invisible blocker and a sheet from the `list` template;
 * OpenList, on that sheet, fills it with recycled toggles. A choice runs from the toggle's
 * OnChanged through SetValue to Close, while a tap on the blocker goes to Close alone.
 */
#include "engine/controls/Dropdown.h"

#include <algorithm>
#include <optional>

#include "engine/Engine.h"
#include "engine/controls/Toggle.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/lists/Recycler.h"
#include "engine/lists/ScrollView.h"

namespace velumen {
namespace {

const Registered<Dropdown> registered;

/// Above the window that it drops out of; for a window of the scene still below all dialogs.
constexpr int kOrderAbove = 900;
constexpr float kGap = 4;
constexpr float kFadeTime = 0.1f;

/// Its blocker keeps a second one from being opened.
struct LastOpened {
  Ref<Dropdown> dropdown;
};

class Blocker : public Component, public PressHandler {
 public:
  explicit Blocker(Callback<> tapped) : tapped(std::move(tapped)) {}
  void OnPointerClick(const PointerEvent&) override { tapped(); }

 private:
  Callback<> tapped;
};

/// Below the control, or above it if there is more room; never beyond the ground that it lies on.
void PlaceList(Object& list, const Object& control, float height) {
  const Object& ground = *list.Parent();
  const Rect on_screen = ScreenBounds(control);
  const Rect beside{FromScreen(ground, on_screen.min), FromScreen(ground, on_screen.max)};
  const Rect room = ground.place.Bounds();
  // y grows upwards. With a room from 0 to 1000, a control from 600 to 660 and a height of 300,
  // 600 - 4 - 300 = 296 is inside, so top is 596 and the centre 446.
  const bool below = beside.min.y - kGap - height >= room.min.y || beside.Centre().y > room.Centre().y;
  const float top = below ? beside.min.y - kGap : beside.max.y + kGap + height;
  // The upper bound is applied last, so a list taller than the room keeps its top inside.
  list.place.SetLocal(
      {beside.Centre().x, std::min(room.max.y, std::max(top, room.min.y + height)) - height / 2});
  list.place.SetSize({beside.Width(), height});
}

}  // namespace

/// On the list's sheet, for as long as it is open.
class Dropdown::OpenList : public Component {
 public:
  explicit OpenList(Dropdown* owner) : owner(owner) {}

  void Build() override {
    const Ref<ScrollView> view = Node().FindBelow<ScrollView>();
    const int count = static_cast<int>(owner->options.size());
    // Placed twice: the first pass, 64 * 6.5 = 416 high by default, serves to measure what the
    // sheet adds around the view. If the view is then 396 high, frame is 20, and three options
    // give 64 * 3 + 20 = 212.
    PlaceList(Node(), owner->Node(), owner->itemHeight * *owner->linesShown);
    const float frame = Node().place.Size().y - view->ViewSize().y;
    PlaceList(Node(), owner->Node(),
              owner->itemHeight * std::min(static_cast<float>(count), *owner->linesShown) + frame);

    const Vec2 line{view->ViewSize().x, owner->itemHeight};
    recycler.emplace(view, Recycler::Shape{.cell = line},
                     Recycler::Cells{.make = [this, line](Object& parent) { return MakeItem(parent, line); },
                                     .wire = [this](int cell) { Wire(cell); },
                                     .bind = [this](int cell, int row) { Bind(items[cell], row); }});
    view->OnMoved.Add(this, [this] { recycler->Follow(); });
    recycler->Show(count);
    recycler->JumpTo(owner->value);
  }

 private:
  struct Item {
    Ref<Toggle> toggle;
    int row = 0;
  };

  Ref<Object> MakeItem(Object& parent, Vec2 size) {
    // Wire and Bind index `items` by cell number, which relies on cells being made in ascending
    // order.
    Object& made = items.emplace_back(Item{owner->item.Make<Toggle>(&parent)}).toggle->Node();
    made.place.SetSizeOffset(size);
    return &made;
  }

  void Wire(int cell) {
    items[cell].toggle->OnChanged.Add(this, [this, cell] {
      // A local Ref, because listeners of OnChanged may close the list, and this component with
      // it, or destroy the drop-down itself.
      const Ref<Dropdown> dropdown = owner;
      dropdown->SetValue(items[cell].row, ChangedBy::Finger);
      if (dropdown) dropdown->Close();
    });
  }

  void Bind(Item& shown, int row) {
    shown.row = row;
    shown.toggle->Node().name = owner->options[row];
    // SetOn would fire OnChanged, and the handler from Wire would take mere scrolling for a
    // choice.
    shown.toggle->Show(row == owner->value);
    const auto write = [&](auto& self, const Object& object) -> void {
      if (const Ref<Label> label = object.Find<Label>()) label->SetText(owner->options[row]);
      object.EachChild([&](const Object& child) { self(self, child); });
    };
    write(write, shown.toggle->Node());
  }

  Ref<Dropdown> owner;
  std::vector<Item> items;
  std::optional<Recycler> recycler;
};

void Dropdown::ReadTemplate(Attributes& attributes) { attributes.Bind("onChanged", OnChanged); }

void Dropdown::SetOptions(std::vector<std::string> to) {
  // Comes first because an open list reads `options` by row, and a shorter vector would leave rows
  // beyond its end.
  Close();
  options = std::move(to);
  SetValue(value);
}

void Dropdown::SetValue(int to, ChangedBy by) {
  // With 5 options, 9 becomes 4. With none, the upper bound is -1 and max lifts it to 0, which is
  // why Caption tests for empty.
  const int before = std::exchange(value, std::max(0, std::min(to, static_cast<int>(options.size()) - 1)));
  caption->SetText(Caption());
  if (value != before) OnChanged.Fire(value, by);
}

std::string Dropdown::Caption() const { return options.empty() ? "" : options[value]; }

void Dropdown::OnPointerClick(const PointerEvent&) {
  if (CanvasGroup::AllowsInteraction(Node())) Open();
}

void Dropdown::Open() {
  if (opened || options.empty() || !IsActive()) return;
  opened = Canvas::Outermost(Node())->Node().AddChild(Node().name + " (open)");
  Service<LastOpened>().dropdown = this;
  opened->place.SetAnchors({0, 0}, {1, 1});
  const Order order = OrderOf(Node());
  opened->Add<Canvas>()->SetOrder({order.layer, order.number + kOrderAbove});

  const Ref<Object> blocker = opened->AddChild("blocker");
  blocker->place.SetAnchors({0, 0}, {1, 1});
  blocker->Add<Image>()->SetAlpha(0);
  blocker->Add<Blocker>(Callback<>(this, &Dropdown::Close));
  BlockerMade(*blocker);

  const Ref<Object> sheet = list.Make(opened);
  sheet->Add<OpenList>(this);
  const Ref<CanvasGroup> fading = sheet->Add<CanvasGroup>();
  fading->SetAlpha(0);
  FadeTo(fading, 1, kFadeTime);
}

void Dropdown::Close() {
  if (!opened) return;
  // `opened` is cleared before Destroy, so a Close called meanwhile returns at once.
  std::exchange(opened, nullptr)->Destroy();
  if (!IsEnding()) ListClosed();
}

bool Dropdown::CloseOpenList() {
  const Ref<Dropdown> dropdown = Service<LastOpened>().dropdown;
  // Close leaves LastOpened as it is, so the drop-down found there may have closed or gone since.
  if (!dropdown || !dropdown->IsOpen()) return false;
  dropdown->Close();
  return true;
}

}  // namespace velumen
