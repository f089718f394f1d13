/*
 * Turns rows of the reward table into notices, one after another. NewRoomReward starts from the
 * ids stored as unseen, ShowRewardReleaseWindow from the gains in room_chara_info; both pick the
 * matching rows in force and pass them to InitRewardReleaseWindow. That function words the
 * notices, puts each face told on the list of new faces in the preferences, and strikes the ids
 * from the unseen.
 */
#include "game/house/wardrobe/RoomRewards.h"

#include <algorithm>

#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/RoomNewRewardInfo.h"
#include "game/data/tables/characters/CostumeTable.h"
#include "game/data/tables/house/RoomRewardTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen::RoomRewards {
namespace {

void AddNewFaceId(CharaId chara, int id) {
  std::vector<int> ids = NewFaceIds(chara);
  if (!std::ranges::count(ids, id)) ids.push_back(id);
  Util::SaveDictValue(PPKeys::WizardRoom_releaseFaceList, chara, ids);
  Util::Save();
}

/// None for a row that points at nothing.
std::optional<std::string> MessageOf(const RoomRewardTable::Info& reward) {
  if (reward.reward_type == RoomRewardType::costume) {
    const CostumeId costume{reward.reward_value};
    if (!DataManager::costume_table().IsCostumeData(reward.chara_id, costume)) return std::nullopt;
    const int icon = DataManager::costume_table().GetCostumeIconId(reward.chara_id, costume);
    // Only icons 1 and 2 have a name to put in; for another icon the text gets an empty string.
    return Localized("WIZARD_ROOM_COSTUME_RELEASE_TEXT",
                     icon == 1 || icon == 2 ? LocalizedGroup("WIZARD_ROOM_COSTUME_NAME_{0}", icon) : "");
  }
  for (const auto& motion : DataManager::room_reward_motion_table().GetInfo(reward.chara_id)) {
    if (motion.no == reward.reward_value)
      return Localized("WIZARD_ROOM_MOTION_RELEASE_TEXT", motion.motion_name);
  }
  return std::nullopt;
}

// Shows one notice and lets its closing call the next: two messages run through index 0 and 1, and
// index 2 ends the chain. The callback holds a copy of the list, because the caller's own is gone
// by then.
void InsRewardReleaseWin(const std::vector<std::string>& messages, std::size_t index) {
  if (index >= messages.size()) return;
  ShowNotice(messages[index], {ErrorManager::Instance(), [=] { InsRewardReleaseWin(messages, index + 1); }});
}

bool InitRewardReleaseWindow(CharaId chara, const std::vector<RoomRewardTable::Info>& rewards) {
  std::vector<std::string> messages;
  std::vector<int> shown;
  for (const RoomRewardTable::Info& reward : rewards) {
    // Noted before the message is looked up, so a row without one is struck from the unseen too
    // and is not logged again at each entry.
    shown.push_back(reward.reward_value);
    const std::optional<std::string> message = MessageOf(reward);
    if (!message) {
      log::Error(
          Format("room reward {0} of {1} has no costume or motion", reward.reward_value, NameKey(chara)));
      continue;
    }
    messages.push_back(*message);
    if (reward.reward_type != RoomRewardType::costume) AddNewFaceId(chara, reward.reward_value);
  }
  // Only opens the first notice; the lines below do not wait for the player to close it.
  InsRewardReleaseWin(messages, 0);
  DataManager::room_new_reward_info().RemoveDictInfo(chara, shown);
  return !messages.empty();
}

}  // namespace

void NewRoomReward(CharaId chara) {
  // What another room had no time to tell waits there, among the unseen.
  DataManager::room_chara_info().ResetItemDifferenceDic();
  const RoomNewRewardInfo::Info unseen = DataManager::room_new_reward_info().GetInfo(chara);
  const std::vector<RoomRewardTable::Info> in_force = DataManager::room_reward_table().GetInfoList(chara);
  std::vector<RoomRewardTable::Info> rewards;
  // Faces come before costumes, each in the order of its ids. An id with no row in force is not
  // copied, so it is not passed on to be struck off either.
  for (const RoomRewardType type : {RoomRewardType::face, RoomRewardType::costume}) {
    for (const int id : type == RoomRewardType::face ? unseen.facial_expression_ids : unseen.costume_ids) {
      std::ranges::copy_if(in_force, std::back_inserter(rewards), [=](const auto& row) {
        return row.reward_type == type && row.reward_value == id;
      });
    }
  }
  InitRewardReleaseWindow(chara, rewards);
}

bool ShowRewardReleaseWindow(CharaId chara) {
  // Taken also if no row fits: while they stand there, the record notes no later ones.
  auto gains = std::exchange(DataManager::room_chara_info().item_difference_dic, {});
  std::vector<RoomRewardTable::Info> rewards = DataManager::room_reward_table().GetInfoList(chara);
  std::erase_if(rewards, [&](const auto& row) {
    return !std::ranges::count(gains[row.reward_type], row.reward_value);
  });
  return InitRewardReleaseWindow(chara, rewards);
}

std::vector<int> NewFaceIds(CharaId chara) {
  return Util::LoadDictValue(PPKeys::WizardRoom_releaseFaceList, chara, std::vector<int>());
}

// Empties the wizard's whole list, not a single id.
void ClearNewFaceId(CharaId chara) {
  Util::SaveDictValue(PPKeys::WizardRoom_releaseFaceList, chara, std::vector<int>());
}

}  // namespace velumen::RoomRewards
