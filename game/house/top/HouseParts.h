#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

namespace velumen {

class MagicalHouseGameScreen;

// What other features put into the house's screen, beside its top. Each is the root of a template that fills
// the screen; it is made, switched off, when the player first goes there. It leads back with
// `MagicalHouseGameScreen::SwitchMagicalHouseTopScreen`.

/// The choice between cooking for one and for all.
class HouseCookingSelect : public Component {
 public:
  static constexpr char kTemplate[] = "CookingSelectController";

  /// Once. `closed` is for when the player leaves it, before it leads back.
  virtual void Init(Callback<> closed, Ref<MagicalHouseGameScreen> screen) = 0;
  virtual void LoadSprite(Callback<> loaded) = 0;
  /// Switches itself on. `opened` comes when it covers the top.
  virtual void Open(Callback<> opened) = 0;
};

/// The workshop, where items are fused and exchanged.
class HouseIndoorTraining : public Component {
 public:
  static constexpr char kTemplate[] = "IndoorTrainingPlaceController";

  virtual void LoadBackground(Callback<> loaded) = 0;
  /// At each visit; switches itself on. `ready` comes when it covers the top, `closed` as above.
  virtual void Init(Callback<> ready, Callback<> closed) = 0;
  /// The house closes.
  virtual void ResetIndoorTrainingPlace() = 0;
};

}  // namespace velumen
