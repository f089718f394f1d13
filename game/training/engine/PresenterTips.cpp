/*
 * Chooses at most one tip for the moment it is given, plays it through the tutorial guide and
 * records it as shown. ShowTips builds a list of steps from spoken lines and help slides, hands it
 * to PlayTip and waits until the guide is gone. Only then does it mark the tip as complete and
 * save, so a tip that is broken off stays unmarked. Auto play is switched off before the guide
 * appears.
 */
#include <utility>

#include "engine/time/Called.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/Localized.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/engine/IkuseiSceneController.h"
#include "game/training/results/PartResultView.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

// The tips of the first free run: the guide says a line, help slides follow, and the guide sums up.
namespace velumen::Ikusei {

namespace {

using TipStep = MiniTutorialController::Info;
using TipSteps = std::vector<TipStep>;
using Util::HelpType;

// Fills in only the text and the positions; whatever else the caller put in the step, such as
// highlights or callbacks, is kept.
TipStep TipLine(int line, TipStep step = {}) {
  step.serifu = LocalizedGroup("IKUSEI_PRESENTER_IKUSEI_TUTORIAL_SERIFU_{0}", line);
  step.mini_pos = {-208, 5};
  step.serifu_pos_ref = PosRef::up;
  return step;
}

/// The guide waits while they are read to the last.
TipStep TipSlides(const Living* owner, HelpType topic) {
  // Closes the loop between window and guide: the step opens the help window, and the window's
  // callback moves the guide on. The guide may have gone by then, hence the check.
  const Callback<> go_on(owner, [] {
    if (const auto guide = MiniTutorialController::Instance()) guide->SkipToNextPass();
  });
  return {.show_curtain = false,
          .restrict_tap_highlight = true,
          .pass_start_callback = {owner, [=] { Util::OpenHelpWindow(topic, go_on, false); }}};
}

/// Gives the wait for the guide to have left.
auto PlayTip(TipSteps steps) {
  // This is a plain function, not a routine: the guide starts at the call, even if the returned
  // wait is never awaited. ShowTips relies on that for the closing words.
  DataManager::InitTutorialController(MissionCharaId{24}, std::move(steps),
                                      IkuseiSceneController::Instance()->GetCanvasTransform());
  return Until([guide = MiniTutorialController::Instance()] { return !guide; });
}

/// First the slides of all tips whose moment never came.
TipSteps PartTip(const Ref<PartResultView>& result, const std::vector<HelpType>& missed) {
  TipSteps steps;
  if (!missed.empty()) steps.push_back(TipLine(11));
  for (const HelpType topic : missed) steps.push_back(TipSlides(&*result, topic));
  steps.push_back(TipLine(12));
  steps.push_back(TipSlides(&*result, HelpType::IkuseiPart));
  steps.push_back(TipLine(13, {.close_callback = {result, &PartResultView::HidePartResultDiagramMask}}));
  steps.front().pass_start_callback = {result, &PartResultView::ShowPartResultDiagramMask};
  return steps;
}

}  // namespace

Task IkuseiPresenter::ShowTips(TipMoment moment) {
  // The moment is tested first, so the flag is cleared only when the words are really said. They
  // are not awaited: the caller goes on while the guide speaks. Nothing is marked here, because
  // PostPartResultAPIAndFinish has already ended that tutorial.
  if (moment == TipMoment::Awakening && std::exchange(owesClosingWords, false)) {
    PlayTip({TipLine(14), TipLine(15)});
    co_return;
  }

  TipSteps steps;
  // Remembers which tip to mark, as the marking has to wait until the tip has been played.
  void (IkuseiDataManager::*complete)() = nullptr;
  // The order of the branches is a priority. If both tips for Lessons are due, the one on
  // happenings is played now and the other is left for a later call.
  if (moment == TipMoment::SkillCutIn && data->CanShowKobetsuTutorialSkillTips()) {
    steps = {TipLine(0)};
    complete = &IkuseiDataManager::CompleteShowKobetsuTutorialSkillTips;
  } else if (moment == TipMoment::Lessons && data->CanShowKobetsuTutorialHappeningTips()) {
    steps = {TipLine(1), TipSlides(this, HelpType::IkuseiHappening), TipLine(2)};
    complete = &IkuseiDataManager::CompleteShowKobetsuTutorialHappeningTips;
  } else if (moment == TipMoment::Lessons && data->CanShowKobetsuTutorialCommuTips()) {
    steps = {TipLine(3), TipSlides(this, HelpType::IkuseiCommu), TipLine(4), TipLine(5)};
    complete = &IkuseiDataManager::CompleteShowKobetsuTutorialCommuTips;
  } else if (moment == TipMoment::ActionSelect && data->CanShowKobetsuTutorialConditionTips()) {
    steps = {TipLine(6), TipSlides(this, HelpType::IkuseiCondition),
             TipLine(7, {.highlight_images = {&view->basicInfo->conditionButton->Node()}}),
             TipLine(8, {.return_all_images = true})};
    complete = &IkuseiDataManager::CompleteShowKobetsuTutorialConditionTips;
  } else if (moment == TipMoment::ActionSelect && data->CanShowKobetsuTutorialSeeTips()) {
    steps = {TipLine(9), TipSlides(this, HelpType::IkuseiSee), TipLine(10)};
    complete = &IkuseiDataManager::CompleteShowKobetsuTutorialSeeTips;
  } else if (moment == TipMoment::PartResult && data->CanShowKobetsuTutorialTurnResultTips()) {
    steps = PartTip(view->partResult, data->CanShowNotYetTips());
    complete = &IkuseiDataManager::CompleteShowKobetsuTutorialPartResultTips;
  } else {
    co_return;
  }

  data->StartKobetsuTutorial();
  SetAuto(false);
  co_await PlayTip(std::move(steps));
  // These slides are not among the guide's steps; they open once it has left, and the tip counts
  // as complete only after they are read.
  if (moment == TipMoment::SkillCutIn)
    co_await Called([](Callback<> read) { Util::OpenHelpWindow(HelpType::IkuseiSkill, read, false); });
  if (moment == TipMoment::Lessons) view->commuButtons->NoteOpened();
  if (moment == TipMoment::PartResult) data->CompleteNotYetShowTips();
  std::invoke(complete, *data);
  // After the marks above, so that the saved run contains them.
  Flow().Save();
  data->EndKobetsuTutorial();
  SetAuto(data->IsAuto);
}

}  // namespace velumen::Ikusei
