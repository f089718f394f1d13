/*
 * Checks how a recorded result turns into a battle: parameters, skill phases, action times, a
 * Disaster's forms, the gauge and the camera keys. Each test first writes its answer into
 * `training` or `visit`, then calls `Initialize`, which reads it, and looks at `battle` last.
 * Expected values sit close to the limits where a rule changes, so a changed threshold or rounding
 * shows up here.
 */
#include "game/battle/model/GaugeBalance.h"
#include "game/battle/model/MissionData.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using enum CampType;
using enum PositionType;

/// The sample account's first party, in a battle whose answer the test writes.
class BattleModelTest : public GameFixture {
 protected:
  // The reference members below are bound before this body runs, so `LogIn` has to fill the same
  // records in place for `training` and `visit` to see them.
  BattleModelTest() {
    LogIn();
    training.party_no = visit.party_no = 1;
  }

  // Source type 4 is a skill of the own party. The party list is all zeros, which means the own
  // camp, and each target gets 1 on its first parameter alone.
  static MissionEffectLog Skill(int caster, EffectType type, std::vector<int> own_targets) {
    return {.source_type = 4,
            .source_id = caster,
            .target_value_type = static_cast<int>(type),
            .target_party = std::vector<int>(own_targets.size()),
            .target_pos_ids = own_targets,
            .target_param_delta = std::vector(own_targets.size(), std::vector{1, 0, 0, 0, 0})};
  }

  // Compares the first of the parameters only; a change to the other four goes unseen here.
  int Gain(int slot, CampType camp, MissionCharacterInfo::Params MissionCharacterInfo::* params) {
    const MissionCharacterInfo& member = battle.GetSlotInfo(slot, camp);
    return (member.*params)[0] - member.baseParams[0];
  }

  MissionResultInfo::Info& training = DataManager::mission_result_info().result;
  YakusaiResultInfo::Info& visit = DataManager::yakusai_result_info().result;
  MissionData& battle = Battle();
};

// The one effect reaches slot 2 of the own camp and slot 7 of the rival's. The sums by position
// add up all five parameters, so the sky gets 10 + 5 = 15 while `Gain` sees only the 10.
TEST_F(BattleModelTest, OwnSkillsCountOnlyInTheFinalParametersAndAllElseInBoth) {
  MissionEffectLog effect{.source_type = 4,
                          .source_id = 5,
                          .target_value_type = 1,
                          .target_party = {0, 1},
                          .target_pos_ids = {2, 7},
                          .target_param_delta = {{10, 0, 0, 0, 5}, {-3, 0, 0, 0, 0}}};
  training.effect_log = {effect};
  battle.Initialize();
  const MissionCharacterInfo& caster = battle.GetSlotInfo(5, Own);
  EXPECT_EQ(Gain(2, Own, &MissionCharacterInfo::finalParams), 10);
  EXPECT_EQ(Gain(2, Own, &MissionCharacterInfo::effectedParams), 0);
  EXPECT_EQ(Gain(7, Rival, &MissionCharacterInfo::finalParams), -3);
  EXPECT_TRUE(caster.isActivateSkill);
  EXPECT_EQ(caster.buffInfoList.at(0).targetIdxList, std::vector{2});
  EXPECT_EQ(caster.skillEffectParamToOwnCampDic, (std::map<PositionType, int>{{Sky, 15}}));
  EXPECT_EQ(caster.skillEffectParamToRivalCampDic, (std::map<PositionType, int>{{Marine, -3}}));

  // Source type 1 is the stage's evaluation, no skill, so the same 10 now counts in the effected
  // parameters too. `caster` was taken before this second `Initialize` and is read after it, so
  // the slots have to be refilled in place.
  training.effect_log[0].source_type = 1;
  battle.Initialize();
  EXPECT_EQ(Gain(2, Own, &MissionCharacterInfo::effectedParams), 10);
  EXPECT_FALSE(caster.isActivateSkill);
}

