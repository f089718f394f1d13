#pragma once

#include "engine/testing/EngineFixture.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/testing/Tables.h"

namespace velumen {

/// Empty tables, and a server clock that stands at noon on Monday, 1 June 2026, until the test moves it.
class TablesFixture : public EngineFixture {
 protected:
  TablesFixture() { SetNow("2026-06-01 12:00"); }

  static void SetNow(std::string_view time) { DataManager::SetServerTime(DateTime::Parse(time)); }

  /// Ids as plain numbers, or one such field of each row.
  template <class Rows, class Field = std::identity>
  static std::vector<int> Numbers(const Rows& rows, Field field = {}) {
    std::vector<int> numbers;
    for (const auto& row : rows) numbers.push_back(static_cast<int>(std::invoke(field, row)));
    return numbers;
  }
  using Ints = std::vector<int>;
};

}  // namespace velumen
