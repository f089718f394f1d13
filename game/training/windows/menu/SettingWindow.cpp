/*
 * Edits two copies of the settings: `changedInfo` for the system tab, `ikuseiInfo` for auto play
 * and skipping. A control changes its copy, and ShowSystem or ShowSwitches then sets the controls
 * again from it, so the copy decides what is seen. Fix hands both copies to the owner, while
 * Cancel puts the system copy back. Initialize has to come before Show, which already calls a
 * handler through ShowSystem.
 */
#include "game/training/windows/menu/SettingWindow.h"

#include <algorithm>

#include "engine/controls/ChangedBy.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Toggle.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/touch/Finger.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/options/GameOptionWin.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen::Ikusei {
namespace {

const Registered<SettingWindow> registered;

using Flag = bool IkuseiSettingInfo::*;

// The order is that of the sliders and of Util::DefaultValueSoundSetting, which are read with the
// same index.
constexpr int SettingInfo::* kVolumes[] = {&SettingInfo::bgmValue, &SettingInfo::voiceValue,
                                           &SettingInfo::seValue};
// SelectLowest uses a ParamType as an index into this list, so its order has to follow that enum
// as well as the buttons.
constexpr Flag kImportances[] = {
    &IkuseiSettingInfo::isImportanceTotal, &IkuseiSettingInfo::isImportancePassion,
    &IkuseiSettingInfo::isImportanceHappy, &IkuseiSettingInfo::isImportanceRelax,
    &IkuseiSettingInfo::isImportanceCool,  &IkuseiSettingInfo::isImportancePride};
// In the order of the skip buttons. ResetAuto also goes by this list: a flag that is not in it is
// reset with the rest.
constexpr Flag kSkips[] = {
    &IkuseiSettingInfo::isSkipCharaScenario,   &IkuseiSettingInfo::isSkipCardScenario,
    &IkuseiSettingInfo::isSkipMainEpiScenario, &IkuseiSettingInfo::isSkipSubEpiScenario,
    &IkuseiSettingInfo::isSkipDisasterRank1,   &IkuseiSettingInfo::isSkipDisasterRank2,
    &IkuseiSettingInfo::isSkipDisasterRank3};
// Equals no index in `kImportances`, so SelectImportance switches every flag off.
constexpr int kNoImportance = -1;
constexpr int kLastStep = 3;  // of the text speed and of the threshold for resting

}  // namespace

void SettingWindow::Initialize(Handlers given, Callback<> curtain_tapped) {
  handlers = std::move(given);
  onCurtain = std::move(curtain_tapped);
  BindSystemTab();
  BindSwitches();
}

void SettingWindow::BindSystemTab() {
  const auto bind = [this](Slider& slider, std::function<void(int)> change) {
    slider.OnChanged.Replace(this, [this, change](float value, ChangedBy by) {
      // ShowSystem sets the sliders itself. Only a finger may write to the copy, or a redraw could
      // lead back into here.
      if (by != ChangedBy::Finger) return;
      change(static_cast<int>(value));
      ShowSystem();
    });
  };
  for (std::size_t i = 0; i < std::size(kVolumes); ++i)
    bind(*soundSettingSlider[i], [this, i](int percent) { changedInfo.*kVolumes[i] = percent; });
  bind(*transparencySlider, [this](int percent) { changedInfo.transparencyValue = percent / 100.0f; });
  bind(*textSpeedSlider, [this](int speed) {
    changedInfo.textSpeedValue = speed;
    // The running sample ends first, because the next one is given the same label.
    sample.Kill();
    sample = GameOptionWin::StartTextSpeed(textSpeedDescText, speed);
  });
}

void SettingWindow::BindSwitches() {
  // A radio button that is pressed again switches itself off; showing the record puts that right.
  const auto bind = [this](Toggle& toggle, std::function<void()> change) {
    toggle.OnChanged.Replace(this, [this, change] {
      change();
      ShowSwitches();
    });
  };
  bind(*scenarioAutoButton, [this] { ikuseiInfo.isSettingScenarioAuto ^= true; });
  bind(*ikuseiAutoButton, [this] {
    // Either way, automatic part results go off. Switching auto play on picks the importance of
    // the lowest parameter, and switching it off clears the choice.
    ikuseiInfo.isSettingIkuseiAuto ^= true;
    ikuseiInfo.isSettingPartResultAuto = false;
    ikuseiInfo.isSettingIkuseiAuto ? SelectLowest() : SelectImportance(kNoImportance);
  });
  bind(*partResultAutoButton, [this] {
    ikuseiInfo.isSettingPartResultAuto ^= true;
    // Touching this button leaves auto play on, whichever way it was switched. If auto play was on
    // before, the chosen importance stays; if it was off, the lowest parameter is picked.
    if (!std::exchange(ikuseiInfo.isSettingIkuseiAuto, true)) SelectLowest();
  });
  // Both radio buttons write one flag with a fixed value, so a second press changes nothing.
  bind(*selectionStopButton, [this] { ikuseiInfo.isStopSelection = true; });
  bind(*selectionNonStopButton, [this] { ikuseiInfo.isStopSelection = false; });
  for (int i = 0; i < std::ssize(kImportances); ++i)
    bind(*importanceButtons[i], [this, i] { SelectImportance(i); });
  for (int i = 0; i < std::ssize(kSkips); ++i)
    bind(*skipButtons[i], [this, i] { ikuseiInfo.*kSkips[i] ^= true; });
  // Bound apart from the other sliders because it belongs to `ikuseiInfo` and needs ShowSwitches
  // for its redraw.
  restSlider->OnChanged.Replace(this, [this](float value, ChangedBy by) {
    if (by != ChangedBy::Finger) return;
    ikuseiInfo.restPercentIdx = static_cast<int>(value);
    ShowSwitches();
  });
}

