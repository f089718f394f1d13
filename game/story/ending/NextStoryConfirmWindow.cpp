#include "game/story/ending/NextStoryConfirmWindow.h"

#include "engine/text/Label.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/ending/StorySeries.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<NextStoryConfirmWindow> registered;

constexpr Vec2 kSizeWithoutQuestion{626.1f, 425.9f};

bool MayHaveClosed(StoryType type) {
  const CampaignInfo& campaigns = DataManager::campaign_info();
  if (type == StoryType::MainStory) return campaigns.CheckCampaign(CampaignType::OpenMainStory);
  return (type == StoryType::Event || type == StoryType::LoginStory) &&
         campaigns.CheckCampaign(CampaignType::OpeenEventStory);
}

}  // namespace

void LeaveStoryLists(const std::string& scene) {
  DataManager::homeScreenDisplayInfo().SetStoryScreenName(StoryScreenName::StorySelect, 0, false);
  DataManager::homeScreenDisplayInfo().ResetScreenName();
  SceneManager::Instance()->LoadScene(scene);
}

NextStoryConfirmWindow::VoiceChoice NextStoryConfirmWindow::StoredChoice() {
  const VoiceChoice stored{Util::LoadInt(PPKeys::StoryVoiceData)};
  return stored == VoiceChoice::With || stored == VoiceChoice::Without ? stored : VoiceChoice::Ask;
}

void NextStoryConfirmWindow::Init(StoryType type, int id) {
  storyType = type;
  story_id = id;
  informationText->SetText(StoryOfferText(type, id));
  if (StoredChoice() == VoiceChoice::Ask) return Open();
  buttonObj->SetActive(false);
  attentionTrans->SetActive(false);
  autoButtonObj->SetActive(true);
  win->place.SetSize(kSizeWithoutQuestion);
  win->place.SetAnchored({0, 5});
  if (!StoryReader::IsAuto()) return Open();
  for (const Ref<Object>& piece : Node().Children()) piece->SetActive(false);
  Begin(StoredChoice());
}

void NextStoryConfirmWindow::Begin(VoiceChoice choice) {
  if (starting.IsOver()) starting = Start(CheckAndPlay(choice == VoiceChoice::With));
}

Routine NextStoryConfirmWindow::CheckAndPlay(bool with_voice) {
  const auto is_open = std::make_shared<bool>(true);
  if (MayHaveClosed(storyType) && !co_await Posted(CheckScenarioReadApi(
                                      storyType, story_id, {this, [is_open](bool ok) { *is_open = ok; }}))) {
    // One that was not to be seen is needed now, or there would be no way on.
    for (const Ref<Object>& piece : Node().Children()) piece->SetActive(true);
    co_return;
  }
  if (*is_open) {
    DataManager::story_to_read().is_voice = with_voice;
    SetStoryBookmark(storyType, story_id);
    co_return SceneManager::Instance()->LoadScene("Story");
  }
  co_await Called([](Callback<> closed) {
    ShowOkNotice(Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_EVENT_END_TEXT"), closed);
  });
  if (Util::LoadInt(PPKeys::EventStoryPickUpFilter) == 1) Util::SaveInt(PPKeys::EventStoryPickUpFilter, 0);
  LeaveStoryLists("Home");
}

void NextStoryConfirmWindow::OnCancelButton() {
  if (StoryReader::IsAuto()) return StoryReader::SetAuto(false);
  std::string& scene = DataManager::story_to_read().sceneName;
  if (scene == "Cooking" || scene == "RovoraDungeon") return LeaveStoryLists(std::exchange(scene, ""));
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace velumen
