/*
 * Registers named scenes that put the windows around the card list on a stage, each filled from
 * the sample game. A scene logs in before it makes its window, because the windows read the
 * player's data as they are set up. The filter scenes share one helper and differ only in the taps
 * that lead to the part they show.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/CardExpandWin.h"
#include "game/cards/list/PartnerIchiranWindow.h"
#include "game/cards/list/PartnerKyaraChangeCheckWin.h"
#include "game/cards/list/PartnerShiboriWin.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// Half a second is played before each step, so that what the step before it opened can settle. The
// word "down" names no object: it stands for a drag that scrolls the window to its lower sections.
// Nothing is played after the last step.
void OpenFilter(Object& stage, std::initializer_list<const char*> taps) {
  Service<SampleGame>().LogIn();
  IkuData().InitPartyIchiran();
  Instantiate<PartnerShiboriWin>(&stage)->Init({}, FilterWindow::kFilterTab);
  for (const std::string_view tap : taps) {
    Engine::Get().Play(0.5);
    tap == "down" ? player::Drag({0, -200}, {0, 500}, 0.3, 0.2) : player::Tap(tap);
  }
}

const Showing list("CardList", [](Object& stage) {
  Service<SampleGame>().LogIn();
  IkuData().InitPartyIchiran();
  const auto window = Instantiate<PartnerIchiranWindow>(&stage);
  window->Init({});
  window->Open();
});

const Showing filter("CardFilter", [](Object& stage) { OpenFilter(stage, {"rarity3", "attribute1"}); });
const Showing further("CardFilterFurther", [](Object& stage) { OpenFilter(stage, {"down", "traitColor1"}); });
const Showing sorts("CardSorts", [](Object& stage) { OpenFilter(stage, {"tab1", "bonus2"}); });
const Showing skills("CardFilterSkills",
                     [](Object& stage) { OpenFilter(stage, {"down", "skillButton", "skill3"}); });
const Showing traits("CardFilterTraits", [](Object& stage) { OpenFilter(stage, {"down", "singleTraits1"}); });

const Showing room("CardExpandWin", [](Object& stage) {
  Service<SampleGame>().LogIn();
  Instantiate<CardExpandWin>(&stage)->InitCardExpand({});
});

const Showing change("CardChangeCheck", [](Object& stage) {
  Service<SampleGame>().LogIn();
  // Row 1010 is the card in place and 1019 the one to replace it; the empty callback leaves OK
  // without a receiver.
  Instantiate<PartnerKyaraChangeCheckWin>(&stage)->Init({}, 1010, 1019);
});

}  // namespace
}  // namespace velumen
