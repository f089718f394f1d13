/*
 * Builds runs from good, spoilt and saved input and checks what the finished run holds, then
 * follows a run through its turns, results and final score. The fixture supplies a start
 * description and a built run; a test either changes the start and builds again, or works on the
 * run as it is. The spoiling tests alter one thing in a copy at a time, so each refusal has a
 * single cause. The last test plays a whole run on fixed dice and compares the totals.
 */
#include "game/core/preferences/Preferences.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

namespace {

using RunBuilding = RunFixture;
using testing::ElementsAre;

TEST_F(RunBuilding, TheOpenRunsPartyFillsTheSlotsWithoutGapsAndTheSupportCardComesLast) {
  DataManager::ApplyHomeAnswer(Sample("home"));
  // The −1 is an empty place in the party. The three cards around it must close up to slots 1 to
  // 3, which leaves slot 4 to the support card.
  DataManager::my_card_parties().EditPartyCards(2, {1002, -1, 1003, 1005});
  UserTrainingData& open = DataManager::user_training_data();
  open.SetIkuseiStartData(Sample("trainingStart"), 2, -1);
  // Only 101 and 103 survive: 0 and −1 are empty places, and 987654 has no row.
  open.use_items = {ItemID{0}, ItemID{101}, ItemID{-1}, ItemID{987654}, ItemID{103}};
  start = IkuseiDataInitialValue::OfOpenRun();
  Build();

  EXPECT_EQ(Numbers(run->GetPartnerTypeList()), (Ints{1, 2, 3, 4}));
  EXPECT_EQ(Numbers(run->GetPartnerCharacterCardIDList()),
            (Ints{21, 31, 42, ToInt(open.support_card->card_id)}));
  EXPECT_EQ(start.partners.back().commuBonus.ToList(), open.support_card->commu_bonus_rates);
  EXPECT_EQ(run->MainCharacterCardId(), CardId{14});
  EXPECT_EQ(run->GetCurrentParam().ToList(), open.scenario_card_params);
  EXPECT_EQ(run->GetPartnerShowInfo(Cool).size(), 4u);
  // Each kind of action has its entry from the start, though nothing has been done yet.
  EXPECT_EQ(run->State().actionNumDic.size(), 9u);
  // An item without a row is left out like an empty place.
  ASSERT_EQ(run->State().itemInfoDic.size(), 2u);
  EXPECT_EQ(run->State().itemInfoDic.at(2).data.id, ItemID{103});
}

TEST_F(RunBuilding, GrowthUpToTheCardsLevelRaisesAndAddsSkillsAndGifts) {
  SetRows<CardGiveCharacteristicTable>("1,14,,1,5");
  // The rows for skill 7 are out of order on purpose of the check: sorted, level 5 sets 1 and
  // level 9 then sets 2.9 → 2, while table order would end at 1. Skill 12 stays at 1 because its
  // row belongs to level 11, beyond the first card's level. The row of type 2 adds trait 2 with
  // 7.5.
  SetRows<CardGrownListTable>(R"(,1,14,9,3,7,2.9
                                 ,1,14,5,3,7,1
                                 ,1,14,6,3,1,2
                                 ,1,14,11,3,12,2
                                 ,1,14,3,2,2,7.5)");
  start.partners[0].cardId = start.partners[1].cardId = CardId{14};  // it has skills 7 and 12
  // At level 1 none of the growth rows applies, so this partner shows the bare card: two skills
  // and one gift.
  start.partners[1].level = 1;
  Build();

  std::vector<Ints> skills;
  for (const auto& [key, skill] : run->State().skillInfoDic) {
    skills.push_back({key, ToInt(skill.possessionPartnerCharacter), ToInt(skill.data.id), skill.data.level});
  }
  // Each entry is key, slot, skill and level. Skill 1 comes from growth and stands behind the
  // card's own, and the keys run on into the second partner.
  EXPECT_EQ(skills,
            (std::vector<Ints>{{0, 1, 7, 2}, {1, 1, 12, 1}, {2, 1, 1, 2}, {3, 2, 7, 1}, {4, 2, 12, 1}}));
  const auto gifts = run->GetPartnerCharacteristicInfoList();
  EXPECT_EQ(Numbers(gifts.at(0), &CardGiveCharacteristicTable::Info::tokusei_id), (Ints{1, 2}));
  EXPECT_EQ(gifts[0][1].probability, 7.5f);
  EXPECT_EQ(gifts.at(1).size(), 1u);
}

TEST_F(RunBuilding, AStartThatLacksSomethingGivesNoRun) {
  using Start = IkuseiDataInitialValue;
  // The plus turns each lambda into a plain function pointer, which gives the braced list a single
  // element type.
  for (const auto spoil : {+[](Start& s) { s.startPartId = {}; }, +[](Start& s) { s.params.pop_back(); },
                           +[](Start& s) { s.commuLevels.clear(); }, +[](Start& s) { s.partners.resize(6); },
                           +[](Start& s) { s.resinId = ResinId{99}; }}) {
    Start spoilt = start;
    spoil(spoilt);
    EXPECT_ANY_THROW(StartRun(spoilt, dice));
  }
  // The untouched start still builds, so the refusals above come from the spoiling alone.
  EXPECT_NO_THROW(StartRun(start, dice));
}

TEST_F(RunBuilding, ASavedStateThatPointsAtNothingGivesNoRun) {
  using State = IkuseiDataStorage;
  for (const auto spoil :
       {+[](State& s) { s.currentPartNo = 5; }, +[](State& s) { s.currentTurnNo = 0; },
        +[](State& s) { s.partnerCharacterCardIDDic.erase(Partner1); },
        +[](State& s) { s.partnerCharacterCommuJoinInfoDic[Cool][PartnerType::Partner4] = {}; },
        +[](State& s) { s.skillInfoDic[0] = {}; }, +[](State& s) { s.activatableSkillKeySet.insert(3); }}) {
    State spoilt = run->State();
    spoil(spoilt);
    EXPECT_ANY_THROW(ResumeRun(start, dice, spoilt, ComebackTimingType::OnStartTurn));
  }
}

TEST_F(RunBuilding, AResumedRunKeepsItsCountsButNotWhatIsOutOfRange) {
  IkuseiDataStorage saved = run->State();
  saved.stamina = 130;
  // Two values are given for five places: both are brought into 0 to 100, and the missing ones
  // read 0.
  saved.partnerCharacterLoveValues = {150, -3};
  saved.condition = ConditionType::Good;
  saved.conditionFixingTurnCount = 3;
  const RunPointer resumed = ResumeRun(start, dice, saved, ComebackTimingType::OnEndTurn);
  EXPECT_EQ(resumed->ComebackTiming(), ComebackTimingType::OnEndTurn);
  EXPECT_EQ(resumed->Stamina(), 100);
  EXPECT_THAT(resumed->State().partnerCharacterLoveValues, ElementsAre(100, 0, 0, 0, 0));
  // Setting the condition during the build restarts this count, so 3 shows that the saved one was
  // put back.
  EXPECT_EQ(resumed->State().conditionFixingTurnCount, 3);
}

TEST_F(RunBuilding, APlacesOverridesHoldWhileItIsBuiltAndItsOwnStepComesLast) {
  struct Tiring : IkuseiDataManager {
    // Answers 60 for as long as the run counts as being built, whatever value is asked for.
    void SetStamina(int value) override { IkuseiDataManager::SetStamina(IsInitializingData() ? 60 : value); }
    // The stamina set here must still become 60, which proves that the building flag falls only
    // after this step. Erasing the last turn leaves 11 of 12, which would be lost if the turns
    // were filled in later.
    void BuildPlace() override { SetStamina(GetTurnCount()), turns.erase(GetTurnCount()); }
  };
  const RunPointer place = StartRun(start, dice, std::make_unique<Tiring>());
  EXPECT_EQ(place->Stamina(), 60);
  EXPECT_EQ(place->GetTurnCount(), 11);
  place->SetStamina(70);
  EXPECT_EQ(place->Stamina(), 70);
}

TEST_F(RunBuilding, StoredSettingsComeBackAndDamagedOnesAreTheDefaults) {
  const IkuseiSettingInfo chosen{.isSettingIkuseiAuto = false, .isImportanceCool = true, .restPercentIdx = 3};
  chosen.Store();
  EXPECT_EQ(IkuseiSettingInfo::Load(), chosen);
  // One field of the wrong type is enough to discard the whole text, as the last sample shows.
  for (const char* damaged : {"", "{", "[]", R"({"isStopSelection": "no"})"}) {
    Util::SaveString(PPKeys::IKUSEI_SETTING, damaged);
    EXPECT_EQ(IkuseiSettingInfo::Load(), IkuseiSettingInfo()) << damaged;
  }
  Util::SaveString(PPKeys::IKUSEI_SETTING, R"({"restPercentIdx": 9})");
  // An index that is too large is brought down to 3 rather than discarding the settings. The field
  // missing from the text reads false.
  EXPECT_EQ(IkuseiSettingInfo::Load().restPercentIdx, 3);
  EXPECT_FALSE(IkuseiSettingInfo::Load().isStopSelection);
}

using RunCourse = RunFixture;

TEST_F(RunCourse, TurnsKnowTheirPicturesAndWhatRemains) {
  EXPECT_THAT(run->GetCurrentPartBGNameList(), ElementsAre("day", "night"));
  run->SetTurnNo(5);
  EXPECT_EQ(run->GetLastBGName(), "night");
  EXPECT_EQ(run->GetCurrentPartFirstBGName(), "day");
  EXPECT_FALSE(run->IsThereSubTurn());
  run->PlusTurn();
  EXPECT_THAT(run->GetCurrentTurnSucCommands(), ElementsAre(CommandType::Rest));
  run->SetTurnNo(12);
  // The current turn is included, so the twelfth of twelve leaves 1.
  EXPECT_EQ(run->GetTurnRemainingNum(), 1);
  run->PlusTurn();
  EXPECT_EQ(run->GetTurnRemainingNum(), 13);
}

TEST_F(RunCourse, APartsResultHoldsItsOwnTurnsAndGainsOnly) {
  // Gained in the first part, so it must be missing from the result of the second, while the total
  // still contains it.
  run->AddCurrentParam(Happy, 7, ParamUpType::Commu, false);
  run->EnterNextPart(IkuPartId{2222});
  run->PlusTurn();
  // A gain of 0 leaves no record. The next one is cut at the limit, 107 + 892 = 999, and is
  // recorded as 892. The 5 after it finds no room and is recorded as 0, so the order of these
  // calls matters.
  run->AddCurrentParam(Happy, 0, ParamUpType::Episode, false);
  run->AddCurrentParam(Happy, 2000, ParamUpType::Episode, false);
  run->AddCurrentParam(Happy, 5, ParamUpType::Skill, false);
  // The extreme value must not overflow: Cool stops at 0, and the record holds the −100 really
  // lost.
  run->AddCurrentParam(Cool, INT_MIN, ParamUpType::Special, false);
  // There are only five parameters, so type 6 changes nothing and leaves no record.
  run->AddCurrentParam(6, 5, ParamUpType::Skill, false);

  const PartResultInfo result = run->GetPartResultInfo();
  EXPECT_EQ(run->GetCurrentTurnSerialNumber(), 17);
  EXPECT_EQ(result.turn_count, 2);
  EXPECT_EQ(result.commu, (Ints{100, 999, 100, 0, 100}));
  EXPECT_EQ(result.data_record[1].commu, Ints{});
  EXPECT_EQ(result.data_record[1].story, Ints{892});
  EXPECT_EQ(result.data_record[1].skill, Ints{0});
  EXPECT_EQ(result.data_record[3].special, Ints{-100});
  EXPECT_EQ(result.partner_love.size(), 5u);
  EXPECT_EQ(result.support_conditions.size(), 2u);

  run->UpdateCurrentMedalIdList();
  EXPECT_EQ(Numbers(run->CurrentMedalIdList()), Ints{2});
  EXPECT_EQ(With({}, [&] { return run->GetLowestParamType(); }), Cool);
  run->storage.currentParam = {10, 5, 5, 7, 9};
  // Happy and Relax tie at 5, and the draw of 1 picks the second of them. The call before needed
  // no draw, since Cool alone was lowest.
  EXPECT_EQ(With({1}, [&] { return run->GetLowestParamType(); }), Relax);
}

TEST_F(RunCourse, AnEqualScoreIsNoHighScore) {
  EXPECT_TRUE(run->IsFirstSpot() && run->IsResinHighScore());
  // The stored score of 500 equals the run's own sum, five parameters of 100. One more point then
  // makes it a high score.
  DataManager::ikusei_select_info() =
      IkuseiSelectInfo(Parse(R"({"resins": [{"id": 1, "tp_cost": 20, "campaign": 0,
      "highscores": [{"ranking": 1, "result_mission_char_id": 1, "score": 500}]}]})"));
  EXPECT_FALSE(run->IsFirstSpot() || run->IsResinHighScore());
  run->AddCurrentParam(Cool, 1, ParamUpType::Commu, false);
  EXPECT_TRUE(run->IsResinHighScore());
}

