#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

enum class MagicalHouseTutorial : int {
  None = -1,
  NotComplete = 0,
  NadeNade = 10,
  ReturnTop = 20,
  Finish = 30
};
enum class IndoorTrainingTutorialStatus : int {
  None = -1,
  NotComplete = 0,
  Synthesis = 10,
  Exchange = 20,
  Finish = 30
};

/// Something that lies in the wizards' house for the player to pick up.
struct ItemMarkInfo {
  int no = 0;
  bool understanding_degree_reset = false;  ///< it resets understanding, and gives no item
  ItemID item_id = ItemID::none;
  int item_count = 0;
};

/// The state of the wizards' house. An update leaves alone what its answer does not name.
class WizardsHouseInfo {
 public:
  std::vector<ItemMarkInfo> item_mark_info_list;
  DateTime item_next_reset_time;
  int understanding_reset_count = 0;
  MagicalHouseTutorial tutorial_status = MagicalHouseTutorial::None;
  IndoorTrainingTutorialStatus indoor_training_tutorial_status = IndoorTrainingTutorialStatus::None;
  int cooking_tutorial_status = 0;
  int cooking_status = 0;

  WizardsHouseInfo() = default;
  explicit WizardsHouseInfo(const Json& answer);

  void UpdateTutorialStatus(const Json& answer);
  void UpdateTutorialStatus(IndoorTrainingTutorialStatus status) { indoor_training_tutorial_status = status; }
  void UpdateIndoorTrainingTutorialStatus(const Json& answer);
  void UpdateUnderstandingResetCount(const Json& answer);
  void UpdateItemMarks(const Json& answer);

  const std::vector<ItemMarkInfo>& GetItemMarks() const { return item_mark_info_list; }
  MagicalHouseTutorial GetTutorial() const { return tutorial_status; }
  IndoorTrainingTutorialStatus GetIndoorTrainingTutorial() const { return indoor_training_tutorial_status; }
  // A status that is not known yet counts as not finished.
  bool GetIsTutorial() const { return tutorial_status != MagicalHouseTutorial::Finish; }
  bool NeedIndoorTrainingTutorial() const {
    return indoor_training_tutorial_status != IndoorTrainingTutorialStatus::Finish;
  }
};

/// For developers: while it is set, the house greets at every visit.
class WizardsHouseDebug {
 public:
  explicit WizardsHouseDebug(bool greeting) : greeting_frag(greeting) {}
  WizardsHouseDebug() = default;

  bool GetDebugGreeting() const { return greeting_frag; }
  void SetDebugGreeting(bool greeting) { greeting_frag = greeting; }

 private:
  bool greeting_frag = false;
};

namespace DataManager {
inline WizardsHouseInfo& wizards_house_info() { return Record<WizardsHouseInfo>(); }
inline WizardsHouseDebug& wizards_house_debug() { return Record<WizardsHouseDebug>(); }
}  // namespace DataManager

}  // namespace velumen
