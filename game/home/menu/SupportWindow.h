#pragma once

#include "game/home/HomeGameWindow.h"
#include "game/home/menu/AgreementWindow.h"

namespace velumen {

/// Leads to the terms (kiyaku), the privacy policy and the inquiry (otoiawase) page. It waits unseen while
/// one of the first two is shown.
class SupportWindow : public HomeGameWindow {
 protected:
  void InnerClose() override;

 private:
  void OpenKiyakuWindow() { OpenAgreement(AgreementType::TermsOfMembership); }
  void OpenPrivacyPolicyWindow() { OpenAgreement(AgreementType::PrivacyPolicy); }
  void OpenOtoiawaseWindow();
  void OpenAgreement(AgreementType type);

  Operation terms{this, "OpenKiyakuWindow", &SupportWindow::OpenKiyakuWindow};
  Operation privacy{this, "OpenPrivacyPolicyWindow", &SupportWindow::OpenPrivacyPolicyWindow};
  Operation inquiry{this, "OpenOtoiawaseWindow", &SupportWindow::OpenOtoiawaseWindow};
  Ref<AgreementWindow> agreement;
};

}  // namespace velumen
