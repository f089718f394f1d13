/*
 * Lays the guided first run over an ordinary place: one template overrides the presenter's hooks,
 * and two registered classes supply the place, its rules and the key of the lines.
 * OpenActionSelect chooses the speech for a turn, the button handlers skip her onward, and
 * BeforeStep holds the flow until she is done. Turn number and script decide what is offered. From
 * the tenth turn's action on she sets the pace herself, through a counter that the waiting tasks
 * watch.
 */
#include "game/core/start/Analytics.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/places/firstrun/FirstRunGuide.h"
#include "game/training/places/firstrun/FirstRunRules.h"
#include "game/training/places/hirameki/HiramekiPresenter.h"
#include "game/training/places/housegarden/MagicalHouseGardenPresenter.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {
namespace {

/// The screen of `Place` with the guide over it. It tells her when to speak, and holds the turns back until
/// she has.
template <std::derived_from<IkuseiPresenter> Place, class Rules>
class FirstRunPresenter : public Place {
 protected:
  /// The key of the guide's lines.
  virtual std::string Lines() const = 0;
  virtual void EndTutorial() { TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_home2); }
  bool Offers(CommandType command) { return std::ranges::count(script().Commands(TurnNo()), command) > 0; }

 private:
  using Script = FirstRunScript;
  using TipMoment = typename Place::TipMoment;
  using Place::data, Place::view;

  static constexpr float kTextWait = 2, kRemindsAfter = 60;

  // ---- Setting out ----

  void Build() override {
    IkuseiUtil::DeleteSaveFile();
    DataManager::user_training_data().disasterPool = {};  // its window would lie under the blocker
    // The former value is kept because the setting lives outside this screen; OnDestroy puts it
    // back.
    usualTextWait = std::exchange(IkuseiUtil::TextWaitTimeInAuto(), kTextWait);
  }
  void OnDestroy() override {
    IkuseiUtil::TextWaitTimeInAuto() = usualTextWait;
    Place::OnDestroy();
  }
  RunPointer MakeRun() override { return std::make_unique<Rules>(); }

  void InitializeSpecialCommandViews() override {
    Place::InitializeSpecialCommandViews();
    clearCurtain =
        Instantiate("TutorialClearCurtain", IkuseiSceneController::Instance()->GetCanvasTransform());
    // Built here and not in the constructor, since Lines is virtual and a base constructor could
    // not reach the derived class's key.
    guide.emplace(view, Lines());
    view->actionButtons->specialInfoButton->SetEnabled(false);
    SetGrey(view->systemButtons->Node(), true);  // the blocker lies over them for the whole run
  }

  // `data` must be the object that MakeRun created; for another type the reference cast throws
  // std::bad_cast.
  Script& script() const { return dynamic_cast<Rules&>(*data).script; }
  int TurnNo() const { return data->CurrentTurnNo(); }
  // True on the sixth turn until the See window has been closed once.
  bool ExplainsSee() const { return TurnNo() == Script::kSeeTurn && !script().isSeeCommandActed; }
  // Each call sets both curtains: Block(false, true) swaps the full-screen one for the story one,
  // and Block(true) swaps them back.
  void Block(bool screen, bool systemButtons = false) {
    clearCurtain->Child("fullScreenCurtain")->SetActive(screen);
    clearCurtain->Child("ikuseiStoryScreenCurtain")->SetActive(systemButtons);
  }

  // ---- The turns ----

  Task BeforeStep(ComebackTimingType step) override {
    using enum ComebackTimingType;
    if (step == OnStartScenario)
      this->SetAuto(false);  // an earlier player of this device may have left it on
    // Awaited ahead of the base's part of this step, so the turn goes no further until she has
    // finished.
    if (step == OnEndActionSelect) co_await SpeakOfAction();
    if (step == OnStartAfterFrameEpisode && TurnNo() == Script::kEpisodeTurn) {
      Block(false, true);
      DataManager::DestroyTutorialController();
    }
    if (step == OnEndAfterFrameEpisode && TurnNo() == Script::kEpisodeTurn) {
      Block(true);
      guide->ExplainEpisode();
      co_await FirstRunGuide::UntilGone();
    }
    co_await Place::BeforeStep(step);
  }

