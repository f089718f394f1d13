#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class CanvasGroup;
class GameOptionWin;
class Image;
class QxStoryEndMoviePlayerController;
class StoryLogWindow;
class StoryReader;

/// The menu of a story: five lanterns for auto, skip, the backlog, the options and the heart.
class QxMenuController : public Component {
 public:
  /// With the menu button out of sight, until the title cards are over.
  void Init();
  void ShowMenuButton();
  void DisableAuto();
  void OnFrame() override;
  /// Only skipping is left while a film plays.
  void SetMovieMode(bool on);

 private:
  enum Lantern { kAuto, kSkip, kLog, kOptions, kFavorite };

  void ActiveMenu(bool open);
  void UpdateAutoButton();
  void MenuButton() { ActiveMenu(!menuOpenFlag); }
  void AutoButton();
  void SkipButton();
  void OpenLog();
  void OpenGameOptionWin();
  void FavoriteButton();
  void ShowHeart(bool on);

  Link<StoryReader> reader{this, "reader"};
  Link<StoryLogWindow> logWindow{this, "logWindow"};
  Link<GameOptionWin> option_win{this, "option_win"};
  Link<QxStoryEndMoviePlayerController> movie{this, "endMoviePlayerController"};
  Link<Object> menu_button_group{this, "menu_button_group"}, AutoObj{this, "AutoObj"};
  Link<Image> menu_button{this, "menu_button"}, auto_icon{this, "autoIcon"};
  Links<Image> lanterns{this, "lantern"};
  Links<Image> favorite_marks{this, "favorite_mark"};  // empty, filled
  TemplateLink favorite_eff_obj{this, "favorite_eff_obj"};
  /// Each for off and on.
  PictureList menu_button_spr{this, "menu_button_spr"}, lantern_spr{this, "lantern_spr"},
      auto_icon_spr{this, "auto_icon_spr"};
  Operation toggle{this, "MenuButton", &QxMenuController::MenuButton};
  Operation auto_button{this, "AutoButton", &QxMenuController::AutoButton};
  Operation skip{this, "SkipButton", &QxMenuController::SkipButton};
  Operation open_log{this, "OpenLog", &QxMenuController::OpenLog};
  Operation open_options{this, "OpenGameOptionWin", &QxMenuController::OpenGameOptionWin};
  Operation favorite{this, "FavoriteButton", &QxMenuController::FavoriteButton};

  bool menuOpenFlag = false;
  bool shows_auto = false;
  bool is_button_shown = false;
  Tween heart_glow;
};

}  // namespace velumen
