/*
 * Puts one progress value into a gauge and, as a percentage, into a label.
 */
#include "game/ui/loading/ProgressBar.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<ProgressBar> registered;

}  // namespace

void ProgressBar::SetProgress(float progress) {
  fill->SetFillAmount(progress);
  // Read back from the gauge, so that both agree; 0.999 gives 99%.
  percent->SetText(std::to_string(static_cast<int>(fill->FillAmount() * 100)) + "%");
}

}  // namespace velumen
