#pragma once

#include "sample/server/Rules.h"

/// The limited-time events. The player's record has an object for each, which begins as that of "home.json"
/// and is kept from day to day; home tells only the one that the calendar has on stage.
namespace velumen::sample {

/// An event's "event_type".
enum class EventKind { vote = 6, box = 12, rerun = 13, choice = 14, bingo = 15, tower = 16 };
inline EventKind KindOf(const Json& event) { return event.Get<EventKind>("event_type"); }
inline bool IsRerun(const Json& event) {
  return KindOf(event) == EventKind::rerun || KindOf(event) == EventKind::choice;
}

/// When an event runs, in the year of `now`. "EventTable" says it, to the client as well.
struct EventPeriod {
  DateTime first, last;

  static EventPeriod Of(int event_id, DateTime now);
};

/// Write into it what home is to tell of that event.
Json& EventOf(Call& call, int event_id);
/// The tower on an ordinary day. Each stays on stage until the next one begins.
Json& EventOnStage(Call& call);
/// The same, for a request that only this kind takes, and only until its end.
Json& RunningEventOfKind(Call& call, EventKind kind);
bool HasEventEnded(Call& call);
/// As an answer's "events".
Json EventsToTell(Call& call);

/// Until when a pass for the event counts that is bought now. After an event's end it is for the next.
DateTime EventPassEnd(DateTime now);
/// Whether one counts now that brings more points, and more Disasters.
bool HoldsPointPass(Call& call);
/// Or one by which a fallen Disaster leaves more.
bool HoldsDisasterPass(Call& call);

struct EventGain {
  int points = 0;  ///< none after the event's end
  bool is_last_reward_just_taken = false;
};
/// Points of the event on stage, and the tickets, pieces or balls that come with them. The rungs that they
/// reach send their prizes to the present box and open their stories, once. Call it before `Ledger::Write`.
EventGain GiveEventPoints(Call& call, int points);
/// The item in which the event on stage counts them.
int EventPointItem(Call& call);

/// A box's or a card's prizes go to the present box. Writes them and the ledger into the answer.
void SendPrizes(Call& call, const std::vector<int>& reward_groups, std::string_view title);

/// How many per cent more points this mini character, as the player's record has it, brings today.
int EventBonusPercent(Call& call, const Json& mini);
/// And how much stronger it is against a Disaster.
int EventStrengthPercent(Call& call, const Json& mini);

}  // namespace velumen::sample
