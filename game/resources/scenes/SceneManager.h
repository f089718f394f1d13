#pragma once

#include <string>

#include "engine/objects/SingletonComponent.h"
#include "game/resources/scenes/GameDay.h"

namespace velumen {

class LoadingCurtain;
class LoadingSign;

/// The one road from scene to scene. It closes the curtain, ends the old scene with its windows and
/// resources, and builds the new one, which calls `FadeCurtainOut` when it is fit to be seen.
///
///     SceneManager::Instance()->LoadScene("Home");
///
/// The scene "Home" is the template HomeScene.xml, wherever that lies.
class SceneManager : public ManagerComponent<SceneManager> {
 public:
  /// "Fasing" is the phase of a change.
  enum class Fasing { Ready, Closing };

  void Build() override;
  void OnPause(bool paused) override;

  /// Does nothing while a change is under way. An empty name is "Title". Where the scene is locked, the
  /// player is told so and stays.
  void LoadScene(std::string name = {});
  void FadeCurtainOut();

  /// Whether 04:00 has passed on the server's clock since the last check. If so, the dialog that leads to the
  /// title is open, and the caller drops what it was about to do.
  bool DateChangeCheck();

  /// The lantern that keeps touches off the screen. Without a request it is there only with the curtain.
  void ShowConnecting(bool on);
  bool IsConnecting() const { return connecting; }

  Ref<LoadingCurtain> GetCurtain();
  /// For windows that lie over every scene and outlive it.
  Ref<Object> OverSceneCanvas();

  Fasing state = Fasing::Ready;
  std::string actualScene = "Splash";
  std::string lastScene = "Splash";
  /// The home scene listens: somebody who is at home already is to go to its screen of that name.
  Event<const std::string&> OnHomeScreenWanted;
  /// The frame-time display; none in the players' build.
  Ref<Object> fps_visual;

 private:
  static bool CanLoadScene(const std::string& name);
  void EnterKitchen();
  void FadeCurtainIn(const std::string& name);
  void ChangeScene(const std::string& name);
  void Exchange(const std::string& name);
  void RefreshLoadingSign();

  Ref<LoadingCurtain> sceneCurtain;
  Ref<LoadingSign> loading_win;
  int changes = 0;
  GameDay game_day;
  bool connecting = false;
};

}  // namespace velumen
