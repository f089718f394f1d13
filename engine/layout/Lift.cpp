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
  Vec2 scale_by_lifting;  // what makes up for the scales of its old parents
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
  const Vec2 scale = control->place.Scale();
  control->SetParent(above, Object::Keep::OnScreen);
  const Ref<Lifted> lifted = control->Find<Lifted>();
  lifted->scale_by_lifting = lifted->scale_by_lifting + control->place.Scale() - scale;
  if (slot) slot->SetActive(control->IsSwitchedOn());
}

void PutBack(const Ref<Object>& control) {
  const Ref<Lifted> lifted = control ? control->Find<Lifted>() : nullptr;
  if (!lifted) return;
  if (!lifted->slot) return control->Destroy();
  // A button is often put back by its own click: it is shrunk then, and about to spring back.
  const Vec2 scale = control->place.Scale() - lifted->scale_by_lifting;
  CopyPlace(lifted->slot->place, control->place);
  control->place.SetScale(scale);
  control->SetParent(lifted->slot->Parent(), Object::Keep::LocalValues, lifted->slot->SiblingIndex());
  lifted->Destroy();
}

}  // namespace velumen
