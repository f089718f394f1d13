#pragma once

#include "engine/objects/Object.h"
#include "engine/templates/Link.h"
#include "game/title/TitleGuests.h"

namespace velumen {

class AfMiniGameControllerBase;

/// The way from the title into the April-fool games: a door on the days that the server names, and on the
/// first of April the game by itself after the login.
class AfTitleSceneController : public Component, public AprilFoolGuest {
 public:
  enum class AfYear { Y20, Y21, Y22, Y23 };

  static AfYear GetAfYear();

  void LoadAfResources(Callback<> loaded) override;
  void CheckShowAf(Object& canvas, Object& title_ui) override;
  bool PlayRandomAfVoice() override;
  bool ForceAfMiniGame() const override;
  void ShowMiniGame(Object& canvas) override;

 private:
  Link<Object> tapEffectController{this, "tapEffect"};
  Ref<Object> door;
  Ref<AfMiniGameControllerBase> game;
};

}  // namespace velumen
