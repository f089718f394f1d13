#pragma once

#include <vector>

#include "game/data/CharaId.h"

/// Tells the player of the faces and costumes that understanding has brought, a dialog each.
namespace velumen::RoomRewards {

/// At the entry: those that were won elsewhere.
void NewRoomReward(CharaId chara);
/// Those that the last answers brought. Gives whether there are any.
bool ShowRewardReleaseWindow(CharaId chara);

/// The faces that bear a mark until the player has chosen one.
std::vector<int> NewFaceIds(CharaId chara);
void ClearNewFaceId(CharaId chara);

}  // namespace velumen::RoomRewards
