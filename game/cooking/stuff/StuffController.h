#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// The button of one ingredient (stuff), with how many of it are left.
class StuffController : public Component {
 public:
  /// A tap on one that is greyed out does not count; a long tap does.
  Event<ItemID> OnTap, OnLongTap;

  /// `show_alert`: a mark warns if none is left.
  void SetItemInfo(ItemID id, int count, bool show_alert);
  void SetCount(int count);
  void GrayOut(bool on);
  /// The frame of what a recipe must have.
  void FrameActive(bool on) { frameImage->SetActive(on); }
  /// An empty place from now on.
  void NonSetStuff();

  ItemID GetItemId() const { return saveItemID; }

 private:
  void Tap();
  void LongTap() { OnLongTap.Fire(saveItemID); }

  Link<Object> button{this, "button"}, frameImage{this, "frameImage"}, alertIconImage{this, "alertIconImage"},
      offObj{this, "offObj"};
  Link<Image> bgImage{this, "bgImage"}, occasionImage{this, "occasionImage"}, iconImage{this, "iconImage"},
      eventIconImage{this, "eventIconImage"};
  Link<Image> countFrame{this, "countFrame"};
  Link<Label> countText{this, "countText"};
  Setting<std::vector<std::string>> eventColors{this, "eventColors"};
  Operation tap{this, "Tap", &StuffController::Tap};
  Operation long_tap{this, "LongTap", &StuffController::LongTap};

  ItemID saveItemID{0};
  bool is_greyed = false;
};

}  // namespace velumen
