/*
 * Sets up four screens of the investigation place for the workbench: the map, the picked party,
 * the cut-in at departure and the inspection. They build on one another, so a change to OpenMap
 * changes all of them.
 */
#include "engine/templates/Showing.h"
#include "game/data/tables/Search.h"
#include "game/training/places/chousa/ChousaDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// With one investigation under way, and all other countries but one discovered.
void OpenMap(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Chousa, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<ChousaDataManager&>(any);
    // The central country must be among the candidates, because PickParty opens country0 and needs
    // one for which partners can still be picked.
    LearnUntil(run, [&] { return run.Candidates().size() >= 3 && run.Candidate(KuniType::central); });
    const auto is_abroad = [](const ChousakouhoInfo& candidate) {
      return candidate.kuni != KuniType::central;
    };
    // The trip goes abroad so that the central country stays a candidate. Partner4 is then away,
    // and PickParty leaves that partner alone.
    run.Depart({FindWhere(run.Candidates(), is_abroad)->kuni, PartnerType::Partner4});
  });
  TapInTurn({"specialSlot"});
}

void PickParty(Object& stage) {
  OpenMap(stage);
  // The order of taps matters: chousaPartner1 comes first and so leads, and the other two follow.
  TapInTurn({"country0", "chousaPartner1", "chousaPartner0", "chousaPartner2"});
}

const Showing map("PlaceChousa", OpenMap);
const Showing party("PlaceChousaDetail", PickParty);

const Showing departure("PlaceChousaCutIn", [](Object& stage) {
  PickParty(stage);
  TapInTurn({"placeMainButton"});
});

const Showing inspection("PlaceChousaShisatsu", [](Object& stage) {
  OpenMap(stage);
  TapInTurn({"placeMainButton"});
});

}  // namespace
}  // namespace velumen::Ikusei
