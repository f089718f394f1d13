#pragma once

#include "game/data/DataManager.h"
#include "game/data/player/cards/Parties.h"

namespace velumen {

class Json;

/// The mission parties: a leader, and three mini characters each for sky, land and sea.
struct MyMiniParties : Parties<10> {
  /// Where they stand in `cards_row_ids`.
  static constexpr std::size_t kLeader = 0, kFirstSky = 1, kFirstLand = 4, kFirstMarine = 7, kPerPosition = 3;

  MyMiniParties() = default;
  explicit MyMiniParties(const Json& user) { UpdateInfo(user); }

  /// Nothing changes if `data` has no "mission_parties".
  void UpdateInfo(const Json& data);
  /// Rivals' parties are read by it, too.
  static Info GetInfoByJson(const Json& data);

  Info GetPartyInfo(int party_num) const { return OrFirstWithWarning(party_num); }
  RowIds GetPartyRowIds(int party_num) const { return OrFirst(party_num).cards_row_ids; }
  /// For a party that is not there: the leader of the first.
  int GetPartyRowId(int party_num, int index) const;

  /// The tutorials begin with party 1 lacking its leader, or everybody.
  void ResetPartyTutorial();
  void ResetPartyDisasterTutorial() { EditPartyCards(1, Nobody()); }
};

namespace DataManager {
inline MyMiniParties& my_mini_parties() { return Record<MyMiniParties>(); }
}  // namespace DataManager

}  // namespace velumen
