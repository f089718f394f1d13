/*
 * Checks the choice of episodes, the conditions on their rows, script branches and rewards, and
 * the notice queue. SetEpisodes fills the tables and builds a run from them, and Frame asks that
 * run for a frame's episodes while feeding fixed dice draws. The draws are listed in the order the
 * code rolls them: character chance, spot chance, coin toss if both won, then weight. Changes to
 * start come before SetEpisodes.
 */
#include "engine/values/Format.h"
#include "game/story/StoryCommands.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

namespace {

using testing::ElementsAre;

class Episodes : public RunFixture {
 protected:
  /// The card has 101 as its main episode and 201 as a sub-episode, with chances of 30 and 60. After id and
  /// switch a row holds: weight, frame, first and last turn, limit, cold, part, spot, key, title, type.
  void SetEpisodes(std::string_view rows) {
    SetRows<IkuScenarioTable>("11,1,101,201,30,60");
    SetRows<IkuEpiTable>(rows);
    Build();
  }
  Ints Frame(std::initializer_list<int> draws, IkuEpiFrame frame = IkuEpiFrame::before) {
    return Numbers(With(draws, [&] { return run->GetCurrentFrameEpisode(frame); }));
  }
  NoticeInfo Get(std::string_view kind, const char* code, const char* value) {
    return run->AddEpisodeIkuGet({std::string(kind), code, value});
  }

