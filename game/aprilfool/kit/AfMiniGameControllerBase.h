#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"
#include "engine/time/Routine.h"

namespace velumen {

/// One year's April-fool ("Af") game. It lies over the title, which stays loaded, and is prepared behind the
/// curtain on master data that is fetched anew. If any of that fails the player is back on the title.
class AfMiniGameControllerBase : public Component {
 public:
  virtual void Init();
  /// For the title's sparks under the finger.
  void SetCallBack(Callback<bool> change) { ChangeTapEffectEnabled = std::move(change); }

 protected:
  /// The tables are there. It ends in `Reveal` or `Abandon`.
  virtual void InitController() = 0;
  void LoadMstData();
  /// Notes under this key that the device has played the game, and opens the curtain on it. Gives whether
  /// this is the first time.
  bool Reveal(std::string_view played_key);
  void Abandon();
  void Close();

  Callback<bool> ChangeTapEffectEnabled;

 private:
  Task ReloadTables();
};

/// "PREFIX1" to "PREFIX21": a sound for each wizard.
std::vector<std::string> AfForEachWizard(std::string_view prefix);
/// The offer has ended. Its button loads the title anew.
void AfShowEventEnd();

}  // namespace velumen
