#pragma once

#include <map>

#include "game/data/filters/PhonographShibori.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class QxTabButton;

/// The filter (shibori) of the voice list: owned or not, starred or not, and years. It edits a copy.
class PhonographRefineWindow : public QxWindow {
 public:
  /// Opens it. `confirmed` comes when the copy has become the filter.
  void Init(Callback<> confirmed, bool yearActive);

 private:
  void OnGetButton(int index) { Toggle(cacheShiboriInfo.get, index); }
  void OnFavoriteButton(int index) { Toggle(cacheShiboriInfo.favorite, index); }
  void Toggle(Flags<2>& pair, int index);
  void OnYearButton(int year);
  void OnAllYearButton();
  void OnResetButton();
  void OnOkButton();
  void ResetTab();

  Links<QxTabButton> getButtons{this, "owned"}, favoriteButtons{this, "favorite"};
  Link<QxTabButton> allyearTabButton{this, "allYears"};
  Link<Object> yearButtonObj{this, "years"}, body{this, "body"}, sheet{this, "windowObject"};
  TemplateLink yearShiboriButton{this, "year"};
  Operation owned{this, "OnGetButton", &PhonographRefineWindow::OnGetButton};
  Operation favorite{this, "TapFavorite", &PhonographRefineWindow::OnFavoriteButton};
  Operation all_years{this, "OnAllYearButton", &PhonographRefineWindow::OnAllYearButton};
  Operation reset{this, "OnResetButton", &PhonographRefineWindow::OnResetButton};
  Operation ok{this, "OnOkButton", &PhonographRefineWindow::OnOkButton};

  PhonographShibori cacheShiboriInfo;
  std::map<int, Ref<QxTabButton>> yearShiboriButtons;
  Callback<> detailCallback;
};

}  // namespace velumen
