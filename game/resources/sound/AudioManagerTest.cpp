/*
 * Checks the audio manager through the mixer, which tells what is playing and how loud each group
 * is, while `Play` moves time on by hand. The three half-second beeps lie on the test's server and
 * have to be fetched before they can sound, and several tests act within that gap. Callbacks add
 * to `calls`, so a test can prove that one came and also that another did not.
 */
#include "engine/sound/Mixer.h"
#include "engine/sound/testing/Beep.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/resources/sound/AudioManager.h"
#include "game/resources/testing/ContentFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class AudioManagerTest : public ContentFixture {
 protected:
  AudioManagerTest() {
    for (const char* name : {"waltz", "march", "hello"}) {
      ServeBundle(name, BundleWriter().Add(name, AssetKind::Sound, Beep(0.5)).Finish());
    }
  }
  static std::vector<std::string> Playing() { return Service<Mixer>().Playing(); }
  static float Decibels(SoundGroup group) { return Service<Mixer>().GroupDecibels(group); }

  Ref<AudioManager> audio = AudioManager::Instance();
  int calls = 0;
  // Serves as it is for a `Callback<>`, and wrapped as `{this, count}` where a `Callback<Sound>`
  // is wanted.
  const Callback<> count{this, [this] { ++calls; }};
};

// Below the reference point the values follow 20 * log10(2 * rate), so 0.15 gives -10.4576, and 0
// gives the floor of -80. Above it they rise evenly to 0 at rate 1: for 0.5 and reference 15 that
// is -10.4576 * 0.5 / 0.85 = -6.1515.
TEST_F(AudioManagerTest, RatesBecomeDecibelsOnEitherSideOfTheReferencePoint) {
  const std::tuple<float, int, float> cases[] = {{0, 15, -80}, {0.15f, 15, -10.4576f}, {0.5f, 15, -6.1515f},
                                                 {1, 15, 0},   {0.65f, 30, -2.2185f},  {0.25f, 50, -6.0206f},
                                                 {0.8f, 50, 0}};
  for (const auto& [rate, reference, decibels] : cases) {
    EXPECT_NEAR(AudioManager::VolumeRateToDb(rate, reference), decibels, 0.001) << rate;
  }
  // A rate of 7 gives the same as 0.5 and leaves an error behind.
  EXPECT_NEAR(AudioManager::VolumeRateToDb(7, 15), -6.1515, 0.001);
  EXPECT_NE(TakeErrors(), "");
}

TEST_F(AudioManagerTest, EachProfileKeepsItsOwnVolumes) {
  audio->SetVolume(1, 0, 0.25f, VolumeType::General);
  audio->SwitchVolume(VolumeType::Story);
  // The story profile was not set, so the defaults of 15 and 30 percent show through.
  EXPECT_NEAR(Decibels(SoundGroup::Music), -10.4576, 0.001);
  EXPECT_NEAR(Decibels(SoundGroup::Effects), -4.437, 0.001);
  audio->SwitchVolume(VolumeType::General);
  EXPECT_EQ(Decibels(SoundGroup::Effects), -80);
  EXPECT_EQ(audio->GetVolume_Voice(VolumeType::General), 0.25f);
}

TEST_F(AudioManagerTest, TracksCrossFadeAndOneThatPlaysOrIsMissingChangesNothing) {
  audio->PlayBgm("waltz", {this, count});
  Play(1);
  audio->PlayBgm("waltz", {this, count});
  audio->PlayBgm("no_such_music", {this, count});
  Play(1);
  EXPECT_THAT(Playing(), ElementsAre("waltz"));
  EXPECT_EQ(calls, 1);

  audio->PlayBgm("march");
  // Less than the usual fade of 0.7 s, so both tracks are still heard.
  Play(0.3);
  EXPECT_THAT(Playing(), ElementsAre("waltz", "march"));
  EXPECT_TRUE(audio->IsBgmFading());
  audio->StopBgm(0.5f, count);
  Play(0.6);
  EXPECT_THAT(Playing(), IsEmpty());
  // One call from the first fade-in and one from the stop.
  EXPECT_EQ(calls, 2);
}

TEST_F(AudioManagerTest, ATrackThatArrivesLateDoesNotOvertakeANewerWish) {
  audio->PlayBgm("waltz");
  audio->PlayBgm(CommonBGM::title);
  Play(1);
  EXPECT_THAT(Playing(), ElementsAre("title_bgm"));
  audio->PlayBgm("march");
  // A stop is a newer wish too: the march must not start once its download is done.
  audio->StopBgm();
  Play(1);
  EXPECT_THAT(Playing(), IsEmpty());
}

TEST_F(AudioManagerTest, APreviewComesRoundUntilOtherMusicIsAskedFor) {
  UseSampleTables();
  const BgmId track = DataManager::bgm_table().GetIdList_HomeSetting().back();
  const std::string name = DataManager::bgm_table().GetInfo(track, true).file_name;
  audio->PlayBgmDemo(track, 2, 0.5f);
  // The preview is heard at 2.6 s, silent at 3.4 s and heard again at 3.9 s.
  Play(2.6);
  EXPECT_THAT(Playing(), ElementsAre(name));
  Play(0.8);
  EXPECT_THAT(Playing(), IsEmpty());
  Play(0.5);
  EXPECT_THAT(Playing(), ElementsAre(name));
  audio->StopBgmDemo(0.7f, {this, [this] { audio->PlayHomeBgm(); }});
  Play(5);
  EXPECT_FALSE(audio->IsPlayingDemo());
  EXPECT_THAT(Playing(), ElementsAre("home_bgm"));
}

TEST_F(AudioManagerTest, AVoiceEndsASecondAfterItsClipAndAMissingOneEndsToo) {
  engine.time.scale = 2;
  audio->PlayVoice("no_such_voice", {}, count);
  audio->PlayVoice("hello", {}, count);
  // At 1.8 only the missing clip has reported its end. The other follows by 2.2, which fits 0.5 s
  // times the scale of 2 plus one second.
  Play(1.8);
  EXPECT_EQ(calls, 1);
  Play(0.4);
  EXPECT_EQ(calls, 2);
}

TEST_F(AudioManagerTest, ALoopThatIsStoppedBeforeItsClipHasComeStaysSilent) {
  audio->StopSe(audio->PlayLoopSe("waltz", {this, count}));
  audio->PlaySe(CommonSE::none);
  audio->PlaySe(CommonSE::tap);
  // No time has passed yet, so the tap has to sound at once.
  EXPECT_THAT(Playing(), ElementsAre("tap_se"));
  Play(2);
  EXPECT_THAT(Playing(), IsEmpty());
  EXPECT_EQ(calls, 0);
}

}  // namespace
}  // namespace velumen
