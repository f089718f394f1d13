#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/daily/PresentInfo.h"

namespace velumen {

class Image;
class Label;
class PresentItem;
class QxButton;

/// Whether a present's reward fits under the player's limits. Only items and partner cards have one.
enum class PresentFit { HasNoLimit, Fits, IsTooMuch };
PresentFit FitOf(const PresentInfo::Info& present);

/// A row of the present box.
class SinglePresent : public Component {
 public:
  void Init(const PresentInfo::Info& present);

  Link<QxButton> receive_button{this, "receiveButton"};
  Link<QxButton> syosai_button{this, "detailButton"};

 private:
  Link<Image> paper{this, "paper"};
  Link<PresentItem> item{this, "item"};
  Link<Object> letter{this, "letter"};
  Link<Label> title{this, "presentTitle"};
  Link<Label> description{this, "presentBody"};
  Link<Label> button_text{this, "receiveButton/label"};
  Link<Label> received_text{this, "receivedText"};
  Link<Object> buttonMaskObject{this, "limitMask"};
};

}  // namespace velumen
