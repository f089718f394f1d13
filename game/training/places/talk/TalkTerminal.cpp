/*
 * Draws the talk panel from the run: a cell for each partner in it, a gauge for each lesson, and a
 * preview on the gauge that the chosen partner would change. A tap on a cell leaves through
 * OnSelect, and the selection comes back as an argument of Show, since the terminal keeps none
 * itself. On a gauge SetGeuge must run before SetResultInfo, which compares with the level shown
 * last.
 */
#include "game/training/places/talk/TalkTerminal.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/training/lessons/PartnerCharacterView.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {
const Registered<TalkTerminal, TalkPartner, TalkCommuLevel> registered;
}

void TalkPartner::Show(const std::string& faceIcon, ParamType attribute, int loveValue) {
  partnerIcon->SetSprite(faceIcon);
  paramIcon->SetSprite(IkuseiUtil::LessonPicture("lesson_", attribute));
  love->SetLoveGauge(loveValue);
  SetAvailable(*button, loveValue < IkuseiDataManager::partnerCharacterMaxLoveValue);
}

void TalkPartner::SetSelected(bool on) {
  button->TargetImage()->SetSprite(on ? "row_night_chosen" : "row_night_plain");
  // A redraw calls this again, and the tween loops without end. It is stopped and the icon put
  // back to 0 first, or a partner no longer chosen would stay in motion or hang at some height.
  animateTween.Kill();
  partnerIcon->Node().place.SetAnchoredY(0);
  if (on)
    animateTween = MoveToY(&partnerIcon->Node(), 10, 0.4f).With(Ease::Linear).Looping(-1, Loop::ThereAndBack);
}

void TalkCommuLevel::SetGeuge(TalkDataManager::LessonLevel now) {
  flashTweener.Kill();
  showLevel = now.level;
  levelText->SetText(Format("Lv.{0}", now.level));
  levelText->SetColor(StyleColor("cream"));
  gaugeImage->SetFillAmount(now.percent / 100.0f);
  flashingImage->SetFillAmount(0);
  levelUpImage->SetActive(false);
}

void TalkCommuLevel::SetResultInfo(TalkDataManager::LessonLevel then) {
  // From level 2 at 12 percent to level 2 at 38, the solid fill stays at 0.12 and the flashing one
  // goes to 0.38. If the level changes, the solid fill is emptied, because its share belonged to
  // the old level.
  if (then.level != showLevel) {
    levelUpImage->SetActive(true);
    gaugeImage->SetFillAmount(0);
    levelText->SetText(Format("Lv.{0}", then.level));
    levelText->SetColor(StyleColor("amber"));
  }
  flashingImage->SetFillAmount(then.percent / 100.0f);
  flashingImage->SetAlpha(1);
  flashTweener = FadeTo(flashingImage, 0, 0.3f).With(Ease::Linear).Looping(-1, Loop::ThereAndBack);
}

void TalkTerminal::Build() {
  // Cells count from 0 and partners from 1, so cell 0 fires PartnerType 1. Show takes the 1 off
  // again.
  for (int i = 0; i < std::ssize(partners); ++i)
    partners[i]->button->OnClick.Add(this, [this, i] { OnSelect.Fire(PartnerType{i + 1}); });
}

void TalkTerminal::Show(const TalkDataManager& run, PartnerType selected) {
  for (const Ref<TalkPartner>& cell : partners) cell->Node().SetActive(false);
  for (const PartnerType partner : run.GetPartnerTypeList()) {
    TalkPartner& cell = *partners.at(ToInt(partner) - 1);
    cell.Node().SetActive(true);
    cell.Show(IkuseiUtil::GetFaceIcon(run.GetPartnerCharacterCharaId(partner), run.HasPartnerCold(partner),
                                      run.GetPartnerCharacterIsAdult(partner)),
              run.GetPartnerCardAttribute(partner), run.GetPartnerCharacterLoveValue(partner));
    cell.SetSelected(partner == selected);
  }
  for (const ParamType lesson : IkuseiUtil::ParamTypeList) {
    TalkCommuLevel& gauge = *commuLevel.at(ToInt(lesson) - 1);
    gauge.SetGeuge(run.GetLessonLevel(lesson));
    if (selected != PartnerType::None && run.GetPartnerCardAttribute(selected) == lesson)
      gauge.SetResultInfo(run.GetChangedLessonLevel(selected));
  }
}

}  // namespace velumen::Ikusei
