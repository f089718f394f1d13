/*
 * Times the two door scenes of a climb as coroutines, one for its start and one for its end. Each
 * puts the floor's picture on both leaves before its object is shown, then steps through door,
 * words and fade by waiting between them, and hides its object last. Awaiting the task therefore
 * waits for the whole scene, 3 seconds for the start and 3.2 for the end.
 */
#include "game/rovora/dungeon/TowerDoors.h"

#include "engine/animation/Animator.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/rovora/dungeon/DungeonSounds.h"

namespace velumen {
namespace {

const Registered<RovoraStartAnimation, RovoraEndAnimation> registered;

// In seconds.
constexpr float kDoorOpenWaitTime = 0.6f, kStartTextWaitTime = 1.3f, kStartTextSeWait = 0.1f,
                kStartTextTime = 1.2f, kCoverFade = 0.5f;
constexpr float kEndTextWaitTime = 0.9f, kBlackWaitTime = 1.5f, kBlackFade = 0.4f;

// Floor 2 takes the sprite tower_door_2 on both leaves.
void ShowDoorOf(DungeonId floor, const Object& doors) {
  for (const char* leaf : {"leftLeaf/door", "rightLeaf/door"})
    doors.Child(leaf)->Find<Image>()->SetSprite(Format("tower_door_{0}", floor));
}

}  // namespace

Task RovoraStartAnimation::StartAnimation(DungeonId floor) {
  ShowDoorOf(floor, startDoorObj->Node());
  Node().SetActive(true);
  // After does not hold up the coroutine: the doors open at 0.6 s, while the wait below runs on to
  // 1.3 s.
  After(kDoorOpenWaitTime, {this, [this] {
                              startDoorObj->Play("open");
                              PlaySe(DungeonSeType::DoorOpen);
                            }});
  co_await Seconds(kStartTextWaitTime);
  startText->SetActive(true);
  After(kStartTextSeWait, {this, [] { PlaySe(DungeonSeType::RovoraStart); }});
  co_await Seconds(kStartTextTime);
  co_await FadeTo(dummyBgCanvasGroup, 0, kCoverFade);
  Node().SetActive(false);
}

Task RovoraEndAnimation::EndAnimation(DungeonId floor, Callback<> blackOutAction) {
  ShowDoorOf(floor, endDoorObj->Node());
  PlaySe(DungeonSeType::Finish);
  Node().SetActive(true);
  PlaySe(DungeonSeType::DoorClose);
  endDoorObj->Play("close");
  co_await Seconds(kEndTextWaitTime);
  endText->SetActive(true);
  co_await Seconds(kBlackWaitTime);
  co_await FadeTo(blackImage, 1, kBlackFade);
  // Words and doors go while the black is full, and blackOutAction runs then too, so that the
  // change is hidden until the black fades.
  endText->SetActive(false);
  endDoorObj->Node().SetActive(false);
  blackOutAction();
  co_await FadeTo(blackImage, 0, kBlackFade);
  Node().SetActive(false);
}

}  // namespace velumen
