#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/places/ship/ShipDataManager.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// The colour of a rank of the tide.
const char* ToneOf(ShipCommandRank rank);

/// The stage of the ship's panel: the item in the net, the others of its rank in the water, and the two ways
/// to get it.
class ShipTerminal : public Component {
 public:
  Event<ShipCommandParttern> OnWay;

  void Build() override;
  void OnEnable() override;
  void OnDisable() override { swinging.Kill(); }
  void ShowItems(const ShipDataManager& run);
  /// With an item in use, the way by which it came is lit instead.
  void ShowWays(const ShipDataManager& run, ShipCommandParttern chosen);

 private:
  Link<Object> net{this, "net"};
  Link<Image> mainItem{this, "mainItem"};
  Link<Object> doubleObj{this, "doubleObj"};
  Link<Label> mainItemName{this, "mainItemName"};
  Link<Label> mainItemDescription{this, "mainItemDescription"};
  Link<Image> mainItemStateFrame{this, "mainItemStateFrame"};
  Link<Object> subItemParent{this, "subItemParent"};
  TemplateLink buoy{this, "buoy"};
  Links<QxButton> ways{this, "way"};
  Link<Image> randomTargetParam{this, "randomTargetParam"};
  Link<Image> greatSuccessTextBack{this, "greatSuccessTextBack"};
  Tween swinging;
};

}  // namespace velumen::Ikusei