TEST_F(RunCourse, TheMusicIsThatOfTheCountry) {
  for (const auto& [spot, music] :
       {std::pair(2, CommonBGM::north), {3, CommonBGM::central}, {4, CommonBGM::west}}) {
    run->storage.resinId = ResinId{spot};
    EXPECT_EQ(run->GetCountryBGMType(), music);
  }
}

// The same dice must give the same run in every kind of build: the numbers are those of the sanitized one.
TEST_F(RunCourse, TheSameDiceGiveTheSameRun) {
  GiveSkill({Does(IkuEffectType::ParameterGain, 7, 13), Does(IkuEffectType::ConditionFactor, 7)});
  GiveSkill({Does(IkuEffectType::JoinedLessonGain, 7, 53), Does(IkuEffectType::Parameter, 7, 3)});
  GiveItem({Does(ItemEffectType::ParameterGain, 0.84f), Does(ItemEffectType::RestAmount, 1.1f)});
  // All rules draw from the same dice, so one draw more, less or in another order shifts
  // everything after it. These totals can change even where each single rule still gives its right
  // result.
  HeadlessRun(*run).Play();
  EXPECT_EQ(run->GetCurrentParam(), (ParamValue{728, 127, 398, 127, 131}));
  EXPECT_THAT(run->State().partnerCharacterLoveValues, ElementsAre(32, 100, 0, 0, 0));
}

}  // namespace

}  // namespace velumen::Ikusei
