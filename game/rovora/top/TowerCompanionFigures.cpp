/*
 * Places two mini figures picked by the current event under the linked feet objects as soon as the
 * component starts. The event decides both figures through the tower table, and during another
 * event the whole node is switched off instead.
 */
#include "engine/templates/Link.h"
#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/rovora/tables/RovoraEventDataTable.h"

namespace velumen {

/// The wizard and the beast of the current tower, who stand about on its screens.
class TowerCompanionFigures : public Component {
 public:
  void OnStart() override {
    const EventId event = DataManager::event_info_list().GetEventId();
    const RovoraEventDataTable& towers = DataManager::rovoraEventDataTable();
    // Leaves before the lookups by event below, so neither is asked about an event that is no
    // tower.
    if (!towers.IsRovoraEventId(event)) return Node().SetActive(false);
    LoadMiniKyara(MiniKyaraFile(towers.GetMissionCharaId(event)), wizardFeet, 13, {}, {this, [] {}});
    LoadMiniKyara(Format(Util::rovora_beast_prefab, ToInt(towers.GetBeastId(event))), beastFeet, 11, {0, 4},
                  {this, [] {}});
  }

 private:
  Link<Object> wizardFeet{this, "wizardFeet"}, beastFeet{this, "beastFeet"};
};

namespace {
const Registered<TowerCompanionFigures> registered;
}  // namespace

}  // namespace velumen
