#pragma once

#include "sample/server/Rules.h"

/// What the rules of the tower share.
namespace velumen::sample {

/// A value of "RovoraGlobalTable".
int TowerNumber(int id);
constexpr int kOldKey = 6, kKeysForAnOldOne = 7;
/// Its row of "RovoraEventDataTable".
const Row& TowerRow();

/// The tower's object among the events of home, with the parties. Refuses while no tower is running.
Json& TowerEvent(Call& call);
/// It has closed, and not yet opened again.
bool IsTowerOver(Call& call);
/// Where the player stands in that tower, as "game/rovoraInfo" tells it. Today's counts are today's.
Json& TowerOf(Call& call);

/// Gives the kind's lists "unlocked_ids" and "unread_ids".
Json& OpenTowerStory(Call& call, const char* kind, int id);
/// It is made if there is none.
Json& ListAt(Json& holder, const char* key);

/// Raises the beast's trust, opens the talks of the stages that it reaches, and moves the tasks about it.
void AddSympathy(Call& call, int exp);

enum class TowerDeed { Climb, Boss, Contact, Explore, Training, Mission };
/// Moves the tower's tasks, and tells of them in the answer. A finished one sends its prize to the present
/// box and opens its story. `floor` is that of a climb.
void CountTowerTask(Call& call, TowerDeed deed, int floor = 0, int times = 1);

}  // namespace velumen::sample
