#pragma once

#include <array>

#include "engine/sound/Sound.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class QxTabButton;
class Slider;

/// Who answers a story's questions while it plays by itself.
enum class StoryAutoSelectSetting : int { manual, random };

/// Volumes, text speed and the text box's paper, for stories and the wizards' house. Its owner keeps it:
/// `Init` once, then `Open`. All is heard and seen at once; cancel takes it back.
class GameOptionWin : public QxWindow {
 public:
  /// Seconds a character, for the speeds 1 to 4.
  static constexpr float text_speed[] = {0.2f, 0.11f, 0.01f, 0};
  /// Types the sample text into the label. `speed_index` counts from 0.
  static Tween StartTextSpeed(const Ref<Label>& label, int speed_index);

  enum class Use { Story, MissionStory, House };
  /// The callbacks get seconds a character and the paper's alpha, for the first time inside this call.
  void Init(Use use, Callback<float> text_speed_changed, Callback<float> paper_changed);
  void Open();

 private:
  enum Sliders { kMusic, kVoice, kEffects, kTextSpeed, kTextPaper, kSliderCount };
  using Values = std::array<float, kSliderCount>;

  void SliderChange(int slider);
  void SliderValueChange();
  void SetSliders(const Values& values);
  void OnAutoSelectButton(StoryAutoSelectSetting setting);
  void OnConfirmButton();
  void OnCancelButton();
  void OnDefaultButton();
  int SpeedIndex() const;
  std::string_view SpeedKey() const;
  std::string_view PaperKey() const;
  VolumeType CurrentVolumeType() const { return use == Use::Story ? VolumeType::Story : VolumeType::General; }

  Links<Slider> settingSlider{this, "settingSlider"};
  Links<Label> settingValue{this, "settingValue"};
  Link<Label> textSpeedExample{this, "textSpeedExample"};
  Link<QxTabButton> manual{this, "manual"}, random{this, "random"};
  Operation slider_change{this, "SliderChange", &GameOptionWin::SliderChange};
  Operation auto_select{this, "OnAutoSelectButton", &GameOptionWin::OnAutoSelectButton};
  Operation confirm{this, "OnConfirmButton", &GameOptionWin::OnConfirmButton};
  Operation cancel{this, "OnCancelButton", &GameOptionWin::OnCancelButton};
  Operation reset{this, "OnDefaultButton", &GameOptionWin::OnDefaultButton};

  Use use = Use::House;
  bool init_flag = true;  // nothing is applied or heard before the stored values are on the sliders
  Callback<float> text_speed_change_callback, chat_bg_clear_callback;
  Values first_values{};
  StoryAutoSelectSetting firstAutoSelect{}, currentAutoSelect{};
  Tween typing;
  Sound seSource;
};

}  // namespace velumen
