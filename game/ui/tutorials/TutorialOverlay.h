#pragma once

#include <vector>

#include "engine/draw/Order.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;

/// Where an arrow points, or on which side of the guide the speech bubble stands.
enum class PosRef { up, down, none, topRight, lowRight, right, topLeft, lowLeft, left };

/// What the guided and the text tutorial share: a list of steps (passes) played over a screen, a curtain,
/// controls that are lifted above it, a bobbing arrow, and a catcher that takes every tap. The curtain
/// swallows taps even while it is clear, so with the catcher off only the lifted controls can be used.
class TutorialOverlay : public Component {
 public:
  enum class Status {
    Ready = 2,  ///< waits for a tap
    Doing = 4,  ///< sets a step up, or waits for the feature
    Closing = 8,
  };
  using Controls = std::vector<Ref<Object>>;

  Status GetStatus() const { return status; }
  /// Of the current step.
  int Index() const { return index; }

  void StartTutorial();
  /// Goes on if the step waits for a tap.
  void NextPass();
  /// Goes on in any case: a feature calls it when its highlighted control was used. What is left of the
  /// current step's set-up is dropped.
  void SkipToNextPass();
  virtual void CloseWin() = 0;
  void InstantClose();
  void ReleaseAllHighlight();

  /// For features that place things themselves.
  Ref<Object> GetHighLightParentTransform() const { return highlight_parent; }
  Ref<Object> GetArrowRect() const { return Arrow; }

  void Build() override;

 protected:
  /// Whether there is a step at `index`.
  virtual bool HasPass() = 0;
  /// Sets that step up. It is a task, so that a screen that is hidden for a moment can't leave it half done.
  virtual Task Pass() = 0;
  /// Puts the controls back and destroys the object.
  virtual void Finish();

  /// Calls a hook of the step. False if that went on to another step or closed the tutorial.
  bool RunHook(const Callback<>& hook);
  /// False if it is closing already.
  bool BeginClosing();

  bool IsCurtainUp() const;
  Tween FadeCurtain(float alpha, float seconds);
  /// Raises or drops it as a step wants. Gives whether it rises, which the step waits `kCurtainWait` for.
  bool SetCurtain(bool wanted, float alpha);
  static constexpr float kCurtainRise = 0.4f;
  static constexpr float kCurtainWait = 0.25f;
  static constexpr float kClosingFade = 0.3f;

  void Highlight(const Controls& controls);
  void Release(const Controls& controls);
  void BobArrow(Vec2 at);

  /// In a step, (0, 0) stands for "none".
  static bool IsSet(Vec2 position) { return position.x * position.x + position.y * position.y >= 1e-10f; }

  Status status = Status::Doing;
  int index = -1;
  Link<Image> black_cur{this, "curtain"};
  Link<Object> highlight_parent{this, "highlights"};
  Link<Object> cant_touch_obj{this, "tapCatcher"};
  Link<Object> Arrow{this, "arrow"};

 private:
  Operation next_pass{this, "NextPass", &TutorialOverlay::NextPass};
  Link<Object> front{this, "front"};
  Controls lifted;
  Running pass;
};

}  // namespace velumen
