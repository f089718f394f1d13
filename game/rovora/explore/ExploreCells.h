#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "game/rovora/explore/ExploreSlot.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

class Image;
class Label;
class PresentItem;
struct MiniCopy;

/// One place of an exploring party. The template is `ExploreMember`.
class PartyMiniCharacterView : public Component {
 public:
  /// -1 clears it.
  void Init(int row_id);
  void RivalInit(const MiniCopy& mini);
  void Clear();
  bool IsCharaSet() const { return row_id != -1; }

 private:
  void LongClick();

  Link<Image> chara_icon{this, "face"}, kuni_img{this, "country"};
  Link<Object> tap_obj{this, "vacant"};
  Operation long_click{this, "LongClick", &PartyMiniCharacterView::LongClick};
  int row_id = -1;
};

/// The event's beast as a member of the party. The template is `ExploreBeast`.
class ExploreBeastView : public Component {
 public:
  void Show(bool comes_along);

 private:
  Link<Image> _beastIcon{this, "face"};
  Link<Label> _beastName{this, "beastName"};
};

/// What an exploration will bring. The template is `ExploreRewards`.
class ExploreRewardsView : public Component {
 public:
  void Show(const ExploreRewards& rewards);

 private:
  Link<PresentItem> _rewardItemIcon{this, "keys"};
  Link<Label> _rewardRankExpText{this, "rankExp"}, _sympathyExpText{this, "trustExp"};
  Link<Object> _sympathyExp{this, "trustReward"};
};

}  // namespace velumen
