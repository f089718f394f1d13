#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/home/BannerInfo.h"

namespace velumen {

class Image;
class QxDragButton;

/// The banners above the news, one at a time. They slide on by themselves, or with a finger.
class NewsBanners : public Component {
 public:
  /// At least one. `open` gets the id of the news behind the one that is tapped.
  void Init(std::vector<NewsBannerInfo::Info> banners, Callback<int> open);

 private:
  void ShowBanner(const Ref<Image>& image);
  void Swap(int step);
  void NewsBannerSlide(float moved_x);
  Task SlideOn();

  Link<QxDragButton> button{this, "bannerButton"};
  Links<Image> MainBanners{this, "banner"};
  Link<Object> pod_parent{this, "dots"};
  TemplateLink pod{this, "dot"};

  std::vector<NewsBannerInfo::Info> banner_info_list;
  int actual_banner_id = 0;
  int dummy_index = 0;  ///< the image that is in view
  bool doing_swap = false;
  bool is_dragged = false;
  Running BannerAnimCor;
};

}  // namespace velumen
