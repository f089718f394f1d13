#pragma once

#include "engine/templates/Link.h"
#include "game/gacha/rules/DrawCost.h"

namespace velumen {

class Image;
class Label;

/// A ticket that starts a draw: caption above, price on its stub, and a tag with its promise or its step.
class GachaButton : public Component {
 public:
  void Init(const DrawButton& button);

 private:
  void GachaPushButton();

  Link<Image> gachaButtonImg{this, "paper"};
  Link<Image> iconImage{this, "icon"};
  Link<Label> title_tmp{this, "caption"};
  Link<Label> costCountText{this, "price"};
  Link<Object> tag{this, "tag"};
  Link<Label> tag_text{this, "tagText"};
  /// Night paper and lit paper, and the ink of each.
  PictureList papers{this, "papers"};
  Setting<Color> ink{this, "ink"}, litInk{this, "litInk"};
  /// It says "again".
  Setting<bool> is_result{this, "isResult"};
  Operation push{this, "GachaPushButton", &GachaButton::GachaPushButton};

  GachaId gacha_id{};
  GachaButtonId button_id{};
};

}  // namespace velumen
