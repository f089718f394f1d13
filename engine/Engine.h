#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scenes.h"
#include "engine/time/News.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "engine/time/Tweens.h"

namespace velumen {

/// Everything that runs. The program makes one and calls `Frame` again and again; each test makes its own and
/// lets it `Play`.
class Engine {
 public:
  Engine();
  /// Ends all scenes, then what outlives them; their hooks run.
  ~Engine();
  Engine(const Engine&) = delete;

  static Engine& Get();
  /// False before the program's engine is made and from the moment it closes.
  static bool IsRunning();

  Time time;
  Changes changes;
  News news;
  Tweens tweens;
  Routines routines;
  Scenes scenes;

  /// Holds what outlives the scenes.
  Ref<Object> Kept() const { return kept; }
  /// The root of the whole tree: the loaded scenes, then `Kept`.
  Object& Top() const { return *top; }

  /// The one `T` of this engine, made when first asked for. Use `Service<T>()`.
  template <class T>
  T& Service() {
    static const std::size_t slot = NewServiceSlot();
    if (slot < services.size() && services[slot]) return *static_cast<T*>(services[slot].get());
    return *static_cast<T*>(KeepService(slot, std::make_shared<T>()));
  }

  /// The steps of a frame that services fill, in the order they come.
  enum class Step { Input, Animation, Layout, Drawing };
  Event<>& At(Step step) { return steps[static_cast<int>(step)]; }

  /// One frame, `elapsed` seconds after the last.
  void Frame(double elapsed);

  /// For tests: runs frames until this much game time has gone by. While something is under way outside, the
  /// clock stands still, so that a time-out of 30 s does not pass while a thread answers within a
  /// millisecond.
  void Play(double seconds, double frame_length = 1.0 / 60);

  /// The app left the foreground, or came back.
  void SetPaused(bool paused);

 private:
  friend class Component;
  friend class Object;
  friend class Scenes;

  using Hook = void (Component::*)();
  void Watch(Component& component);
  void StartLater(Component& component) { not_started.emplace_back(&component); }
  void FreeLater(std::unique_ptr<Object> object) { gone_objects.push_back(std::move(object)); }
  void FreeLater(std::unique_ptr<Component> component) { gone_components.push_back(std::move(component)); }

  /// After each step of a frame: scenes that it asked for are built and unloaded now.
  void EndStep() { scenes.CarryOut(); }
  void CallHooks(std::vector<Ref<Component>>& watched, const char* name, Hook hook);
  void RunFirsts();
  void Free();
  static std::size_t NewServiceSlot();
  void* KeepService(std::size_t slot, std::shared_ptr<void> service);

  Event<> steps[4];
  std::vector<std::shared_ptr<void>> services;
  std::vector<std::size_t> services_by_age;
  std::vector<Ref<Component>> on_step, on_frame, on_animated, on_frame_end, on_pause, not_started;
  std::vector<std::unique_ptr<Object>> gone_objects;
  std::vector<std::unique_ptr<Component>> gone_components;
  std::unique_ptr<Object> top;
  Ref<Object> kept;
  double steps_owed = 0;
};

/// State of which there is one and which is no part of the tree: the preferences, the glyph cache, the
/// player's records. It is made when first asked for and ends after all objects, the youngest first. So every
/// test starts afresh, which a static would not. Main thread only.
template <class T>
T& Service() {
  return Engine::Get().Service<T>();
}

}  // namespace velumen
