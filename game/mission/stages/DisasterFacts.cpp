/*
 * Shows a Disaster's rank and position, then starts a countdown that rewrites the clock each
 * second until the end time. The countdown also keeps is_time_up, which answers IsTimeUp without a
 * new look at the time.
 */
#include "game/mission/stages/DisasterFacts.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

const Registered<DisasterFacts> registered;

}  // namespace

void DisasterFacts::Show(const MissionSelectInfo::YakusaiInfo& disaster) {
  constexpr int kRanks = 4, kPositions = 4;
  // A rank outside 1 to 4 hides the badge, and its text is then left alone.
  rankBadge->SetActive(disaster.rank >= 1 && disaster.rank <= kRanks);
  if (rankBadge->IsSwitchedOn())
    rankText->SetText(LocalizedGroup("MISSION_DATA_RANK_TEXT_{0}", disaster.rank));
  const int position = ToInt(disaster.pos);
  positionImage->Node().SetActive(position >= 1 && position <= kPositions);
  if (positionImage->Node().IsSwitchedOn())
    positionImage->SetSprite(Format("position_{0}", position % kPositions));  // the leader's is 0
  Start(CountDown(disaster.end_time));
}

std::string DisasterFacts::ClockText(TimeSpan left) {
  // Time that has run out is shown as zero, not as a negative span. With no hours left, 9:59 is
  // red and 10:00 is not.
  left = std::max(left, TimeSpan());
  const std::string text = countdown::WithinDay(left);
  return left.Hours() == 0 && left.Minutes() <= 9 ? "<color=#ff1568>" + text + "</color>" : text;
}

Task DisasterFacts::CountDown(DateTime end) {
  for (;;) {
    const TimeSpan left = DataManager::GetTimeDifference(end);
    // Written before the check, so the last text is the zero one. The flag can lag behind the real
    // end by about a second.
    timeText->SetText(ClockText(left));
    is_time_up = left <= TimeSpan();
    if (is_time_up) co_return;
    co_await Seconds(1);
  }
}

void DisasterFacts::ShowTimeLimitWindow(const char* title_key, const char* text_key, bool back_key_closes) {
  // Being static, this ties the button's callback to the scene manager instead of a DisasterFacts.
  ErrorWinInfo notice =
      QuietNotice(Localized(title_key), Localized(text_key),
                  {SceneManager::Instance(), [] { SceneManager::Instance()->LoadScene("Home"); }});
  notice.closeFuncNo = back_key_closes ? 1 : 0;
  ErrorManager::Instance()->InstanceWindow(notice);
}

}  // namespace velumen
