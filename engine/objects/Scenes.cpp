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

void Scenes::RequireDefined(std::string_view name) const {
  if (!IsDefined(name)) { throw std::invalid_argument("there is no scene '" + std::string(name) + "'"); }
}

void Scenes::Load(std::string_view name, Callback<> done) {
  RequireDefined(name);
  orders.push_back({Deed::Load, std::string(name), std::move(done)});
}

void Scenes::LoadOnTop(std::string_view name, Callback<> done) {
  RequireDefined(name);
  orders.push_back({Deed::LoadOnTop, std::string(name), std::move(done)});
}

void Scenes::Unload(std::string_view name) { orders.push_back({Deed::Unload, std::string(name), {}}); }

Ref<Object> Scenes::Find(std::string_view name) const {
  for (const Ref<Object>& scene : loaded) {
    if (scene && scene->name == name) return scene;
  }
  return nullptr;
}

Ref<Object> Scenes::Current() const { return loaded.empty() ? nullptr : loaded.front(); }

void Scenes::CarryOut() {
  if (orders.empty()) return;
  // What a scene asks for while it is built waits for the next step.
  const std::vector<Order> now = std::exchange(orders, {});
  for (const Order& order : now) {
    if (order.deed == Deed::Unload) {
      if (const Ref<Object> scene = Find(order.name)) scene->Destroy();
      std::erase_if(loaded, [](const Ref<Object>& scene) { return !scene; });
      continue;
    }
    if (order.deed == Deed::Load) {
      for (const Ref<Object>& scene : std::exchange(loaded, {})) {
        if (scene) scene->Destroy();
      }
      Engine::Get().time.scale = 1;
    }
    Build(order.name);
    order.done();
  }
}

void Scenes::Build(const std::string& name) {
  Engine& engine = Engine::Get();
  const Ref<Object> root = engine.top->AddChild(name, engine.kept->SiblingIndex());
  loaded.push_back(root);
  const auto scene = std::ranges::find(defined, name, &Defined::name);
  Guarded("scene '" + name + "'", [&] { scene->builder(*root); });
}

}  // namespace velumen
