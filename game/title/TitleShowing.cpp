/*
 * Makes windows of the title available as showings, each a name with a function that puts the
 * window up on a stage. Those that need the title around them build the whole scene and open the
 * window from there; the others are made alone.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "game/core/preferences/Preferences.h"
#include "game/title/NewUserManager.h"
#include "game/title/TitleMenuManager.h"
#include "game/title/VersionErrorWindow.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// Placed beside the stage, under its parent, and not inside it.
Ref<Object> Title(Object& stage) { return Instantiate("TitleScene", stage.Parent()); }

void OpenTerms(Object& stage) {
  // Served before the scene is made, so that the title already gets these terms when it first
  // asks.
  Service<SampleGame>().Server().Serve(
      "game/title", R"({"status": 0, "service_term": {"id": 1, "html_name": "terms_of_service"}})");
  Title(stage)->FindBelow<NewUserManager>()->Open(/*isCreateUser=*/true);
}

// The later windows of a registration are among the pictures of `./play --walk FOLDER`.
const Showing menu("TitleMenu",
                   [](Object& stage) { Title(stage)->FindBelow<TitleMenuManager>()->OpenMenu(); });
const Showing terms("TitleTerms", OpenTerms);
const Showing testers("TestersPanel", [](Object& stage) {
  // Saved before the panel is made, so that an earlier setting does not hide it.
  Util::SaveInt(PPKeys::DEBUG_UI_HIDE, 0);
  Instantiate("TitleDebugController", &stage);
});
const Showing version("VersionErrorWindow",
                      [](Object& stage) { Instantiate<VersionErrorWindow>(&stage)->Init("1.1.0"); });

}  // namespace
}  // namespace velumen
