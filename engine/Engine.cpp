#include "engine/Engine.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/Log.h"

namespace velumen {
namespace {

constexpr double kLongestFrame = 0.1;
constexpr double kStepsASecond = 60;
/// In real seconds. With nothing drawn yet, the sample world takes a minute over the sheets of home.
constexpr double kLongestErrand = 240;

Engine* running = nullptr;

}  // namespace

Engine::Engine() : top(new Object("", nullptr, changes)) {
  if (running) throw std::logic_error("an engine is running already");
  running = this;
  kept = top->AddChild("kept");
}

Engine::~Engine() {
  for (const Ref<Object>& child : top->Children()) {
    if (child) child->Destroy();
  }
  top->Destroy();
  Free();
  // A service's end may still ask for another; then that one is made again, and ends in its turn.
  while (!services_by_age.empty()) {
    const std::size_t slot = services_by_age.back();
    services_by_age.pop_back();
    std::exchange(services[slot], nullptr).reset();
  }
  running = nullptr;
}

Engine& Engine::Get() {
  if (!running) throw std::logic_error("no engine is running");
  return *running;
}

bool Engine::IsRunning() { return running && running->kept && !running->kept->ending; }

void Engine::Frame(double elapsed) {
  const double counted = std::min(elapsed, kLongestFrame) * time.scale;
  time.delta = static_cast<float>(counted);
  time.game += counted;
  time.real += elapsed;
  ++time.frame;

  log::DeliverFromThreads();
  news.Deliver();
  EndStep();

  At(Step::Input).Fire();
  EndStep();

  for (steps_owed += counted * kStepsASecond; steps_owed > 1 - kHair; --steps_owed) {
    CallHooks(on_step, "OnStep", &Component::OnStep);
  }
  CallHooks(on_frame, "OnFrame", &Component::OnFrame);
  EndStep();

  tweens.Advance(time);
  EndStep();

  routines.Advance();
  EndStep();

  At(Step::Animation).Fire();
  CallHooks(on_animated, "OnAnimated", &Component::OnAnimated);
  EndStep();

  RunFirsts();

  At(Step::Layout).Fire();
  changes.Settle();
  At(Step::Drawing).Fire();

  CallHooks(on_frame_end, "OnFrameEnd", &Component::OnFrameEnd);
  EndStep();
  Free();
}

void Engine::RunFirsts() {
  // A first frame may open windows whose first frames and fades belong into this picture as well. The limit
  // is for those that open each other for ever: they go on in the next frame.
  for (int round = 0; round < 100; ++round) {
    const bool any_start = !not_started.empty();
    for (const Ref<Component>& component : std::exchange(not_started, {})) {
      if (!component || !component->active || component->started) continue;
      component->started = true;
      if (component->hooks & Component::kStart) component->Call("OnStart", &Component::OnStart);
    }
    const bool any_tween = tweens.TakeFirstSteps(time);
    EndStep();
    if (!any_start && !any_tween) return;
  }
}

void Engine::Play(double seconds, double frame_length) {
  const double end = time.game + seconds;
  double waited = 0;
  while (time.game < end - kHair) {
    if (!news.AnyUnderWay()) {
      Frame(frame_length);
      waited = 0;
      continue;
    }
    if (waited > kLongestErrand) throw std::runtime_error("something outside has been under way for ever");
    constexpr double kGlance = 0.01;
    news.WaitForNews(kGlance);
    Frame(0);
    waited += kGlance;
  }
}

std::size_t Engine::NewServiceSlot() {
  static std::size_t count = 0;
  return count++;
}

void* Engine::KeepService(std::size_t slot, std::shared_ptr<void> service) {
  if (services.size() <= slot) services.resize(slot + 1);
  services[slot] = std::move(service);
  services_by_age.push_back(slot);
  return services[slot].get();
}

void Engine::SetPaused(bool paused) {
  for (const Ref<Component>& component : std::vector(on_pause)) {
    if (component && component->active) {
      Guarded("OnPause on '" + component->Node().Path() + "'", [&] { component->OnPause(paused); });
    }
  }
}

void Engine::Watch(Component& component) {
  const auto watch = [&](Component::Hook hook, std::vector<Ref<Component>>& list) {
    if (component.hooks & hook) list.emplace_back(&component);
  };
  watch(Component::kStep, on_step);
  watch(Component::kFrame, on_frame);
  watch(Component::kAnimated, on_animated);
  watch(Component::kFrameEnd, on_frame_end);
  watch(Component::kPause, on_pause);
}

void Engine::CallHooks(std::vector<Ref<Component>>& watched, const char* name, Hook hook) {
  // By index: hooks may add components, whose turn comes in the next frame.
  bool any_gone = false;
  for (std::size_t i = 0, count = watched.size(); i < count; ++i) {
    Component* component = watched[i].OrNull();
    if (!component) {
      any_gone = true;
    } else if (component->active && component->started) {
      component->Call(name, hook);
    }
  }
  if (any_gone) std::erase_if(watched, [](const Ref<Component>& component) { return !component; });
}

void Engine::Free() {
  // Destructors may let go of things that are freed in turn.
  while (!gone_objects.empty() || !gone_components.empty()) {
    std::exchange(gone_objects, {});
    std::exchange(gone_components, {});
  }
}

}  // namespace velumen
