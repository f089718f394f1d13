#pragma once

#include <span>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/CharaId.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;

/// The costumes and faces that still bear a "new" mark. The server names each once; a file remembers them
/// until the player has looked.
class RoomNewRewardInfo {
 public:
  struct Info {
    std::vector<int> facial_expression_ids;
    std::vector<int> costume_ids;
  };

  RoomNewRewardInfo() = default;
  /// Of the wizard room's answer, and of the file.
  explicit RoomNewRewardInfo(const Json& data);

  Info GetInfo(CharaId id) const { return FindOr(dict, id); }
  /// Gained just now: should the program end before the player has heard of them, the next visit tells.
  void AddDictInfo(CharaId chara_id, const std::vector<int>& costumes, const std::vector<int>& faces);
  /// The player has seen these. An id that is both a costume's and a face's means the costume.
  void RemoveDictInfo(CharaId chara_id, std::span<const int> ids);
  void DeleteRewardData();

 private:
  void Load();
  void Save() const;

  OrderedMap<CharaId, Info> dict;
};

namespace DataManager {
inline RoomNewRewardInfo& room_new_reward_info() { return Record<RoomNewRewardInfo>(); }
}  // namespace DataManager

}  // namespace velumen
