#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"

namespace velumen {

class AprilFoolGuest;
class Image;
class Label;
class NewUserManager;
class TitleDebugController;
class WarningUserWindow;

/// The scene "Title", which every start passes. A tap registers a new player, has a known one accept new
/// terms, or logs in; then the player is sent on to where the game goes on. Whatever the server refuses on
/// the way, the title stays and can be tapped again.
class TitleSceneController : public SingletonComponent<TitleSceneController> {
 public:
  void Build() override;
  void OnStart() override;

  /// The device has another account now, or none: asks again for the terms and the pictures. `done` comes
  /// whatever the server says.
  void Refresh(Callback<> done);
  void PlayTitleVoice();
  bool IsForceAFMinigame() const;

 private:
  void Dress();
  void LoadAndSetImage(Callback<> callback);
  void SetImages();
  void Show();
  void ShowAprilDoor();
  void StartTapToStart();

  void OnWindowBtnTap();
  void SendLoginAPI();
  void CreateNewUser();
  void LoginAPICallback();
  void WarningRead();
  bool IsGoTitle() const;
  void NextFuncLoginAPICallback();
  bool PresentAnniversary();

  void SelectLanguage();
  void CloseApplication();
  Ref<AprilFoolGuest> AfTitleController() const;

  Link<Object> root_canvas_rect{this, "canvas"};
  Link<Object> title_ui_rect{this, "titleUi"};
  Link<Image> title_image{this, "titleImage"};
  /// What stands before the built-in picture, and goes with it.
  Link<Object> cast{this, "cast"};
  Link<Image> logo_image{this, "logo"};
  Link<Image> tap_to_start{this, "tapToStart"};
  Link<Image> live2d_logo{this, "makersMark"};
  Link<Label> versionText{this, "version"};
  Link<NewUserManager> newUserManager{this, "newUserManager"};
  Link<WarningUserWindow> warningUserWindow{this, "warningUserWindow"};
  Setting<std::vector<std::string>> title_voice{this, "voices"};
  Setting<bool> isPostTitleAPI{this, "isPostTitleAPI", true};
  Operation tap{this, "OnWindowBtnTap", &TitleSceneController::OnWindowBtnTap};
  Operation select_language{this, "SelectLanguage", &TitleSceneController::SelectLanguage};
  Operation close_application{this, "CloseApplication", &TitleSceneController::CloseApplication};

  Ref<TitleDebugController> debug_obj;
  /// The player is on the way to another scene.
  bool login_success = false;
};

}  // namespace velumen
