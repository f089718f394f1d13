#pragma once

#include <array>
#include <optional>

namespace velumen::Ikusei {

struct IkuseiSaveData;

namespace IkuseiUtil {

/// Eight numbers made from a run's progress and saved with it, so that a file that was edited shows. It is no
/// secret and stops nobody who reads this; the server has the last word on every result.
using CheckList = std::array<int, 8>;

/// None for a record that lacks one of its inner tables.
std::optional<CheckList> CountValue(const IkuseiSaveData& record);

/// The record is as it was saved, and belongs to the run that the server holds open: its spot, and no item
/// that was not brought along.
bool IsSafe(const IkuseiSaveData& record);

}  // namespace IkuseiUtil

}  // namespace velumen::Ikusei
