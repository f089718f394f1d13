/*
 * Draws the widgets of the hosting place: the mood gauge, a row of choices, the stage of the panel
 * and two windows. Data comes in through the Show methods, which reset what an earlier showing
 * left behind. A tap goes the other way: a choice's button leads to OmotenashiChoices::Select,
 * which updates the row and then fires OnSelect for the panel or the window around it.
 */
#include "game/training/places/omotenashi/OmotenashiViews.h"

#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/resources/language/Localized.h"
#include "game/training/lessons/PartnerCharacterView.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen::Ikusei {

namespace {
const Registered<OmotenashiGauge, OmotenashiChoice, OmotenashiChoices, OmotenashiTerminal,
                 OmotenashiChoiceWindow, OmotenashiActivatedEffect, OmotenashiActivatedWindow>
    registered;
}

std::string GuestFace(const OmotenashiDataManager& run, CharaId guest) {
  const PartnerType partner = run.PartnerOf(guest);
  // Someone who is no partner has no cold or age in this run to look up, so both flags are false.
  if (partner == PartnerType::None) return IkuseiUtil::GetFaceIcon(guest, false, false);
  return IkuseiUtil::GetFaceIcon(guest, run.HasPartnerCold(partner), run.GetPartnerCharacterIsAdult(partner));
}

void OmotenashiGauge::SetNum(MoodRange target, int mood) {
  const float step =
      track->place.Size().x / (OmotenashiDataManager::maxMood - OmotenashiDataManager::minMood);
  // The bar is placed by its middle. At 2 units a point, a range of 10 to 30 gives a width of 40
  // at x = 40. Position 0 stands for mood 0, which needs a scale that is even on both sides.
  targetBarImage->place.SetWidth((target.upper - target.lower) * step);
  targetBarImage->place.SetAnchoredX((target.upper + target.lower) * step / 2);
  arrowImage->Node().place.SetAnchoredX(mood * step);
  arrowImage->SetSprite(arrowSprite.at(mood > 0 ? 0 : mood < 0 ? 1 : 2));
  // The number has no sign; the arrow's picture tells lively from quiet.
  num->SetText(std::to_string(std::abs(mood)));
}

// ---- One of five ----

void OmotenashiChoice::Show(const Option& shown) {
  // Kept because SetSelect needs both captions later, whenever the choice is lit or put out.
  option = shown;
  iconImage->SetSprite(option.picture);
  heartImage->SetActive(option.hasHeart);
  love->Node().SetActive(option.love.has_value());
  if (option.love) love->SetLoveGauge(*option.love);
  // Also writes the caption, so it has to come after the option is stored.
  SetSelect(false);
  SetAvailable(*button, option.isEnabled);
}

void OmotenashiChoice::SetSelect(bool on) {
  constexpr float kUpHeight = 10;
  button->TargetImage()->SetSprite(on ? "rosette_lit" : "rosette_night");
  button->Node().place.SetAnchoredY(on ? kUpHeight : 0);
  // Without a chosenCaption, as for guests, the text stays the same when lit.
  caption->SetText(on && !option.chosenCaption.empty() ? option.chosenCaption : option.caption);
  caption->SetColor(StyleColor(on ? "amber" : "cream"));
}

void OmotenashiChoices::Build() {
  // i is captured by value, so that each button reports its own position.
  for (int i = 0; i < std::ssize(choices); ++i)
    choices[i]->button->OnClick.Add(this, [this, i] { Select(i); });
}

void OmotenashiChoices::Show(const std::vector<OmotenashiChoice::Option>& options) {
  // Cleared so that the same position can be picked again in the new row. Spare cells are hidden,
  // and options beyond the number of cells are not shown.
  selectedIdx = -1;
  for (std::size_t i = 0; i < choices.size(); ++i) {
    choices[i]->Node().SetActive(i < options.size());
    if (i < options.size()) choices[i]->Show(options[i]);
  }
}

void OmotenashiChoices::Select(int idx) {
  // The new index is stored before OnSelect fires, so listeners may already read Selected(). A
  // second tap on the lit one ends here, without sound or event.
  if (std::exchange(selectedIdx, idx) == idx) return;
  for (int i = 0; i < std::ssize(choices); ++i) choices[i]->SetSelect(i == idx);
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  OnSelect.Fire(idx);
}

