#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "engine/touch/Handlers.h"
#include "game/data/Ids.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// The icon of a trait. It answers the press itself, and a finger that slides onto it.
class CharacteristicButton : public Component, public PressHandler {
 public:
  void Initialize(CharacteristicId id, Callback<CharacteristicId> onClick,
                  Callback<CharacteristicId> onEnter);
  CharacteristicId Id() const { return id; }
  /// It begins to glow, and stops.
  void Emit() { Glow(1); }
  void Absorb() { Glow(0); }

  void OnPointerDown(const PointerEvent&) override { onClickCharacteristicButton(id); }
  void OnPointerEnter(const PointerEvent&) override { onEnterCharacteristicButton(id); }

 private:
  void Glow(float alpha);

  Link<Image> image{this, "image"};
  Link<Image> light{this, "light"};
  CharacteristicId id{};
  Callback<CharacteristicId> onClickCharacteristicButton, onEnterCharacteristicButton;
};

/// The traits of a run, the newest first, as large as its rectangle allows. A press on one tells about it
/// above the shelf, until the next tap elsewhere; so make it the last of its siblings.
class CharacteristicShelf : public Component {
 public:
  void AddCharacteristic(CharacteristicId id);
  void DeleteCharacteristic(CharacteristicId id);
  void HideCharacteristicInfo();

 private:
  void ShowCharacteristicInfo(CharacteristicId id);
  void ChangeCharacteristicInfo(CharacteristicId id);
  void Arrange();

  Link<Object> characteristicButtonParent{this, "characteristicButtonParent"};
  Link<Object> noCharacteristicText{this, "noCharacteristicText"};
  Link<Object> characteristicTouchScreen{this, "characteristicTouchScreen"};
  Link<CanvasGroup> characteristicInfo{this, "characteristicInfo"};
  Link<Label> characteristicInfoTitle{this, "characteristicInfoTitle"};
  Link<Label> characteristicInfoText{this, "characteristicInfoText"};
  Operation hide_info{this, "HideInfo", &CharacteristicShelf::HideCharacteristicInfo};
  std::vector<Ref<CharacteristicButton>> buttons;
  Tween fading;
};

}  // namespace velumen::Ikusei
