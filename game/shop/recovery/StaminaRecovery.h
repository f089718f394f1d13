/*
 * Declares the recovery window, which carries one remedy and one gauge through list, confirmation
 * and result. The Init methods are the ways in, and from there the buttons drive it through the
 * named operations. Its state is filled in order: the gauge first, then the remedy with the
 * gauge's value, which the later steps read.
 */
#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "game/data/Ids.h"
#include "game/home/Features.h"
#include "game/shop/recovery/Remedy.h"

namespace velumen {

class CellList;
class ChangeLine;
class CountChooser;
class Label;
class PresentItem;
class QxButton;
class QxWindow;

/// Refills TP or MP, in three windows: the remedies, how many of one, and the result. It destroys itself.
///
///     Instantiate<StaminaRecovery>(parent)->MPInit({this, &Start::DrawGauge});
class StaminaRecovery : public HomeRecoveryWindow {
 public:
  // The inherited form has no listener, so an empty callback is passed on and closing the result
  // informs nobody.
  void TPInit() override { TPInit({}); }
  void MPInit() override { MPInit({}); }
  /// `refilled` comes when the player closes the result.
  void TPInit(Callback<> refilled) { ItemCreate(Stamina::TP, std::move(refilled)); }
  void MPInit(Callback<> refilled) { ItemCreate(Stamina::MP, std::move(refilled)); }
  // Goes straight to the confirmation of one item, of which at most `maxUseItemCount` can be
  // spent. It does not set the gauge, but uses the one already there.
  void ExceptManaTPConfirmInit(ItemID item, int maxUseItemCount) override;

 private:
  void ItemCreate(Stamina to_fill, Callback<> refilled);
  void UseButton(const Remedy& chosen);
  void OpenConfirmation(const Remedy& chosen);
  void LayOutConfirmation();
  void ChangeItemCount();
  // Takes the lines as parameters because the confirmation and the result each have their own
  // pair.
  void ShowChange(const Ref<ChangeLine>& points, const Ref<ChangeLine>& items) const;
  void ConfirmOKButton();
  void ConfirmCancelButton();
  void ShowResult();
  void FinishOKButton();
  void RecoveryCloseButton();
  void OnTransactionButton();
  Callback<> End();
  std::string GaugeName() const;

  // The strings are the names by which the objects of the layout are found, so a name changed
  // there must be changed here too.
  Link<QxWindow> listWindow{this, "listWindow"}, confirmWindow{this, "confirmWindow"},
      finishWindow{this, "finishWindow"};
  Link<CellList> list{this, "list"};
  Link<PresentItem> icon{this, "remedyIcon"};
  Link<Object> icon_stand{this, "remedy"};
  Link<CountChooser> count{this, "chooser"};
  Link<Label> question{this, "question"}, limit_date{this, "limitDate"}, stones{this, "stones"};
  Link<Label> result{this, "result"};
  Link<Object> change{this, "change"}, buttons{this, "buttons"}, lawButton{this, "lawButton"};
  Link<ChangeLine> pointsLine{this, "pointsLine"}, itemsLine{this, "itemsLine"};
  Link<ChangeLine> afterPointsLine{this, "afterPointsLine"}, afterItemsLine{this, "afterItemsLine"};
  Link<QxButton> okButton{this, "useOkButton"};
  // Ties the chooser to the texts: each change of the count redraws the question, the stones and
  // both change lines.
  Operation count_changed{this, "CountChanged", &StaminaRecovery::ChangeItemCount};
  Operation ok{this, "ConfirmOk", &StaminaRecovery::ConfirmOKButton};
  Operation cancel{this, "ConfirmCancel", &StaminaRecovery::ConfirmCancelButton};
  Operation finish{this, "Finish", &StaminaRecovery::FinishOKButton};
  Operation close_list{this, "CloseList", &StaminaRecovery::RecoveryCloseButton};
  Operation law{this, "Law", &StaminaRecovery::OnTransactionButton};

  // Fixed by ItemCreate for the life of the windows. The remedy's points are computed for this
  // gauge and would be wrong for the other.
  Stamina gauge = Stamina::TP;
  // Filled by OpenConfirmation. Its held count is not lowered by the use, so the result can still
  // show the amount before it.
  Remedy remedy;
  int currentValue = 0;   ///< when the remedy was chosen
  bool checkFlg = false;  ///< the player came past the list, so cancelling does not lead there
  Callback<> on_refilled;
};

}  // namespace velumen
