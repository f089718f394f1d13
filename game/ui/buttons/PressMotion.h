#pragma once

#include "engine/time/Tween.h"

namespace velumen {

class Attributes;
class Object;

/// `P` shrinks under the finger and springs back; `N` stays as it is.
enum class BUTTON_TYPE { P, N };

/// How a control gives way under the finger.
class PressMotion {
 public:
  /// `type="N"`, `scaleWidth="0.05"`.
  void ReadTemplate(Attributes& attributes);

  void Shrink(Object& object);
  /// It goes on while the object is inactive: a close button's window is gone before the button is back.
  Tween SpringBack(Object& object);

  BUTTON_TYPE type = BUTTON_TYPE::P;

 private:
  Tween Move(Object& object, bool shrink);

  float scaleWidth = 0.05f;
  bool shrunk = false;
  Tween moving;
};

}  // namespace velumen
