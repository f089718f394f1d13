// What the first home answer after the tower's end brings. The explorers come home by their own rules.

#include <algorithm>

#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {
namespace {

/// For whoever has the prologue.
void OpenEpilogue(Call& call) {
  const Row& tower = TowerRow();
  const Json::ItemList& open = call.User()["scenario_status"]["rovora"]["unlocked_ids"].Items();
  const auto has = [&](const char* story) { return std::ranges::count(open, Json(tower.Int(story))) > 0; };
  if (!has("prologue_id") || has("epilogue_id")) return;
  OpenTowerStory(call, "rovora", tower.Int("epilogue_id"));
  call.User().Set("rovora_epilogue_id", tower.Int("epilogue_id"));
}

void CloseTower(Call& call) {
  constexpr int kCoinsForAKey = 100;
  if (!IsTowerOver(call)) return;
  call.ledger.Exchange(TowerRow().Int("rovora_key_id"), kCoins, kCoinsForAKey);
  OpenEpilogue(call);
}

const Rules registered{Before("game/home", CloseTower)};

}  // namespace
}  // namespace velumen::sample
