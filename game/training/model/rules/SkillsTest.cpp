/*
 * Tests skills and items on a run whose dice draws are given in advance. A test hands out a skill
 * or an item, sets the timing and lists the draws the call should take; a draw wins if it is below
 * the chance, and an empty list stands where no draw is due. For skills, EndTurn closes the turn
 * by counting periods and clearing the sets of keys, but leaves the turn number as it is.
 */
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum IkuSkillTriggerTime;

class Skills : public RunFixture {
 protected:
  Skills() { run->SetStamina(50); }

  Notices At(IkuSkillTriggerTime timing, std::initializer_list<int> draws) {
    run->SetCurrentTiming(timing);
    return With(draws, [&] { return run->ActivateSkill(); });
  }
  /// Gives how many cut-ins the turn had.
  int EndTurn() {
    const int cut_ins = std::ssize(run->CheckSkillCutin());
    run->ResetActivatableSkill();
    return cut_ins;
  }
};

TEST_F(Skills, AreDrawnOnceATurnAtTheirTimingWithAChanceByLove) {
  GiveSkill({Does(IkuEffectType::Stamina, 5)});
  EXPECT_THAT(At(before_action, {}), IsEmpty());
  EXPECT_THAT(At(turn_start, {20}), IsEmpty());  // 0.5 × 40
  EXPECT_THAT(At(turn_start, {}), IsEmpty());
  EXPECT_EQ(EndTurn(), 0);
  run->SetPartnerCharacterLoveValue(Partner1, 70);
  // The draw of 79 wins, so love has raised the chance from 20 to at least 80.
  EXPECT_THAT(At(turn_start, {79}), ElementsAre(NoticeInfo::Of(NoticeType::Stamina, 50, 55)));
}

TEST_F(Skills, LastTheirPeriodWithOneCutInAndStopAtTheirLimit) {
  SkillInfo& skill = GiveSkill({Does(IkuEffectType::Stamina, 5)});
  skill.data.turn = 2, skill.data.limit = 2;
  for (int period = 0; period < 2; ++period) {
    At(turn_start, {kWin});
    EXPECT_EQ(EndTurn(), 1);
    // Losing here does no harm: the skill is still within its period of two turns and acts again.
    At(turn_start, {kLose});
    EXPECT_EQ(EndTurn(), 0);
  }
  EXPECT_THAT(At(turn_start, {}), IsEmpty());
  // Two periods of two turns with 5 each: 50 + 20 = 70.
  EXPECT_EQ(run->Stamina(), 70);
}

TEST_F(Skills, OneThatFoundNothingToDoIsGoneAtTheTurnsEndAndCostsNoPeriod) {
  GiveSkill({Does(IkuEffectType::Condition, ToInt(ConditionType::Cold), ToInt(ConditionType::Good))})
      .data.limit = 1;
  EXPECT_THAT(At(turn_start, {kWin}), IsEmpty());
  EXPECT_EQ(EndTurn(), 0);
  run->SetCondition(ConditionType::Cold);
  // A draw is due again, because the win of the turn before was dropped at its end.
  EXPECT_THAT(At(turn_start, {kLose}), IsEmpty());
  EndTurn();
  EXPECT_THAT(At(turn_start, {kWin}),
              ElementsAre(NoticeInfo::Of(NoticeType::Condition, ConditionType::Cold, ConditionType::Good)));
}

