#include "game/rovora/beast/EventBeast.h"

#include "engine/values/Format.h"
#include "game/data/player/events/EventInfo.h"

namespace velumen {

const RovoraEventDataInfo& TowerEventData() {
  return DataManager::rovoraEventDataTable().GetInfo(DataManager::event_info_list().GetEventId());
}

const RovoraBeastInfo& EventBeast() {
  return DataManager::rovoraBeastTable().GetInfo(TowerEventData().beast_id);
}

std::string BeastFigureFile(BeastId beast) { return Format("beast_{0}_idle", beast); }

std::string BeastIconName(BeastId beast) { return Format("minitalk_icon_{0}", ToInt(beast) + 1000); }

}  // namespace velumen
