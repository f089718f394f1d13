#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "engine/touch/Flight.h"
#include "engine/touch/Handlers.h"
#include "game/data/tables/shops/GachaTables.h"
#include "game/gacha/rules/BannerRing.h"

namespace velumen {

class Image;

/// The small banners of all draws in an endless row, with the page dots below. A drag, a flick or a tap on a
/// neighbour chooses another.
class GachaCarousel : public Component, public DragHandler {
 public:
  /// `ids` is not empty.
  void Init(std::vector<GachaId> ids, int position);
  /// The player has chosen this one, or the same again.
  Event<GachaId> OnChosen;

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 private:
  void TapBanner(int cell);
  void SlideGacha(int step);
  void InterpassGacha();
  void MoveBanner(float by);
  void MarkChosen(bool on);

  Links<Object> gachaBanner{this, "banner"};
  Link<Object> pageControlParent{this, "dots"};
  TemplateLink dot{this, "dot"};
  PictureList pageControlSprite{this, "dotPictures"};
  Operation tap{this, "TapBanner", &GachaCarousel::TapBanner};
  Operation slide{this, "SlideGacha", &GachaCarousel::SlideGacha};

  std::vector<GachaId> actual_gacha_ids;
  BannerRing ring;
  std::array<int, BannerRing::kCells> banner_internal_index{};  // what each cell's picture shows
  Tween snap;
  Flight flight;
};

}  // namespace velumen
