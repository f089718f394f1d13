#pragma once

#include "engine/objects/Callback.h"

// What other features may do on the title. Each puts a component with its interface into TitleScene.xml;
// while there is none, the title goes its usual way.
namespace velumen {

class Object;

/// The April-fool (Af) games.
class AprilFoolGuest {
 public:
  virtual void LoadAfResources(Callback<> loaded) = 0;
  /// Puts the year's button on the title, when it is due.
  virtual void CheckShowAf(Object& canvas, Object& title_ui) = 0;
  /// Gives false if the year has no title call of its own.
  virtual bool PlayRandomAfVoice() = 0;
  /// The game comes before anything else: this device has not played it yet.
  virtual bool ForceAfMiniGame() const = 0;
  virtual void ShowMiniGame(Object& canvas) = 0;

 protected:
  ~AprilFoolGuest() = default;
};

/// The login bonuses of the first two anniversaries, which are presented over the title.
class AnniversaryGuest {
 public:
  virtual void StartFirst(Object& canvas, Callback<> ended) = 0;
  virtual void StartSecond(Object& scene_root, Callback<> ended) = 0;

 protected:
  ~AnniversaryGuest() = default;
};

}  // namespace velumen
