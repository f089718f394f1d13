/*
 * Shows why a story is locked or a list is empty and leads to where stories are earned, and shows
 * comics in a window. The first two share `StorySource`: `Init` keeps it and picks the button's
 * label by its scene, and the button later calls `Go`. The comic window reports a first reading to
 * the server before it closes.
 */
#include "game/storyselect/characters/CharaStoryWindows.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"

namespace velumen {
namespace {

const Registered<CharaStoryConfirmWindow, NoStoryController, MangaWindowController> registered;

}  // namespace

// `kuni` and `spot` matter for training only; the other two scenes ignore them.
void StorySource::Go() const {
  switch (scene) {
    case GoSceneType::Ikusei:
      return LeadTo::Training(kuni, spot);
    case GoSceneType::Party:
      return LeadTo::Party();
    case GoSceneType::Love:
      return LeadTo::Kitchen();
  }
}

void CharaStoryConfirmWindow::Init(std::string message, StorySource source) {
  // Indexed by the number of the scene, so the order must match `GoSceneType`: Love is 2 and takes
  // the cooking label.
  constexpr const char* kButtons[] = {"HOME_GAME_STORY_CHARA_STORY_CONFIRM_GO_GROW",
                                      "HOME_GAME_STORY_CHARA_STORY_CONFIRM_GO_PARTY",
                                      "HOME_GAME_STORY_CHARA_STORY_CONFIRM_GO_COOK"};
  place = source;
  bodyText->SetText(std::move(message));
  goButtonText->SetText(Localized(kButtons[ToInt(place.scene)]));
  Present();
}

void CharaStoryConfirmWindow::OnGoButton() {
  Dismiss();
  place.Go();
}

void NoStoryController::Init(std::string text, StorySource source) {
  constexpr const char* kButtons[] = {"HOME_GAME_STORY_NO_STORY_GO_IKUSEI",
                                      "HOME_GAME_STORY_NO_STORY_GO_PARTY",
                                      "HOME_GAME_STORY_NO_STORY_GO_COOKING"};
  place = source;
  bodyText->SetText(std::move(text));
  buttonText->SetText(Localized(kButtons[ToInt(place.scene)]));
}

void NoStoryController::OnButton() {
  // The first training run begins at home, where its tutorial waits.
  if (place.scene != StorySource::GoSceneType::Ikusei ||
      !TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei))
    return place.Go();
  // Reached only for training while its tutorial is still due.
  LeadTo::MainScreen();
}

void MangaWindowController::Init(MissionCharaId id, std::string title, Callback<> first_read) {
  missionCharaId = id;
  closeCallback = std::move(first_read);
  titleText->SetText(std::move(title));
  ShowPicture(mangaImage, Util::manga_illust + std::to_string(ToInt(id)), PictureSize::Native);
  Present();
}

void MangaWindowController::OnClose() {
  // A comic already read closes at once, without a report and without running `closeCallback`.
  if (DataManager::scenario_select_info().MangaStoryIsRead(missionCharaId)) return Dismiss();
  // The window stays until the report is answered, so `closeCallback` finds the reading recorded.
  Post(ScenarioReadApi(StoryType::Manga, ToInt(missionCharaId)), {this, [this] {
                                                                    // Sent before the window is dismissed, but its
                                                                    // answer is not waited for.
                                                                    Post(PresentApi());
                                                                    Dismiss(closeCallback);
                                                                  }});
}

}  // namespace velumen
