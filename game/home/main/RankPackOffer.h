#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"

namespace velumen {

class HomeBannerController;
class Image;
class Label;

/// While the shop offers the player a pack, its sign hangs in the place of the banners, with the time that is
/// left.
class RankPackOffer : public Component {
 public:
  /// At each opening of the main screen, and when the shop has closed.
  void RankPackBanner();

 private:
  Task CountDown(DateTime endTime);
  void OpenPacks();

  Link<HomeBannerController> banner_controller{this, "banners"};
  Link<Image> rankPackButton{this, "rankPackButton"};
  Link<Label> remainingTimeText{this, "remainingTimeText"};
  Operation open_packs{this, "OpenPacks", &RankPackOffer::OpenPacks};
  Running countdown;
};

}  // namespace velumen
