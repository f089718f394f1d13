/*
 * Opens and closes the home screen for the current event. Opening sets the background, creates the
 * content from one of two templates under contentParent, and starts the fade before the content is
 * initialised. Closing goes the other way round: the fade comes first, and the content destroys
 * itself through ResetScreen only when it is over.
 */
#include "engine/draw/Image.h"
#include "engine/templates/Link.h"
#include "engine/templates/Registered.h"
#include "game/data/player/events/EventInfo.h"
#include "game/event/screen/EventScreenContent.h"
#include "game/home/HomeGameScreen.h"
#include "game/home/HomeSceneController.h"

namespace velumen {

void EventScreenContent::ResetScreen() { Node().Destroy(); }

/// The home screen "Event": the entrance to the current event.
class EventGameScreen : public HomeGameScreen {
 public:
  void OpenScreen(Callback<> shown) override {
    bgImage->SetSprite(HomeSceneController::Instance()->HomeBGSprite());
    bgImage->SetNativeSize();
    Node().SetActive(true);
    const bool is_tower = DataManager::event_info_list().GetEventType() == EventType::RovoraEvent;
    content =
        Instantiate<EventScreenContent>(is_tower ? "RovoraEventManager" : "EventController", contentParent);
    FadeIn(std::move(shown));
    content->Initialize();
  }

  void CloseScreen(Callback<> hidden) override {
    FadeOut({this, [this, hidden] {
               // The content may already be gone by the time the fade ends; hidden is called in
               // either case.
               if (content) content->ResetScreen();
               hidden();
             }});
  }

 private:
  Link<Image> bgImage{this, "bgImage"};
  Link<Object> contentParent{this, "contentParent"};
  Ref<EventScreenContent> content;
};

namespace {
const Registered<EventGameScreen> registered;
}  // namespace

}  // namespace velumen
