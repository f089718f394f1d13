#pragma once

#include "engine/templates/Link.h"
#include "game/resources/language/Language.h"

namespace velumen {

class QxWindow;

/// Asks which language the player wants. `LocalizeManager::OpenSelectWindow` opens it.
class LanguageSelectWindow : public Component {
 public:
  /// `confirm` comes before the window closes.
  void Open(Language language, Callback<Language> confirm);
  void OpenTab(int index);
  void Confirm();
  void Cancel();

 private:
  void CloseForGood();

  Link<QxWindow> thisWin{this, "languageWindow"};
  Links<Object> point{this, "point"};  // the mark of each language
  Operation openTab{this, "OpenTab", &LanguageSelectWindow::OpenTab};
  Operation confirm{this, "Confirm", &LanguageSelectWindow::Confirm};
  Operation cancel{this, "Cancel", &LanguageSelectWindow::Cancel};

  int selectedLanguage = 0;
  Callback<Language> confirmAction;
};

}  // namespace velumen
