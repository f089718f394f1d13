/*
 * Registers the showing "LongList": a window whose list holds 2,000 rows, numbered from 1. Each
 * row reaches `LongListCell::Show`, which derives both the caption and the gauge from that number
 * alone, so a cell can be reused for another row.
 */
#include <numeric>

#include "engine/draw/Image.h"
#include "engine/templates/Showing.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

class LongListCell : public Component {
 public:
  void Show(int row) {
    caption->SetText(Localized("UTIL_ERROR_WINDOW_ERROR_CODE_TEXT", row));
    // Runs through tenths from 0 to 1: row 5 gives 15 % 11 = 4, so 0.4, and row 7 gives a full
    // gauge.
    gauge->SetFillAmount(static_cast<float>(row * 3 % 11) / 10);
  }

 private:
  Link<Label> caption{this, "caption"};
  Link<Image> gauge{this, "gauge/fill"};
};

namespace {

const Registered<LongListCell> registered;

const Showing long_list("LongList", [](Object& stage) {
  const Ref<Object> window = Instantiate("LongListShowing", &stage);
  std::vector<int> rows(2000);
  std::iota(rows.begin(), rows.end(), 1);
  window->FindBelow<CellList>()->Show<LongListCell>(std::move(rows));
  window->FindBelow<QxTabButton>()->SetTab(true);
});

}  // namespace
}  // namespace velumen
