// What a login offers before home: the four anniversaries, and a gift to choose. Each gives once a day.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

constexpr char kRaceSeason[] = "anniversary 1", kDoorsSeason[] = "anniversary 2",
               kChoiceSeason[] = "bonus selection";
constexpr int kChoiceGroup = 1;

/// The client counts in calendar days, so a season ends with the date of its last day.
DateTime LastMoment(const Season& season) { return season.ends.Date().AddSeconds(-1); }

/// Today in that season, for a player who is past the tutorial.
std::optional<Season> Offered(Call& call, std::string_view name) {
  const std::optional<Season> season = SeasonAt(name, call.now);
  const bool is_free = call.User().Get<TutorialStatus>("force_tutorial_status") >= TutorialStatus::End;
  return is_free && season && call.now < LastMoment(*season) ? season : std::nullopt;
}

/// What was given today in that season; null while nothing was.
Json GivenToday(Call& call, std::string_view name) {
  const Json* last = call.Player().Kept("anniversaries").Find(name);
  return last && last->Get<DateTime>("day") == GameDay(call.now) ? (*last)["given"] : Json();
}

/// `give` runs at the day's first request. One that is repeated hears the same again.
template <class Give>
Json OnceToday(Call& call, std::string_view name, Give give) {
  const std::optional<Season> season = Offered(call, name);
  if (!season) throw Refusal{Status::BadRequest};
  if (Json given = GivenToday(call, name); !given.IsNull()) return given;
  const Json given = give(*season);
  call.Player()
      .Kept("anniversaries")
      .Set(name, Json::Object({{"day", GameDay(call.now).ToString()}, {"given", given}}));
  return given;
}

Json SendDaysPresents(Call& call, std::string_view name) {
  return OnceToday(call, name, [&](const Season& season) {
    constexpr int kLastDay = 52, kByTurns[] = {7, 53, 51};
    const bool is_last = GameDay(call.now) == LastMoment(season).Date();
    return call.ledger.SendGroup(is_last ? kLastDay : kByTurns[(season.day - 1) % 3], "週年禮",
                                 "謝謝來看戲。");
  });
}

std::vector<int> RunnersOf(const Season& season) {
  const int first = 292 + (season.day - 1) % 7 * 3;
  return {first, first + 1, first + 2};
}

void OfferAtLogin(Call& call) {
  const auto offer = [&](std::string_view name, const char* key) -> Json* {
    const std::optional<Season> season = Offered(call, name);
    if (!season || !GivenToday(call, name).IsNull()) return nullptr;
    return &call.answer.Set(key, Json::Object({{"login_day", season->day},
                                               {"start_time", season->begins.ToString()},
                                               {"end_time", LastMoment(*season).ToString()}}));
  };
  if (Json* race = offer(kRaceSeason, "first_anniv_logbo"))
    race->Set("char_ids", RunnersOf(*SeasonAt(kRaceSeason, call.now)));
  if (Json* doors = offer(kDoorsSeason, "second_anniv_logbo"))
    doors->Set("skip_flag", !call.Player().FirstTime("doors " + GameDay(call.now).ToString()));
  if (Json* book = offer("anniversary 3", "third_anniv_logbo"))
    book->Set("box_presents", SendDaysPresents(call, "anniversary 3"));
  if (Json* sea = offer("anniversary 4", "fourth_anniv_logbo"))
    sea->Set("box_presents", SendDaysPresents(call, "anniversary 4"));
  if (Json* choice = offer(kChoiceSeason, "login_bonus_selections")) {
    choice->Set("login_group_id", kChoiceGroup);
    choice->Set("type2", 1);
    *choice = Json::ItemList(1, *choice);
  }
}

void BetOnRunner(Call& call) {
  call.answer.Set("reward_group_ids", OnceToday(call, kRaceSeason, [&](const Season& season) {
                    const std::vector<int> runners = RunnersOf(season);
                    if (std::ranges::count(runners, call.body.Get<int>("char_id")) == 0)
                      throw Refusal{Status::BadRequest};
                    std::vector<int> prizes{7, 11, 31};
                    call.dice.Shuffle(prizes);
                    const int won = call.now.Date() == LastMoment(season).Date() ? 3 : 1;
                    for (int place = 0; place < won; ++place)
                      call.ledger.SendGroup(prizes[place], "週年禮", "跑到終點了。");
                    return Json(prizes);
                  }));
}

void OpenDoors(Call& call) { call.answer.Set("box_presents", SendDaysPresents(call, kDoorsSeason)); }

void ChooseGift(Call& call) {
  const struct {
    int group;
    const char* title;
  } books[] = {{7, "星圖裡夾的燈晶"}, {11, "藥草誌裡的小瓶"}, {31, "航海記的書籤"}};
  const int no = call.body.Get<int>("no");
  if (call.body.Get<int>("login_group_id") != kChoiceGroup || no < 1 || no > std::ssize(books))
    throw Refusal{Status::BadRequest};
  call.answer.Set("box_presents", OnceToday(call, kChoiceSeason, [&](const Season&) {
                    return call.ledger.SendGroup(books[no - 1].group, books[no - 1].title, "包得有點鬆。");
                  }));
}

/// Whoever comes on an anniversary has room for more cards from then on, and home says so.
void MakeRoom(Call& call) {
  constexpr int kAnniversaries = 4, kPlaces = 10;
  for (int years = 1; years <= kAnniversaries; ++years) {
    const std::string name = "anniversary " + std::to_string(years);
    if (!Offered(call, name) || !call.Player().FirstTime("room of " + name)) continue;
    Json& params = call.User()["params"];
    const int room = params.Get<int>("max_character_cards");
    const int more = std::min(room + kPlaces, Global("MAX_HasCard"));
    if (more <= room) continue;
    const Json cards =
        Json::Object({{"present_num", more - room}, {"original_limit", room}, {"new_limit", more}});
    params.Set("max_character_cards", more);
    params.Set("max_chara_slot_present",
               Json::Object(
                   {{"anniv_num", years}, {"max_chara_cards", cards}, {"max_mission_characters", nullptr}}));
  }
}

const Rules registered{
    Before("game/home", MakeRoom),
    After("game/login", OfferAtLogin),
    {"game/firstAnnivLogBoSelect", BetOnRunner},
    {"game/secondAnnivLogBo", OpenDoors},
    {"game/selectLogBo", ChooseGift},
};

}  // namespace
}  // namespace velumen::sample
