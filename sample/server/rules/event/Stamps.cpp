// The stamp rally: a stamp for chapters that are read, and one for each whole part.

#include <algorithm>

#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

std::vector<int> EarnedStamps(const Call& call) {
  const Json& main = call.User()["scenario_status"]["main"];
  const auto unlocked = main.Get("unlocked_ids", std::vector<int>()),
             unread = main.Get("unread_ids", std::vector<int>());
  const auto is_read = [&](int chapter) {
    return std::ranges::all_of(RowsOf("MainScenarioTable").Where("chapterId", chapter),
                               [&](const Row* episode) {
                                 return std::ranges::count(unlocked, episode->Id()) > 0 &&
                                        std::ranges::count(unread, episode->Id()) == 0;
                               });
  };
  std::vector<int> stamps;
  for (const Row& stamp : RowsOf("StampRallyRewardTable")) {
    std::vector<int> chapters = stamp.Ints("chapter_ids");
    if (chapters.empty()) {
      for (const Row* chapter : RowsOf("MainScenarioChapterTable").Where("part_id", stamp.Text("part_id")))
        chapters.push_back(chapter->Id());
    }
    if (std::ranges::all_of(chapters, is_read)) stamps.push_back(stamp.Id());
  }
  return stamps;
}

/// "held", and "new" for those that the card has not shown yet. What was read before the rally has been paid
/// for; the last such stamp is still to be seen.
Json& StampsOf(Call& call) {
  Json& stamps = call.Player().Kept("stamps");
  if (stamps.Has("held")) return stamps;
  const std::vector<int> earned = EarnedStamps(call);
  stamps.Set("held", earned);
  stamps.Set("new", earned.empty() ? Json::Array() : Json::Array({earned.back()}));
  return stamps;
}

void OpenStampBook(Call& call) { StampsOf(call); }

void GiveStamps(Call& call) {
  Json& stamps = StampsOf(call);
  Json& given = call.answer.Set("new_stamp_ids", Json::Array());
  for (const int id : EarnedStamps(call)) {
    if (!AddOnce(stamps["held"], id)) continue;
    stamps["new"].Add(given.Add(id));
    stamps.Set("remind_on", call.now.AddDays(1).ToString());
    call.ledger.SendGroup(RowOf("StampRallyRewardTable", id).Int("reward_group_id"), "集章的謝禮");
  }
}

/// Once, a day later, if the player has not looked at them by then.
void RemindOfStamps(Call& call) {
  Json& stamps = call.Player().Kept("stamps");
  if (call.now < stamps.Get("remind_on", DateTime::Max())) return;
  stamps.Remove("remind_on");
  call.answer.Set("stamp_rally_present_flag", stamps["new"].Size() > 0);
}

void ShowStamps(Call& call) {
  Json& stamps = StampsOf(call);
  for (const int page : call.body.Get("page_ids", std::vector<int>())) {
    for (const int id : RowOf("StampRallyCardTable", page).Ints("stamp_ids"))
      std::erase(stamps["new"].Items(), Json(id));
  }
  if (!call.body.Get("info", false)) return;
  call.answer.Set("info", stamps["held"]);
  call.answer.Set("new", stamps["new"]);
}

const Rules registered{{"game/stampRally", ShowStamps, Rule::kOwnAnswer},
                       Before("game/scenarioRead", OpenStampBook),
                       After("game/scenarioRead", GiveStamps),
                       After("game/home", RemindOfStamps)};

}  // namespace
}  // namespace velumen::sample
