#pragma once

#include "engine/objects/Callback.h"
#include "engine/templates/Link.h"

namespace velumen {

class GrowthDesk;
class IkuseiCardContent;
class IkuseiCardListView;
struct IkuseiCardInfo;

/// The player chooses the cards and items by which the target of `IkuData()` grows.
class SelectGrowItemWindow : public Component {
 public:
  /// `closeCallback` comes as it begins to close; it destroys itself.
  void Init(Callback<> closeCallback);
  void Open(Callback<> callback = {});

  Link<GrowthDesk> desk{this, "desk"};

 private:
  void CardClick(const IkuseiCardInfo& info);
  void LongCardClick(const IkuseiCardInfo& info);
  void RedrawCards(bool needRefresh);
  void Finished();

  Ref<IkuseiCardListView> cardAllView;
  Ref<IkuseiCardContent> targetCard;
};

}  // namespace velumen
