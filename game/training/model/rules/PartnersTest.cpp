#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/data/tables/training/IkuCharaTables.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr CharacteristicId kPlain{1}, kRare{2}, kRarest{3};

class Partners : public RunFixture {
 protected:
  /// Of the draw for a gift, which has 100,000 steps to a percent.
  static constexpr int Percent(int percent) { return percent * 100'000; }

  void Offer(PartnerType partner, CharacteristicId trait) {
    run->gifts[partner].push_back({.tokusei_id = trait, .probability = 21});
  }
  Notices Lesson(std::initializer_list<int> draws) {
    run->SetStamina(100);
    run->constants.CommuEXP = 0;
    Notices notices = With(draws, [&] { return run->ExecCommu(Passion); });
    notices.erase(notices.begin(),
                  notices.begin() + std::min<int>(5, notices.size()));  // up to the cleared message
    std::erase(notices, NoticeInfo());
    return notices;
  }
  PartnerCommuJoinInfo JoinOf(PartnerType partner, ParamType lesson) {
    return run->GetPartnerShowInfo(lesson).at(partner).first;
  }
};

TEST_F(Partners, LoveHasFourBands) {
  for (const auto& [love, coeff] : {std::pair(0, .5f),
                                    {29, .5f},
                                    {30, 1},
                                    {49, 1},
                                    {50, 1.5f},
                                    {69, 1.5f},
                                    {70, 2},
                                    {100, 2},
                                    {101, 0}}) {
    EXPECT_EQ(run->PartnerCharacterLoveCoeff(love), coeff) << love;
  }
}

TEST_F(Partners, JoinByLuckBonusLoveAndSkills) {
  run->SetPartnerCharacterLoveValue(Partner2, 50);
  GiveSkill({Does(IkuEffectType::JoinChance, 2, 95)});
  // For each lesson and partner: luck, then whether they join. The skill is drawn at its first use.
  With({41, kWin, 11, 41, 75, 0, kLose, 0, kLose, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
       [&] { run->LotteryPartnerCharacterJoin(); });
  EXPECT_EQ(JoinOf(Partner1, Passion), (PartnerCommuJoinInfo{12, true}));   // 0.5 × (0.25 × 41 + 9 + 5)
  EXPECT_EQ(JoinOf(Partner2, Passion), (PartnerCommuJoinInfo{75, false}));  // 1.5 × (0.5 × 41 + 10 + 20)
  EXPECT_EQ(JoinOf(Partner1, Happy), (PartnerCommuJoinInfo{100, true}));
}

TEST_F(Partners, CatchTheMainCharactersColdAndThenStayAway) {
  run->SetCondition(ConditionType::Cold);
  EXPECT_THAT(Lesson({kLose, kLose, 30}), IsEmpty());
  EXPECT_THAT(
      Lesson({kLose, kLose, 29, 1}),
      ElementsAre(NoticeInfo::Of(NoticeType::PartnerCondition, Partner2, PartnerConditionType::Cold)));
  EXPECT_EQ(Lesson({kLose, kLose, 29, 0}).at(0).value1, ToInt(Partner1));
  EXPECT_THAT(Lesson({kLose, kLose, 29}), IsEmpty());

  run->LotteryPartnerCharacterJoin();
  EXPECT_EQ(JoinOf(Partner2, Cool), PartnerCommuJoinInfo());
  run->ChangePartnerJoinProb(Partner2, Cool, 150, true);
  EXPECT_EQ(JoinOf(Partner2, Cool), (PartnerCommuJoinInfo{100, true}));
  run->debug.AllPartnerJoin = true;
  run->LotteryPartnerCharacterJoin();
  EXPECT_TRUE(JoinOf(Partner1, Pride).isJoin);
}

TEST_F(Partners, GiveAHeldTraitOnlyWhenNoNewOneIsOnOffer) {
  Join(Partner2, Passion);
  Offer(Partner1, kRarest), Offer(Partner2, kPlain), Offer(Partner2, kRare);
  run->AddCharacteristic(kPlain);
  EXPECT_THAT(Lesson({kLose, kLose, 0, Percent(10)}), IsEmpty());  // 0.5 × 21, rounded down

  using enum NoticeType;
  const Notices given = Lesson({kLose, kLose, 0, Percent(10) - 1, 0});
  EXPECT_THAT(Types(given),
              ElementsAre(MoveLeftMainCharacter, ShowPartnerCharacter, PlayVoice, CharaSpeak, Characteristic,
                          WaitTouch, HidePartnerCharacter, MoveCenterMainCharacter));
  EXPECT_EQ(given.at(2), NoticeInfo::Of(PlayVoice, 2, Partner2).With("voice_3_53_1"));
  EXPECT_NE(given.at(3).text1, "");

  const Notices again = Lesson({kLose, kLose, 0, 0, 1});
  EXPECT_EQ(again.at(4), NoticeInfo::Of(WaitTouchOrTime, 3));
  EXPECT_EQ(again.at(5), NoticeInfo::Of(ParamByDuplicationCharacteristic, kRare, Happy, 100, 103));
}

TEST_F(Partners, SkillsSayWhoseGiftsTheyMakeLikelier) {
  for (const auto& [target, reaches_own, reaches_other] :
       {std::tuple(1, false, true), {2, true, false}, {3, true, true}, {4, false, false}}) {
    for (const auto& [giver, reached] : {std::pair(Partner1, reaches_own), {Partner2, reaches_other}}) {
      Build();
      Join(Partner1, Passion), Join(Partner2, Passion);
      Offer(giver, kPlain);
      GiveSkill({Does(IkuEffectType::LateJoinedGiftChance, target, 50)});
      dice.Script({kLose, kLose, kWin, Percent(59)});
      run->ExecCommu(Passion);
      EXPECT_EQ(run->HasCharacteristic(kPlain), reached) << target << " " << ToInt(giver);
    }
  }
}

TEST_F(Partners, APlaceCanTakeATraitThatTheyOfferByRank) {
  Offer(Partner1, kRarest), Offer(Partner1, kPlain), Offer(Partner2, kRare);
  EXPECT_EQ(With({1}, [&] { return run->AddPartnerCharacteristic(2); }).value1, ToInt(kRare));
  EXPECT_EQ(With({0}, [&] { return run->AddPartnerCharacteristic(Ints{1, 2}); }).value1, ToInt(kPlain));
  EXPECT_EQ(With({}, [&] { return run->AddPartnerCharacteristic(Ints{1, 2}); }), NoticeInfo());
}

TEST_F(Partners, AGrownUpFormHasItsOwnIconAndVoices) {
  start.partners[0].cardId = CardId{55};
  Build();
  EXPECT_EQ(run->GetLogIconIndexByPartner(Partner1), 28);
  EXPECT_EQ(run->GetLogIconIndexByPartner(Partner2), 3);
  EXPECT_EQ(run->GetCharacterIdByLogIconIndex(28), 5);

  SetRows<IkuVoiceBanTable>("55,1,voice_5_1_1,other");
  for (const auto& [name, file] : {std::pair("voice_5_1_1", "other"),
                                   {"voice_5_59_4", "voice_5_59_2_adult"},
                                   {"voice_5_53_1", "_adult"},
                                   {"voice_5_commu_failure_3", "voice_5_commu_failure_1_adult"},
                                   {"voice_6_59_4", "voice_6_59_4_adult"}}) {
    EXPECT_EQ(run->CheckSerifVoiceFileWithCard(CardId{55}, name), file);
  }
}

using TraitScore = RunFixture;

TEST_F(TraitScore, ASetCountsOnceAndGoesWithAnyOfItsTraits) {
  for (const auto& [trait, score] : {std::pair(1, 10), {2, 130}, {2, 130}, {3, 160}, {0, 160}, {-1, 160}}) {
    run->AddCharacteristic(CharacteristicId{trait});
    EXPECT_EQ(run->GetEachScore().second, score);
  }
  EXPECT_EQ(run->DeleteCharacteristic(kPlain), NoticeInfo::Of(NoticeType::DeleteCharacteristic, kPlain));
  EXPECT_EQ(run->GetEachScore().second, 50);
  EXPECT_EQ(run->DeleteCharacteristic(kPlain), NoticeInfo());
  EXPECT_NE(TakeErrors(), "");
}

class Awakening : public RunFixture {
 protected:
  // The sample world has forms 1 to 6 for this character.
  Awakening() {
    SetRows<MissionCharacterTermsTable>(R"(1,1,200#0#0#0#0,300#0#0#0#0,,,
                                           2,1,100#0#300#0#0,100#80#400#0#0,,,
                                           3,1,0#0#0#0#0,0#0#0#0#0,,,
                                           4,1,0#0#0#0#200,0#0#0#0#300,,,)");
    SetRows<MissionCharacterCharacteristicTermsTable>(",1,1,1,1,30\n,1,1,1,2,70\n,1,1,0,3,20");
  }
};

TEST_F(Awakening, ScoresHowNearParametersAndTraitsAre) {
  EXPECT_EQ(run->CalcKakuseiScore(MissionCharaId{1}), 51);
  EXPECT_EQ(run->CalcKakuseiScore(MissionCharaId{2}), 72.1f);  // (100 + 80 + 33.3) / 3 + 1
  EXPECT_EQ(run->CalcKakuseiScore(MissionCharaId{3}), 1) << "it bounds nothing";
  EXPECT_EQ(run->CalcKakuseiScore(MissionCharaId{5}), 1) << "it has no row";
  EXPECT_EQ(run->GetKakuseiHintCharacteristicId(MissionCharaId{1}), kRare);
  run->AddCharacteristic(kRarest);
  EXPECT_EQ(run->CalcKakuseiCharacteristicScore(MissionCharaId{1}), 1);
  run->AddCharacteristic(kRare);
  EXPECT_EQ(run->CalcKakuseiCharacteristicScore(MissionCharaId{1}), 50.5f);

  const auto hints = run->GetKakuseiHintInfo();
  EXPECT_EQ(Numbers(hints, &IkuseiDataManager::KakuseiHint::id), (Ints{1, 2, 4, 3, 5}));
  EXPECT_EQ(Numbers(hints, &IkuseiDataManager::KakuseiHint::param), (Ints{1, 3, 5, 0, 0}));
  EXPECT_EQ(hints[0].characteristic, kPlain);
}

TEST_F(Awakening, TheDiceDecideOnlyBetweenEquals) {
  EXPECT_EQ(With({}, [&] { return run->GetCurrentKakuseiId(); }), MissionCharaId{2});
  run->storage.currentParam = {250, 100, 100, 100, 250};
  EXPECT_EQ(With({1}, [&] { return run->GetCurrentKakuseiId(); }), MissionCharaId{4});
  SetRows<MissionCharacterTable>("");
  EXPECT_EQ(run->GetCurrentKakuseiId(), MissionCharaId::none);
}

}  // namespace

}  // namespace velumen::Ikusei
