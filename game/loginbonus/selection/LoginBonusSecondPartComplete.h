#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/daily/LoginOffers.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
struct SelectLogBoApi;

/// A gift to choose, for those who have read the story's second part: three books, of which the first that is
/// tapped opens.
class LoginBonusSecondPartComplete : public Component {
 public:
  /// Opens the scene's curtain, and ends when the player has seen what he got. A choice that the server
  /// refuses is given back, twice; then it is left for the next login.
  Task PlayAnimation(LoginBonusSelectionsApi group);

 private:
  void Choose(int number);
  Task SelectAnimation();
  Task ShowResult(SelectLogBoApi result);

  Link<Image> backGroundImage{this, "backGroundImage"};
  Links<Object> books{this, "book"};
  Link<Object> openBook{this, "openBook"};
  Link<Object> burst{this, "burst"};
  Link<CanvasGroup> fadeOutCanvasGroup{this, "fadeOutCanvasGroup"};
  Link<Label> limitDateText{this, "limitDateText"};
  Operation choose{this, "Choose", &LoginBonusSecondPartComplete::Choose};

  int selectNumber = 0;  // from 1
};

}  // namespace velumen
