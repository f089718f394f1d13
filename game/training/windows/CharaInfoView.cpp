/*
 * Drives a sliding panel that shows the parameters as numbers in turn with their ranks, or a
 * lesson's title, failure rate and gains. `SetParam` comes before `SetExpParam`, which adds the
 * gains to the values stored in `current`. `Show` and `Hide` share two tweens: `charaInfoSeq` for
 * the slide and `fadeSeq` for the change between numbers and ranks. Each is ended before another
 * takes its place.
 */
#include "game/training/windows/CharaInfoView.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen::Ikusei {
namespace {

const Registered<CharaInfoView> registered;

using IkuseiUtil::ParamTypeList;

constexpr float kSlideHeight = 300, kSlideTime = 0.2f;

/// 0 for C, 5 for SSS.
int EvaluationOf(int value) {
  const GlobalInfo& global = DataManager::global_info();
  const int borders[] = {global.MissionCharacter_ParamBorder_B, global.MissionCharacter_ParamBorder_A,
                         global.MissionCharacter_ParamBorder_S, global.MissionCharacter_ParamBorder_SS,
                         global.MissionCharacter_ParamBorder_SSS};
  // The number of borders reached is also the index into `rankSprite`. With borders at 100, 200,
  // 300, 400 and 500, a value of 300 reaches three and gives 3.
  return static_cast<int>(std::ranges::count_if(borders, [value](int border) { return value >= border; }));
}

}  // namespace

void CharaInfoView::Show(bool isCommuSelectView) {
  constexpr float kStays = 3, kFades = 0.5f;
  // The sequence loops without end and may be stopped in the middle of a fade, so both alphas are
  // set anew after it.
  fadeSeq.Kill();
  numbers->SetAlpha(1);
  evaluations->SetAlpha(0);
  tabs->SetActive(!isCommuSelectView);
  commuTitle->SetActive(isCommuSelectView);
  // The tab that was open last stays open, except for a lesson, which needs the parameters in
  // view.
  ShowPage(!isCommuSelectView && tokusei->Node().IsSwitchedOn());
  if (isCommuSelectView) {
    HideOpenButton();
  } else {
    // One round takes 7 seconds: 3 for the numbers, 0.5 to fade, 3 for the ranks and 0.5 back.
    fadeSeq = Sequence(this)
                  .Wait(kStays)
                  .Append(FadeTo(numbers, 0, kFades))
                  .Join(FadeTo(evaluations, 1, kFades))
                  .Wait(kStays)
                  .Append(FadeTo(numbers, 1, kFades))
                  .Join(FadeTo(evaluations, 0, kFades))
                  .Looping(-1);
  }
  // Must come before `baseImage` is switched on: a `Hide` still under way would otherwise switch
  // it off again at the end of its move.
  charaInfoSeq.Complete();
  openAndCloseButton->SetSprite(openAndCloseSprite[1]);
  baseImage->SetActive(true);
  slider->place.SetAnchoredY(0);
  charaInfoSeq = MoveToY(slider, kSlideHeight, kSlideTime);
}

void CharaInfoView::Hide(Callback<> onFinish) {
  fadeSeq.Kill();
  charaInfoSeq.Complete();
  openAndCloseButton->SetSprite(openAndCloseSprite[0]);
  // The base stays visible until the slide is down, and `onFinish` comes after it is off.
  charaInfoSeq = MoveToY(slider, 0, kSlideTime)
                     .Then({this, [this] { baseImage->SetActive(false); }})
                     .Then(std::move(onFinish));
}

void CharaInfoView::ShowOpenButton() {
  openAndCloseButton->SetSprite(openAndCloseSprite[0]);
  openAndCloseButton->Node().SetActive(true);
}

void CharaInfoView::HideOpenButton() { openAndCloseButton->Node().SetActive(false); }

void CharaInfoView::SetParam(const ParamValue& param) {
  current = param;
  // Without gains this writes the plain numbers in cream, which clears an earlier preview.
  SetExpParam({});
  for (std::size_t i = 0; i < ParamTypeList.size(); ++i)
    paramEval[i]->SetSprite(rankSprite[EvaluationOf(param.GetVal(ParamTypeList[i]))]);
}

void CharaInfoView::SetExpParam(const ParamValue& exp) {
  for (std::size_t i = 0; i < ParamTypeList.size(); ++i) {
    const int now = current.GetVal(ParamTypeList[i]), gain = exp.GetVal(ParamTypeList[i]);
    // With a limit of 1000, a value of 990 and a gain of 30 show as 990→1000. At the limit there
    // is no arrow, but the number is still amber because the colour goes by the gain.
    const int then = std::min(now + gain, IkuseiUtil::MaxParamValue());
    paramText[i]->SetText(then > now ? Format("{0}→{1}", now, then) : std::to_string(now));
    paramText[i]->SetColor(StyleColor(gain > 0 ? "amber" : "cream"));
  }
}

void CharaInfoView::SetParamTextColor(const std::vector<ParamType>& typeList, Color color) {
  // Types that are not listed go back to cream, so this also replaces the amber of `SetExpParam`.
  for (std::size_t i = 0; i < ParamTypeList.size(); ++i)
    paramText[i]->SetColor(std::ranges::count(typeList, ParamTypeList[i]) ? color : StyleColor("cream"));
}

void CharaInfoView::SetCommuTitle(ParamType type, std::string_view name, int failedPer) {
  commuTitleImage->SetSprite(Util::Named("lesson_", type));
  commuTitleText->SetText(name);
  commuFailedProbText->SetText(Localized("TRAINING_WINDOWS_FAIL_RATE", failedPer));
}

CharacteristicShelf& CharaInfoView::Characteristics() const { return *tokusei; }

void CharaInfoView::ShowPage(bool traits) {
  tokusei->HideCharacteristicInfo();
  parameter->SetActive(!traits);
  tokusei->Node().SetActive(traits);
  paramButton->SetTab(!traits);
  tokuseiButton->SetTab(traits);
}

void CharaInfoView::OnClickTab(bool traits) {
  // A tap on the open tab makes no sound and leaves the page alone.
  if (traits == tokusei->Node().IsSwitchedOn()) return;
  IkuseiSoundManager::PlaySE(CommonSE::enter);
  ShowPage(traits);
}

}  // namespace velumen::Ikusei
