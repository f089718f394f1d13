#pragma once

#include "game/data/player/daily/PresentInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class RewardLight;

/// One present with its whole message.
class PresentInfoWin : public QxWindow {
 public:
  /// `receive` comes if the player asks for it.
  void OpenWin(const PresentInfo::Info& present, Callback<> receive);

 private:
  void GetItem();

  Link<Label> title{this, "presentTitle"};
  Link<Label> date{this, "date"};
  Link<RewardLight> light{this, "light"};
  Link<Object> scroll{this, "scroll"};
  Link<Label> description{this, "presentBody"};
  Link<Object> receive_button{this, "takeButton"};
  Link<Object> limit_mask{this, "limitMask"};
  Operation get_item{this, "GetItem", &PresentInfoWin::GetItem};
  Callback<> receive;
};

}  // namespace velumen
