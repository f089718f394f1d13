/*
 * Moves a fixed set of banner cells over a list of draws of any length. The ring holds the
 * positions and the choice; this class copies them to the cells and loads a picture only where a
 * cell has come to show another draw. A drag moves the ring directly, while a tap, an arrow or the
 * end of a drag picks a position and lets a short tween bring the row to rest. Listeners hear of
 * the choice when that tween starts, not when it ends.
 */
#include "game/gacha/top/GachaCarousel.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<GachaCarousel> registered;

constexpr float bannerScale = 0.85f, selectBannerScale = 1.03f;
constexpr float kSnapTime = 0.2f;
constexpr float kBesideMiddle = 210;
/// A finger that still moves this far in its last frame flicks.
constexpr float kFlick = 8;

/// Which label a kind of draw wears; -1 for none.
int GetTypeImageIndex(GachaFlagType kind) {
  // Indexed by the kind's number: kind 4 wears label 2, and kinds 9 and 14 share label 4. The
  // unsigned cast turns a negative number into a huge one, so it gets -1 just as a number past the
  // table does.
  constexpr int kLabels[] = {-1, 0, -1, -1, 2, 1, -1, -1, 3, 4, 5, 6, -1, -1, 4};
  return static_cast<std::size_t>(kind) < std::size(kLabels) ? kLabels[ToInt(kind)] : -1;
}

}  // namespace

void GachaCarousel::Init(std::vector<GachaId> ids, int position) {
  // A snap still running would go on moving the new ring.
  snap.Kill();
  actual_gacha_ids = std::move(ids);
  const int count = static_cast<int>(actual_gacha_ids.size());
  ring = BannerRing(count, position);
  // No position is -1, so each cell loads its picture anew, even where an old position now stands
  // for another draw.
  banner_internal_index.fill(-1);
  while (std::cmp_less(pageControlParent->ChildCount(), std::min(count, BannerRing::maxPageControlCount)))
    dot.Make(pageControlParent);
  MoveBanner(0);
  MarkChosen(true);
}

void GachaCarousel::MoveBanner(float by) {
  ring.Move(by);
  for (int i = 0; i < BannerRing::kCells; ++i) {
    const BannerRing::Cell& cell = ring.Cells()[i];
    gachaBanner.at(i)->place.SetAnchoredX(cell.x);
    if (std::exchange(banner_internal_index[i], cell.shows) == cell.shows) continue;
    ShowPicture(gachaBanner[i]->FindBelow<Image>(),
                DataManager::gacha_table().GetInfo(actual_gacha_ids[cell.shows]).mini_banner_name);
  }
}

// With `on` false, as during a drag, no cell is enlarged or labelled, but the dots still show the
// ring's position.
void GachaCarousel::MarkChosen(bool on) {
  const int label =
      GetTypeImageIndex(DataManager::gacha_table().GetInfo(actual_gacha_ids[ring.Position()]).flag_type);
  for (int i = 0; i < BannerRing::kCells; ++i) {
    const bool is_chosen = on && i == ring.SelectedCell();
    gachaBanner[i]->place.SetScale(is_chosen ? selectBannerScale : bannerScale);
    gachaBanner[i]->Child("shade")->SetActive(!is_chosen);
    const Ref<Object> mark = gachaBanner[i]->Child("mark");
    mark->SetActive(is_chosen && label >= 0);
    if (mark->IsSwitchedOn()) mark->FindBelow<Label>()->SetText(LocalizedGroup("DRAW_LABEL_{0}", label));
  }
  const int lit =
      BannerRing::ConvertPageControlIndex(ring.Position(), static_cast<int>(actual_gacha_ids.size()));
  for (const Ref<Object>& each : pageControlParent->Children())
    each->Find<Image>()->SetSprite(pageControlSprite.at(each->SiblingIndex() == lit));
}

void GachaCarousel::TapBanner(int cell) {
  const float x = ring.Cells().at(cell).x;
  if (std::abs(x) > kBesideMiddle) SlideGacha(x > 0 ? 1 : -1);
}

void GachaCarousel::SlideGacha(int step) {
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha) return;
  // Brings a running snap to its end first, so that the new step starts from a row at rest.
  snap.Complete();
  ring.Slide(step);
  InterpassGacha();
}

void GachaCarousel::InterpassGacha() {
  // x runs from minus the whole way up to 0, and each tick moves the ring by what it is behind.
  // With 200 to go, x = -150 moves it by 50 and leaves 150; at 0 it moves by whatever is left, so
  // rounding does not add up.
  snap =
      Count(-ring.WayToRest(), 0, kSnapTime, {this, [this](float x) { MoveBanner(x + ring.WayToRest()); }});
  MarkChosen(true);
  OnChosen.Fire(actual_gacha_ids[ring.Position()]);
  AudioManager::Instance()->PlaySe(CommonSE::tap);
}

void GachaCarousel::OnBeginDrag(const PointerEvent&) {
  // Kill leaves the row where the finger catches it; Complete would make it jump to its goal.
  snap.Kill();
  MarkChosen(false);
}

void GachaCarousel::OnDrag(const PointerEvent& event) {
  flight.Follow(event);
  MoveBanner(event.delta.x);
}

void GachaCarousel::OnEndDrag(const PointerEvent&) {
  const Vec2 way = flight.AtEnd();
  const bool is_flick = std::abs(way.x) >= std::max(kFlick, std::abs(way.y));
  // The drag's own choice is settled first, and a flick adds a step only if that chose no other
  // banner. A last movement of (-12, 5) then steps forward; (-12, 20) is mostly vertical and
  // counts as no flick.
  if (!ring.ChooseDragged() && is_flick) ring.Slide(way.x < 0 ? 1 : -1);
  InterpassGacha();
}

}  // namespace velumen
