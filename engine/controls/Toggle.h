#pragma once

#include <vector>

#include "engine/controls/ChangedBy.h"
#include "engine/templates/Link.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class Toggle;

/// Of the toggles below it one at most is on. A finger can't switch that one off.
class ToggleGroup : public Component {
 public:
  /// In the order of the tree; those of a group further down are not among them.
  std::vector<Ref<Toggle>> Toggles() const;
  /// The place among them of the one that is on, or -1.
  int Chosen() const;
  void Choose(int index);

  /// Another one is on now, or none (-1).
  Event<int, ChangedBy> OnChosen;
};

/// A switch, check box or radio button. It shows its object `on` or its object `off`.
class Toggle : public Component, public PressHandler {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void Build() override { Show(is_on); }
  void CopyLook(const Component& original) override { Show(static_cast<const Toggle&>(original).is_on); }

  bool IsOn() const { return is_on; }
  void SetOn(bool to, ChangedBy by = ChangedBy::Code);
  /// Tells nobody, not even its group: for a cell that gets another row.
  void Show(bool to);

  /// Only when it is switched; the one that a group switches off comes first.
  Event<bool, ChangedBy> OnChanged;

  void OnPointerClick(const PointerEvent&) override;

 private:
  Link<Object> on{this, "on"};
  OptionalLink<Object> off{this, "off"};
  bool is_on = false;
};

}  // namespace velumen
