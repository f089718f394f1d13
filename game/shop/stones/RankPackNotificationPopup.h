#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// Announces a pack that has just come on sale. It is one of the notices.
class RankPackNotificationPopup : public QxWindow {
 public:
  /// `callback` comes when it begins to close. Only the last of several, and only at home, leads to the shop.
  void Init(int id, bool more_follow, Callback<> callback);

 private:
  Task CountDown(DateTime end);
  void MoveToShop();

  Link<Image> baseImage{this, "baseImage"}, icon{this, "icon"};
  Link<Label> nameText{this, "nameText"}, description{this, "description"}, priceText{this, "priceText"};
  Link<Label> remainingTimeText{this, "remainingTimeText"};
  Link<Object> closeButton{this, "closeButton"}, shopButton{this, "shopButton"};
  Operation move_to_shop{this, "MoveToShop", &RankPackNotificationPopup::MoveToShop};
};

}  // namespace velumen
