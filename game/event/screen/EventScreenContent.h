#pragma once

#include "engine/objects/Component.h"

namespace velumen {

/// What the home screen "Event" shows: the root of the template "RovoraEventManager" for the tower, of
/// "EventController" for any other event. Each opening of the screen gets a fresh one.
class EventScreenContent : public Component {
 public:
  /// The screen begins to fade in. It does not wait for what is started here.
  virtual void Initialize() = 0;
  /// The screen has faded out. Destroys the content.
  virtual void ResetScreen();
};

}  // namespace velumen
