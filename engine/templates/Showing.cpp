#include "engine/templates/Showing.h"

#include <stdexcept>

namespace velumen {
namespace {

/// Filled before `main`, and only read from then on.
auto& Showings() {
  static std::map<std::string, Showing::Open, std::less<>> showings;
  return showings;
}

}  // namespace

Showing::Showing(std::string name, Open open) {
  if (!Showings().emplace(name, std::move(open)).second)
    throw std::logic_error("two showings are named " + name);
}

const std::map<std::string, Showing::Open, std::less<>>& Showing::All() { return Showings(); }

}  // namespace velumen
