/*
 * Puts sample reward cells, an exchange row and the details window on view, each under the name
 * its `Showing` is given. The cells use fixed rewards that cover large counts, deadlines, a mask
 * and pictures without a count.
 */
#include "engine/templates/Showing.h"
#include "game/data/ServerClock.h"
#include "game/ui/items/ItemRewardTable.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

using enum RewardType;

const Showing cells("RewardCells", [](Object& stage) {
  const Ref<Object> sheet = Instantiate("RewardCellsShowing", &stage);
  const DateTime now = DataManager::GetAcutalServerTime();
  for (const char* paper : {"lit", "night"}) {
    const Ref<Object> grid = sheet->Child(paper);
    const auto add = [&](RewardInfo reward, DateTime day = {}) {
      return DataManager::GetSingleRewardItem(reward, grid, day);
    };
    add({item, 4, 3});
    add({item, 1, 12480})->SetVisibleKakuteiLabel(true);
    add({item, 3, 9999999});
    // The half unit keeps the number steady while the sheet is built: 12.5 days read as 12, where
    // exactly 12 would drop to 11 as soon as the clock moves on.
    add({item, 5, 12}, now.AddDays(12.5));
    add({item, 6, 7}, now.AddHours(23.5));
    add({item, 16, 1}, now.AddMinutes(12.5));
    Instantiate<PresentItemMask>(&add({item, 7, 20})->Node())->Init();
    for (const RewardType type : {partnerKyara, missionKyara, background, title, special_illust})
      add({type, 3, 1});
    add({RewardType::exp, 0, 500});
    add({bgm, 1, 1});
    DataManager::GetEventScenarioReward(grid);
    DataManager::GetLoveVoiceReward(grid);
  }
});

const Showing row("ItemRewardTable", [](Object& stage) {
  const Ref<Object> sheet = Instantiate("WindowFrame", &stage)->Child("windowObject");
  const Ref<ItemRewardTable> table = Instantiate<ItemRewardTable>(sheet);
  table->SetRewardItemTable(ItemID{1}, 500);
  // Three units of 500 add 1,500 to what the player holds.
  table->ChangeRewardItemNum(3);
});

const Showing details("ItemShosaiWin", [](Object&) { DataManager::OpenItemInfo(ItemID{5}); });

}  // namespace
}  // namespace velumen
