#pragma once

#include "game/home/display/CollectionTab.h"

namespace velumen {

/// The tab of the display settings that chooses the music, and plays a sample of any track.
class BgmTab : public CollectionTab {
 public:
  /// Gives false if there is nothing to offer, so that the tab should be hidden.
  bool SetBgmData();
  /// Ends the sample, if one plays; the chosen music comes back.
  void StopDemoPlayHomeBgm();

 private:
  void BgmNameClick(const Choice& choice);
  void BgmPlayClick(const Choice& choice);
};

}  // namespace velumen
