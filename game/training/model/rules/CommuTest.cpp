/*
 * Plays lessons, rests, item drops and turn starts of a training run with scripted dice and checks
 * the notices they return and the state they leave. With hands a list of draws to one call on the
 * run, and the rules take them in order, so each list also records which draws a rule makes. A
 * draw succeeds when it is below the chance, and the expectations sit right on that edge: 49 hits
 * a chance of 50. The steps inside a test share one run, so stamina, condition, skills and joined
 * partners carry over from one expectation to the next.
 */
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Lessons : public RunFixture {
 protected:
  // While no skill adds draws of its own, the first draw decides whether the lesson misses. The
  // second decides on a great success or, after a miss, on an injury.
  Notices Lesson(std::initializer_list<int> draws) {
    return With(draws, [&] { return run->ExecCommu(Passion); });
  }
  // Measured from the starting parameters, so it sums up all lessons the test has played so far.
  ParamValue Gained() const { return run->GetCurrentParam() - ParamValue::Of(start.params); }
};

TEST_F(Lessons, APlainSuccessCostsGainsAndMakesFriends) {
  Join(Partner2, Passion);
  Join(Partner1, Happy);
  // One joined partner adds a tenth, rounded down: 10 → 11 and 5 × 1.1 = 5.5 → 5. Partner1 sits in
  // another lesson, so 0b10 carries only the bit of Partner2.
  EXPECT_THAT(
      Lesson({kWin, 20}),  // a chance of 0 never misses; 20 is not below 20
      ElementsAre(
          NoticeInfo::Of(NoticeType::CommuResult, Passion, CommuResultType::Success, 0b10),
          NoticeInfo::Of(NoticeType::ParamAtCommu, 1000111, 1000100, 1000105, 1000100, 1000100).With("5"),
          NoticeInfo::Of(NoticeType::Stamina, 100, 80)));
  EXPECT_THAT(run->State().partnerCharacterLoveValues, ElementsAre(0, 4, 0, 0, 0));
  EXPECT_EQ(run->State().actionNumDic.at(KeyActionType::CommuPassion), 1);
}

TEST_F(Lessons, TheGainIsRoundedDownAfterEachFactor) {
  run->storage.commuLevelDic[Passion] = 4;
  Join(Partner1, Passion), Join(Partner2, Passion);
  // The first number of LessonGain names the lesson. The 30 percent for Passion raise both gains,
  // 22 → 28 and 10 → 13, while the 99 percent for lesson 2 change nothing here.
  GiveSkill({Does(IkuEffectType::JoinedLessonGain, 7, 10), Does(IkuEffectType::LessonGain, 1, 30),
             Does(IkuEffectType::LessonGain, 2, 99)});
  // ParameterGain names the parameter instead, so its 50 percent reach only the main gain, 30 →
  // 45. The side gain stays at 14.
  GiveSkill({Does(IkuEffectType::ParameterGain, 1, 50)});
  // For the main gain the two rates are added, 45 × 2.5 = 112.5 → 112; applied one after the other
  // they would give 70. The side gain takes one of them, 14 × 1.25 = 17.5 → 17.
  GiveItem({Does(ItemEffectType::ParameterGain, 1.25f), Does(ItemEffectType::ParameterGain, 1.25f)});
  Lesson({kLose, kWin, kWin, kWin, kWin, kWin, kLose, kWin});
  // 10 → level 13 → great 19 → partners 22 → skills 28, 30, 45 → both items 112; 5 → 6, 9, 10, 13, 14 → one
  // item 17
  EXPECT_EQ(Gained(), (ParamValue{112, 0, 17, 0, 0}));
}

