#pragma once

#include <concepts>
#include <memory>

#include "engine/objects/Object.h"
#include "game/training/model/Definitions.h"

namespace velumen::Ikusei {

/// What the scene asks of a place's turn engine, which plays the run and shows it.
class IkuseiPresenter : public Living {
 public:
  virtual ~IkuseiPresenter() = default;

  /// Takes the run up (`TakeUpRun`) and builds its screens from the views below `scene`. When it first lifts
  /// the curtain it calls the controller's `ClearLogMessageReceived`.
  virtual void Initialize(const Ref<Object>& scene) = 0;

  /// An episode's picture fills the screen, or no longer does.
  virtual void ChangeStillScreen(bool isStill) = 0;
  virtual void OnClickStillOffButton() = 0;
  virtual void OnClickStillOnButton() = 0;
};

using PresenterPointer = std::unique_ptr<IkuseiPresenter>;

/// The run of the forced tutorial has presenters of its own.
enum class RunKind { Free, Tutorial };

/// Null if that place has none.
PresenterPointer MakePresenter(SpecialCommandId id, RunKind kind);

namespace detail {
void AddPresenter(SpecialCommandId id, RunKind kind, PresenterPointer (*make)());
}

/// In the presenter's .cpp: `const RegisterPresenter<TalkPresenter> registered(SpecialCommandId::Talk);`.
template <std::derived_from<IkuseiPresenter> Presenter>
struct RegisterPresenter {
  explicit RegisterPresenter(SpecialCommandId id, RunKind kind = RunKind::Free) {
    detail::AddPresenter(id, kind, []() -> PresenterPointer { return std::make_unique<Presenter>(); });
  }
};

}  // namespace velumen::Ikusei
