/*
 * Takes a chosen story through the voice question, the bookmark and the campaign check to its
 * start. Init builds the StoryStart that the later steps read, and either presents the window or,
 * with the voices settled, goes straight to MoveToStory.
 */
#include "game/storyselect/start/VoiceConfirmWindow.h"

#include "game/data/player/cards/LocalChoices.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/kinds/StoryKind.h"

namespace velumen {
namespace {

const Registered<VoiceConfirmWindow> registered;

}  // namespace

void VoiceConfirmWindow::Init(StoryType story_type, int story_num, std::string script_name, bool isFavorite,
                              Callback<bool> callback) {
  start = {story_type, story_num, std::move(script_name),
           isFavorite ? StoryScreenName::Favorite : StoryKind::Of(story_type).ReturnScreen()};
  own_start = std::move(callback);
  if (story_type == StoryType::Event && DataManager::homeScreenDisplayInfo().actual_screen_name == "Menu")
    start.return_scene = "ArchiveShop";
  if (story_type == StoryType::Love && SceneManager::Instance()->actualScene == "Cooking")
    start.return_scene = "Cooking";

  const VoiceSelectMode mode = StoredVoiceMode();
  if (mode == VoiceSelectMode::Select) return Present();
  MoveToStory(mode == VoiceSelectMode::On);
  // The window was not presented on this path, so its node is removed directly.
  Node().Destroy();
}

void VoiceConfirmWindow::MoveToStory(int with_voice) {
  // Set before the campaign check, so the bookmark names this story even if its campaign turns out
  // to be over.
  SetStoryBookmark(start.type, start.id);
  DataManager::local_choices().storyIsAuto = false;
  const Ref<SceneManager> scenes = SceneManager::Instance();
  // Holds copies, since Init may destroy this window before the server answers.
  const auto go = [start = start, own = own_start, voice = with_voice != 0] {
    // Without a callback whose owner still lives, the usual start runs.
    own.OwnerLives() ? own(voice) : start.Go(voice);
  };
  CheckCampaignStory(
      start.type, start.id, {scenes, go},
      {scenes,
       [] { TellCampaignEnded(Localized("HOME_GAME_STORY_VOICE_CONFIRM_SCENARIO_RELEASE_END_MESSAGE")); }});
}

void VoiceConfirmWindow::OnCloseButton() {
  if (start.return_scene != "Cooking") return Dismiss();
  DataManager::story_to_read().sceneName.clear();
  LeaveStoryLists("Cooking");
}

}  // namespace velumen
