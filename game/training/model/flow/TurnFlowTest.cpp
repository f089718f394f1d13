/*
 * Checks the order of a run by driving `TurnFlow` over the fixture's data, without a screen. The
 * tests step to a point, act there, and look at the next step, the title or the due episodes. The
 * last one uses no flow and asks the run alone.
 */
#include "game/data/tables/training/ResinTable.h"
#include "game/training/model/flow/TurnFlow.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {
namespace {

using enum ComebackTimingType;

class TurnFlowTest : public RunFixture {
 protected:
  TurnFlowTest() {
    run->save_sink = [](ComebackTimingType) {};
  }

  // Only for a step that can be reached without the player's choice in between, since `Step`
  // throws there. Waiting notices and due episodes are passed over.
  static void StepTo(TurnFlow& flow, ComebackTimingType step) {
    while (flow.Next() != step) flow.Step();
  }
};

TEST_F(TurnFlowTest, ASubTurnHasItsOwnCommandsAndEndsTheTurnWithoutDropOrEpisodes) {
  TurnFlow flow(*run);
  // The test needs a turn that has a sub turn, or `StepTo` below would go past the turn's end.
  run->SetTurnNo(6);
  StepTo(flow, OnTheWayActionSelect);
  EXPECT_TRUE(flow.Allows(CommandType::Commu));
  flow.Rest();
  StepTo(flow, OnSubTurn);
  EXPECT_EQ(flow.Step().title, Display::Title::SubTurn);
  EXPECT_FALSE(flow.Allows(CommandType::Commu));
  flow.Rest();
  With({}, [&] { flow.Step(); });
  EXPECT_EQ(flow.Next(), OnEndTurn);
  EXPECT_FALSE(run->InSubTurn());
}

TEST_F(TurnFlowTest, WhatAPlaceDoesBeforeAStepHappensOnceAlsoIfTheRunIsLeftMeanwhile) {
  struct Counting : IkuseiDataManager {
    Notices BeforeStep(ComebackTimingType step) override {
      if (step != OnStartTurn) return {};
      ++lead_ins;
      return {NoticeInfo::Text("lost"), NoticeInfo::Of(NoticeType::Episode, -3)};
    }
    int lead_ins = 0;
  };
  Counting first, second;
  first.save_sink = second.save_sink = run->save_sink;
  first.BuildNewRun(start, dice);
  TurnFlow left(first);
  StepTo(left, OnStartTurn);
  // This step gives only the lead-in; the turn has not begun, so the next step is still
  // `OnStartTurn`.
  left.Step();
  ASSERT_EQ(left.Next(), OnStartTurn);

  second.BuildResumedRun(start, dice, first.State(), left.Next(), nullptr);
  TurnFlow flow(second);
  flow.Resume();
  EXPECT_EQ(flow.TakeNotice()->type, NoticeType::Episode) << "the message is dropped, the episode is not";
  EXPECT_EQ(flow.DueEpisode(), IkuEpiId{-3});
  flow.EndEpisode();
  EXPECT_EQ(flow.Step().title, Display::Title::Turn);
  // The flag for the lead-in came over with the first run's state, so the second run does not ask
  // `BeforeStep` for this step.
  EXPECT_EQ(first.lead_ins + second.lead_ins, 1);
}

TEST_F(TurnFlowTest, AnEpisodeThatJumpsDropsTheOthersAndBeginsTheFirstTurn) {
  TurnFlow flow(*run);
  run->SetTurnNo(5);
  StepTo(flow, OnEndBeforeFrameEpisode);
  run->storage.electionEpisode = {IkuEpiId{301}, IkuEpiId{401}};
  flow.JumpToFirstTurn();
  flow.EndEpisode();
  EXPECT_EQ(flow.DueEpisode(), std::nullopt);
  EXPECT_EQ(flow.Next(), OnStartTurn);
  EXPECT_EQ(run->CurrentTurnNo(), 1);

  StepTo(flow, OnEndBeforeFrameEpisode);
  run->storage.electionEpisode = {IkuEpiId{401}};
  flow.EndEpisode();
  EXPECT_EQ(flow.Next(), OnEndBeforeFrameEpisode) << "the next one does not jump";
}

TEST_F(TurnFlowTest, ASpotThatHasClosedEndsThePartBeforeTheTurn) {
  TurnFlow flow(*run);
  StepTo(flow, OnStartTurn);
  // Ends the spot's release by writing into the loaded table itself, since the table hands out its
  // rows as const.
  const_cast<ResinTable::Info&>(DataManager::resin_table().GetInfo(run->GetResinId())).finish =
      DateTime(2020, 1, 2);
  EXPECT_EQ(flow.Step().title, Display::Title::SpotClosed);
  EXPECT_EQ(flow.Next(), OnEndPart);
}

TEST_F(TurnFlowTest, LookingAtALessonDrawsAndSpendsNoSkill) {
  GiveSkill({Does(IkuEffectType::ConditionFactor, 50)});
  run->SetStamina(20);
  const IkuseiDataStorage before = run->State();
  // The skill's 50 adds 0.5 to the condition's coefficient; 75 means that the 20 stamina, times
  // that coefficient, covers about a quarter of the need.
  EXPECT_EQ(With({}, [&] { return run->GetDisplayCommuMissProb(Cool); }), 75);
  EXPECT_TRUE(run->State() == before);
}

}  // namespace
}  // namespace velumen::Ikusei
