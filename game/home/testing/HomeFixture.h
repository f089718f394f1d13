#pragma once

#include <string>

#include "engine/values/Json.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/testing/GameFixture.h"

namespace velumen {

/// The sample account on its way home, with nothing due: no tutorial, no notice. The shared sheets are empty
/// and nobody stands on the main screen, which makes it quick.
class HomeFixture : public GameFixture {
 protected:
  HomeFixture();

  /// Logs in unless somebody is. `answer` is then the home answer, to be changed before entering.
  void Prepare();
  /// Loads the scene, and plays until its first screen takes taps.
  void EnterHome();
  /// Only loads it: for the ways that don't end there.
  void LoadHome();
  /// Plays until the switch is over.
  void GoTo(const std::string& screen);
  void WaitUntilReady();
  /// Taps, and plays until what that opens stands.
  void Tap(std::string_view name);

  /// Whether the top dialog gives a reason: something is locked. An error's does not.
  bool SaysWhyNot() const {
    return DialogCount() == 1 && Dialog().errorNum.empty() && !Dialog().wintext.empty();
  }

  /// Gives the game a screen or a window of that template's name which does nothing but open and close.
  static void AddEmptyScreen(const std::string& template_name);
  static void AddEmptyWindow(const std::string& template_name);

  static Ref<HomeSceneController> Home() { return HomeSceneController::Instance(); }
  static Ref<HomeMainGameScreen> Main() { return Home()->home_screen; }
  /// By name, anywhere in the scene, active or not.
  static Ref<Object> Part(std::string_view name);
  static bool IsShown(std::string_view name);
  static std::string TextOf(const Ref<Object>& label);

  /// Null: the server answers by its own rules.
  Json answer;
  /// Set it before entering to have the player's own partner.
  bool with_partner = false;
};

}  // namespace velumen
