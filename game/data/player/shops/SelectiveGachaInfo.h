#pragma once

#include <vector>

#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The selective draws. They draw nothing themselves: an item opens one of their targets, which is then on
/// offer like any draw.
class SelectiveGachaInfo {
 public:
  struct TargetGachaTitle {
    GachaId gacha_title_id{};
    int tag = 0;
    bool opened_flag = false;
  };
  struct Info {
    GachaId selection_gacha_id{};
    std::vector<TargetGachaTitle> target_gacha_titles;
    ItemID open_item_id{};
    int open_item_count = 0;
  };

  /// "selection_gachas" of an answer takes the place of them all.
  void UpdateInfo(const Json& answer);
  std::vector<GachaId> GetSelectiveGachaIdList() const;
  /// Without targets if there is none.
  Info GetInfo(GachaId id) const;

 private:
  std::vector<Info> selectiveGachaInfoList;
};

namespace DataManager {
inline SelectiveGachaInfo& selective_gacha_info() { return Record<SelectiveGachaInfo>(); }
}  // namespace DataManager

}  // namespace velumen
