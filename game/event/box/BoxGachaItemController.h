#pragma once

#include "engine/templates/Link.h"
#include "game/event/data/BoxContents.h"

namespace velumen {

class CellList;
class Label;
class PresentItem;

/// A row of a box's contents.
class BoxGachaItemController : public Component {
 public:
  /// `is_left_behind` greys all rows, not only those that are drawn out.
  static void Fill(CellList& list, const BoxContents& box, bool is_left_behind = false);

 private:
  void Init(const BoxContents::Prize& prize, bool is_gray);

  Link<PresentItem> icon{this, "icon"};
  Link<Label> itemNameAndCount{this, "itemNameAndCount"}, resultCount{this, "resultCount"};
  Link<Object> bannerImage{this, "bannerImage"}, grayOut{this, "grayOut"};
};

}  // namespace velumen
