/*
 * Draws the tea room from the state of a run, which it reads but never changes.
 * TeapartyTerminal::Show is the full refresh: it updates the shelf, lays out one or two cups,
 * hands them to their own views and ends with the level display. What it shows depends first on
 * whether a party is still working, since the table then holds the working teas instead of the
 * selection. The detail window stands apart and gets its texts from its caller.
 */
#include "game/training/places/teaparty/TeapartyViews.h"

#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<TeapartyItemView, TeapartyCupView, TeapartyTerminal, TeapartyDetailWindow> registered;

// An empty picture name means that nothing lies there: the button is hidden and its old sprite
// left alone.
void PutOnMat(QxButton& button, const std::string& picture, bool canTakeBack) {
  button.Node().SetActive(!picture.empty());
  button.SetEnabled(canTakeBack);
  if (!picture.empty()) button.TargetImage()->SetSprite(picture);
}

}  // namespace

// The number in the name is the enum's value, so TeaType{2} gives "tearoom_tea_2". None gives an
// empty name, which PutOnMat takes as an empty place.
std::string PictureOf(TeaType tea) {
  return tea == TeaType::None ? "" : Format("tearoom_tea_{0}", ToInt(tea));
}

std::string PictureOf(TeaItemType teaItem) {
  return teaItem == TeaItemType::None ? "" : Format("tearoom_sweet_{0}", ToInt(teaItem));
}

void TeapartyItemView::Show(bool canSelect, bool isChosen) {
  button->TargetImage()->SetSprite(isChosen ? "tearoom_plate_chosen" : "tearoom_plate_rest");
  // A tea already in a cup cannot be selected again, so canSelect alone would grey out the chosen
  // ones too.
  SetGrey(button->Node(), !canSelect && !isChosen);
}

void TeapartyItemView::SetCount(int count) {
  // A count of zero is coloured by markup inside the text, so the label's own colour need not be
  // set back later.
  countText->SetText(Format(count == 0 ? "<color=#ff1568>×{0}</color>" : "×{0}", count));
}

// Once the party has begun, the buttons are disabled so that nothing can be taken back. A cup
// whose tea has stopped working then shows no steam and no text, while before a party an empty cup
// asks for a tea.
void TeapartyCupView::Show(const TeapartyDataManager& run, const TeaCup& cup) {
  const bool hasTea = cup.tea != TeaType::None;
  mat->SetSprite(cup.IsMatch() ? "tearoom_mat_match" : "tearoom_mat_plain");
  PutOnMat(*tea, PictureOf(cup.tea), !run.IsDuringTeaparty());
  PutOnMat(*teaItem, PictureOf(cup.teaItem), !run.IsDuringTeaparty());
  duringEffect->SetActive(hasTea && run.IsDuringTeaparty());
  description->SetText(hasTea                   ? run.GetTeaInfo(cup.tea).Description
                       : run.IsDuringTeaparty() ? ""
                                                : Localized("PLACE_TEA_CHOOSE"));
  stamina->Node().SetActive(hasTea);
  stamina->SetText(Localized(cup.IsBonusStamina()
                                 ? "IKUSEI_SPECIAL_COMMAND_TEAPARTY_TERMINAL_STAMINA_BONUS_TEXT"
                                 : "IKUSEI_SPECIAL_COMMAND_TEAPARTY_TERMINAL_STAMINA_NORMAL_TEXT",
                             run.SpecialCommandConsumeStamina(cup)));
}

// The levels stand on the panel's frame, where the stage would cut them off.
void TeapartyTerminal::Build() { levels->SetParent(&Node(), Object::Keep::LocalValues); }

