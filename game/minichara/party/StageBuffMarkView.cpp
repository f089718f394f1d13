/*
 * Decides how many marks a parameter gets and makes them blink. `ShowAnim` first sets the marks up
 * through `ShowMark`, which also stops an earlier loop.
 */
#include "game/minichara/party/StageBuffMarkView.h"

#include "engine/draw/Image.h"

namespace velumen {
namespace {

const Registered<StageBuffMarkView> registered;

constexpr float kBlinkInterval = 0.5f;

}  // namespace

// For {150, 120, 0, 150} the counts are 2, 1, 0 and 2: equal highest values both get two.
int StageBuffMarkView::CountOf(const std::vector<int>& magnification, std::size_t param) {
  if (param >= magnification.size() || magnification[param] <= 0) return 0;
  return magnification[param] == std::ranges::max(magnification) ? 2 : 1;
}

void StageBuffMarkView::ShowMark(int showMarkCount) {
  blinking.Kill();
  for (int i = 0; i < std::ssize(marks); ++i) {
    marks[i]->Node().SetActive(i < showMarkCount);
    marks[i]->SetAlpha(1);
  }
}

void StageBuffMarkView::ShowAnim(int showMarkCount) {
  ShowMark(showMarkCount);
  const Callback<> put_out(this, [this] {
    for (const Ref<Image>& mark : marks) mark->SetAlpha(0);
  });
  put_out();
  const Sequence round(this);
  // Hidden marks keep their beat too. With two marks the first lights at 0.5, the second at 1.0,
  // and both go out at 1.5 seconds.
  for (const Ref<Image>& mark : marks) round.Wait(kBlinkInterval).Call({this, [mark] { mark->SetAlpha(1); }});
  blinking = round.Wait(kBlinkInterval).Call(put_out).Looping(-1);
}

}  // namespace velumen
