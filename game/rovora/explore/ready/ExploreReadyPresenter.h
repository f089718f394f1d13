/*
 * Declares the preparation window and the data it is opened with. The opener injects a
 * SlotDataPack and then calls Initialize; from there the operations lead the player's taps to the
 * private handlers, which draw through the links. The handlers share time_no, isAllTimeUp and the
 * boost button's state.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/explore/ExploreSlot.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class BoostToggleButton;
class ExploreBeastView;
class ExploreReadyTpBarController;
class ExploreRewardsView;
class ExplpreReadyMpBarController;
class Image;
class Label;
class PartyMiniCharacterView;
class TimeToggleButton;

// Handed over by the opener. CallBack comes only after a successful start, when the window has
// already been told to dismiss itself.
struct SlotDataPack {
  int SlotId = 0;
  std::string scenery;  ///< the picture that the slot shows
  Callback<> CallBack;  ///< the party has set out
};

/// Before a party sets out: who goes, for how long, and whether with the boost.
class ExploreReadyPresenter : public QxWindow {
 public:
  void InjectDataPack(SlotDataPack pack) { slotDataPack = std::move(pack); }
  void Initialize();

 private:
  // Made anew from the id at each call, so the window keeps no copy of the slot's party or limits
  // that could grow stale.
  ExploreSlot Slot() const { return {slotDataPack.SlotId}; }
  void ShowDurations();
  void SetMiniCharacter();
  void OnTimeButton(int slot_time_no);
  void OnBoostButton();
  /// All that follows from the duration and the boost.
  void ShowChoice();

  void OpenPartySelectScreen(int position);
  void TellNobodyMayGo();
  void OnStartButton();
  void ShowMpRecovery();
  // A coroutine, to be run through Start, since it waits for the request's answer.
  Task SetOut();
  void OnHelpButton();

  Link<Label> _slotNameText{this, "title"}, _limitText{this, "collectionsLeft"},
      _boostValueText{this, "boostValue"}, _exploreTPText{this, "tpCost"};
  Link<Image> scenery{this, "scenery"}, _charaFukidashi{this, "guestCall"}, _charaIcon{this, "guestFace"};
  Links<PartyMiniCharacterView> _mniniCharaButtons{this, "member"};
  Link<ExploreBeastView> beast{this, "beast"};
  Links<TimeToggleButton> _timeButton{this, "duration"};
  Link<BoostToggleButton> _boostButton{this, "boostButton"};
  Link<ExploreReadyTpBarController> _tpBar{this, "tpGauge"};
  Link<ExplpreReadyMpBarController> _boostBar{this, "mpGauge"};
  Link<ExploreRewardsView> rewards{this, "rewards"};
  Link<Object> _boostOffObj{this, "boostHint"}, _startButtonMask{this, "startMask"};
  Link<Image> _exploreStartButton{this, "startButton"};
  Operation choose_member{this, "ChooseMember", &ExploreReadyPresenter::OpenPartySelectScreen};
  Operation choose_time{this, "ChooseTime", &ExploreReadyPresenter::OnTimeButton};
  Operation boost{this, "Boost", &ExploreReadyPresenter::OnBoostButton};
  Operation start{this, "SetOut", &ExploreReadyPresenter::OnStartButton};
  Operation help{this, "Help", &ExploreReadyPresenter::OnHelpButton};

  SlotDataPack slotDataPack;
  // Counts from 1, like slot_time_no; Initialize replaces it with the slot's saved number.
  int time_no = 1;
  // Starts true. ShowDurations clears it at the first duration that is open, and nothing sets it
  // again.
  bool isAllTimeUp = true;  ///< no duration can be chosen
};

}  // namespace velumen
