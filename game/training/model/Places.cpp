/*
 * Keeps a table from special command to a function that makes the run's class. `RegisterPlace`
 * objects fill it; starting or resuming looks up the spot's command, makes an empty run and then
 * has it built from the start data or the saved state.
 */
#include "game/training/model/Places.h"

#include <map>
#include <stdexcept>

#include "game/data/tables/training/ResinTable.h"

namespace velumen::Ikusei {

namespace {

/// Filled before `main`, and only read from then on.
std::map<SpecialCommandId, RunPointer (*)()>& Makers() {
  // Made on first use, because registrations run during static initialization, whose order across
  // source files is not fixed.
  static std::map<SpecialCommandId, RunPointer (*)()> makers;
  return makers;
}

RunPointer MakePlaceOf(ResinId spot) {
  const SpecialCommandId id = DataManager::resin_table().GetInfo(spot).special_command_id;
  if (!Makers().contains(id)) throw std::runtime_error("there is no training place " + NameOf(id));
  return Makers().at(id)();
}

}  // namespace

// `emplace` leaves an earlier entry as it is, so a second registration of the same command has no
// effect.
void detail::AddPlace(SpecialCommandId id, RunPointer (*make)()) { Makers().emplace(id, make); }

std::vector<SpecialCommandId> RegisteredPlaces() {
  std::vector<SpecialCommandId> ids;
  for (const auto& [id, make] : Makers()) ids.push_back(id);
  return ids;
}

RunPointer StartRun(const IkuseiDataInitialValue& start, Dice& dice, RunPointer place) {
  if (!place) place = MakePlaceOf(start.resinId);
  place->BuildNewRun(start, dice);
  return place;
}

RunPointer ResumeRun(const IkuseiDataInitialValue& start, Dice& dice, IkuseiDataStorage saved,
                     ComebackTimingType timing, const IkuseiSaveData* place_fields, RunPointer place) {
  // The spot comes from the saved state, not from `start`.
  if (!place) place = MakePlaceOf(saved.resinId);
  place->BuildResumedRun(start, dice, std::move(saved), timing, place_fields);
  return place;
}

}  // namespace velumen::Ikusei
