/*
 * Shows the class reached in the league as one of the game's queued notices. A listener registered
 * at start-up makes the window when its turn comes, and Init fills it, presents it and sets off
 * the effects a moment later.
 */
#include "game/mission/top/WeeklyClassUpWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/SageCrownColor.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/notices/FeatureNotices.h"

namespace velumen {
namespace {

const Registered<WeeklyClassUpWindow> registered;

const FeatureNotices::Listener tells_week([](FeatureNotices& notices) {
  notices.ShowWeeklyClassUp.Add(&notices, [](const FeatureNotices::Turn& turn, int reached) {
    // `turn.closed` becomes the window's callback, which is how the queue learns that this turn is
    // done.
    Instantiate<WeeklyClassUpWindow>(turn.parent)->Init(reached, turn.closed);
  });
});

}  // namespace

void WeeklyClassUpWindow::Init(int weeklyClass, Callback<> callback) {
  constexpr float kOpening = 0.1f;
  sageClassImage->SetColor(SageCrownColor(weeklyClass));
  sageClassText->SetText(std::to_string(weeklyClass));
  if (weeklyClass <= 1) weekText->SetText(Localized("MISSION_WEEK_TEXT_LOWEST"));  // it can't sink
  Present(std::move(callback), CallsBack::AtOnce);
  // The poppers and both sounds wait 0.1 after presenting, so they go off together on a window
  // that is already opening.
  After(kOpening, {this, [this] {
                     clackerObj->SetActive(true);
                     for (const char* sound : {"weekly_classreward1_se", "weekly_classreward2_se"})
                       AudioManager::Instance()->PlaySe(sound);
                   }});
}

}  // namespace velumen
