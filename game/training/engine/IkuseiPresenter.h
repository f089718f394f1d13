#pragma once

#include <concepts>

#include "game/data/player/training/PartResultInfo.h"
#include "game/training/engine/IkuseiViewManager.h"
#include "game/training/engine/TurnChoice.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/TurnFlow.h"

namespace velumen {
namespace QxChatCommandType {
struct Show;
}
namespace IkuGetCommandType {
struct Status;
}
}  // namespace velumen

namespace velumen::Ikusei {

/// Those of the run on the screen. Nothing else draws from them.
Dice& RunDice();

/// Shows a run: it takes the steps of the `TurnFlow` one after the other, plays what each gives, and hands
/// the player's choices back. It holds no rule. As it is, it plays a place without a command; the others
/// derive from `PlacePresenter` (places/kit).
///
/// Each section has its file: PresenterNotices.cpp, PresenterEpisodes.cpp and so on.
class IkuseiPresenter : public Component {
 public:
  /// Takes the open run up and plays it.
  void Initialize(const Ref<IkuseiViewManager>& views);
  void OnDestroy() override;

  IkuseiDataManager& Run() const { return *data; }
  /// It waits for a command.
  bool IsChoosing() const { return choice.IsOpen(); }

  // ======== The steps ========

 protected:
  /// For the tutorial, whose run is of another class than its spot says.
  virtual RunPointer MakeRun() { return nullptr; }
  virtual Task LoadResource();
  /// Makes the place's own widgets.
  virtual void InitializeSpecialCommandViews() {}
  /// Before the rules of a step, and again if the run was left meanwhile: to show something, or to ask.
  virtual Task BeforeStep(ComebackTimingType) { co_return; }

  /// Where the first free run explains itself.
  enum class TipMoment { ActionSelect, Lessons, SkillCutIn, PartResult, Awakening };
  virtual Task ShowTips(TipMoment moment);

  TurnFlow Flow() const { return TurnFlow(*data); }
  void ShowMainCharacter();
  std::vector<PartnerFace> PartnerFaces() const;
  /// As he looks now: perhaps with a cold.
  std::string FaceIconOf(PartnerType partner) const;

  RunPointer data;
  Ref<IkuseiViewManager> view;

 private:
  Task Play();
  void InitializeViews();
  Task OnComeback();
  Task PlayStep(ComebackTimingType step);
  Task PrepareStep(ComebackTimingType step);
  Task MeetDisaster();
  void FadeCurtainOut();
  void ShowHeader();

  bool curtainIsUp = false;
  bool isOver = false;
  bool owesClosingWords = false;  ///< the guide, at the awakening that ends the first free run

  // ======== Notices ========

 protected:
  /// A notice of the type `SpecialCommand`.
  virtual Task ExecSpecialCommandProcessOnNotice(NoticeInfo) { co_return; }

  Task ShowNotice(NoticeInfo notice);
  /// Some that are not saved, and then a wait for the player if there was something to read.
  Task ShowNotices(Notices notices);
  Task ShowSystemMessage(std::string text, std::string color = {}, bool startNewLine = true);
  void ClearMessage();
  /// Or a short pause, in auto play.
  Task WaitTouch();
  /// The main character's cut-in, with his voice. A tap skips it from the second second on, and calls
  /// `skipped`.
  Task ShowResultCutIn(CommuResultType result, Callback<> skipped = {});

  /// The notices that are being shown go on without a tap at their end.
  bool ForceSkipTouchWait = false;

 private:
  using Lines = std::vector<IkuseiDataManager::MessageLine>;

  Task ShowCutInAndNotice(Display display);
  Task ShowSkillCutIns(std::vector<SkillCutInInfo> skills);
  Task ShowSkillCutIn(SkillCutInInfo skill);
  Task EndSkillCutIn(PartnerType partner);
  Task PlayResultCutIn(CommuResultType result);
  Task ShowGains(NoticeInfo notice);
  Task ShowLesson(NoticeInfo notice);
  Task ShowLines(Lines lines);
  Task ShowSpeech(std::string text, std::string name, bool isOwn);
  Task WaitInEpisode();
  Lines LinesOf(const NoticeInfo& notice) const;
  void LogLines(const Lines& lines);

  // ======== Episodes ========

