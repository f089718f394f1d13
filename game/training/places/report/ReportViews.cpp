/*
 * Fills the place's widgets from the run: the terminal, the window that asks before a flower is
 * used, and the info plates by the buttons. The widgets copy what they show, so their Show or
 * SetInfo has to be called again after the run changes. They do not change the run themselves; the
 * window only fires OnUse with the chosen flower.
 */
#include "game/training/places/report/ReportViews.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<ReportTerminal, ReportItemUseWindow, ReportInfo> registered;

// Part 4, for example, reads 100.
constexpr int kCardExpPercentPerPart = 25;

// The key ends in the kind of text and the flower's number, so the name of Success is looked up
// under NAME_2.
std::string FlowerText(std::string_view what, ReportFlowerType flower) {
  return Localized(
      Format("IKUSEI_SPECIAL_COMMAND_REPORT_ITEM_USE_WINDOW_FLOWER_{0}_{1}", what, ToInt(flower)));
}

// The path must lead to a child with a Label, since the result is dereferenced at once.
Label& LabelIn(const QxButton& button, std::string_view path) {
  return *button.Node().Child(path)->Find<Label>();
}

}  // namespace

std::string PictureOf(ReportFlowerType flower) { return Format("report_flower_{0}", ToInt(flower)); }

void ReportTerminal::Show(const ReportDataManager& run) {
  partNumText->SetText(
      Localized("IKUSEI_SPECIAL_COMMAND_REPORT_TERMINAL_PART_NUM_TEXT", run.CurrentPartNo()));
  cardExpNumText->SetText(Localized("PLACE_REPORT_CARD_EXP", run.CurrentPartNo() * kCardExpPercentPerPart));
  // The labels follow kResults, so there may be three at most: at() throws beyond that.
  for (std::size_t i = 0; i < effectNumText.size(); ++i)
    effectNumText[i]->SetText(Format("+{0}%", run.GetEffectNum(ReportDataManager::kResults.at(i))));
  for (int cell = 0; cell < std::ssize(reportNumButton); ++cell) {
    const QxButton& counter = *reportNumButton[cell];
    // This number already holds the reports that met a chance. One plain report and one that met a
    // chance read 2, with +1 beside it.
    LabelIn(counter, "num").SetText(std::to_string(run.GetReportNum(cell)));
    LabelIn(counter, "num").SetColor(StyleColor(run.GetReportNum(cell) == 0 ? "off" : "ink"));
    counter.Node().Child("successNum")->SetActive(run.GetBonusNum(cell) != 0);
    LabelIn(counter, "successNum/count").SetText(Format("+{0}", run.GetBonusNum(cell)));
  }
  for (int i = 0; i < std::ssize(flowerButtons); ++i) {
    const ReportFlowerType flower{i + 1};
    LabelIn(*flowerButtons[i], "flowerName").SetText(FlowerText("NAME", flower));
    LabelIn(*flowerButtons[i], "held/count").SetText(Format("×{0}", run.GetFlowerNum(flower)));
    SetAvailable(*flowerButtons[i], run.IsEnableFlower(flower));
  }
  // The tween is stopped before the alpha is set, or it would go on to fade a balloon left from
  // the last opening.
  detailShowing.Kill();
  bonusDetail->SetAlpha(0);
}

void ReportTerminal::ShowBonusDetail(int cell, int bonus) {
  // The cells run through five conditions for each result, so the division gives the result: cell
  // 7 gives 1, which is Success.
  bonusTitle->SetText(
      LocalizedGroup("PLACE_REPORT_PAYS_{0}", cell / std::ssize(ReportDataManager::kConditions)));
  bonusText->SetText(Localized("IKUSEI_SPECIAL_COMMAND_REPORT_BONUS_DETAIL_BONUS_TEXT", bonus));
  bonusDetail->Node().place.SetAnchored(reportNumButton.at(cell)->Node().place.Anchored() - Vec2{0, 61.3f});
  // A second hold starts over: without the Kill the older sequence would fade the new balloon out
  // too early.
  detailShowing.Kill();
  bonusDetail->SetAlpha(0);
  // The fade in ends at 0.1 and the fade out begins at 5.1, which leaves five full seconds between
  // them.
  detailShowing =
      Sequence(this).Append(FadeTo(bonusDetail, 1, 0.1f)).Insert(5.1f, FadeTo(bonusDetail, 0, 0.1f));
}

// The window opens even for a flower that cannot be used, so its text can be read. Only the button
// depends on IsEnableFlower.
void ReportItemUseWindow::Show(const ReportDataManager& run, ReportFlowerType shown) {
  flower = shown;
  const int held = run.GetFlowerNum(flower);
  flowerImage->SetSprite(PictureOf(flower));
  flowerNameText->SetText(FlowerText("NAME", flower));
  // With none held this reads 0 on both sides instead of going down to -1.
  numText->SetText(Format("{0} ▶ {1}", held, std::max(held - 1, 0)));
  descText->SetText(FlowerText("DESCRIPTION", flower));
  checkText->SetText(
      Localized("IKUSEI_SPECIAL_COMMAND_REPORT_ITEM_USE_WINDOW_STAMINA_TEXT", run.ConsumeStamina()) +
      Localized("IKUSEI_SPECIAL_COMMAND_REPORT_ITEM_USE_WINDOW_CHECK_TEXT", FlowerText("NAME", flower)));
  SetAvailable(*okButton, run.IsEnableFlower(flower));
  Open();
}

void ReportItemUseWindow::Use() {
  Close();
  // The flower is the one kept by the last Show.
  OnUse.Fire(flower);
}

void ReportInfo::SetInfo(const ReportDataManager& run) {
  reportChance->SetActive(run.InReportChance());
  // Outside a chance the picture and text keep their old values, which do not show because their
  // parent is switched off.
  if (run.InReportChance()) {
    conditionImage->SetSprite(Format("condition_{0}", ToInt(run.ReportChanceCondition())));
    chanceText->SetText(Localized("PLACE_REPORT_CHANCE_TERMS",
                                  IkuseiUtil::GetConditionName(run.ReportChanceCondition()),
                                  LocalizedGroup("IKUSEI_SPECIAL_COMMAND_REPORT_INFO_RESULT_TEXT_{0}",
                                                 ToInt(run.ReportChanceCommuResult()))));
  }
  flower->SetActive(run.InUseFlower() != ReportFlowerType::None);
  // None has no effect to tell of, so the hidden plate is left as it is.
  if (run.InUseFlower() == ReportFlowerType::None) return;
  flowerImage->SetSprite(PictureOf(run.InUseFlower()));
  flowerEffectText->SetText(
      LocalizedGroup("IKUSEI_SPECIAL_COMMAND_REPORT_INFO_FLOWER_EFFECT_TEXT_{0}", ToInt(run.InUseFlower())));
}

}  // namespace velumen::Ikusei
