/*
 * Shows three messages and, while the window is open, brings in ten pictures one after another and
 * then rocks them together. Init fills the labels, opens the window and starts Spawn; Spawn hands
 * over to OnStep by setting angle_step, which stays 0 until the last picture has been placed.
 */
#include "game/core/windows/MaintenanceWindow.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Routine.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<MaintenanceWindow> registered;

constexpr Vec2 kSheepPlaces[] = {{-250, 370},  {-120, 480},  {0, 370},  {130, 480},  {250, 370},
                                 {-250, -480}, {-120, -370}, {0, -480}, {130, -370}, {250, -480}};
constexpr float kFirstSheepAfter = 1.5f;
constexpr float kNextSheepAfter = 0.5f;
constexpr float kSheepFade = 0.1f;
constexpr float kRockingStep = 0.2f;
constexpr float kFarthestAngle = 15;

}  // namespace

void MaintenanceWindow::Init(const std::string& message1, const std::string& message2,
                             const std::string& message3) {
  Message1->SetText(message1);
  Message2->SetText(message2);
  Message3->SetText(message3);
  Open();
  Start(Spawn());
}

void MaintenanceWindow::GoToTitle() {
  SceneManager::Instance()->LoadScene("Title");
  Dismiss();
}

Routine MaintenanceWindow::Spawn() {
  co_await Seconds(kFirstSheepAfter);
  for (const Vec2 place : kSheepPlaces) {
    const Ref<Image> picture = sheep.Make<Image>(flock);
    picture->Node().place.SetAnchored(place);
    picture->SetAlpha(0);
    FadeTo(picture, 1, kSheepFade);
    co_await Seconds(kNextSheepAfter);
  }
  // Reached after 1.5 + 10 × 0.5 = 6.5 seconds.
  angle_step = kRockingStep;
}

void MaintenanceWindow::OnStep() {
  if (angle_step == 0) return;
  angle += angle_step;
  // The angle climbs by 0.2 a step until it has passed 15, then falls until it is below 0, so it
  // may overshoot either end by up to one step.
  if (angle > kFarthestAngle) angle_step = -kRockingStep;
  if (angle < 0) angle_step = kRockingStep;
  for (const Ref<Object>& one : flock->Children()) one->place.SetAngle(angle);
}

}  // namespace velumen
