#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/data/MissionCharaPosition.h"

namespace velumen {

/// The one window that all lists of mini characters (kyara) once were. Each of its modes is today's view of
/// that list, below it; it goes when that goes.
class MissionKyaraViewWindow : public Component {
 public:
  /// These three prepare `MiniCharaData()` themselves. `callback` gets a chosen row, which is always none.
  void InitIchiran(Callback<int> callback);
  void InitKyoka(Callback<int> callback);
  void InitWakare(int show_row_id, Callback<int> callback);

  /// All slots of a position at once (ikkatsu), with their sums, in the party that is being edited.
  void IkkatsuViewOpen(Callback<> callback, MissionCharaPosition pos, int select_pos_index,
                       Callback<> tutorial = {});

  void OnFrame() override;

 private:
  Callback<> WithoutChoice(Callback<int> callback);
};

}  // namespace velumen
