#include <numeric>

#include "engine/draw/Image.h"
#include "engine/templates/Showing.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

class LongListCell : public LoopContentBase<int> {
 public:
  void Draw() {
    caption->SetText(Localized("UTIL_ERROR_WINDOW_ERROR_CODE_TEXT", info));
    gauge->SetFillAmount(static_cast<float>(info * 3 % 11) / 10);
  }

 private:
  Link<Label> caption{this, "caption"};
  Link<Image> gauge{this, "gauge/fill"};
};

class LongListLoop : public ContentLoopVertical<int> {
  void ContentSetInfo(Cell& cell, const int&) override { static_cast<LongListCell&>(cell).Draw(); }
};

namespace {

const Registered<LongListCell, LongListLoop> registered;

const Showing long_list("LongList", [](Object& stage) {
  const Ref<Object> window = Instantiate("LongListShowing", &stage);
  std::vector<int> rows(2000);
  std::iota(rows.begin(), rows.end(), 1);
  window->FindBelow<LongListLoop>()->Init(std::move(rows));
  window->FindBelow<QxTabButton>()->SetTab(true);
});

}  // namespace
}  // namespace velumen
