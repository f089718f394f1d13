#pragma once

#include "game/minichara/cells/MiniIcon.h"

namespace velumen {

/// One mini character outside any list. A long press opens its details.
class PartyMissionCard : public Component {
 public:
  /// Without a parent for them there are no details.
  void Init(int row, const Ref<Object>& details_parent = nullptr);

 private:
  void Redraw();
  void LongClick();

  Link<MiniIcon> icon{this, "icon"};
  Operation long_click{this, "LongClick", &PartyMissionCard::LongClick};
  int row_id = kNoMini;
  Ref<Object> shousai_parent;
};

/// A slot of a party: who stands in it, or a hint to tap it.
class PartyMiniBanner : public Component {
 public:
  /// An empty copy empties it.
  void SetInfo(const MiniCopy& mini);
  void Init(int row_id, bool show_tokkou, bool tokkou_counts);

 private:
  Link<MiniIcon> icon{this, "icon"};
  Link<Object> tap_obj{this, "empty"};
};

}  // namespace velumen
