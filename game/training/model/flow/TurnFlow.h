#pragma once

#include <functional>
#include <optional>

#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

/// What there is to show after a step or a command, in the order of the members. Its notices wait in the run
/// (`TurnFlow::TakeNotice`), and all that it did is saved already.
struct Display {
  enum class Title { None, Turn, SubTurn, SpotClosed };

  Title title = Title::None;
  std::pair<DropItemType, int> drop{};  ///< and how many of its kind there are now
  std::vector<SkillCutInInfo> cut_ins;
};

/// The order of a run, without a screen: the presenter shows it, the tests loop over it, and a resumed run
/// enters it. It holds nothing but the run, so a place makes one wherever it needs it.
///
/// Each operation runs its rules, saves, and leaves the run before the step `Next`. Before that step, the
/// caller takes the waiting notices and plays the due episodes.
class TurnFlow {
 public:
  explicit TurnFlow(IkuseiDataManager& run) : run(run) {}

  ComebackTimingType Next() const { return run.resumePoint; }
  void Save() { run.SaveData(Next()); }

  /// For a run that was taken up: of the waiting notices only those stay that it cannot do without.
  void Resume();
  /// For one whose spot has closed meanwhile.
  void BreakOffPart();

  /// Any step but the player's choice and those from `ShowPartResult` on. If the place has something to tell
  /// before it, that comes by itself and the step is still `Next`.
  Display Step();
  /// False between such a lead-in and its step.
  bool IsBeforeStep() const { return !run.storage.placeHasLedIn; }

  // ---- The player's choice, at `OnTheWayActionSelect` ----

  std::vector<CommandType> AllowedCommands() const;
  bool Allows(CommandType command) const;
  Display Lesson(ParamType type);
  Display Rest();
  /// The choice goes on afterwards.
  Display UseItem(int key);

  /// What fires, with the timing `before_action_report`, before a place's command. With `Items` alone, no
  /// skill's cut-in is looked for either.
  enum class Fires { Nothing, Items, SkillsAndItems };
  /// A place's command that is the turn's action; `rule` does it.
  Display Command(Fires fires, const std::function<Notices()>& rule);
  /// One after which the choice goes on. Nothing fires.
  Display FreeCommand(const Notices& done);
  /// Either, as the place's tuning says.
  Display Command(bool uses_up_turn, const std::function<Notices()>& rule);

  // ---- What waits ----

  /// `Save` when it has been shown. One that stands for an episode makes that episode due.
  std::optional<NoticeInfo> TakeNotice();
  std::optional<IkuEpiId> DueEpisode() const;
  /// The due episode will end in the part's first turn; those after it are dropped.
  void JumpToFirstTurn();
  /// The due episode is over. Gives what its end brought, to be shown.
  Notices EndEpisode();
  /// It cannot be played.
  void DropEpisode();

  // ---- Between the parts ----

  /// The server has the part's result.
  void NotePartEndTaken() { run.SaveData(ComebackTimingType::ShowPartSelect); }
  void EnterNextPart(IkuPartId id);

 private:
  Display PlayStep(ComebackTimingType step);
  Display StartTurn();
  Display ElectEpisodes(IkuEpiFrame frame, ComebackTimingType next);
  Display StartActionSelect();
  Display EndActionSelect();
  Display EndTurn();

  Notices Activate(IkuSkillTriggerTime timing);
  /// With the cut-ins of the skills that have acted.
  Display Tell(const Notices& notices, ComebackTimingType next, Display display = {});
  Display Commit(const Notices& notices, ComebackTimingType next, Display display = {});

  IkuseiDataManager& run;
};

}  // namespace velumen::Ikusei
