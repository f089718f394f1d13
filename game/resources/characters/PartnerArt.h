#pragma once

#include <string>
#include <vector>

#include "engine/base/Vec2.h"
#include "game/data/Ids.h"

namespace velumen {

/// The files of a card's or a special illustration's picture, and how it is hung.
struct PartnerArt {
  std::string still;
  std::string film;    ///< in place of the still; empty if there is none
  std::string effect;  ///< over the still; empty if there is none
  float scale = 1;
  Vec2 position;
  bool is_tall = false;    ///< painted for the tall screen, so it need not grow to cover one
  int serif_position = 0;  ///< 1: the speech bubble takes its other place

  static PartnerArt OfCard(CardId id);
  /// For this time of day.
  static PartnerArt OfSpecialIllust(SpecialIllustId id);
  static PartnerArt OfBackground(std::string name);

  std::vector<std::string> Files() const;
};

/// The card that the player has chosen for home.
CardId HomeCardId();
/// The one that the player has chosen, or else the first that he holds.
SpecialIllustId SpecialIllustInUse();

}  // namespace velumen
