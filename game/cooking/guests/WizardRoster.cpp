/*
 * Builds the list of wizards, one block for each country and one cell for each wizard, and later
 * marks cells or hands them out. Fill creates everything and keeps the cells by wizard and the
 * chips by country; Mark, CellOf and ChipOf depend on it having run. A second Fill would add
 * further blocks, while ChipOf went on finding the first chips.
 */
#include "game/cooking/guests/WizardRoster.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/OrderedMap.h"
#include "game/cooking/common/CookingLook.h"
#include "game/data/Names.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<CookingCharacterController, WizardRoster> registered;

}  // namespace

void CookingCharacterController::Init(Callback<CharaId> tapped, CharaId chara, bool is_hungry,
                                      int affection) {
  Node().name = Format("wizard{0}", chara);
  // The handler holds its own copies of callback and wizard, as it runs long after Init has
  // returned.
  button->OnClick.Replace(this, [tapped, chara] { tapped(chara); });
  ShowWizardFace(charaImage, chara);
  nameText->SetText(WizardName(chara));
  hungryImage->SetActive(is_hungry);
  loveGaugeImg->SetFillAmount(DataManager::loveLevelTable().GetLovePercentual(affection));
  loveLevelText->SetText(Format("{0}", LoveLevelAt(affection)));
}

void WizardRoster::Fill(For purpose, Callback<CharaId> tapped) {
  for (const KuniType country : kWizardCountries) {
    const Ref<Object> block = country_block.Make(content);
    block->Child("heading")->FindBelow<Label>()->SetText(DataManager::GetCountryName(country));
    // Kept for every purpose, hidden or not. ChipOf looks up country number minus 1, so
    // kWizardCountries must follow the numbers from 1 upwards.
    chips.push_back(block->FindBelow<QxTabButton>());
    chips.back()->Node().SetActive(purpose == For::Filter);
    for (const CharaId chara : WizardsOf(country)) {
      const CookingChara guest = DataManager::cooking_info().GetCookingCharaInfo(chara);
      // A party keeps affection of its own, apart from that of the usual kitchen.
      const int affection = purpose == For::Party
                                ? FindOr(DataManager::party_mode_cooking_info().charAffectionDic, chara)
                                : guest.affection;
      const auto cell = charaList[chara] =
          characterController.Make<CookingCharacterController>(block->Child("cells"));
      cell->Init(tapped, chara, purpose == For::Meal && guest.IsHungry(), affection);
    }
  }
}

void WizardRoster::Mark(const std::function<bool(CharaId)>& is_selected) {
  // Every cell is set, so whatever was marked before loses its mark unless the test picks it
  // again.
  for (const auto& [chara, cell] : charaList) cell->SetSelected(is_selected(chara));
}

Ref<Object> WizardRoster::CellOf(CharaId chara) const { return &charaList.at(chara)->Node(); }

}  // namespace velumen
