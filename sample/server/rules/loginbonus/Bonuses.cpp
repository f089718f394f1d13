// The bonuses that come with the home answer. Each is given in the same step in which it is told.

#include "sample/server/rules/loginbonus/Bonuses.h"

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

using Groups = std::vector<int>;  // of RewardGroupTable, one for each day

constexpr int kWeek = 7, kLongAway = 14, kVeryLongAway = 30, kSpecialEvery = 50;
enum CardType { kLoopingCard = 5, kDatedCard = 6, kChests = 16 };

// Works on its own copy of what is kept for "loginbonus", so changes to it reach the player only
// through Close. Fill told first, by AddUsual or by assignment, then call AddOccasions, which adds
// to it, then Close.
class DayOfBonuses {
 public:
  DayOfBonuses(Call& call, int login_day, int days_away)
      : call(call), login_day(login_day), days_away(days_away), kept(call.Player().Kept("loginbonus")) {}

  /// What comes on any day.
  void AddUsual() {
    const Groups daily{6, 11, 1, 12, 7, 2, 29};
    // The added week keeps the index from going below 0 when yesterday is asked for on day 1: day
    // 0 gives (0 - 1 + 7) % 7 = 6, so group 29. Day 8 gives index 0 again, group 6.
    const auto of_day = [&](int day) { return daily[(day - 1 + kWeek) % kWeek]; };
    Give(of_day(login_day));
    // Yesterday, today and tomorrow, of which just the middle one has been given. On day 1 this
    // tells 29, 6, 11.
    told.Set("daily", Json::Object({{"new_login_day", login_day},
                                    {"reward_group_ids", Groups{of_day(login_day - 1), of_day(login_day),
                                                                of_day(login_day + 1)}}}));
    if (login_day == 1) AddSingle("welcome", 52);
    login_day <= kWeek ? AddStartDash() : AddWeeksCard();
    AddPasses();
  }

  /// What the calendar and the player's own dates bring.
  void AddOccasions() {
    AddComeback();
    if (IsBirthday()) AddSingle("birthday", 8);
    // One condition for both reasons, so a 50th day that falls into the season still gives the
    // group once.
    if (login_day % kSpecialEvery == 0 || Today("bonus special")) AddSingle("special", 8);
    // The season's day picks the place in the list, so a season may not last longer than its card
    // has days: at() throws beyond the end.
    if (const auto season = Today("bonus dated card")) AddDatedCard(*season, 2, {2, 13, 7, 53, 27, 52});
    if (const auto season = Today("bonus one day")) AddDatedCard(*season, 3, {52});
    if (Today("bonus chests")) AddCard(kChests, 4, {51}, 1);
    if (const auto season = Today("bonus voice")) AddVoice(season->day);
  }

  void Close() { call.Player().Kept("loginbonus") = kept; }

  Json told = Json::Object();

 private:
  std::optional<Season> Today(std::string_view name) const { return SeasonAt(name, call.now); }
  // Returns the group, so that giving it and telling it can be one expression.
  int Give(int group) { return call.ledger.GiveGroup(group), group; }
  Json& ListOf(const char* key) { return told.Has(key) ? told[key] : told.Set(key, Json::Array()); }

  void AddSingle(const char* key, int group) {
    told.Set(key, Json::Object({{"reward_group_id", Give(group)}}));
  }

  void AddStartDash() {
    const Groups days{7, 53, 2, 29, 26, 51, 31};
    Give(days.at(login_day - 1));
    told.Set("start_dash", Json::Object({{"reward_group_ids", days}}));
  }

  // Gives the group of that day, counted from 1, and returns the card inside told, so that the
  // caller can add fields to it.
  Json& AddCard(CardType type, int id, const Groups& days, int day) {
    Give(days.at(day - 1));
    return ListOf("event").Add(Json::Object({{"type", type},
                                             {"login_bonus_id", id},
                                             {"max_day", days.size()},
                                             {"reward_group_ids", days},
                                             {"event_login_day", day},
                                             {"current_event_day", day}}));
  }

  // Day 8 is the first day of the card again and gives group 1; day 14 is its seventh and gives
  // 31.
  void AddWeeksCard() { AddCard(kLoopingCard, 1, {1, 11, 26, 7, 29, 47, 31}, (login_day - 1) % kWeek + 1); }

  void AddDatedCard(const Season& season, int id, const Groups& days) {
    // With the start date in the key, a season that begins on another date starts with fresh
    // flags.
    const std::string key = "card " + season.begins.ToString("yyyy-MM-dd");
    std::vector<int> received = kept.Get(key, std::vector<int>(days.size()));
    // Days on which the player stayed away remain 0: after days 1 and 3 of a card of six the flags
    // are 1, 0, 1, 0, 0, 0.
    received.at(season.day - 1) = 1;
    kept.Set(key, received);
    Json& card = AddCard(kDatedCard, id, days, season.day);
    card.Set("start_day", season.begins.ToString());
    card.Set("get_reward_flags", received);
    card.Set("image_type", days.size() > 1 ? 1 : 0);
  }

