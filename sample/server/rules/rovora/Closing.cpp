// What the first home answer after the tower's end brings. The explorers come home by their own rules.

#include <algorithm>

#include "sample/server/rules/rovora/Tower.h"

namespace velumen::sample {
namespace {

constexpr int kCoinItem = 1, kCoinsForAKey = 100;

void ChangeKeysIntoCoins(Call& call) {
  const int key = TowerRow().Int("rovora_key_id"), keys = call.ledger.Held(key);
  if (keys == 0) return;
  const Reward coins{RewardType::item, kCoinItem, keys * kCoinsForAKey};
  ListAt(call.User(), "exchange_item_info")
      .Add(Json::Object({{"before_item_id", key},
                         {"before_item_count", keys},
                         {"after_item_id", coins.id},
                         {"after_item_count", coins.count},
                         {"send_to_present_box", call.ledger.RoomFor(coins) < coins.count}}));
  call.ledger.Pay(key, keys);
  call.ledger.Give(coins);
}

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
  if (!IsTowerOver(call)) return;
  ChangeKeysIntoCoins(call);
  OpenEpilogue(call);
}

const Rules registered{Before("game/home", CloseTower)};

}  // namespace
}  // namespace velumen::sample
