#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/CharaId.h"
#include "game/data/DataManager.h"
#include "game/data/tables/house/RoomRewardTables.h"

namespace velumen {

class Json;

/// How each wizard is dressed in their room, and how well the player understands them.
class RoomCharaInfo {
 public:
  struct Info {
    CharaId chara_id{};
    int wearing_card_id = 0;
    int wearing_costume_id = 0;
    std::vector<int> costume_ids;
    std::vector<int> facial_expression_ids;
    int understanding_degree = 0;
    int understanding_count = 0;
  };

  OrderedMap<CharaId, Info> dict;
  DateTime understanding_next_reset_time;
  int understanding_count_per_period = 0;  ///< how often it was raised since the last reset
  /// What an answer has added and the room has not announced yet. Until it has, later ones are not noted.
  std::map<RoomRewardType, std::vector<int>> item_difference_dic;

  RoomCharaInfo() = default;
  /// Of the wizard room's answer. Its count of resets goes to `wizards_house_info`.
  explicit RoomCharaInfo(const Json& data);

  /// One who has no record is logged and gives an empty one.
  Info GetInfo(CharaId chara_id) const;

  /// The model in what he wears. Clothes that no table knows leave him in his usual ones, and so do those of
  /// a grown-up if he is not to appear as one.
  std::string ModelOf(CharaId chara_id, bool may_be_adult = true) const;

  /// After a touch or a change of costume: everybody else's degree falls back to 0.
  void UpdateRoomCharaInfo(const Json& data);
  void UpdateRoomCharaInfoByDroplet(const Json& data) { UpdateCharaInfo(data); }
  void ResetItemDifferenceDic() { item_difference_dic.clear(); }

 private:
  void UpdateCharaInfo(const Json& data);
};

namespace DataManager {
inline RoomCharaInfo& room_chara_info() { return Record<RoomCharaInfo>(); }
}  // namespace DataManager

}  // namespace velumen
