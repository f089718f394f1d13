#pragma once

#include "engine/sound/Sound.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class Label;
class Slider;
class Toggle;
class ToggleGroup;

/// The settings of the menu. Volumes, energy saving and the home effect act at once. The rest is stored, and
/// what the server keeps is sent, when the window goes, by closing or with its scene, and when the program is
/// put aside.
class OptionWindow : public HomeGameWindow {
 public:
  void OnDestroy() override { SetValue(); }
  void OnPause(bool paused) override;

 private:
  enum Sliders { kMusic, kVoice, kEffects, kTextSpeed, kTextPaper };

  void Init() override;
  void InnerClose() override;

  void ChanegeValueText(int slider);
  void ShowValue(int slider);
  void TypeExample();
  void OnDefaultButton();
  void ApplyAtOnce();

  void SetValue();
  void StoreOnDevice() const;
  void SendToServer() const;

  Links<Slider> settingSlider{this, "settingSlider"};
  Links<Label> settingValue{this, "settingValue"};
  Link<Label> textSpeedExampleText{this, "textSpeedExampleText"};
  Links<Toggle> storedSwitch{this, "storedSwitch"};  // those that are a preference of 0 or 1 and no more
  Link<ToggleGroup> storyVoice{this, "storyVoice"};
  Link<Toggle> energySave{this, "energySave"};
  Link<Toggle> homeEffect{this, "homeEffect"};
  Link<Toggle> hideId{this, "hideId"};
  Link<Toggle> hideNickname{this, "hideNickname"};
  Link<Toggle> autoLock{this, "autoLock"};
  Link<Toggle> lockOnlyFirst{this, "lockOnlyFirst"};
  Link<ToggleGroup> lockRarity{this, "lockRarity"};

  Operation change_value{this, "ChanegeValueText", &OptionWindow::ChanegeValueText};
  Operation to_default{this, "OnDefaultButton", &OptionWindow::OnDefaultButton};
  Operation apply{this, "ApplyAtOnce", &OptionWindow::ApplyAtOnce};

  bool editing = false;  // from the end of `Init` until all is stored
  Sound seSource;
  Tween typing;
};

}  // namespace velumen
