#pragma once

#include "engine/templates/Link.h"
#include "game/data/tables/characters/CostumeTable.h"

namespace velumen {

class Image;

/// One of a character's costumes: whether he wears it, and whether the player may choose it yet.
class PartyPartnerCostume : public Component {
 public:
  void Show(const CostumeTable::Info& info);

  /// How well the player has to understand the character; 0 for a costume without such a rule.
  static int NeedUnderstandCount(const CostumeTable::Info& info);
  static bool IsReleased(const CostumeTable::Info& info);

 private:
  Link<Image> image{this, "icon"};
  Link<Object> kisekae_select_icon{this, "worn"}, lock{this, "locked"};
  PictureList localizedIconSprs{this, "icons"};
};

}  // namespace velumen
