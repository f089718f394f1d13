#pragma once

#include <span>

#include "sample/server/Rules.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {

/// One of them by its "lottery_rate". Refuses if there is none.
const Row& DrawByRate(Call& call, std::span<const Row* const> rows);
/// What lies in one box of the group that the tower's row names in this column. It is not given yet.
Reward DrawFind(Call& call, std::string_view group_column);

}  // namespace velumen::sample
