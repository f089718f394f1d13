/*
 * Finds the table rows of the current event's tower and beast, and builds the names of the beast's
 * figure and icon.
 */
#include "game/rovora/beast/EventBeast.h"

#include "engine/values/Format.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {

const RovoraEventDataInfo& TowerEventData() {
  return DataManager::rovoraEventDataTable().GetInfo(DataManager::event_info_list().GetEventId());
}

const RovoraBeastInfo& EventBeast() {
  // Goes through the event's row, so it fails wherever `TowerEventData` does.
  return DataManager::rovoraBeastTable().GetInfo(TowerEventData().beast_id);
}

ItemID TowerKey() {
  return DataManager::rovoraEventDataTable().GetRovoraKeyId(DataManager::event_info_list().GetEventId());
}

std::string BeastFigureFile(BeastId beast) { return Format("beast_{0}_idle", beast); }

void ShowBeastFace(const Ref<Image>& image, BeastId beast) {
  // Beast 16 has the icon `minitalk_icon_1016`.
  ShowPictureFromSheet(image, "minitalk_icon_sheet", Format("minitalk_icon_{0}", ToInt(beast) + 1000));
}

}  // namespace velumen
