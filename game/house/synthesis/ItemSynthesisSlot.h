#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/house/SynthesisInfo.h"

namespace velumen {

class Image;
class Label;

/// One pot of the furnace: empty, at work or done.
class ItemSynthesisSlot : public Component {
 public:
  void Init(int slot_id, SynthesisStatus status, Callback<int> select, Callback<int> finish,
            Callback<int> time);
  void SwitchSlotUI(SynthesisStatus status);
  /// It ends when the pot is hidden. The look that it sets at zero is this screen's alone.
  void StartCountdown();
  void SwitchEffect(bool on) { effects->SetActive(on); }

  SynthesisStatus Status() const { return slotStatus; }
  /// Its time has run out on this screen.
  bool IsTimeLimit() const { return isTimeLimit; }

 private:
  Routine CalcRemainingTime();
  void SelectSlot();
  void OnTimeButton() { timeAction(saveSlotId); }

  Link<Image> niche{this, "niche"}, tag{this, "tag"};
  Link<Label> title{this, "title"}, remainingTime{this, "remainingTime"};
  Link<Object> effects{this, "effects"}, emptyGroup{this, "empty"}, busyGroup{this, "busy"},
      doneGroup{this, "done"};
  TemplateLink busyEffect{this, "busyEffect"}, doneEffect{this, "doneEffect"};
  Setting<Color> litInk{this, "litInk"}, nightInk{this, "nightInk"};
  Operation select_slot{this, "SelectSlot", &ItemSynthesisSlot::SelectSlot};
  Operation hurry{this, "OnTimeButton", &ItemSynthesisSlot::OnTimeButton};

  int saveSlotId = -1;
  SynthesisStatus slotStatus = SynthesisStatus::None;
  bool isTimeLimit = false;
  Callback<int> selectAction, finishAction, timeAction;
  Running countdown;
};

}  // namespace velumen
