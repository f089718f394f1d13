/*
 * Opens the settings window in a logged-in game and checks when a choice takes effect: at once,
 * when the window goes, or when the program closes. The results are read from the audio manager,
 * the preferences, the player's record and the requests that the server received.
 */
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/device/Device.h"
#include "engine/sound/Mixer.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/home/Features.h"
#include "game/resources/sound/AudioManager.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::Contains;
using testing::Not;

struct OptionWindowTest : GameFixture {
  OptionWindowTest() {
    LogIn();
    game.SkipFirstVisits();
    Open();
  }

  void Open() {
    window = OpenHomeWindow("OptionWindow", scene);
    Play(0.3);
  }
  /// Also those that are scrolled out of sight.
  static void Flip(std::string_view name) { player::Find(name)->Find<Toggle>()->OnPointerClick({}); }
  void Close() {
    player::Tap("closeButton");
    Play(1);
  }
  std::size_t Sent(const char* path) const { return server.Requests(path).size(); }

  Ref<HomeGameWindow> window;
  // A reference, so it follows the record as answers come in; the cases copy the values they
  // compare with beforehand.
  PlayerMainInfo& me = DataManager::main_info();
};

TEST_F(OptionWindowTest, VolumesAndEnergySavingActAtOnceAndTheTapSoundNeverStacks) {
  // Opening the window sets every slider, and none of that may sound like a tap.
  EXPECT_THAT(Service<Mixer>().Playing(), Not(Contains("tap_se")));
  player::Drag("settingSlider0", {400, 0});
  EXPECT_EQ(AudioManager::Instance()->GetVolume_BGM(VolumeType::General), 1);
  EXPECT_LE(std::ranges::count(Service<Mixer>().Playing(), "tap_se"), 1);
  player::Drag("settingSlider3", {400, 0});
  player::Tap("defaultButton");
  EXPECT_EQ(AudioManager::Instance()->GetVolume_BGM(VolumeType::General), 0.15f);
  // The text speed stays at the 4 it was dragged to, as the default button resets volumes only.
  EXPECT_EQ(player::Find("settingSlider3")->Find<Slider>()->Value(), 4);

  Flip("energySave");
  Flip("homeEffect");
  EXPECT_EQ(Service<Device>().frame_rate, 30);
  EXPECT_EQ(Util::LoadInt(PPKeys::HOME_EFFECT), 1);
}

TEST_F(OptionWindowTest, AWindowOpenedAtOnceAgainShowsWhatTheLastOneChoseAndNothingIsSent) {
  Flip("storedSwitch1");
  Flip("withoutVoice");
  window->Close();
  Open();
  // With the 0.3 seconds in `Open` this makes 0.6, past the half second after which the first
  // window is destroyed. Its `OnDestroy` thus runs while the second one is open and must not store
  // again.
  Play(0.3);
  Close();
  EXPECT_EQ(Util::LoadInt(PPKeys::MP_RECOVERY_NOTIFICATION, 1), 0);
  EXPECT_EQ(Util::LoadInt(PPKeys::StoryVoiceData), 2);
  // Neither search nor lock was touched, so there is nothing to send.
  EXPECT_EQ(Sent("game/followUpdate") + Sent("game/profileUpdate"), 0u);
}

TEST_F(OptionWindowTest, TheServerKeepsSearchAndLockAlsoWhenTheWindowGoesWithItsScene) {
  const auto wanted = std::pair(!me.is_searchable_id, !me.card_auto_lock);
  Flip("hideId");
  Flip("autoLock");
  // Destroyed without being closed, so that the values can only be stored by way of `OnDestroy`.
  window->Node().Destroy();
  Play(1);
  ASSERT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  EXPECT_EQ(std::pair(me.is_searchable_id, me.card_auto_lock), wanted);
}

TEST_F(OptionWindowTest, AProgramThatIsClosedAtOnceHasSentThem) {
  const auto wanted = std::pair(!me.is_searchable_nickname, !me.card_auto_lock_new);
  Flip("hideNickname");
  Flip("lockOnlyFirst");
  CloseProgram();
  EXPECT_EQ(std::pair(me.is_searchable_nickname, me.card_auto_lock_new), wanted);
}

TEST_F(OptionWindowTest, WhatTheServerRefusesKeepsItsOldValue) {
  const auto before = std::pair(me.is_searchable_id, me.card_auto_lock);
  server.Fail({.how = Failure::Status, .path = "game/followUpdate", .code = 10001});
  Flip("hideId");
  Flip("autoLock");
  Close();
  EXPECT_EQ(DialogCount(), 1);
  EXPECT_EQ(std::pair(me.is_searchable_id, me.card_auto_lock), before);
  // The lock settings are sent only after the search update succeeds, so its refusal means that
  // this request is never made.
  EXPECT_EQ(Sent("game/profileUpdate"), 0u);
  TakeErrors();
}

}  // namespace
}  // namespace velumen
