#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Label;
class QxWebView;

enum class AgreementType { TermsOfMembership, PrivacyPolicy };

/// Shows the terms of service or the privacy policy. It is gone once it has closed.
class AgreementWindow : public Component {
 public:
  /// Opens it. `closed` comes when it begins to close.
  void Init(AgreementType type, Callback<> closed = {});
  void CloseWindow();

 private:
  Link<Label> titleText{this, "titlePlate/title"};
  Link<QxWebView> webView{this, "webView"};
  Operation close{this, "CloseAgreement", &AgreementWindow::CloseWindow};
  Callback<> closeAction;
};

}  // namespace velumen
