/*
 * Teaches the automatic visitor to get past stories on his way home, and walks through a login
 * that opens with the story of the day.
 */
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// On his way home a player skips the stories that he meets.
const Visit::Guide guide([](Visit& visit) {
  // Outside the story scene it gives false without tapping.
  return Visit::IsIn("Story") && visit.TapAny({"rewardOkButton", "lantern1", "menu_button", "reader"});
});

const Stretch registered({.name = "login-story"}, [](Visit& visit) {
  // Set before the restart, so that the login falls on this day.
  visit.Server().SetNow(DateTime(2027, 4, 3, 12));
  visit.Restart();
  visit.Tap("startButton");
  visit.WaitFor("VoicePlayButton");
  visit.Pause(2);
  visit.See("line");
  visit.Expect(DataManager::story_to_read().script_name == "scenario_login_1013",
               "it is the story of the day");
  visit.GoOnToHome();
  visit.Expect(visit.Server().Requests("game/scenarioRead").empty(), "a story at a login is not reported");
});

}  // namespace
}  // namespace velumen
