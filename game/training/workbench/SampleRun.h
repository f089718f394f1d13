#pragma once

#include <functional>

#include "game/training/engine/IkuseiPresenter.h"

/// Runs of the sample account on the real scene, for showings, benchmarks and tests. These play the frames
/// that they need, and throw if they do not get there.
namespace velumen::Ikusei::SampleRun {

/// Opens a run on the server, at the first spot of that place. `alone`: without partners.
void Open(SpecialCommandId place, bool alone = false);

/// Plays the open run without a screen and without episodes up to the choice of that turn, always resting.
/// `prepare` may change it then, and it is saved.
void SkipToChoice(int turn = 1, const std::function<void(IkuseiDataManager&)>& prepare = {});

/// Loads the scene below `parent`, and waits for its presenter.
Ref<IkuseiPresenter> Enter(Object& parent);

/// All three: the action buttons are up and take taps.
Ref<IkuseiPresenter> ShowChoice(Object& parent, SpecialCommandId place,
                                const std::function<void(IkuseiDataManager&)>& prepare = {});

/// Taps the screen, and the first answer of any question, until it holds.
void ReadOnUntil(const std::function<bool()>& is_there);

/// Auto play that stops nowhere.
void PlayByItself(IkuseiPresenter& presenter);

Ref<IkuseiViewManager> Views();

}  // namespace velumen::Ikusei::SampleRun