TEST_F(BattleModelTest, EntriesThatMakeNoSenseArePassedOver) {
  // Starts from an entry that would count and damages it, so that the damage alone can be the
  // reason why it is passed over.
  const auto spoiled = [](auto spoil) {
    MissionEffectLog effect = Skill(5, EffectType::ParamUp, {2});
    spoil(effect);
    return effect;
  };
  // In turn: a caster below 0, a target slot past 9, no party, no deltas, an effect type past the
  // last one, and a rival caster past 9. The last entry is sound and has to survive its faulty
  // neighbours, which gives slot 2 a gain of exactly 1.
  training.effect_log = {spoiled([](auto& e) { e.source_id = -1; }),
                         spoiled([](auto& e) { e.target_pos_ids = {10}; }),
                         spoiled([](auto& e) { e.target_party = {}; }),
                         spoiled([](auto& e) { e.target_param_delta = {}; }),
                         spoiled([](auto& e) { e.target_value_type = 9; }),
                         spoiled([](auto& e) { e.source_type = 5, e.source_id = 12; }),
                         Skill(1, EffectType::ParamUp, {2})};
  battle.Initialize();
  EXPECT_EQ(Gain(2, Own, &MissionCharacterInfo::finalParams), 1);
  EXPECT_FALSE(battle.GetSlotInfo(5, Own).isActivateSkill);
}

TEST_F(BattleModelTest, SkillsFireInTheirOrderAndEachPhaseThatIsLeftOutShortensTheReplay) {
  battle.Initialize();
  EXPECT_EQ(battle.TotalPhaseNum(), 1);
  EXPECT_FLOAT_EQ(battle.AfterPhases(10), 10 - 8.6f);

  // Slots 3 and 1 share the sky, so 1 casts in the first phase and 3 in the second, although 3 is
  // logged first. Slot 7 is the first at sea and shares the first phase, which makes two phases in
  // all.
  training.effect_log = {Skill(3, EffectType::ScoreUp, {4}), Skill(1, EffectType::ScoreUp, {4}),
                         Skill(7, EffectType::ParamUp, {4, 5})};
  battle.Initialize();
  EXPECT_EQ(battle.TotalPhaseNum(), 2);
  EXPECT_EQ(battle.GetSlotInfo(3, Own).skillActivePhase, BattlePhaseType::Second);
  EXPECT_FALSE(battle.IsActivatedSkill(Marine, BattlePhaseType::Second, Own));
  // In the first phase slot 4 is reached both by slot 1's score effect and by slot 7's parameter
  // effect; the score's mark is the one that is kept. Slot 5 has only the latter.
  EXPECT_EQ(battle.GetSlotInfo(4, Own).buffParticleDic.at(BattlePhaseType::First), BuffType::ScoreUp);
  EXPECT_EQ(battle.GetSlotInfo(5, Own).buffParticleDic.at(BattlePhaseType::First), BuffType::ParameterUp);

  // Only the gaps between actions are tested, not their absolute times, so moving the whole field
  // battle leaves these checks intact.
  const auto& marked = battle.GetSlotInfo(6, Own).actionList;
  const auto& unmarked = battle.GetSlotInfo(9, Own).actionList;
  EXPECT_NEAR(marked.at(1).time - marked.at(0).time, 2, 1e-4);
  EXPECT_NEAR(unmarked.at(1).time - unmarked.at(0).time, 7.0 / 3, 1e-4);
  EXPECT_NEAR(unmarked.at(2).time - unmarked.at(0).time, 4.3, 1e-4);
}

TEST_F(BattleModelTest, TheStrongerAPositionIsTheMoreShotsItMeetsInTheAir) {
  // The three totals stand for sky, land and sea. 150 against 100 meets two shots, 149 against 100
  // just one, and the weaker 100 against 150 none.
  training.self_params_total = {150, 149, 100};
  training.rival_params_total = {100, 100, 150};
  battle.Initialize();
  for (const auto [position, offsets] : {std::pair{Sky, 2}, {Land, 1}, {Marine, 0}}) {
    int met = 0;
    for (const MissionCharacterInfo& member : battle.GetMemberInfoList(position, Own)) {
      EXPECT_EQ(member.GetAcitonNum(BattleActionType::Attack), 1);
      met += member.GetAcitonNum(BattleActionType::Offset);
    }
    EXPECT_EQ(met, offsets);
  }
}

