#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"

namespace velumen {

/// The login bonuses that have scenes of their own before the home scene, as the login answer gave them.
/// Null: there is none.
struct LoginOffers {
  Json anniv_logbo_info, anniv_2nd_logbo_info, anniv_3rd_logbo_info, anniv_4th_logbo_info;
  Json selection_login_bonus_info;  ///< a list

  /// A bonus that has begun to play sets its offer to null, so that it is not due again.
  bool IsDueAtTitle() const;
  bool IsSecondDue() const;
  bool IsOwnSceneDue() const;
};

namespace DataManager {
inline LoginOffers& login_offers() { return Record<LoginOffers>(); }
}  // namespace DataManager

}  // namespace velumen
