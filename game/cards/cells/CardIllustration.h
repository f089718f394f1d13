#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;

/// A card at full size: its picture, and the frame, name plate and crest that its template has.
class CardIllustration : public Component {
 public:
  /// Each picture comes as soon as it is loaded.
  void Show(CardId id);

 private:
  OptionalLink<Image> CardIllust{this, "illust"};
  OptionalLink<Image> CardIllustFrame{this, "frame"};
  OptionalLink<Image> CardIllustName{this, "namePlate"};
  OptionalLink<Image> CardIllustIcon{this, "crest"};
};

}  // namespace velumen
