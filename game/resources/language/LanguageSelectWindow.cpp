/*
 * Asks for a language: Open keeps the callback and marks the current choice, OpenTab moves the
 * mark, and Confirm hands the choice on before closing, while Cancel closes without calling back.
 */
#include "game/resources/language/LanguageSelectWindow.h"

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {
const Registered<LanguageSelectWindow> registered;
}

void LanguageSelectWindow::Open(Language language, Callback<Language> confirmed) {
  confirmAction = std::move(confirmed);
  OpenTab(static_cast<int>(language));
  thisWin->Open();
}

void LanguageSelectWindow::OpenTab(int index) {
  selectedLanguage = index;
  // The index is the Language number, so the marks must lie in that order; None (1000) lights
  // none.
  for (int each = 0; each < std::ssize(point); ++each) point[each]->SetActive(each == index);
}

void LanguageSelectWindow::Confirm() {
  confirmAction(static_cast<Language>(selectedLanguage));
  CloseForGood();
}

void LanguageSelectWindow::Cancel() { CloseForGood(); }

void LanguageSelectWindow::CloseForGood() { thisWin->Dismiss(); }

}  // namespace velumen
