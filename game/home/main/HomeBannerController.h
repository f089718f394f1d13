#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"
#include "game/data/player/home/BannerInfo.h"

namespace velumen {

class Image;

/// The strip of banners on the main screen. It turns by itself while it is shown, and follows a swipe.
class HomeBannerController : public Component, public DragHandler {
 public:
  /// Begins at the first banner. Without any the strip is hidden.
  void Init();
  bool HasBanners() const { return !banner_info_list.empty(); }
  /// 1: to the next, -1: to the one before. The next turn by itself comes a whole wait later.
  void SlideBanner(int offset);

  void OnDrag(const PointerEvent& event) override;

 private:
  Task BannerSlideAnimation();
  void Swap(int offset);
  void ShowActualBanner(const Ref<Image>& slot) const;
  void TapBanner();

  /// One shows the banner, the other waits outside.
  Links<Image> MainBanners{this, "banner"};
  Setting<float> inte_banner_wait_time{this, "waitTime", 2.4f};
  Setting<float> banner_speed_val{this, "slideTime", 0.4f};
  Setting<float> banner_distance{this, "distance", 197};
  Operation tap{this, "TapBanner", &HomeBannerController::TapBanner};

  std::vector<HomeBannerInfo::Info> banner_info_list;
  int actual_banner_id = 0;  ///< an index: the one that is shown, or sliding in
  int dummy_index = 0;       ///< its slot
  Tween swap;
  Running BannerAnimCor;
};

}  // namespace velumen
