/*
 * Draws the state of an InstructDataManager onto the book's page for a chosen target.
 * InstructRightPage::Show takes the run as const and hands each small widget one value or id; the
 * gauges and trait buttons then pick their own look from it. Gauges, rank marks and inks are fixed
 * parts that are set again, while the trait rows are rebuilt on each call.
 */
#include "game/training/places/instruct/InstructPages.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

constexpr float kTraitSize = 64;

const Registered<InstructGauge, InstructForm, InstructCharacteristicButton, InstructRightPage> registered;

}  // namespace

// A parameter that the target does not ask for is turned into kInRange first, so it gets the good
// sprite and a full bar, and the marker value never reaches the division.
void InstructGauge::SetGauge(int hyouka) {
  using Run = InstructDataManager;
  if (hyouka == Run::kNotAskedFor) hyouka = Run::kInRange;  // it is good as it is
  fill->SetSprite(hyouka == Run::kAboveRange ? "gauge_enemy"
                  : hyouka == Run::kInRange  ? "gauge_good"
                                             : "gauge_stamina");
  // The cast must come before the division: whole numbers would give 0 for a score between 0 and
  // kInRange.
  fill->SetFillAmount(static_cast<float>(hyouka) / Run::kInRange);
}

void InstructForm::Show(MissionCharaId id) {
  FormCell::Show(id);
  stars->SetSprite(
      Format("card_stars_{0}", ToInt(DataManager::mission_character_table().GetInfo(id).rarity)));
}

// A struck out trait still counts as known, so it keeps its picture, in grey. For an unknown one
// the rank is held within the five names: 3 gives "SR", and 7 would give "SSR".
void InstructCharacteristicButton::Show(const InstructDataManager& run, CharacteristicId id) {
  constexpr const char* kRanks[] = {"?", "N", "R", "SR", "SSR"};
  const bool is_known = run.HasCharacteristic(id) || run.WasDeleted(id);
  rankText->SetText(
      is_known ? "" : kRanks[std::clamp(DataManager::characteristic_table().GetInfo(id).rank, 0, 4)]);
  if (is_known) ShowPictureFromSheet(characteristicImage, "tokusei_icon_spr", Format("tokusei_icon_{0}", id));
  SetGrey(characteristicImage->Node(), run.WasDeleted(id));
}

void InstructRightPage::Show(const InstructDataManager& run) {
  target->Show(run.TargetMissionCharaId());
  target->button->SetEnabled(false);
  const int rank = run.GetHyoukaRank();
  hyoukaRankText->SetText(Localized("IKUSEI_SPECIAL_COMMAND_INSTRUCT_RIGHT_PAGE_RANK_TEXT", rank));
  for (int i = 0; i < std::ssize(rankMarks); ++i)
    rankMarks[i]->SetSprite(i < rank ? "flame_on" : "flame_off");
  // ParamType counts from 1 and the gauges from 0, hence the shift.
  for (int i = 0; i < std::ssize(paramGauges); ++i) paramGauges[i]->SetGauge(run.Hyouka(ParamType{i + 1}));
  for (int i = 0; i < std::ssize(inks); ++i) inks[i]->Find<Image>()->SetAlpha(i < run.InkCount() ? 1 : 0.2f);
  ShowTraits(run, run.RequestCharacteristicIdList(), needed);
  ShowTraits(run, run.HeldTraits()[1], refused);

  const auto panel = Node().Find<PlacePanel>();
  panel->ShowButtons(run.CanWriteCharacteristic(), run.CanDeleteCharacteristic());
  ShowCost(*panel->mainButton, run.WriteCost());
  // The price of striking out is fixed here, while that of writing is asked of the run.
  ShowCost(*panel->secondButton, {1});
}

void InstructRightPage::ShowTraits(const InstructDataManager& run, const InstructDataManager::Traits& ids,
                                   const Ref<Object>& row) {
  // The page may be shown many times, so the buttons of the last call go first, or they would pile
  // up.
  for (const Ref<Object>& old : row->Children()) old->Destroy();
  for (const CharacteristicId id : ids) trait.Make<InstructCharacteristicButton>(row)->Show(run, id);
  FitIcons(*row, kTraitSize, std::ssize(ids));
}

}  // namespace velumen::Ikusei
