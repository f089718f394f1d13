/*
 * Leads through the yield of a part as a small state machine over Page: white, black,
 * confirmation, closed. ShowWhiteWin starts it and keeps the run, so it has to come before the
 * other steps; GoOn then moves forward, and cancelling leads from the confirmation back to the
 * black window. Ticks on the trait buttons hold the choice of traits until the caller asks for it,
 * while points go straight into the run, from which ShowPoints redraws the black window.
 */
#include "game/training/places/houboku/HoubokuResultWin.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/places/houboku/HoubokuTerminal.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/training/results/diagrams/ParamDiagram.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<HoubokuResultWin> registered;

Object& TickOf(const QxButton& offer) { return *offer.Node().Child("tick"); }

}  // namespace

void HoubokuResultWin::Build() {
  for (int i = 0; i < std::ssize(offerButtons); ++i)
    offerButtons[i]->OnClick.Add(this, [this, i] { OnClickOffer(i); });
  for (int i = 0; i < std::ssize(paramButtons); ++i)
    paramButtons[i]->OnClick.Add(this, [this, i] { OnClickParam(IkuseiUtil::ParamTypeList.at(i)); });
}

// ---- From window to window ----

void HoubokuResultWin::TurnTo(Page next) {
  // Indexed by Page, so the order has to follow the enum. Closed has no window, which makes
  // turning from Closed to Closed harmless.
  const Ref<QxWindow> windows[] = {nullptr, whiteSheepWindow, blackSheepWindow, bonusDecideWindow};
  if (const Ref<QxWindow>& open = windows[ToInt(page)]) open->Close();
  page = next;
  if (const Ref<QxWindow>& window = windows[ToInt(page)]) window->Open();
}

void HoubokuResultWin::GoOn() {
  switch (page) {
    case Page::White:
      shelf->HideCharacteristicInfo();
      // ShowPoints reads this choice, so it is set before the black window is filled.
      run->selectParam = ParamType::Passion;
      ShowOtomo(*blackOtomoText, SheepType::Black);
      TurnTo(Page::Black);
      paramBonusDiagram->Show(run->GetCurrentParam());
      return ShowPoints();
    case Page::Black:
      bonusDecideWindowText->SetText(run->UnUsedBonus() == 0
                                         ? Localized("PLACE_FLOCK_DECIDE_ALL")
                                         : Localized("PLACE_FLOCK_DECIDE_QUESTION", run->UnUsedBonus()));
      return TurnTo(Page::Confirmation);
    default:
      return TurnTo(Page::Closed);
  }
}

void HoubokuResultWin::OnClickGoOn() {
  OnAnyButton.Fire();
  GoOn();
}

void HoubokuResultWin::OnClickCancel() {
  OnAnyButton.Fire();
  // Goes back without passing through GoOn, so the chosen parameter and the points already shared
  // out stay as they were. On the other pages a cancel does no more than fire the event.
  if (page == Page::Confirmation) TurnTo(Page::Black);
}

void HoubokuResultWin::OnClickHint() {
  OnAnyButton.Fire();
  OnHint.Fire();
}

// After the last part none goes on. The lines above move down by half of the one that is missing.
void HoubokuResultWin::ShowOtomo(Label& otomo, SheepType type) const {
  const bool goes_on = !run->IsLastPart();
  otomo.Node().SetActive(goes_on);
  // For a label 40 high, the parent moves to -40 / 2 - 4 = -24 once the label is hidden, and back
  // to 0 when it is shown again.
  otomo.Node().Parent()->place.SetAnchoredY(goes_on ? 0 : -otomo.Node().place.Size().y / 2 - 4);
  otomo.SetText(Localized("IKUSEI_SPECIAL_COMMAND_HOUBOKU_RESULT_COUNT", run->NextPartOtomo(type)));
}

// ---- The white sheep ----

