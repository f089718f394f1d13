#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class CanvasGroup;
class Label;
class QxButton;

/// The guide's speech bubble. It types its line (serifu); a tap anywhere meanwhile shows all of it.
class TutorialBubble : public Component {
 public:
  static constexpr float kFadeTime = 0.25f;

  /// Above the guide's head or below its feet, with the tail towards it.
  void StandBy(Vec2 guide, bool above);
  void Say(const std::string& line);
  void FinishTyping();
  void Hide();
  bool IsShown() const { return shown; }

  void Build() override;

 private:
  Task Type();
  void Fade(bool in);

  Link<CanvasGroup> group{this, "bubble"};
  Link<Label> serifu{this, "serifu"};
  Links<Object> tails{this, "tail"};  // for a bubble above the guide, and one below
  Link<QxButton> skip_area{this, "skipTyping"};
  bool shown = false;
  Running typing;
};

}  // namespace velumen
