#pragma once

#include <array>

namespace velumen::Ikusei {

/// Sound and text, as the settings window of a run shows them.
struct SettingInfo {
  int bgmValue = 0;  ///< volumes in percent
  int voiceValue = 0;
  int seValue = 0;
  int textSpeedValue = 2;  ///< from 0
  float transparencyValue = 1;

  static SettingInfo Load();
};

/// Auto play and skipping. One that is made anew holds the defaults.
struct IkuseiSettingInfo {
  /// Auto play rests when the chance to fail has reached the chosen one of these.
  static constexpr std::array<int, 4> RestPercentInAutoList = {10, 30, 60, 80};

  bool isSettingScenarioAuto = true;
  bool isSettingIkuseiAuto = true;
  bool isSettingPartResultAuto = false;
  bool isStopSelection = true;
  bool isImportanceTotal = false;
  bool isImportancePassion = false;
  bool isImportanceHappy = false;
  bool isImportanceRelax = false;
  bool isImportanceCool = false;
  bool isImportancePride = false;
  int restPercentIdx = 1;
  bool isSkipCharaScenario = false;
  bool isSkipCardScenario = false;
  bool isSkipMainEpiScenario = false;
  bool isSkipSubEpiScenario = false;
  bool isSkipDisasterRank1 = false;
  bool isSkipDisasterRank2 = false;
  bool isSkipDisasterRank3 = false;

  /// The defaults if nothing readable is stored. What a stored one lacks is off.
  static IkuseiSettingInfo Load();
  /// Into the preferences, which the caller then saves.
  void Store() const;

  friend bool operator==(const IkuseiSettingInfo&, const IkuseiSettingInfo&) = default;
};

}  // namespace velumen::Ikusei
