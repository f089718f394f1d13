/*
 * Fills the player's profile and counters from the server's answers and keeps the rank display in
 * step. PlayerMainInfoSet starts again from defaults for a home answer, then runs UpdateUserData
 * and UpdateParamData, which can also be called alone for smaller answers. Both write the fields
 * first and fire their event last, so listeners find the new values. The global table must be
 * loaded before, as the recovery times use it.
 */
#include "game/data/player/PlayerMainInfo.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/house/PhonographData.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/rewards/RankTable.h"

namespace velumen {
namespace {

constexpr int kWarnedAccount = 2;
constexpr double kDaysAwayOfAnOldPlayer = 7;

/// A full gauge comes with null.
DateTime ReadRecoveryTime(const Json& data, std::string_view key, int minutes_a_point) {
  // With nothing to recover, the next point counts from now: at 12:00 and 5 minutes a point it is
  // 12:05. The key itself must be present.
  if (data[key].IsNull()) return DataManager::GetAcutalServerTime().AddMinutes(minutes_a_point);
  return DataManager::GetDateTimeFromJsonData(data, key);
}

MaxCharaSlotPresentInfo ReadSlotPresent(const Json& data) {
  MaxCharaSlotPresentInfo present{.anniv_num = data.Get("anniv_num", 0)};
  const auto read = [&](const Json& limit, MaxCharaSlotPresentInfo::Info& into) {
    // A null limit keeps its zeros. One limit that is given is enough to make the present show.
    if (limit.IsNull()) return;
    into = {limit.Get<int>("present_num"), limit.Get<int>("original_limit"), limit.Get<int>("new_limit")};
    present.is_show = true;
  };
  read(data["max_chara_cards"], present.max_chara_cards);
  read(data["max_mission_characters"], present.max_mission_characters);
  return present;
}

}  // namespace

void PlayerMainInfo::PlayerMainInfoSet(const Json& user) {
  // The mark of a long absence is set apart from the home answer and has not been told yet, so it
  // must survive the reset below.
  const bool was_away = isOldPlayer;
  *this = {};
  isOldPlayer = was_away;
  // OnProfileRefreshed fires in here, while rank, gauges and limits still have their defaults;
  // OnParamsRefreshed follows once they are read.
  UpdateUserData(user["data"]);
  UpdateParamData(user["params"]);
}

void PlayerMainInfo::UpdateUserData(const Json& data) {
  FirstName = data.Get<std::string>("first_name");
  LastName = data.Get<std::string>("last_name");
  NickName = data.Get<std::string>("player_name");
  friend_id = data.Get<std::string>("friend_id");
  transfer_id = data.Get<std::string>("transfer_id");
  comment = data.Get<std::string>("comment");
  birth_day = data.Get<int>("birth_day");
  birth_month = data.Get<int>("birth_month");
  gender_id = data.Get<GenderId>("gender_id");
  title_id = data.Get<ShougouId>("title_id");
  title_id2 = data.Get("title_id2", ShougouId::none);
  background_id = data.Get<BackgroundId>("background_id");
  // Without the key the present music stays, whereas a missing second title or lock option falls
  // back to none or false.
  bgm_id = data.Get("bgm_id", bgm_id);
  user_status = data.Get<UserStatus>("new_user");
  is_searchable_id = data.Get<bool>("searchable_id");
  is_searchable_nickname = data.Get<bool>("searchable_nickname");
  purchase_birthdate = data.Get<bool>("purchase_birthdate_set");
  card_auto_lock = data.Get("card_auto_lock", false);
  card_auto_lock_new = data.Get("card_auto_lock_new", false);
  card_auto_lock_rarity = data.Get("card_auto_lock_rarity", Rarity::none);
  if (data.Find("play_start_day"))
    play_start_day = DataManager::GetDateTimeFromJsonData(data, "play_start_day");

  phonograph_card_row_id = data.Get("phonograph_card_row_id", phonograph_card_row_id);
  // While that tutorial is still due, the background from the server is not taken over; the card
  // and the voice are.
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph)) {
    phonograph_background_id = data.Get("phonograph_background_id", phonograph_background_id);
  }
  if (const Json* voice = data.Find("phonograph_voice_id")) {
    // The voice is held in two records, which are set together so that they agree.
    DataManager::phonographData().selectPhonographId = phonograph_voice_id = voice->As<PhonographId>();
  }
  Service<PlayerEvents>().OnProfileRefreshed.Fire();
}

