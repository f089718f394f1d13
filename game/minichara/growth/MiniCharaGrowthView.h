#pragma once

#include "game/minichara/list/MiniCharaTab.h"

namespace velumen {

/// The list from which one is chosen to grow. Its host calls `InitGrowth` first.
class MiniCharaGrowthView : public MiniCharaTab {
  void NormalClick(int rowid) override;
};

}  // namespace velumen
