/*
 * Shows slides one at a time and fades between them. Open stores the names and lets the window
 * appear once their sprites are loaded; a drag or an arrow then goes through SwipeIndex, which
 * moves index and swaps the sprite while the image is invisible. The arrows follow index, and
 * sliding keeps a drag from stepping again too early.
 */
#include "game/training/windows/TokusyuHintView.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/ui/gestures/QxButtonSlide.h"

namespace velumen::Ikusei {
namespace {

const Registered<TokusyuHintView> registered;

// Length of one half of a change: fading out and in again takes 0.4 together.
constexpr float kSlideFade = 0.2f;

}  // namespace

void TokusyuHintView::Initialize(Callback<> detail_pressed) {
  onClickDetail = std::move(detail_pressed);
  slideButton->OnSlide.Replace(this, [this](const PointerEvent& slide) {
    // One drag can report many movements. After the first step the others are ignored until the
    // sprite has been swapped. A purely vertical movement has no delta.x and does nothing.
    if (!sliding && slide.delta.x != 0) SwipeIndex(slide.delta.x > 0 ? 1 : -1);
  });
}

void TokusyuHintView::Open(std::vector<std::string> names) {
  if (names.empty()) return;
  slide_names = std::move(names);
  index = 0;
  RefreshButtonView();
  ResourceManager::Instance()->LoadSpritesbyList(slide_names, {this, [this] {
                                                                 // A fade from an earlier showing could still be
                                                                 // changing the alpha, so it is stopped and sliding
                                                                 // and alpha are put back by hand.
                                                                 KillTweens(Ref<Image>(main_slide));
                                                                 sliding = false;
                                                                 main_slide->SetSprite(slide_names[index]);
                                                                 main_slide->SetAlpha(1);
                                                                 window->Open();
                                                               }});
}

void TokusyuHintView::OnClickCloseButton() { window->Close(); }

void TokusyuHintView::SwipeIndex(int step) {
  IkuseiSoundManager::PlaySE(CommonSE::tab_change);
  // With two slides at index 1, a step of 1 gives 2 and is refused. The sound has been played by
  // then.
  if (index + step < 0 || index + step >= std::ssize(slide_names)) return;
  index += step;
  RefreshButtonView();
  sliding = true;
  // The arrows do not look at sliding, so a step can arrive in the middle of a fade; the newest
  // one replaces it.
  KillTweens(Ref<Image>(main_slide));
  FadeTo(main_slide, 0, kSlideFade).Then({this, [this] {
                                            sliding = false;
                                            main_slide->SetSprite(slide_names[index]);
                                            FadeTo(main_slide, 1, kSlideFade);
                                          }});
}

void TokusyuHintView::RefreshButtonView() {
  leftButton->SetActive(index > 0);
  rightButton->SetActive(index + 1 < std::ssize(slide_names));
}

}  // namespace velumen::Ikusei
