/*
 * Lets the base class read the owned ids first, then filters that list against the table of
 * paintings.
 */
#include "game/data/player/home/SpecialIllustInfo.h"

#include "game/data/tables/home/SpecialIllustTable.h"

namespace velumen {

SpecialIllustInfo::SpecialIllustInfo(const Json& user) : OwnedIds(user, "special_illust_ids") {
  std::erase_if(list,
                [](SpecialIllustId id) { return !DataManager::special_illust_table().HasSpecialIllust(id); });
}

}  // namespace velumen
