/*
 * Registers a player that dreams from 60 points on, and checks chance, gain and cost with dice
 * whose draws are given.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/places/dreaming/DreamingDataManager.h"
#include "game/training/places/kit/TunedPlaceFixture.h"

namespace velumen::Ikusei {
namespace {

const RegisterPlacePlayer<DreamingDataManager> registered(SpecialCommandId::Dreaming,
                                                          [](DreamingDataManager& run) {
                                                            return run.DreamingPoint() >= 60
                                                                       ? std::optional(run.Dream())
                                                                       : std::nullopt;
                                                          });

using DreamingRules = TunedPlaceFixture<DreamingDataManager>;

TEST_F(DreamingRules, TheGaugeIsTheChanceAndEachDreamGivesAndCostsMore) {
  // No turn, 5 stamina, 40 points needed, 48 a lesson, gains of 1 to 10, and -3 a dream on the
  // stamina value of lessons.
  Tune(SpecialCommandId::Dreaming, {0, 5, 40, 48, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, -3});
  const auto dream = [&](std::initializer_list<int> draws) {
    const ParamValue before = place->GetCurrentParam();
    With(draws, [&] { return place->Dream(); });
    return place->GetCurrentParam() - before;
  };
  EXPECT_FALSE(place->CanDreaming());
  place->SuccessedCommu(Cool);
  EXPECT_EQ(dream({48}), ParamValue()) << "48 is just too little";
  EXPECT_EQ(place->DreamingPoint(), 0);
  place->SuccessedCommu(Cool);
  // 47 is below 48 and wins; 4 then picks the fifth parameter. The gain is 2 since the failed
  // dream counted.
  EXPECT_EQ(dream({47, 4}), (ParamValue{0, 0, 0, 0, 2})) << "no lesson was chosen yet";
  EXPECT_EQ(place->GetConsumeStaminaAtCommuBaseValue(Cool), -26);

  place->debug.CommuResult = CommuResultType::Failed;
  place->ExecCommu(Happy);
  for (int count = 3; count <= 12; ++count) {
    // Three times 48 is capped at 100. These calls skip ExecCommu(), so Happy stays the last
    // lesson.
    for (int lessons = 0; lessons < 3; ++lessons) place->SuccessedCommu(Cool);
    EXPECT_EQ(place->DreamingPoint(), 100);
    // At 100 points even a losing draw succeeds, and from the tenth dream on the gain stays 10.
    EXPECT_EQ(dream({kLose}), (ParamValue{0, std::min(count, 10), 0, 0, 0}));
  }
}

}  // namespace
}  // namespace velumen::Ikusei
