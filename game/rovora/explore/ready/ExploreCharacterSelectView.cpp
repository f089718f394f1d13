/*
 * Lets the player fill a slot's party from the list of mini characters and saves it on closing.
 * Open copies the slot's party into an edited one and hands it to the shared mini character data
 * before the list begins. The edited party reaches the slot's records only through the update
 * request.
 */
#include "game/rovora/explore/ready/ExploreCharacterSelectView.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/Posted.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/explore/ExploreEndpoints.h"

namespace velumen {
namespace {

const Registered<ExploreCharacterSelectView> registered;

}  // namespace

void ExploreCharacterSelectView::Open(ExploreSlot of, int position, Callback<> closed) {
  slot = of;
  _callback = std::move(closed);
  conditionsText->SetText(
      slot.IsBeastSlot()
          ? Localized("EXPLORE_PARTY_GUEST_RULE",
                      DataManager::chara_info_table().GetCharaInfo(TowerEventData().character_id).chara_name)
          : Localized("EXPLORE_PARTY_RULE"));
  // Relies on the slot assigned above, and Party has already emptied the places of characters that
  // are gone.
  party = slot.Party();
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
  // Notes the party as it was on opening; the edited one is handed over separately below, and both
  // are in place before InitExploreParty runs.
  MiniCharaData().explorationSavedPartyRowIdList = party;
  HandOverParty();
  MiniCharaData().InitExploreParty();
  Begin(party, position);
}

void ExploreCharacterSelectView::HandOverParty() { MiniCharaData().SetExplorationDummyPartyRowId(party); }

bool ExploreCharacterSelectView::CanTapMiniCharaIcon(int row_id) const {
  // Members of this slot's recorded party stay selectable, even after being taken out of the
  // edited one, since they count as set only because of this very slot. The second test refuses
  // those already among the cards shown below.
  const bool is_in_another_slot =
      DataManager::eventRovoraEventInfo().IsSetPartyChara(row_id) && !Holds(slot.Party(), row_id);
  return !is_in_another_slot && !Holds(MiniCharaData().downShowCardList, row_id);
}

Task ExploreCharacterSelectView::SaveAndClose() {
  // GivesUpSaving is asked only when the request has failed. If the player does not give up, the
  // window stays open with the edited party intact; otherwise it closes and the callback is passed
  // on.
  if (!co_await Posted(RovoraExplorePartyUpdateAPI(slot.id, party)) && !GivesUpSaving()) co_return;
  Dismiss(_callback);
}

}  // namespace velumen
