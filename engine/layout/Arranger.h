#pragma once

#include "engine/objects/Component.h"

namespace velumen {

/// A component that sizes its object or places its children. It is told when something it depends on has
/// changed, and does its work before the next picture, or earlier if somebody asks for a size or place.
/// An object has one at most. Disabled, it leaves everything where it is.
class Arranger : public Component {
 public:
  void Build() override;
  void OnEnable() override { ArrangeLater(); }
  void OnDestroy() override;

  void ArrangeLater();

 protected:
  /// Sizes that it sets call their own arrangers in turn, and it again, until nothing changes.
  virtual void Arrange() = 0;

 private:
  friend class Layout;
  bool waiting = false;
};

}  // namespace velumen
