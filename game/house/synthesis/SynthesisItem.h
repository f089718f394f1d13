#pragma once

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class PresentItem;

/// A place for one material.
class SynthesisItem : public Component {
 public:
  /// `ItemID::none` empties it.
  void SetIcon(ItemID item);
  /// The mark that says a tap takes it off (hazusu).
  void SwitchHazusuObj(bool shown) { hazusuObj->SetActive(shown); }
  ItemID Item() const { return saveItemID; }

 private:
  Link<PresentItem> cell{this, "cell"};
  Link<Object> emptyLook{this, "emptyLook"}, hazusuObj{this, "hazusu"};
  ItemID saveItemID = ItemID::none;
};

}  // namespace velumen
