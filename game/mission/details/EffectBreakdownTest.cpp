/*
 * Starts a battle of either kind, plays logs of effects over it and checks what EffectBreakdown
 * makes of them. The first test takes the battle's own log and compares where it ends with the
 * battle's own powers. The other two build entries by hand, so that the expected numbers follow
 * from the deltas. Fight has to run before a test touches the battle.
 */
#include <gtest/gtest.h>

#include "game/battle/model/MissionData.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/mission/details/EffectBreakdown.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class MissionBreakdownTest : public GameFixture {
 protected:
  void Fight(MissionStartType type) {
    LogIn();
    DataManager::story_to_read().miss_info = {.mission_type = type, .mission_stage_id = MissionStageId{2}};
    PostAndWait(MissionStagePick(MissionStageId{2}));
    PostAndWait(MissionRivalList(MissionStageId{2}, 1, true));
    type == MissionStartType::rival
        ? PostAndWait(MissionTrainingStart(MissionStageId{2}, 4, 1, {ItemID{201}}))
        : PostAndWait(MissionDisasterStartApi(5, 1, 2, {}));
    battle().Initialize();
  }
  static MissionData& battle() { return Battle(); }
  // The target lists hold one element each, since an entry whose lists differ in length is passed
  // over.
  static MissionEffectLog Raising(int source, int source_id, int party, int slot, std::vector<int> delta) {
    return {.source_type = source,
            .source_id = source_id,
            .target_value_type = 1,
            .target_party = {party},
            .target_pos_ids = {slot},
            .target_param_delta = {delta}};
  }
};

TEST_F(MissionBreakdownTest, TheLastEffectLeavesThePowersThatTheServerJudged) {
  Fight(MissionStartType::rival);
  auto log = DataManager::mission_result_info().result.effect_log;
  // It names no target and so changes nothing: its `after` holds the totals that the whole log has
  // led to.
  log.push_back({.source_type = 3, .target_value_type = 1});
  const EffectBreakdown breakdown(battle(), log);
  for (int camp = 0; camp < 2; ++camp) {
    const auto& of = breakdown.items.back().detailInfo.after[camp];
    // Slot 0 is the leader, who counts in the land's power beside slots 4 to 6.
    EXPECT_EQ(of[0] + of[4] + of[5] + of[6],
              battle().GetPositionPower(PositionType::Land, CampType{camp + 1}));
  }
  EXPECT_THAT(breakdown.OfItem(breakdown.items.front()), testing::SizeIs(2)) << "who, and the own powers";
  EXPECT_THAT(breakdown.OfItem(breakdown.items.back()), testing::IsEmpty());
}

TEST_F(MissionBreakdownTest, BadEntriesChangeNothingAndScoresArePeeledBack) {
  Fight(MissionStartType::rival);
  battle().FinalScore = 1000;
  const std::vector more(5, 100);
  MissionEffectLog uneven = Raising(1, -1, 0, 2, more), trait = Raising(2, -1, 0, 2, {0, 7, -3, 0, 0});
  uneven.target_party.push_back(0);
  // Copied before `trait` gets its evaluated_trait, so `nameless` is the same entry without one.
  const MissionEffectLog nameless = trait, score{.source_type = 4,
                                                 .source_id = 1,
                                                 .target_value_type = 4,
                                                 .target_value_delta = 10};
  trait.evaluated_trait = {8};
  const EffectBreakdown breakdown(
      battle(), std::vector{uneven, nameless, Raising(4, -1, 0, 2, more), Raising(1, -1, 0, 10, more),
                            Raising(6, -1, 0, 2, more), Raising(0, -1, 0, 2, more), trait, score, score});
  const int base = battle().GetSlotInfo(2, CampType::Own).baseParams[1];
  // A bad entry played on slot 2 would have moved the value found away from `base`. The 7 stands
  // at index 1, which is param 2, as params count from 1; the -3 gets no record.
  EXPECT_THAT(breakdown.stage[0][2].traits, ElementsAre(testing::FieldsAre(8, 2, base, base + 7)));
  const auto& scores = breakdown.skills[0][1];
  // Each effect of 10 takes a tenth off the score it finds, in the log's order: 1000 to 900, then
  // 900 to 810.
  EXPECT_THAT((std::vector{scores[0].afterScore, scores[0].beforeScore, scores[1].beforeScore}),
              ElementsAre(1000, 900, 810));
  EXPECT_TRUE(breakdown.OfSkill(battle().GetSlotInfo(1, CampType::Own), scores[1]).empty());
}

TEST_F(MissionBreakdownTest, ALeaderCountsInEachPositionButStandsApartAgainstADisaster) {
  for (const auto& [type, lines] :
       {std::pair(MissionStartType::rival, 3u), {MissionStartType::yakusai, 1u}}) {
    Fight(type);
    // The entry raises the leader alone: three lines for the three positions of a rival battle,
    // one line against a disaster.
    const EffectBreakdown breakdown(battle(), std::vector{Raising(3, 202, 0, 0, {5})});
    EXPECT_EQ(breakdown.OfItem(breakdown.items.at(0)).at(0).lines.size(), lines);
  }
}

}  // namespace

}  // namespace velumen
