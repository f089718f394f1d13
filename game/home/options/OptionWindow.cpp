/*
 * Fills the controls from the audio manager, the preferences and the player's record, and writes
 * them back through `SetValue` when the window closes, is destroyed or is paused. `editing` guards
 * both ways: while `Init` sets the controls it is false, so their change handlers do nothing, and
 * `SetValue` clears it so that one round of edits is stored once. The device's part is stored
 * first, then the server's part is sent and the notifications are set anew.
 */
#include "game/home/options/OptionWindow.h"

#include <algorithm>

#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/core/endpoints/FriendEndpoints.h"
#include "game/core/endpoints/ProfileChange.h"
#include "game/core/notifications/FirebaseManager.h"
#include "game/core/notifications/LocalNotificationManager.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/preferences/TextSpeed.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/options/GameOptionWin.h"

namespace velumen {
namespace {

const Registered<OptionWindow> registered;

constexpr float kPercent = 100;
constexpr int kUsualTextSpeed = 1;
constexpr int kLastVoiceChoice = 2;
constexpr Rarity kLockRarities[] = {Rarity::ssr, Rarity::sr};
// `Init` and `StoreOnDevice` pair these with the `storedSwitch` links by index, so both must keep
// the same order.
constexpr PPKeys::Key kStoredSwitches[] = {PPKeys::TP_RECOVERY_NOTIFICATION, PPKeys::MP_RECOVERY_NOTIFICATION,
                                           PPKeys::EVENT_NOTIFICATION, PPKeys::OTHER_NOTIFICATION,
                                           PPKeys::RECOMMEND_SPOT};

}  // namespace

void OptionWindow::Init() {
  const Ref<AudioManager> audio = AudioManager::Instance();
  settingSlider[kMusic]->SetValue(audio->GetVolume_BGM(VolumeType::General) * kPercent);
  settingSlider[kVoice]->SetValue(audio->GetVolume_Voice(VolumeType::General) * kPercent);
  settingSlider[kEffects]->SetValue(audio->GetVolume_SE(VolumeType::General) * kPercent);
  // The slider stands one above the stored speed: a stored 1 shows as 2. Whatever reads the slider
  // takes the 1 off again.
  settingSlider[kTextSpeed]->SetValue(static_cast<float>(TextSpeed::Load(kUsualTextSpeed) + 1));
  settingSlider[kTextPaper]->SetValue(Util::LoadFloat(PPKeys::STORY_TEXT_BG_CLEAR, 1) * kPercent);
  // Called directly, because `ChanegeValueText` returns early until `editing` is set.
  for (int slider = kMusic; slider <= kTextPaper; ++slider) ShowValue(slider);

  for (std::size_t i = 0; i < std::size(kStoredSwitches); ++i) {
    storedSwitch.at(i)->SetOn(Util::LoadInt(kStoredSwitches[i], 1) == 1);
  }
  // A stored value outside the three choices is pulled to the nearest one: 7 becomes 2.
  storyVoice->Choose(std::clamp(Util::LoadInt(PPKeys::StoryVoiceData), 0, kLastVoiceChoice));
  energySave->SetOn(Util::LoadInt(PPKeys::ENERGY_SAVE_MODE) == 1);
  // Stored the other way round: 0 means that the effect is on. `ApplyAtOnce` negates it in the
  // same way.
  homeEffect->SetOn(Util::LoadInt(PPKeys::HOME_EFFECT) == 0);

  const PlayerMainInfo& player = DataManager::main_info();
  hideId->SetOn(!player.is_searchable_id);
  hideNickname->SetOn(!player.is_searchable_nickname);
  autoLock->SetOn(player.card_auto_lock);
  lockOnlyFirst->SetOn(player.card_auto_lock_new);
  // The positions follow `kLockRarities`, which turns the choice back into a rarity. Anything but
  // ssr selects the second, sr.
  lockRarity->Choose(player.card_auto_lock_rarity == Rarity::ssr ? 0 : 1);
  editing = true;
}

// Not only when it is destroyed, half a second later: a window opened meanwhile would show the old values,
// and store those again.
void OptionWindow::InnerClose() {
  SetValue();
  HomeGameWindow::InnerClose();
}

void OptionWindow::OnPause(bool paused) {
  if (!paused || !editing) return;
  SetValue();
  // `SetValue` has cleared the flag, but the window stays open, and later changes must still act
  // and be stored.
  editing = true;
}

void OptionWindow::ChanegeValueText(int slider) {
  if (!editing) return;
  const Ref<AudioManager> audio = AudioManager::Instance();
  const auto rate = [this](Sliders of) { return settingSlider[of]->Value() / kPercent; };
  audio->SetVolume(rate(kMusic), rate(kEffects), rate(kVoice), VolumeType::General);
  ShowValue(slider);
  // A drag can report many values in a row; stopping the last sound keeps the taps from piling up.
  seSource.Stop();
  seSource = audio->PlaySe(CommonSE::tap);
}

void OptionWindow::ShowValue(int slider) {
  const int value = TruncateToInt(settingSlider.at(slider)->Value());
  if (slider != kTextSpeed) return settingValue.at(slider)->SetText(Format("{0}%", value));
  settingValue[kTextSpeed]->SetText(LocalizedGroup("STORY_GAME_OPTION_WIN_TEXT_SPEED_TEXT_{0}", value - 1));
  TypeExample();
}

void OptionWindow::TypeExample() {
  typing.Kill();
  typing = GameOptionWin::StartTextSpeed(textSpeedExampleText,
                                         TruncateToInt(settingSlider[kTextSpeed]->Value()) - 1);
}

void OptionWindow::OnDefaultButton() {
  // Only the three volumes go back. Text speed and text paper keep what the player chose.
  for (const Sliders slider : {kMusic, kVoice, kEffects})
    settingSlider[slider]->SetValue(static_cast<float>(Util::DefaultValueSoundSetting[slider]));
}

void OptionWindow::ApplyAtOnce() {
  if (!editing) return;
  Util::SetFrameRate(energySave->IsOn());
  Util::SaveInt(PPKeys::ENERGY_SAVE_MODE, energySave->IsOn());
  Util::SaveInt(PPKeys::HOME_EFFECT, !homeEffect->IsOn());
  Util::Save();
}

void OptionWindow::SetValue() {
  // Closing is followed by destruction, so this is reached twice; only the first call after
  // editing finds the flag set and stores.
  if (!std::exchange(editing, false)) return;
  StoreOnDevice();
  // When the engine is shutting down, the device's part is kept but no request is started.
  if (!Engine::IsRunning()) return;
  SendToServer();
  FirebaseManager::SetNotification();
  LocalNotificationManager::Instance()->SetTPMPNotification();
  LocalNotificationManager::Instance()->SetExploreNotification();
}

void OptionWindow::StoreOnDevice() const {
  TextSpeed::Save(TruncateToInt(settingSlider[kTextSpeed]->Value()) - 1);
  Util::SaveFloat(PPKeys::STORY_TEXT_BG_CLEAR, settingSlider[kTextPaper]->Value() / kPercent);
  for (std::size_t i = 0; i < std::size(kStoredSwitches); ++i)
    Util::SaveInt(kStoredSwitches[i], storedSwitch[i]->IsOn());
  Util::SaveInt(PPKeys::StoryVoiceData, storyVoice->Chosen());
  Util::Save();
}

// All of this outlives the window. The player's record takes a value only once the server has it.
void OptionWindow::SendToServer() const {
  // The choices are copied now, since this may run from a server answer, when the window and its
  // toggles are gone.
  const auto send_lock = [lock = autoLock->IsOn(), only_first = lockOnlyFirst->IsOn(),
                          rarity = kLockRarities[lockRarity->Chosen()]] {
    // Made before the three fields are set and sent after them; keep this order if the change is
    // to know the earlier values.
    const ProfileChange change;
    PlayerMainInfo& player = DataManager::main_info();
    player.card_auto_lock = lock;
    player.card_auto_lock_new = only_first;
    player.card_auto_lock_rarity = rarity;
    change.Send();
  };
  const bool by_id = !hideId->IsOn();
  const bool by_nickname = !hideNickname->IsOn();
  const PlayerMainInfo& player = DataManager::main_info();
  // With the search settings unchanged, the lock settings go out directly. Otherwise they wait for
  // the first request to succeed, so a refusal there holds back both.
  if (by_id == player.is_searchable_id && by_nickname == player.is_searchable_nickname) return send_lock();
  // The callback belongs to `ApiManager` and not to this window, which may be destroyed before the
  // answer comes.
  Post(FollowUpdateApi({}, {}, by_id, by_nickname), {ApiManager::Instance(), [=] {
                                                       DataManager::main_info().is_searchable_id = by_id;
                                                       DataManager::main_info().is_searchable_nickname =
                                                           by_nickname;
                                                       send_lock();
                                                     }});
}

}  // namespace velumen
