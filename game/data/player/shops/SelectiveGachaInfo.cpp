/*
 * Keeps the selective draws of the last answer, each with its targets and the item that opens
 * them. UpdateInfo replaces the whole list, and the lookups search it in the order in which the
 * answer gave it.
 */
#include "game/data/player/shops/SelectiveGachaInfo.h"

#include <algorithm>

#include "engine/values/Json.h"
#include "game/data/AnswerReaders.h"

namespace velumen {

void SelectiveGachaInfo::UpdateInfo(const Json& answer) {
  selectiveGachaInfoList.clear();
  for (const Json& gacha : DataManager::OptionalItems(answer, "selection_gachas")) {
    // The id is read without a default, while the opening item may be absent and then counts as
    // none, 0 times.
    Info info{.selection_gacha_id = gacha.Get<GachaId>("selection_gacha_id"),
              .open_item_id = gacha.Get("open_item_id", ItemID::none),
              .open_item_count = gacha.Get("open_item_count", 0)};
    for (const Json& target : gacha["target_gacha_titles"].Items()) {
      info.target_gacha_titles.push_back(
          {target.Get<GachaId>("gacha_title_id"), target.Get<int>("tag"), target.Get<bool>("opened")});
    }
    selectiveGachaInfoList.push_back(std::move(info));
  }
}

std::vector<GachaId> SelectiveGachaInfo::GetSelectiveGachaIdList() const {
  std::vector<GachaId> ids;
  for (const Info& info : selectiveGachaInfoList) ids.push_back(info.selection_gacha_id);
  return ids;
}

// Returns a copy, so it stays valid after the next UpdateInfo.
SelectiveGachaInfo::Info SelectiveGachaInfo::GetInfo(GachaId id) const {
  const auto found = std::ranges::find(selectiveGachaInfoList, id, &Info::selection_gacha_id);
  return found == selectiveGachaInfoList.end() ? Info() : *found;
}

}  // namespace velumen
