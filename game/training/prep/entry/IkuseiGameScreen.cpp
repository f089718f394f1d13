/*
 * Opens and closes home's screen for entering a training run. OpenScreen makes sure that a main
 * card is chosen, loads the pictures and then fades in and starts the controller. CloseScreen
 * forgets the linked spot, fades out and only then releases what was loaded. Home hands in a
 * callback for each direction, and every path has to call it or pass it on.
 */
#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/home/HomeGameScreen.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/prep/entry/IkuseiScreenController.h"
#include "game/training/prep/spots/Spots.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen {

/// Home's screen "Ikusei": the way into a training run.
class IkuseiGameScreen : public HomeGameScreen {
 public:
  void OpenScreen(Callback<> shown) override {
    const UserTrainingData& training = DataManager::user_training_data();
    // Only a player without an open run and without a main card is sent to choose one. This way
    // also skips the notice of a new rank below.
    if (!training.IsIkusei() && training.scenario_card_row_id == Util::party_null_card)
      return ChooseFirstCard(std::move(shown));
    Load(std::move(shown));
    if (TutorialUtil::TutorialEnd())
      HomeSceneController::Instance()->Start(PopupManager::Instance()->ShowRankUpNotification());
  }

  void CloseScreen(Callback<> hidden) override {
    // A spot that a link has chosen counts for this visit, also if the player turns back before the map.
    HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
    record.iku_next_kuni = KuniType::none;
    record.iku_next_resin = ResinId::none;
    // Closing and unloading wait for the end of the fade, so the pictures stay while they can
    // still be seen. Home is told last.
    FadeOut({this, [this, hidden] {
               Controller()->Close();
               ResourceManager::Instance()->UnloadResource(GetSpriteNames());
               hidden();
             }});
  }

 private:
  Ref<IkuseiScreenController> Controller() const { return Node().Find<IkuseiScreenController>(); }

  static std::vector<std::string> GetSpriteNames() {
    std::vector<std::string> names{Util::ikusei_junbi_e_spot};
    for (const Spots::Spot& spot : DataManager::resin_table().GetAllResinData()) {
      // Left out are spots without a background, spots that are not open, and the background that
      // home itself shows, so that unloading here does not take it away from home.
      const bool is_wanted = !spot.bg_name.empty() && Spots::IsOpen(spot) &&
                             spot.bg_name != HomeSceneController::Instance()->HomeBGName();
      // Several spots may share a background, and each name is wanted once.
      if (is_wanted && std::ranges::count(names, spot.bg_name) == 0) names.push_back(spot.bg_name);
    }
    return names;
  }

  void ChooseFirstCard(Callback<> shown) {
    // Fresh data must exist before the calls below, as IkuData() refers to it.
    PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
    IkuData().InitTrainingPartyEditView();
    const int row = IkuData().GetFillEmptyScenarioCardRowId();
    // If no card can be found, the row stays the null card and nothing is set.
    if (row != Util::party_null_card) IkuData().SetScenarioCard(row, false);
    // Home waits for `shown` before it switches again, also to leave.
    const Callback<> refused{this, [shown] {
                               shown();
                               HomeSceneController::Instance()->ChangeScreen("Home");
                             }};
    // A false result means that no request was sent and neither callback will come, so the screen
    // is loaded directly. Otherwise it loads once the server has accepted the party.
    if (!IkuData().CallPartyUpdateApi({this, [this, shown] { Load(shown); }}, refused)) Load(shown);
  }

  void Load(Callback<> shown) {
    // The controller starts only after the pictures have arrived, so it can use them from the
    // beginning.
    ResourceManager::Instance()->LoadSpritesbyList(GetSpriteNames(), {this, [this, shown] {
                                                                        FadeIn(shown);
                                                                        Controller()->IkuseiScInit();
                                                                      }});
  }
};

namespace {

const Registered<IkuseiGameScreen> registered;

}  // namespace
}  // namespace velumen
