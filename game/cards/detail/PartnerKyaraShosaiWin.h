#pragma once

#include <memory>

#include "engine/time/Routine.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CardDetailPages;
class CardIllustration;
class Label;
class QxTabButton;
struct CardCopy;

/// All about one partner card; `DataManager::ShowCardShosai` opens it. The owner can lock it, lend it, and
/// put it at home: that holds at once, and goes to the server when the window closes.
class PartnerKyaraShosaiWin : public QxWindow {
 public:
  void Init(const SharedWindows::CardRequest& request);
  /// Stays open if the server does not take the changes.
  void Close(Callback<> closeEnd = {}) { Start(SendAndLeave(std::move(closeEnd))); }
  /// Tutorials stand at 150.
  void ChangeCanvasLayer(int value);

  Link<CardDetailPages> pages{this, "pages"};

 private:
  Routine SendAndLeave(Callback<> closeEnd);
  void Back() { Close(); }
  void LoadPictures();
  void ShowMarks();
  void ClickLock();
  void ClickFavorite();
  void ClickFriend();
  void ClickHome();
  void ClickMagicalHouse();
  Routine GoToVoicePlayer();
  void ClickCardPinch();
  void OpenSeichoList();

  Link<Label> CardTitle{this, "header/titlePlate/title"};
  Link<CardIllustration> illustration{this, "illustration"};
  Link<Object> SelfCardButtons{this, "ownersButtons"};
  Link<QxTabButton> lock_img{this, "lock"}, favorite_img{this, "favorite"};
  Link<QxTabButton> friend_img{this, "lend"}, home_img{this, "home"};
  Link<Object> phonographButton{this, "phonograph"}, phonographMask{this, "phonographMask"};
  Link<Object> seicho_new_mark{this, "newGrowth"};
  Operation back{this, "Back", &PartnerKyaraShosaiWin::Back};
  Operation lock{this, "ClickLock", &PartnerKyaraShosaiWin::ClickLock};
  Operation favorite{this, "ClickFavorite", &PartnerKyaraShosaiWin::ClickFavorite};
  Operation lend{this, "ClickFriend", &PartnerKyaraShosaiWin::ClickFriend};
  Operation home{this, "ClickHome", &PartnerKyaraShosaiWin::ClickHome};
  Operation voice_player{this, "ClickMagicalHouse", &PartnerKyaraShosaiWin::ClickMagicalHouse};
  Operation viewer{this, "ClickCardPinch", &PartnerKyaraShosaiWin::ClickCardPinch};
  Operation growth{this, "OpenSeichoList", &PartnerKyaraShosaiWin::OpenSeichoList};

  std::shared_ptr<CardCopy> card_info;
  Callback<> update_callback;
  bool is_selfcard = true;
  bool is_title = false;
};

}  // namespace velumen
