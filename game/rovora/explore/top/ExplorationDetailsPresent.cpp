/*
 * Shows a party that is out and lets the player call it back. Initialize draws the injected slot;
 * giving up leads through a question to the stop request.
 */
#include "game/rovora/explore/top/ExplorationDetailsPresent.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/core/requests/Posted.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/explore/ExploreCells.h"
#include "game/rovora/explore/ExploreEndpoints.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<ExplorationDetailsPresent> registered;

}  // namespace

void ExplorationDetailsPresent::Initialize() {
  const ExploreSlot slot{pack.SlotId};
  const RovoraExploreSlotFinishTimeInfo running = slot.Running();
  const std::vector<int> party = slot.Party();
  for (std::size_t i = 0; i < _mniniCharaButtons.size(); ++i) {
    _mniniCharaButtons[i]->Node().SetActive(i < party.size());
    if (i < party.size()) _mniniCharaButtons[i]->Init(party[i]);
  }
  beast->Show(slot.IsBeastSlot());
  boostObj->SetActive(running.mp_boost_flag);
  if (running.mp_boost_flag) sheet->place.SetSize(_boostWindowsSize);
  // Reckoned from the duration and boost the party left with, not from the choices saved for the
  // slot.
  rewards->Show(slot.ExpectedRewards(running.slot_time_no, running.mp_boost_flag));
  Present();
}

// The window hides behind the question and is destroyed after either answer. That comes last,
// since OnGiveUpOnClick still uses its pack.
Task ExplorationDetailsPresent::AskAndGiveUp() {
  Node().SetActive(false);
  if (co_await Called([](Callback<> ok) {
        AskOkCancel(Localized("EXPLORE_GIVE_UP_ASK"), ok, {}, Localized("EXPLORE_GIVE_UP"));
      }))
    co_await OnGiveUpOnClick();
  Node().Destroy();
}

Task ExplorationDetailsPresent::OnGiveUpOnClick() {
  // The party may have returned while the question stood open; then no request is sent.
  if (ExploreSlot{pack.SlotId}.State() != ExploreSlotType::Searching)
    co_return ShowOkNotice(Localized("EXPLORE_ALREADY_BACK"));
  if (co_await Posted(RovoraExploreStopAPI(pack.SlotId))) pack.CallBack();
}

}  // namespace velumen
