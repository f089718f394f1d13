// The map's guides: to the first room, out of it again, and to the voice player.

#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"
#include "game/house/map/FloorPlan.h"
#include "game/house/map/MapPinch.h"
#include "game/house/map/MapRoom.h"
#include "game/house/map/WizardMapManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

using MapStep = MiniTutorialController::Info;

constexpr MissionCharaId kMapGuide{44};
/// The room that the first visit goes to.
constexpr int kFirstFloor = 2, kFirstPlace = 0;

std::string GetSerifu(int index) {
  return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_WIZARD_MAP_TUTORIAL_SERIFU_{0}", index);
}

/// A step that waits for a tap on the target, with the arrow above it.
MapStep PointingAt(Object& target, MapStep step = {}) {
  step.arrow_pos = ToScreen(target) + Vec2{0, target.place.Size().y / 2 + 64};
  step.arrow_pos_ref = PosRef::down;
  step.highlight_images = {&target};
  step.restrict_tap_highlight = true;
  return step;
}

}  // namespace

void WizardMapManager::PlayMapTutorial() {
  is_first_visit = true;
  SetStatus(Status::Tutorial);
  UpdateTabButton(1);
  UpdateRoomSprite(1);
  DataManager::InitTutorialController(
      kMapGuide,
      {{.serifu = GetSerifu(0), .mini_pos = {-240, -375}},
       {.serifu = GetSerifu(1)},
       PointingAt(tabs[kFirstFloor - 1]->Node(), {.serifu = GetSerifu(2)}),
       PointingAt(places[kFirstPlace]->Node(),
                  {.serifu = GetSerifu(3), .mini_pos = {-240, -440}, .serifu_pos_ref = PosRef::down})},
      &Node());
}

void WizardMapManager::PlayRoomTutorial() {
  is_first_visit = true;
  UpdateTabButton(1);
  UpdateRoomSprite(1);
  OpenRoom(CharaId::roland);  // which opens the curtain
}

void WizardMapManager::CloseTutorial() {
  SetStatus(Status::Tutorial);
  DataManager::InitTutorialController(kMapGuide,
                                      {{.arrow_pos = ToScreen(*closeButton) - Vec2{0, 120},
                                        .highlight_images = {closeButton},
                                        .restrict_tap_highlight = true}},
                                      &Node());
}

void WizardMapManager::PlayPhonographTutorial() {
  if (status == Status::ViewRoom) LeaveEnlargedRoom();
  pinch->ResetScale();
  SetStatus(Status::PhonographTutorial);
  Service<Input>().SetMultiTouch(false);
  SetLongTap(false);

  std::vector<MapStep> steps{{.serifu = GetSerifu(4), .mini_pos = {-240, 100}}};
  if (Floor != FloorPlan::kStoreFloor) {
    steps.insert(steps.end(), {{.serifu = GetSerifu(5)},
                               PointingAt(tabs[FloorPlan::kStoreFloor - 1]->Node()),
                               {.serifu = GetSerifu(6)}});
  }
  for (int line = 7; line <= 10; ++line) steps.push_back({.serifu = GetSerifu(line)});
  // The guide steps down, so that neither he nor his bubble stands before the door.
  steps.push_back(PointingAt(places[FloorPlan::kStorePlace]->Node(), {.serifu = GetSerifu(11),
                                                                      .mini_pos = {-240, -375},
                                                                      .serifu_pos_ref = PosRef::down,
                                                                      .return_all_images = true}));
  DataManager::InitTutorialController(kMapGuide, std::move(steps), &Node());
}

// Not while the floor still slides: a room that is lifted stays where it is then.
Task WizardMapManager::GuideOnAfterFloorChange() {
  const auto tutorial = MiniTutorialController::Instance();
  if (!tutorial) co_return;
  tutorial->ReleaseAllHighlight();
  co_await AllOf(RealSeconds(0.5), changing);
  if (tutorial) tutorial->SkipToNextPass();
}

}  // namespace velumen
