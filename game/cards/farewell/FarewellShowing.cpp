/*
 * Registers four views of the farewell for the workbench: list, tutorial, question and result.
 * They share one set-up, which logs into the sample game, chooses six cards, opens the window and
 * then taps its way to the wanted state.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/farewell/PartnerWakareWindow.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

void PartWithSome(Object& stage, std::initializer_list<const char*> taps, bool first_visit = false) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  // Left due only for the tutorial's own view.
  if (!first_visit) TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare);
  IkuData().InitPartyWakare();
  // Chosen in the data before the window exists, so its first drawing already shows them.
  for (const int row_id : {1002, 1013, 1024, 1008, 1035, 1014}) IkuData().UpdateSelectWakareCard(row_id);
  const auto window = Instantiate<PartnerWakareWindow>(&stage);
  window->Init({});
  window->Open();
  for (const char* tap : taps) {
    // Gives each window half a second to settle before it is tapped.
    Engine::Get().Play(0.5);
    player::Tap(tap);
  }
}

const Showing list("CardFarewell", [](Object& stage) { PartWithSome(stage, {}); });
const Showing tutorial("CardFarewellTutorial", [](Object& stage) { PartWithSome(stage, {}, true); });
const Showing question("CardFarewellQuestion", [](Object& stage) { PartWithSome(stage, {"wakareButton"}); });
// The tick has to come before OK, which stays disabled while a rare card is unconfirmed.
const Showing result("CardFarewellResult",
                     [](Object& stage) { PartWithSome(stage, {"wakareButton", "rareCheck", "okButton"}); });

}  // namespace
}  // namespace velumen
