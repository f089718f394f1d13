/*
 * Shows a web page inside a window and switches between the loading sign, the page and the failure
 * sign. Build connects the page's three events; Open resets the signs and starts loading, and
 * Loaded or Failed then settles them. Messages from the page come in through Hear, which passes
 * them on to the current listener.
 */
#include "game/ui/web/QxWebView.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/pages/WebPage.h"
#include "engine/values/Strings.h"
#include "game/core/start/ServerList.h"
#include "game/core/start/ServerListEnv.h"

namespace velumen {
namespace {

const Registered<QxWebView> registered;

constexpr std::string_view kForBrowser = "browser:";

bool IsGameHost(const Url& url) {
  for (const std::string& base :
       {Util::SERVER_URL(), Util::API_URL(), Service<ServerListEnv>().INQUIRY_URL}) {
    // An address that can't be parsed is skipped, and the hosts must be equal: a subdomain of one
    // does not count.
    const std::optional<Url> own = Url::Parse(base);
    if (own && own->host == url.host) return true;
  }
  return false;
}

}  // namespace

void QxWebView::Build() {
  Service<WebPages>().is_own_host = IsGameHost;
  page->OnLoaded.Add(this, &QxWebView::Loaded);
  page->OnFailed.Add(this, &QxWebView::Failed);
  page->OnMessage.Add(this, &QxWebView::Hear);
}

void QxWebView::Open(std::string url, const Headers& headers, Callback<const std::string&> hear) {
  // Set before the page opens, so that its first message finds the new listener.
  onJS = std::move(hear);
  loadingWin->SetActive(true);
  failure->SetActive(false);
  Node().SetActive(true);
  page->Open(std::move(url), headers);
}

void QxWebView::Close() {
  page->Close();
  Node().SetActive(false);
}

void QxWebView::Loaded() {
  loadingWin->SetActive(false);
  failure->SetActive(false);
  // Has the page report its user agent as a message that starts with "ua=".
  page->RunScript("app.send('ua=' + navigator.userAgent)");
}

void QxWebView::Failed() {
  loadingWin->SetActive(false);
  // A link that leads nowhere leaves the page that it stands on.
  failure->SetActive(!page->GetSprite());
}

void QxWebView::Hear(const std::string& message) {
  // The tap is asked for last, so messages without the prefix don't use it up.
  if (Contains(message, kForBrowser) && page->TakeTap()) {
    Service<Device>().OpenInBrowser(Util::ReplaceUrlInfo(ReplaceAll(message, kForBrowser, "")));
  }
  // A copy: the listener may open another page.
  const Callback<const std::string&> listener = onJS;
  listener(message);
}

}  // namespace velumen
