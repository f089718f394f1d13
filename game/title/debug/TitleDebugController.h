#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class InputField;
class Label;
class QxWindow;

/// The testers' panel on the title. Only the debug and the test flavour make it (`./play --debug`). Its texts
/// are no keys: players never see them.
class TitleDebugController : public Component {
 public:
  void Build() override;
  /// At the tap on the title: the password is stored, and the speed applies from then on.
  void SetCheatInfo();

 private:
  enum class Cheat { Stories, Slots, ChanceStage, LoveStories, Hunger, Episodes, UnderstandingResets };

  void UIHideSet(bool isHide);
  void OpenWindow(const std::string& name);
  void ConfirmDegugPassward();
  void SetDebugPassword();
  void ClickConnectChangeButton();
  void ShowServer();
  void ClickFPSView();
  void ClickFileVerReturn();
  void ClickUserDeleteButton();
  void ClickWizardsHouseGreeting();
  void ClickBackgroundTimeMachineCheck();
  void PostCheat(Cheat cheat);

  Link<Object> debug_ui_open_button{this, "showPanel"};
  Link<Object> debug_ui_hide_object{this, "panel"};
  Link<InputField> debug_passward{this, "password"};
  Link<Label> debug_passward_text{this, "passwordInClear"};
  Link<Label> debug_passward_button_text{this, "showPassword/label"};
  Link<InputField> speed_mode{this, "speed"};
  Link<Label> connect_server_text{this, "serverName"};
  Link<Object> windows{this, "windows"};

  Operation hide{this, "Hide", &TitleDebugController::UIHideSet};
  Operation open{this, "OpenWindow", &TitleDebugController::OpenWindow};
  Operation show_password{this, "ShowPassword", &TitleDebugController::ConfirmDegugPassward};
  Operation other_server{this, "OtherServer", &TitleDebugController::ClickConnectChangeButton};
  Operation frame_rate{this, "FrameRate", &TitleDebugController::ClickFPSView};
  Operation reset_files{this, "ResetFileVersion", &TitleDebugController::ClickFileVerReturn};
  Operation forget{this, "ForgetAccount", &TitleDebugController::ClickUserDeleteButton};
  Operation greeting{this, "Greeting", &TitleDebugController::ClickWizardsHouseGreeting};
  Operation background{this, "BackgroundClock", &TitleDebugController::ClickBackgroundTimeMachineCheck};
  Operation cheat{this, "Cheat", &TitleDebugController::PostCheat};
};

}  // namespace velumen
