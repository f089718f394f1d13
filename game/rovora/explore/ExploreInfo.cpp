/*
 * Builds one list of slots from either a CSV table or a JSON answer, both passing through Add,
 * which drops blank entries. Lookups scan the list by slot id.
 */
#include "game/rovora/explore/ExploreInfo.h"

#include "engine/values/Json.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/tables/Rows.h"

namespace velumen {

ExploreInfo::ExploreInfo(const CSV& csv) {
  for (const SingleRow row : csv.Enabled(1)) Add({row[0], row[2], row[3], row[4]});
}

ExploreInfo::ExploreInfo(const Json& answer) {
  for (const Json& slot : DataManager::OptionalItems(answer, "infos"))
    Add({LooseInt(slot["slot_id"]), LooseInt(slot["status"]), LooseInt(slot["slot_type"]),
         slot["slot_name"].ToText()});
}

// With duplicate ids the first entry wins. The reference points into the list or to the shared
// empty row, so callers need not test for null.
const ExploreInfo::TowerExploreInfo& ExploreInfo::GetInfo(int slot_id) const {
  const auto found = std::ranges::find(infos, slot_id, &TowerExploreInfo::slot_id);
  return found == infos.end() ? EmptyRow<TowerExploreInfo>() : *found;
}

void ExploreInfo::Add(TowerExploreInfo info) {
  if (info != TowerExploreInfo{}) infos.push_back(std::move(info));
}

}  // namespace velumen
