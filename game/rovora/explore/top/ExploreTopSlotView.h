/*
 * Declares the view of one exploring slot, which shows the slot's state and passes its button
 * presses on as events. The owner calls Initialize once with a slot, adds its handlers, and later
 * calls ResetSlot whenever the slot may have changed.
 */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"
#include "game/rovora/explore/ExploreSlot.h"

namespace velumen {

class BeastStand;
class Image;
class Label;
class PresentItem;
class QxMiniKyara;

/// One storey of the exploring screen: shut, with its party on the way, or with the party back.
class ExploreTopSlotView : public Component {
 public:
  void Initialize(ExploreSlot shown);
  /// Shows it anew, as the player's records have it now.
  void ResetSlot();

  // Set by Initialize; the owner reads its id from here when it opens windows.
  ExploreSlot slot;
  Setting<std::string> scenery{this, "scenery"};
  Event<> OnClickReadyButton, OnDetailExplore, OnCompleteExplore;

 private:
  // Sets slotType, on which ResetSlot and UpdateMiniCharaAnimation then rely.
  void SwitchSlotUI();
  void ShowFree();
  Task CalcRemainingTime();
  void MoveBackgroundAnimation();
  Task CreateMiniChara();
  // Can be called with no figures loaded; it then deals with the beast alone.
  void UpdateMiniCharaAnimation();
  void DeleteMiniChara();
  void Ready() { OnClickReadyButton.Fire(); }
  void Detail() { OnDetailExplore.Fire(); }
  void Complete() { OnCompleteExplore.Fire(); }

  Link<Label> name{this, "slotName"}, _timeLeft{this, "timeLeft"}, _limitCountText{this, "collectionsLeft"};
  Link<Image> _slotIconImage{this, "guestFace"};
  Links<Image> backgrounds{this, "background"};
  Link<PresentItem> _rewardRovoraKey{this, "keyMark"};
  Link<Object> _rewardRankExp{this, "expMark"}, _rewardKyoumei{this, "trustMark"};
  Link<Object> shutters{this, "shutters"}, preparationObj{this, "free"}, limitCountObj{this, "usedUp"};
  Link<Object> _detailButton{this, "detailButton"}, completionObj{this, "back"}, chest{this, "chest"};
  Links<Object> kakusei_group{this, "place"};
  Link<Object> beast_minichara{this, "guestPlace"};
  Link<BeastStand> beast{this, "beast"};
  Setting<float> initPos{this, "restsAt"};  ///< of the scenery behind the shutters
  Setting<float> mini_chara_size{this, "miniScale", 10};
  Operation ready{this, "Ready", &ExploreTopSlotView::Ready};
  Operation detail{this, "Detail", &ExploreTopSlotView::Detail};
  Operation complete{this, "Collect", &ExploreTopSlotView::Complete};

  // The state as last drawn, which may lag behind slot.State() until the countdown looks again.
  ExploreSlotType slotType = ExploreSlotType::Unexplored;
  // Holds just the figures that could be made, so its indices are not those of the party.
  std::vector<Ref<QxMiniKyara>> mini_charas;
  // Kept so that a redraw can stop them before it starts new ones.
  Running countdown, loading;
  Tween scrolling, bobbing;
};

}  // namespace velumen
