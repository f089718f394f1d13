#pragma once

#include <string>

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Image;
class Label;

/// One background in its list.
class BackGroundPrefab : public Component {
 public:
  void SetWindow(const std::string& icon, bool is_selected, bool is_in_use);

 private:
  Link<Image> back_img{this, "picture"};
  Link<Object> frame{this, "frame"}, setting_icon{this, "inUse"};
};

/// One of the player's backgrounds is chosen, before a picture of it that fills the screen.
class BackSelectWindow : public QxWindow {
 public:
  static constexpr char kPhonographPicture[] = "phonograph_bg_1";
  /// `usual` stands for the id 0, and for one that no table knows.
  static std::string PictureOf(BackgroundId id, const std::string& usual);

  // Both open it; the icons' sheets must be loaded. `set` comes before a choice is sent, and with the old
  // one again if that fails. `closed` gets the name of the picture that holds then.
  void PhonographInit(BackgroundId current, Callback<BackgroundId> set, Callback<const std::string&> closed);
  /// For the background of the profile, which `set` has to write there.
  void MenuInit(BackgroundId current, Callback<BackgroundId> set, Callback<const std::string&> closed);

 private:
  void Select(BackgroundId id);
  void PhonographDefaultButton() { Select(BackgroundId::none); }
  void OnOKButton();
  Routine Save();
  void Leave();
  void OnPreviewButton();

  Link<Image> bg_img{this, "preview"};
  Link<CanvasGroup> win_prefab_canvas{this, "body"};
  Link<Label> bg_name_text{this, "backgroundName"};
  Link<CellList> list{this, "backgrounds"};
  Link<BackGroundPrefab> defaultButton{this, "defaultBackground"};
  Link<Object> returnButton{this, "returnButton"};
  Operation usual{this, "PhonographDefaultButton", &BackSelectWindow::PhonographDefaultButton};
  Operation ok{this, "OnOKButton", &BackSelectWindow::OnOKButton};
  Operation leave{this, "Leave", &BackSelectWindow::Leave};
  Operation preview{this, "OnPreviewButton", &BackSelectWindow::OnPreviewButton};

  BackgroundId first_background_id{}, selected_background_id{}, saved_background_id{};
  Callback<BackgroundId> setBgId;
  Callback<const std::string&> closeCallback;
  std::string defaultBgName;
};

}  // namespace velumen