// ---- The panel ----

void OmotenashiTerminal::Show(const OmotenashiDataManager& run, const std::vector<CharaId>& characters) {
  std::vector<OmotenashiChoice::Option> options;
  for (const CharaId guest : characters) {
    // Being selectable depends on the mood alone. A guest who is kept away by something else can
    // still be picked, which lets the panel say why.
    options.push_back({.picture = GuestFace(run, guest),
                       .caption = run.GetCharacterName(guest),
                       .isEnabled = run.IsInsideTargetRange(),
                       .hasHeart = run.PartnerOf(guest) != PartnerType::None});
  }
  guests->Show(options);
  SetEffect(Localized(run.IsInsideTargetRange() ? "PLACE_WELCOME_CHOOSE" : "PLACE_WELCOME_OUTSIDE"), "");
  lvText->SetText(Format("Lv.{0}", run.CommandLevel()));
  actionNumText->SetText(Localized("IKUSEI_SPECIAL_COMMAND_OMOTENASHI_TERMINAL_NUM_TEXT", run.GetExecNum()));

  // The left bound is a quiet one and the right a lively one, unless its colour says otherwise.
  const auto [upper, lower] = run.GetTargetMood();
  // Signs are dropped, so a colour marks a bound on the unusual side: 10 to 30 shows a coloured 10
  // on the left and a plain 30 on the right.
  leftNumText->SetText(Format(lower > 0 ? "<color=#C94552>{0}</color>" : "{0}", std::abs(lower)));
  rightNumText->SetText(Format(upper < 0 ? "<color=#457AC9>{0}</color>" : "{0}", std::abs(upper)));
  gauge->SetNum(run.GetTargetMood(), run.CurrentMood());
}

void OmotenashiTerminal::SetEffect(std::string_view effect, std::string_view stamina) {
  effectText->SetText(effect);
  // Moves up by 16 to make room for the stamina line, and back when there is none.
  effectText->Node().place.SetAnchoredY(stamina.empty() ? 0 : 16);
  staminaText->SetText(stamina);
}

// ---- The windows ----

void OmotenashiChoiceWindow::Build() {
  row->OnSelect.Add(this, [this] { SetAvailable(*okButton, true); });
  // The index is read after closing; it is still there, as the row forgets it just when shown
  // anew.
  okButton->OnClick.Add(this, [this] { Close({this, [this] { onChosen(row->Selected()); }}); });
}

void OmotenashiChoiceWindow::Show(std::string_view question,
                                  const std::vector<OmotenashiChoice::Option>& options,
                                  Callback<int> chosen) {
  onChosen = std::move(chosen);
  questionText->SetText(question);
  row->Show(options);
  // Off until a choice is made, so that onChosen doesn't get -1.
  SetAvailable(*okButton, false);
  Open();
}

void OmotenashiActivatedEffect::Show(const OmotenashiDataManager::ActivatedEffect& effect) {
  faceImage->SetSprite(IkuseiUtil::GetFaceIcon(effect.chara, false, effect.isAdult));
  nameText->SetText(IkuseiDataManager::GetCharacterName(effect.chara));
  effectText->SetText(ReplaceAll(effect.text, "\n", ""));
  // A gift with 0 turns left on the list shows no count.
  turnText->Node().SetActive(effect.remainingTurn >= 1);
  turnText->SetText(
      Localized("IKUSEI_SPECIAL_COMMAND_OMOTENASHI_ACTIVATED_EFFECT_TURN_TEXT", effect.remainingTurn));
}

void OmotenashiActivatedWindow::Show(std::vector<OmotenashiDataManager::ActivatedEffect> effects) {
  constexpr float kLeastHeight = 408, kAddHeight = 100;
  // One entry gives 408, two 508, three or more 608. The signed size matters for an empty list: -1
  // is clamped to 0, which leaves 408.
  sheet->place.SetHeight(kLeastHeight + kAddHeight * std::clamp<int>(std::ssize(effects) - 1, 0, 2));
  Open();
  list->Show<OmotenashiActivatedEffect>(std::move(effects));
}

}  // namespace velumen::Ikusei
