#include "game/training/model/IkuseiPresenter.h"

#include <map>

namespace velumen::Ikusei {

namespace {

/// Filled before `main`, and only read from then on.
auto& Makers() {
  static std::map<std::pair<SpecialCommandId, RunKind>, PresenterPointer (*)()> makers;
  return makers;
}

}  // namespace

void detail::AddPresenter(SpecialCommandId id, RunKind kind, PresenterPointer (*make)()) {
  Makers().emplace(std::pair(id, kind), make);
}

PresenterPointer MakePresenter(SpecialCommandId id, RunKind kind) {
  const auto maker = Makers().find({id, kind});
  return maker == Makers().end() ? nullptr : maker->second();
}

}  // namespace velumen::Ikusei
