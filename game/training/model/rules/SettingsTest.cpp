/*
 * Tests a run together with the services around it: stored settings, skipping of episodes,
 * tutorial tips, figures and disasters. RunServices starts a run for each test, and a second one
 * where settings have to outlast the first. RunDisasters takes up an open run instead and plays it
 * on until the server's answers arrive, since these come later than the calls.
 */
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/testing/PlayerFixture.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/OpenRunFixture.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen::Ikusei {
namespace {

class RunServices : public PlayerFixture {
 protected:
  // Makes two members public for the tests, which set them directly instead of playing an episode.
  struct Reader : IkuseiDataManager {
    using IkuseiDataManager::currentEpisodeType, IkuseiDataManager::hasReadCurrentEpi;
  };

  RunPointer NewRun() {
    return StartRun(SampleStart(SpecialCommandId::MagicalHouseGarden), dice, std::make_unique<Reader>());
  }

  // Declared before run, whose initializer calls NewRun and hands the dice on; members are built
  // in the order of their declaration.
  Dice dice;
  const RunPointer run = NewRun();
};

TEST_F(RunServices, SettingsAreThereInTheNextRun) {
  run->SetSetting(
      {.bgmValue = 53, .voiceValue = 59, .seValue = 100, .textSpeedValue = 0, .transparencyValue = 0.25});
  run->SetIkuseiSetting({.isImportanceHappy = true, .isImportanceCool = true, .restPercentIdx = 3});
  run->SetAuto(true);

  // A new run has to read the settings back from where the first one saved them.
  const RunPointer next = NewRun();
  const SettingInfo& setting = next->GetSetting();
  EXPECT_EQ((Ints{setting.bgmValue, setting.voiceValue, setting.seValue, setting.textSpeedValue}),
            (Ints{53, 59, 100, 0}));
  EXPECT_EQ(setting.transparencyValue, 0.25);
  // Both Happy and Cool were set; Happy is asked first.
  EXPECT_EQ(next->AutoSelectParmaType(), ParamType::Happy);
  EXPECT_EQ(next->AutoRestProb(), 80);
  EXPECT_EQ(Util::LoadInt(PPKeys::IKUSEI_AUTO), 1);
}

TEST_F(RunServices, OnlyReadEpisodesOfTheChosenKindsAreSkipped) {
  using enum EpisodeType;
  const std::pair<EpisodeType, IkuseiSettingInfo> kinds[] = {{CharaSub, {.isSkipCharaScenario = true}},
                                                             {Card, {.isSkipCardScenario = true}},
                                                             {SpotMain, {.isSkipMainEpiScenario = true}},
                                                             {SpotSub, {.isSkipSubEpiScenario = true}}};
  auto& reader = static_cast<Reader&>(*run);
  run->InEpisode = true;
  for (const auto& [chosen, setting] : kinds) {
    run->SetIkuseiSetting(setting);
    // CharaMain has no case of its own in IsSkipCurrentEpisode and falls to the default, so none
    // of the four settings may skip it.
    for (const EpisodeType type : {CharaMain, CharaSub, Card, SpotMain, SpotSub}) {
      reader.currentEpisodeType = type;
      // Skipping needs both flags: each type is tried with both on, then with each of the two off
      // in turn.
      for (const auto& [skips, has_read] : {std::pair(true, true), {true, false}, {false, true}}) {
        run->IsSkip = skips;
        reader.hasReadCurrentEpi = has_read;
        EXPECT_EQ(run->IsTextAuto(), skips && has_read && type == chosen) << ToInt(type);
      }
    }
  }
}

TEST_F(RunServices, TipsComeOneAfterAnother) {
  using enum Util::HelpType;
  EXPECT_FALSE(run->CanShowKobetsuTutorialCommuTips());
  run->CompleteShowKobetsuTutorialHappeningTips();
  EXPECT_FALSE(run->CanShowKobetsuTutorialCommuTips()) << "not in the same turn";
  run->SetTurnNo(5);
  EXPECT_TRUE(run->CanShowKobetsuTutorialCommuTips());
  run->CompleteShowKobetsuTutorialCommuTips();
  EXPECT_EQ(run->CanShowNotYetTips(), (std::vector{IkuseiSkill, IkuseiCondition, IkuseiSee}));
  run->CompleteShowKobetsuTutorialSkillTips();
  EXPECT_FALSE(run->CanShowKobetsuTutorialConditionTips());
  run->PlusTurn();
  EXPECT_TRUE(run->CanShowKobetsuTutorialConditionTips());
  EXPECT_FALSE(run->CanShowKobetsuTutorialSeeTips());
  run->CompleteShowKobetsuTutorialConditionTips();
  // Unlike the tips for Commu and Condition, these need no new turn after the ones before them.
  EXPECT_TRUE(run->CanShowKobetsuTutorialSeeTips());

  // In part 2 neither tip is offered, though See was due a moment ago; going back to part 1 brings
  // the tips back.
  run->SetDebugStartPartNo(2);
  EXPECT_FALSE(run->CanShowKobetsuTutorialSeeTips() || run->CanShowKobetsuTutorialTurnResultTips());
  run->SetDebugStartPartNo(1);
  run->CompleteNotYetShowTips();
  EXPECT_TRUE(run->CanShowNotYetTips().empty());
  EXPECT_TRUE(run->CanShowKobetsuTutorialTurnResultTips());
  TutorialUtil::EndKobetsuTutorial(KobetsuType::Ikusei);
  EXPECT_FALSE(run->CanShowKobetsuTutorialTurnResultTips());
}

TEST_F(RunServices, TheSampleWorldHasPosesAndFiguresForARun) {
  EXPECT_NE(run->GetMainCharaMotionInfo().motion, "");
  EXPECT_NE(run->GetResultCutInMotion(CommuResultType::Failed).expression, "");
  EXPECT_THAT(run->GetAllLive2dFileName(),
              testing::AllOf(testing::SizeIs(6), testing::Each(testing::Ne(""))));
}

using RunDisasters = OpenRunFixture;

TEST_F(RunDisasters, OneIsMetByItsTokenOnceAndWhileNoOtherIsAbout) {
  const RunPointer run = TakeUp();
  run->SetIkuseiSetting({.isSkipDisasterRank2 = true});
  DataManager::event_info_list().list.front().event_spots = {run->GetResinId()};
  // The last number is the turn at which the token counts: one disaster for turn 2, the next for
  // turn 3.
  DataManager::user_training_data().disasterPool.list = {{"moth", run->CurrentPartID(), 2},
                                                         {"next", run->CurrentPartID(), 3}};
  DataManager::mission_select_info().StopYakusai();
  EXPECT_TRUE(run->IsShowDisasterCancelSetting());

  std::optional<int> rank;
  const Callback<const MissionSelectInfo::YakusaiInfo&> met(
      this, [&](const MissionSelectInfo::YakusaiInfo& disaster) { rank = disaster.rank; });
  EXPECT_FALSE(run->CheckDisasterAppear());
  run->CallDisasterAPI(met);
  // The failed call has already answered with rank 0. The exchange empties rank, so that the wait
  // below ends at the second answer and not at this one.
  EXPECT_EQ(std::exchange(rank, {}), 0);
  EXPECT_THAT(TakeErrors(), testing::HasSubstr("token not found"));

  run->PlusTurn();
  ASSERT_TRUE(run->CheckDisasterAppear());
  run->CallDisasterAPI(met);
  ASSERT_TRUE(PlayUntil([&] { return rank.has_value(); }));
  EXPECT_EQ(server.Requests("game/eventHitDisaster").size(), 1u);
  EXPECT_TRUE(run->CheckDisasterStopByRank(*rank));
  EXPECT_FALSE(run->IsShowDisasterCancelSetting());
  run->PlusTurn();
  // Turn 3 has a token of its own, but the first disaster is still about.
  EXPECT_FALSE(run->CheckDisasterAppear());

  run->CallDisasterStopAPI({});
  ASSERT_TRUE(PlayUntil([&] { return run->CheckDisasterAppear(); }));
  // Back on turn 2 nothing appears, because its token has been spent.
  run->SetTurnNo(2);
  EXPECT_FALSE(run->CheckDisasterAppear());
}

}  // namespace
}  // namespace velumen::Ikusei
