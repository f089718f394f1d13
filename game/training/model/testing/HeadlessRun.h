#pragma once

#include <functional>
#include <vector>

#include "game/data/player/training/PartResultInfo.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

/// A start at the first spot of a place in the sample world, with five partners and items of several kinds.
/// Needs `UseSampleTables()`.
IkuseiDataInitialValue SampleStart(SpecialCommandId place);

/// Plays a run to its end without a screen and without a server, in the steps of the turn engine and with its
/// save points. A resumed run goes on at its own. The player in it decides by the state alone, so the same
/// state and the same dice give the same end.
///
///     HeadlessRun driver(*run);
///     driver.save = [&](ComebackTimingType next) { … };
///     driver.Play();
class HeadlessRun {
 public:
  explicit HeadlessRun(IkuseiDataManager& run) : run(run) {}

  /// At every save point, with the step at which a run saved there goes on.
  std::function<void(ComebackTimingType next)> save = [](ComebackTimingType) {};
  /// Asked before each action. A place's test plays its own command here; none leaves the turn to the player.
  std::function<std::optional<Notices>()> special_command;

  std::vector<PartResultInfo> results;  ///< what the server was told, part by part
  Notices shown;
  int cut_ins = 0;

  void Play();

 private:
  /// Gives the next one; `None` after the last.
  ComebackTimingType Step(ComebackTimingType step);
  ComebackTimingType StartTurn();
  ComebackTimingType Act();
  ComebackTimingType EndAction();
  ComebackTimingType EndTurn();
  ComebackTimingType PlayEpisodes(ComebackTimingType next);
  bool PlayEpisodeCommand(IkuEpiId id, int command);

  Notices Activate(IkuSkillTriggerTime timing);
  ComebackTimingType Show(const Notices& notices, ComebackTimingType next);
  ComebackTimingType SaveAt(ComebackTimingType next);

  IkuseiDataManager& run;
};

}  // namespace velumen::Ikusei
