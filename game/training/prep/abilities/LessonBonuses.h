#pragma once

#include <span>

#include "engine/templates/Link.h"

namespace velumen {

class Label;

/// What a card or a party adds to each of the five lessons, in percent; the largest is lit. Its own template
/// is a row for night paper, 428 × 96.
class LessonBonuses : public Component {
 public:
  void Show(std::span<const int> rates);

 private:
  Links<Label> texts{this, "rate"};
};

}  // namespace velumen
