#pragma once

#include "engine/templates/Link.h"
#include "game/cooking/rules/PartyPot.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// One ingredient of the party's list, with the buttons that put it into the pot and take it out.
class IngredientContent : public Component {
 public:
  /// `pressed` also hears the buttons that are unlit.
  void SetItemInfo(ItemID id, const PartyPot& pot, Callback<PartyPot::Step> pressed);

 private:
  Link<Label> nameText{this, "nameText"}, possessCount{this, "possessCount"}, useCount{this, "useCount"};
  Link<Image> frameImage{this, "frameImage"}, iconImage{this, "iconImage"};
  Link<QxButton> itemIconButton{this, "itemIconButton"};
  Links<QxButton> buttons{this, "step"};
};

/// The pot, and what the chosen ingredients will make in it; or what a new one costs.
class PartyCookingInfoUiController : public Component {
 public:
  void Init();
  void UpdateTopUi(const PartyPot& pot);
  void LightFire();

 private:
  Link<Label> servingsCountText{this, "servingsCountText"}, endTimeText{this, "endTimeText"},
      enduranceValueText{this, "enduranceValueText"};
  Link<Label> costText{this, "costText"}, resetTimeText{this, "resetTimeText"};
  Link<Image> gaugeImage{this, "gauge/fill"}, cauldronImage{this, "cauldronImage"},
      iconImage{this, "iconImage"};
  Link<Object> playPanel{this, "playPanel"}, buyPanel{this, "buyPanel"}, gaugeMaxObj{this, "gaugeMaxObj"};
};

}  // namespace velumen
