#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// A purchase was not completed. The window leads straight to the support form, and stays open beneath it.
class PurchaseErrorWindow : public QxWindow {
 public:
  enum class InquiryType { Mana = 1, Other = 3 };

  void Open(const std::string& title, const std::string& description, int error, InquiryType type);
  void OnCloseButton();
  void OnInquiryButton();

 private:
  Link<Label> titleText{this, "titlePlate/title"};
  Link<Label> descriptionText{this, "descriptionText"};
  Link<Label> errorCodeText{this, "errorCodeText"};
  Link<Label> inquiryButtonText{this, "inquiryButton/label"};
  Operation close_button{this, "OnCloseButton", &PurchaseErrorWindow::OnCloseButton};
  Operation inquiry_button{this, "OnInquiryButton", &PurchaseErrorWindow::OnInquiryButton};

  InquiryType inquiryType = InquiryType::Mana;
};

}  // namespace velumen
