/*
 * Turns each entry of "training_parties" into a party with its name, its number and one row id for
 * each of its places.
 */
#include "game/data/player/cards/MyCardParties.h"

#include "engine/values/Json.h"

namespace velumen {

MyCardParties::MyCardParties(const Json& data) {
  for (const Json& entry : data["training_parties"].Items()) {
    Info party{.name = entry.Get<std::string>("name"), .party_num = entry.Get<int>("party_no")};
    for (std::size_t i = 0; i < party.cards_row_ids.size(); ++i)
      party.cards_row_ids[i] = entry["cards"][i].As<int>();
    list.push_back(std::move(party));
  }
}

}  // namespace velumen
