// Which episodes of the main story are open: by rank, by the experience gathered for a key, or for as long as
// a campaign runs. They are looked at whenever the player comes home, as he does after all that earns any.
#include <algorithm>

#include "sample/server/Questions.h"
#include "sample/server/Rules.h"
#include "sample/server/rules/story/News.h"

namespace velumen::sample {
namespace {

constexpr int kMainStoryCampaign = 7;

bool KeyIsRunning(const Call& call, const Row& key) {
  return key.Date("start_time") < call.now && call.now < key.Date("end_time");
}

/// The player's record of that key; a new one is empty.
Json& GatheredFor(Call& call, int key) {
  Json& records = call.User()["main_scenario_exp"];
  for (Json& record : records.Items()) {
    if (record.Get<int>("key_exp_id") == key) return record;
  }
  records.Add(Json::Object({{"key_exp_id", key}, {"user_exp", 0}}));
  return records.Items().back();
}

/// The rank experience earned since the last call.
int TakeNewExperience(Call& call) {
  const int total = call.User()["params"].Get<int>("rank_exp");
  Json& kept = call.Player().Kept("story");
  const int earned = total - kept.Get("counted_exp", total);
  kept.Set("counted_exp", total);
  return std::max(earned, 0);
}

/// A key takes what it still needs of `spare_exp`, once the episode that it follows has been earned.
bool EarnEpisode(Call& call, const Row& episode, const std::vector<int>& earned, int& spare_exp) {
  const int key_id = episode.Int("key_exp_id");
  const Row* key = key_id != 0 ? &RowOf("MainScenarioKeyExpTable", key_id) : nullptr;
  if (!key || !KeyIsRunning(call, *key))
    return episode.Int("keyRank") <= call.User()["params"].Get<int>("rank");
  Json& gathered = GatheredFor(call, key_id);
  if (std::ranges::count(earned, key->Int("key_scenario_id")) == 0) return false;
  const int held = gathered.Get<int>("user_exp");
  const int taken = std::clamp(key->Int("key_exp") - held, 0, spare_exp);
  spare_exp -= taken;
  gathered.Set("user_exp", held + taken);
  return held + taken >= key->Int("key_exp");
}

bool IsLentByCampaign(const Call& call, int chapter) {
  return std::ranges::any_of(call.answer["campaigns"].Items(), [&](const Json& campaign) {
    return campaign.Get<int>("campaign_type") == kMainStoryCampaign &&
           campaign.Get<DateTime>("start_time") <= call.now &&
           call.now <= campaign.Get<DateTime>("end_time") && campaign.Get<int>("value1") <= chapter &&
           chapter <= std::max(campaign.Get<int>("value1"), campaign.Get("value2", 0));
  });
}

void OpenMainEpisodes(Call& call) {
  int spare_exp = TakeNewExperience(call);
  Json main = call.User()["scenario_status"]["main"];
  std::vector<int> earned, lent, news;
  for (const Row& episode : RowsOf("MainScenarioTable")) {
    if (episode.Date("start_time") > call.now) continue;
    const int id = episode.Id();
    const bool was_own = Lists(main["unlocked_ids"], id) && !Lists(main["campaign_unlocked_ids"], id);
    const bool is_own = EarnEpisode(call, episode, earned, spare_exp) || was_own;
    if (!is_own && !IsLentByCampaign(call, episode.Int("chapterId"))) {
      for (const char* list : {"unlocked_ids", "unread_ids"}) std::erase(main[list].Items(), Json(id));
      continue;
    }
    (is_own ? earned : lent).push_back(id);
    if (!AddOnce(main["unlocked_ids"], id)) continue;
    main["unread_ids"].Add(id);
    if (is_own) news.push_back(id);
  }
  main.Set("campaign_unlocked_ids", lent);

  call.answer["user"].Set("main_scenario_exp", call.User()["main_scenario_exp"]);
  for (Json* user : {&call.User(), &call.answer["user"]}) (*user)["scenario_status"].Set("main", main);
  AnnounceStories(call, "main", news);
}

const Rules registered{After("game/home", OpenMainEpisodes)};

}  // namespace
}  // namespace velumen::sample
