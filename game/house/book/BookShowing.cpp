/*
 * Registers showings that open the book in the sample game and then tap their way to a certain
 * view. OpenBook marks first visits and the tutorial as done before it makes the scene, and lets
 * the engine run after the opening and after each tap so that the next one meets a settled book.
 */
#include <initializer_list>

#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

void OpenBook(Object& stage, std::initializer_list<const char*> taps) {
  Service<SampleGame>().SkipFirstVisits();
  TutorialUtil::EndKobetsuTutorial(KobetsuType::SageBook);
  DataManager::bg_time_check() = true;
  Instantiate("SageBookScene", stage.Parent());
  Engine::Get().Play(3.6, 0.1);
  for (const char* name : taps) {
    player::Tap(name);
    Engine::Get().Play(1.7, 0.1);
  }
}

const Showing book("SageBook", [](Object& stage) { OpenBook(stage, {}); });
const Showing second_page("SageBookSecondPage", [](Object& stage) { OpenBook(stage, {"arrow1"}); });
const Showing note("SageBookNote", [](Object& stage) {
  Service<SampleGame>().LogIn();
  // Served before the book opens. Notes 114 to 116 are on the second page of character 1, so
  // arrow1 is tapped before notePaper.
  Service<SampleGame>().Server().Serve("game/sageBookInfo", R"({"status": 0, "can_open_text_ids": [115],
      "opened_text_ids": [105, 107, 114, 116]})");
  OpenBook(stage, {"arrow1", "notePaper"});
});
const Showing north("SageBookNorth", [](Object& stage) { OpenBook(stage, {"kuniTab1"}); });
const Showing condition("SageBookCondition", [](Object& stage) { OpenBook(stage, {"lockedNote"}); });

}  // namespace

}  // namespace velumen
