#pragma once

#include "engine/objects/Callback.h"
#include "engine/templates/Link.h"

namespace velumen {

class FarewellBar;
class IkuseiCardListView;
struct IkuseiCardInfo;

/// The farewell (wakare): the player chooses cards to give up for sugar. After `IkuData().InitPartyWakare()`.
class PartnerWakareWindow : public Component {
 public:
  /// `closeCallback` comes as it begins to close; it destroys itself.
  void Init(Callback<> closeCallback);
  void Open();

 private:
  void CardClick(const IkuseiCardInfo& info);
  void LongCardClick(const IkuseiCardInfo& info);
  void ClearSelect(bool needRefresh);
  void RedrawView(bool needRefresh);

  Ref<IkuseiCardListView> cardAllView;
  Link<FarewellBar> bar{this, "farewell"};
};

}  // namespace velumen
