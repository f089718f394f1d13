#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"

namespace velumen {

/// The scenes of the program, by name. One is shown at a time. Whatever runs for a scene belongs to an object
/// in it and so ends with it.
class Scenes {
 public:
  /// Fills the scene's empty root object.
  using Builder = std::function<void(Object& root)>;
  void Define(std::string name, Builder builder);
  bool IsDefined(std::string_view name) const;

  /// Ends the current scene and builds this one, once the step of the frame that asks for it has returned.
  /// `done` comes when it stands. Throws if there is no scene of that name.
  void Load(std::string_view name, Callback<> done = {});

  /// The root of the current scene, or none.
  Ref<Object> Current() const { return current; }

 private:
  friend class Engine;
  void CarryOut();
  void Build(const std::string& name);

  struct Order {
    std::string name;
    Callback<> done;
  };
  struct Defined {
    std::string name;
    Builder builder;
  };

  std::vector<Defined> defined;
  std::vector<Order> orders;
  Ref<Object> current;
};

}  // namespace velumen
