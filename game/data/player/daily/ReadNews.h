#pragma once

#include <vector>

#include "game/data/DataManager.h"

namespace velumen::DataManager {

/// The news that the player has opened.
inline std::vector<int>& readNewsList() { return Record<std::vector<int>, struct ReadNewsList>(); }
/// The login story that the player saw last.
inline int& readLoginStoryId() { return Record<int, struct ReadLoginStoryId>(); }

/// Takes both from the preferences. What is no number there is passed over.
void LoadReadNewsList();
/// An empty list saves nothing.
void SaveReadNewsList();

}  // namespace velumen::DataManager
