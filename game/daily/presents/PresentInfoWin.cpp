/*
 * Fills a window with one present's title, date, message and first reward, and runs the caller's
 * callback when the player takes it.
 */
#include "game/daily/presents/PresentInfoWin.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/Dates.h"
#include "game/daily/presents/SinglePresent.h"
#include "game/ui/items/RewardLight.h"

namespace velumen {
namespace {

const Registered<PresentInfoWin> registered;

constexpr float kTallestMessage = 407;

}  // namespace

void PresentInfoWin::OpenWin(const PresentInfo::Info& present, Callback<> on_receive) {
  receive = std::move(on_receive);
  title->SetText(present.title);
  date->SetText(Util::ConvertQxDateTimeLong(present.post_time));
  description->SetText(present.body);
  // The body must already be set, since its height is measured here at the width of the scroll
  // area: a message 250 high gets 250, one of 600 gets 407.
  scroll->place.SetHeight(std::min(kTallestMessage, description->PreferredHeight(scroll->place.Size().x)));
  receive_button->SetActive(!present.received);
  limit_mask->SetActive(FitOf(present) == PresentFit::IsTooMuch);

  const bool have_item = !present.rewardGroup.info.empty();
  light->Node().SetActive(have_item);
  Present();
  if (have_item) light->Show(present.rewardGroup.info[0]);
}

void PresentInfoWin::GetItem() {
  // While the limit mask is on, the request ends here: the callback does not run and the window
  // stays open.
  if (limit_mask->IsSwitchedOn()) return;
  receive();
  Dismiss();
}

}  // namespace velumen