TEST_F(BattleModelTest, ADisasterChangesItsFormAtThirtyPerCent) {
  using enum DisasterDisappearCutinType;
  // Makes this a battle against a Disaster, whose HP before and after come from `visit`.
  DataManager::story_to_read().miss_info.mission_type = MissionStartType::yakusai;
  // 300 of 1000 is already the second form, so 500 to 300 changes it and 300 to 1 does not. An HP
  // of 0 is a knock-down, even with a maximum of 0. The `INT_MAX` row fails if the percentage is
  // worked out in 32 bits.
  const struct {
    int most, before, after;
    DisasterDisappearCutinType cut_in;
    float seconds;
  } cases[] = {{1000, 500, 301, None, 0}, {1000, 500, 300, NextForm, 4},
               {1000, 300, 1, None, 0},   {1000, 800, 0, KnockDown, 3},
               {0, 0, 0, KnockDown, 3},   {INT_MAX, INT_MAX, 1, NextForm, 4}};
  for (const auto& each : cases) {
    visit.start_yakusai = {.actual_hp = each.before, .max_hp = each.most};
    visit.end_yakusai = {.actual_hp = each.after, .max_hp = each.most};
    battle.Initialize();
    EXPECT_EQ(battle.disaster.DisappearCutin(), each.cut_in) << each.before << " to " << each.after;
    // Both times start from 0, so their difference is the length of the closing cut-in alone.
    EXPECT_NEAR(battle.AfterClosing(0) - battle.AfterDuel(0), each.seconds, 1e-4);
  }
}

TEST_F(BattleModelTest, CampsWithoutPowerShareTheLeadersBar) {
  // Without any minis no lane has power to divide by: the leaders' bar stays at one half, and a
  // blow adds nothing to its lane.
  DataManager::my_mini() = {};
  battle.Initialize();
  GaugeBalance balance(battle);
  balance.AddSmallAttack(Sky, PositionOrderType::First, Own);
  EXPECT_EQ(balance.ownRatio, 0.5f);
  EXPECT_EQ(balance.Ratio(Sky, Own), 0);
}

TEST_F(BattleModelTest, KeysAreReadUpToAFaultyOne) {
  const std::vector<CutInPositionInfo> places{{0, {0, 100}, 10, Ease::OutCubic},
                                              {20, {-0.5f, 0}, 15, Ease::Linear}};
  // Quotes and spaces are dropped, and values past the fifth, here 9 and 7, are ignored.
  EXPECT_EQ(GetCutInPositionInfo("\"0 # 0#100#10#9@20#-0.5#0#15#1#7\""), places);
  // "abc" ends the reading, so the sound key after it is lost as well.
  EXPECT_EQ(GetCutInSizeInfo("0#1.2#10#6@abc@1#1#1#1"),
            (std::vector<CutInScaleInfo>{{0, 1.2f, 10, Ease::OutQuad}}));
  EXPECT_EQ(GetAuraFadeInfo("10#255@40#0").size(), 2u);
  EXPECT_TRUE(GetAuraFadeInfo("10#255@x").empty());
  // The "@" at the end opens another key, an empty one, and that is enough to discard the whole
  // list.
  EXPECT_TRUE(GetSkillMagicCirclePosInfo("0#0#0#10#1@").empty());

  EXPECT_EQ(GetAttackParticleInfo("0.7#0.5#0.3#0.6#1", {}).move, SmallAttackMoveType::Stop);
  EXPECT_EQ(GetAttackParticleInfo("0.7#0.5#0.3#0.6", {}).launch, 0.6f);
  // Launch is missing, so nothing of the text is used, and the launch is the default 0.45.
  EXPECT_EQ(GetAttackParticleInfo("0.7#0.5", {}).launch, 0.45f);
}

}  // namespace
}  // namespace velumen
