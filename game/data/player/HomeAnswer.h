#pragma once

#include "engine/values/Json.h"

namespace velumen::DataManager {

/// Rebuilds the player's records from an answer to "game/home". The master tables must be there. It throws if
/// the answer lacks something, and the records that were rebuilt by then stay so.
void ApplyHomeAnswer(const Json& answer);

/// The last such answer without the player's collections: for a feature that reads its part (gachas, events,
/// shops, presents …) when its screen opens. Null before the first. To hear of each as it comes, listen to
/// `PlayerEvents::OnHomeAnswer`.
const Json& home_answer();

}  // namespace velumen::DataManager
