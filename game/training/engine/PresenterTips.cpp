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

TipStep TipLine(int line, TipStep step = {}) {
  step.serifu = LocalizedGroup("IKUSEI_PRESENTER_IKUSEI_TUTORIAL_SERIFU_{0}", line);
  step.mini_pos = {-208, 5};
  step.serifu_pos_ref = PosRef::up;
  return step;
}

/// The guide waits while they are read to the last.
TipStep TipSlides(const Living* owner, HelpType topic) {
  const Callback<> go_on(owner, [] {
    if (const auto guide = MiniTutorialController::Instance()) guide->SkipToNextPass();
  });
  return {.show_curtain = false,
          .restrict_tap_highlight = true,
          .pass_start_callback = {owner, [=] { Util::OpenHelpWindow(topic, go_on, false); }}};
}

/// Until the guide has left.
Task PlayTip(TipSteps steps) {
  DataManager::InitTutorialController(MissionCharaId{24}, std::move(steps),
                                      IkuseiSceneController::Instance()->GetCanvasTransform());
  co_await Until([guide = MiniTutorialController::Instance()] { return !guide; });
}

Task PlaySkillTip() {
  const TipSteps steps = {TipLine(0)};
  co_await PlayTip(steps);
  co_await Called([](Callback<> read) { Util::OpenHelpWindow(HelpType::IkuseiSkill, read, false); });
}

/// First the slides of all tips whose moment never came.
Task PlayPartTip(const Living* owner, std::vector<HelpType> missed, Ref<PartResultView> result) {
  TipSteps steps;
  if (!missed.empty()) steps.push_back(TipLine(11));
  for (const HelpType topic : missed) steps.push_back(TipSlides(owner, topic));
  steps.push_back(TipLine(12));
  steps.push_back(TipSlides(owner, HelpType::IkuseiPart));
  steps.push_back(TipLine(13, {.close_callback = {result, &PartResultView::HidePartResultDiagramMask}}));
  result->ShowPartResultDiagramMask();
  co_await PlayTip(std::move(steps));
}

}  // namespace

Task IkuseiPresenter::ShowTips(TipMoment moment) {
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) co_return;
  if (moment == TipMoment::Awakening) {
    const Callback<> end_for_good(this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::Ikusei); });
    const TipSteps steps = {TipLine(14), TipLine(15, {.click_callback = end_for_good})};
    co_await PlayTip(steps);
    co_return;
  }

  using Run = IkuseiDataManager;
  std::function<Task()> play;
  void (Run::*complete)() = nullptr;
  const auto lines = [](TipSteps steps) { return [steps] { return PlayTip(steps); }; };
  if (moment == TipMoment::SkillCutIn && data->CanShowKobetsuTutorialSkillTips()) {
    play = PlaySkillTip;
    complete = &Run::CompleteShowKobetsuTutorialSkillTips;
  } else if (moment == TipMoment::Lessons && data->CanShowKobetsuTutorialHappeningTips()) {
    play = lines({TipLine(1), TipSlides(this, HelpType::IkuseiHappening), TipLine(2)});
    complete = &Run::CompleteShowKobetsuTutorialHappeningTips;
  } else if (moment == TipMoment::Lessons && data->CanShowKobetsuTutorialCommuTips()) {
    play = lines({TipLine(3), TipSlides(this, HelpType::IkuseiCommu), TipLine(4), TipLine(5)});
    complete = &Run::CompleteShowKobetsuTutorialCommuTips;
  } else if (moment == TipMoment::ActionSelect && data->CanShowKobetsuTutorialConditionTips()) {
    play = lines({TipLine(6), TipSlides(this, HelpType::IkuseiCondition),
                  TipLine(7, {.highlight_images = {&view->basicInfo->conditionButton->Node()}}),
                  TipLine(8, {.return_all_images = true})});
    complete = &Run::CompleteShowKobetsuTutorialConditionTips;
  } else if (moment == TipMoment::ActionSelect && data->CanShowKobetsuTutorialSeeTips()) {
    play = lines({TipLine(9), TipSlides(this, HelpType::IkuseiSee), TipLine(10)});
    complete = &Run::CompleteShowKobetsuTutorialSeeTips;
  } else if (moment == TipMoment::PartResult && data->CanShowKobetsuTutorialTurnResultTips()) {
    play = [this] { return PlayPartTip(this, data->CanShowNotYetTips(), view->partResult); };
    complete = &Run::CompleteShowKobetsuTutorialPartResultTips;
  } else {
    co_return;
  }

  data->StartKobetsuTutorial();
  SetAuto(false);
  co_await play();
  if (moment == TipMoment::PartResult) data->CompleteNotYetShowTips();
  std::invoke(complete, *data);
  Flow().Save();
  data->EndKobetsuTutorial();
  SetAuto(data->IsAuto);
}

}  // namespace velumen::Ikusei
