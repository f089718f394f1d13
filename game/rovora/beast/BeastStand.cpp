/*
 * Puts one beast's figure on the stand and fits its shadow to it from the beast's table row.
 */
#include "game/rovora/beast/BeastStand.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/characters/QxMiniKyaraPosition.h"
#include "game/rovora/beast/BeastResponseConstantData.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/state/RovoraUtils.h"

namespace velumen {
namespace {

const Registered<BeastStand> registered;

}  // namespace

void BeastStand::Show(BeastId id) {
  // Goes first so that a missing figure leaves an empty stand with its shadow hidden.
  Clear();
  beast = InstantiateMiniKyaraDirect(BeastFigureFile(id), body, figure_scale);
  if (!beast) return;
  RovoraEventMiniKyaraUtil::SetPositionXWithCenterBone(beast, QxMiniKyaraPosition::Bone::Head);

  const RovoraBeastInfo& info = DataManager::rovoraBeastTable().GetInfo(id);
  shadow->SetActive(true);
  shadow->place.SetScale(BeastResponseConstantData::GetBeastShadowSize(info.shadow_size));
  // The figure was placed by its head, so the distance from head to body is taken off the table's
  // position.
  shadow->place.SetLocalX(static_cast<float>(info.shadow_position) -
                          RovoraEventMiniKyaraUtil::GetHeadToBodyOffset(beast));
}

void BeastStand::Clear() {
  if (beast) beast->Node().Destroy();
  shadow->SetActive(false);
}

}  // namespace velumen