void SettingWindow::Show(const SettingInfo& info, const IkuseiSettingInfo& auto_and_skip, TabType tab) {
  originalInfo = info;
  // Clamped before it is copied, so that Cancel also goes back to a valid step: a stored 7 becomes
  // 3 in both records.
  originalInfo.textSpeedValue = std::clamp(info.textSpeedValue, 0, kLastStep);
  changedInfo = originalInfo;
  ikuseiInfo = auto_and_skip;
  // Keeps the index within the steps of the slider; ShowSwitches looks up the percentage with it.
  ikuseiInfo.restPercentIdx = std::clamp(ikuseiInfo.restPercentIdx, 0, kLastStep);
  textSpeedDescText->SetShownCharacters(Label::kAllCharacters);
  ShowSystem();
  ShowSwitches();
  SelectTab(tab);
  Open();
}

void SettingWindow::SelectTab(TabType tab) {
  // Tabs count from 1 and the links from 0: Skip is 3 and lights `tabs[2]` and `panels[2]`. Any
  // number outside the enum leaves the tabs as they are.
  if (tab < TabType::System || tab > TabType::Disaster) return;
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i]->SetTab(i + 1 == static_cast<int>(tab));
    panels[i]->SetActive(i + 1 == static_cast<int>(tab));
  }
}

void SettingWindow::ShowSystem() {
  for (std::size_t i = 0; i < std::size(kVolumes); ++i) {
    soundSettingSlider[i]->SetValue(changedInfo.*kVolumes[i]);
    soundSettingText[i]->SetText(Format("{0}%", changedInfo.*kVolumes[i]));
  }
  // Takes effect at once, also on opening and on Cancel. The arguments go music, effects, voice,
  // which is not the order of `kVolumes`.
  AudioManager::Instance()->SetVolume(changedInfo.bgmValue / 100.0f, changedInfo.seValue / 100.0f,
                                      changedInfo.voiceValue / 100.0f, VolumeType::General);
  textSpeedSlider->SetValue(changedInfo.textSpeedValue);
  textSpeedText->SetText(
      LocalizedGroup("STORY_GAME_OPTION_WIN_TEXT_SPEED_TEXT_{0}", changedInfo.textSpeedValue));
  transparencySlider->SetValue(changedInfo.transparencyValue * 100);
  // Read back from the slider, so that the text and the slider give the same percentage.
  transparencyText->SetText(Format("{0}%", static_cast<int>(transparencySlider->Value())));
  handlers.onChangeTransparency(changedInfo.transparencyValue);
}

void SettingWindow::ShowSwitches() {
  scenarioAutoButton->Show(ikuseiInfo.isSettingScenarioAuto);
  ikuseiAutoButton->Show(ikuseiInfo.isSettingIkuseiAuto);
  partResultAutoButton->Show(ikuseiInfo.isSettingPartResultAuto);
  selectionStopButton->Show(ikuseiInfo.isStopSelection);
  selectionNonStopButton->Show(!ikuseiInfo.isStopSelection);
  for (std::size_t i = 0; i < std::size(kImportances); ++i)
    importanceButtons[i]->Show(ikuseiInfo.*kImportances[i]);
  for (std::size_t i = 0; i < std::size(kSkips); ++i) skipButtons[i]->Show(ikuseiInfo.*kSkips[i]);
  restSlider->SetValue(ikuseiInfo.restPercentIdx);
  restDescText->SetText(Localized("SETTING_WINDOW_AUTO_RECOVER_STA_DESC",
                                  IkuseiSettingInfo::RestPercentInAutoList[ikuseiInfo.restPercentIdx]));
}

void SettingWindow::SelectImportance(int param) {
  // One flag at most is on afterwards, as each is set to whether its index is the chosen one.
  for (int i = 0; i < std::ssize(kImportances); ++i) ikuseiInfo.*kImportances[i] = i == param;
}

void SettingWindow::SelectLowest() { SelectImportance(static_cast<int>(handlers.getLowestParamType())); }

void SettingWindow::ResetSystem() {
  // Text speed and opacity fall back to the defaults of the record, and the volumes then get
  // theirs from Util. `originalInfo` stays, so Cancel can still undo the reset.
  changedInfo = {};
  for (std::size_t i = 0; i < std::size(kVolumes); ++i)
    changedInfo.*kVolumes[i] = Util::DefaultValueSoundSetting[i];
  ShowSystem();
}

void SettingWindow::ResetAuto() {
  // Puts auto play back to its defaults and then restores the skip flags, which belong to another
  // tab.
  const IkuseiSettingInfo before = std::exchange(ikuseiInfo, {});
  for (const Flag skip : kSkips) ikuseiInfo.*skip = before.*skip;
  ShowSwitches();
}

void SettingWindow::ShowSkipHelp() { Util::OpenHelpWindow(Util::HelpType::IkuseiSetting); }

void SettingWindow::Cancel() {
  // `ikuseiInfo` needs no undoing: it leaves the window only through Fix, and the next Show
  // overwrites it. ShowSystem is what brings the old volumes and opacity back into effect.
  changedInfo = originalInfo;
  ShowSystem();
  handlers.onCancel();
}

}  // namespace velumen::Ikusei