  Task StartEpisodes();
  Task StartEpisode(IkuEpiId id);
  Task ShowEpisodeTitle(IkuEpiId id, bool isRestart);
  void PrepareRestartEpisode(const StoryInfo& story);
  /// Pictures, figures and music; false for any other command.
  bool PlayStageCommand(const CommandInfo& info, const StoryCommand& command, bool at_once);
  Task PlayEpisodeCommand(CommandInfo info, StoryCommand command, StoryCommandId* next);
  Task PlayChat(QxChatCommandType::Show chat);
  Task PlayReward(IkuGetCommandType::Status reward, bool goes_on);
  /// `chances`: of each answer in percent, for a question that is won or lost.
  Task PlaySelection(std::string question, std::array<std::string, 3> answers, std::vector<float> chances);
  void DarkenForEpisode(float duration);

  // ======== Commands and auto play ========

 public:
  virtual void OnClickCommuButton();
  virtual void OnClickCommuDetailButton(ParamType type);
  virtual void OnClickExecCommuButton(ParamType type);
  virtual void OnClickCommuBackButton();
  virtual void OnClickRestButton();
  virtual void OnClickSeeButton();
  virtual void OnClickSeeWindowStatusTabButton() {}
  virtual void OnClickSeeWindowCloseCallback() {}
  void SetAuto(bool isAuto);

 protected:
  /// The choice begins, goes on after an item or a free command, or is taken up in a resumed run.
  virtual void OpenActionSelect() { ShowActionButtons(); }
  /// Those that the turn allows are enabled by then; a place disables more in `OnChangeBottomArea`.
  void ShowActionButtons();
  virtual void OnChangeBottomArea(BottomAreaType) {}
  /// The partners' board has been filled for a lesson.
  virtual void OnShowPartner() {}
  /// One choice of auto play.
  virtual Task ProcessAuto();

  /// The way of every command: `rule` runs, and what it gives is shown. Only the first of a choice counts.
  /// The showing begins after `pause` seconds of real time.
  void ExecCommand(const std::function<Display()>& rule, float pause = 0);
  /// A place's panel opens or closes. Meanwhile there are no items and no auto play.
  void ChangeTerminalAreaSpecialCommand(bool isShowing);

 private:
  Task Choose();
  void MakeChoice(TurnChoice::Kind kind, const std::function<Display()>& rule, float pause = 0);
  void ShowCommuDetail();
  void UseItem(int key);
  bool CanUseItem() const;
  void SetSkip(bool isSkip);
  void ShowAutoState();

  TurnChoice choice;

  // ======== The end of a part, and of the run ========

 public:
  virtual void OnClickPartResultOffButton();

 protected:
  /// A place fills its bonus plates first.
  virtual void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo);
  virtual void SetIkuseiEndScreen();
  virtual void OnFinishedScenarioResultInfoAnimation() {}
  virtual void OnClickScenarioResultOKButton() {}
  /// Ends early when auto play is switched off.
  Task WaitPartResultAutoOrTime(float waitTime);

 private:
  Task EndPart();
  Task ShowPartResult(bool isFinal);
  Task TellThatSpotHasClosed();
  Task PostPartResultAPIAndNextPart();
  Task PostPartResultAPIAndFinish();
  Task StartNextPart();
  void BeginAwakening();
  bool HasSpotClosed() const;

  std::optional<int> partResultClick;
  bool IsShowEndReleaseWindow = false;  // the player was told that the spot has closed
  bool postsAtOnce = false;             // the run was left at its very end

  // ======== The other controls ========

  void BindTurnControls();
  void BindWindows();
  void OnClickAutoButton();
  void OnClickSkipButton();
  void OpenSettings(int tab, bool isDirect);
  void ApplyTextSettings();
  void OpenItems(bool isDirect);
  void PlayInterruptionVoice();
  void AskToInterrupt();
  void OnDiscontinue();
  void OnClickDisasterDiscontinueButton();
  void GoToHome();
};

/// The run of the forced tutorial has presenters of its own.
enum class RunKind { Free, Tutorial };

/// Adds that place's presenter to the object. None if it has none.
Ref<IkuseiPresenter> MakePresenter(SpecialCommandId id, RunKind kind, Object& on);

namespace detail {
void AddPresenter(SpecialCommandId id, RunKind kind, Ref<IkuseiPresenter> (*make)(Object&));
}

/// In the presenter's .cpp: `const RegisterPresenter<TalkPresenter> registered(SpecialCommandId::Talk);`.
template <std::derived_from<IkuseiPresenter> Presenter>
struct RegisterPresenter {
  explicit RegisterPresenter(SpecialCommandId id, RunKind kind = RunKind::Free) {
    detail::AddPresenter(id, kind, [](Object& on) -> Ref<IkuseiPresenter> { return on.Add<Presenter>(); });
  }
};

}  // namespace velumen::Ikusei
