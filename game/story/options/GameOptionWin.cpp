/*
 * Keeps five sliders and a two-way choice in step with the stored preferences, the audio and
 * whoever shows the text. `Init` loads the stored values and applies them. From then on each move
 * of a slider ends in `SliderValueChange`, which reads all the sliders afresh and passes their
 * values on. `Open` notes where the sliders stand, so that cancel can return there, while confirm
 * writes the preferences. The speed slider counts from 1 but `text_speed` from 0, and the other
 * sliders hold percents where audio and callbacks take fractions.
 */
#include "game/story/options/GameOptionWin.h"

#include "engine/controls/Slider.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/core/preferences/Preferences.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<GameOptionWin> registered;

constexpr float kPercent = 100;
constexpr int kUsualTextSpeed = 2;

}  // namespace

Tween GameOptionWin::StartTextSpeed(const Ref<Label>& label, int speed_index) {
  label->SetKey("STORY_GAME_OPTION_WIN_TEXT_SPEED_DESCRIPTION");
  const auto length = static_cast<float>(label->CharacterCount());
  // The time grows with the text, so the pace stays that of the story: 20 characters at index 1
  // take 20 * 0.11 = 2.2 seconds. The count is rounded up, so the first character shows as soon as
  // it leaves 0.
  return Count(0, length, length * text_speed[speed_index],
               {label, [label](float shown) { label->SetShownCharacters(CeilToInt(shown)); }})
      .With(Ease::Linear);
}

std::string_view GameOptionWin::SpeedKey() const {
  // Stories and the house share one stored speed, and mission stories have their own. Volumes are
  // divided otherwise: there `CurrentVolumeType` puts mission stories with the house.
  return use == Use::MissionStory ? PPKeys::STORY_TEXT_SPEED : PPKeys::STORY_TEXT_SPEED_STORY;
}

std::string_view GameOptionWin::PaperKey() const {
  return use == Use::MissionStory ? PPKeys::STORY_TEXT_BG_CLEAR : PPKeys::STORY_TEXT_BG_CLEAR_STORY;
}

// `text_speed` is indexed with this unchecked, so the slider must stay within 1 to 4.
int GameOptionWin::SpeedIndex() const { return TruncateToInt(settingSlider[kTextSpeed]->Value()) - 1; }

void GameOptionWin::Init(Use where, Callback<float> text_speed_changed, Callback<float> paper_changed) {
  // Comes first, since both the preference keys and the volume profile depend on it.
  use = where;
  text_speed_change_callback = std::move(text_speed_changed);
  chat_bg_clear_callback = std::move(paper_changed);
  const Ref<AudioManager> audio = AudioManager::Instance();
  const VolumeType profile = CurrentVolumeType();
  // In the order of `Sliders`: music, voice, effects, speed, paper. `init_flag` is still set here,
  // so `SliderChange` ignores what the sliders report while only some of them are filled.
  SetSliders({audio->GetVolume_BGM(profile) * kPercent, audio->GetVolume_Voice(profile) * kPercent,
              audio->GetVolume_SE(profile) * kPercent,
              static_cast<float>(Util::LoadInt(SpeedKey(), kUsualTextSpeed)),
              Util::LoadFloat(PaperKey(), 1) * kPercent});
  init_flag = false;
  SliderValueChange();
  OnAutoSelectButton(firstAutoSelect = StoryAutoSelectSetting{Util::LoadInt(PPKeys::STORY_AUTO_SELECT, 1)});
}

void GameOptionWin::Open() {
  QxWindow::Open();
  for (int slider = 0; slider < kSliderCount; ++slider) first_values[slider] = settingSlider[slider]->Value();
}

void GameOptionWin::SetSliders(const Values& values) {
  for (int slider = 0; slider < kSliderCount; ++slider) settingSlider[slider]->SetValue(values[slider]);
}

void GameOptionWin::SliderChange(int slider) {
  if (init_flag) return;
  if (slider == kTextSpeed) {
    // Two typings at once would both set the shown characters of the same label.
    typing.Kill();
    typing = StartTextSpeed(textSpeedExample, SpeedIndex());
  }
  SliderValueChange();
  seSource = AudioManager::Instance()->PlaySe(CommonSE::tap);
}

void GameOptionWin::SliderValueChange() {
  const auto rate = [this](Sliders slider) { return settingSlider[slider]->Value() / kPercent; };
  const Ref<AudioManager> audio = AudioManager::Instance();
  // Effects come before voice here, unlike in `Sliders`.
  audio->SetVolume(rate(kMusic), rate(kEffects), rate(kVoice), CurrentVolumeType());
  for (const Sliders slider : {kMusic, kVoice, kEffects, kTextPaper})
    settingValue[slider]->SetText(Format("{0}%", settingSlider[slider]->Value()));
  settingValue[kTextSpeed]->SetText(
      LocalizedGroup("STORY_GAME_OPTION_WIN_TEXT_SPEED_TEXT_{0}", SpeedIndex()));
  text_speed_change_callback(text_speed[SpeedIndex()]);
  chat_bg_clear_callback(rate(kTextPaper));
  // Ends the tap of the move before, so that a dragged slider doesn't pile up sounds. Callers that
  // want a tap heard therefore play it after this method.
  audio->StopSe(std::exchange(seSource, {}));
}

void GameOptionWin::OnAutoSelectButton(StoryAutoSelectSetting setting) {
  currentAutoSelect = setting;
  manual->SetTab(setting == StoryAutoSelectSetting::manual);
  random->SetTab(setting == StoryAutoSelectSetting::random);
}

void GameOptionWin::OnConfirmButton() {
  Util::SaveInt(SpeedKey(), SpeedIndex() + 1);
  Util::SaveFloat(PaperKey(), settingSlider[kTextPaper]->Value() / kPercent);
  // The confirmed choice also becomes the one that a later cancel returns to. The volumes need no
  // step here, as `SliderValueChange` has already handed them to the audio.
  Util::SaveInt(PPKeys::STORY_AUTO_SELECT, static_cast<int>(firstAutoSelect = currentAutoSelect));
  Util::Save();
  Close();
}

void GameOptionWin::OnCancelButton() {
  SetSliders(first_values);
  SliderValueChange();
  OnAutoSelectButton(firstAutoSelect);
  Close();
}

void GameOptionWin::OnDefaultButton() {
  SetSliders({15, 50, 30, kUsualTextSpeed, kPercent});
  SliderValueChange();
  OnAutoSelectButton(StoryAutoSelectSetting::random);
  seSource = AudioManager::Instance()->PlaySe(CommonSE::tap);
}

}  // namespace velumen
