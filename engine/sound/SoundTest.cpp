/*
 * Checks sounds on the engine's clock without a device, then the decoder by its count of samples,
 * and last the device by what OpenAL's wave driver writes to a file. Most tones come from Beep, so
 * their lengths, silences and peaks are known beforehand.
 */
#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <thread>

#include "engine/base/Root.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundDecoder.h"
#include "engine/sound/testing/Beep.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

using SoundTest = EngineFixture;

Sound Start(ClipRef clip, Sound::Repeat repeat = Sound::Repeat::Once) {
  const Sound sound(SoundGroup::Effects);
  sound.Play(std::move(clip), repeat);
  return sound;
}

std::size_t CountSamples(BytesView file) {
  SoundDecoder decoder(file);
  SoundDecoder::Samples samples;
  while (decoder.Read(samples)) {}
  return samples.size() / SoundDecoder::kChannels;
}

TEST_F(SoundTest, LastsItsLengthWhateverTheTimeScaleAndNotWhilePaused) {
  engine.time.scale = 2;
  const ClipRef clip = OpenClip("beep", Beep(1));
  const Sound once = Start(clip), paused = Start(clip), loop = Start(clip, Sound::Repeat::Loop);
  paused.SetPaused(true);
  PlayFrames(59);
  EXPECT_TRUE(once.IsPlaying());
  paused.SetPaused(false);
  PlayFrames(31);
  EXPECT_TRUE(once.IsOver());
  EXPECT_TRUE(paused.IsPlaying());
  // 59 and 31 frames at 60 a second make 1.5 s, so the loop is half a second into its second
  // round. The one that was paused has played only the last 31 frames.
  EXPECT_NEAR(loop.Position(), 0.5, 0.001);

  once.Stop();
  once.FadeOut(1);
  Sound().FadeOut(1);
  loop.FadeOut(0.5f);
  PlayFrames(30);
  EXPECT_TRUE(Service<Mixer>().Playing().empty());
}

TEST_F(SoundTest, OneStoppedWhileItsClipLoadsNeverStarts) {
  const Sound sound(SoundGroup::Voice);
  // Nothing plays yet, so this stops the sound at once, and Play then returns before it reaches
  // the mixer.
  sound.FadeOut(1);
  sound.Play(OpenClip("beep", Beep(1)));
  EXPECT_TRUE(Service<Mixer>().Playing().empty());
}

TEST_F(SoundTest, LoudnessFollowsTheClipAndNotTheVolume) {
  const Sound voice = Start(OpenClip("late", Beep(1, /*silent_until=*/0.5)));
  voice.SetVolume(0);
  Play(0.25);
  EXPECT_EQ(voice.Loudness(), 0);
  Play(0.5);
  EXPECT_GT(voice.Loudness(), 0.2f);
  Play(0.5);
  EXPECT_EQ(voice.Loudness(), 0);
}

TEST_F(SoundTest, OpusIsDecodedToTheSampleSoThatLoopsHaveNoSeam) {
  const Bytes file = ReadFileNow(FromRoot("sample/sounds/effects/tap_se.ogg")).value();
  // The last page says how many samples there are, with those that the head says to skip.
  std::int64_t last = 0;
  std::uint16_t skipped = 0;
  // An Ogg page holds its 8-byte position after 6 bytes of head, and OpusHead its 2-byte count to
  // skip after 10. Both are little-endian and count at 48000 a second, the decoder's own rate, so
  // they compare directly with its pairs.
  std::memcpy(&last, &file[file.rfind("OggS") + 6], sizeof last);
  std::memcpy(&skipped, &file[file.find("OpusHead") + 10], sizeof skipped);
  EXPECT_EQ(CountSamples(file), last - skipped);
}

TEST_F(SoundTest, DamagedFilesAreRefusedOrEndEarly) {
  for (const char* nonsense :
       {"", "OggS", "RIFF\1\1\1\1WAVEfmt ", "ffconcat version 1.0\nfile /etc/passwd\n"}) {
    EXPECT_FALSE(OpenClip("nonsense", nonsense)) << nonsense;
  }
  const Bytes whole = ReadFileNow(FromRoot("sample/sounds/effects/enter_se.ogg")).value();
  const std::size_t all = CountSamples(whole);
  // Flips and cuts at about twenty places. A file under 20 bytes would make the step 0 and the
  // loop endless.
  for (std::size_t at = 0; at < whole.size(); at += whole.size() / 20) {
    Bytes flipped = whole;
    flipped[at] ^= 0x55;
    EXPECT_LE(CountSamples(flipped), all);
    EXPECT_LT(CountSamples(whole.substr(0, at)), all);
  }
}

// The library reads its settings once a process, so no other test may open the device.
TEST_F(SoundTest, TheDeviceHearsALoopWithoutGapsAtItsGroupsVolume) {
  const TemporaryFolder folder;
  const std::string recording = folder.Path() + "/heard.wav", settings = folder.Path() + "/alsoft.conf";
  ASSERT_TRUE(WriteFileNow(settings,
                           "drivers=wave\nsample-type=int16\ndither=false\noutput-limiter=false\n"
                           "[wave]\nfile=" +
                               recording + "\n"));
  // Set before the device opens: OpenDevice leaves a value that is already there.
  setenv("ALSOFT_CONF", settings.c_str(), 1);
  Service<Mixer>().OpenDevice();
  // The factor is 10^(-6.0206 / 20), or 0.5. No frames run in this test, so the gain stays as Add
  // works it out, and the group has to be set before the sound starts.
  Service<Mixer>().SetGroupDecibels(SoundGroup::Effects, -6.0206f);
  Start(OpenClip("beep", Beep(0.05)), Sound::Repeat::Loop);

  constexpr std::size_t kStretch = 40000;  // bytes: four times the clip, and less than is queued at a time
  Bytes heard;
  std::size_t first = Bytes::npos;
  for (int glance = 0; glance < 2000 && (first == Bytes::npos || heard.size() < first + kStretch); ++glance) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
    heard = ReadFileNow(recording).value_or("");
    first = heard.find_first_not_of('\0', 100);
  }
  ASSERT_NE(first, Bytes::npos);
  ASSERT_GE(heard.size(), first + kStretch);
  // Begins on a whole pair of 4 bytes, a little after the first sound. Each window of 1000 bytes
  // is 250 pairs, about two waves of the tone, so without a gap it holds a peak near 16000 / 2 /
  // 1.414, or 5657.
  for (std::size_t at = (first & ~3ul) + 1000; at + 1000 < first + kStretch; at += 1000) {
    std::int16_t samples[500];
    std::memcpy(samples, &heard[at], sizeof samples);
    // Half by the group; and one channel spread over two keeps its power.
    ASSERT_NEAR(*std::ranges::max_element(samples), kBeepPeak / 2 / std::sqrt(2), kBeepPeak / 20) << at;
  }
}

}  // namespace
}  // namespace velumen