TEST_F(Lessons, TheChanceToMissFollowsStaminaAndCondition) {
  using enum ConditionType;
  // At Normal the rows fit 100 − 1.25 × stamina, never below 0. At stamina 40 that is 50, which
  // the condition scales and rounds down: 25, 37, 62 and 75. At stamina 0 even VeryGood leaves the
  // full 100.
  for (const auto& [stamina, condition, chance] : {std::tuple(60, Normal, 25),
                                                   {80, Normal, 0},
                                                   {100, Normal, 0},
                                                   {0, VeryGood, 100},
                                                   {40, VeryGood, 25},
                                                   {40, Good, 37},
                                                   {40, Cold, 62},
                                                   {40, Injury, 75}}) {
    run->SetStamina(stamina), run->SetCondition(condition);
    EXPECT_EQ(run->GetCommuMissProb(Passion), chance) << stamina << " " << ToInt(condition);
  }
  EXPECT_EQ(run->GetCommuMissProb(ParamType::None), 0) << "a lesson without a row";

  // Stamina 40 and Injury remain from the last row, so 75 is the chance before the skill.
  GiveSkill({Does(IkuEffectType::JoinedMissChance, 70)});
  Join(Partner1, Cool);
  // The displayed chance uses no draw and leaves the skill out. The real one draws for the skill
  // and falls to 75 − 70 = 5, but only in the lesson the partner has joined.
  EXPECT_EQ(With({}, [&] { return run->GetDisplayCommuMissProb(Cool); }), 75);
  EXPECT_EQ(With({kWin}, [&] { return run->GetCommuMissProb(Cool); }), 5);
  EXPECT_EQ(With({}, [&] { return run->GetCommuMissProb(Happy); }), 75);
}

TEST_F(Lessons, GreatSuccessGetsLikelierEveryTenTurns) {
  // The running turn counts too: 8 elapsed turns make it the ninth, still 20, and 9 make it the
  // tenth, 40. Each further ten add 20 until 100 is reached.
  for (const auto& [turns, chance] : {std::pair(8, 20), {9, 40}, {38, 80}, {39, 100}, {60, 100}}) {
    run->storage.elapsedTurnSerialNoList.resize(turns);
    EXPECT_EQ(run->GetCommuGreatSuccessProb(Passion), chance) << turns;
  }
}

TEST_F(Lessons, EachSkillOfAJoinedPartnerDrawsForAGreatSuccess) {
  Join(Partner1, Passion);
  GiveSkill({Does(IkuEffectType::JoinedGreatSuccess, 30), Does(IkuEffectType::JoinedGreatSuccess, 30)});
  // 29 is below the chance of 30 and the last draw of 30 is not; a single hit is enough.
  EXPECT_EQ(Lesson({kLose, kLose, kWin, 29, 30}).at(0).value2, ToInt(CommuResultType::GreatSuccess));
}

TEST_F(Lessons, AFailureGivesNothingAndCanHurt) {
  run->SetStamina(40);
  // Stamina 40 at Normal gives a chance to miss of 50, so 49 just misses. The failed lesson still
  // costs its 20 stamina.
  EXPECT_THAT(
      Lesson({49, 49}),
      ElementsAre(NoticeInfo::Of(NoticeType::CommuResult, Passion, CommuResultType::Failed),
                  NoticeInfo::Of(NoticeType::Stamina, 40, 20),
                  NoticeInfo::Of(NoticeType::Condition, ConditionType::Normal, ConditionType::Injury)));
  EXPECT_EQ(Lesson({kWin, kWin}).size(), 2u) << "hurt already";
  EXPECT_EQ(Gained(), ParamValue());
  // A failed lesson is not counted as an action, unlike the success in the first test.
  EXPECT_EQ(run->State().actionNumDic.at(KeyActionType::CommuPassion), 0);
}

TEST_F(Lessons, AnInjuryLeavesATenthAndMayForceARest) {
  EXPECT_FALSE(With({}, [&] { return run->IsForceRestExecCommu(); }));
  run->SetCondition(ConditionType::Injury);
  EXPECT_EQ(run->GetShowCommuEffectParam(Passion), (ParamValue{2, 0, 1, 0, 0}));
  // With the constant at 0 a tenth of the gain is still left: 10 → 1 and 5 → 0.5 → 0. The lesson
  // below must pay out what is shown here.
  run->constants.Injured_CommuEffect = 0;
  EXPECT_EQ(run->GetShowCommuEffectParam(Passion), (ParamValue{1, 0, 0, 0, 0}));
  Lesson({kLose, kLose});
  EXPECT_EQ(Gained(), (ParamValue{1, 0, 0, 0, 0}));

  EXPECT_TRUE(With({49}, [&] { return run->IsForceRestExecCommu(); }));
  EXPECT_THAT(
      Types(With({kLose}, [&] { return run->ExecCommuForceRest(); })),
      ElementsAre(NoticeType::CommuForceRestEpisode, NoticeType::ShowMainCharacter, NoticeType::Stamina));
  // A rest that was forced does not count as a Rest action.
  EXPECT_EQ(run->State().actionNumDic.at(KeyActionType::Rest), 0);
}

