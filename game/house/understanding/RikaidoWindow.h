#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class ChangeLine;
class CountChooser;
class Label;
class QxButton;

/// Asks whether to spend a chance, so that understanding (rikaido) can be raised again. Its owner keeps it.
class RikaidoWindow : public QxWindow {
 public:
  /// `use` gets the number of chances; the window closes by itself.
  void Ask(Callback<int> use);

  /// For the guide: it is only shown, and takes no answer until `AllowCancel`.
  void OpenInTutorial();
  void AllowCancel(Callback<> cancelled);
  bool IsInTutorial() const { return isRikaidoTutorial; }
  /// On the screen.
  Vec2 CancelPoint() const;

 protected:
  virtual void Begin() { SetData(1); }
  virtual void SetData(int chances);
  static int HeldChances();

 private:
  void OnUse();
  void OnCancel();
  void OnTapCurtain();

  Link<Label> detailText{this, "detail"};
  Link<ChangeLine> heldLine{this, "held"};
  Link<QxButton> useButton{this, "useButton"};
  Link<Object> cancelButton{this, "cancelButton"};
  Operation use{this, "OnUse", &RikaidoWindow::OnUse};
  Operation cancel{this, "OnCancel", &RikaidoWindow::OnCancel};
  Operation curtain{this, "OnTapCurtain", &RikaidoWindow::OnTapCurtain};

  Callback<int> on_use;
  Callback<> on_cancel;
  int useItemCount = 1;
  bool isRikaidoTutorial = false;
};

/// The same for up to three chances at once: the one that the rooms use.
class RikaidoWindow2 : public RikaidoWindow {
 public:
  static constexpr int remainUseCount = 3;

 private:
  void Begin() override;
  void SetData(int chances) override;
  void OnTapPlusMinusButton();

  Link<CountChooser> chooser{this, "chooser"};
  Link<ChangeLine> raisesLine{this, "raises"};
  Operation changed{this, "OnTapPlusMinusButton", &RikaidoWindow2::OnTapPlusMinusButton};
};

}  // namespace velumen
