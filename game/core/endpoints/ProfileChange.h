#pragma once

#include "engine/objects/Callback.h"
#include "game/data/player/PlayerMainInfo.h"

namespace velumen {

/// A change of the profile that is taken back if the server does not take it, so that a failed save never
/// looks saved. Make one, then write into `main_info`, then send:
///
///     const ProfileChange change;
///     DataManager::main_info().comment = text;
///     change.Send({this, &Editor::Close}, {this, &Editor::Refresh});
///
/// It covers all that `ProfileUpdateApi()` tells. The old values come back also if the window is gone by
/// then.
class ProfileChange {
 public:
  bool IsChanged() const;
  /// If nothing is changed, nothing is sent and `saved` comes at once.
  void Send(Callback<> saved = {}, Callback<> restored = {}) const;

 private:
  PlayerMainInfo before = DataManager::main_info();
};

}  // namespace velumen