TEST_F(Lessons, AJoinedPartnersSkillSparesStamina) {
  GiveSkill({Does(IkuEffectType::JoinedStaminaCost, 5)});
  Join(Partner1, Passion);
  Lesson({kLose, kLose, kWin});
  // The usual cost of 20 shrinks by the skill's 5, so 100 falls to 85.
  EXPECT_EQ(run->Stamina(), 85);
}

TEST_F(Lessons, NeverGiveStamina) {
  // Starting below the maximum matters: at 100 the upper limit would hide a wrongly gained
  // stamina. The item spares 25.9 of a cost of 20, and the cost stops at 0.
  run->SetStamina(90);
  GiveItem({Does(ItemEffectType::StaminaCost, 25.9f)});
  Lesson({kLose, kLose, kWin});
  EXPECT_EQ(run->Stamina(), 90);
}

TEST_F(Lessons, RiseInLevelUpToTheFifth) {
  run->storage.commuLevelDic[Passion] = 4;
  Lesson({kLose, kLose});
  const Notices notices = Lesson({kLose, kLose});
  // The result, the parameters and the stamina take the places 0 to 2, so the rise in level begins
  // at 3.
  EXPECT_EQ(notices.at(3).type, NoticeType::WaitTouch);
  EXPECT_EQ(notices.back(), NoticeInfo::Of(NoticeType::CommuLevel, Passion, 5));
  for (int i = 0; i < 3; ++i) EXPECT_EQ(run->AddCommuExp(Passion), NoticeInfo());
  EXPECT_EQ(run->State().commuExpDic.at(Passion), 30);
}

TEST_F(Lessons, AGreatSuccessBringsANewTraitWhileThereIsOne) {
  // The last numbers act as weights, 3 for trait 1 and 1 for trait 2. Draws 0 to 2 therefore fall
  // to trait 1 and 3 to trait 2. A trait drawn again is paid out as a parameter instead, here
  // Happy 100 → 103.
  SetRows<IkuCommuCharacteristicTable>(",1,1,1,3\n,1,1,2,1");
  run->constants.CommuEXP = 0;
  EXPECT_EQ(Lesson({kLose, kWin, 3}).at(5), NoticeInfo::Of(NoticeType::Characteristic, 2));
  EXPECT_EQ(Lesson({kLose, kWin, 2}).at(5), NoticeInfo::Of(NoticeType::Characteristic, 1));
  EXPECT_EQ(Lesson({kLose, kWin, 2}).at(5),
            NoticeInfo::Of(NoticeType::ParamByDuplicationCharacteristic, 1, Happy, 100, 103));
}

TEST_F(Lessons, TheLineOverThemIsSpokenOnceATurn) {
  const auto [line, voice] = run->GetCommuSerif();
  EXPECT_THAT(voice, testing::StartsWith("voice_1_59_"));
  // The second call repeats the line but returns no voice, until the data is cleared.
  EXPECT_EQ(run->GetCommuSerif(), std::pair(line, std::string()));
  run->ClearCommuSerifData();
  EXPECT_NE(run->GetCommuSerif().second, "");
}

TEST_F(Lessons, ATesterCanForceHowTheyGo) {
  // At full stamina a miss has a chance of 0, so only the forced result can fail here. Below,
  // stamina 0 would make the lesson miss, and the forced great success still wins.
  run->debug.CommuResult = CommuResultType::Failed;
  EXPECT_EQ(run->ExecCommu(Passion).at(0).value2, ToInt(CommuResultType::Failed));
  run->SetStamina(0);
  run->debug.CommuResult = CommuResultType::GreatSuccess;
  EXPECT_EQ(Lesson({kWin, kLose}).at(0).value2, ToInt(CommuResultType::GreatSuccess));
}

using Resting = RunFixture;

TEST_F(Resting, TheRollFallsIntoOneOfThreeBands) {
  // Rolls 0 to 24 restore 75, 25 to 84 restore 50 and the rest 30.
  for (const auto& [roll, amount] : {std::pair(24, 75), {25, 50}, {84, 50}, {85, 30}}) {
    run->SetStamina(0);
    EXPECT_EQ(With({roll}, [&] { return run->ExecRest(); }).at(1),
              NoticeInfo::Of(NoticeType::Stamina, 0, amount));
  }
  run->SetStamina(0);
  // The skill widens the best band from 25 to 90, so a roll of 89 still lands in it. The item then
  // makes 75 × 1.1 = 82.5 → 82.
  GiveSkill({Does(IkuEffectType::RestChance, 65)});
  GiveItem({Does(ItemEffectType::RestAmount, 1.1f)});
  With({kWin, 89, kWin}, [&] { run->ExecRest(); });
  EXPECT_EQ(run->Stamina(), 82);
}

