/*
 * Decides what the partner says, in two stages. `GetVoiceType` gathers candidates with priorities,
 * leaves out the types already said, keeps those with the smallest number and draws one at random.
 * `Resolve` then turns a type into a text and the name of a recording; it also serves types that
 * were never candidates, such as touches, and so applies the rule for grown forms again. The
 * object remembers the types said, the types added from outside and the rhythm of the taps.
 */
#include "game/home/partner/HomeVoices.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/device/DeviceTime.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/tables/cards/CardVoiceTextTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/characters/HeroineBirthdayDateTable.h"
#include "game/data/tables/house/VoicePlayListDate.h"

namespace velumen {
namespace {

using enum VoiceType;
using Candidates = std::vector<HomeVoices::Candidate>;

constexpr double tap_fast_time = 0.65;
// These count the quick taps after the first, so 5 is reached with the sixth tap and 10 with the
// eleventh.
constexpr int kManyTaps = 5, kTooManyTaps = 10;
constexpr int kFewUnreadNews = 4;
// The smaller number wins. The last one is for types without a case of their own in
// `GetVoicePriority`.
constexpr int kEverydayPriority = 8, kLastPriority = 1000;

bool IsAdult(CardId card) { return DataManager::character_card_table().GetInfo(card).adult_flag; }

/// The grown forms have recorded only these.
bool AdultCanSay(VoiceType type) {
  // Everyday greetings are recognised by their priority alone, so a type newly given that priority
  // would also be open to the grown forms.
  return HomeVoices::GetVoicePriority(type) == kEverydayPriority || type == card_voice ||
         std::ranges::count(DataManager::heroine_birthday_date_table().GetAdultVoiceType(), type) > 0;
}

bool Holds(const Candidates& list, VoiceType type) {
  return std::ranges::count(list, type, &HomeVoices::Candidate::first) > 0;
}

void AddOnce(Candidates& list, VoiceType type) {
  // A second entry of the same type would double its chance in the draw.
  if (!Holds(list, type)) list.emplace_back(type, HomeVoices::GetVoicePriority(type));
}

void RemoveDated(Candidates& list, VoiceType type) {
  // Type and priority must both match, so the same type entered with another priority stays in the
  // list.
  const HomeVoices::Candidate dated{type, DataManager::voice_play_list_date_table().GetVoicePriority(type)};
  if (const auto found = std::ranges::find(list, dated); found != list.end()) list.erase(found);
}

const CharacterVoiceTable::Info& RowOf(CharaId chara, VoiceType type, bool adult) {
  const CharacterVoiceTable& table = DataManager::character_voice_table();
  // He has one answer for everything: whatever the type, it is the first `Home` line.
  if (chara == CharaId::sage) return table.GetInfo(chara, Home, 1, adult);
  // A dated line may prescribe the number of its recording; otherwise the number is left to the
  // character table.
  const int num = DataManager::voice_play_list_date_table().GetVoiceNum(type);
  return num == VoicePlayListDate::kNotActive ? table.GetInfo(chara, type, adult)
                                              : table.GetInfo(chara, type, num, adult);
}

}  // namespace

// What is added stays for later partners too, since `ForgetPlayed` clears just the list of types
// said.
void HomeVoices::AddVoiceType(VoiceType type) { AddOnce(addVoices, type); }

VoiceType HomeVoices::GetVoiceType(const HomeSpeaker& speaker) {
  const Candidates all = GetPossibleVoiceList(speaker);
  Candidates fresh = all;
  std::erase_if(fresh,
                [this](const Candidate& one) { return std::ranges::count(played_voice_list, one.first); });
  // Once all are said, repeats are drawn from the whole list and no longer recorded. That list
  // cannot be empty, because `Home` is added each time and passes the filter for grown forms.
  if (fresh.empty()) return Service<Random>().Pick(all).first;

  const int best = std::ranges::min(fresh, {}, &Candidate::second).second;
  // With priorities 1, 2, 8 and 8 left, the 1 stays alone; after it and the 2 have been said, the
  // two 8s share the draw.
  std::erase_if(fresh, [best](const Candidate& one) { return one.second != best; });
  return played_voice_list.emplace_back(Service<Random>().Pick(fresh).first);
}

Candidates HomeVoices::GetPossibleVoiceList(const HomeSpeaker& speaker) const {
  const DateTime now = DataManager::GetAcutalServerTime();
  const PlayerMainInfo& player = DataManager::main_info();
  const DateTime began = player.play_start_day;

  Candidates list = DataManager::voice_play_list_date_table().GetActualVoiceList();
  const auto add = [&](VoiceType type) { list.emplace_back(type, GetVoicePriority(type)); };
  add(Home);
  // The greeting follows the hour of the device, while the dates here follow the server's time.
  add(GetActualTimeVoice(DeviceTime().Hour()));
  if (IsDayMatch(now, player.birth_day, player.birth_month, 0)) {
    // The type depends on the table, so it is given the birthday's priority, 2, instead of looking
    // up its own.
    list.emplace_back(DataManager::heroine_birthday_date_table().GetCurrentVoiceType(),
                      GetVoicePriority(heroine_birthday));
  }
  // For a start on 4 May 2026 the line is dropped on that very day and kept on 4 May 2027, as the
  // year must have passed.
  if (!IsDayMatch(now, began.Day(), began.Month(), began.Year())) RemoveDated(list, install);
  if (!DataManager::irai_info().HasUnachievedEventTask()) RemoveDated(list, unachieved_event_task);
  if (!speaker.is_special_illust &&
      DataManager::card_voice_text_table().CardHasVoice(speaker.card, CardVoiceType::home))
    add(card_voice);
  list.insert(list.end(), addVoices.begin(), addVoices.end());
  // It may already be among the types added from outside.
  if (DataManager::news_info().CountUnreadNews() > kFewUnreadNews) AddOnce(list, accumulate_news);
  // Comes last, so that the added types are filtered as well.
  if (IsAdult(speaker.card))
    std::erase_if(list, [](const Candidate& one) { return !AdultCanSay(one.first); });
  return list;
}

std::optional<VoiceType> HomeVoices::AddTap(double now) {
  // A gap of up to 0.65 seconds continues the run, and a longer one starts again from 0. Taps half
  // a second apart bring `touch_much` from the sixth and `touch_too_much` from the eleventh.
  touch_count = last_tap_touch && now - *last_tap_touch <= tap_fast_time ? touch_count + 1 : 0;
  last_tap_touch = now;
  if (touch_count < kManyTaps) return std::nullopt;
  return touch_count < kTooManyTaps ? touch_much : touch_too_much;
}

HomeLine HomeVoices::Resolve(const HomeSpeaker& speaker, VoiceType type) {
  const bool adult = !speaker.is_special_illust && IsAdult(speaker.card);
  // A touch reaches this point without passing the candidates' filter. If the grown form has no
  // recording for it, a line of the card's own stands in.
  if (type == card_voice || (adult && !AdultCanSay(type))) {
    const auto& row = DataManager::card_voice_text_table().GetInfoRandom(speaker.card, CardVoiceType::home);
    return {row.text,
            Format(Util::card_voice_name, ToInt(speaker.card), ToInt(CardVoiceType::home), row.num)};
  }
  const auto& row = RowOf(speaker.chara, type, adult);
  // The name is built from the row and not from the type asked for, since `RowOf` may answer with
  // a row of another type.
  return {row.text,
          Format("voice_{0}_{1}_{2}{3}", ToInt(row.id), ToInt(row.type), row.num, adult ? "_adult" : "")};
}

int HomeVoices::GetVoicePriority(VoiceType type) {
  switch (type) {
    case home_login:
    case home_come_back:
      return 1;
    case heroine_birthday:
      return 2;
    case accumulate_news:
      return 6;
    case card_voice:
      return 7;
    case Home:
    case morning:
    case noon:
    case evening:
    case night:
    case midnight:
      return kEverydayPriority;
    default:
      return kLastPriority;
  }
}

VoiceType HomeVoices::GetActualTimeVoice(int hour) {
  // Midnight covers hours 0 to 4, morning 5 to 10, noon 11 to 15, evening 16 and 17, and night the
  // rest.
  return hour < 5 ? midnight : hour < 11 ? morning : hour < 16 ? noon : hour < 18 ? evening : night;
}

bool HomeVoices::IsDayMatch(DateTime today, int day, int month, int year) {
  const bool no_such_day = month == 2 && day == 29 && DateTime::DaysInMonth(today.Year(), 2) < 29;
  // In 2027 a date of 29 February is met on 1 March; in 2028 it keeps its own day.
  if (no_such_day) month = 3, day = 1;
  // The year must lie before today's, so the day itself is no anniversary. A year of 0 leaves just
  // day and month to decide.
  return today.Day() == day && today.Month() == month && year < today.Year();
}

}  // namespace velumen
