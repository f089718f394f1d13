#pragma once

#include "game/cards/cells/CardFace.h"
#include "game/cards/data/IkuseiCardInfo.h"
#include "game/ui/lists/LoopContentBase.h"

namespace velumen {

class QxButton;

/// A partner card in a list, 152 × 204. A click calls the first action, a long click the second.
class IkuseiCardContent : public LoopContentBase<IkuseiCardInfo> {
 public:
  void Init(const Funcs& func) override;

  /// That row with all the marks that `IkuData()` gives it in the current view.
  void Show(const IkuseiCardInfo& row);
  /// The card of its row without any mark. Further ones are put on its `face`.
  void ShowCardIcon();
  void SetCardStateIcon(bool isTraining, bool isParty, bool isMask);
  /// The marks in both corners, as the lists have them.
  void SetMiniIconAnimation(const CardCopy& card, bool isEventMask = false);

  bool isUnTouchable = false;
  Link<CardFace> face{this, "face"};
  Link<QxButton> cardButton{this, "cardButton"};
};

}  // namespace velumen