TEST_F(Resting, ARareDropIsTriedFirst) {
  const auto drop = [&](std::initializer_list<int> draws) {
    return With(draws, [&] { return run->LotteryItemDrop(); });
  };
  // 7 is below the rare chance of 8, and no second draw follows. Otherwise a new draw is held
  // against 35 for a normal item. The second value counts the drops of that kind, so the last rare
  // one returns 2.
  EXPECT_EQ(drop({7}), std::pair(DropItemType::Rare, 1));
  EXPECT_EQ(drop({8, 34}), std::pair(DropItemType::Normal, 1));
  EXPECT_EQ(drop({8, 35}), std::pair(DropItemType::None, 0));
  EXPECT_EQ(drop({0}), std::pair(DropItemType::Rare, 2));
}

class TurnStart : public RunFixture {
 protected:
  Notices Heal(std::initializer_list<int> draws) {
    return With(draws, [&] { return run->RecoverConditionTurnStart(); });
  }
};

TEST_F(TurnStart, StaminaComesBack) {
  run->SetStamina(-3);
  GiveSkill({Does(IkuEffectType::TurnStartStamina, 6)});
  With({kWin}, [&] { run->RecoverStaminaTurnStart(); });
  EXPECT_EQ(run->Stamina(), 10);
}

TEST_F(TurnStart, IllnessHealsByStamina) {
  run->SetStamina(81);
  run->SetCondition(ConditionType::Injury);
  EXPECT_THAT(Heal({40}), IsEmpty());
  EXPECT_THAT(Types(Heal({39})), ElementsAre(NoticeType::RecoverConditionEpisode, NoticeType::Condition));
  // Setting None has the condition drawn, and 3 gives Cold. A cold heals at the same chance of 40
  // as the injury, but without the episode.
  With({3}, [&] { run->SetCondition(ConditionType::None); });
  EXPECT_THAT(Heal({39}),
              ElementsAre(NoticeInfo::Of(NoticeType::Condition, ConditionType::Cold, ConditionType::Normal)));
}

TEST_F(TurnStart, APartnersColdLastsThroughTheNextTurnAndWaitsForTheMainCharacter) {
  run->SetTurnNo(12);
  run->SetPartnerCharacterCondition(Partner2, PartnerConditionType::Cold);
  // Turn 12 is the last of its part, so the cold's age has to be counted across the change of
  // parts. On this next turn nothing is drawn for it yet.
  run->EnterNextPart(IkuPartId{2222});
  EXPECT_THAT(Heal({}), IsEmpty());
  run->PlusTurn();
  run->SetCondition(ConditionType::Cold);
  // The main character's recovery uses up this turn start; the partner's chance of 70 is tried
  // only afterwards.
  EXPECT_THAT(Types(Heal({kWin})), ElementsAre(NoticeType::Condition));
  EXPECT_THAT(Heal({70}), IsEmpty());
  EXPECT_THAT(Heal({69}), ElementsAre(NoticeInfo::Of(NoticeType::PartnerCondition, Partner2,
                                                     PartnerConditionType::Normal)));
}

TEST_F(TurnStart, AGoodConditionEndsTheLikelierTheLongerItLasts) {
  const auto pass = [&](std::initializer_list<int> draws) {
    return With(draws, [&] { return run->ChangeConditionTurnStart(); });
  };
  EXPECT_THAT(pass({}), IsEmpty());
  run->SetCondition(ConditionType::VeryGood);
  // The chance is 0 for two turns and then grows by 10 each turn, so 10 and 20 just miss. On the
  // fifth turn it is 30, and 29 ends the condition.
  for (const int roll : {0, 0, 10, 20}) EXPECT_THAT(pass({roll}), IsEmpty());
  EXPECT_THAT(pass({29}), ElementsAre(NoticeInfo::Of(NoticeType::Condition, ConditionType::VeryGood,
                                                     ConditionType::Normal)));
  EXPECT_EQ(run->State().conditionFixingTurnCount, 0);
}

}  // namespace

}  // namespace velumen::Ikusei
