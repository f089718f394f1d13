/*
 * Registers named showings, each of which puts one window of the display settings, or the whole
 * home scene, on a given stage. Those for the settings share a helper that stores the wanted tab
 * and sets the card filter's view before it asks for the icons, because the window reads the
 * stored tab when it opens. The two for special illustrations also change the card status in the
 * training record first.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/display/ChoiceList.h"
#include "game/home/display/DescriptionWindow.h"
#include "game/home/display/HomePartnerSelectWin.h"
#include "game/resources/content/ResourceManager.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

using enum HomePartnerSelectWin::TabType;

void OpenAt(Object& stage, HomePartnerSelectWin::TabType tab) {
  Util::SaveInt(PPKeys::HomeSettingTab, ToInt(tab));
  DataManager::library_shibori_info().SetView(LibraryViewMode::home);
  const auto open = [&stage] { Instantiate<HomePartnerSelectWin>(&stage)->Init({}); };
  // The window is made only from the load's callback, so its icons are there when it appears.
  ResourceManager::Instance()->LoadSpritesbyList({"card_icon", "item_icon_spr"}, {&stage, open});
}

const Showing cards("DisplayCards", [](Object& stage) { OpenAt(stage, Character); });
const Showing backgrounds("DisplayBackgrounds", [](Object& stage) { OpenAt(stage, Background); });
const Showing music("DisplayMusic", [](Object& stage) { OpenAt(stage, BGM); });

const Showing paintings("DisplayPaintings", [](Object& stage) {
  // A stored 1 keeps SpecialIllustAlertWindow::OpenIfWanted from laying its notice over the
  // window.
  Util::SaveInt(PPKeys::OpenSpecialIllustAlertWindow, 1);
  DataManager::user_training_data().home_card_status = HomeCardStatus::SpecialIllust;
  OpenAt(stage, Character);
});

/// The whole scene, with a picture in place of the model.
const Showing painting_at_home("HomePainting", [](Object& stage) {
  Service<SampleGame>().SkipFirstVisits();
  DataManager::user_training_data().home_card_status = HomeCardStatus::SpecialIllust;
  Post(TrainingPartyUpdateApi(), {&stage, [&stage] { Instantiate("HomeScene", stage.Parent()); }});
});

const Showing description("DescriptionWindow", [](Object& stage) {
  const Choice lake{3, "冰角湖", "home_bg_icon_3", "湖面會記住誰走過。"};
  // The choice is captured by value, since the callback may run after this function has returned.
  const auto open = [&stage, lake] { Instantiate<DescriptionWindow>(&stage)->OpenWindow(lake); };
  ResourceManager::Instance()->LoadSpritesbyList({lake.icon}, {&stage, open});
});

}  // namespace
}  // namespace velumen
