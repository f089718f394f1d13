/*
 * Asks first, then clears the downloaded files behind a progress window and ends with a notice.
 * OnClose goes with whichever comes last, the cancelled question or that notice.
 */
#include "game/title/account/CacheDeleteManager.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<CacheDeleteManager> registered;

}  // namespace

void CacheDeleteManager::Open(Callback<> closed) {
  OnClose = std::move(closed);
  win->Open();
}

void CacheDeleteManager::OnClickCancelButton() { win->Close(OnClose); }

void CacheDeleteManager::OnClickOKButton() {
  // Set before the window opens, so that it comes up at 0%. The clearing itself waits until the
  // window is open.
  ShowProgress(0);
  win->Close();
  progressWin->Open({this, [this] { Start(Process()); }});
}

Task CacheDeleteManager::Process() {
  const Ref<ContentUpdate> content = ContentUpdate::Instance();
  co_await content->Start(content->ClearCache({this, &CacheDeleteManager::ShowProgress}));
  // Fills the bar whatever the last reported step was.
  ShowProgress(1);
  progressWin->Close();
  ShowOkNotice(Localized("TITLE_CACHE_DONE_TEXT"), OnClose);
}

// The bar takes the fraction, the label whole percents: 0.05 gives "5%".
void CacheDeleteManager::ShowProgress(float done) {
  progressBar->SetFillAmount(done);
  progressPercent->SetText(Format("{0:0}%", done * 100));
}

}  // namespace velumen