  /// Wizard 1, 2 or 3 in feast dress, with the line for presents.
  void AddVoice(int day) {
    constexpr int kMusic = 3;
    // Day 2 makes "voice_2_51_1" and, in the list below, the number 23.
    const std::string voice = "voice_" + std::to_string(day) + "_51_1";
    told.Set("voice", Json::ItemList{Json::Array({day, day, Give(53), day * 10 + 3, voice, kMusic})});
  }

  void AddComeback() {
    const bool is_homecoming = Today("bonus homecoming").has_value();
    // Day 1 opens the card, or starts it anew if it is half full. An absence of 14 to 29 days
    // opens this one alone, one of 30 days opens both.
    if (days_away >= kLongAway || is_homecoming) kept.Set("comeback", 1);
    if (days_away >= kVeryLongAway || is_homecoming) kept.Set("comeback_more", 1);
    GoOnWith("comeback", {7, 11, 2, 53, 29, 26, 52});
    GoOnWith("comeback_more", {12, 1, 13, 6, 27, 14, 51, 31});
  }

  /// A card whose next day is kept under its key, until it is full.
  void GoOnWith(const char* key, const Groups& days) {
    // 0 means that the card was not opened. After the last day the number stays one past the end,
    // 8 for a card of seven, and the card is silent until it is opened again. The number moves
    // only when the player comes, so a missed day costs nothing.
    const int day = kept.Get(key, 0);
    if (day < 1 || day > std::ssize(days)) return;
    Give(days[day - 1]);
    kept.Set(key, day + 1);
    told.Set(key, Json::Object({{"login_bonus_id", 7}, {"login_day", day}, {"reward_group_ids", days}}));
  }

  /// That of 29 February is 1 March in other years.
  bool IsBirthday() const {
    const Json& data = call.User()["data"];
    const DateTime today = GameDay(call.now);
    // A missing month reads as 0 and is no birthday; the check also keeps bad months out of the
    // DateTime below.
    const int month = data.Get("birth_month", 0);
    return month >= 1 && month <= 12 &&
           DateTime(today.Year(), month, 1).AddDays(data.Get("birth_day", 0) - 1) == today;
  }

  // Each daily pass still running gives its own group. The end is compared with the exact moment,
  // not with the game day.
  void AddPasses() {
    constexpr int kDailyPass = 1, kPassGroup = 6;
    const Json* held = call.User()["mana_shop"].Find("valid_passes");
    const Json passes = held ? *held : Json::Array();
    for (const Json& pass : passes.Items()) {
      const Row& ware = RowOf("ManaShopTable", pass.Get<int>("shop_item_id"));
      if (ware.Int("productType") != kDailyPass || pass.Get<DateTime>("expiration_date") <= call.now)
        continue;
      ListOf("limited_pass")
          .Add(Json::Object({{"reward_group_id", Give(kPassGroup)}, {"mana_shop_name", ware.Text("name")}}));
    }
  }

  Call& call;
  const int login_day, days_away;
  Json kept;
};

}  // namespace

void AddLoginBonus(Call& call) {
  const Account account = call.Player();
  const DateTime today = GameDay(call.now);
  // Leaves before the day is marked, so a player who ends the tutorial later today still gets
  // today's bonuses.
  if (account.User().Get<TutorialStatus>("force_tutorial_status") < TutorialStatus::End) return;
  const DateTime last = account.record.Get("bonus_day", DateTime::Min());
  // Also holds when the clock has been set back: nothing is given until a day after the last one.
  if (last >= today) return;

  // The sample account has its first day in its file, and holds what that gave.
  const Json first = account.Home().Has("login_bonus") ? account.Home()["login_bonus"] : Json();
  const int login_day =
      first.IsNull() ? account.record.Get("login_days", 0) + 1 : first["daily"].Get<int>("new_login_day");
  // Without an earlier day the absence counts as 0; measured from DateTime::Min it would open both
  // comeback cards.
  DayOfBonuses day(call, login_day, last == DateTime::Min() ? 0 : (today - last).Days());
  if (first.IsNull()) {
    day.AddUsual();
  } else {
    // AddUsual is left out, as its groups would be given a second time. The occasions are still
    // added to what the file tells.
    day.told = first;
  }
  day.AddOccasions();
  day.Close();
  account.Home().Set("login_bonus", day.told);
  call.ledger.Count({IraiType::login});
  // The number from the file is stored too, so that the next day counts on from it.
  account.record.Set("login_days", login_day);
  account.record.Set("bonus_day", today.ToString());
}

}  // namespace velumen::sample
