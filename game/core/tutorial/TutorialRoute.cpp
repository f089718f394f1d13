/*
 * Picks the scene that belongs to the player's tutorial step and prepares what that scene will
 * read. `LoadNextTutorial` is the entry: it sends a finished player on to offers, a waiting draw
 * or home, and others to a story, a dialog, the movie or a home screen. Stories pass through
 * `GoToTutorialStory`, which records the story and loads sprites, and then `GoToStoryScene`, which
 * makes sure of the data. The choice of voices travels between the stories in a preference.
 */
#include "game/core/tutorial/TutorialRoute.h"

#include "game/core/endpoints/HomeApi.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::TutorialUtil {
namespace {

void Load(std::string scene) { SceneManager::Instance()->LoadScene(std::move(scene)); }

void GoToOpeningStory(int number) {
  GoToTutorialStory("scenario_main_1-" + std::to_string(number), number, GetStoryIsVoice());
}

// The first thing due wins: the title, then the anniversary scene, then an undecided draw, then
// home. Those that lose are not cleared here, so they can still have their turn at a later call.
void GoOnAfterTheTutorial() {
  // The opening stories are over, so the choice isn't needed; without the key `GetStoryIsVoice`
  // answers true again.
  Util::Delete(PPKeys::TUTORIAL_STORY_VOICE);
  const LoginOffers& offers = DataManager::login_offers();
  if (offers.IsDueAtTitle() || offers.april_game_waits) return Load("Title");
  if (offers.IsOwnSceneDue()) return Load("AnniversaryLogbo");
  GoHomeFromLogin();
}

void GoHome(int step) {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  // With the home scene already on, an event switches its screen. The scene isn't loaded again and
  // the display info stays as it is.
  if (step == flag_ikusei_spot && scenes->actualScene == "Home")
    return scenes->OnHomeScreenWanted.Fire("Ikusei");
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // Clears the screen of an earlier visit first, as steps such as `flag_ikusei` set none of their
  // own.
  home.ResetInfo();
  if (step == flag_gacha || step == flag_gacha_result) home.SetScreenGacha(GachaId{tutorial_gacha});
  if (step == flag_ikusei_spot) home.SetScreenIkuseiScreen(KuniType::none, ResinId::none);
  Load("Home");
}

}  // namespace

void LoadNextTutorial() {
  if (TutorialEnd()) return GoOnAfterTheTutorial();
  switch (const int step = TutorialValue()) {
    case flag_story1:
      return TutorialStartStoryWin();
    case flag_download:
      return ErrorManager::Instance()->OpenDownloadWin();
    case flag_story2:
      return GoToOpeningStory(2);
    case flag_story3:
      return GoToOpeningStory(3);
    case flag_movie:
      return Load("Movie");
    default:
      // Takes the steps without a case above: both draw steps, both home steps, `flag_ikusei_spot`
      // and `flag_ikusei`.
      return GoHome(step);
  }
}

void GoHomeFromLogin() {
  SelectGachaInfo& draw = DataManager::select_gacha_info();
  if (!draw.isSelectGacha) return Load("Home");
  // Set before the scene loads, to tell the draw that it was entered from the title's side.
  draw.scene = SelectGachaInfo::Scene::Title;
  Load("GachaAnimation");
}

bool IsPreparingFirstRun() { return TutorialValue() == flag_ikusei_spot; }

void TutorialStartStoryWin() {
  // Builds the action of one button: the choice is stored first, because `GoToOpeningStory` reads
  // it back. Button 1 starts without voices, button 2 with them.
  const auto begin = [](bool with_voice) {
    return Callback<>(SceneManager::Instance(), [with_voice] {
      SetStoryIsVoice(with_voice);
      GoToOpeningStory(1);
    });
  };
  ErrorManager::Instance()->InstanceWindow(
      {.func1 = begin(false),
       .func2 = begin(true),
       .Button1Text = Localized("MANAGER_TUTORIAL_UTIL_FORCE_START_STORY_BUTTON_1"),
       .Button2Text = Localized("MANAGER_TUTORIAL_UTIL_FORCE_START_STORY_BUTTON_2"),
       .Button1Color = WinButtonColor::blue,
       .Button2Color = WinButtonColor::pink,
       .WinTitleColor = WinTitleBackColor::blue,
       .wintext = Localized("MANAGER_TUTORIAL_UTIL_FORCE_START_STORY_TEXT"),
       .titleText = Localized("MANAGER_TUTORIAL_UTIL_FORCE_START_STORY_TITLE")});
}

// The story and its bookmark are set before the sprites are requested, since the callback goes
// straight on to the story scene.
void GoToTutorialStory(const std::string& script_name, int storyNum, bool is_voice) {
  DataManager::story_to_read() = StoryToReadInfo(StoryType::MainStory, storyNum, script_name, is_voice);
  Util::SaveInt(PPKeys::BookmarkStoryType, static_cast<int>(StoryType::MainStory));
  Util::SaveInt(PPKeys::BookmarkStoryID, storyNum);
  Util::Save();
  ResourceManager::Instance()->LoadSpritesbyList({"item_icon_spr"},
                                                 {SceneManager::Instance(), GoToStoryScene},
                                                 /*permanent=*/true);
}

void GoToStoryScene() {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  const Callback<> load(scenes, [] { Load("Story"); });
  MasterData& tables = Service<MasterData>();
  if (tables.end_loadMasterData) return load();
  // The order is tables, home request, scene. If the tables are already there, the home request is
  // skipped as well. A failed home request goes to the error manager's handler and not to the
  // story.
  tables.LoadMasterData(
      {scenes, [load] { Post(HomeApi(), load, ErrorManager::Instance()->OrBackToTitle()); }});
}

// Without a stored choice the voices are on.
bool GetStoryIsVoice() { return Util::LoadInt(PPKeys::TUTORIAL_STORY_VOICE, 1) == 1; }

void SetStoryIsVoice(bool on) { Util::SaveInt(PPKeys::TUTORIAL_STORY_VOICE, on); }

}  // namespace velumen::TutorialUtil
