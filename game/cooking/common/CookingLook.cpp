/*
 * Turns game ids into sprite keys, localized texts and levels, so that a change in a key's pattern
 * is made in one place. The picture functions either set an image directly or return a key for the
 * caller to set. Values outside the expected range get a fallback instead of an error.
 */
#include "game/cooking/common/CookingLook.h"

#include "engine/draw/Image.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {

void ShowDish(const Ref<Image>& image, FoodId food) {
  ShowPictureFromSheet(image, "cooking_food", Format("cooking_food_{0}", food));
}

void ShowWizardFace(const Ref<Image>& image, CharaId chara) {
  // An empty id also lands on the stranger's face, which FaceRow uses for guests not yet found.
  const bool is_wizard = CharacterInfoTable::IsMainChara(chara);
  ShowPictureFromSheet(image, "minitalk_icon_sheet",
                       is_wizard ? Format("minitalk_icon_{0}", chara) : "kitchen_stranger");
}

void ShowItemIcon(const Ref<Image>& image, ItemID item) {
  ShowPicture(image, Format("item_icon-{0}", DataManager::item_table().GetInfo(item).id));
}

void ShowItemFrame(const Ref<Image>& image, ItemID item) {
  ShowPicture(image, Format("item_icon-frame_{0}", DataManager::item_table().GetInfo(item).rarity));
}

// Mind the names: Cooktool::Pan is the pot, and the frying pan gets its picture from the last
// branch, as does any other value.
std::string CookwarePicture(Cooktool tool) {
  return tool == Cooktool::Pan    ? "cookware_pot_2"
         : tool == Cooktool::Oven ? "cookware_oven_2"
                                  : "cookware_pan_2";
}

std::string TastePicture(Taste taste) {
  // The range check relies on Sweet being the lowest taste and Basic the highest. A dish without a
  // taste gets the basic picture.
  return Format("taste_{0}", taste >= Taste::Sweet && taste <= Taste::Basic ? taste : Taste::Basic);
}

std::string CookwareName(Cooktool tool) {
  switch (tool) {
    case Cooktool::FryingPan:
      return Localized("COOKING_MINIGAME_TOOL_NAME_FRYING_PAN");
    case Cooktool::Pan:
      return Localized("COOKING_MINIGAME_TOOL_NAME_PAN");
    case Cooktool::Oven:
      return Localized("COOKING_MINIGAME_TOOL_NAME_OVEN");
    default:
      return "";
  }
}

std::string WizardName(CharaId chara) {
  return CharacterInfoTable::IsMainChara(chara)
             ? DataManager::chara_info_table().GetCharaInfo(chara).chara_name
             : "";
}

int LoveLevelAt(int affection) { return DataManager::loveLevelTable().GetInfoByLove(affection).level; }

void PlayKitchenSe(std::string name) { AudioManager::Instance()->PlaySe(std::move(name)); }

void GiveUpCooking() {
  // Set before the main screen is opened, so that the page is already chosen when that screen
  // reads it.
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseTop;
  LeadTo::MainScreen();
}

}  // namespace velumen
