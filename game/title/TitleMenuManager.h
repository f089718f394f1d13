#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class QxWindow;

/// The title's menu with its button: the tools for an account that work without logging in, and the
/// publisher's pages.
class TitleMenuManager : public Component {
 public:
  void OpenMenu();
  void OpenTransfer() { OpenTool("TransferManager"); }

 private:
  void CloseMenu();
  void OpenTool(const std::string& template_name);
  void OnClickAgreementButton();
  void OnClickInquiryButton();
  void OnClickTwitterButton();
  void OnClickOfficialButton();

  Link<QxWindow> menuWindow{this, "menuWindow"};
  /// Lies over the button that deletes the account while there is none.
  Link<Object> titleMenuButtonGrayout{this, "noAccount"};
  Link<Object> signIn{this, "signIn"};
  Operation open_tool{this, "OpenTool", &TitleMenuManager::OpenTool};
  Operation terms{this, "Terms", &TitleMenuManager::OnClickAgreementButton};
  Operation open_menu{this, "OpenMenu", &TitleMenuManager::OpenMenu};
  Operation close_menu{this, "CloseMenu", &TitleMenuManager::CloseMenu};
  Operation inquiry{this, "Inquiry", &TitleMenuManager::OnClickInquiryButton};
  Operation social{this, "Social", &TitleMenuManager::OnClickTwitterButton};
  Operation community{this, "Community", &TitleMenuManager::OnClickOfficialButton};
};

}  // namespace velumen
