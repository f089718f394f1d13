/*
 * The two windows of the book: one shows a form before it becomes the target, the other lets the
 * player pick a held trait to strike out. Neither changes the run; they report the decision
 * through the callback given to Show. The form window leaves Present to its caller, while the
 * delete window presents itself.
 */
#include "game/training/places/instruct/InstructWindows.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/training/results/MiniCharaView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {
const Registered<InstructFormWindow, InstructDeleteCharacteristicWin> registered;
}

void InstructFormWindow::Show(MissionCharaId id, std::shared_ptr<Texture> film, Callback<> aim) {
  const MissionCharacterTable::Info& form = DataManager::mission_character_table().GetInfo(id);
  miniCharaImage->SetTexture(std::move(film));
  HideUnlessAwakened(id, *miniCharaImage, *questionText);
  stars->SetSprite(Format("card_stars_{0}", ToInt(form.rarity)));
  charaName->SetText(form.name);
  okButton->OnClick.Add(this, [this, aim] { Dismiss(aim); });
}

void InstructDeleteCharacteristicWin::Show(const InstructDataManager& run,
                                           Callback<CharacteristicId> strike_out) {
  // Lists and sections are matched by order, so the layout needs a section for each list of
  // HeldTraits.
  for (int i = 0; const InstructDataManager::Traits& traits : run.HeldTraits()) {
    const Ref<Object> section = sections.at(i++);
    section->Child("none")->SetActive(traits.empty());
    for (const CharacteristicId id : traits) {
      // The map is keyed by trait for repainting later; an id found in two lists would keep only
      // its last button there.
      const auto button = characteristicDic[id] = cell.Make<QxButton>(section->Child("cells"));
      ShowPictureFromSheet(button->Node().Child("icon")->Find<Image>(), "tokusei_icon_spr",
                           Format("tokusei_icon_{0}", id));
      button->Node().FindBelow<Label>()->SetText(IkuseiDataManager::GetCharacteristicTitle(id));
      button->OnClick.Add(this, [this, id] { OnClickCheckCharacteristic(id); });
    }
  }
  SetAvailable(*deleteButton, false);
  // `selected` is read at the click, not when the handler is added, and is passed on before the
  // window closes.
  deleteButton->OnClick.Add(this, [this, strike_out] {
    strike_out(selected);
    Dismiss();
  });
  Present();
}

// A second tap takes the choice back: 7 then 7 gives none, 7 then 9 gives 9. Each row is
// repainted, so the one chosen before loses its mark.
void InstructDeleteCharacteristicWin::OnClickCheckCharacteristic(CharacteristicId id) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  selected = selected == id ? CharacteristicId::none : id;
  for (const auto& [trait, button] : characteristicDic)
    button->TargetImage()->SetSprite(trait == selected ? "row_chosen" : "row_plain");
  SetAvailable(*deleteButton, selected != CharacteristicId::none);
}

}  // namespace velumen::Ikusei
