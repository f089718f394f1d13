#pragma once

#include <functional>
#include <memory>

#include "game/data/player/training/RunFiles.h"

namespace velumen {
class Dice;
}

/// The files of the run that is open. `IkuseiDataManager::SaveData` writes them at every resume point:
/// "/comeback", and the same again as "/safety", which is read only when the first is there but no good.
namespace velumen::Ikusei {

class IkuseiDataManager;

/// The run that the server holds open: from its file, or else, while it is in its first part, anew and saved
/// at once. `make_place` is for the tutorial, whose run is of another class than its spot says.
///
/// Null if the run could not be built: the game is on its way to the title then, and the caller does nothing
/// more. Throws if it is past its first part and no file of it is good, which the scene tells the player.
std::unique_ptr<IkuseiDataManager> TakeUpRun(
    Dice& dice, const std::function<std::unique_ptr<IkuseiDataManager>()>& make_place = {});

}  // namespace velumen::Ikusei
