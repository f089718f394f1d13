#pragma once

#include "engine/templates/Link.h"
#include "game/cards/rules/CardRules.h"

namespace velumen {

/// The sugar of the five countries that a farewell brings.
class SugarRow : public Component {
 public:
  void Show(const CardRules::Sugar& sugar);

 private:
  Links<Object> countries{this, "country"};
  Setting<bool> hidesNone{this, "hidesNone"};
  Setting<Color> someInk{this, "someInk"}, noneInk{this, "noneInk"};
};

}  // namespace velumen