  // Index 0 leads to 10 and index 1 to 11, so 11 below means that a run condition holds.
  const CommandInfo fork{.NextCommand = {StoryCommandId{10}, StoryCommandId{11}}};
};

TEST_F(Episodes, MainOnesAllPlayWhenDueAndLeaveNoRoomForOthers) {
  // 101 is due in one frame of turn 1, and 301 in either frame of turns 1 and 2.
  SetEpisodes("101,1,0,1,1,1,1,0,0,0,0,,1\n301,1,0,,1,2,1,0,0,0,0,,3");
  // No draws are listed because a due main episode ends the choice before the dice.
  EXPECT_EQ(Frame({}), (Ints{101, 301}));
  EXPECT_EQ(Frame({}, IkuEpiFrame::after), Ints{301});
  run->SetTurnNo(3);
  EXPECT_EQ(Frame({kLose, kLose}), Ints{});
  // 301 has a limit of 1 and is still counted twice, since limits do not bind main episodes.
  EXPECT_EQ(run->State().occurrenceEpiIdDic.at(IkuEpiId{301}), 2);
}

TEST_F(Episodes, ASpotTellsItsMainOnesToItsOwnPeopleUnlessItIsOpenToAll) {
  for (const auto& [spot, plays] : {std::pair(1, true), {2, false}, {3, true}, {4, true}}) {
    start.resinId = ResinId{spot};
    SetEpisodes("301,1,0,3,1,60,1,0,0,0,0,,3");
    EXPECT_EQ(run->GetCurrentFrameEpisode(IkuEpiFrame::before).size(), plays ? 1u : 0u) << spot;
  }
}

TEST_F(Episodes, ASubEpisodeIsDrawnFromOnePoolByWeightUpToItsLimit) {
  // Two partner rows add 5 each to episode 401, which brings its weight from 10 to 20 beside the
  // 10 of 402.
  SetRows<CardSubEpiTable>(",1,21,401,5\n,1,31,401,5");
  SetEpisodes("201,1,1,3,1,60,0,0,0,0,0,,2\n401,1,10,3,1,60,2,0,1122,1,0,,4\n402,1,10,3,1,60,1,0,0,0,0,,4");
  // A draw equal to the chance loses, so 30 and 60 fail where 29 and 59 would win.
  EXPECT_EQ(Frame({30, 60}), Ints{});
  EXPECT_EQ(Frame({30, 59, 19}), Ints{401});  // the partners have doubled its weight
  // Both chances win and the toss of 1 picks the spot. Weight draws 0 to 19 belong to 401, so 20
  // is the first that gives 402.
  EXPECT_EQ(Frame({29, 59, 1, 20}), Ints{402});
  // 402 has used up its limit of 1, and this is the second and last play of 401.
  EXPECT_EQ(Frame({30, 59, 19}), Ints{401});
  EXPECT_EQ(Frame({29, 59, 1}), Ints{}) << "the other pool is not tried";
  // 201 has a limit of 0 and plays all the same, because it has no count yet. The next line finds
  // it counted and gets nothing.
  EXPECT_EQ(Frame({29, 60, 0}), Ints{201});
  EXPECT_EQ(Frame({29, 60}), Ints{});
}

TEST_F(Episodes, SkillsAndItemsMakeThemLikelier) {
  // Both rows have a weight of 0, so winning the spot chance alone gives nothing to draw.
  SetEpisodes("401,1,0,3,1,60,9,0,0,0,0,,4\n402,1,0,3,1,60,9,0,0,0,0,,4");
  GiveSkill({Does(IkuEffectType::SubEpisodeChance, 4, 10), Does(IkuEffectType::EpisodeWeight, 402, 5)});
  EXPECT_EQ(Frame({kLose, kWin}), Ints{}) << "no weight, and the skill waits for its timing";
  run->SetCurrentTiming(IkuSkillTriggerTime::turn_start);
  With({kWin}, [&] { run->ActivateSkill(); });
  GiveItem({Does(ItemEffectType::SubEpisodeChance, 20)});
  // The last draw is the weight: the skill has given 402 a weight of 5 while 401 stays at 0, so 4
  // falls to 402.
  EXPECT_EQ(Frame({kWin, 50, 89, 4}), Ints{402});
}

TEST_F(Episodes, TheGardenBeginsWithoutSubEpisodes) {
  start.resinId = ResinId{3};
  SetEpisodes("201,1,1,3,1,60,1,0,0,0,0,,2");
  // Turn 10 is the last one held back, and the turn added below is the first that rolls.
  run->SetTurnNo(10);
  EXPECT_EQ(Frame({}), Ints{});
  run->PlusTurn();
  EXPECT_EQ(Frame({kWin, kLose, 0}), Ints{201});
}

TEST_F(Episodes, AllRowsOfAKeyMustHoldEachByOneEntry) {
  // 101 is a main episode, so its limit of 1 does not keep it from being chosen again for case
  // after case. It needs key group 7, which the loop rewrites.
  SetEpisodes("101,1,0,3,1,60,1,0,0,0,7,,1");
  run->SetStamina(50);
  run->AddCharacteristic(CharacteristicId{2});
  run->SetCurrentEpisodeId(IkuEpiId{201});
  run->AddEpisodeSelection(1, 2);
  run->storage.occurrenceEpiIdDic[IkuEpiId{201}] = 1;
  // The two values make the sum of 70 that the love cases ask for, and just one partner has a
  // cold.
  run->SetPartnerCharacterLoveValue(Partner1, 30), run->SetPartnerCharacterLoveValue(Partner2, 40);
  run->SetPartnerCharacterCondition(Partner2, PartnerConditionType::Cold);

  // Target, kind, codes, lower and upper bounds.
  for (const auto& [key, holds] : {std::pair("1,1,1#2,101#100,999#100", true),
                                   {"1,1,1#2,101,999", false},
                                   {"1,2,1,0,9", false},
                                   {"1,3,4#1,,", true},
                                   {"1,3,4,,", false},
                                   {"1,4,,0#50,10#50", true},
                                   {"1,4,,0,", false},
                                   {"1,5,1#2,,", true},
                                   {"1,5,1,,", false},
                                   {"1,6,201,,", true},
                                   {"1,6,202,,", false},
                                   {"1,7,201,1,2", true},
                                   {"1,7,201,1,1", false},
                                   {"1,7,202,1,2", false},
                                   {"1,8,8,0,0", true},
                                   {"1,8,12,0,0", false},
                                   {"2,1,,70,70", true},
                                   {"2,1,,71,500", false},
                                   {"2,2,2,1,1", true},
                                   {"2,2,1,2,5", false},
                                   {"2,4,,0,100", false},
                                   {"3,4,,0,100", false}}) {
    // The first row holds at any stamina from 0 to 100, so the second decides the result. There is
    // no new Build, so the run keeps the state set above.
    SetRows<IkuKeyTable>(Format(",1,7,1,4,,0,100\n,1,7,{0}", key));
    EXPECT_EQ(run->GetCurrentFrameEpisode(IkuEpiFrame::before).size(), holds ? 1u : 0u) << key;
  }
}

TEST_F(Episodes, AScriptBranchesByTheLatestAnswerOrTheRun) {
  run->SetCurrentEpisodeId(IkuEpiId{201});
  // The later 0 to question 1 does not count as an answer, which leaves 2 as the latest.
  for (const auto& [question, answer] : {Selection(1, 1), {1, 2}, {1, 0}, {2, 3}})
    run->AddEpisodeSelection(question, answer);
  EXPECT_EQ(run->GetEpisodeNextFunctionIdCondition(fork, {"1"}), StoryCommandId{11});
  EXPECT_EQ(run->GetEpisodeNextFunctionIdCondition(fork, {"2"}), StoryCommandId{10});
  EXPECT_EQ(run->GetEpisodeNextFunctionIdCondition(fork, {"x"}), std::nullopt);
  // This empties the list that answers are looked up in, but the condition on episode 201 further
  // down still finds them in selectionDic.
  run->ClearCurrentEpisodeData(IkuEpiId{201});
  EXPECT_EQ(run->GetEpisodeNextFunctionIdCondition(fork, {"1"}), std::nullopt);

  using namespace IkuConditionCommandType;
  EXPECT_EQ(run->GetEpisodeNextFunctionIdIkuCondition(fork, Status{"7", "201", "2", "3"}),
            StoryCommandId{11});
  // "x" is read as 0, so the range is 0 to 99 and a full stamina of 100 falls outside.
  EXPECT_EQ(run->GetEpisodeNextFunctionIdIkuCondition(fork, Status{"4", "", "x", "99"}), StoryCommandId{10});
  EXPECT_EQ(run->GetEpisodeNextFunctionIdIkuCondition(fork, EpiRead{201}), StoryCommandId{10});
}

TEST_F(Episodes, AScriptGivesRewardsAndItsEndMayGiveACold) {
  SetEpisodes("101,1,0,3,1,60,1,25,0,0,0,first,1");
  EXPECT_EQ(Get(IkuGetCommandType::Parameter, "3", "8"),
            NoticeInfo::Of(NoticeType::ParamAtEpisode, 3, 100, 108));
  // The largest int must neither overflow nor pass the maximum, so stamina stays at 100.
  EXPECT_EQ(Get(IkuGetCommandType::Stamina, "", "2147483647"), NoticeInfo::Of(NoticeType::Stamina, 100, 100));
  EXPECT_EQ(Get(IkuGetCommandType::Condition, "3", ""), NoticeInfo::Of(NoticeType::Condition, 1, 3));
  // 9 is no condition, so it falls back to Normal, which is 1.
  EXPECT_EQ(Get(IkuGetCommandType::Condition, "9", ""), NoticeInfo::Of(NoticeType::Condition, 3, 1));
  EXPECT_EQ(Get(IkuGetCommandType::Characteristic, "2", ""), NoticeInfo::Of(NoticeType::Characteristic, 2));
  EXPECT_EQ(Get(IkuGetCommandType::Feeling, "2", "1"), NoticeInfo());
  EXPECT_EQ(With({25}, [&] { return run->LotteryEpisodeGetCold(IkuEpiId{101}); }), NoticeInfo());
  EXPECT_EQ(With({24}, [&] { return run->LotteryEpisodeGetCold(IkuEpiId{101}); }),
            NoticeInfo::Of(NoticeType::Condition, 1, 4));
  EXPECT_EQ(run->GetEpisodeInfo(IkuEpiId{101}).name, run->MainCharacterName());
}

TEST_F(Episodes, NoticesWaitInOrderAndEmptyOnesAreDropped) {
  run->SetRemainingNotice(
      {NoticeInfo::Text("a"), {}, {.type = NoticeType::Stamina, .isNeededComeback = true}});
  // Just the notice marked isNeededComeback is counted, not the text.
  EXPECT_EQ(run->RemainingComebackNoticeNum(), 1);
  EXPECT_THAT(
      Types({run->DequeueRemainigNotice(), run->DequeueRemainigNotice(), run->DequeueRemainigNotice()}),
      ElementsAre(NoticeType::Text, NoticeType::Stamina, NoticeType::None));
}

}  // namespace

}  // namespace velumen::Ikusei
