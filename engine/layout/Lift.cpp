#include "engine/layout/Lift.h"

#include "engine/layout/Groups.h"

namespace velumen {
namespace {

void CopyPlace(const Place& from, Place& to) {
  to.SetAnchors(from.AnchorMin(), from.AnchorMax());
  to.SetPivot(from.Pivot());
  to.SetSizeOffset(from.SizeOffset());
  to.SetAnchored(from.Anchored());
  to.SetScale(from.Scale());
  to.SetAngle(from.Angle());
}

class Lifted : public Component {
 public:
  explicit Lifted(Ref<Object> slot) : slot(slot) {}
  void OnDestroy() override {
    if (slot) slot->Destroy();
  }

  Ref<Object> slot;
};

}  // namespace

void Lift(const Ref<Object>& control, const Ref<Object>& above) {
  Ref<Object> slot;
  if (!control->Find<Lifted>()) {
    const Vec2 size = control->place.Size();  // settles the layout before the slot disturbs it
    slot = control->Parent()->AddChild(control->name + " (lifted)", control->SiblingIndex());
    slot->SetActive(false);
    CopyPlace(control->place, slot->place);
    slot->place.SetSize(size);
    if (const Ref<LayoutItem> item = control->Find<LayoutItem>()) {
      const Ref<LayoutItem> copy = slot->Add<LayoutItem>();
      copy->SetIgnored(item->IsIgnored());
      copy->SetGrow(item->Grow());
    }
    control->Add<Lifted>(slot);
  }
  control->SetParent(above, Object::Keep::OnScreen);
  if (slot) slot->SetActive(control->IsSwitchedOn());
}

void PutBack(const Ref<Object>& control) {
  const Ref<Lifted> lifted = control ? control->Find<Lifted>() : nullptr;
  if (!lifted) return;
  if (!lifted->slot) return control->Destroy();
  CopyPlace(lifted->slot->place, control->place);
  control->SetParent(lifted->slot->Parent(), Object::Keep::LocalValues, lifted->slot->SiblingIndex());
  lifted->Destroy();
}

}  // namespace velumen
