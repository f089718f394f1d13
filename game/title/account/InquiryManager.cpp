/*
 * Leads from one menu window to a page of questions, to a web form or to the mail program. Open
 * keeps the caller's callback, and the close button hands it to the window as that closes. A form
 * takes the menu's place, while the questions and the mail leave the menu open.
 */
#include "game/title/account/InquiryManager.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/device/Platform.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/Environment.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/home/menu/HelpPages.h"
#include "game/title/account/InquiryWindow.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<InquiryManager> registered;

// The place in this list is the index that the menu's button sends: 0 gives opinion, 2 gives
// handover.
constexpr const char* kForms[] = {"opinion.html?", "manaishi.html?", "handover.html?"};
constexpr const char* kOtherForm = "trouble.html?";

}  // namespace

void InquiryManager::Open(Callback<> closed) {
  OnClose = std::move(closed);
  win->Open();
}

void InquiryManager::OnClickCloseButton() { win->Close(OnClose); }

void InquiryManager::OnClickShitsumonButton() {
  Instantiate<HelpWebView>(&Node())->Open("?openTargetItem=" + PercentEncode("よくあるご質問") +
                                          "&openTargetMajorItem=" + PercentEncode("お問い合わせ"));
}

void InquiryManager::OnClickMailButton(int index) {
  // An index outside the list, such as 3 or -1, falls to kOtherForm, so nothing is read past
  // either end.
  const char* page = index >= 0 && index < std::ssize(kForms) ? kForms[index] : kOtherForm;
  Instantiate<InquiryWindow>(Node().Parent())
      ->Open(Service<ServerListEnv>().INQUIRY_URL + page + Util::GetInquryURLParam(index));
  OnClickCloseButton();
}

void InquiryManager::LaunchMailApp() {
  Device& device = Service<Device>();
  std::string body =
      Format("OS:【{0}】\n機種:【{1}】\n端末コード:【{2}】\nデバッグID:【{3}】\n", device.operating_system,
             device.model, device.unique_id, Service<Analytics>().user_id);
  // On Android each line break gets an HTML break in front. This has to happen before
  // PercentEncode, which would leave no plain line break to replace.
  if (Util::isAndroid()) body = ReplaceAll(body, "\n", "<br />\n");
  device.OpenInMailProgram("mailto:" + Service<ServerListEnv>().SUPPORT_MAIL +
                           "?subject=" + PercentEncode("お問い合わせ - ID:" + Util::Uid()) +
                           "&body=" + PercentEncode(body));
}

}  // namespace velumen
