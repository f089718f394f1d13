/*
 * Shows a list of pictures one by one in a window. `Init` hides the window and loads the pictures;
 * `Loaded` then shows the first and opens it. Arrows and swipes meet in `SwipeIndex`, which moves
 * `index` at once, while the picture follows after a fade: `SetSlides` fades the old one out and
 * `ShowSlide` puts in the one that `index` names by then.
 */
#include "game/ui/tutorials/SlideWinController.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/Overlay.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/gestures/QxButtonSlide.h"

namespace velumen {
namespace {

const Registered<SlideWinController> registered;

constexpr const char* PAGE_COUNT = "{0} / {1}";
constexpr float kSlideFade = 0.2f;
constexpr float kBobWidth = 10;
constexpr float kPagerBobTime = 0.35f;

void Bob(const Ref<Object>& arrow, float by) {
  MoveToX(arrow, by, kPagerBobTime).Relative().Looping(-1, Loop::ThereAndBack);
}

}  // namespace

void SlideWinController::Init(std::vector<std::string> names, Callback<> when_closed,
                              bool close_button_active, bool is_page_active, CommonSE slide_se,
                              CommonSE close_se) {
  // Set before the check for an empty list, because `CloseWin` needs the callback there too.
  callback = std::move(when_closed);
  slide_names = std::move(names);
  Node().SetActive(false);
  if (slide_names.empty()) return CloseWin();

  hit_end = close_button_active;
  click_slide_se = slide_se;
  close_button_se = close_se;
  close_button->SetClickSe(close_se);
  Bob(left_butt, -kBobWidth);
  Bob(rigth_butt, kBobWidth);
  RefreshButtonView();
  pagePlate->SetActive(is_page_active);

  const Ref<QxButtonSlide> swipe = main_slide->Node().Find<QxButtonSlide>();
  swipe->OnSlide.Add(this, &SlideWinController::Slide);
  // With a single slide, a swipe could count as paging past the end and close the window.
  swipe->SetEnabled(slide_names.size() > 1);
  ResourceManager::Instance()->LoadSpritesbyList(slide_names, {this, &SlideWinController::Loaded});
}

void SlideWinController::Loaded() {
  // The window may have been closed while the pictures were loading; it must not open then.
  if (closed) return;
  ShowSlide();
  Open();
}

// With three slides and `hit_end` false, the first has only `next`, the second both arrows, and
// the last `previous` and the close button.
void SlideWinController::RefreshButtonView() {
  left_butt->SetActive(index > 0);
  rigth_butt->SetActive(index < LastIndex());
  close_button->Node().SetActive(hit_end || index >= LastIndex());
}

void SlideWinController::SwipeIndex(int by) {
  if (closed) return;
  AudioManager::Instance()->PlaySe(click_slide_se);
  // Checked before `index` changes, so it never passes the last slide. Going back from the first
  // is held at 0.
  if (index + by > LastIndex()) return CloseWin();
  index = std::max(0, index + by);
  SetSlides();
  RefreshButtonView();
}

void SlideWinController::Slide(const PointerEvent& data) {
  if (!sliding && data.delta.x != 0) SwipeIndex(data.delta.x > 0 ? 1 : -1);
}

// `sliding` makes `Slide` ignore drags until the old picture has faded out, so that they can't
// turn several pages in that time.
void SlideWinController::SetSlides() {
  sliding = true;
  FadeSlide(0).Then({this, &SlideWinController::ShowSlide});
}

void SlideWinController::ShowSlide() {
  sliding = false;
  main_slide->SetSprite(ResourceManager::Instance()->GetSpriteDirect(slide_names[index]));
  main_slide->SetNativeSize();
  pageCountText->SetText(Format(PAGE_COUNT, index + 1, LastIndex() + 1));
  FadeSlide(1);
}

// Stops the running fades first, as a new one can begin before they end.
Tween SlideWinController::FadeSlide(float alpha) {
  KillTweens(main_group);
  KillTweens(pageCountText);
  FadeTo(pageCountText, alpha, kSlideFade);
  return FadeTo(main_group, alpha, kSlideFade);
}

void SlideWinController::OnClickCurtain() {
  // The curtain closes only while the close button is there, so slides that must be read can't be
  // left by a tap beside them.
  if (!close_button->Node().IsSwitchedOn()) return;
  AudioManager::Instance()->PlaySe(close_button_se);
  CloseWin();
}

void SlideWinController::CloseWin() {
  // Several ways lead here; only the first call gets as far as `Dismiss`.
  if (std::exchange(closed, true)) return;
  Dismiss(callback);
}

void DataManager::InitSlideController(std::vector<std::string> slide_names, Callback<> callback,
                                      bool close_button_active, bool is_page_active, CommonSE slide_se,
                                      CommonSE close_button_se) {
  Instantiate<SlideWinController>(Overlay())->Init(std::move(slide_names), std::move(callback),
                                                   close_button_active, is_page_active, slide_se,
                                                   close_button_se);
}

bool DataManager::HasOpenSlides() {
  return std::ranges::any_of(Overlay()->Children(), [](const Ref<Object>& window) {
    return window && window->Find<SlideWinController>();
  });
}

}  // namespace velumen
