#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

class Animator;
class CanvasGroup;
class Image;

/// The doors open on a new climb.
class RovoraStartAnimation : public Component {
 public:
  Task StartAnimation(DungeonId floor);

 private:
  Link<Animator> startDoorObj{this, "doors"};
  Link<Object> startText{this, "words"};
  Link<CanvasGroup> dummyBgCanvasGroup{this, "cover"};
};

/// They close on one that is won, and the light goes out and on again.
class RovoraEndAnimation : public Component {
 public:
  Task EndAnimation(DungeonId floor, Callback<> blackOutAction);

 private:
  Link<Animator> endDoorObj{this, "doors"};
  Link<Object> endText{this, "words"};
  Link<Image> blackImage{this, "black"};
};

}  // namespace velumen
