/*
 * Shows the fishing place on the run's screen and turns taps into calls on its data manager. The
 * views are made once; RefreshPlace and OnShowPartner then draw the fish at the button or at a
 * lesson, and FillTerminal fills the panel before it opens and after a feed. A cast goes out as a
 * command, and the notices of the place are shown as cut-ins. The feed window reports through
 * OnUse, so it needs no knowledge of the run.
 */
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/fishing/FishingTerminal.h"
#include "game/training/places/kit/LessonMarks.h"
#include "game/training/places/kit/PlacePlate.h"
#include "game/training/places/kit/PlacePresenter.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen::Ikusei {
namespace {

/// Asks before a feed is used.
class FishingFeedWindow : public QxWindow {
 public:
  Event<> OnUse;

  void Show(int feedNum) {
    // For 3 feeds it reads 3 ▶ 2; CanUseFeed decides in FillTerminal whether the button that leads
    // here is available.
    feedNumText->SetText(Format("{0} ▶ {1}", feedNum, feedNum - 1));
    Open();
  }

 private:
  void Use() {
    // OnUse is handed to Close, so the run changes as the window closes and not at the tap.
    Close({this, [this] { OnUse.Fire(); }});
  }

  Link<Label> feedNumText{this, "feedNumText"};
  Operation use{this, "Use", &FishingFeedWindow::Use};
};

const Registered<FishingFeedWindow> feed_window;

class FishingPresenter : public PlacePresenter<FishingDataManager> {
  void InitializeSpecialCommandViews() override {
    specialButton = AddButton("FishingActionButton", {this, &FishingPresenter::OnClickSpecialButton});
    panel = AddPanel("FishingTerminal");
    cutIn = AddCutIn("FishingCutIn");
    plate = PlacePlate::Add("FishingPlate", view->basicInfo->Node());
    terminal = panel->Node().Find<FishingTerminal>();
    feedUseWindow = Instantiate<FishingFeedWindow>(WindowLayer());
    lessonFish.Initialize(*view->commuButtons, "FishingCommuButton");
    buttonFish = Instantiate<LessonMark>("FishingButtonMark", &specialButton->button->Node());

    panel->mainButton->OnClick.Add(this, &FishingPresenter::OnExecFishing);
    panel->secondButton->OnClick.Add(this, [this] { feedUseWindow->Show(specialData().FeedNum()); });
    feedUseWindow->OnUse.Add(this, [this] {
      // The choice may have ended while the window was open; the feed is then kept.
      if (!IsChoosing()) return;
      specialData().UseFeed();
      FillTerminal();
    });
  }

  void RefreshPlace() override {
    const FishingDataManager& run = specialData();
    // Both are needed: visitParam is None at the start of a run too, when there is no fish.
    const bool isAtButton = run.ExistFish() && run.VisitParam() == ParamType::None;
    // The cast keeps the fraction: turn 3 gives 0.3, where whole numbers would give 0.
    specialButton->SetGauge(static_cast<float>(run.TurnNum()) / FishingDataManager::kMostTurns);
    specialButton->SetReady(isAtButton);
    buttonFish->Show(isAtButton ? PictureOf(run.FishType()) : "");
    if (!run.ExistFish()) view->actionButtons->SetUnableButton(CommandType::Special);
  }

  // That is whenever a lesson is chosen.
  void OnShowPartner() override {
    using enum FishingDataManager::ArrowType;
    const FishingDataManager& run = specialData();
    for (const ParamType lesson : IkuseiUtil::ParamTypeList) {
      LessonMark& mark = lessonFish[lesson];
      mark.Show(lesson == run.VisitParam() ? PictureOf(run.FishType()) : "");
      // Each of the five marks gets the same arrows, as they depend on the one fish and the
      // selected lesson.
      mark.Node().Child("leftArrow")->SetActive(run.GetArrow() == Left || run.GetArrow() == Both);
      mark.Node().Child("rightArrow")->SetActive(run.GetArrow() == Right || run.GetArrow() == Both);
      SetGrey(mark.Node(), run.IsDarkening());
    }
  }

  void OnClickSpecialButton() {
    FillTerminal();
    OpenTerminal(panel);
  }

  void OnExecFishing() {
    constexpr float kFadeOut = 0.2f;
    // A tap after the choice has ended is dropped before she is hidden or a cast is made.
    if (!IsChoosing()) return;
    view->live2dCharacter->HideMainCharacter(kFadeOut);
    Command([this] { return specialData().ExecFishing(); }, Panel::Closes, kFadeOut);
  }

  void FillTerminal() {
    const FishingDataManager& run = specialData();
    terminal->Show(run);
    panel->SetGauge(run.TurnNum(), FishingDataManager::kMostTurns);
    panel->secondButton->Node().FindBelow<Label>()->SetText(Localized("PLACE_FISHING_FEED", run.FeedNum()));
    // Unavailable without a feed, after one was used this turn, or when the cast itself cannot be
    // paid.
    SetAvailable(*panel->secondButton, run.CanUseFeed());
    SetAvailable(*panel->mainButton, run.CanFishing());
    ShowCost(*panel->mainButton, run.CastCost());
  }

  Task ExecSpecialCommandProcessOnNotice(NoticeInfo notice) override {
    using enum FishingNoticeType;
    const FishingNoticeType kind{notice.value1};
    if (kind == Success || kind == Failed) {
      co_await ShowResultCutIn(kind == Success ? CommuResultType::Success : CommuResultType::Failed,
                               plate->ShowCutInPlate());
    } else if (kind == Find || kind == Lost) {
      // Read from the notice, not the run: by the time a loss is shown, RemoveFish has cleared the
      // run's own.
      const FishingFishType fish{notice.value2};
      ForceSkipTouchWait = true;
      co_await cutIn->Show({.title = Localized("PLACE_NAME_FISHING"),
                            .text = Localized(Format("IKUSEI_SPECIAL_COMMAND_FISHING_CUTIN_{0}_{1}_TEXT",
                                                     fish == FishingFishType::Gold ? "GOLD" : "NORMAL",
                                                     kind == Find ? "FOUND" : "LOST")),
                            .picture = PictureOf(fish),
                            .is_miss = kind == Lost});
    }
  }

  // Filled in InitializeSpecialCommandViews, which must run before the other methods.
  Ref<PlaceButton> specialButton;
  Ref<PlacePanel> panel;
  Ref<FishingTerminal> terminal;
  Ref<FishingFeedWindow> feedUseWindow;
  Ref<PlaceCutIn> cutIn;
  Ref<PlacePlate> plate;
  LessonMarks lessonFish;
  Ref<LessonMark> buttonFish;
};

const RegisterPresenter<FishingPresenter> registered(SpecialCommandId::Fishing);

}  // namespace
}  // namespace velumen::Ikusei
