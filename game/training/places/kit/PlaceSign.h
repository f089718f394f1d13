#pragma once

#include "engine/templates/Link.h"

namespace velumen {
class Label;
}

namespace velumen::Ikusei {

/// A line among the action buttons for what lasts at a place: turns that remain, things in hand.
///
///     sign = Instantiate<PlaceSign>(&view->actionButtons->Node());
class PlaceSign : public Component {
 public:
  /// Without a text it is hidden.
  void Show(std::string_view line);

 private:
  Link<Label> text{this, "text"};
};

}  // namespace velumen::Ikusei
