#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/home/HomeGameScreen.h"

namespace velumen {

class CanvasGroup;
class HomeGameWindow;
class Image;

/// The screen "Menu": a grid of icons, each of which opens a window.
class MenuGameScreen : public HomeGameScreen {
 public:
  void OpenScreen(Callback<> shown) override;
  void CloseScreen(Callback<> hidden) override;
  /// Closes its windows, and opens the one that the return record names.
  void ResetScreen() override;

  /// Opens the window of that template. Ignored while another one is open.
  void OnMenuButton(std::string window);
  void OpenProfile();
  /// May be asked for while the switch to the menu is still under way.
  void OpenFriendSelectWindow();
  /// From any screen at home.
  static void LeadToFriends();
  void OpenConfirmTitle();

 private:
  void Show(Callback<> shown);
  /// Gives whether there was one.
  bool OpenPendingWindow();
  std::vector<Ref<CanvasGroup>> Icons() const;
  Routine FadeInAnimation(bool skip);
  void FadeMenu(float alpha, Callback<> done);
  void ReOpenMenu();
  Task OpenFriendsWhenShown();

  Link<CanvasGroup> menu_canvas_group{this, "menu"};
  Link<CanvasGroup> dont_touch_curtain_back{this, "curtain"};
  Link<Image> backdrop{this, "backdrop"};
  Link<Object> instantiate_win_parent{this, "winParent"};
  Operation on_menu_button{this, "OnMenuButton", &MenuGameScreen::OnMenuButton};
  Operation open_profile{this, "OpenProfile", &MenuGameScreen::OpenProfile};
  Operation open_friends{this, "OpenFriends", &MenuGameScreen::OpenFriendSelectWindow};
  Operation open_confirm_title{this, "OpenConfirmTitle", &MenuGameScreen::OpenConfirmTitle};

  Ref<HomeGameWindow> last_win, profile_win, friendSelectWin;
  Tween menu_fade;
  /// A window is open or on its way.
  bool isChangeScreen = false;
};

}  // namespace velumen
