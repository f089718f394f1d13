#pragma once

#include "engine/templates/Link.h"
#include "game/home/HomeGameScreen.h"

namespace velumen {

/// What the parties put into their screen: the root of the template "PartySelectorController".
class PartyScreenContent : public Component {
 public:
  static constexpr char kTemplate[] = "PartySelectorController";

  /// Heights in the world, beyond which its views show no character.
  struct Limits {
    float mini_up, card_up, card_down;
  };
  virtual void SetLimits(Limits limits) = 0;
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
  Link<Object> mini_kyara_limit_ref{this, "mini_kyara_limit_ref"};
  Link<Object> kyara_limit_up_ref{this, "kyara_limit_up_ref"};
  Link<Object> kyara_limit_down_ref{this, "kyara_limit_down_ref"};
  Ref<PartyScreenContent> selector;
};

}  // namespace velumen
