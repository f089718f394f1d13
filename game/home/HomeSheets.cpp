/*
 * Names the picture sheets of the home scene and loads them in three stages: the kept ones, then
 * those of the scene together with the background, and last the sheet of the speech bubbles. Each
 * stage starts from the callback of the one before, and the caller hears of it only after the
 * third. The list of names and the loading draw on the same two tables, so a sheet added to a
 * table reaches both.
 */
#include "game/home/HomeSheets.h"

#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/data/tables/home/SpecialBackgroundTable.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

/// Other scenes count on these.
constexpr const char* kKeptSheets[] = {"manashop_packbanner_tw",
                                       "item_icon_spr",
                                       "kakusei_chara_icon",
                                       "mission_stage",
                                       "mission_start_butai",
                                       "butai_kettei",
                                       "tokusei_icon_spr",
                                       "manashop_illust",
                                       "card_icon",
                                       "syougou_spr",
                                       "medal_icon",
                                       "haikei_icon_s",
                                       "card_illust_fr_name",
                                       "rarity",
                                       "kakusei_chara_icon_second",
                                       "manashop_banner",
                                       "manashop_packbanner",
                                       "syougou_spr_second",
                                       "card_icon_second"};

// Loaded without the permanent mark, unlike the kept ones, and in the stage after them. A sheet
// that must outlast the scene belongs in the table above.
constexpr const char* kSceneSheets[] = {"news_banner_event_spr_tw",
                                        "news_banner_spr_tw",
                                        "campaign_list_1_tw",
                                        "itemshop_banner_tw",
                                        "manashop_banner_tw",
                                        "manashop_illust_tw",
                                        "yakusai_banner_tw",
                                        "yakusai_banner_multiple_tw",
                                        "yakusai_banner",
                                        "yakusai_banner_multiple",
                                        "card_banner",
                                        "news_banner_spr",
                                        "news_banner_event_spr",
                                        "news_banner_event_multiple_spr",
                                        "news_banner_event_multiple_second_spr",
                                        "news_banner_event_multiple_third_spr",
                                        "news_banner_event_multiple_fourth_spr",
                                        "event_util_icons",
                                        "item_shop_set_icon",
                                        "event_jinei_team",
                                        "card_banner_second",
                                        "itemshop_banner",
                                        "ikusei_junbi_haikei",
                                        "card_banner_third",
                                        "oyairai_banner",
                                        "card_banner_fourth",
                                        "news_banner_event_spr_second",
                                        "campaign_list_1"};

}  // namespace

// Puts the name together from the player's background and the time of day: an image name "room"
// with a time string "_night" would give "room_night". The table of special backgrounds has the
// last word and gets that name along with the id.
std::string HomeBackgroundName() {
  const BackgroundId id = DataManager::main_info().background_id;
  const std::string own = DataManager::background_table().GetInfo(id).image_name + Util::GetBGTimeString();
  return DataManager::special_background_table().GetBackgroundSwitchName(id, own);
}

// Gives 48 names: 19 kept ones, 28 of the scene and the bubbles. The background is not among them,
// since it depends on the player and the hour; `LoadHomeSheets` takes it as an argument.
std::vector<std::string> HomeSheetNames() {
  std::vector<std::string> names(std::begin(kKeptSheets), std::end(kKeptSheets));
  names.insert(names.end(), std::begin(kSceneSheets), std::end(kSceneSheets));
  names.push_back(Util::chara_fukidashi_sheet);
  return names;
}

// The stages are written last to first, because each captures the one that follows it. They
// capture by value, since this function has long returned when they run.
void LoadHomeSheets(const std::string& background, Callback<> loaded) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // A scene that was left meanwhile loads no further.
  const Callback<> load_bubbles(resources, [resources, loaded] {
    // The step belongs to the resource manager and so runs even when the caller's owner is gone.
    // That is why it asks for that owner itself.
    if (loaded.OwnerLives())
      resources->GetSpriteFromSpriteAtlas(Util::chara_fukidashi_sheet, loaded, /*permanent=*/true);
  });
  const Callback<> load_scene_sheets(resources, [resources, background, loaded, load_bubbles] {
    std::vector<std::string> names(std::begin(kSceneSheets), std::end(kSceneSheets));
    names.push_back(background);
    // Asked anew in each stage, as the owner may go during any of the loads. The chain then simply
    // ends, and `loaded` is not called.
    if (loaded.OwnerLives()) resources->LoadSpritesbyList(names, load_bubbles);
  });
  // Starts the chain. This first load does not ask for the owner: what it brings stays for other
  // scenes, so it is of use even if the player leaves at once.
  resources->LoadSpritesbyList({std::begin(kKeptSheets), std::end(kKeptSheets)}, load_scene_sheets,
                               /*permanent=*/true);
}

}  // namespace velumen
