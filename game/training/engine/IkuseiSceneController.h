#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "game/data/TrainingKinds.h"

namespace velumen::Ikusei {

class IkuseiPresenter;

/// For the root of the scene "Ikusei". It starts the presenter of the open run's place.
class IkuseiSceneController : public SingletonComponent<IkuseiSceneController> {
 public:
  void OnStart() override;

  static SpecialCommandId GetSpecialCommandId();
  /// The run stands on the screen. Up to now any exception that was logged has ended it, with a window.
  void ClearLogMessageReceived() { is_starting = false; }

  Ref<IkuseiPresenter> Presenter() const { return presenter; }
  /// For what lies over the turn.
  Ref<Object> GetCanvasTransform() const { return canvas; }

 private:
  void ShowDataReadFailureWindow(const LogEntry& entry);
  void GiveUpRun();

  Link<Object> canvas{this, "canvas"};
  Ref<IkuseiPresenter> presenter;
  bool is_starting = true;
  bool has_failed = false;
};

}  // namespace velumen::Ikusei
