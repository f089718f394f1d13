#pragma once

#include "engine/objects/SingletonComponent.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

/// The switches that a developer sets in its template, before a run. Only debug builds have one.
class IkuseiDebugObject : public SingletonComponent<IkuseiDebugObject> {
 public:
  void ReadTemplate(Attributes& attributes) override;

  DebugSwitches switches;
  int startPartNo = 0;
  int startTurnNo = 0;
  /// The window comes later than the run, so the run listens here.
  Event<> OnWindowChanged;
};

}  // namespace velumen::Ikusei
