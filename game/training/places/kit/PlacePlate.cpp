/*
 * Puts a place's plate behind a header and plays its entrance as a tween. Build picks both sprites
 * by the place setting. ShowCutInPlate hands its caller the callback that ends the tween early.
 */
#include "game/training/places/kit/PlacePlate.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/training/model/IkuseiScreenUtil.h"

namespace velumen::Ikusei {

namespace {
const Registered<PlacePlate> registered;
}

Ref<PlacePlate> PlacePlate::Add(std::string_view name, Object& header) {
  const auto made = Instantiate<PlacePlate>(name, &header);
  made->Node().SetSiblingIndex(0);
  return made;
}

void PlacePlate::Build() {
  medallion->SetSprite("place_medallion_" + *place);
  prop->SetSprite("place_prop_" + *place);
}

Callback<> PlacePlate::ShowCutInPlate() {
  showing.Kill();
  showing = IkuseiUtil::AnimateCutInPlate(cutInPlate, {});
  return {this, &PlacePlate::SkipCutInPlate};
}

void PlacePlate::SkipCutInPlate() {
  // Killed before hiding, so that the tween drives no hidden plate.
  showing.Kill();
  cutInPlate->Node().SetActive(false);
}

}  // namespace velumen::Ikusei
