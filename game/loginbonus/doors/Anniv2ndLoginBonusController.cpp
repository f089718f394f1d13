/*
 * Directs the second anniversary's show and gives out its presents. `Play` chooses between the
 * doors, the parade and neither, runs that part skippably, then plays the closing scene, which a
 * skip does not leave out. Only after that does it post the request, and the reward window depends
 * on the answer. `info` is a copy from the start, so changes go to the record in `DataManager`.
 */
#include "game/loginbonus/doors/Anniv2ndLoginBonusController.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/Posted.h"
#include "game/loginbonus/anniversary/AnniversaryEndpoints.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/loading/ILoadingCurtain.h"

namespace velumen {
namespace {
const Registered<Anniv2ndLoginBonusController> registered;
}

std::vector<MissionCharaId> Anniv2ndLoginBonusController::Cast() const {
  if (info.IsLastDay()) return Parade();
  std::vector<MissionCharaId> cast;
  if (const Day* day = DayOf(info.login_day)) {
    // Two looks for each wizard, as he arrives and in costume, since both appear in the show.
    for (const Wizard& wizard : day->wizards)
      cast.insert(cast.end(), {MissionCharaId{wizard.everyday}, wizard.Costume()});
  }
  return cast;
}

void Anniv2ndLoginBonusController::SetUp() {
  ShowDeadline(info.end_time);
  beforeDayRect->SetActive(!info.IsLastDay());
  lastDayRect->SetActive(info.IsLastDay());
  if (info.IsLastDay()) AudioManager::Instance()->PlayBgm("wakuwaku_bgm");
  if (const Day* day = DayOf(info.login_day)) SetUpDoors(*day);
}

Task Anniv2ndLoginBonusController::Play() {
  const Day* day = DayOf(info.login_day);
  // A day that is neither behind the doors nor the last has nothing to play and counts as skipped.
  was_skipped = info.skip_flag || (!day && !info.IsLastDay());
  if (!was_skipped) co_await Skippable(day ? DefaultAnimation(*day) : LastDayAnimation());
  // The skip may have come before the curtain was lifted, so it is removed at once.
  if (was_skipped) LiftCommonCurtain(0);
  if (day) co_await DefaultAfterAnimation(*day);
  if (info.IsLastDay()) co_await LastDayAfterAnimation();

  const bool is_given = static_cast<bool>(co_await Posted(SecondAnnivLogBoAPI()));
  Anniv2ndLoginBonusInfo& record = DataManager::login_offers().anniv_2nd_logbo_info;
  record.already_start = true;  // after a refusal the next login offers it again
  if (!is_given) co_return;
  thanksEffect->SetActive(false);
  // Clamped so that a day above 6 counts as 6 and one below 0 as 0.
  const int days_left = Anniv2ndLoginBonusInfo::LastDay - std::clamp(info.login_day, 0, 6);
  co_await ShowRewards({record.rewardGroupList, days_left == 0
                                                    ? Localized("LAST_DAY")
                                                    : Localized("LOGIN_BONUS_DAYS_LEFT", days_left)});
}

void Anniv2ndLoginBonusController::LiftCommonCurtain(float seconds) {
  FadeTo(stamp, 0, seconds / 2);
  // Switched off once the fade has ended, not before, or the fade would not be seen.
  FadeTo(commonCurtain, 0, seconds / 2).Then({this, [this] { commonCurtain->Node().SetActive(false); }});
  RaiseLogo(seconds, 0.63f);
}

}  // namespace velumen
