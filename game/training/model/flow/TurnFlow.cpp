/*
 * Drives a run as a chain of saved steps. `Step` looks at the resume point, lets the place speak
 * first through `BeforeStep`, and otherwise hands over to `PlayStep`, where a case runs its rules
 * and names the step that follows. The player's commands enter at `OnTheWayActionSelect` and lead
 * to `OnEndActionSelect` or back to the choice. Steps and commands end in `Commit`, which puts the
 * notices into the run and saves it with the next step. In between, the caller empties the notices
 * and plays the due episodes through `TakeNotice` and `EndEpisode`.
 */
#include "game/training/model/flow/TurnFlow.h"

#include <algorithm>
#include <stdexcept>

#include "game/data/tables/training/ResinTable.h"

namespace velumen::Ikusei {

namespace {

std::optional<IkuEpiId> EpisodeOf(const NoticeInfo& notice) {
  if (notice.type == NoticeType::CommuForceRestEpisode)
    return IkuseiDataManager::GetIkuKegadeyasumiEpisodeId();
  if (notice.type == NoticeType::Episode) return IkuEpiId{notice.value1};
  return std::nullopt;
}

}  // namespace

void TurnFlow::Resume() {
  // An episode is more than a message: its script changes the run.
  std::erase_if(run.storage.remainingNoticeList,
                [](const NoticeInfo& notice) { return !notice.isNeededComeback && !EpisodeOf(notice); });
}

void TurnFlow::BreakOffPart() {
  using enum ComebackTimingType;
  const ComebackTimingType next = Next();
  // This rests on the order of the enum: a new step that belongs to a running part has to stand
  // before `OnEndPart`.
  if (next >= OnEndPart) return;  // the part's end must not act twice
  run.ClearCurrentEpisodeData(run.CurrentEpisodeId());
  run.ClearElectionEpisode();
  run.storage.placeHasLedIn = run.storage.jumpsToTurn = false;
  run.SaveData(OnEndPart);
}

// ---- Steps ----

Display TurnFlow::Step() {
  const ComebackTimingType step = Next();
  // The first call with something to tell sets the flag and saves with the same step, so `Next`
  // does not move; the second finds the flag, clears it and plays the step. The flag is stored
  // with the run, so one resumed in between does not hear the lead-in again.
  if (!std::exchange(run.storage.placeHasLedIn, false)) {
    Notices lead_in = run.BeforeStep(step);
    std::erase(lead_in, NoticeInfo());
    if (!lead_in.empty()) {
      run.storage.placeHasLedIn = true;
      return Tell(lead_in, step);
    }
  }
  return PlayStep(step);
}

Display TurnFlow::PlayStep(ComebackTimingType step) {
  using enum ComebackTimingType;
  using enum IkuSkillTriggerTime;
  run.DebugLog("step " + std::to_string(ToInt(step)));
  switch (step) {
    case OnStartScenario:
      return Tell(Activate(before_scenario), OnStartPart);
    case OnStartPart:
      run.ReloadDropProb();
      run.RebuildTurnData();
      return Tell(Activate(part_start), OnStartTurn);
    case OnStartTurn:
      return StartTurn();
    case OnStartBeforeFrameEpisode:
      return ElectEpisodes(IkuEpiFrame::before, OnEndBeforeFrameEpisode);
    case OnEndBeforeFrameEpisode:
      return Commit({}, OnStartActionSelect);
    case OnStartActionSelect:
      return StartActionSelect();
    case OnEndActionSelect:
      return EndActionSelect();
    case OnStartAfterFrameEpisode:
      return ElectEpisodes(IkuEpiFrame::after, OnEndAfterFrameEpisode);
    case OnEndAfterFrameEpisode:
      return Tell(Activate(after_atoepi), run.IsThereSubTurn() ? OnSubTurn : OnEndTurn);
    case OnSubTurn:
      run.SetInSubTurn(true);
      return Tell(Activate(before_action), OnTheWayActionSelect, {.title = Display::Title::SubTurn});
    case OnEndTurn:
      return EndTurn();
    case OnEndPart:
      return Tell(Activate(part_finish), run.IsLastPart() ? OnEndScenario : ShowPartResult);
    case OnEndScenario:
      return Tell(Activate(after_scenario), CallPartResultAPIAndEndFinish);
    default:
      throw std::logic_error("this step of the run waits for the player or the server");
  }
}

Display TurnFlow::StartTurn() {
  run.SetCurrentTiming(IkuSkillTriggerTime::turn_start);
  run.RecoverStaminaTurnStart();
  // Asked before the condition, skills and partners, so a closed spot ends the part without any of
  // them having acted.
  if (DataManager::resin_table().IsEndReleaseResin(run.GetResinId()))
    return Commit({}, ComebackTimingType::OnEndPart, {.title = Display::Title::SpotClosed});

  Notices notices = run.RecoverConditionTurnStart();
  Append(notices, run.ChangeConditionTurnStart());
  run.ExecSpecialCommandProcessOnStartTurn();
  Append(notices, Activate(IkuSkillTriggerTime::turn_start));
  run.LotteryPartnerCharacterJoin();
  return Tell(notices, ComebackTimingType::OnStartBeforeFrameEpisode, {.title = Display::Title::Turn});
}

Display TurnFlow::ElectEpisodes(IkuEpiFrame frame, ComebackTimingType next) {
  run.storage.electionEpisode = run.GetCurrentFrameEpisode(frame);
  return Commit({}, next);
}

Display TurnFlow::StartActionSelect() {
  // A forced action leaves out the player's choice and `EndActionSelect`, so the drop that is
  // otherwise drawn there is drawn here.
  if (const std::optional<Notices> forced = run.ExecForcedAction())
    return Commit(*forced, ComebackTimingType::OnStartAfterFrameEpisode, {.drop = run.LotteryItemDrop()});

  Notices notices = Activate(IkuSkillTriggerTime::before_action);
  Append(notices, run.ExecSpecialCommandProcessOnStartActionSelect());
  const Display display{.cut_ins = run.CheckSkillCutin()};
  run.PlusItemProgressTurn();
  return Commit(notices, ComebackTimingType::OnTheWayActionSelect, display);
}

Display TurnFlow::EndActionSelect() {
  const Notices notices = Activate(IkuSkillTriggerTime::after_action_report);
  // A sub turn goes straight to the turn's end, with no drop and no episodes of the after frame.
  // Its flag is cleared before `Tell` saves, or a resumed run would still count as being in the
  // sub turn.
  if (!run.InSubTurn())
    return Tell(notices, ComebackTimingType::OnStartAfterFrameEpisode, {.drop = run.LotteryItemDrop()});
  run.SetInSubTurn(false);
  return Tell(notices, ComebackTimingType::OnEndTurn);
}

Display TurnFlow::EndTurn() {
  run.ClearCommuSerifData();
  const Notices notices = Activate(IkuSkillTriggerTime::turn_finish);
  // The cut-ins are asked for before the skills are reset; `Tell` would ask only afterwards, so
  // `Commit` is used below.
  const Display display{.cut_ins = run.CheckSkillCutin()};
  run.ResetActivatableSkill();
  if (run.CurrentTurnNo() >= run.GetTurnCount())
    return Commit(notices, ComebackTimingType::OnEndPart, display);
  run.PlusTurn();
  return Commit(notices, ComebackTimingType::OnStartTurn, display);
}

void TurnFlow::EnterNextPart(IkuPartId id) {
  run.ClearCurrentEpisodeData(run.CurrentEpisodeId());  // left over if the server was ahead of the file
  run.ClearElectionEpisode();
  run.ClearRemainingNoticeList();
  run.storage.placeHasLedIn = run.storage.jumpsToTurn = run.storage.inSubTurn = false;
  run.EnterNextPart(id);
  run.RebuildTurnData();
  // The one save in this method comes after the clearing and the change of part, so that a resumed
  // run begins the new part without the old one's notices and flags.
  run.SaveData(ComebackTimingType::OnStartPart);
}

// ---- The player's choice ----

std::vector<CommandType> TurnFlow::AllowedCommands() const {
  return run.InSubTurn() ? run.GetCurrentTurnSucCommands() : run.GetCurrentTurn().commands;
}

bool TurnFlow::Allows(CommandType command) const {
  return std::ranges::count(AllowedCommands(), command) > 0;
}

Display TurnFlow::Lesson(ParamType type) {
  Notices notices = Activate(IkuSkillTriggerTime::before_action_report);
  if (run.IsForceRestExecCommu()) {
    Append(notices, run.ExecCommuForceRest());
    return Tell(notices, ComebackTimingType::OnEndActionSelect);
  }
  Append(notices, run.ExecCommu(type));
  const Display display{.cut_ins = run.CheckSkillCutin()};
  // This needs the cut-ins before the save, so they are fetched above and `Commit` is used; `Tell`
  // would fetch them a second time.
  run.SaveNoticeAtCommuSuccess(notices, display.cut_ins);
  return Commit(notices, ComebackTimingType::OnEndActionSelect, display);
}

Display TurnFlow::Rest() {
  Notices notices = Activate(IkuSkillTriggerTime::before_action_report);
  // Only if skills or items had something to say does the player have to touch before the rest's
  // report takes its place.
  if (!notices.empty()) Append(notices, {{NoticeType::WaitTouch}, {NoticeType::ClearMessage}});
  Append(notices, run.ExecRest());
  return Tell(notices, ComebackTimingType::OnEndActionSelect);
}

Display TurnFlow::UseItem(int key) {
  return Commit(run.UseItem(key), ComebackTimingType::OnTheWayActionSelect);
}

// `Items` goes through `Commit` and so shows no cut-ins; `Nothing` still goes through `Tell`. The
// timing is set before anything fires, and the rule runs last, so it sees what skills and items
// have changed.
Display TurnFlow::Command(Fires fires, const std::function<Notices()>& rule) {
  Notices notices;
  if (fires != Fires::Nothing) run.SetCurrentTiming(IkuSkillTriggerTime::before_action_report);
  if (fires == Fires::SkillsAndItems) notices = run.ActivateSkill();
  if (fires != Fires::Nothing) Append(notices, run.ActivateItem());
  Append(notices, rule());
  return fires == Fires::Items ? Commit(notices, ComebackTimingType::OnEndActionSelect)
                               : Tell(notices, ComebackTimingType::OnEndActionSelect);
}

Display TurnFlow::FreeCommand(const Notices& done) {
  return Tell(done, ComebackTimingType::OnTheWayActionSelect);
}

Display TurnFlow::Command(bool uses_up_turn, const std::function<Notices()>& rule) {
  return uses_up_turn ? Command(Fires::SkillsAndItems, rule) : FreeCommand(rule());
}

// ---- What waits ----

std::optional<NoticeInfo> TurnFlow::TakeNotice() {
  if (run.RemainingNoticeNum() == 0) return std::nullopt;
  NoticeInfo notice = run.DequeueRemainigNotice();
  // The episode goes behind those already due. Nothing is saved here: until the caller saves, a
  // resumed run gets the notice again.
  if (const std::optional<IkuEpiId> episode = EpisodeOf(notice))
    run.storage.electionEpisode.push_back(*episode);
  return notice;
}

std::optional<IkuEpiId> TurnFlow::DueEpisode() const {
  const std::vector<IkuEpiId>& elected = run.storage.electionEpisode;
  return elected.empty() ? std::nullopt : std::optional(elected.front());
}

void TurnFlow::JumpToFirstTurn() {
  // The turn number changes at once, but the jump itself waits in the flag until `EndEpisode`.
  run.SetTurnNo(1);
  run.storage.jumpsToTurn = true;
}

// One save after all of it: a run resumed here must not draw for the cold again.
Notices TurnFlow::EndEpisode() {
  const IkuEpiId id = DueEpisode().value();
  const NoticeInfo cold = run.LotteryEpisodeGetCold(id);
  run.ClearCurrentEpisodeData(id);
  Notices notices = {run.ExecSpecialCommandProcessOnEpisodeLast(id), cold};
  std::erase(notices, NoticeInfo());
  const bool jumps = std::exchange(run.storage.jumpsToTurn, false);
  if (jumps) {
    run.ClearElectionEpisode();
    run.storage.placeHasLedIn = run.storage.inSubTurn = false;
  }
  run.SaveData(jumps ? ComebackTimingType::OnStartTurn : Next());
  return notices;
}

void TurnFlow::DropEpisode() {
  run.ClearCurrentEpisodeData(DueEpisode().value());
  // Otherwise the jump asked for by the dropped episode would happen at the end of the next one.
  run.storage.jumpsToTurn = false;
  Save();
}

// ---- What all steps share ----

Notices TurnFlow::Activate(IkuSkillTriggerTime timing) {
  // The two calls below are handed no timing, so it has to stand in the run first.
  run.SetCurrentTiming(timing);
  Notices notices = run.ActivateSkill();
  Append(notices, run.ActivateItem());
  return notices;
}

Display TurnFlow::Tell(const Notices& notices, ComebackTimingType next, Display display) {
  display.cut_ins = run.CheckSkillCutin();
  return Commit(notices, next, std::move(display));
}

Display TurnFlow::Commit(const Notices& notices, ComebackTimingType next, Display display) {
  // The notices go in first so that the save contains them; a change made to the run after this
  // would be missing from it.
  run.SetRemainingNotice(notices);
  run.SaveData(next);
  return display;
}

}  // namespace velumen::Ikusei
