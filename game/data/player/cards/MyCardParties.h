#pragma once

#include "game/data/DataManager.h"
#include "game/data/player/cards/Parties.h"

namespace velumen {

class Json;

/// The training parties, of four partner cards each.
struct MyCardParties : Parties<4> {
  MyCardParties() = default;
  /// Of whatever holds "training_parties".
  explicit MyCardParties(const Json& data);

  Info GetCardInfo(int party_num) const { return OrFirstWithWarning(party_num); }
};

namespace DataManager {
inline MyCardParties& my_card_parties() { return Record<MyCardParties>(); }
}  // namespace DataManager

}  // namespace velumen
