/*
 * Applies a group's switches to everything below its object. Alpha and touches travel down through
 * Surround, while AllowsInteraction climbs from a control to the root. As that answer is only
 * given when asked for, TellListeners announces that it may have changed.
 */
#include "engine/draw/CanvasGroup.h"

#include "engine/draw/Stage.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

void FindListeners(const Object& object, std::vector<Ref<CanvasGroup::Listener>>& found) {
  object.EachComponent([&](Component& component) {
    if (auto* listener = dynamic_cast<CanvasGroup::Listener*>(&component)) {
      // A listener has no life of its own to watch, so the reference borrows that of its
      // component.
      found.emplace_back(listener, component.Life());
    }
  });
  object.EachChild([&](const Object& child) { FindListeners(child, found); });
}

const Registered<CanvasGroup> registered;

}  // namespace

void CanvasGroup::ReadTemplate(Attributes& attributes) {
  // Through the setter for its limits: 1.5 becomes 1.
  if (float read; attributes.Read("alpha", read)) SetAlpha(read);
  attributes.Read("interactable", interactable);
  attributes.Read("takesTouches", takes_touches);
}

void CanvasGroup::CopyLook(const Component& original) {
  const auto& from = static_cast<const CanvasGroup&>(original);
  alpha = from.alpha;
  interactable = from.interactable;
  takes_touches = from.takes_touches;
}

void CanvasGroup::OnEnable() {
  // An interactable group forbids nothing, so enabling it changes no answer.
  if (!interactable) TellListeners();
}

void CanvasGroup::OnDisable() {
  if (!interactable && Node().IsActive()) TellListeners();
}

void CanvasGroup::SetInteractable(bool on) {
  if (std::exchange(interactable, on) != on) TellListeners();
}

void CanvasGroup::TellListeners() {
  std::vector<Ref<Listener>> listeners;
  FindListeners(Node(), listeners);
  for (const Ref<Listener>& listener : listeners) {
    // The list is gathered beforehand, and an earlier listener's answer may have ended this one.
    if (listener) listener->OnGroupChanged();
  }
}

bool CanvasGroup::AllowsInteraction(const Object& object) {
  const Ref<CanvasGroup> group = object.Find<CanvasGroup>();
  if (group && group->IsEnabled() && !group->IsEnding() && !group->interactable) return false;
  return !object.Parent() || AllowsInteraction(*object.Parent());
}

void CanvasGroup::Surround(Surroundings& here) {
  // Nested groups multiply: 0.5 within 0.5 draws at 0.25.
  here.alpha *= alpha;
  here.takes_touches = here.takes_touches && takes_touches;
}

}  // namespace velumen
