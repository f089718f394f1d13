/*
 * Shows traits as small icon buttons, each opening a popup that explains its trait. `MakeAll`
 * sorts the traits and makes a button for each on the shelf; `Init` stores what the later tap
 * needs, the id and the popup's parent. `ShowTraitIcon` draws the icon here and in the popup.
 */
#include "game/ui/traits/MiniTokuseiButton.h"

#include "engine/draw/Image.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/filters/Sorting.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/traits/MiniTokuseiWin.h"

namespace velumen {
namespace {

// Makes the class known by its type, ahead of any button that is made from a template.
const Registered<MiniTokuseiButton> registered;

}  // namespace

void MiniTokuseiButton::Init(CharacteristicId trait, const Ref<Object>& popup_parent) {
  id = trait;
  parent = popup_parent;
  const Ref<Image> icon = Node().Find<Image>();
  // The sprite can be judged only once showing has finished, so the check sits in the callback. It
  // also switches the button on again if a later `Init` finds a picture.
  ShowTraitIcon(icon, id, {this, [this, icon] { Node().SetActive(bool(icon->GetSprite())); }});
}

void MiniTokuseiButton::MakeAll(std::span<const CharacteristicId> traits, const Ref<Object>& shelf,
                                const Ref<Object>& popup_parent) {
  for (const CharacteristicId trait : GetOrderTokusei(traits))
    Instantiate<MiniTokuseiButton>(shelf)->Init(trait, popup_parent);
}

void MiniTokuseiButton::SetTokuseiWin() {
  Instantiate<MiniTokuseiWin>(parent)->SetWindow(DataManager::characteristic_table().GetInfo(id));
}

std::vector<CharacteristicId> GetOrderTokusei(std::span<const CharacteristicId> traits) {
  return SortedBy(std::vector(traits.begin(), traits.end()), [](CharacteristicId id) {
    // The rank is negated so that the highest comes first. Ranks 1, 3, 3 with ids 7, 9, 8 give the
    // order 8, 9, 7. The caller's span is left as it is, for a copy is sorted.
    return SortKeys{-Key(DataManager::characteristic_table().GetInfo(id).rank), Key(id)};
  });
}

void ShowTraitIcon(const Ref<Image>& image, CharacteristicId trait, Callback<> shown) {
  ShowPictureFromSheet(image, "tokusei_icon_spr", Util::Named(Util::characteristic_icon, trait),
                       PictureSize::OfTheImage, std::move(shown));
}

}  // namespace velumen
