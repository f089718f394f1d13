/*
 * Keeps scene builders by name and swaps scenes at one point of the frame. `Load` only checks the
 * name and queues an order; `CarryOut` later destroys the old root, resets the time scale, builds
 * the new root and then calls `done`.
 */
#include "engine/objects/Scenes.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"

namespace velumen {

void Scenes::Define(std::string name, Builder builder) {
  defined.push_back({std::move(name), std::move(builder)});
}

bool Scenes::IsDefined(std::string_view name) const {
  return std::ranges::find(defined, name, &Defined::name) != defined.end();
}

void Scenes::Load(std::string_view name, Callback<> done) {
  if (!IsDefined(name)) throw std::invalid_argument("there is no scene '" + std::string(name) + "'");
  orders.push_back({std::string(name), std::move(done)});
}

void Scenes::CarryOut() {
  // What a scene asks for while it is built waits for the next step.
  for (const Order& order : std::exchange(orders, {})) {
    // `current` is already none while the old root is destroyed.
    if (const Ref<Object> old = std::exchange(current, nullptr)) old->Destroy();
    Engine::Get().time.scale = 1;
    Build(order.name);
    order.done();
  }
}

void Scenes::Build(const std::string& name) {
  Engine& engine = Engine::Get();
  const Ref<Object> root = current = engine.top->AddChild(name, engine.kept->SiblingIndex());
  const auto scene = std::ranges::find(defined, name, &Defined::name);
  // `Load` has checked the name and definitions are not removed, so the search succeeds.
  Guarded("scene '" + name + "'", [&] { scene->builder(*root); });
}

}  // namespace velumen
