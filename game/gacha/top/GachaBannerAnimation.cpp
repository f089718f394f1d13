/*
 * Swaps the large background pictures and keeps a set of several in motion. A new set first
 * cancels the scope that holds the running show, lets the most visible old picture fade out and
 * destroys the rest, then builds the new pictures from a template. A single picture just fades in.
 * Two or more go to an endless coroutine, which stops when the scope is cancelled, by the next set
 * or on disable.
 */
#include "game/gacha/top/GachaBannerAnimation.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {

/// One of those pictures.
class GachaBackgroundView : public Component {
 public:
  void Init(const std::string& name, float scale, Vec2 position, bool is_shaded) {
    ShowPicture(Node().Find<Image>(), name, PictureSize::Native);
    Node().place.SetScale(scale);
    Node().place.SetAnchored(position);
    gradationImg->SetActive(is_shaded);
    // The shades get the opposite shift to the picture's: for a picture at (0, 30) they are put at
    // (0, -30).
    gradationImg->place.SetAnchored(position * -1);
    if (!is_shaded) return;
    ShowPictureFromSheet(gradationImageUpper, "gacha_gradation", "gacha_grad_top", PictureSize::Native);
    ShowPictureFromSheet(gradationImageLower, "gacha_gradation", "gacha_grad_bottom", PictureSize::Native);
  }

 private:
  Link<Object> gradationImg{this, "shades"};
  Link<Image> gradationImageUpper{this, "upper"};
  Link<Image> gradationImageLower{this, "lower"};
};

namespace {

const Registered<GachaBannerAnimation, GachaBackgroundView> registered;

// Enlarged 1.07 times about its middle, a picture 1000 wide gains 35 at each side, more than the
// pan of 20 uses up.
constexpr float kEnlarged = 1.07f, kPan = 20;
constexpr float kSlideTime = 7, kSlideFade = 0.5f, kChangeFade = 0.3f;

Tween FadePicture(const Ref<Object>& picture, float alpha, float seconds) {
  return FadeTo(picture->Find<CanvasGroup>(), alpha, seconds);
}

}  // namespace

void GachaBannerAnimation::SetBackgroundImages(std::span<const std::string> names,
                                               std::span<const Vec2> positions,
                                               const std::vector<bool>& shaded) {
  _cts.Cancel();
  effImage->SetAlpha(0);
  const std::vector<Ref<Object>> old = std::exchange(_backgroundImageList, {});
  // With no old pictures this is the end iterator, which is not dereferenced because the loop
  // below then has nothing to visit.
  const auto outgoing = std::ranges::max_element(
      old, {}, [](const Ref<Object>& picture) { return picture->Find<CanvasGroup>()->Alpha(); });
  for (const Ref<Object>& picture : old) {
    if (picture != *outgoing) {
      picture->Destroy();
      continue;
    }
    // Not bound to the scope, so another change within 0.3 seconds does not stop this fade before
    // the picture is destroyed.
    FadePicture(picture, 0, kChangeFade);
    picture->Destroy(kChangeFade);
  }

  for (std::size_t i = 0; i < names.size(); ++i) {
    const Ref<GachaBackgroundView> view = bannerImagePrefab.Make<GachaBackgroundView>(bgTransform);
    view->Init(names[i], names.size() == 1 ? 1 : kEnlarged, i < positions.size() ? positions[i] : Vec2{},
               i < shaded.size() && shaded[i]);
    _backgroundImageList.push_back(&view->Node());
  }
  if (names.size() == 1)
    FadePicture(_backgroundImageList[0], 1, old.empty() ? kSlideFade : kChangeFade).In(_cts);
  if (names.size() > 1) Start(SlideShow(), _cts);
}

// Needs at least two pictures, which the caller checks. Even steps pan from x - 20 to x, odd ones
// zoom from 1.07 to 1. With three pictures the first pans at step 0 and zooms at step 3; with two
// it pans every time.
Task GachaBannerAnimation::SlideShow() {
  const std::size_t count = _backgroundImageList.size();
  for (std::size_t step = 0;; ++step) {
    const Ref<Object> picture = _backgroundImageList[step % count];
    const float x = picture->place.Anchored().x;
    const bool pans = step % 2 == 0;
    // An earlier zoom has left the picture at scale 1, so the scale is set again at each step.
    picture->place.SetScale(kEnlarged);
    if (pans) picture->place.SetAnchoredX(x - kPan);
    picture->Find<CanvasGroup>()->SetAlpha(0);
    co_await Sequence(this)
        .Insert(0, pans ? MoveToX(picture, x, kSlideTime) : ScaleTo(picture, {1, 1}, kSlideTime))
        .Insert(0, FadePicture(picture, 1, kSlideFade))
        .Insert(0, FadePicture(_backgroundImageList[(step + count - 1) % count], 0, kSlideFade))
        .Insert(0, FadeTo(effImage, 1, kSlideFade))
        .Insert(kSlideFade, FadeTo(effImage, 0, kSlideFade))
        .In(_cts);
  }
}

}  // namespace velumen
