/*
 * Plays the last day of the second-anniversary login bonus in two coroutines: a parade under five
 * changing skies, and a closing scene set up behind a red curtain. One linear count moves the
 * parade and both strips, and the loop that makes the actors and changes the sky waits for the
 * position that this count has reached, so they keep step without timers of their own. The closing
 * scene hides the parade's parent and fills another.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "game/loginbonus/doors/Anniv2ndLoginBonusController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/loading/ILoadingCurtain.h"

namespace velumen {

std::vector<MissionCharaId> Anniv2ndLoginBonusController::Parade() {
  std::vector<MissionCharaId> parade;
  for (const int id : {390, 387, 388, 389, 397, 395, 396, 398, 379, 380, 381,
                       378, 392, 394, 391, 393, 385, 384, 382, 383, 386})
    parade.push_back(MissionCharaId{id});
  return parade;
}

Task Anniv2ndLoginBonusController::LastDayAnimation() {
  constexpr float scrollTargetX = -13000, kParadeSeconds = 50, kFirstX = 700, kPitch = 600;
  constexpr const char* kLands[] = {"east", "south", "central", "west", "north"};
  sky->SetSprite("doors_sky_east");
  co_await Seconds(1);
  StampDay(Localized("LAST_DAY"));
  PlaySe("mission_stamp_se");
  co_await WaitTap();
  PlaySe("enter_se");
  skipButton->Node().SetActive(true);
  LiftCommonCurtain(1);
  co_await Seconds(0.5);

  // 13000 units in 50 seconds are 260 a second, so figures 600 apart pass about 2.3 seconds after
  // one another. The far strip moves a third as fast, which gives depth.
  const Tween scrolling = Count(0, -scrollTargetX, kParadeSeconds,
                                {this,
                                 [this](float distance) {
                                   allCharaParent->place.SetAnchoredX(-distance);
                                   Scroll(nearStrip, distance);
                                   Scroll(farStrip, distance / 3);
                                 }})
                              .With(Ease::Linear)
                              .In(scope);
  // Each is made as he comes near, and cheers as he passes; only three are there at a time.
  const auto past = [this](float x) {
    return Until([this, x] { return -allCharaParent->place.Anchored().x > x; });
  };
  const std::vector<MissionCharaId> parade = Parade();
  for (int at = 0; at < std::ssize(parade); ++at) {
    const float x = kFirstX + kPitch * at;
    // When the fourth is made, the parent is 1600 to the left: he starts at 2500 - 1600 = 900, and
    // the first, now at 700 - 1600 = -900, is dropped.
    if (allCharaParent->ChildCount() == 3) allCharaParent->Child(std::size_t{0})->Destroy();
    const BonusActor actor(parade[at], allCharaParent, 30, {x, -270});
    co_await past(x - 300);
    actor.Play(MiniKyaraAnimation::win);
    // Four figures share a sky. The twenty-first would give 20 / 4 = 5, so the index is held at 4.
    sky->SetSprite(std::string("doors_sky_") + kLands[std::min(at / 4, 4)]);
  }
  co_await scrolling;
}

Task Anniv2ndLoginBonusController::LastDayAfterAnimation() {
  redCurtain->Show();
  PlaySe("logbo2nd_close_se");
  co_await Seconds(0.5);
  // The scene is exchanged between the curtain's Show and Hide. The five are kept in a vector
  // because they cheer together later.
  allCharaParent->SetActive(false);
  logo->Node().SetActive(false);
  deadline->Node().SetActive(false);
  lastDayAfterRect->SetActive(true);
  sky->SetSprite("doors_sky_central");
  const std::pair<int, Vec2> call[] = {
      {384, {-140, -258}}, {388, {140, -258}}, {379, {0, -270}}, {392, {-275, -280}}, {396, {275, -280}}};
  std::vector<BonusActor> five;
  for (const auto& [id, place] : call) five.emplace_back(MissionCharaId{id}, lastDayAfterRect, 18, place);
  co_await Seconds(1);
  PlaySe("logbo2nd_open_se");
  redCurtain->Hide();
  co_await Seconds(1);
  redCurtain->Node().SetActive(false);
  thanksEffect->SetActive(true);
  co_await Seconds(0.5);
  PlaySe("cracker_story_se");
  co_await Seconds(1);
  for (const BonusActor& actor : five) actor.Play(MiniKyaraAnimation::win);
  PlaySe("mission_win_se");
  co_await Seconds(2);
}

}  // namespace velumen
