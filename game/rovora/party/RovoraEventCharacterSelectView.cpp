/*
 * Edits a copy of the stored tower party and writes it back only when it is saved. Open takes the
 * copy, hands it to the shared character data and starts the list; from then on changes touch only
 * `party`, and RedrawPartyParam shows its sums and bonuses. Save sends the party if it differs
 * from the stored one, and the stored one is replaced only after the server has accepted it.
 */
#include "game/rovora/party/RovoraEventCharacterSelectView.h"

#include "engine/controls/Dropdown.h"
#include "game/core/requests/Posted.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/filters/MissionShibori.h"
#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/state/EventRovoraEventInfo.h"

namespace velumen {
namespace {

const Registered<RovoraEventCharacterSelectView> registered;

// The order must match the drop-down's options, as the chosen index is looked up here: 0 is Power.
constexpr std::array kTowerDisplays = {IconDisplayType::Power, IconDisplayType::Hp, IconDisplayType::Rarity};

}  // namespace

void RovoraEventCharacterSelectView::Open(ContinuousBattlePartyPos selectPos) {
  party = DataManager::eventRovoraEventInfo().rovora_dungeon_party.rowIds;
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
  HandOverParty();
  MiniCharaData().InitContinuousBattle();
  InitDisplayChoice();
  Begin(party, ToInt(selectPos));
}

void RovoraEventCharacterSelectView::InitDisplayChoice() {
  MiniCharaData().SetIconDisplayType(IconDisplayType::Rarity);
  displayChangeDropDown->SetOptions(
      {Localized("TOWER_ATTACK"), Localized("TOWER_HP"), Localized("TOWER_RARITY")});
  // Index 2 is rarity, in step with the type set above. The handler is added afterwards, so this
  // first value does not go through it.
  displayChangeDropDown->SetValue(2);
  displayChangeDropDown->OnChanged.Add(this, [this](int choice, ChangedBy) {
    MiniCharaData().SetIconDisplayType(kTowerDisplays.at(choice));
    list->contentLoop->RedrawCells();
  });
  // The handler keeps the last bonus sort in its own capture, so other sort changes leave the
  // player's display choice alone.
  list->OnSortChanged.Add(this, [before = DataManager::mission_shibori_info().bonus_sort]() mutable {
    const SortBonus now = DataManager::mission_shibori_info().bonus_sort;
    if (std::exchange(before, now) != now) MiniCharaData().SetDefaultIconDisplayType();
  });
}

void RovoraEventCharacterSelectView::HandOverParty() {
  MiniCharaData().SetContinuousBattleDummyPartyRowId(party);
}

void RovoraEventCharacterSelectView::RedrawPartyParam() {
  // The selected place may be empty, in which case the power is shown as 0. A `leading` of -1
  // matches no place, so no bonus is marked.
  const int leading = LeadingBonusPlace(party), member = party[MiniCharaData().selectPos];
  for (int i = 0; i < RovoraEventParty::kSize; ++i)
    places[i]->ShowBonus(EventRovoraEventInfo::BonusOf(party[i]), i == leading);
  powerSumText->SetText(std::to_string(RovoraEventParty(party).TotalPower));
  powerText->SetText(std::to_string(member == kNoMini ? 0 : EventRovoraEventInfo::CalcBasePower(member)));
  hpText->SetText(std::to_string(EventRovoraEventInfo::GetBasicHpOfMissionChara(member)));
}

void RovoraEventCharacterSelectView::OpenAuto() {
  // The last choice is passed back in, so the dialog starts from it when opened again.
  Instantiate<RovoraEventPartyAuto>(&Node())->Init(auto_choice,
                                                   {this, &RovoraEventCharacterSelectView::OnAutoSelect});
}

void RovoraEventCharacterSelectView::OnAutoSelect(RovoraEventPartyAuto::Choice choice) {
  auto_choice = choice;
  party = AutoParty(party, choice, Service<Random>());
  PartyChanged();
}

void RovoraEventCharacterSelectView::Save() {
  // Ignores presses while a save is running or once the window has been dismissed.
  if (saving.IsOver() && !IsDismissed()) saving = Start(SaveAndClose());
}

Task RovoraEventCharacterSelectView::SaveAndClose() {
  EventRovoraEventInfo& stored = DataManager::eventRovoraEventInfo();
  // `sent` is a copy, so what gets stored is exactly what the server received, even if `party`
  // changes during the wait. An unchanged party skips the request.
  if (const std::vector<int> sent = party; sent != stored.rovora_dungeon_party.rowIds) {
    if (co_await Posted(RovoraDungeonPartyUpdateApi(sent))) {
      stored.SetDungeonParty(RovoraEventParty(sent));
    } else if (!GivesUpSaving()) {
      // The window stays open with the party as edited, so it can be saved again. Giving up
      // instead closes it and leaves the stored party as it was.
      co_return;
    }
  }
  closed();
  Dismiss();
}

int LeadingBonusPlace(const std::vector<int>& party) {
  float top = 0;
  for (const int row_id : party) top = std::max(top, EventRovoraEventInfo::BonusOf(row_id));
  for (int i = 0; top > 0 && i < std::ssize(party); ++i) {
    // Bonuses less than 0.01 below the top count as equal to it, and the first wins: 0.2, 0.5, 0.5
    // gives 1, while 0.495, 0.5, 0 gives 0.
    if (top - EventRovoraEventInfo::BonusOf(party[i]) < 0.01f) return i;
  }
  return -1;
}

}  // namespace velumen
