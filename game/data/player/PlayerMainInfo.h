#pragma once

#include <string>
#include <utility>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/Rarity.h"

namespace velumen {

class Image;
class Json;
class Label;

enum class GenderId : int { man = 1, women = 2 };
enum class UserStatus : int { Existing, After1st };

/// An anniversary's present of more room for cards and mini characters.
struct MaxCharaSlotPresentInfo {
  struct Info {
    int present_num = 0;
    int original_limit = 0;
    int new_limit = 0;
  };
  int anniv_num = 0;
  Info max_chara_cards;
  Info max_mission_characters;
  bool is_show = false;  ///< until it has been announced
};

/// The player's profile and counters.
struct PlayerMainInfo {
  std::string FirstName;
  std::string LastName;
  std::string NickName;  ///< what other players see
  std::string friend_id;
  std::string transfer_id;
  int birth_day = 0;
  int birth_month = 0;
  std::string comment;
  GenderId gender_id = GenderId::women;
  BackgroundId background_id{1};
  bool card_auto_lock = false;
  bool card_auto_lock_new = false;  ///< only the first copy of a card
  Rarity card_auto_lock_rarity = Rarity::none;
  BackgroundId phonograph_background_id = BackgroundId::none;
  int phonograph_card_row_id = 0;
  PhonographId phonograph_voice_id = PhonographId::none;
  BgmId bgm_id = BgmId::none;

  int rank = 0;
  int last_rank = 0;            ///< the last that was celebrated; a home answer makes it equal to `rank`
  int limited_before_rank = 0;  ///< before a rise that the server reports; 0 without one
  int rank_exp = 0;
  int tp = 0;
  int tp_max_val = 0;  ///< how far TP recovers by itself
  int mp = 0;
  DateTime tp_next_recover_time;
  DateTime mp_next_recover_time;
  int max_character_cards = 0;
  int max_mission_characters = 0;
  int followers = 0;

  ShougouId title_id = ShougouId::none;
  ShougouId title_id2 = ShougouId::none;
  bool is_searchable_id = false;
  bool is_searchable_nickname = false;
  bool purchase_birthdate = false;  ///< has been entered
  int mission_training_count = 0;
  DateTime play_start_day;
  UserStatus user_status = UserStatus::Existing;
  MaxCharaSlotPresentInfo max_chara_slot;
  int resin_clear_count = 0;
  int user_type_code = 0;  ///< from the login answer until the next home answer

  /// Builds it anew from the home answer's user. The rank's display must be registered again.
  void PlayerMainInfoSet(const Json& user);
  void UpdateUserData(const Json& data);
  void UpdateParamData(const Json& data);
  void UpdateTrainingMaxCard(const Json& data);
  void UpdateMissionMaxCard(const Json& data);

  /// These show the rank from now on. Any may be none.
  void SetRankText(Ref<Label> text, Ref<Image> exp_bar, Ref<Label> percent_text);
  void RefreshRank() const;

  /// Notes whether the player has been away for a week. `IsOldPlayer` says so once.
  void CheckOldPlayer(DateTime last_login);
  bool IsOldPlayer() { return std::exchange(isOldPlayer, false); }
  bool IsWarningUser() const;

 private:
  Ref<Label> rank_text;
  Ref<Label> rank_perc_text;
  Ref<Image> rank_exp_bar;
  bool isOldPlayer = false;
};

namespace DataManager {
inline PlayerMainInfo& main_info() { return Record<PlayerMainInfo>(); }
}  // namespace DataManager

}  // namespace velumen
