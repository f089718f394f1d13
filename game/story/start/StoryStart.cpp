/*
 * Takes a chosen story to the scene that plays it, and brings the player back to the lists or
 * home. What the next scene must know travels in shared records of `DataManager`, so these are
 * filled before `LoadScene`. Changed hearts are sent first, and the rest of such a step waits in
 * the callback. A mini conversation is the exception: it plays in an object made under the given
 * parent, and no scene is loaded.
 */
#include "game/story/start/StoryStart.h"

#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/talk/MiniConversationPresenter.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {

VoiceSelectMode StoredVoiceMode() {
  const int stored = Util::LoadInt(PPKeys::StoryVoiceData);
  // Any number other than 1 or 2, such as 0 or 7, gives Select, so an odd stored value never turns
  // into a mode that does not exist.
  return stored == 1 ? VoiceSelectMode::On : stored == 2 ? VoiceSelectMode::Off : VoiceSelectMode::Select;
}

void SetStoryBookmark(StoryType type, int id) {
  if (!StoryKind::Of(type).TakesBookmark()) return;
  // Type and id are written as a pair, because stories are looked up by both and the id alone
  // would not name one.
  Util::SaveInt(PPKeys::BookmarkStoryType, static_cast<int>(type));
  Util::SaveInt(PPKeys::BookmarkStoryID, id);
  Util::Save();
}

void AfterFavoritesSent(Callback<> then) {
  // Without changes `then` runs before this function returns, otherwise only after the reply;
  // callers must be ready for both.
  if (!DataManager::scenario_favorites_info().IsChangeFavorite()) return then();
  Post(ScenarioFavoritesAPI(), std::move(then));
}

bool IsInCampaign(StoryType type) {
  const std::optional<CampaignType> campaign = StoryKind::Of(type).Campaign();
  // A kind without a campaign gives an empty optional, and the test before the && keeps it from
  // being dereferenced.
  return campaign && DataManager::campaign_info().CheckCampaign(*campaign);
}

void CheckCampaignStory(StoryType type, int id, Callback<> readable, Callback<> campaign_ended) {
  if (!IsInCampaign(type)) return readable();
  // Both callbacks are copied into the lambda, since the answer may come after the parameters are
  // gone. One answer calls exactly one of them.
  Post(CheckScenarioReadApi(
      type, id, {SceneManager::Instance(), [=](bool ok) { ok ? readable() : campaign_ended(); }}));
}

void StoryStart::Go(bool is_voice) const {
  // Only once the hearts are through: a way back that was noted in vain would open that list next time.
  AfterFavoritesSent(
      {SceneManager::Instance(), [start = *this, is_voice] {
         // For "ArchiveShop" the home record stays untouched; the return scene travels in the
         // story record, as it does for every start.
         if (start.return_scene != "ArchiveShop")
           DataManager::homeScreenDisplayInfo().SetStoryScreenName(start.return_screen, start.id, false);
         DataManager::story_to_read() =
             StoryToReadInfo(start.type, start.id, start.script, is_voice, {}, start.return_scene);
         SceneManager::Instance()->LoadScene("Story");
       }});
}

void LeaveStoryLists(const std::string& scene) {
  DataManager::homeScreenDisplayInfo().SetStoryScreenName(StoryScreenName::StorySelect, 0, false);
  DataManager::homeScreenDisplayInfo().ResetScreenName();
  SceneManager::Instance()->LoadScene(scene);
}

void TellCampaignEnded(std::string text) {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  ShowOkNotice(std::move(text), {scenes, [scenes] {
                                   // The filter goes back to 0 when the notice is answered, before
                                   // home can build its lists again.
                                   Util::SaveInt(PPKeys::EventStoryPickUpFilter, 0);
                                   AfterFavoritesSent({scenes, [scenes] { scenes->LoadScene("Home"); }});
                                 }});
}

void PlayMiniConversationStory(int id, const Ref<Object>& parent, Callback<> played) {
  const StoryEntry talk = FindStory(StoryType::MiniConversation, id);
  // The presenter reads this record as soon as it is initialized, so it has to be filled first.
  DataManager::story_to_read() = StoryToReadInfo(talk.type, id, talk.script, /*is_voice=*/true);
  // No scene is loaded, so nothing would take the wish to open at the stories.
  DataManager::homeScreenDisplayInfo().ResetScreenName();
  const Ref<MiniConversationPresenter> player = Instantiate<MiniConversationPresenter>(parent);
  player->InjectDataPack({std::move(played)});
  player->Initialize();
}

}  // namespace velumen