void HoubokuResultWin::ShowWhiteWin(HoubokuDataManager& flock) {
  run = &flock;
  offers = run->GetCharacteristicIds();
  // Offers beyond the number of buttons are dropped, so that an index into offers is also valid
  // for offerButtons.
  if (offers.size() > offerButtons.size()) offers.resize(offerButtons.size());
  whiteHyouka->SetText(NameOf(run->CurrentWhiteHyouka()));
  ShowOtomo(*whiteOtomoText, SheepType::White);
  cautionText->SetActive(!offers.empty());
  noOffers->SetActive(offers.empty());
  for (std::size_t i = 0; i < offerButtons.size(); ++i) {
    Object& slot = offerButtons[i]->Node();
    slot.SetActive(i < offers.size());
    if (i >= offers.size()) continue;
    slot.Child("icon")->Find<Image>()->SetSprite(
        ResourceManager::Instance()->GetSpriteDirect(Format("tokusei_icon_{0}", ToInt(offers[i]))));
    slot.Child("title")->Find<Label>()->SetText(run->GetCharacteristicTitle(offers[i]));
    // The buttons are used again for later parts, so a tick taken off earlier has to be put back.
    TickOf(*offerButtons[i]).SetActive(true);
  }
  for (const CharacteristicId id : run->GetPossessCharacteristicIdList()) shelf->AddCharacteristic(id);
  TurnTo(Page::White);
}

void HoubokuResultWin::OnClickOffer(int idx) {
  OnAnyButton.Fire();
  Object& tick = TickOf(*offerButtons[idx]);
  tick.SetActive(!tick.IsSwitchedOn());
}

std::vector<CharacteristicId> HoubokuResultWin::GetSelectedCharacteristicList() const {
  std::vector<CharacteristicId> chosen;
  for (std::size_t i = 0; i < offers.size(); ++i) {
    if (TickOf(*offerButtons[i]).IsSwitchedOn()) chosen.push_back(offers[i]);
  }
  return chosen;
}

// ---- The black sheep ----

void HoubokuResultWin::OnClickParam(ParamType type) {
  OnAnyButton.Fire();
  run->selectParam = type;
  ShowPoints();
}

void HoubokuResultWin::OnClickCalc(CalcAction action) {
  OnAnyButton.Fire();
  // The run decides how many points really move. The diagram and the labels are then drawn from
  // its new values, not from the action.
  run->BonusCalcParamByAction(action);
  paramBonusDiagram->SetResultParam(run->GetBonusParamValue());
  ShowPoints();
}

void HoubokuResultWin::ShowPoints() {
  const ParamType type = run->selectParam;
  const int now = run->GetCurrentParam(type), then = run->GetBonusParamValue().GetVal(type);
  const bool isAtLimit = now == IkuseiUtil::MaxParamValue();
  blackHuriwakeText->SetText(Localized("PLACE_FLOCK_POINTS_LEFT", run->UnUsedBonus()));
  hukidashi->SetActive(run->UsedBonus() != 0);
  hukidashi->FindBelow<Label>()->SetText(Format("+{0}", run->UsedBonus()));
  // Button i stands for the parameter with the value i + 1: paramButton 3 lights up for value 4.
  // This has to agree with the order of ParamTypeList, which Build uses for the taps.
  for (int i = 0; i < std::ssize(paramButtons); ++i)
    paramButtons[i]->TargetImage()->SetSprite(i + 1 == ToInt(type) ? "rosette_lit" : "rosette_night");

  selectParamName->SetText(IkuseiUtil::GetParamName(type));
  // With 100 now and 102 after the bonus the label reads 100, an arrow and 102; without a bonus it
  // is just 100.
  bonusPlusResultPoint->SetText(Format(now == then ? "{0}" : "{0} ▶<color=#f363b3> {1}</color>", now, then));
  nextRank->SetText(isAtLimit ? Localized("PLACE_FLOCK_AT_LIMIT")
                              : Localized("PLACE_FLOCK_NEXT_RANK", run->NextRarity(), run->NeedNextRarity()));
  // Goes by the value before the bonus. A parameter that reaches the limit through points given
  // here keeps its buttons, and the points can be taken back.
  buttonObj->SetActive(!isAtLimit);
  // Both plus buttons share one condition, since plus ten also works with fewer than ten points
  // left and gives what remains.
  SetAvailable(*plusButton, run->CanPlusParamActionButton());
  SetAvailable(*plusTenButton, run->CanPlusParamActionButton());
  SetAvailable(*minusButton, run->CanMinusParamActionButton());
  SetAvailable(*resetButton, run->CanMinusParamActionButton());
}

}  // namespace velumen::Ikusei
