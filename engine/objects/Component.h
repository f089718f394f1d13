#pragma once

#include <cstdint>
#include <source_location>
#include <type_traits>

#include "engine/objects/Life.h"

namespace velumen {

class Attributes;
class Field;
class Object;
class Routine;
class Running;
class Scope;
struct Surroundings;
class Task;
struct RecipeNode;

/// What an object can do. Derive from it and override the hooks you need; hooks are public, because the
/// engine finds out when compiling which ones a class has. Those it has not cost nothing.
///
/// A constructor only sets members: the object is not there yet. Everything else belongs into `Build`.
class Component : public Living {
 public:
  virtual ~Component() = default;

  virtual void Build() {}        ///< once, inside the call that adds the component
  virtual void OnEnable() {}     ///< it and its object became active; also right after `Build`
  virtual void OnStart() {}      ///< once, in its first active frame, when whoever made it has set its fields
  virtual void OnStep() {}       ///< 60 times a game second, for movement that was tuned per frame
  virtual void OnFrame() {}      ///< every frame, from the one after `OnStart`
  virtual void OnAnimated() {}   ///< every frame, after all that moves by itself has moved
  virtual void OnFrameEnd() {}   ///< every frame, after everything else
  virtual void OnDisable() {}    ///< no longer active; also before `OnDestroy`
  virtual void OnDestroy() {}    ///< the last moment: its handles and its object still work, also at exit
  virtual void OnPause(bool) {}  ///< the app left the foreground (true) or came back (false)

  /// Takes its values from the template that it stands in. It comes before `Build`: its links are filled and
  /// all objects are there, but nothing is built yet.
  virtual void ReadTemplate(Attributes&) {}
  /// For a copy, after `Build`: takes over what the original, which is of the same class, shows by now.
  virtual void CopyLook(const Component& /*original*/) {}

  Object& Node() const { return *object; }

  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool on);
  /// Enabled, and so is its object with all that it stands in.
  bool IsActive() const { return active; }
  /// It is being destroyed: from the first of the last hooks on.
  bool IsEnding() const { return ending; }

  /// Takes this component alone off its object, at once or after some seconds of game time.
  void Destroy(float after = 0);

  /// Runs a routine at once up to its first wait, and then on in the coming frames, as long as this component
  /// is there and its object stays active.
  Running Start(Routine routine, std::source_location from = std::source_location::current());
  /// A task goes on while the object is inactive. With a scope it ends when that is cancelled, too.
  Running Start(Task task, std::source_location from = std::source_location::current());
  Running Start(Task task, const Scope& scope, std::source_location from = std::source_location::current());

 private:
  friend class Object;
  friend class Stage;
  friend class Engine;
  friend class Assembly;
  friend class Field;
  friend struct ComponentClass;

  using Hooks = std::uint8_t;
  enum Hook : Hooks { kStart = 1, kStep = 2, kFrame = 4, kAnimated = 8, kFrameEnd = 16, kPause = 32 };

  template <class T>
  static constexpr Hooks HooksOf() {
    Hooks hooks = 0;
    if (!std::is_same_v<decltype(&T::OnStart), decltype(&Component::OnStart)>) hooks |= kStart;
    if (!std::is_same_v<decltype(&T::OnStep), decltype(&Component::OnStep)>) hooks |= kStep;
    if (!std::is_same_v<decltype(&T::OnFrame), decltype(&Component::OnFrame)>) hooks |= kFrame;
    if (!std::is_same_v<decltype(&T::OnAnimated), decltype(&Component::OnAnimated)>) hooks |= kAnimated;
    if (!std::is_same_v<decltype(&T::OnFrameEnd), decltype(&Component::OnFrameEnd)>) hooks |= kFrameEnd;
    if (!std::is_same_v<decltype(&T::OnPause), decltype(&Component::OnPause)>) hooks |= kPause;
    return hooks;
  }

  /// Asked before `Build`; one that is not wanted has seen to its own end by then.
  virtual bool IsWanted() { return true; }

  /// For the few that draw or change how all below them is drawn: the stage asks on its way down the tree.
  virtual void Surround(Surroundings&) {}
  virtual void Appear(const Surroundings&) {}

  void Call(const char* name, void (Component::*hook)());
  void SettleActive();

  Object* object = nullptr;
  Field* fields = nullptr;             // the one declared last
  const RecipeNode* origin = nullptr;  // its element, if it comes from a template
  Hooks hooks = 0;
  bool wanted = false;
  bool built = false;
  bool enabled = true;
  bool active = false;
  bool started = false;
  bool ending = false;
};

}  // namespace velumen
