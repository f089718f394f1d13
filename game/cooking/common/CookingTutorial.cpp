/*
 * Drives the shared tutorial controller for the guided meal. One window begins the guide with its
 * pages, later windows continue it with theirs, and Advance moves it on when the awaited control
 * is used. No state is kept here: the controller's instance is looked up on each call.
 */
#include "game/cooking/common/CookingTutorial.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Object.h"
#include "game/data/player/cooking/CookingInfo.h"

namespace velumen {
namespace {

constexpr float kArrowRoom = 48;

}  // namespace

bool CookingTutorial::IsDue() { return DataManager::cooking_info().cooking_data.NeedTutorial(); }

void CookingTutorial::Begin(MissionCharaId guide, Pages pages, const Object& screen) {
  DataManager::InitTutorialController(guide, std::move(pages), &Canvas::Outermost(screen)->Node());
}

void CookingTutorial::Continue(Pages pages, const Object& screen) {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  // A guide that is already closing can't take more pages, so it counts as absent.
  if (!tutorial || tutorial->GetStatus() == TutorialOverlay::Status::Closing)
    return Begin(kFirstGuide, std::move(pages), screen);
  tutorial->ReleaseAllHighlight();
  tutorial->AddInfo(pages);
  tutorial->SkipToNextPass();
}

void CookingTutorial::Advance() {
  if (const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance())
    tutorial->SkipToNextPass();
}

Vec2 CookingTutorial::Above(const Ref<Object>& control) {
  // The middle of the top edge plus the gap: a top edge centred on (100, 200) gives (100, 248).
  return ScreenBounds(*control).At({0.5f, 1}) + Vec2{0, kArrowRoom};
}

Vec2 CookingTutorial::Below(const Ref<Object>& control) {
  return ScreenBounds(*control).At({0.5f, 0}) - Vec2{0, kArrowRoom};
}

}  // namespace velumen
