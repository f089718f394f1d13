/*
 * Keeps a register of named walks and runs one on a fresh Visit: set the clock, bring the player
 * to the wanted start, then hand over to the walk's own function.
 */
#include "game/workbench/Stretch.h"

#include <stdexcept>

#include "sample/server/Server.h"

namespace velumen {
namespace {

/// Filled before `main`, and only read from then on.
auto& Stretches() {
  // Made at the first call, so stretches in other files can register whatever order their statics
  // are built in.
  static std::map<std::string, const Stretch*> stretches;
  return stretches;
}

}  // namespace

Stretch::Stretch(Setting given, Way way) : setting(std::move(given)), way(std::move(way)) {
  // The register holds this address, so a Stretch must stay where it was built.
  if (!Stretches().emplace(setting.name, this).second)
    throw std::logic_error("two stretches are named " + setting.name);
}

const std::map<std::string, const Stretch*>& Stretch::All() { return Stretches(); }

void Stretch::Walk(Visit::Options options) const {
  Visit visit(setting.name, std::move(options));
  if (setting.date) visit.Server().SetNow(*setting.date);
  if (setting.start == Start::Home || setting.start == Start::FirstVisits) {
    visit.EnterWithSampleAccount(/*skip_first_visits=*/setting.start == Start::Home);
  } else {
    visit.Launch();
  }
  if (setting.start == Start::NewPlayer) {
    visit.Register();
    visit.GoOnToHome();
  }
  way(visit);
  visit.See("end");
}

}  // namespace velumen
