/*
 * Checks which lines a training run speaks and how its music and voices give way to one another.
 * The tests of lines draw from a seeded or scripted `Dice`, so each run repeats; the sound test
 * plays real frames and asks `AudioManager` for the current track.
 */
#include <set>

#include "game/resources/sound/AudioManager.h"
#include "game/testing/GameFixture.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {
namespace {

using namespace IkuseiSoundManager;
constexpr CharaId kChara{12};

TEST(TrainingVoices, TheLineAtTheStartOfATurnFitsStaminaAndCondition) {
  using enum ConditionType;
  const std::tuple<int, ConditionType, bool, std::set<std::string>> cases[] = {
      {29, Good, false, {"iku_common_1", "iku_common_2", "stamina_1"}},
      {30, Good, true, {"stamina_2", "iku_feel_2"}},
      {79, Cold, true, {"stamina_2", "iku_feel_4"}},
      {80, Injury, true, {"iku_feel_5"}},
      {80, Normal, true, {"stamina_3", "iku_feel_1"}},
  };
  Dice dice;
  dice.Seed(1);
  for (const auto& [stamina, condition, adult, lines] : cases) {
    std::set<std::string> heard;
    // The sets must match exactly, so sixty draws have to bring up each expected line and no
    // other. The literal's size counts its closing zero: 10 - 1 = 9 characters of prefix are cut
    // off.
    for (int turn = 0; turn < 60; ++turn)
      heard.insert(GetTurnStartSerif(RandomManager(dice), kChara, condition, stamina, adult)
                       .substr(sizeof "voice_12_" - 1));
    EXPECT_EQ(heard, lines) << stamina;
  }
}

TEST(TrainingVoices, OnlyAGreatSuccessDrawsNoLine) {
  Dice dice;
  dice.Script({2, 0, 1});
  const auto line = [&](CommuResultType result) {
    return GetCommuResultSerif(RandomManager(dice), result, kChara);
  };
  EXPECT_EQ(line(CommuResultType::GreatSuccess), "voice_12_commu_big_success_1");
  EXPECT_EQ(line(CommuResultType::Failed), "voice_12_commu_failure_3");
  EXPECT_EQ(line(CommuResultType::Success), "voice_12_commu_success_1");
  EXPECT_EQ(line(CommuResultType::None), "");
  EXPECT_EQ(dice.ScriptLeft(), 0u);
}

using TrainingSounds = GameFixture;

TEST_F(TrainingSounds, TheRunsMusicComesBackAfterASkippedEpisodeAndOneVoiceSpeaks) {
  LogIn();
  const Ref<AudioManager> audio = AudioManager::Instance();
  const auto comes = [&](const char* track) {
    return PlayUntil([&] { return audio->playBGMName == track; });
  };
  PlayScenarioBGM(CommonBGM::central);
  ASSERT_TRUE(comes("central_bgm"));
  // The episode's track must not replace the one that `PlayLastScenarioBGM` returns to.
  PlayCommandInBackground(MusicCommandType::BGMPlay{"result_bgm", 5});
  ASSERT_TRUE(comes("result_bgm"));
  PlayFrames(2);
  EXPECT_FALSE(audio->IsBgmFading());
  PlayLastScenarioBGM();
  ASSERT_TRUE(comes("central_bgm"));

  Sound first;
  PlayVoice(GetInterruptionSerif(CharaId{1}), {this, [&](Sound voice) { first = voice; }});
  ASSERT_TRUE(PlayUntil([&] { return first.IsPlaying(); }));
  PlayVoice(GetStaminaSerif(CharaId{1}, 50));
  // No frame runs after the second `PlayVoice`, so the first voice must end within that call.
  EXPECT_TRUE(first.IsOver());
}

}  // namespace
}  // namespace velumen::Ikusei
