/*
 * Checks the tea party's rules against a run with its own tuning, and gives headless runs a way to
 * play the place. PlayTeaparty fills the cups and holds the party if the run allows it. The tests
 * work on one shared place: helpers write levels into its storage or fill its gauge, NewChoice
 * lets the place react, and the test then reads the result. Levels written with SetLevels are
 * followed by NewChoice before the tea party level is checked.
 */
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/teaparty/TeapartyDataManager.h"

namespace velumen::Ikusei {
namespace {

/// Serves the rarest teas on offer, with any sweets.
std::optional<Display> PlayTeaparty(TeapartyDataManager& run) {
  run.ResetSelectTeaAndTeaItem();
  // Counts down, so the highest-numbered teas get the cups first. Teas that cannot be chosen are
  // passed to SelectTea as well, which leaves them out, as a repeated tea and a third tea are in
  // the lasting-teas test.
  for (int tea = run.kTeaCount; tea-- > 0;) run.SelectTea(TeaType{tea});
  for (int sweet = 0; sweet < run.kTeaItemCount; ++sweet) run.SelectTeaItem(TeaItemType{sweet});
  // An empty result tells the caller that no party was held, for example because the gauge is not
  // full.
  return run.CanExecTeaparty() ? std::optional(run.ExecTeaparty()) : std::nullopt;
}
const RegisterPlacePlayer<TeapartyDataManager> registered(SpecialCommandId::Teaparty, PlayTeaparty);

// The using-declarations make these inherited members public here, so that the tests can call the
// turn hooks and write to storage directly.
struct OpenTeaparty : TeapartyDataManager {
  using TeapartyDataManager::AddCurrentParam, TeapartyDataManager::BeforeStep,
      TeapartyDataManager::ExecSpecialCommandProcessOnStartActionSelect, TeapartyDataManager::FailedCommu,
      TeapartyDataManager::storage, TeapartyDataManager::SuccessedCommu;
};

class TeapartyRules : public TunedPlace<OpenTeaparty> {
 protected:
  static constexpr TeaType Straight = TeaType::Straight, Ice = TeaType::Ice, Herb = TeaType::Herb,
                           Specialty = TeaType::Specialty;