  void OpenActionSelect() override {
    const int turn = TurnNo();
    const bool isForcedRest = script().IsForcedRestTurn(turn);
    const bool speaks = turn == Script::kLessonTurn || turn == Script::kRestTurn ||
                        turn == Script::kSeeTurn || turn == Script::kFirstFreeTurn ||
                        turn == Script::kGreatTurn || isForcedRest || script().IsPraiseTurn(turn);
    // On scripted turns the player cannot back out of the lesson list, as no other command would
    // be open to him.
    view->commuButtons->backButton->Node().SetActive(Script::IsFreeTurn(turn));
    Place::OpenActionSelect();
    // This has to follow the base call: OnChangeBottomArea lights the commands whenever the action
    // buttons come up, and on a speaking turn they must end up off.
    LightCommands(!speaks);
    if (turn == Script::kLessonTurn) {
      guide->ExplainLessons();
    } else if (turn == Script::kRestTurn) {
      guide->ExplainRest();
    } else if (turn == Script::kSeeTurn) {
      guide->ExplainSee(script().GetTopAndBottomParam(data->GetCurrentParam()));
    } else if (isForcedRest) {
      // The ninth turn is also a free turn, so this case must be tested before IsFreeTurn.
      guide->DemandRest();
    } else if (Script::IsFreeTurn(turn)) {
      // She speaks here on the seventh turn to offer the choice, or on the eighth or ninth to
      // praise a rest. With neither, the wait starts at once.
      if (speaks) turn == Script::kFirstFreeTurn ? guide->OfferFreeChoice() : guide->Praise();
      StartTapWait(speaks);
    } else if (turn == Script::kGreatTurn) {
      guide->AnnounceLastLesson();
    } else if (turn == Script::kLastTurn) {
      // The eleventh turn offers no command, so it has to be passed without the player.
      this->Start(PassLastTurn());
    } else {
      // Left for here are turns 2, 3 and 5, which only ask for another lesson.
      guide->ShowArrowCommuButtonSelect();
    }
  }

  void OnChangeBottomArea(BottomAreaType type) override {
    Place::OnChangeBottomArea(type);
    if (type == BottomAreaType::ActionButtons) LightCommands(true);
  }

  /// Not while she speaks: a tap on one would only turn her page. She lights the one that she asks for.
  void LightCommands(bool on) {
    view->actionButtons->SetEnableButton(on ? script().Commands(TurnNo()) : std::vector<CommandType>());
  }

  Task SpeakOfAction() {
    view->ClearBottomArea();
    switch (TurnNo()) {
      case Script::kLessonTurn:
        guide->ExplainGains(script().GetParamTurn1(
            [this](ParamType lesson) { return data->GetShowCommuEffectParam(lesson); }));
        break;
      case Script::kRestTurn:
        FirstRunGuide::Skip();  // her last line, unless it was tapped away
        break;
      case Script::kGiftTurn:
        guide->ExplainTraits();
        break;
      case Script::kGreatTurn:
        guide->ExplainPartEnd(script().GetTopAndBottomParam(data->GetCurrentParam()),
                              {this, [this] { ++turnsEndedByGuide; }});
        // This does not wait for her to be gone: the same speech runs on through the last turn and
        // the part's result, and would wait for a flow that was waiting for it.
        co_await Until([this] { return turnsEndedByGuide >= 1; });
        co_return;
      default:
        co_return;
    }
    co_await FirstRunGuide::UntilGone();
  }

  /// Whichever comes first, the turn or the guide, waits for the other.
  Task PassLastTurn() {
    co_await Until([this] { return turnsEndedByGuide >= 2; });
    // An empty command that fires nothing and gives no notices stands in for the player's choice.
    this->ExecCommand(
        [this] { return this->Flow().Command(TurnFlow::Fires::Nothing, [] { return Notices(); }); });
  }

  // ---- The three turns that are the player's own ----

  void StartTapWait(bool after_speech = false) {
    // Stopping the former wait first keeps a single reminder loop running.
    tapWait.Stop();
    tapWait = this->Start(WaitForChoice(after_speech));
  }

  // The loop has no end of its own; it runs until tapWait is stopped by a command or a new wait.
  // After 60 seconds without one, the commands go dark, she reminds him, and the highlight
  // returns.
  Task WaitForChoice(bool after_speech) {
    if (after_speech) co_await FirstRunGuide::UntilClosed();
    for (;;) {
      LightCommands(true);
      guide->SetHighlightCommandButtons();
      co_await Seconds(kRemindsAfter);
      LightCommands(false);
      guide->Remind();
      co_await FirstRunGuide::UntilClosed();
    }
  }

  // ---- The commands ----

