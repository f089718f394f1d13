#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/places/limitedspot/LimitedSpotDataManager.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// Without a cold.
std::string WorkingFace(const IkuseiDataManager& run, PartnerType partner);

/// Up to five baskets in a row.
class LimitedSpotBaskets : public Component {
 public:
  /// Those after the first `lit` are dark.
  void Show(int count, int lit);

 private:
  Links<Image> icons{this, "basket"};
};

/// One place: empty, with the partner who is planned for it, or with the one who is there.
class LimitedSpotTerminalPlace : public Component {
 public:
  Link<QxButton> tapButton{this, "tapButton"};

  void Show(const LimitedSpotDataManager& run, LimitedSpotParamPlace place);

 private:
  void Shake();

  Link<Object> currentSelectFrame{this, "currentSelectFrame"};
  Link<Object> spotIcon{this, "spotIcon"};
  Link<Image> faceBack{this, "faceBack"};
  Link<Image> faceIcon{this, "faceIcon"};
  Link<Image> paramIcon{this, "paramIcon"};
  Link<Object> sameParamIcon{this, "sameParamIcon"};
  Link<Object> departureIcon{this, "departureIcon"};
  Link<Label> turnText{this, "turnText"};
  Link<LimitedSpotBaskets> baskets{this, "baskets"};
  Tween shaking;
};

class LimitedSpotTerminalPartner : public Component {
 public:
  Link<QxButton> tapButton{this, "tapButton"};

  void Show(const LimitedSpotDataManager& run, PartnerType partner);

 private:
  Link<Image> characterIcon{this, "characterIcon"};
  Link<Image> paramIcon{this, "paramIcon"};
  Link<Label> stateText{this, "stateText"};
};

/// The place's panel: six places, the partners, and the baskets to share among them.
class LimitedSpotTerminal : public Component {
 public:
  /// By `LimitedSpotParamPlace`, and by slot.
  Links<LimitedSpotTerminalPlace> areaButtons{this, "area"};
  Links<LimitedSpotTerminalPartner> partners{this, "gatherer"};
  Link<QxButton> plusButton{this, "plusButton"};
  Link<QxButton> minusButton{this, "minusButton"};

  void Show(const LimitedSpotDataManager& run);

 private:
  Link<LimitedSpotBaskets> itemIcons{this, "itemIcons"};
  Link<Object> itemNothing{this, "itemNothing"};
};

}  // namespace velumen::Ikusei
