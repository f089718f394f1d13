#pragma once

#include "engine/draw/Seen.h"
#include "engine/objects/Object.h"

namespace velumen {

/// Three switches for an object and all below it. None of them has any effect on the others.
///
/// In templates: `alpha`, `interactable`, `takesTouches`.
class CanvasGroup : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;

  void OnEnable() override;
  void OnDisable() override;

  float Alpha() const { return alpha; }
  /// From 0 to 1. At 0 what is in the group still takes touches.
  void SetAlpha(float to) { SetSeen(alpha, to > 0 ? std::min(to, 1.0f) : 0); }

  /// Off: its controls do not answer, but still swallow touches.
  bool IsInteractable() const { return interactable; }
  void SetInteractable(bool on);

  /// Off: touches go through to what lies behind.
  void SetTakesTouches(bool on) { SetSeen(takes_touches, on); }

  /// Whether every group on this object and above it is interactable.
  static bool AllowsInteraction(const Object& object);

  /// For a control that wants to hear when `AllowsInteraction` may have changed for it.
  class Listener {
   public:
    virtual void OnGroupChanged() = 0;

   protected:
    ~Listener() = default;
  };

 private:
  void Surround(Surroundings& here) override;
  void TellListeners();

  float alpha = 1;
  bool interactable = true;
  bool takes_touches = true;
};

}  // namespace velumen
