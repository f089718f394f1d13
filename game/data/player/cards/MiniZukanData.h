#pragma once

#include <array>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The album (zukan) of mini characters: the best three results for each, and how often a run has made it.
class MiniZukanData {
 public:
  struct BestInfo {
    std::vector<int> param;
    int score = 0;
    std::vector<CharacteristicId> characteristics;
    std::array<bool, 3> acquired_positions{};
    std::string date;  ///< as it is shown
  };
  struct Info {
    MissionCharaId id = MissionCharaId::none;
    std::vector<BestInfo> best3_mini;
  };

  MiniZukanData() = default;
  explicit MiniZukanData(const Json& user);

  /// A run has made one more; `data` lists its best results now.
  void AddInfo(MissionCharaId id, const Json& data);

  Info Getinfo(MissionCharaId id) const;
  bool HasKyara(MissionCharaId id) const { return kakusei_count_dict.contains(id); }
  /// When it was first made, and how often (kakusei: awakening).
  DateTime GetTime(MissionCharaId id) const;
  int GetKakuseiCount(MissionCharaId id) const;

 private:
  struct AlbumInfo {
    int count = 0;
    DateTime first_created_time;
  };
  std::unordered_map<MissionCharaId, Info> dict;
  std::unordered_map<MissionCharaId, AlbumInfo> kakusei_count_dict;
};

namespace DataManager {
inline MiniZukanData& mini_zukan_info() { return Record<MiniZukanData>(); }
}  // namespace DataManager

}  // namespace velumen
