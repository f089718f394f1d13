#pragma once

#include <vector>

#include "game/training/model/ParamValue.h"

namespace velumen::Ikusei {

/// What a run begins with: the player's choices and the server's draws.
struct IkuseiDataInitialValue {
  struct Partner {
    CardId cardId = CardId::none;
    int level = 0;
    ParamValue commuBonus;  ///< in percent, for each lesson that it joins
  };

  ResinId resinId{};
  IkuPartId startPartId{};
  CardId cardId{};
  int cardLevel = 0;
  std::vector<Partner> partners;  ///< the support card last
  std::vector<ItemID> itemId;
  std::vector<int> params;  ///< five each
  std::vector<int> commuLevels;

  /// Of the run that the server holds open for the player.
  static IkuseiDataInitialValue OfOpenRun();
};

}  // namespace velumen::Ikusei
