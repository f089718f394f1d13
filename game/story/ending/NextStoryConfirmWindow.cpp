/*
 * Offers the next story and starts it. Init either opens the window or, in auto mode with the
 * voices settled, goes straight to Begin, which the buttons use too. Begin runs CheckAndPlay,
 * which first asks whether a campaign story is still open, then loads the story or reports its end
 * and leaves.
 */
#include "game/story/ending/NextStoryConfirmWindow.h"

#include "engine/text/Label.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/kinds/StoryKind.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<NextStoryConfirmWindow> registered;

constexpr Vec2 kSizeWithoutQuestion{626.1f, 425.9f};

}  // namespace

void NextStoryConfirmWindow::Init(StoryType type, int id) {
  storyType = type;
  story_id = id;
  informationText->SetText(StoryKind::Of(type).OfferText(id));
  if (StoredVoiceMode() == VoiceSelectMode::Select) return Open();
  // The voice is settled, so the question goes, a single button takes its place and the window
  // shrinks.
  buttonObj->SetActive(false);
  attentionTrans->SetActive(false);
  autoButtonObj->SetActive(true);
  win->place.SetSize(kSizeWithoutQuestion);
  win->place.SetAnchored({0, 5});
  if (!StoryReader::IsAuto()) return Open();
  for (const Ref<Object>& piece : Node().Children()) piece->SetActive(false);
  Begin(StoredVoiceMode());
}

void NextStoryConfirmWindow::Begin(VoiceSelectMode mode) {
  // A second tap during the check does nothing. Once a failed check has ended, the button works
  // again.
  if (starting.IsOver()) starting = Start(CheckAndPlay(mode == VoiceSelectMode::On));
}

Routine NextStoryConfirmWindow::CheckAndPlay(bool with_voice) {
  // The callback holds its own share, so the flag stays valid even if the routine is gone when the
  // answer comes. It starts as true because stories without a check must pass.
  const auto is_open = std::make_shared<bool>(true);
  // A tower story is offered only if it is open for good.
  const bool may_have_closed = storyType != StoryType::Rovora && IsInCampaign(storyType);
  if (may_have_closed && !co_await Posted(CheckScenarioReadApi(
                             storyType, story_id, {this, [is_open](bool ok) { *is_open = ok; }}))) {
    // One that was not to be seen is needed now, or there would be no way on.
    for (const Ref<Object>& piece : Node().Children()) piece->SetActive(true);
    co_return;
  }
  if (*is_open) {
    // Voice and bookmark are written before the scene changes; StoryEnding has already put the
    // story's id and script into the record.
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
  // In auto mode the first cancel only ends that mode and leaves the window; the next one leads
  // away.
  if (StoryReader::IsAuto()) return StoryReader::SetAuto(false);
  std::string& scene = DataManager::story_to_read().sceneName;
  // The exchange hands over the old name and empties it in the record, since scene is a reference
  // to it.
  if (scene == "Cooking" || scene == "RovoraDungeon") return LeaveStoryLists(std::exchange(scene, ""));
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace velumen
