#pragma once

#include "engine/templates/Link.h"
#include "game/data/tables/shops/GachaTables.h"

namespace velumen {

class GachaButton;
class Image;
class Label;

/// The draw buttons of the chosen draw, or the one button of a selective draw; and above them what the player
/// has to pay with, or the step that he stands on.
class GachaButtons : public Component {
 public:
  void SetButton(GachaId id);
  /// The guide points at the first draw.
  void OpenGachaTutorial();

 private:
  void SetNormalButtons();
  void SetSelectiveButton();
  void SetGachaCostView(ItemID item);
  void OpenSelectiveList();

  Links<GachaButton> gachaButtons{this, "draw"};
  Link<Object> selectGachaButtonr{this, "selective"};
  Link<Image> selective_icon{this, "selectiveIcon"};
  Link<Label> selective_price{this, "selectivePrice"};
  Link<Object> item_view{this, "stock"};
  Link<Image> item_cost_img{this, "stockIcon"};
  Link<Label> item_cost_name{this, "stockName"};
  Link<Label> item_cost_count{this, "stockCount"};
  Link<Object> stepInfoButton{this, "stepInfo"};
  Link<Label> step_info_text{this, "stepText"};
  Link<Object> window_parent{this, "topWindows"};
  Operation open_list{this, "OpenSelectiveList", &GachaButtons::OpenSelectiveList};
  GachaId gachaId{};
};

}  // namespace velumen
