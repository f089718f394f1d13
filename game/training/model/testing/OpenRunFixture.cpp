/*
 * Writes a sample start into the player's training record, so that a run counts as open, and sets
 * up a whole game around it.
 */
#include "game/training/model/testing/OpenRunFixture.h"

#include "game/data/player/training/UserTrainingData.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/model/testing/HeadlessRun.h"

namespace velumen::Ikusei {

void OpenSampleRun(SpecialCommandId place) {
  const IkuseiDataInitialValue start = SampleStart(place);
  UserTrainingData& run = DataManager::user_training_data();
  run.status = run.part_num = 1;
  run.resin_id = start.resinId;
  run.part_id = {start.startPartId};
  run.use_items = start.itemId;
  run.scenario_card_params = start.params;
  run.commu_level = start.commuLevels;
}

OpenRunFixture::OpenRunFixture() {
  UseEmptyScenes({"Title", "Home"});
  // The login comes first because the record written next needs the home answer. The fixed seed
  // makes the dice repeat.
  LogIn();
  OpenSampleRun();
  dice.Seed(1);
}

RunPointer OpenRunFixture::TakeUp() { return TakeUpRun(dice); }

}  // namespace velumen::Ikusei
