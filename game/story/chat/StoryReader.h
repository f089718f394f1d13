#pragma once

#include <map>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/touch/Handlers.h"

namespace velumen {

/// What the reader has done, as the script and its controllers see it. It takes the taps on its object, and
/// unlike a button it never rests.
class StoryReader : public Component, public PressHandler {
 public:
  bool touched = false;    ///< a tap is a pulse: only the frame in which it came sees it
  bool chatEnd = false;    ///< a tap has come since the line began
  bool need_wait = false;  ///< the current command ends with a tap
  bool skip_flag = false;  ///< the story is skipped, or has ended itself
  bool is_voice = false;
  bool chatOffFlag = false;  ///< the text box is put away; the next tap only brings it back
  Event<> OnChatWanted;
  /// The answers to the script's questions.
  std::map<std::string, int> ConditionParamDict;

  void TouchScreen();

  /// Auto mode outlives the story, and keeps the screen awake.
  static bool IsAuto();
  static void SetAuto(bool on);

  void OnPointerClick(const PointerEvent&) override { TouchScreen(); }
  void OnFrameEnd() override { touched = false; }
};

}  // namespace velumen