  TeapartyRules() {
    Begin(SpecialCommandId::Teaparty, "10 14 15 16 20  50 -5 5  12 20 30 40  0 0 0 0  3 2 50 30  40 30");
  }
  Notices NewChoice() { return place->ExecSpecialCommandProcessOnStartActionSelect(); }
  // Writes storage without running any game step, so the place reacts at the next NewChoice.
  void SetLevels(int each) {
    for (const ParamType lesson : IkuseiUtil::ParamTypeList) place->storage.commuLevelDic[lesson] = each;
  }
  // Stamina is set after the two lessons, so that a later check starts from exactly 100 whatever
  // they used.
  void FillGauge() {
    for (int i = 0; i < 2; ++i) place->SuccessedCommu(Pride);
    place->SetStamina(100);
  }
};

// Two equal episode gains in a row move the gauge once, to 5, and leave one message. Reading the
// messages also clears them, so the order of the two message checks matters. After BeforeStep the
// next three calls add 5 in all, and a failed lesson takes nothing from a full gauge.
TEST_F(TeapartyRules, TheGaugeMovesWithTheGainAndItsLineIsToldOnce) {
  place->AddCurrentParam(1, 10, ParamUpType::Episode, true);
  place->AddCurrentParam(1, 10, ParamUpType::Episode, true);
  EXPECT_EQ(place->JunnbiGauge(), 5);
  EXPECT_EQ(place->SpecialCommandParamByEpisodeMessage().size(), 1u);
  EXPECT_TRUE(place->SpecialCommandParamByEpisodeMessage().empty());
  place->BeforeStep(ComebackTimingType::OnStartAfterFrameEpisode);
  place->AddCurrentParam(1, 10, ParamUpType::Episode, true);
  place->AddCurrentParam(1, 10, ParamUpType::Skill, true);
  place->FailedCommu(Cool);
  EXPECT_EQ(place->JunnbiGauge(), 10);
  FillGauge();
  place->FailedCommu(Cool);
  EXPECT_EQ(place->JunnbiGauge(), 100);
}

TEST_F(TeapartyRules, LessonLevelsOpenTheTeas) {
  // Each row holds the level given to every lesson, the expected tea party level, the gauge text
  // and the teas offered, where the character at position i stands for TeaType{i}. Five lessons at
  // 2 make 10 of the 12 needed; at 8 they make 40, which is the top. At 10 the first three teas
  // are no longer offered, though the level stays 5.
  const std::tuple<int, int, std::string, std::string> cases[] = {
      {2, 1, "10/12", "x...."}, {6, 4, "30/40", "xxxx."}, {8, 5, "MAX", "xxxxx"}, {10, 5, "MAX", "...xx"}};
  for (const auto& [each, level, text, offered] : cases) {
    SetLevels(each);
    // Has to be read before NewChoice, which raises the level. The rows build on one another: the
    // last expects no notices because the third has already reached level 5.
    const bool rises = level > place->TeapartyLevel();
    EXPECT_EQ(NewChoice().size(), rises ? 2u : 0u);
    EXPECT_EQ(place->TeapartyLevel(), level);
    EXPECT_EQ(place->CommuLevelPerText(), text);
    for (int tea = 0; tea < 5; ++tea)
      EXPECT_EQ(place->GetActiveTea(TeaType{tea}), offered[tea] == 'x') << each;
  }
}

TEST_F(TeapartyRules, ASweetLowersTheCostAndNeedsATea) {
  // The same Herb tea costs 15 alone, 10 with a Trifle and 9 with a MincePie. A sweet without a
  // tea costs nothing.
  const std::pair<TeaCup, int> costs[] = {{{Herb}, 15},
                                          {{Herb, TeaItemType::Trifle}, 10},
                                          {{Herb, TeaItemType::MincePie}, 9},
                                          {{Specialty, TeaItemType::Trifle}, 12},
                                          {{TeaType::None, TeaItemType::Scone}, 0}};
  for (const auto& [cup, cost] : costs) EXPECT_EQ(place->SpecialCommandConsumeStamina(cup), cost);

  // The rest comes first because the test needs a Trifle in store to select.
  With({0, 0}, [&] { return place->ExecRest(); });
  FillGauge();
  place->SelectTeaItem(TeaItemType::Trifle);
  // The gauge is already full here, so it is the lack of a tea that forbids the party; adding one
  // is enough to allow it.
  EXPECT_FALSE(place->CanExecTeaparty());
  place->SelectTea(Straight);
  place->storage.commuLevelDic[Passion] = 9;
  ASSERT_TRUE(place->CanExecTeaparty());
  With({0}, [&] { return place->ExecTeaparty(); });
  EXPECT_EQ(place->GetCommuLevelDicCopy().at(Passion), 10);
  EXPECT_EQ(std::tuple(place->Stamina(), place->JunnbiGauge(), place->GetHaveTeaItem(TeaItemType::Trifle)),
            std::tuple(94, 0, 0));
}

TEST_F(TeapartyRules, LastingTeasBarTheShelfUntilTheyHaveWorked) {
  FillGauge();
  // Follows FillGauge so that it overwrites whatever the lessons did to the levels. Level 5 then
  // opens the second cup.
  SetLevels(8);
  NewChoice();
  // The second Herb is ignored rather than taken back, and Ice finds both cups taken.
  for (const TeaType tea : {Herb, Herb, Specialty, Ice}) place->SelectTea(tea);
  ASSERT_EQ(place->SelectedCups(), (TeaCups{{{Herb}, {Specialty}}}));
  place->ExecTeaparty();
  EXPECT_FALSE(place->CanSelectTea(Straight));

  const int before = place->GetCurrentParam(Happy);
  place->AddCurrentParam(ToInt(Happy), 100, ParamUpType::Episode, true);
  place->AddCurrentParam(ToInt(Happy), 100, ParamUpType::Skill, true);
  // While the tea works, the episode gain is scaled by 1.3 and the skill gain of 100 is added
  // whole.
  EXPECT_EQ(place->GetCurrentParam(Happy), before + IkuseiUtil::Scaled(100, 1.3f) + 100);
  place->SuccessedCommu(Cool);
  EXPECT_EQ(place->GetCommuLevelDicCopy().at(Cool), 10);
  for (const int left : {3, 2, 1, 0}) {
    place->BeforeStep(ComebackTimingType::OnEndTurn);
    NewChoice();
    EXPECT_EQ(place->SpecialTeaEffectTurn(), left);
    // The first cup is already empty after the first turn, yet it keeps its place in the list.
    // Specialty stays in the second until no turns are left, and then the shelf opens again.
    EXPECT_EQ(place->GetDuringTeapartyInfos(), (TeaCups{{{}, {left ? Specialty : TeaType::None}}}));
  }
  EXPECT_TRUE(place->CanSelectTea(Straight));
}

}  // namespace
}  // namespace velumen::Ikusei
