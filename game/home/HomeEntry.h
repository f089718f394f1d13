#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

namespace velumen {

class HomeLoginBonus;

/// What happens each time the home scene is entered: it asks the server how things stand, steers the forced
/// tutorial, loads, opens the first screen, and shows what is due. `HomeSceneController::Instance()->entry`.
class HomeEntry : public Component {
 public:
  void OnStart() override;

  /// Whether a training run (ikusei) is open that this device can resume. One that it can't is given up, and
  /// the files of one that is over are removed.
  bool CheckIkuseiData();
  /// Gives the open run up. `callback` comes when the player has closed the message, so never without one.
  void StopIkusei(bool showMessage, Callback<> callback = {});

  bool ShowsLoginBonus() const { return static_cast<bool>(login_bonus); }
  /// The login bonus calls it at its end: notices, news and the partner's greeting follow.
  void AfterLoginBonus();

 private:
  void EndLoadAPI();
  /// True: it has sent the player elsewhere, or comes back to `EndLoadAPI` by itself.
  bool SteerForcedTutorial();
  void EndLoad();
  void KeepLoginBonus();
  bool StartLoginStory();
  void ShowWhatIsDue();
  Routine ShowNewsAndStamps(bool after_login_bonus);
  Routine OpenCurtainOnScreen();

  void DeleteIkuFukkiData();
  void RestartTutorialIkusei();

  Ref<HomeLoginBonus> login_bonus;
  bool has_drawn = false;
};

}  // namespace velumen
