/*
 * Takes the state of the wizards' house from the server's answers. The constructor reads a full
 * answer and gives a default to what is missing; the update methods later change one part each and
 * keep the old value where their key is absent. The constructor calls two of them, so list and
 * count are read in one place.
 */
#include "game/data/player/house/WizardsHouseInfo.h"

namespace velumen {

WizardsHouseInfo::WizardsHouseInfo(const Json& answer)
    : item_next_reset_time(answer.Get("item_next_reset_time", DateTime{})),
      tutorial_status(answer.Get("tutorial_status", MagicalHouseTutorial::None)),
      indoor_training_tutorial_status(
          answer.Get("practice_ground_tutorial_status", IndoorTrainingTutorialStatus::None)),
      cooking_tutorial_status(answer.Get("cooking_tutorial_status", 0)),
      cooking_status(answer.Get("cooking_status", 0)) {
  UpdateItemMarks(answer);
  UpdateUnderstandingResetCount(answer);
}

void WizardsHouseInfo::UpdateTutorialStatus(const Json& answer) {
  // Prefers "tutorial_status" and falls back to the longer key; with neither, the status stays as
  // it was.
  tutorial_status = answer.Get(
      answer.Find("tutorial_status") ? "tutorial_status" : "wizards_house_tutorial_status", tutorial_status);
}

void WizardsHouseInfo::UpdateIndoorTrainingTutorialStatus(const Json& answer) {
  // The constructor finds the same status under "practice_ground_tutorial_status".
  indoor_training_tutorial_status = answer.Get("tutorial_status", indoor_training_tutorial_status);
}

void WizardsHouseInfo::UpdateUnderstandingResetCount(const Json& answer) {
  understanding_reset_count = answer.Get("understanding_reset_count", understanding_reset_count);
}

void WizardsHouseInfo::UpdateItemMarks(const Json& answer) {
  const Json* marks = answer.Find("item_marks");
  // A missing list keeps the old marks, while an empty one clears them.
  if (!marks) return;
  item_mark_info_list.clear();
  for (const Json& mark : marks->Items()) {
    item_mark_info_list.push_back({
        .no = mark.Get<int>("no"),
        .understanding_degree_reset = mark.Get<bool>("understanding_reset_flag"),
        .item_id = mark.Get("item_id", ItemID::none),
        .item_count = mark.Get("item_count", 0),
    });
  }
}

}  // namespace velumen
