/*
 * Fills one window for two uses: the time left on a pot, or a number before and after an exchange.
 * Each entry point sets its texts first and then calls the shared last step, which takes the
 * closing callback and presents the window.
 */
#include "game/house/workshop/IndoorTrainingResultWindow.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<IndoorTrainingResultWindow> registered;

// A span below zero is raised to zero, so a pot past its end reads 00:00. Hours are not carried
// over into days: 26 hours and 5 minutes read 26:05.
std::string HoursAndMinutes(TimeSpan span) {
  span = std::max(span, TimeSpan{});
  return Format("{0:D2}:{1:D2}", span.ticks / TimeSpan::kHour, span.Minutes());
}

}  // namespace

void IndoorTrainingResultWindow::TimeShorteningInit(TimeSpan beforeDiff, TimeSpan afterDiff,
                                                    Callback<> closed) {
  description->SetText(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_TIME_SHORTEN_RESULT"));
  enMark->SetActive(false);
  hourglass->SetActive(true);
  remainingTimeLabel->SetActive(true);
  beforeText->SetText(HoursAndMinutes(beforeDiff));
  afterText->SetText(HoursAndMinutes(afterDiff));
  CommonInit(std::move(closed));
}

void IndoorTrainingResultWindow::ExchangeInit(int before, int after, Callback<> closed) {
  beforeText->SetText(Util::Get3DigitSring(before));
  afterText->SetText(Util::Get3DigitSring(after));
  CommonInit(std::move(closed));
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
}

void IndoorTrainingResultWindow::CommonInit(Callback<> closed) {
  // Added before the window is presented, so the callback is in place however soon the player
  // dismisses it.
  OnDismiss.Add(std::move(closed));
  Present();
}

}  // namespace velumen
