/*
 * Builds the tower's small question window and uses it to warn of an event about to end. `Ask`
 * makes a fresh window, stores the callback in it, fills it and presents it last.
 * `AskIfEventEndsSoon` either calls straight on or hands the same callback to `Ask`, so the caller
 * need not know which happened.
 */
#include "game/rovora/top/OrdealRoomChallengePreparationBaseConfirmWindow.h"

#include "engine/text/Label.h"
#include "game/data/ServerClock.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/state/RovoraUtils.h"

namespace velumen {
namespace {

const Registered<TowerQuestion> registered;

}  // namespace

void TowerQuestion::Ask(const Ref<Object>& parent, const Words& words, Callback<> okCallback) {
  const Ref<TowerQuestion> window = Instantiate<TowerQuestion>(parent);
  window->ok = std::move(okCallback);
  window->title->SetText(words.title);
  window->body->SetText(words.body);
  window->note->SetText(words.note);
  window->note->Node().SetActive(!words.note.empty());
  window->goText->SetText(words.go_to);
  // The label's parent is the button, so the whole button goes, not just its text.
  window->goText->Node().Parent()->SetActive(!words.go_to.empty());
  window->Present();
}

void TowerQuestion::AskIfEventEndsSoon(const Ref<Object>& parent, Callback<> go_on) {
  const DateTime end = DataManager::event_table().GetEventEnd(DataManager::event_info_list().GetEventId());
  // Exactly the limit still asks; only more time than that goes straight on.
  if (DataManager::GetTimeDifference(end) > RovoraEventConstantParameter::NearlyEventEndTimeSpan)
    return go_on();
  Ask(parent,
      {Localized("TOWER_ENDS_SOON_TITLE"), Localized("TOWER_ENDS_SOON"),
       Localized("TOWER_ENDS_SOON_TIME", end), Localized("TOWER_SET_OUT")},
      std::move(go_on));
}

}  // namespace velumen
