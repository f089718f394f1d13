/*
 * Ties the scene's named objects and its three button operations to the routines that enter, leave
 * and turn the book. Two BookPage links take part, and a BookPlace and a Running are kept between
 * touches. Leaving goes through Start, so the back button's handler returns while the routine
 * still runs.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/house/book/BookRules.h"

namespace velumen {

class BookPage;
class CanvasGroup;
class Image;
class Label;
class QxTabButton;
class SwipeArea;

/// The scene "SageBook": two pages of notes on each wizard. It opens and closes the book and turns its pages.
class BookOfSageController : public Component {
 public:
  void OnStart() override;

 private:
  Routine Enter();
  Routine StartAnimation();
  Routine Leave();
  Routine Flip(BookPlace to, bool forward);
  void Show(BookPlace place);
  void SwitchChara(CharaId chara);
  void OnKuniTab(int kuni);
  void OnArrow(int by);
  void OnBackButton() { Start(Leave()); }
  void OpenTutorial();

  Link<Image> background{this, "background"};
  Link<Object> book{this, "book"}, cover{this, "cover"}, openEffect{this, "openEffect"},
      windows{this, "windows"};
  Link<Object> ribbons{this, "ribbons"}, pager{this, "pager"}, tutorialPicture{this, "tutorialPicture"};
  Link<BookPage> page{this, "page"}, leaf{this, "leaf"};
  // Bound to the same name as the book link above, so swipes are heard on the book object itself.
  Link<SwipeArea> swipe{this, "book"};
  Link<Label> pageNumber{this, "pageNumber"};
  Links<QxTabButton> kuniTabs{this, "kuniTab"};
  Links<Object> arrows{this, "arrow"};
  Links<Image> dots{this, "dot"};
  Links<CanvasGroup> closeAnimCanvasGroups{this, "controls"};
  Setting<Color> dotOn{this, "dotOn"}, dotOff{this, "dotOff"};
  Operation tab{this, "OnKuniTab", &BookOfSageController::OnKuniTab};
  Operation arrow{this, "OnArrow", &BookOfSageController::OnArrow};
  Operation back{this, "OnBackButton", &BookOfSageController::OnBackButton};

  // Starts as the first page of character 1, the defaults of BookPlace.
  BookPlace shown;
  Running flipping;
};

}  // namespace velumen
