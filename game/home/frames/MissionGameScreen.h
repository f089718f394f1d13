#pragma once

#include "engine/time/Routine.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/home/HomeGameScreen.h"

namespace velumen {

/// What the missions put into their screen: the root of the template "MissionScreenController".
class MissionScreenContent : public Component {
 public:
  static constexpr char kTemplate[] = "MissionScreenController";

  virtual void SetActualScreen(MissionScreenName part) = 0;
  virtual void InitMissionScreen() = 0;
  virtual void ResetWindows() = 0;
  virtual void ResetScreen() = 0;
};

/// The screen "Mission".
class MissionGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override;
  void OpenScreen(Callback<> shown) override;
  void CloseScreen(Callback<> hidden) override;

 private:
  Task OfferRankPacks();

  Ref<MissionScreenContent> mission_screen_controller;
};

}  // namespace velumen
