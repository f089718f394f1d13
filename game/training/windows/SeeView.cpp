/*
 * Fills and drives a window with two pages about one mission character. Open keeps a copy of the
 * parameters, fills the first page from the mission tables and shows it; the diagram on the second
 * page is drawn from that copy when ShowStatus first switches the page on. Both tabs end in
 * ShowPage, so the pages exclude each other. Initialize has to come first, as it delivers the
 * texture and the callbacks.
 */
#include "game/training/windows/SeeView.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/KuniType.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/training/results/diagrams/ParamDiagram.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen::Ikusei {
namespace {

const Registered<SeeView> registered;

}  // namespace

void SeeView::Initialize(std::shared_ptr<Texture> miniCharaTexture, Handlers given) {
  handlers = std::move(given);
  miniCharaImage->SetTexture(std::move(miniCharaTexture));
}

void SeeView::Open(MissionCharaId id, const ParamValue& current) {
  constexpr const char* kCountries[] = {"night", "central", "north", "east", "west", "south"};
  const MissionCharacterTable::Info& mini = DataManager::mission_character_table().GetInfo(id);
  // The country is also the index into kCountries, so the names must keep the order of KuniType. A
  // value outside central to south takes entry 0, "night".
  const bool has_country = mini.kuni >= KuniType::central && mini.kuni <= KuniType::south;
  param = current;
  is_open = true;
  magicCircle->SetColor(StyleColor(kCountries[has_country ? ToInt(mini.kuni) : 0]));
  charaName->SetText(mini.name);
  description->SetText(DataManager::mission_character_terms_table().GetInfo(id).description);
  rarityStar->SetSprite(Util::Named("card_stars_", mini.rarity));
  HideUnlessAwakened(id, *miniCharaImage, *questionText);
  ShowCandidate();
  window->Open();
}

void SeeView::Close() {
  // The flag is cleared before anything else, so a second Close during the closing returns here
  // and the handlers are called once for each Open.
  if (!std::exchange(is_open, false)) return;
  shelf->HideCharacteristicInfo();
  window->Close({this, [this] {
                   handlers.hideMiniChara();
                   handlers.onClickSeeWindowCloseCallback();
                 }});
}

void SeeView::ShowPage(bool is_status) {
  shelf->HideCharacteristicInfo();
  candidate->SetActive(!is_status);
  status->SetActive(is_status);
  candidateTab->SetTab(!is_status);
  statusTab->SetTab(is_status);
}

void SeeView::ShowStatus() {
  // This has to be asked before ShowPage switches the page on, or the diagram would not be drawn.
  // Another tap on the open tab leaves the diagram alone but still calls the handler.
  if (!status->IsSwitchedOn()) diagram->Show(param);
  ShowPage(true);
  handlers.onClickSeeWindowStatusTabButton();
}

void SeeView::AddCharacteristic(CharacteristicId id) { shelf->AddCharacteristic(id); }
void SeeView::DeleteCharacteristic(CharacteristicId id) { shelf->DeleteCharacteristic(id); }
Ref<Object> SeeView::GetStatusButtonTransform() const { return &statusTab->Node(); }

}  // namespace velumen::Ikusei
