#pragma once

#include <functional>
#include <vector>

#include "game/data/player/training/PartResultInfo.h"
#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// A start at the first spot of a place in the sample world, with five partners and items of several kinds.
/// Needs `UseSampleTables()`.
IkuseiDataInitialValue SampleStart(SpecialCommandId place);

/// How the headless player uses a place. Both decide by the run's state alone, and draw no dice of their own.
struct PlacePlayer {
  /// Asked at each choice that allows the place's command; none leaves the turn to lessons and rest.
  std::function<std::optional<Display>(IkuseiDataManager&)> command;
  /// For a place that asks the player something before a step.
  std::function<void(IkuseiDataManager&, ComebackTimingType)> before_step;
};

namespace detail {
void AddPlacePlayer(SpecialCommandId id, PlacePlayer player);
}

/// In the place's test file; TalkTest.cpp has one.
template <class Place>
struct RegisterPlacePlayer {
  RegisterPlacePlayer(SpecialCommandId id, std::optional<Display> (*command)(Place&),
                      void (*before_step)(Place&, ComebackTimingType) = nullptr) {
    detail::AddPlacePlayer(id, {[=](IkuseiDataManager& run) { return command(dynamic_cast<Place&>(run)); },
                                [=](IkuseiDataManager& run, ComebackTimingType step) {
                                  if (before_step) before_step(dynamic_cast<Place&>(run), step);
                                }});
  }
};

/// Plays a run's `TurnFlow` to its end without a screen and without a server. A resumed run goes on at its
/// own. The player in it decides by the state alone, so the same state and the same dice give the same end.
///
///     HeadlessRun driver(*run);
///     driver.save = [&](ComebackTimingType next) { … };
///     driver.Play();
class HeadlessRun {
 public:
  explicit HeadlessRun(IkuseiDataManager& run) : run(run), flow(run) {}

  /// At every save point, with the step at which a run saved there goes on.
  std::function<void(ComebackTimingType next)> save = [](ComebackTimingType) {};

  std::vector<PartResultInfo> results;  ///< what the server was told, part by part
  Notices shown;
  int cut_ins = 0;
  int own_commands = 0;

  void Play();

 private:
  /// False after the last.
  bool Step();
  Display Act();
  void Show(const Display& display);
  void PlayEpisodes();
  bool PlayEpisodeCommand(IkuEpiId id, int command);

  IkuseiDataManager& run;
  TurnFlow flow;
  PlacePlayer player;
};

}  // namespace velumen::Ikusei
