/*
 * Turns the "main_scenario_exp" list of a user object into a map by key_exp_id; a user without the
 * list gets an empty map.
 */
#include "game/data/player/MainScenarioExp.h"

namespace velumen {

MainScenarioExp::MainScenarioExp(const Json& user) {
  const Json* records = user.Find("main_scenario_exp");
  if (!records) return;
  // A later record with the same id replaces the earlier one.
  for (const Json& record : records->Items()) dic[record.Get("key_exp_id", 0)] = record.Get("user_exp", 0);
}

// kNoRecord lets callers tell an unknown id from a record.
int MainScenarioExp::GetExp(int key_exp_id) const {
  const auto found = dic.find(key_exp_id);
  return found == dic.end() ? kNoRecord : found->second;
}

}  // namespace velumen
