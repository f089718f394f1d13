/*
 * Holds what the login-bonus screens share: the fading of their canvas group, the closing tap and
 * the stamping of a seal.
 */
#include "game/loginbonus/screens/BonusScreen.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {

std::string BonusBackgroundName(int login_bonus_id) {
  return "login_event_bg_" + std::to_string(login_bonus_id);
}

Ref<CanvasGroup> BonusScreen::Group() const { return Node().Find<CanvasGroup>(); }

Tween BonusScreen::FadeIn() { return FadeTo(Group(), 1, 0.2f).Delayed(0.3f); }

Task BonusScreen::Close() { co_await FadeTo(Group(), 0, 0.3f); }

Task BonusScreen::TapToClose() {
  closeButton->Node().SetActive(true);
  co_await NextClick(closeButton);
}

Task BonusScreen::GetImageAnim(Ref<Object> stamp) {
  // Read before the scale is overwritten, since the seal goes from 1.2 back to it. The whole takes
  // 0.8 + 0.3 + 0.4 = 1.5 seconds.
  const Vec2 scale = stamp->place.Scale();
  co_await Seconds(0.8);
  stamp->place.SetScale(1.2f);
  stamp->SetActive(true);
  AudioManager::Instance()->PlaySe("loginbonus_stamp_se");
  co_await ScaleTo(stamp, scale, 0.4f).Delayed(0.3f);
}

}  // namespace velumen