TEST_F(Skills, EffectsActByTypeAndAGainCanDrawFurtherSkills) {
  // The target 4 is Cool and 7 is all five parameters. Stamina is listed second but acts first,
  // being earlier in kTimedEffects.
  GiveSkill({Does(IkuEffectType::Parameter, 4, 10), Does(IkuEffectType::Stamina, -5),
             Does(IkuEffectType::Parameter, 7, -5)})
      .data.description = "<1=#2>";
  for (int i = 0; i < 2; ++i)
    GiveSkill({Does(IkuEffectType::ParameterGain, 7, 50)}).data.activate_type =
        IkuSkillActivateType::passive_skill;
  // One draw is for the skill itself, and one for each of the two gains, which are drawn when the
  // first parameter is added.
  const Notices notices = At(turn_start, {kWin, kWin, kWin});
  EXPECT_THAT(Types(notices),
              ElementsAre(NoticeType::Stamina, NoticeType::ParamAtSkill, NoticeType::ParamAtCommu));
  EXPECT_EQ(notices.at(1), NoticeInfo::Of(NoticeType::ParamAtSkill, Cool, 100, 122));  // 10 → 15 → 22
  EXPECT_EQ(run->GetCurrentParam(), (ParamValue{88, 88, 88, 110, 88}));                // -5 → -8 → -12
  EXPECT_THAT(run->CheckSkillCutin(),
              ElementsAre(SkillCutInInfo{"", "<color=#ff1568>10</color>", CharaId{2}, Partner1}));
}

TEST_F(Skills, GiveTraitsOfAColourByTheWeightsOfTheRanks) {
  // In the first call the draw of 80 lies past 50 + 30 and picks the last weight, while 49 lies
  // within the first.
  GiveSkill({Does(IkuEffectType::Trait, 1, -1), Does(IkuEffectType::TraitUpToRank, 1, 1),
             Does(IkuEffectType::TraitUpToRank, 1, 1)});
  // Weights 50, 30 and 15. The last effect finds only a new trait that is too rare.
  EXPECT_EQ(Numbers(At(turn_start, {kWin, 80, 0, 49, 0}), &NoticeInfo::value1), (Ints{3, 1}));
  EndTurn();
  // Just the trait of weight 30 is still new, and 29 falls within it. The two effects after it
  // find nothing new and raise parameters instead.
  EXPECT_THAT(Types(At(turn_start, {kWin, 29, 0, 0, 0, 0, 0})),
              ElementsAre(NoticeType::Characteristic, NoticeType::ParamByDuplicationCharacteristic,
                          NoticeType::ParamByDuplicationCharacteristic));
}

TEST_F(Skills, OnlyOneGivesStaminaByThePartnersWhoJoinedAndNoneAfterARest) {
  for (int i = 0; i < 2; ++i) {
    SkillInfo& skill = GiveSkill({{.effect_type = IkuEffectType::StaminaByPartners, .value1_array = {3, 7}}});
    // The first entry leaves no chance; the second is 100, halved by love to 50, so a draw of 49
    // wins.
    skill.data.probability_array = {0, 100};
    skill.termList = {{.term_type = IkuTermType::JoinedPartners, .code = {1, 2}}};
  }
  run->storage.oldParamType = Cool;
  EXPECT_THAT(At(turn_start, {}), IsEmpty());
  EndTurn();
  Join(Partner1, Cool), Join(Partner2, Cool);
  EXPECT_THAT(At(turn_start, {49, 49}), ElementsAre(NoticeInfo::Of(NoticeType::Stamina, 50, 57)));
  EndTurn();
  run->ExecRest();
  // Both skills win their draws, yet the effect is refused because ExecRest made Rest the current
  // action.
  EXPECT_THAT(At(turn_start, {49, 49}), IsEmpty());
}

