#pragma once

#include <functional>

#include "game/training/model/IkuseiDataManager.h"
#include "game/workbench/Visit.h"

namespace velumen::Ikusei {

/// A place's turn in the walk `places`; it stands in a file …Walk.cpp of the place's folder. The walk opens a
/// run there, lets `prepare` change it at the choice of turn 4, and enters the scene. `taps` then uses the
/// command, and the walk reads on to the next choice. TalkWalk.cpp is the model.
///
/// `./play --walk --only places` walks them all; with `PLACE=Talk` in the environment, only that one.
class PlaceTurn {
 public:
  template <class Place>
  PlaceTurn(SpecialCommandId place, void (*prepare)(Place&), void (*taps)(Visit&, Place&)) {
    Add(place, {[=](IkuseiDataManager& run) { prepare(dynamic_cast<Place&>(run)); },
                [=](Visit& visit, IkuseiDataManager& run) { taps(visit, dynamic_cast<Place&>(run)); }});
  }

  struct Deeds {
    std::function<void(IkuseiDataManager&)> prepare;
    std::function<void(Visit&, IkuseiDataManager&)> taps;
  };

 private:
  static void Add(SpecialCommandId place, Deeds deeds);
};

/// For showings and the walk: lessons in turn, each fresh and with partners drawn anew, until it holds. The
/// turn stays the same.
void LearnUntil(IkuseiDataManager& run, const std::function<bool()>& is_there);

/// For showings: the run is prepared, then put into its last turn and played up to what it has earned.
void ShowEarnings(Object& stage, SpecialCommandId place,
                  const std::function<void(IkuseiDataManager&)>& prepare);

/// For showings: taps these, with a pause after each.
void TapInTurn(std::initializer_list<const char*> objects);

}  // namespace velumen::Ikusei
