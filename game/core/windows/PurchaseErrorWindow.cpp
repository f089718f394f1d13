/*
 * Tells the player about a failed purchase and offers a way to the support form. Open must come
 * first, because it stores the inquiry type from which OnInquiryButton later builds the address.
 */
#include "game/core/windows/PurchaseErrorWindow.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/ServerListEnv.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<PurchaseErrorWindow> registered;

}  // namespace

void PurchaseErrorWindow::Open(const std::string& title, const std::string& description, int error,
                               InquiryType type) {
  inquiryType = type;
  titleText->SetText(title);
  descriptionText->SetText(description);
  errorCodeText->SetText(Localized("WIZARD_ROOM_PURCHASE_ERROR_WINDOW_ERROR_CODE_TEXT", error));
  inquiryButtonText->SetKey(type == InquiryType::Other ? "WIZARD_ROOM_PURCHASE_ERROR_WINDOW_OTHER_BUTTON"
                                                       : "WIZARD_ROOM_PURCHASE_ERROR_WINDOW_MANA_BUTTON");
  // The qualifier is needed: the four-argument Open hides the base class's, so a bare Open() would
  // not compile.
  QxWindow::Open();
}

void PurchaseErrorWindow::OnCloseButton() { Dismiss(); }

void PurchaseErrorWindow::OnInquiryButton() {
  // Both names end in "?" since the parameters follow directly. The type goes along as its number,
  // 1 for Mana and 3 for Other.
  const char* form = inquiryType == InquiryType::Other ? "trouble.html?" : "manaishi.html?";
  ErrorManager::Instance()->open_inquiry(
      Service<ServerListEnv>().INQUIRY_URL + form + Util::GetInquryURLParam(static_cast<int>(inquiryType)),
      Node());
}

}  // namespace velumen
