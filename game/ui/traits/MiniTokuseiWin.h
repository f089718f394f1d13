#pragma once

#include "engine/templates/Link.h"
#include "game/data/tables/cards/CharacteristicTable.h"

namespace velumen {

class Image;
class Label;

/// Says what a trait (tokusei) is. A tap anywhere takes it away.
class MiniTokuseiWin : public Component {
 public:
  void SetWindow(const CharacteristicTable::Info& trait);

 private:
  void Close();

  Link<Object> m_rect{this, "sheet"};
  Link<Image> icon{this, "icon"};
  Link<Label> m_tokuseiName{this, "traitName"};
  Link<Label> m_tokuseiDes{this, "description"};
  Operation close{this, "Close", &MiniTokuseiWin::Close};
};

}  // namespace velumen
