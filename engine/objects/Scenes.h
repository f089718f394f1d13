#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"

namespace velumen {

/// The scenes of the program, by name. One is the current scene; others can lie on top of it. Whatever runs
/// for a scene belongs to an object in it and so ends with it.
class Scenes {
 public:
  /// Fills the scene's empty root object.
  using Builder = std::function<void(Object& root)>;
  void Define(std::string name, Builder builder);
  bool IsDefined(std::string_view name) const;

  /// Ends all scenes and builds this one, once the step of the frame that asks for it has returned. `done`
  /// comes when it stands. Throws if there is no scene of that name.
  void Load(std::string_view name, Callback<> done = {});
  void LoadOnTop(std::string_view name, Callback<> done = {});
  void Unload(std::string_view name);

  /// The root of a scene that is loaded, or none.
  Ref<Object> Find(std::string_view name) const;
  /// The one that was not loaded on top of another.
  Ref<Object> Current() const;

 private:
  friend class Engine;
  void CarryOut();
  void Build(const std::string& name);
  void RequireDefined(std::string_view name) const;

  enum class Deed { Load, LoadOnTop, Unload };
  struct Order {
    Deed deed;
    std::string name;
    Callback<> done;
  };
  struct Defined {
    std::string name;
    Builder builder;
  };

  std::vector<Defined> defined;
  std::vector<Order> orders;
  std::vector<Ref<Object>> loaded;  // the current one first
};

}  // namespace velumen
