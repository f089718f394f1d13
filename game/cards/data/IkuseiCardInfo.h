#pragma once

#include "game/data/Ids.h"

namespace velumen {

/// A place in the open party. `None` is that of the scenario card, `Partner_5` that of the support card.
enum class PartnerNo : int { None = -1, Partner_1, Partner_2, Partner_3, Partner_4, Partner_5 };

/// A row of the card lists of training (ikusei), which home borrows.
struct IkuseiCardInfo {
  static constexpr int kRemoveRow = -1;  ///< the cell that takes a card out of its place

  int rowId = kRemoveRow;
  CardId cardId = CardId::none;
  PartnerNo partnerNo = PartnerNo::None;  ///< only in the party's row of the multi-slot editor
  bool isTraining = false;
  bool isPartnerBan = false;
  bool isEventCard = false;
  bool isLimitBreak = false;  ///< the cell shows how many it has
};

}  // namespace velumen
