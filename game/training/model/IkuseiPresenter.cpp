/*
 * Keeps the functions that make presenters, keyed by place and kind of run, so that a presenter
 * can be chosen without naming its class.
 */
#include "game/training/model/IkuseiPresenter.h"

#include <map>

namespace velumen::Ikusei {

namespace {

/// Filled before `main`, and only read from then on.
auto& PresenterMakers() {
  // Created by the first call, so it exists whichever .cpp registers first.
  static std::map<std::pair<SpecialCommandId, RunKind>, PresenterPointer (*)()> makers;
  return makers;
}

}  // namespace

void detail::AddPresenter(SpecialCommandId id, RunKind kind, PresenterPointer (*make)()) {
  PresenterMakers().emplace(std::pair(id, kind), make);
}

PresenterPointer MakePresenter(SpecialCommandId id, RunKind kind) {
  const auto maker = PresenterMakers().find({id, kind});
  return maker == PresenterMakers().end() ? nullptr : maker->second();
}

}  // namespace velumen::Ikusei
