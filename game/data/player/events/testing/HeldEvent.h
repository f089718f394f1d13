#pragma once

#include <vector>

namespace velumen {

/// From now on a normal event runs, since ever and without end, that favours these cards and mini characters
/// by so many per cent; by half as much again with a pass.
void HoldEvent(const std::vector<int>& card_ids, const std::vector<int>& mini_ids = {}, int percent = 20);

}  // namespace velumen
