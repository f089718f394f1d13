/*
 * Puts the card picker on a stage in several of its modes, with the sample game's cards. The
 * scenes share one helper that clears away what would cover the picker on a first visit.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/cards/picker/PartnerKyaraViewWindow.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/ui/filters/FilterDraft.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

Ref<PartnerKyaraViewWindow> MakePicker(Object& stage) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  // This tutorial has a flag of its own, which is ended here so that the farewell scene shows the
  // picker itself.
  TutorialUtil::EndKobetsuTutorial(KobetsuType::CardWakare);
  return Instantiate<PartnerKyaraViewWindow>(&stage);
}

const Showing party("CardPickerParty",
                    [](Object& stage) { MakePicker(stage)->InitParty({}, {1011, 1010, 1019}, 1019, true); });
const Showing farewell("CardPickerFarewell", [](Object& stage) { MakePicker(stage)->InitWakareWin({}); });
const Showing growth("CardPickerGrowth", [](Object& stage) { MakePicker(stage)->InitKyoykaWin(1019, {}); });

const Showing costumes("CardPickerCostumes", [](Object& stage) {
  MakePicker(stage)->InitKisekaeWin(CharaId::isetin, {}, {}, {}, {ShiboriType::rarithy}, {SortType::rearity});
  // The costume page is the second tab, and the window gets half a second to open before the tap.
  Engine::Get().Play(0.5);
  player::Tap("dressTab1");
});

}  // namespace
}  // namespace velumen
