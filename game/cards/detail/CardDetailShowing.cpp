/*
 * Registers sample scenes of the card detail window, each reached by logging in to the sample
 * game, opening the home card and tapping through to the wanted page.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

void OpenHomeCard(std::initializer_list<const char*> taps) {
  Service<SampleGame>().LogIn();
  const int row_id = DataManager::user_training_data().home_card_id;
  // Saved before the window opens, so that growth steps above level 15 which the card has reached
  // count as unseen.
  DataManager::my_card_last_check_level().Save(row_id, 15);
  DataManager::ShowCardShosai({.row_id = row_id, .show_story = true});
  for (const char* tap : taps) {
    // Time passes before each tap, so that what the previous step opened can appear.
    Engine::Get().Play(0.5);
    player::Tap(tap);
  }
}

const Showing status("CardDetail", [](Object&) { OpenHomeCard({}); });
const Showing profile("CardDetailProfile", [](Object&) { OpenHomeCard({"tab1"}); });
const Showing skills("CardDetailSkills", [](Object&) { OpenHomeCard({"tab2"}); });
const Showing stories("CardDetailStories", [](Object&) { OpenHomeCard({"tab3"}); });
const Showing viewer("CardViewer", [](Object&) { OpenHomeCard({"pictureButton"}); });
// The second tap is meant for the growth window, whose tab 2 holds the skill steps.
const Showing steps("CardGrowthSteps", [](Object&) { OpenHomeCard({"growthButton", "tab2"}); });

}  // namespace
}  // namespace velumen
