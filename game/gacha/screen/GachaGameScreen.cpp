/*
 * Gathers the sprite sheets of the draws, loads them before anything is shown, and releases them
 * when the screen is left. Opening is a chain: the names go into gachaBannerName, the loader
 * fetches them, and its callback fades in and lets GachaScreenController choose the window.
 * Closing fades out first, then closes the windows and unloads by that same list, so the list must
 * stay unchanged in between.
 */
#include <algorithm>

#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/tables/shops/GachaTables.h"
#include "game/gacha/screen/GachaScreenController.h"
#include "game/home/HomeGameScreen.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

// Loaded on every opening, whichever draws are on offer; the banners named in the gacha table come
// on top of these.
constexpr const char* sprite_sheets[] = {"gacha_text_tw",
                                         "news_banner_event_spr_tw",
                                         "gacha_text",
                                         "gacha_step",
                                         "gacha_text_second",
                                         "gacha_text_multiple",
                                         "gacha_text_multiple_second",
                                         "gacha_text_multiple_third",
                                         "gacha_text_multiple_fourth",
                                         "gacha_text_third",
                                         "gacha_text_fourth",
                                         "news_banner_event_spr",
                                         "news_event_banner_spr",
                                         "news_banner_event_spr_second",
                                         "reward_lottery",
                                         "gacha_gradation"};

}  // namespace

/// The home screen "Gacha". It holds the pictures of the draws while it is open.
class GachaGameScreen : public HomeGameScreen {
 public:
  void OpenScreen(Callback<> shown) override {
    gachaBannerName.clear();
    AddBanners(DataManager::gacha_info().GetGachaIdList());
    AddBanners(DataManager::selective_gacha_info().GetSelectiveGachaIdList());
    gachaBannerName.insert(gachaBannerName.end(), std::begin(sprite_sheets), std::end(sprite_sheets));
    // Runs once the sheets are loaded, so that the windows made by GachaScInit find their
    // pictures.
    const auto open = [this, shown] {
      FadeIn(shown);
      Windows()->GachaScInit();
    };
    ResourceManager::Instance()->LoadSpritesbyList(gachaBannerName, {this, open});
  }

  void CloseScreen(Callback<> hidden) override {
    // Waits for the fade, so the player doesn't see windows vanish or lose their pictures. The
    // windows close before the sheets they draw from are unloaded.
    const auto tear_down = [this, hidden] {
      Windows()->CloseAllWin();
      // Hands the names over and leaves the member empty in one step.
      ResourceManager::Instance()->UnloadResource(std::exchange(gachaBannerName, {}));
      hidden();
    };
    FadeOut({this, tear_down});
  }

  void ResetScreen() override { Windows()->ResetScreen(); }

 private:
  Ref<GachaScreenController> Windows() const { return Node().Find<GachaScreenController>(); }

  void AddBanners(const std::vector<GachaId>& ids) {
    for (const GachaId id : ids) {
      for (const std::string& name : DataManager::gacha_table().GetInfo(id).banner_name) {
        // Draws may share a banner. Each name is taken once, and empty table entries are skipped.
        if (!name.empty() && !std::ranges::count(gachaBannerName, name)) gachaBannerName.push_back(name);
      }
    }
  }

  std::vector<std::string> gachaBannerName;
};

namespace {
const Registered<GachaGameScreen> registered;
}  // namespace

}  // namespace velumen
