#pragma once

#include <string>
#include <vector>

#include "game/data/tables/Csv.h"

namespace velumen {

class Json;

/// A catalogue of exploring slots, from a table or from an answer. The screens go by
/// `RovoraExploreSlotTable`.
class ExploreInfo {
 public:
  struct TowerExploreInfo {
    int slot_id = 0;
    int status = 0;
    int slot_type = 0;
    std::string slot_name;
    friend bool operator==(const TowerExploreInfo&, const TowerExploreInfo&) = default;
  };

  explicit ExploreInfo(const CSV& csv);
  explicit ExploreInfo(const Json& answer);

  /// An empty one if there is none.
  const TowerExploreInfo& GetInfo(int slot_id) const;
  const std::vector<TowerExploreInfo>& GetInfoList() const { return infos; }

 private:
  void Add(TowerExploreInfo info);

  std::vector<TowerExploreInfo> infos;
};

}  // namespace velumen
