/*
 * Shows a row of banners with two images that take turns, one in view and one waiting to slide in.
 * The SlideOn routine and the player's drags both move on through Swap, which picks the next
 * banner, trades the roles of the images and ignores calls while a slide is running.
 */
#include "game/daily/news/NewsBanners.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/gestures/QxDragButton.h"

namespace velumen {
namespace {

const Registered<NewsBanners> registered;

constexpr float kBannerDistance = 631.7f, kBannerWaitTime = 2.4f, kBannerSlideTime = 0.4f;

}  // namespace

void NewsBanners::Init(std::vector<NewsBannerInfo::Info> banners, Callback<int> open) {
  banner_info_list = std::move(banners);
  for (std::size_t i = 0; i < banner_info_list.size(); ++i) pod.Make<Image>(pod_parent);
  ShowBanner(MainBanners[0]);

  // A drag ends in a click as well.
  button->OnClick.Add(this, [this, open] {
    if (!is_dragged) open(banner_info_list[actual_banner_id].link);
  });
  button->SetOnDrag({this, [this](const PointerEvent& drag) { NewsBannerSlide(drag.delta.x); }});
  // Cleared a frame late, so that the click which ends the drag still finds the flag set and opens
  // nothing.
  button->SetOnEndDrag(
      {this, [this](const PointerEvent&) { AfterFrames(1, {this, [this] { is_dragged = false; }}); }});
  if (banner_info_list.size() > 1) BannerAnimCor = Start(SlideOn());
}

void NewsBanners::ShowBanner(const Ref<Image>& image) {
  ShowPicture(image, "news_banner-ban_" + std::to_string(banner_info_list[actual_banner_id].id));
  for (int i = 0; const Ref<Object>& dot : pod_parent->Children())
    dot->Find<Image>()->SetSprite(i++ == actual_banner_id ? "dot_on" : "dot_off");
}

void NewsBanners::Swap(int step) {
  if (std::exchange(doing_swap, true)) return;
  const int count = static_cast<int>(banner_info_list.size());
  // Adding count keeps the result from going negative: with 3 banners, a step of -1 from 0 gives
  // (0 - 1 + 3) % 3 = 2.
  actual_banner_id = (actual_banner_id + step + count) % count;
  const Ref<Object> leaving = &MainBanners[dummy_index]->Node();
  dummy_index = 1 - dummy_index;
  const Ref<Object> coming = &MainBanners[dummy_index]->Node();
  ShowBanner(MainBanners[dummy_index]);

  // For a step of 1 the new image starts 631.7 to the right and the old one leaves to the left; a
  // step of -1 mirrors this.
  const float side = kBannerDistance * static_cast<float>(step);
  coming->place.SetAnchoredX(side);
  MoveToX(leaving, -side, kBannerSlideTime);
  MoveToX(coming, 0, kBannerSlideTime).Then({this, [this] { doing_swap = false; }});
}

void NewsBanners::NewsBannerSlide(float moved_x) {
  // The flag lets one drag move by one banner at most. It is set before the size is checked, so
  // dragging a lone banner does not open it either.
  if (moved_x == 0 || std::exchange(is_dragged, true) || banner_info_list.size() < 2) return;
  BannerAnimCor.Stop();
  Swap(moved_x < 0 ? 1 : -1);
  // A new routine starts the wait afresh, so the banner just chosen is not moved on early.
  BannerAnimCor = Start(SlideOn());
}

Task NewsBanners::SlideOn() {
  for (;;) {
    co_await Seconds(kBannerWaitTime);
    Swap(1);
  }
}

}  // namespace velumen
