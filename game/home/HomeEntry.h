#pragma once

#include "engine/objects/Component.h"

namespace velumen {

/// What happens each time the home scene is entered.
class HomeEntry : public Component {
 public:
  void OnStart() override;

 private:
  void EndLoadAPI();
  void EndLoad();
};

}  // namespace velumen
