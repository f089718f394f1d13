// The weekly league. The points begin anew in each class; at the week's end the class pays, and sinks by two.

#include <algorithm>

#include "sample/server/Questions.h"
#include "sample/server/rules/mission/Missions.h"

namespace velumen::sample {
namespace {

constexpr int kTopClass = 10;

// The number of points that lead out of a class. The 0 at the end is for class 10, which has no
// next one, and the clamp keeps a class outside 0 to 10 within the table.
int PointsToLeave(int sage_class) {
  constexpr int kPoints[] = {100, 100, 300, 600, 1200, 1500, 1800, 2100, 2400, 3000, 0};
  return kPoints[std::clamp(sage_class, 0, kTopClass)];
}

// Sets class, points and goal together, so that the stored goal fits the class that
// AddLeaguePoints later measures against.
void SetClass(Json& league, int sage_class, int score) {
  league.Set("current_sage_class", sage_class);
  league.Set("league_score", score);
  league.Set("next_league_score", PointsToLeave(sage_class));
}

/// A week without a battle passes in silence.
void EndWeek(Call& call) {
  Json& league = call.User()["sage_league_status"];
  if (call.now < league.Get<DateTime>("week_end_time")) return;
  league.Set("week_end_time", call.Player().FreshHome()["user"]["sage_league_status"]["week_end_time"]);
  // Read before SetClass overwrites it, since the pay goes by the class reached and not by the
  // lower one.
  const int reached = league.Get<int>("current_sage_class");
  // The sample account begins in the middle of a week, with points.
  const bool has_points = league.Get<int>("league_score") > 0;
  // Class 5 becomes 3, while 1 and 2 both end at 1. This happens even in a week that is not paid.
  SetClass(league, std::max(1, reached - 2), 0);

  Json& kept = call.Player().Kept("league");
  if (!has_points && !kept.Get("has_fought", false)) return;
  // Replaces all that was kept, so "has_fought" and the winning streak go with the old week.
  kept = Json::Object({{"to_tell", reached}});
  const Row& row = RowOf("SageClassTable", reached);
  // A row without "change_time" counts as not yet changed, and pays its first group.
  const bool has_changed = row.Date("change_time", DateTime::Max()) <= call.now;
  call.ledger.SendGroup(row.Int(has_changed ? "after_end_reward_group_id" : "end_reward_group_id"),
                        "星等賽的每週獎勵");
}

// Removes the note as it tells it, so a second home answer has no "week_sage_class".
void TellWeek(Call& call) {
  Json& kept = call.Player().Kept("league");
  if (!kept.Has("to_tell")) return;
  call.answer["user"]["sage_league_status"].Set("week_sage_class", kept["to_tell"]);
  kept.Remove("to_tell");
}

const Rules registered{EachDay(EndWeek), After("game/home", TellWeek)};

}  // namespace

void AddLeaguePoints(Call& call, int base_point, std::optional<bool> has_won) {
  constexpr int kWinBonus = 10, kStreakStep = 5, kLongestStreak = 6;
  Json& kept = call.Player().Kept("league");
  // Without a verdict the streak is 0 here, for the bonus only; the stored one stays. A defeat
  // stores 0.
  const int streak = has_won == true ? kept.Get("streak", 0) + 1 : 0;
  if (has_won) kept.Set("streak", streak);
  kept.Set("has_fought", true);
  // The first win in a row brings no streak bonus, the second 5, the seventh and later ones 30.
  const int win_bonus = has_won == true ? kWinBonus : 0,
            streak_bonus = kStreakStep * std::clamp(streak - 1, 0, kLongestStreak);

  constexpr const char* kPrizeTitle = "升上新星等的獎勵";
  if (!IsSampleAccount(call) && call.Player().FirstTime("first class"))
    call.ledger.SendGroup(RowOf("SageClassTable", 1).Int("achievement_reward_group_id"), kPrizeTitle);

  const Json before = call.User()["sage_league_status"];
  int sage_class = before.Get<int>("current_sage_class");
  int score = before.Get<int>("league_score") + base_point + win_bonus + streak_bonus;
  // One call lifts by one class at most. In class 4 with 1190 points, a base of 30 and a win bonus
  // of 10 make 1230; 1200 are spent, and class 5 begins with 30.
  if (sage_class < kTopClass && score >= before.Get<int>("next_league_score")) {
    ++sage_class;
    score -= before.Get<int>("next_league_score");
    // What is left over stops one short of the next goal, so the new class is not already
    // complete.
    if (sage_class < kTopClass) score = std::min(score, PointsToLeave(sage_class) - 1);
    // After sinking, a class climbed again pays the smaller-scoped "repeat" group and not the
    // "achievement" one.
    const bool is_new = sage_class > before.Get<int>("highest_class_ever");
    if (is_new) call.User()["sage_league_status"].Set("highest_class_ever", sage_class);
    call.ledger.SendGroup(RowOf("SageClassTable", sage_class)
                              .Int(is_new ? "achievement_reward_group_id" : "repeat_reward_group_id"),
                          kPrizeTitle);
  }
  SetClass(call.User()["sage_league_status"], sage_class, score);
  call.answer.Set("sage_league", Json::Object({{"before_class", before["current_sage_class"]},
                                               {"current_class", sage_class},
                                               {"before_league_score", before["league_score"]},
                                               {"current_league_score", score},
                                               {"next_class_league_score", PointsToLeave(sage_class)},
                                               {"base_point", base_point},
                                               {"win_bonus", win_bonus},
                                               {"consecutive_win_bonus", streak_bonus}}));
}

}  // namespace velumen::sample
