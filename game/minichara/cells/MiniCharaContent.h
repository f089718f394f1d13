#pragma once

#include "game/minichara/cells/MiniIcon.h"

namespace velumen {

class CellList;
class QxButton;

/// A cell of a list of mini characters. It takes every mark from `MiniCharaData()`.
class MiniCharaContent : public Component {
 public:
  void SetItemInfo(int rowId);

  Link<QxButton> button{this, "button"};

 private:
  Link<MiniIcon> ContentUi{this, "icon"};
  Link<Object> nullCardText{this, "remove"};
};

/// Stands on a `CellList` of those cells. Its rows are row ids.
class MiniCharaContentLoopVertical : public Component {
 public:
  void Init(Callback<int> tapped, Callback<int> held);
  /// From the top.
  void RefreshInfoList(std::vector<int> rowIds);
  /// All that it needs after a change to a choice, a party or a lock.
  void RedrawCells();
  /// None while that row is out of sight.
  Ref<Object> GetContentTransform(int index) const;

 private:
  Ref<CellList> List() const;
};

}  // namespace velumen