TEST_F(Skills, AreDrawnOnlyIfTheirTermsHold) {
  using enum IkuTermType;
  using Kind = IkuKeyParamType;
  struct Case {
    IkuTermType type;
    Kind kind;
    Ints code, least, most;
    bool holds;
  };
  // Four steps from turn 1 bring the run to turn 5, on which the Turn cases rely.
  for (int turn = 2; turn <= 5; ++turn) run->PlusTurn();
  // Where a term has several entries, one that fits is enough: the stamina of 50 misses 60 to 70
  // but meets 50 to 50. Turn holds from value_max up to value_min, so 10 and 5 include turn 5. The
  // two Love cases differ in whether 0 is let in.
  const Case cases[] = {
      {Turn, {}, {0}, {10}, {5}, true},  // its bounds are the other way round
      {Turn, {}, {0}, {5}, {10}, false},
      {Turn, {}, {3}, {60}, {1}, true},
      {Turn, {}, {4}, {60}, {1}, false},
      {Matches, Kind::stamina, {0, 0}, {60, 50}, {70, 50}, true},
      {Matches, Kind::stamina, {0, 0}, {60}, {70}, false},
      {MatchesNot, Kind::physical_condition, {1}, {0}, {0}, false},
      {MatchesNot, Kind::physical_condition, {1, 4}, {0, 0}, {0, 0}, true},
      {Matches, Kind::action, {12}, {0}, {9}, false},
      {Love, {}, {0}, {0}, {29}, true},
      {Love, {}, {0}, {1}, {29}, false},
      {Spot, {}, {3, 1}, {}, {}, true},
      {Spot, {}, {3}, {}, {}, false},
      {IkuTermType{6}, {}, {1}, {0}, {99}, false},
  };
  run->debug.SkillProbability100Percent = true;
  run->SetCurrentTiming(turn_start);
  // An amount of 0 still gives a notice but leaves the stamina at 50 for the cases that follow.
  SkillInfo& skill = GiveSkill({Does(IkuEffectType::Stamina, 0)});
  for (const Case& term : cases) {
    skill.termList = {{.term_type = term.type,
                       .param_type = term.kind,
                       .code = term.code,
                       .value_min = term.least,
                       .value_max = term.most}};
    EXPECT_EQ(!run->ActivateSkill().empty(), term.holds) << "case " << &term - cases;
    // Clears the checked set; otherwise the skill would not be looked at for the next case.
    EndTurn();
  }
}

class Items : public RunFixture {
 protected:
  using enum ItemUseType;
  using enum ItemStateType;

  Notices At(IkuSkillTriggerTime timing, std::initializer_list<int> draws) {
    run->SetCurrentTiming(timing);
    return With(draws, [&] { return run->ActivateItem(); });
  }
};

TEST_F(Items, AStaminaItemIsKeptAtFullStamina) {
  // The fraction is dropped: 30.9 adds 30, from 60 to 90.
  const int tea = GiveItem({Does(ItemEffectType::Stamina, 30.9f, after_use)});
  EXPECT_THAT(Types(run->UseItem(tea)), ElementsAre(NoticeType::Text));
  EXPECT_THAT(run->UseItem(tea + 1), IsEmpty());
  EXPECT_EQ(run->GetUnUseItemNum(), 1);
  run->SetStamina(60);
  EXPECT_THAT(With({}, [&] { return run->UseItem(tea); }),
              ElementsAre(NoticeInfo::Of(NoticeType::Stamina, 60, 90)));
  EXPECT_THAT(run->GetItemStateList(), ElementsAre(Used));
  EXPECT_EQ(run->Log().GetLogs().size(), 1u);
}

TEST_F(Items, OneForSomeTurnsEndsAtTheMenuOfItsLast) {
  ItemEffectTable::Info charm = Does(ItemEffectType::GreatSuccessChance, 15.9f, after_use_on_special_turn);
  charm.key_value = 2;
  const int key = GiveItem({charm});
  // A turn that passes before the use does not count against the two of key_value.
  run->PlusItemProgressTurn();
  EXPECT_EQ(With({}, [&] { return run->GetCommuGreatSuccessProb(Cool); }), 20);
  run->UseItem(key);
  run->PlusItemProgressTurn();
  EXPECT_EQ(With({49}, [&] { return run->GetCommuGreatSuccessProb(Cool); }), 35);
  run->PlusItemProgressTurn();
  EXPECT_THAT(run->GetItemStateList(), ElementsAre(Used));
}

