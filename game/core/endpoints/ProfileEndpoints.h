#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/Ids.h"

namespace velumen {

struct ProfileUpdateApi : Endpoint, dont_check_api {
  /// Names, comment, titles, home's background and music, and the automatic lock, as they stand in
  /// `main_info` when the record is made.
  ProfileUpdateApi();
  /// What the voice player shows.
  ProfileUpdateApi(BackgroundId background_id, int card_row_id, PhonographId voice_id);
  /// The birthday by which the `purchase_allowance` goes.
  ProfileUpdateApi(int year, int month, int day);

  void SetResponse(const Json& answer) override;
};

/// The caller sees to it that the gauge has room.
class StaminaRecoverApi : public Endpoint, public dont_retry_api {
 public:
  static StaminaRecoverApi WithItems(ItemID id, int count);
  /// These two cost mana stones: so much MP, or a whole gauge of TP.
  static StaminaRecoverApi OfMp(int mp_count);
  static StaminaRecoverApi OfTp();

  void SetResponse(const Json& answer) override;

 private:
  explicit StaminaRecoverApi(std::initializer_list<Json::Member> body)
      : Endpoint("game/staminaRecover", body) {}
};

}  // namespace velumen
