#pragma once

#include "engine/objects/Callback.h"

/// What others ask about the files of the run that is open. Training, which writes them, answers.
namespace velumen::Ikusei {

/// Tells the player that his run cannot be read and ends here. Giving it up is the caller's to do.
void ShowUnreadableRunWindow(Callback<> confirmed = {});

namespace IkuseiUtil {

/// There is one, good or not.
bool HasComeBackFile();
/// The open run can go on from its file.
bool CheckComeBackFile();
void DeleteSaveFile();

}  // namespace IkuseiUtil

}  // namespace velumen::Ikusei
