/*
 * Shows one pot and turns taps on it into callbacks that carry its slot id. SwitchSlotUI sets the
 * whole look from the status, and SelectSlot chooses the callback by that same status.
 * StartCountdown runs a clock for a busy pot, which at zero switches the look to done without
 * asking the server and marks that in isTimeLimit.
 */
#include "game/house/synthesis/ItemSynthesisSlot.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<ItemSynthesisSlot> registered;

}  // namespace

void ItemSynthesisSlot::Init(int slot_id, SynthesisStatus status, Callback<int> select, Callback<int> finish,
                             Callback<int> time) {
  saveSlotId = slot_id;
  selectAction = std::move(select);
  finishAction = std::move(finish);
  timeAction = std::move(time);
  title->SetText(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_ITEM_SLOT_TITLE", slot_id));
  // Comes last, and does draw the first time, since slotStatus begins as None.
  SwitchSlotUI(status);
}

void ItemSynthesisSlot::SwitchSlotUI(SynthesisStatus status) {
  // An unchanged status leaves the effects, the countdown and isTimeLimit as they are.
  if (std::exchange(slotStatus, status) == status) return;
  countdown.Stop();
  isTimeLimit = false;
  const bool is_busy = status == SynthesisStatus::Synthesizing, is_done = status == SynthesisStatus::Complete;
  for (const Ref<Object>& effect : effects->Children()) effect->Destroy();
  if (is_busy) busyEffect.Make(effects);
  if (is_done) doneEffect.Make(effects);
  niche->SetSprite(is_done   ? "workshop_niche_done"
                   : is_busy ? "workshop_niche_busy"
                             : "workshop_niche_empty");
  tag->SetSprite(is_done ? "workshop_tag_lit" : "workshop_tag_night");
  title->SetColor(is_done ? *litInk : *nightInk);
  emptyGroup->SetActive(status == SynthesisStatus::NotComplete);
  busyGroup->SetActive(is_busy);
  doneGroup->SetActive(is_done);
  // Hidden until CalcRemainingTime has a time to show.
  remainingTime->Node().SetActive(false);
}

void ItemSynthesisSlot::SelectSlot() {
  if (slotStatus == SynthesisStatus::NotComplete) return selectAction(saveSlotId);
  // A tap on a busy pot does nothing.
  if (slotStatus == SynthesisStatus::Complete) finishAction(saveSlotId);
}

void ItemSynthesisSlot::StartCountdown() {
  // The old countdown is stopped first, so a repeated call never leaves two running.
  countdown.Stop();
  if (slotStatus == SynthesisStatus::Synthesizing && IsActive()) countdown = Start(CalcRemainingTime());
}

Routine ItemSynthesisSlot::CalcRemainingTime() {
  // The end is read once, so after it has been changed StartCountdown must be called again.
  const DateTime end = DataManager::synthesis_info().GetInfo(saveSlotId).end_time;
  remainingTime->Node().SetActive(true);
  // The rest is measured anew from the clock each second, so delays do not add up. If the end has
  // already passed, the pot turns done at once.
  for (TimeSpan left; (left = DataManager::GetTimeDifference(end)) > TimeSpan{};) {
    remainingTime->SetText(countdown::ShortAllHours(left));
    co_await Seconds(1);
  }
  SwitchSlotUI(SynthesisStatus::Complete);
  // Set after the switch, because SwitchSlotUI clears it.
  isTimeLimit = true;
}

}  // namespace velumen
