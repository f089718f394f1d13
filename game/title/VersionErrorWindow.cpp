/*
 * Puts both version numbers into the window as it opens; its button opens the store in the browser
 * and closes the window.
 */
#include "game/title/VersionErrorWindow.h"

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/text/Label.h"
#include "game/core/start/Environment.h"

namespace velumen {
namespace {

const Registered<VersionErrorWindow> registered;

}  // namespace

void VersionErrorWindow::Init(std::string next_version) {
  nowVer->SetText(Util::Version());
  nextVer->SetText(std::move(next_version));
  Open();
}

void VersionErrorWindow::UpdateApply() {
  Service<Device>().OpenInBrowser(Util::StoreURL());
  // OnClose is read at this moment, so it has to be set before the button is tapped.
  Close(OnClose);
}

}  // namespace velumen
