#pragma once

// What the four games put on their stages.

#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"
#include "game/data/CharaId.h"

namespace velumen {

class CanvasGroup;
class Image;
class QxMiniKyara;

/// Shows what the rules hold, told anew in each frame. Its images are kept and used again.
class AfSpriteLayer : public Component {
 public:
  struct Look {
    float scale = 1;
    float angle = 0;
    float alpha = 1;
    bool mirrored = false;
  };

  void Put(std::string_view sprite, Vec2 at, Look look);
  /// Hides what was not put since the last time.
  void Finish();

 private:
  struct Piece {
    Ref<Image> image;
    std::string sprite;
  };
  std::vector<Piece> pieces;
  std::size_t used = 0;
};

/// A picture that grows and fades, with a few sparks.
void AfPop(const Ref<Object>& parent, std::string_view sprite, Vec2 at, float scale, float seconds = 0.3f);
void AfSparks(const Ref<Object>& parent, Vec2 at);

/// A number or a time in large digits, about its middle.
class AfDigits : public AfSpriteLayer {
 public:
  /// With leading noughts. What is too large shows as nines.
  void ShowNumber(int number, int digits);
  /// Digits, ':' and '-'.
  void Show(std::string_view signs);
};

/// The chosen character's paper doll; its object is at the feet. Until the figure is loaded, and if there is
/// none, all that it is told does nothing.
class AfPuppet : public Component {
 public:
  void Show(CharaId id);
  /// Who loses stays beaten, unless he `gets_up`.
  void Trigger(std::string_view motion, bool gets_up = false);
  void SetFlag(std::string_view flag, bool on);
  void SetAlpha(float alpha);

 private:
  Setting<int> year{this, "year"};
  CharaId shown = CharaId::none;
  Ref<QxMiniKyara> kyara;
};

/// Count-downs and the words that begin and end a run.
class AfBanner : public Component {
 public:
  /// The picture leaps in, stays, and has faded after so many seconds.
  Routine Say(std::string sprite, float seconds);
  /// 3, 2, 1 with a beat for each. `sound` may be empty.
  Routine CountThree(float beat, std::string sound);
  /// It leaps in and stays.
  void Show(std::string_view sprite);
  void SetDimmed(bool on);
  void Hide();

 private:
  Link<Object> curtain{this, "bannerCurtain"};
  Link<CanvasGroup> sign{this, "sign"};
  Link<Image> word{this, "word"};
};

/// Takes the drags and taps that steer and shoot. It is the finger's movement that counts, not its place.
class AfDragPad : public Component, public PressHandler, public DragHandler {
 public:
  /// A short press that was not dragged.
  Event<> OnTap;
  /// Since it was last asked.
  Vec2 TakeMove() { return std::exchange(moved, {}); }

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override;
  void OnDrag(const PointerEvent& event) override;

 private:
  Vec2 last, moved;
  double pressed_at = 0;
  bool dragged = false;
};

/// Shows a screen, which has a `CanvasGroup`, out of nothing.
void AfFadeIn(Object& screen, float seconds);
/// The screen answers no more and goes to this opacity. Then it is switched off, ready for its next opening.
void AfLeave(Object& screen, float seconds, Callback<> then, float opacity = 0);
/// Stills the doll and the particles below an object, or lets them go on.
void AfHoldStill(Object& holder, bool on);

void AfPlaySe(std::string name);
void AfPlayBgm(std::string name);
/// The dialog of a paused game. It wants one of its buttons.
void AfAskWhilePaused(Callback<> give_up, Callback<> go_on);

}  // namespace velumen
