#include "game/data/player/daily/LoginOffers.h"

#include "game/data/ServerClock.h"

namespace velumen {
namespace {

bool IsDue(const Json& edition) {
  const std::optional<DateTime> end = DateTime::TryParse(edition.Get("end_time", ""));
  return end && *end > DataManager::GetAcutalServerTime();
}

}  // namespace

bool LoginOffers::IsDueAtTitle() const { return IsDue(anniv_logbo_info) || IsSecondDue(); }

bool LoginOffers::IsSecondDue() const { return IsDue(anniv_2nd_logbo_info); }

bool LoginOffers::IsOwnSceneDue() const {
  return IsDue(anniv_4th_logbo_info) || selection_login_bonus_info.Size() > 0;
}

}  // namespace velumen
