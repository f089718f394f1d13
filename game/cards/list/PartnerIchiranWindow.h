#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"

namespace velumen {

/// The inventory (ichiran): every held card; a tap shows its details. After `IkuData().InitPartyIchiran()`.
class PartnerIchiranWindow : public Component {
 public:
  /// `closeCallback` comes as it begins to close; it destroys itself.
  void Init(Callback<> closeCallback);
  void Open();
};

}  // namespace velumen