TEST_F(Items, AOneTimeEffectWaitsForItsTimingAndItsLuck) {
  ItemEffectTable::Info cure = Does(ItemEffectType::Condition, 0, after_use_one_time);
  cure.effect_code = ToInt(ConditionType::Normal), cure.trigger_type = ToInt(turn_finish);
  ItemEffectTable::Info gifts = Does(ItemEffectType::GiftChance, 10, after_use_one_time);
  gifts.trigger_type = ToInt(turn_start);  // it acts at a lesson all the same
  run->UseItem(GiveItem({cure, gifts}));
  EXPECT_THAT(At(turn_start, {}), IsEmpty());
  // A lost draw does not use the effect up: it waits for the next turn_finish, acts once and is
  // then gone.
  EXPECT_THAT(At(turn_finish, {50}), IsEmpty());
  EXPECT_THAT(At(turn_finish, {49}), ElementsAre(NoticeInfo::Of(NoticeType::Condition, 1, 1, 1)));
  EXPECT_THAT(At(turn_finish, {}), IsEmpty());
}

TEST_F(Items, WhatOneFiresInsideAnotherStaysUsedUp) {
  run->AddCharacteristic(CharacteristicId{10});
  ItemEffectTable::Info trait = Does(ItemEffectType::FixedTrait, 0);
  trait.trigger_type = ToInt(turn_start);
  run->UseItem(GiveItem({trait, Does(ItemEffectType::ParameterGain, 2, after_use_one_time)}));
  // Two draws, one for the trait and one for the gain inside it. The next call takes one, since
  // the gain is used up. The 9 points are 3 doubled to 6, then a plain 3.
  At(turn_start, {kWin, kWin});
  At(turn_start, {kWin});
  EXPECT_EQ(run->GetCurrentParam(Happy), 109);
}

TEST_F(Items, APlaceBlocksOnlyThoseNotUsedYet) {
  GiveItem({Does(ItemEffectType::StaminaCost, 1, after_use_one_time)});
  GiveItem({Does(ItemEffectType::OnTheServer, 1, after_use)});
  // An item can be named by its id or by its key. The second item is in use already and keeps its
  // state.
  run->SetCannotUseItemState(ItemID{101}), run->SetCannotUseItemState(2);
  EXPECT_THAT(run->GetItemStateList(), ElementsAre(CannotUse, InUse));
  run->SetUnUseItemState(1), run->SetUnUseItemState(ItemID{102});
  EXPECT_THAT(run->GetItemStateList(), ElementsAre(UnUsed, InUse));
}

TEST_F(Items, APlacesOwnJoinTheSum) {
  struct Harbour : OpenRun {
    // The place's 1.5 and the item's 1.5 are added, not multiplied: 10 × 3 gives 30, where 10 ×
    // 2.25 would give 22.
    void CheckAndFireSpecialCommandItemEffect(ItemEffectType, const ItemAction& fire) override { fire(1.5f); }
  };
  run = std::make_unique<Harbour>();
  run->BuildNewRun(start, dice);
  GiveItem({Does(ItemEffectType::ParameterGain, 1.5f)});
  With({kWin}, [&] { run->AddCurrentParam(Cool, 10, ParamUpType::Special, true); });
  EXPECT_EQ(run->GetCurrentParam(Cool), 130);
}

TEST_F(Items, TheEventItemCountsTwelveTurnsAPart) {
  EXPECT_FALSE(run->IsUsedEventItem());
  SetRows<ItemEffectTable>("1,101,1,14,,13,1,,,");
  DataManager::user_training_data().event_item_id = ItemID{101};
  run->EnterNextPart(IkuPartId{2222});
  // The first turn of the second part counts as 12 + 1 = 13; the item counts as used from 14, one
  // turn later.
  EXPECT_FALSE(run->IsUsedEventItem());
  run->PlusTurn();
  EXPECT_TRUE(run->IsUsedEventItem());
}

}  // namespace

}  // namespace velumen::Ikusei
