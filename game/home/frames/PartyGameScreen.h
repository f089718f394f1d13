#pragma once

#include "engine/objects/Object.h"
#include "game/home/HomeGameScreen.h"

namespace velumen {

/// What the parties put into their screen: the root of the template "PartySelectorController".
class PartyScreenContent : public Component {
 public:
  static constexpr char kTemplate[] = "PartySelectorController";

  /// Opens the part that the return record names.
  virtual void Init(Callback<> loaded) = 0;
  virtual void Close() = 0;
  virtual void ResetScreen() = 0;
};

/// The screen "Party".
class PartyGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override;
  void OpenScreen(Callback<> shown) override;
  void CloseScreen(Callback<> hidden) override;
  void ResetScreen() override { selector->ResetScreen(); }

 private:
  Ref<PartyScreenContent> selector;
};

}  // namespace velumen
