/*
 * Switches toggles and keeps at most one of a group on. A group stores no list but gathers its
 * toggles from the tree at each call. SetOn collects the toggles that must flip, shows their new
 * states, then fires OnChanged for each and OnChosen once.
 */
#include "engine/controls/Toggle.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"

namespace velumen {
namespace {

const Registered<Toggle, ToggleGroup> registered;

void Gather(const Object& object, std::vector<Ref<Toggle>>& toggles) {
  if (const Ref<Toggle> toggle = object.Find<Toggle>()) toggles.push_back(toggle);
  object.EachChild([&](const Object& child) {
    // Tested on children only, so that the walk can start at the group's own node.
    if (!child.Find<ToggleGroup>()) Gather(child, toggles);
  });
}

}  // namespace

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
  std::vector<Ref<Toggle>> toggles;
  Gather(Node(), toggles);
  return toggles;
}

int ToggleGroup::Chosen() const {
  const std::vector<Ref<Toggle>> toggles = Toggles();
  const auto chosen = std::ranges::find_if(toggles, [](const Ref<Toggle>& toggle) { return toggle->IsOn(); });
  return chosen == toggles.end() ? -1 : static_cast<int>(chosen - toggles.begin());
}

void ToggleGroup::Choose(int index) {
  const std::vector<Ref<Toggle>> toggles = Toggles();
  if (index >= 0 && index < std::ssize(toggles)) return toggles[index]->SetOn(true);
  // Any index out of range, not just -1, switches the chosen toggle off.
  if (const int chosen = Chosen(); chosen >= 0) toggles[chosen]->SetOn(false);
}

void Toggle::ReadTemplate(Attributes& attributes) {
  attributes.Read("isOn", is_on);
  attributes.Bind("onChanged", OnChanged);
}

void Toggle::Show(bool to) {
  is_on = to;
  on->SetActive(is_on);
  if (off) off->SetActive(!is_on);
}

void Toggle::SetOn(bool to, ChangedBy by) {
  if (is_on == to) return;
  const Ref<ToggleGroup> group = Node().FindAbove<ToggleGroup>();
  std::vector<Ref<Toggle>> changed = group && to ? group->Toggles() : std::vector<Ref<Toggle>>{};
  // Leaves those that are on; this toggle is still off then and is added last. Switching on B
  // while A is on gives {A, B}.
  std::erase_if(changed, [](const Ref<Toggle>& other) { return !other->is_on; });
  changed.emplace_back(this);
  // First all the states, so that every listener finds the group as it will stay.
  for (const Ref<Toggle>& toggle : changed) toggle->Show(!toggle->is_on);
  for (const Ref<Toggle>& toggle : changed) {
    // A listener called earlier in this loop may have destroyed this one.
    if (toggle) toggle->OnChanged.Fire(toggle->is_on, by);
  }
  if (group) group->OnChosen.Fire(group->Chosen(), by);
}

void Toggle::OnPointerClick(const PointerEvent&) {
  if (!CanvasGroup::AllowsInteraction(Node())) return;
  if (!is_on || !Node().FindAbove<ToggleGroup>()) SetOn(!is_on, ChangedBy::Finger);
}

}  // namespace velumen
