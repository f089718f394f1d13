#pragma once

#include <string>
#include <vector>

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class QxButton;
struct PointerEvent;

/// Pictures that the player pages through with the arrows or by swiping. Paging on from the last closes it.
/// HelpWindow.h knows the pictures of each topic.
class SlideWinController : public QxWindow {
 public:
  /// Without `close_button_active` it can't be closed before the last slide. `callback` runs when it has
  /// closed, also if there was nothing to show.
  void Init(std::vector<std::string> slide_names, Callback<> callback, bool close_button_active,
            bool is_page_active, CommonSE slide_se, CommonSE close_button_se);

  /// So many slides on, or back.
  void SwipeIndex(int by);
  void CloseWin();

 private:
  void Loaded();
  void Slide(const PointerEvent& data);
  void OnClickCurtain();
  void SetSlides();
  void ShowSlide();
  Tween FadeSlide(float alpha);
  void RefreshButtonView();
  int LastIndex() const { return static_cast<int>(slide_names.size()) - 1; }

  Link<Image> main_slide{this, "slide"};
  Link<CanvasGroup> main_group{this, "slide"};
  Link<QxButton> close_button{this, "closeButton"};
  Link<Object> left_butt{this, "previous"};
  Link<Object> rigth_butt{this, "next"};
  Link<Object> pagePlate{this, "pagePlate"};
  Link<Label> pageCountText{this, "pageCount"};
  Operation swipe_index{this, "SwipeIndex", &SlideWinController::SwipeIndex};
  Operation close_win{this, "CloseWin", &SlideWinController::CloseWin};
  Operation on_click_curtain{this, "OnClickCurtain", &SlideWinController::OnClickCurtain};

  std::vector<std::string> slide_names;
  Callback<> callback;
  int index = 0;
  bool closed = false;
  bool hit_end = false;  // the close button is there from the first slide on
  bool sliding = false;
  CommonSE click_slide_se = CommonSE::tap;
  CommonSE close_button_se = CommonSE::cancel;
};

namespace DataManager {
/// Opens it in the `Overlay`: a change of scene takes it away, and `callback` does not come then.
void InitSlideController(std::vector<std::string> slide_names, Callback<> callback = {},
                         bool close_button_active = true, bool is_page_active = true,
                         CommonSE slide_se = CommonSE::tap, CommonSE close_button_se = CommonSE::cancel);
/// Also while their pictures load.
bool HasOpenSlides();
}  // namespace DataManager

}  // namespace velumen
