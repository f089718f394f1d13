/*
 * Declares the slide view: Initialize takes the callback for the detail button, Open takes the
 * sprite names, and the operations connect the buttons. The position in the list is kept here
 * between swipes.
 */
#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Image;
class QxButtonSlide;
}  // namespace velumen

namespace velumen::Ikusei {

/// Slides about the special (tokusyu) command of a place.
class TokusyuHintView : public Component {
 public:
  void Initialize(Callback<> onClickDetail);
  /// Without slides nothing is shown.
  void Open(std::vector<std::string> slide_names);
  void OnClickCloseButton();

 private:
  void SwipeIndex(int step);
  void OnClickDetail() { onClickDetail(); }
  void RefreshButtonView();

  Link<QxWindow> window{this, "window"};
  Link<Image> main_slide{this, "main_slide"};
  // Linked to the same object as main_slide: one link changes the picture, the other hears the
  // drags on it.
  Link<QxButtonSlide> slideButton{this, "main_slide"};
  Link<Object> leftButton{this, "leftButton"};
  Link<Object> rightButton{this, "rightButton"};
  Operation swipe{this, "SwipeIndex", &TokusyuHintView::SwipeIndex};
  Operation detail{this, "Detail", &TokusyuHintView::OnClickDetail};
  Operation close{this, "CloseView", &TokusyuHintView::OnClickCloseButton};

  Callback<> onClickDetail;
  std::vector<std::string> slide_names;
  // Stays between 0 and the number of slides less one once Open has taken a list.
  int index = 0;
  // True while the old slide fades out; the fading in of the new one does not count.
  bool sliding = false;
};

}  // namespace velumen::Ikusei
