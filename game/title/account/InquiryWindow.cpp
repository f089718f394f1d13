/*
 * Shows a support form in a web window and acts on the messages that come back from it. Open
 * passes Hear along with the address, and Hear closes the window, opens the mail program or plays
 * a sound, by the words it finds. Close waits for the web window to finish before it destroys the
 * node.
 */
#include "game/title/account/InquiryWindow.h"

#include "engine/device/Device.h"
#include "engine/pages/WebPage.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Strings.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/web/QxWebViewWindow.h"

namespace velumen {
namespace {

const Registered<InquiryWindow> registered;

/// Cuts the mark and what follows off the text, and gives what follows.
std::string_view CutAt(std::string_view& text, std::string_view mark) {
  // With the mark "&body=", the text "a&body=b" is cut to "a" and "b" is returned. Without the
  // mark the text stays whole and the result is empty.
  const std::size_t at = text.find(mark);
  if (at == text.npos) return {};
  return std::exchange(text, text.substr(0, at)).substr(at + mark.size());
}

/// Of "mailto:ADDRESS&subject=SUBJECT&body=BODY", whose texts are as the player has typed them.
std::string MailUrl(std::string_view request) {
  // The body stands last and is cut first; a cut at the subject would take the body along with it.
  const std::string_view body = CutAt(request, "&body=");
  const std::string_view subject = CutAt(request, "&subject=");
  return std::string(request) + (Contains(request, "?") ? "&" : "?") + "subject=" + PercentEncode(subject) +
         "&body=" + PercentEncode(body);
}

}  // namespace

void InquiryWindow::OpenOver(const std::string& url, Object& window) {
  const Ref<InquiryWindow> inquiry = Instantiate<InquiryWindow>(&window);
  inquiry->backKey->SetOverScene();
  inquiry->Open(url);
}

void InquiryWindow::Open(const std::string& url) {
  Node().Find<QxWebViewWindow>()->Open(url, {}, {this, &InquiryWindow::Hear});
}

void InquiryWindow::Close() {
  Node().Find<QxWebViewWindow>()->Close({this, [this] { Node().Destroy(); }});
}

void InquiryWindow::Hear(const std::string& message) {
  const std::size_t mail_at = message.find("mailto");
  log::Message("message : " + message.substr(0, mail_at));  // a mail holds the player's names
  if (Contains(message, "closeContactPage")) {
    AudioManager::Instance()->PlaySe(CommonSE::cancel);
    Close();
  }
  if (!Contains(message, "okContactPage")) {
    // TakeTap is asked only when the message holds a mail, so other messages never reach it.
    if (mail_at == message.npos || !Node().FindBelow<WebPage>()->TakeTap()) return;
    Service<Device>().OpenInMailProgram(MailUrl(std::string_view(message).substr(mail_at)));
  }
  AudioManager::Instance()->PlaySe(CommonSE::enter);
}

}  // namespace velumen