void PlayerMainInfo::UpdateParamData(const Json& data) {
  rank = data.Get<int>("rank");
  // 0 occurs only in a fresh record. Later answers leave last_rank alone, so a rise from 27 to 28
  // stays visible as 27 against 28 until it is celebrated.
  if (last_rank == 0) last_rank = rank;
  if (const Json* previous = data.Find("previous_rank")) {
    // An equal previous rank means no rise and gives 0; previous 27 with rank 28 gives 27. Rank
    // must have been read before this, and without the key the old value stays.
    limited_before_rank = previous->As<int>() == rank ? 0 : previous->As<int>();
  }
  rank_exp = data.Get<int>("rank_exp");

  const GlobalInfo& global = DataManager::global_info();
  // Gauges, notices and prices reckon with these in plain numbers.
  const auto stamina = [&](std::string_view key) { return std::clamp(data.Get<int>(key), 0, 999'999); };
  // Clamped, so -5 becomes 0 and 1,200,000 becomes 999,999.
  tp = stamina("stamina_tp");
  tp_max_val = stamina("stamina_tp_recover_max");
  mp = stamina("stamina_mp");
  tp_next_recover_time = ReadRecoveryTime(data, "tp_next_recover_time", global.recovery_time_tp);
  mp_next_recover_time = ReadRecoveryTime(data, "mp_next_recover_time", global.recovery_time_mp);

  UpdateTrainingMaxCard(data);
  UpdateMissionMaxCard(data);
  followers = data.Get<int>("followers");
  resin_clear_count = data.Get<int>("resin_clear_count");
  mission_training_count = data.Get("mission_training_count", 0);
  // An answer without the present leaves the one already held, so it can still be announced.
  if (const Json* present = data.Find("max_chara_slot_present")) max_chara_slot = ReadSlotPresent(*present);

  // The display is redrawn before listeners are told, so both show the same state.
  RefreshRank();
  Service<PlayerEvents>().OnParamsRefreshed.Fire();
}

void PlayerMainInfo::UpdateTrainingMaxCard(const Json& data) {
  max_character_cards = data.Get<int>("max_character_cards");
}

void PlayerMainInfo::UpdateMissionMaxCard(const Json& data) {
  max_mission_characters = data.Get<int>("max_mission_characters");
}

// Replaces all three together; passing none for one stops its updates. The new display is filled
// at once.
void PlayerMainInfo::SetRankText(Ref<Label> text, Ref<Image> exp_bar, Ref<Label> percent_text) {
  rank_text = text;
  rank_exp_bar = exp_bar;
  rank_perc_text = percent_text;
  RefreshRank();
}

void PlayerMainInfo::RefreshRank() const {
  if (rank_text) rank_text->SetText(ToText(rank));
  float progress = 0;
  if (rank_exp_bar) {
    const RankTable& ranks = DataManager::rank_table();
    // The bar's rank is looked up by experience, not taken from the rank field. Half of the
    // experience that rank 1 needs gives 0.5.
    progress = ranks.GetExpPercentual(rank_exp, ranks.GetInfoByExp(rank_exp));
    rank_exp_bar->SetFillAmount(progress);
  }
  // Rounded down, so 99.9% reads as 99% and 100% appears only when the bar is full.
  if (rank_perc_text) rank_perc_text->SetText(Format("{0}%", FloorToInt(progress * 100)));
}

void PlayerMainInfo::CheckOldPlayer(DateTime last_login) {
  const TimeSpan away = DataManager::GetAcutalServerTime() - last_login;
  // An unset login time means there is none to count from. Exactly seven days is enough, and a
  // shorter absence later does not clear the mark; IsOldPlayer does that.
  if (last_login != DateTime() && away.TotalDays() >= kDaysAwayOfAnOldPlayer) isOldPlayer = true;
}

// The code goes back to 0 with the next home answer, so ask before then.
bool PlayerMainInfo::IsWarningUser() const { return user_type_code == kWarnedAccount; }

}  // namespace velumen
