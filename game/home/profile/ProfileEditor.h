#pragma once

#include "game/core/endpoints/ProfileChange.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// A window over the profile that changes some of it. It stays open, with the player's choice, until the
/// server has taken that or the player gives up ("Dismiss").
class ProfileEditor : public QxWindow {
 protected:
  void Save(const ProfileChange& change) {
    change.Send({this, [this] {
                   saved();
                   Dismiss();
                 }});
  }

  Callback<> saved;
};

}  // namespace velumen
