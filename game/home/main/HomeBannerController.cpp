/*
 * Shows a list of banners with just two image slots that take turns: one is in view while the
 * other is given the next picture outside and slides in. A routine turns the strip after each
 * wait, and a swipe goes through the same Swap. Init may run again with a new list, so it stops
 * the routine and the slide first.
 */
#include "game/home/main/HomeBannerController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/core/words/ResourceNames.h"
#include "game/home/main/BannerLinks.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<HomeBannerController> registered;

}  // namespace

void HomeBannerController::Init() {
  BannerAnimCor.Stop();
  swap.Kill();
  banner_info_list = DataManager::home_banner_info().GetList();
  Node().SetActive(HasBanners());
  if (!HasBanners()) return;

  actual_banner_id = dummy_index = 0;
  MainBanners[0]->Node().place.SetAnchoredX(0);
  MainBanners[1]->Node().place.SetAnchoredX(banner_distance);
  ShowActualBanner(MainBanners[0]);
  if (banner_info_list.size() > 1) BannerAnimCor = Start(BannerSlideAnimation());
}

Task HomeBannerController::BannerSlideAnimation() {
  for (;;) {
    // The wait begins as the slide starts, so it must be longer than the slide, or Swap would skip
    // turns.
    co_await Seconds(inte_banner_wait_time);
    Swap(1);
  }
}

void HomeBannerController::Swap(int offset) {
  // A drag reports many small moves; those that come during a slide are dropped here, so one swipe
  // turns one banner.
  if (!swap.IsOver()) return;
  const int count = static_cast<int>(banner_info_list.size());
  // Adding count keeps the index from going negative: with 3 banners, one back from 0 gives (0 - 1
  // + 3) % 3 = 2.
  actual_banner_id = (actual_banner_id + offset + count) % count;

  const Ref<Object> outgoing = &MainBanners[dummy_index]->Node();
  dummy_index = 1 - dummy_index;
  const Ref<Object> incoming = &MainBanners[dummy_index]->Node();
  ShowActualBanner(MainBanners[dummy_index]);

  // Going on by 1, the new banner starts at 197 and the old one leaves to -197; going back mirrors
  // both.
  const float side = offset > 0 ? *banner_distance : -*banner_distance;
  incoming->place.SetAnchoredX(side);
  swap = Sequence(this)
             .Append(MoveToX(incoming, 0, banner_speed_val))
             .Join(MoveToX(outgoing, -side, banner_speed_val));
}

void HomeBannerController::ShowActualBanner(const Ref<Image>& slot) const {
  ShowPicture(slot, Util::Named(Util::home_banner, banner_info_list[actual_banner_id].id));
}

void HomeBannerController::SlideBanner(int offset) {
  if (banner_info_list.size() < 2) return;
  BannerAnimCor.Stop();
  Swap(offset);
  BannerAnimCor = Start(BannerSlideAnimation());
}

void HomeBannerController::OnDrag(const PointerEvent& event) {
  // A finger moving left pulls in the next banner; purely vertical moves are ignored.
  if (event.delta.x != 0) SlideBanner(event.delta.x < 0 ? 1 : -1);
}

void HomeBannerController::TapBanner() {
  if (HasBanners()) FollowBanner(banner_info_list[actual_banner_id]);
}

}  // namespace velumen