  void OnClickCommuButton() override {
    // On a free turn there is no page to turn, only the wordless highlight, which also covers the
    // lesson list that opens now.
    if (!Script::IsFreeTurn(TurnNo())) FirstRunGuide::Skip();
    tapWait.Stop();
    Place::OnClickCommuButton();
  }
  void OnClickExecCommuButton(ParamType type) override {
    if (TurnNo() == Script::kLessonTurn || TurnNo() == Script::kGreatTurn) FirstRunGuide::Skip();
    Place::OnClickExecCommuButton(type);
  }
  void OnClickCommuBackButton() override {
    Place::OnClickCommuBackButton();
    // Opening the lessons stopped the reminder, so it has to be started again once he is back at
    // the choice.
    if (this->IsChoosing()) StartTapWait();
  }
  void OnClickRestButton() override {
    // The ninth turn is included for DemandRest, whose last pass waits on this button.
    if (TurnNo() == Script::kRestTurn || TurnNo() == Script::kEpisodeTurn) FirstRunGuide::Skip();
    tapWait.Stop();
    Place::OnClickRestButton();
  }
  void OnClickSeeButton() override {
    FirstRunGuide::Skip();
    // On a free turn the window is the player's to explore, so the curtain is lifted until he
    // closes it. On the sixth turn it is left alone, and she leads him through.
    if (Script::IsFreeTurn(TurnNo())) Block(false);
    tapWait.Stop();
    Place::OnClickSeeButton();
  }
  void OnClickSeeWindowStatusTabButton() override {
    if (ExplainsSee()) FirstRunGuide::Skip();
  }
  void OnClickSeeWindowCloseCallback() override {
    Block(true);
    if (!ExplainsSee()) return StartTapWait();
    // Must be set before the buttons return: until then the script offers only See on this turn,
    // and afterwards only the lesson.
    script().isSeeCommandActed = true;
    this->ShowActionButtons();
    guide->ShowArrowCommuButtonSelect();
  }

  // ---- The results ----

  Task ShowTips(TipMoment moment) override {
    // Releases the wordless pass in ExplainPartEnd that holds her back until the result is up.
    if (moment == TipMoment::PartResult) FirstRunGuide::Skip();
    if (moment == TipMoment::Awakening) guide->ExplainMini({this, &FirstRunPresenter::EndTutorial});
    co_return;
  }
  void OnClickPartResultOffButton() override {
    // Only the first tap brings the highlight; later ones go straight to the base.
    if (std::exchange(firstTapKakusei, false)) guide->SetHighlightKakuseiButton();
    Place::OnClickPartResultOffButton();
  }
  void ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) override {
    guide->ExplainEarnings();
    Place::ShowScenarioResult(finalInfo);
  }
  void OnClickScenarioResultOKButton() override { FirstRunGuide::Skip(); }
  /// Home goes on with its tour, not with the training screen.
  void SetIkuseiEndScreen() override {}

  std::optional<FirstRunGuide> guide;
  Ref<Object> clearCurtain;
  Running tapWait;
  float usualTextWait = 0;
  // Raised by the two endTurn passes of ExplainPartEnd: 1 frees the tenth turn, 2 the eleventh. As
  // a count it also serves when she gets there before the turn does.
  int turnsEndedByGuide = 0;
  bool firstTapKakusei = true;
};

class HiramekiTutorialPresenter : public FirstRunPresenter<HiramekiPresenter, HiramekiTutorialDataManager> {
  std::string Lines() const override { return "IKUSEI_PRESENTER_HIRAMEKI_TUTORIAL_SERIFU_{0}"; }
  void EndTutorial() override {
    FirstRunPresenter::EndTutorial();
    Util::SendAppsflyerEvent(Util::AppsFlyerEventNameUx::first_time_ikusei);
  }
};

class MagicalHouseTutorialPresenter
    : public FirstRunPresenter<MagicalHouseGardenPresenter, MagicalHouseTutorialDataManager> {
  std::string Lines() const override { return "IKUSEI_PRESENTER_MAGICHOUSE_TUTORIAL_SERIFU_{0}"; }
  // So the lesson is refused on turns 4 and 11, on turn 6 until See is done, and on turn 9 when a
  // rest is forced.
  bool OffersLesson() override { return Offers(CommandType::Commu); }
};

const RegisterPresenter<HiramekiTutorialPresenter> at_hirameki(SpecialCommandId::Hirameki, RunKind::Tutorial);
const RegisterPresenter<MagicalHouseTutorialPresenter> in_garden(SpecialCommandId::MagicalHouseGarden,
                                                                 RunKind::Tutorial);

}  // namespace
}  // namespace velumen::Ikusei
