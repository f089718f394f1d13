/*
 * Declares the window that edits the filter of the event chapters. Its handlers work on a draft,
 * and the player's own filter is replaced only when the choice is decided.
 */
#pragma once

#include <map>

#include "game/data/filters/EventScenarioShibori.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class QxTabButton;

/// The filter of the events' chapters. It edits a copy; a group in which nothing or all is chosen admits all.
class EventStoryRefineWindow : public QxWindow {
 public:
  /// `decided` comes when the copy has become the player's filter.
  void Init(Callback<> decided);

 private:
  void MakeYears();
  void MakeFaces();
  void Refresh();

  void TapKuniSubete();
  void TapKuni(int kuni);
  void TapChara(CharaId chara);
  void TapYearSubete();
  void TapYearButton(int year);
  void TapTypeSubete();
  void TapType(int type);
  void TapUnreadSubete();
  void TapUnread();
  void ResetShiborikomi();
  void OpenCharaWin();
  void CancelChara();
  void ConfirmChara();
  void OnDecideButton();
  // Leaves the player's filter as it was and does not run the callback, since the taps have
  // changed only the draft.
  void OnCancelButton() { Dismiss(); }

  using Self = EventStoryRefineWindow;
  // The two parts take turns: opening the characters closes the main part, and confirming or
  // cancelling brings it back.
  Link<QxWindow> main_win{this, "main_win"}, chara_win{this, "chara_win"};
  Link<QxTabButton> everyKuni{this, "everyKuni"}, everyYear{this, "everyYear"}, everyType{this, "everyType"};
  Link<QxTabButton> readOrNot{this, "readOrNot"}, unreadButton{this, "unread"},
      chara_open_button{this, "charaButton"};
  Links<QxTabButton> countryButtons{this, "kuni"}, wholeCountries{this, "wholeKuni"},
      type_shibori_buttons{this, "type"};
  Links<Object> faces{this, "faces"};
  TemplateLink yearShiboriButton{this, "year"}, face{this, "face"};
  // These bind the fixed buttons. Year and character cells are made at run time and get their
  // handlers in MakeYears and MakeFaces.
  Operation tap_kuni_subete{this, "TapKuniSubete", &Self::TapKuniSubete},
      tap_kuni{this, "TapKuni", &Self::TapKuni};
  Operation tap_year_subete{this, "TapYearSubete", &Self::TapYearSubete};
  Operation tap_type_subete{this, "TapTypeSubete", &Self::TapTypeSubete},
      tap_type{this, "TapType", &Self::TapType};
  Operation tap_unread_subete{this, "TapUnreadSubete", &Self::TapUnreadSubete},
      tap_unread{this, "TapUnread", &Self::TapUnread};
  Operation reset{this, "ResetShiborikomi", &Self::ResetShiborikomi},
      decide{this, "OnDecideButton", &Self::OnDecideButton};
  Operation open_chara_win{this, "OpenCharaWin", &Self::OpenCharaWin};
  Operation cancel{this, "CancelFilter", &Self::OnCancelButton};
  Operation cancel_chara{this, "CancelChara", &Self::CancelChara},
      confirm_chara{this, "ConfirmChara", &Self::ConfirmChara};

  // before_characters is meaningful only while the character window is open.
  EventScenarioShibori draft, before_characters;
  // Holds one button for each year found in the chapter table, which makes its size the number of
  // years to choose from.
  std::map<int, Ref<QxTabButton>> yearShiboriButtons;
  std::map<CharaId, Ref<Object>> chara_select_img;
  Callback<> closeCallback;
};

}  // namespace velumen
