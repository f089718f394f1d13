/*
 * Brings the story lists into the home scene and takes them out again. Opening waits for button
 * sheets and backgrounds to load, then starts the fade and fills the lists. Closing takes leave of
 * the lists at once but clears them only after the fade, because they can be seen until then.
 * Apart from that, it puts the marks of running campaigns on the story button when the screen is
 * set up.
 */
#include "engine/draw/Fades.h"
#include "engine/time/Called.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/stories/ScenarioSelectBackgroundTable.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/resources/content/ResourceManager.h"
#include "game/storyselect/StorySelectScreenController.h"

namespace velumen {

/// How the story lists come and go in the home scene, and what they tell on its lower bar.
class StoryGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override {
    const Ref<HomeScreenButton> button = Bars()->Button(BarButton::Story);
    CheckStoryCampaign(button->Node());
    DataManager::scenario_select_info().SetBikkuriObject(button->bikkuri);
  }

  void OpenScreen(Callback<> shown) override { Start(Open(std::move(shown))); }

  void CloseScreen(Callback<> hidden) override {
    storySelectScreen->Leave();
    // The home background is back before the fade starts, so it is there as the lists disappear.
    HomeSceneController::Instance()->SetBGActive(true);
    FadeOut({this, [this, hidden] {
               storySelectScreen->Clear();
               Bars()->SetActiveUpUI(true);
               // After `Clear`, since the lists may use these sheets until then. The backgrounds
               // are not among them; `StoryBackground` unloads those that it shows.
               ResourceManager::Instance()->UnloadResource(SpriteSheets());
               hidden();
             }});
  }

  void ResetScreen() override { storySelectScreen->Close(); }

 private:
  static Ref<HomeBars> Bars() { return HomeSceneController::Instance()->bars; }
  static std::vector<std::string> SpriteSheets() {
    return {"story_select_4koma", "story_select_card",         "story_select_event",
            "story_select_epi",   "story_select_4koma_second", "story_select_card_second"};
  }

  Task Open(Callback<> shown) {
    // While the tutorial for stories is due, the display record is reset before `Init`, so no
    // remembered place gets in its way.
    if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Story))
      DataManager::homeScreenDisplayInfo().ResetInfo();
    std::vector<std::string> names = SpriteSheets();
    for (std::string& name : DataManager::scenario_select_bg_table().GetBGNames(ScenarioType::all, 0))
      names.push_back(std::move(name));
    // The lambda may refer to `names`, because the task keeps it alive while it waits here.
    co_await Called(
        [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList(names, loaded); });
    Bars()->SetActiveUpUI(false);  // the header takes its place
    // The fade is not awaited: `shown` goes along with it, and the lists are filled right after it
    // starts.
    FadeIn(std::move(shown));
    storySelectScreen->Init();
  }

  /// The marks of the running campaigns take turns on the button.
  void CheckStoryCampaign(Object& button) {
    const CampaignInfo& campaigns = DataManager::campaign_info();
    if (!campaigns.IsStoryCampaignOpen()) return;
    std::vector<Ref<CanvasGroup>> icons;
    // The running campaign is not enough for this mark; it must also have unlocked at least one
    // story.
    if (campaigns.CheckCampaign(CampaignType::OpenMainStory) &&
        !DataManager::scenario_select_info().main_campaign_unlocked_ids.empty())
      icons.push_back(mainCampaignIcon.Make<CanvasGroup>(&button));
    if (campaigns.CheckCampaign(CampaignType::OpeenEventStory))
      icons.push_back(eventCampaignIcon.Make<CanvasGroup>(&button));
    // Without this, a sequence with no steps would be set to loop.
    if (icons.empty()) return;
    const Sequence turns(this);
    // Each mark takes 0.7 + 1 + 0.7 + 1 = 3.4 seconds, so two of them come round every 6.8. A
    // single one fades in and out by itself.
    for (const Ref<CanvasGroup>& icon : icons)
      turns.Append(FadeTo(icon, 1, 0.7f)).Wait(1).Append(FadeTo(icon, 0, 0.7f)).Wait(1);
    turns.Looping(-1);
  }

  Link<StorySelectScreenController> storySelectScreen{this, "storySelectScreen"};
  TemplateLink mainCampaignIcon{this, "mainCampaignIcon"}, eventCampaignIcon{this, "eventCampaignIcon"};
};

const Registered<StoryGameScreen> registered;

}  // namespace velumen
