#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"

namespace velumen {

class IkuseiCardListView;
struct IkuseiCardInfo;

/// The player chooses the card that is to grow. After `IkuData().InitPartyGrowView()`.
class SelectGrowTargetCardWindow : public Component {
 public:
  /// `closeCallback` comes as it begins to close; it destroys itself. The choice of materials opens below
  /// `parent`.
  void Init(Callback<> closeCallback, const Ref<Object>& parent);
  void Open();

 private:
  void CardClick(const IkuseiCardInfo& info);
  void LongCardClick(const IkuseiCardInfo& info);
  void ItemWindowClosed();

  Ref<IkuseiCardListView> cardAllView;
  Ref<Object> instantiateParent;
};

}  // namespace velumen
