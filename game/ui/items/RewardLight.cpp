/*
 * Shows a prize either as a reward cell or under a caption alone, and restarts the same spring
 * each time.
 */
#include "game/ui/items/RewardLight.h"

#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<RewardLight> registered;

}  // namespace

void RewardLight::Show(const RewardInfo& reward, std::string name) {
  item->Node().SetActive(true);
  item->Show(reward);
  // Has to come after `Show`, which turns the count on again; the caption gives the number
  // instead, from 2 up.
  item->DisableCount();
  if (name.empty()) name = reward.GetName();
  caption->SetText(name + (reward.count > 1 ? " ×" + Util::Get3DigitSring(reward.count) : ""));
  SpringUp();
}

void RewardLight::ShowOwn(std::string name) {
  item->Node().SetActive(false);
  caption->SetText(std::move(name));
  SpringUp();
}

void RewardLight::SpringUp() {
  // A spring still running from the last prize would pull against the new one.
  KillTweens(Ref<Object>(stand));
  stand->place.SetScale(0.4f);
  ScaleTo(stand, {1, 1}, 0.4f).With(Ease::OutBack);
}

}  // namespace velumen
