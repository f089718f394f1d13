#pragma once

#include "game/rovora/tables/RovoraEventDataTable.h"

namespace velumen {

enum class BeastShadowSize : int { Large = 1, Medium, Small, Minimum };
/// Where the balloon and the effects of its reactions stand.
enum class BeastEffectHeightType : int { High = 1, Middle, Low };
enum class BeastEffectSize : int { Large = 1, Medium };

struct RovoraBeastInfo {
  BeastId beast_Id{};
  std::string name;
  BeastShadowSize shadow_size{};
  BeastEffectHeightType height{};
  BeastEffectSize effect_size{};
  int shadow_position = 0;  ///< added to the shadow's x
};

/// How each beast of the tower is shown. Asking about one that it lacks throws.
class RovoraBeastTable {
 public:
  static constexpr int kIndex = 156;

  void Read(const CSV& csv);
  const RovoraBeastInfo& GetInfo(BeastId id) const;
  const std::string& GetBeastName(BeastId id) const { return GetInfo(id).name; }
  BeastShadowSize GetBeastShadowSize(BeastId id) const { return GetInfo(id).shadow_size; }
  BeastEffectHeightType GetBeastEffectHeightType(BeastId id) const { return GetInfo(id).height; }
  BeastEffectSize GetBeastEffectSize(BeastId id) const { return GetInfo(id).effect_size; }
  int GetShadowPosition(BeastId id) const { return GetInfo(id).shadow_position; }

 private:
  RowMap<BeastId, RovoraBeastInfo> rows;
};

namespace DataManager {
inline const RovoraBeastTable& rovoraBeastTable() { return Table<RovoraBeastTable>(); }
}  // namespace DataManager

}  // namespace velumen
