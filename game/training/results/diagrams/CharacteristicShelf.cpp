/*
 * Keeps one icon button per trait, lays the buttons out as a centred grid that shrinks to fit, and
 * shows a popup with the name and description of the chosen one. Each button hands its id back
 * through two callbacks: a press opens the popup, and a pointer that enters an icon changes what
 * an open popup says. Whether `characteristicTouchScreen` is switched on serves as the open flag
 * that showing, changing and hiding share. `fading` holds the popup's fade, which is completed
 * before another begins.
 */
#include "game/training/results/diagrams/CharacteristicShelf.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen::Ikusei {
namespace {

const Registered<CharacteristicButton, CharacteristicShelf> registered;

constexpr float kPopupFade = 0.1f;

}  // namespace

void CharacteristicButton::Initialize(CharacteristicId trait, Callback<CharacteristicId> onClick,
                                      Callback<CharacteristicId> onEnter) {
  id = trait;
  onClickCharacteristicButton = std::move(onClick);
  onEnterCharacteristicButton = std::move(onEnter);
  ShowPictureFromSheet(image, "tokusei_icon_spr", Util::Named(Util::characteristic_icon, id));
}

// The running fade is killed first, so that a quick change from `Emit` to `Absorb` does not leave
// two tweens pulling at the same alpha.
void CharacteristicButton::Glow(float alpha) {
  KillTweens(Ref<Image>(light));
  FadeTo(light, alpha, 0.2f);
}

void CharacteristicShelf::AddCharacteristic(CharacteristicId id) {
  // A trait that is already on the shelf is ignored, so an id stands for at most one button, and
  // `DeleteCharacteristic` need look for only one.
  if (std::ranges::count(buttons, id, &CharacteristicButton::Id)) return;
  const auto button = Instantiate<CharacteristicButton>(characteristicButtonParent);
  button->Initialize(id, {this, &CharacteristicShelf::ShowCharacteristicInfo},
                     {this, &CharacteristicShelf::ChangeCharacteristicInfo});
  // The front of the list is the first cell of the grid, so a new trait pushes the others one cell
  // on.
  buttons.insert(buttons.begin(), button);
  Arrange();
}

void CharacteristicShelf::DeleteCharacteristic(CharacteristicId id) {
  const auto found = std::ranges::find(buttons, id, &CharacteristicButton::Id);
  // An id that is not on the shelf changes nothing. The node goes before the entry, because
  // erasing invalidates `found`.
  if (found == buttons.end()) return;
  (*found)->Node().Destroy();
  buttons.erase(found);
  Arrange();
}

// Cells shrink from 76 in steps of 2 until columns times rows hold every button, or the size is
// down to 8. In a room of 300 by 160 with 10 buttons, 76 gives 3 by 2 and 62 gives 4 by 2, both
// too few; 60 gives 5 by 2, so each button is scaled by 60/76.
void CharacteristicShelf::Arrange() {
  constexpr float kFullCell = 76;
  noCharacteristicText->SetActive(buttons.empty());
  const Vec2 room = Node().place.Size();
  const int count = static_cast<int>(buttons.size());
  float cell = kFullCell;
  // It reads `cell` by reference and so follows the shrinking. At least 1 is returned even where
  // the room is narrower than a cell, which keeps the divisions by `columns` below from dividing
  // by zero.
  const auto fitting = [&cell](float length) { return std::max(1, static_cast<int>(length / cell)); };
  while (cell > 8 && fitting(room.x) * fitting(room.y) < count) cell -= 2;

  // The row count is rounded up: 11 buttons in 5 columns need 3 rows. An empty shelf gives 0 rows,
  // and the loop is not entered.
  const int columns = fitting(room.x), rows = (count + columns - 1) / columns;
  for (int i = 0; i < count; ++i) {
    Place& place = buttons[i]->Node().place;
    place.SetScale(cell / kFullCell);
    // Offsets are counted from the middle of the grid: with 5 columns x runs from -2 to 2 cells,
    // and with 2 rows y is 0.5, then -0.5. `i / columns` must stay an integer division, as it is
    // the row number. A last row that is not full begins at the left like the others.
    place.SetLocal({(i % columns - (columns - 1) / 2.0f) * cell, ((rows - 1) / 2.0f - i / columns) * cell});
  }
}

void CharacteristicShelf::ShowCharacteristicInfo(CharacteristicId id) {
  // A fade still under way is finished before the test below, so that the test meets a settled
  // popup. One that is already open is not faded in again.
  fading.Complete();
  if (!characteristicInfo->Node().IsSwitchedOn()) {
    characteristicInfo->SetAlpha(0);
    characteristicInfo->Node().SetActive(true);
    fading = FadeTo(characteristicInfo, 1, kPopupFade);
  }
  // This must come before the change of text, which returns early while the touch screen is off.
  characteristicTouchScreen->SetActive(true);
  ChangeCharacteristicInfo(id);
}

void CharacteristicShelf::ChangeCharacteristicInfo(CharacteristicId id) {
  // A pointer that crosses the icons while no popup is open changes nothing.
  if (!characteristicTouchScreen->IsSwitchedOn()) return;
  for (const auto& button : buttons) button->Id() == id ? button->Emit() : button->Absorb();
  const CharacteristicTable::Info& trait = DataManager::characteristic_table().GetInfo(id);
  characteristicInfoTitle->SetText(trait.name);
  characteristicInfoText->SetText(trait.description);
}

void CharacteristicShelf::HideCharacteristicInfo() {
  // Hiding twice is harmless: the second call stops here and starts no new fade.
  if (!characteristicTouchScreen->IsSwitchedOn()) return;
  // The flag falls at once, while the popup's object stays on until its fade has ended. Icons
  // entered in the meantime no longer change the text.
  characteristicTouchScreen->SetActive(false);
  for (const auto& button : buttons) button->Absorb();
  fading.Complete();
  fading = FadeTo(characteristicInfo, 0, kPopupFade).Then({this, [this] {
                                                             characteristicInfo->Node().SetActive(false);
                                                           }});
}

}  // namespace velumen::Ikusei
