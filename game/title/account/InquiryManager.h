#pragma once

#include "engine/templates/Link.h"
#include "game/title/TitleTool.h"

namespace velumen {

class QxWindow;

/// A menu of the ways to the support team: common questions, four forms, a prepared mail. It is for an
/// edition without a support site, whose title menu opens it with "OpenTool InquiryManager".
class InquiryManager : public Component, public TitleTool {
 public:
  void Open(Callback<> closed) override;

 private:
  /// Shitsumon: the questions that are often asked.
  void OnClickShitsumonButton();
  /// 0 opinion, 1 mana stones, 2 transfer, any other trouble.
  void OnClickMailButton(int index);
  void LaunchMailApp();
  void OnClickCloseButton();

  Link<QxWindow> win{this, "win"};
  Operation questions{this, "Questions", &InquiryManager::OnClickShitsumonButton};
  Operation form{this, "Form", &InquiryManager::OnClickMailButton};
  Operation mail{this, "Mail", &InquiryManager::LaunchMailApp};
  Operation close{this, "Cancel", &InquiryManager::OnClickCloseButton};
  Callback<> OnClose;
};

}  // namespace velumen