void TeapartyTerminal::Show(const TeapartyDataManager& run) {
  // During a party the selection no longer tells what is on the table, so the cups that still work
  // are shown.
  const TeaCups& shown = run.IsDuringTeaparty() ? run.GetDuringTeapartyInfos() : run.SelectedCups();
  // The position of a button is the value of its tea, so the template's buttons must stand in the
  // order of the enum. The same holds for the sweets below.
  for (int i = 0; i < std::ssize(teaButton); ++i) {
    teaButton[i]->Node().SetActive(run.GetActiveTea(TeaType{i}));
    // The count runs over the cups that hold this tea; any number above zero turns into true.
    teaButton[i]->Show(run.CanSelectTea(TeaType{i}),
                       std::ranges::count(run.SelectedCups(), TeaType{i}, &TeaCup::tea));
  }
  for (int i = 0; i < std::ssize(teaItemButton); ++i) {
    teaItemButton[i]->SetCount(run.GetHaveTeaItem(TeaItemType{i}));
    teaItemButton[i]->Show(run.CanSelectTeaItem(TeaItemType{i}),
                           std::ranges::count(run.SelectedCups(), TeaItemType{i}, &TeaCup::teaItem));
  }

  const bool hasTwoCups = run.TeapartyLevel() == TeapartyDataManager::MaxTeapartyLv;
  // A lone cup stands in the middle; at the top level it moves left to make room for the second.
  cups[0]->Node().place.SetAnchoredX(hasTwoCups ? -170 : 0);
  cups[1]->Node().SetActive(hasTwoCups);
  centerLine->SetActive(hasTwoCups);
  for (std::size_t i = 0; i < shown.size(); ++i) cups[i]->Show(run, shown[i]);
  // A working party comes before the gauge in both the condition and the text, so the player reads
  // that reason even when the gauge is also short of full.
  notYet->SetActive(run.IsDuringTeaparty() || run.JunnbiGauge() < TeapartyDataManager::kFullGauge);
  notYet->FindBelow<Label>()->SetText(run.IsDuringTeaparty()
                                          ? Localized("PLACE_TEA_DURING")
                                          : Localized("PLACE_TEA_PREPARING", run.JunnbiGauge()));
  ShowLevels(run);
}

void TeapartyTerminal::ShowLevels(const TeapartyDataManager& run) {
  // The tea steeps with each level.
  constexpr Color barColor[] = {Color::Hex(0xd4ba9d), Color::Hex(0xcaa985), Color::Hex(0xc19e78),
                                Color::Hex(0xb68b5d)};
  // Four colours serve five levels: level 1 takes the first, levels 4 and 5 share the last. The
  // clamp also keeps level 0 inside the array.
  teapartyLvGaugeImage->GetMaterial().Set(standard::kFill,
                                          barColor[std::clamp(run.TeapartyLevel() - 1, 0, 3)]);
  teapartyLvText->SetText(Format("Lv.{0}", run.TeapartyLevel()));
  teapartyLvGaugeText->SetText(run.CommuLevelPerText());
  teapartyLvGaugeImage->SetFillAmount(run.CommuLevelPer());
  // Level 3 lights the cups at 0, 1 and 2.
  for (int i = 0; i < std::ssize(cupImages); ++i) cupImages[i]->SetActive(i < run.TeapartyLevel());
  for (const auto& [lesson, level] : run.GetCommuLevelDicCopy()) {
    // Lesson values start at 1 and the labels at 0, hence the subtraction; the labels must follow
    // the order of the lessons.
    Label& text = *paramLvTexts.at(ToInt(lesson) - 1);
    text.SetText(Format("Lv.{0}", level));
    text.SetColor(StyleColor(level == run.MaxCommuLevel() ? "amber" : "cream"));
  }
}

// Fills in the contents before opening, so the window does not appear with those of the item shown
// before.
void TeapartyDetailWindow::Show(std::string_view picture, std::string_view name, std::string_view text,
                                bool isSpecial) {
  mainImage->SetSprite(picture);
  specialImage->SetActive(isSpecial);
  mainName->SetText(name);
  description->SetText(text);
  Open();
}

}  // namespace velumen::Ikusei
