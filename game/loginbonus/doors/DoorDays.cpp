/*
 * Plays the five days with doors. Wizards run in and enter the house, the picture moves on to its
 * doors, and each tapped door opens on a wizard in costume until none is shut; then they line up
 * outside. A slot number ties it together: it indexes `day.wizards` and `doors`, and it is what
 * `shut_doors` and `tapped_door` hold. The picture moves by shifting `beforeDayRect` to the left,
 * so places further along carry `kHouseX` or `kLineUpX` as an offset.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/values/Random.h"
#include "game/loginbonus/doors/Anniv2ndLoginBonusController.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

constexpr float kHouseX = 720, kLineUpX = 1490, kDoorZoom = 2.5f;

Vec2 DoorPlace(int slot, int count) {
  // Five doors stand three above and two below. Slots 0 to 2 get x = -226, 0 and 226. Slots 3 and
  // 4 then count as 2 and 3 of four, which puts them in the lower row at -160 and 160.
  if (count == 5 && slot < 3) return {226.0f * (slot - 1), -30};
  const int among_four = count == 5 ? slot - 1 : slot;
  return {among_four % 2 ? 160.0f : -160.0f, among_four < 2 ? -16.0f : -366.0f};
}

/// On the bridge, side by side; every second one a step forward.
Vec2 StandingPlace(int slot, int count) {
  // Centred on x = 0: four wizards stand at -255, -85, 85 and 255. Five stand closer, from -268 to
  // 268.
  return {(slot - (count - 1) / 2.0f) * (count == 5 ? 134 : 170), slot % 2 ? -284.0f : -264.0f};
}

}  // namespace

const Anniv2ndLoginBonusController::Day* Anniv2ndLoginBonusController::DayOf(int login_day) {
  static const Day days[] = {{"east", {{10, 94}, {12, 114}, {11, 104}, {13, 124}}},
                             {"south", {{18, 174}, {19, 184}, {20, 194}, {21, 204}}},
                             {"central", {{2, 14}, {1, 4}, {3, 24}, {4, 34}}},
                             {"west", {{14, 134}, {15, 144}, {16, 154}, {17, 164}}},
                             {"north", {{5, 44}, {6, 54}, {7, 64}, {8, 74}, {9, 84}}}};
  // The table is static, so the pointer stays valid after the call.
  return login_day >= 1 && login_day <= std::ssize(days) ? &days[login_day - 1] : nullptr;
}

void Anniv2ndLoginBonusController::SetUpDoors(const Day& day) {
  const std::string land = day.land;
  AudioManager::Instance()->PlayBgm(land + "_bgm");
  sky->SetSprite("doors_sky_" + land);
  house->SetSprite("doors_house_" + land);
  const int count = std::ssize(day.wizards);
  for (int slot = 0; slot < count; ++slot) {
    const Ref<Object> door = doors.emplace_back(doorPrefab.Make(&house->Node()));
    door->place.SetAnchored(DoorPlace(slot, count));
    door->place.SetScale(info.isNorthDay() ? 0.9f : 1);
    door->Child("hinge/leaf")->Find<Image>()->SetSprite("doors_leaf_" + land);
    door->Child("hinge/leaf/emblem")
        ->Find<Image>()
        ->SetSprite(Format("doors_emblem_{0}", day.wizards[slot].chara));
    door->Child("ajar")->Find<Image>()->SetSprite("doors_ajar_" + land);
    door->FindBelow<QxButton>()->OnClick.Add(this, [this, slot] {
      // The first tap wins. Later ones are ignored until `DefaultAnimation` sets `tapped_door`
      // back to -1.
      if (tapped_door < 0) tapped_door = slot;
    });
    shut_doors.push_back(slot);
  }
}

// Runs beside `DefaultAnimation`, which starts it without waiting. The skip button appears after 1
// + 1.5 = 2.5 seconds, half a second after the wizards set off behind the curtain.
Task Anniv2ndLoginBonusController::CommonLogoAnimationDefault() {
  co_await Seconds(1);
  StampDay(Localized("ELAPSED_DAY", info.login_day));
  PlaySe("mission_stamp_se");
  co_await Seconds(1.5);
  skipButton->Node().SetActive(true);
  LiftCommonCurtain(1);
}

Task Anniv2ndLoginBonusController::RunIn(BonusActor actor, Vec2 to) {
  // A small random delay, so that the wizards don't run in step.
  co_await Seconds(Service<Random>().Between(0, 0.2f));
  co_await actor.RunTo(to, 1).In(scope);
  actor.Play(MiniKyaraAnimation::win);
}

Task Anniv2ndLoginBonusController::DefaultAnimation(Day day) {
  const int count = std::ssize(day.wizards);
  Start(CommonLogoAnimationDefault(), scope);
  co_await Seconds(2);
  std::vector<BonusActor> arrivals;
  for (int slot = 0; slot < count; ++slot) {
    const Vec2 place = StandingPlace(slot, count);
    // Made 820 to the left of his place, from where `RunIn` brings him in.
    arrivals.emplace_back(MissionCharaId{day.wizards[slot].everyday}, actors, count == 5 ? 19 : 22,
                          place - Vec2{820, 0});
    Start(RunIn(arrivals.back(), place), scope);
  }
  PlaySe("mission_step_se");
  co_await Seconds(3.5);
  // Each keeps his own height and changes only x, so they run into the house side by side.
  for (const BonusActor& actor : arrivals)
    actor.RunTo({kHouseX, actor.feet->place.Anchored().y}, 1).In(scope);
  PlaySe("mission_step_se");
  co_await Seconds(1);
  for (const BonusActor& actor : arrivals) actor.feet->Destroy();
  // Shifting by -720 brings the house, which lies at 720, to the middle.
  co_await MoveToX(beforeDayRect, -kHouseX, 1).In(scope);

  while (!shut_doors.empty()) {
    FadeTo(tapDoorGroup, 1, 0.5f).In(scope);
    skipButton->Node().SetActive(true);
    // Set back before the wait, which drops any tap made on another door during the last costume
    // change.
    tapped_door = -1;
    co_await DoorCloseAnimation();
    // `DoorCloseAnimation` returns only after a tap, so this is a valid slot.
    const int slot = tapped_door;
    // Taken off the list so that this door no longer knocks. Once the list is empty the loop ends,
    // and nothing is picked from an empty list.
    std::erase(shut_doors, slot);
    // An opened door must not be tapped again, or its wizard would come out twice.
    doors[slot]->FindBelow<QxButton>()->Node().Find<Image>()->SetTakesTouches(false);
    co_await DefaultCostumeChange(doors[slot], day.wizards[slot]);
  }
}

/// The shut doors knock by turns, until one is tapped.
Task Anniv2ndLoginBonusController::DoorCloseAnimation() {
  Random& random = Service<Random>();
  while (tapped_door < 0) {
    const Ref<Object> door = doors[random.Pick(shut_doors)];
    // An even number of swings, from there and back again, leaves the leaf where it began.
    SpinTo(door->Child("hinge/leaf"), 2, 0.05f).Looping(2 * random.Range(1, 5), Loop::ThereAndBack);
    ScaleTo(door->Child("note"), {1, 1}, 0.24f).With(Ease::OutBack).Looping(2, Loop::ThereAndBack);
    // A tap ends the pause early, so the door opens without waiting for the next knock.
    co_await FirstOf(Seconds(random.Between(0.5f, 2)), Until([this] { return tapped_door >= 0; }));
  }
}

Task Anniv2ndLoginBonusController::DefaultCostumeChange(Ref<Object> door, Wizard wizard) {
  const auto zoom = [&](float scale, Vec2 at, float front_alpha) {
    ScaleTo(&house->Node(), {scale, scale}, 0.5f);
    // Scaling moves a door away from the house's centre, and subtracting its scaled place brings
    // it back. At 2.5, a door at x = 226 lies 565 to the right, so the house goes to 720 - 565 =
    // 155. With scale 1 and no offset the house returns to 720.
    MoveTo(&house->Node(), Vec2{kHouseX, 0} - at * scale, 0.5f);
    FadeTo(logo, front_alpha, 0.5f);
    FadeTo(deadline, front_alpha, 0.5f);
  };
  // Hidden while a wizard is presented; the loop in `DefaultAnimation` shows it again for the next
  // door.
  skipButton->Node().SetActive(false);
  FadeTo(tapDoorGroup, 0, 0.5f);
  zoom(kDoorZoom, door->place.Anchored(), 0);
  PlaySe("logbo2nd_knock_se");
  co_await Seconds(1);

  PlaySe("logbo2nd_dressup_se");
  door->Child("glow")->SetActive(true);
  SetOff(door->Child("burst"));
  co_await ScaleToX(door->Child("hinge"), 0, 0.4f);
  door->Child("ajar")->SetActive(true);
  // Made as a child of the door, so he is enlarged along with the house.
  const BonusActor actor(wizard.Costume(), door, 10.5f, {0, -140});
  ScaleTo(actor.feet, {1.43f, 1.43f}, 0.25f);
  co_await MoveToY(actor.feet, 50, 0.25f).Relative().Looping(2, Loop::ThereAndBack);
  actor.Play(MiniKyaraAnimation::skill);
  AudioManager::Instance()->PlayVoice(Format("card_voice_{0}_3_1", wizard.chara + 599));
  co_await Seconds(3);

  actor.RunTo({300, -140}, 0.5f);
  co_await Seconds(0.5);
  actor.feet->Destroy();
  door->Child("glow")->SetActive(false);
  zoom(1, {}, 1);
  co_await Seconds(0.5);
}

Task Anniv2ndLoginBonusController::DefaultAfterAnimation(Day day) {
  tapDoorGroup->Node().SetActive(false);
  // After a skip, wizards from the arrival may still be standing here.
  for (const Ref<Object>& left_over : actors->Children()) left_over->Destroy();
  MoveToX(beforeDayRect, -kLineUpX, was_skipped ? 0 : 1);
  co_await Seconds(1);
  const int count = std::ssize(day.wizards);
  for (int slot = 0; slot < count; ++slot) {
    // The offset cancels the shift of the picture: the first of four is placed at 1490 - 255 =
    // 1235 and is seen at -255.
    const Vec2 place = StandingPlace(slot, count) + Vec2{kLineUpX, 0};
    Start(RunIn(BonusActor(day.wizards[slot].Costume(), actors, count == 5 ? 19 : 22, place - Vec2{720, 0}),
                place));
  }
  // Long enough for the latest start of 0.2 seconds and the run of 1 second, so the sound comes
  // when all are in place.
  co_await Seconds(2);
  PlaySe("mission_win_se");
  co_await Seconds(1);
}

}  // namespace velumen
