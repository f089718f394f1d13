#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Label;
class PresentItem;

/// An item's picture, name, description and effect: the body of every window about one.
class ItemFacts : public Component {
 public:
  void Show(ItemID id);

 private:
  Link<PresentItem> icon{this, "icon"};
  Link<Label> item_name{this, "item_name"};
  Link<Label> description{this, "description"};
  Link<Label> effect{this, "effect"};
};

}  // namespace velumen
