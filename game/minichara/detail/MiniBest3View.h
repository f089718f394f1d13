#pragma once

#include "game/data/player/cards/MiniZukanData.h"
#include "game/minichara/detail/MiniRecordView.h"

namespace velumen {

/// One of the three best results that runs have made of a mini character.
class MiniBest3View : public Component {
 public:
  /// `pos`: 0 for the best.
  void Init(const MiniZukanData::BestInfo& info, int pos, MissionCharaId id, const Ref<Object>& popup_parent);

 private:
  Link<MiniRecordView> record{this, "record"};
  Link<Image> rank_position{this, "crown"};
};

}  // namespace velumen
