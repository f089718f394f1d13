/*
 * Sets up views of the library and its filter windows on a stage, each under a name of its own.
 * Every view first logs in to the sample game, since the windows read the player's data. Some then
 * tap their way to a state that is not the opening one.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/home/Features.h"
#include "game/home/library/LibraryShiboriWin.h"
#include "game/home/library/ZukanShiboriWin.h"
#include "game/resources/content/ResourceManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// Half a second passes before the tap, so that what the step before opened is there to be touched.
void TapOnceOpen(std::string_view button) {
  Engine::Get().Play(0.5);
  player::Tap(button);
}

// The window opens from the loader's callback, once the two sprite lists are there for its cells.
void OpenLibrary(Object& stage) {
  Service<SampleGame>().LogIn();
  ResourceManager::Instance()->LoadSpritesbyList(
      {"card_icon", "kakusei_chara_icon"}, {&stage, [&stage] { OpenHomeWindow("LibraryWindow", &stage); }});
}

void OpenPickerFilter(Object& stage, int tab) {
  Service<SampleGame>().LogIn();
  Instantiate<LibraryShiboriWin>(&stage)->Init({}, tab, std::nullopt, std::nullopt, /*isOtherChara=*/true);
}

const Showing cards("LibraryWindow", OpenLibrary);

const Showing minis("LibraryOfMinis", [](Object& stage) {
  OpenLibrary(stage);
  TapOnceOpen("albumTab1");
});

const Showing album_filter("ZukanShiboriWin", [](Object& stage) {
  Service<SampleGame>().LogIn();
  Instantiate<ZukanShiboriWin>(&stage)->Init({}, FilterWindow::kFilterTab, ZukanType::Ikusei);
});

const Showing sorts("LibraryShiboriWin",
                    [](Object& stage) { OpenPickerFilter(stage, FilterWindow::kSortTab); });

// Opens the character panel, then picks one character and one whole country, so that both kinds of
// choice show.
const Showing characters("FilterCharacters", [](Object& stage) {
  OpenPickerFilter(stage, FilterWindow::kFilterTab);
  for (const char* button : {"kyaraButton", "kyara3", "wholeKuni1"}) TapOnceOpen(button);
});

}  // namespace
}  // namespace velumen
