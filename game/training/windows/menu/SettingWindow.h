#pragma once

#include <functional>

#include "engine/time/Routine.h"
#include "game/training/model/Definitions.h"
#include "game/training/model/RunSettings.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Label;
class QxTabButton;
class Slider;
class Toggle;
}  // namespace velumen

namespace velumen::Ikusei {

/// Sound and text, auto play, skipping and Disasters. It edits copies; volumes and the opacity of the message
/// window can be tried at once. Storing is its owner's work, and so is closing.
class SettingWindow : public QxWindow {
 public:
  enum class TabType { System = 1, Auto, Skip, Disaster };

  struct Handlers {
    Callback<const SettingInfo&, const IkuseiSettingInfo&> onFixed;
    Callback<> onCancel;
    std::function<ParamType()> getLowestParamType;
    Callback<float> onChangeTransparency;
  };

  /// `onCurtain`: for a tap beside the window, which puts nothing back.
  void Initialize(Handlers handlers, Callback<> onCurtain);
  void Show(const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo, TabType tab);

 private:
  void BindSystemTab();
  void BindSwitches();
  void SelectTab(TabType tab);
  void ShowSystem();
  void ShowSwitches();
  void SelectImportance(int param);
  void SelectLowest();
  void ResetSystem();
  void ResetAuto();
  void ShowSkipHelp();
  void Fix() { handlers.onFixed(changedInfo, ikuseiInfo); }
  /// What could be tried at once is as it was when the window opened.
  void Cancel();
  void OnClickCurtain() { onCurtain(); }

  Links<QxTabButton> tabs{this, "tab"};
  Links<Object> panels{this, "panel"};
  Links<Slider> soundSettingSlider{this, "soundSettingSlider"};  // music, voice, effects
  Links<Label> soundSettingText{this, "soundSettingText"};
  Link<Slider> textSpeedSlider{this, "textSpeedSlider"};
  Link<Label> textSpeedText{this, "textSpeedText"};
  Link<Label> textSpeedDescText{this, "textSpeedDescText"};
  Link<Slider> transparencySlider{this, "transparencySlider"};
  Link<Label> transparencyText{this, "transparencyText"};
  Link<Toggle> scenarioAutoButton{this, "scenarioAutoButton"};
  Link<Toggle> ikuseiAutoButton{this, "ikuseiAutoButton"};
  Link<Toggle> partResultAutoButton{this, "partResultAutoButton"};
  Link<Toggle> selectionStopButton{this, "selectionStopButton"};
  Link<Toggle> selectionNonStopButton{this, "selectionNonStopButton"};
  Links<Toggle> importanceButtons{this, "importanceButton"};  // by `ParamType`; the first is all five
  Link<Slider> restSlider{this, "restSlider"};
  Link<Label> restDescText{this, "restDescText"};
  Links<Toggle> skipButtons{this, "skipButton"};  // four kinds of episode, three ranks of Disaster
  Operation select_tab{this, "SelectTab", &SettingWindow::SelectTab};
  Operation reset_system{this, "ResetSystem", &SettingWindow::ResetSystem};
  Operation reset_auto{this, "ResetAuto", &SettingWindow::ResetAuto};
  Operation skip_help{this, "SkipHelp", &SettingWindow::ShowSkipHelp};
  Operation fix{this, "Fix", &SettingWindow::Fix};
  Operation cancel{this, "Cancel", &SettingWindow::Cancel};
  Operation curtain{this, "Curtain", &SettingWindow::OnClickCurtain};

  Handlers handlers;
  Callback<> onCurtain;
  SettingInfo originalInfo, changedInfo;
  IkuseiSettingInfo ikuseiInfo;
  Tween sample;
};

}  // namespace velumen::Ikusei
