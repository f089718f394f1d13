#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "engine/base/Log.h"

namespace velumen {

/// The numbered parties of one kind, each with so many places. A party is a plain value: change the player's
/// own through the `Edit…` calls, not through a copy.
template <std::size_t kPlaces>
struct Parties {
  static constexpr int kEmptyPlace = -1;
  using RowIds = std::array<int, kPlaces>;

  static constexpr RowIds Nobody() {
    RowIds row_ids;
    row_ids.fill(kEmptyPlace);
    return row_ids;
  }

  struct Info {
    std::string name;
    int party_num = 0;
    RowIds cards_row_ids = Nobody();

    friend bool operator==(const Info&, const Info&) = default;
  };

  std::vector<Info> list;

  const std::vector<Info>& GetAll() const { return list; }

  void EditPartyName(int party_num, std::string name) {
    if (Has(party_num)) list[IndexOf(party_num)].name = std::move(name);
  }
  void EditPartyCards(int party_num, const RowIds& row_ids) {
    if (Has(party_num)) list[IndexOf(party_num)].cards_row_ids = row_ids;
  }

 protected:
  bool Has(int party_num) const { return IndexOf(party_num) < list.size(); }

  /// The first party stands in for one that is not there, and an empty one for the first.
  Info OrFirst(int party_num) const {
    return Has(party_num) ? list[IndexOf(party_num)] : list.empty() ? Info() : list.front();
  }
  Info OrFirstWithWarning(int party_num) const {
    if (!Has(party_num)) log::Warning("no Party Present " + std::to_string(party_num));
    return OrFirst(party_num);
  }

 private:
  std::size_t IndexOf(int party_num) const {
    return std::ranges::find(list, party_num, &Info::party_num) - list.begin();
  }
};

}  // namespace velumen
