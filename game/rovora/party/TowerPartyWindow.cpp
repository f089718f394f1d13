/*
 * Lets the player fill a small party by choosing a place and then tapping a member in the list.
 * `party` is the copy being edited, while the chosen place is kept in MiniCharaData().selectPos. A
 * tap in the list goes through WithMemberAt to PartyChanged, which hands the party over and
 * redraws through ChoosePlace. Begin must come first, for it fills `party` and connects the
 * clicks.
 */
#include "game/rovora/party/TowerPartyWindow.h"

#include "engine/device/Device.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/detail/MiniKyaraShousai.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<TowerPartyPlace> registered;

}  // namespace

void TowerPartyPlace::Show(int row_id, bool is_chosen) {
  model->Show(DataManager::my_mini().GetCardInfo(row_id)->card_id);
  empty->SetActive(row_id == kNoMini);
  sparkle->SetActive(is_chosen);
  // The chosen one stands a step to the front.
  ground->place.SetScale(is_chosen ? 1.05f : 0.8f);
  ground->Parent()->place.SetAnchoredY(is_chosen ? -105 : -75);
}

void TowerPartyPlace::ShowBonus(float percent, bool counts) {
  bonus->SetActive(percent > 0);
  bonus_text->SetText(Format("{0}%", percent));
  bonus_mask->SetActive(!counts);
}

void TowerPartyWindow::Begin(std::vector<int> row_ids, int position) {
  party = std::move(row_ids);
  list->Init(&Node(), {this, &TowerPartyWindow::CardNormalClick}, {this, &TowerPartyWindow::CardLongClick});
  for (int i = 0; i < std::ssize(places); ++i) {
    Object& place = places[i]->Node();
    place.SetActive(i < std::ssize(party));
    place.Find<QxButton>()->OnClick.Add(this, [=, this] { ChoosePlace(i); });
    // party[i] is read at the click, so it is whoever stands there by then.
    place.Find<QxButton>()->OnLongClick.Add(this, [=, this] { CardLongClick(party[i]); });
  }
  if (party.size() == 1) places[0]->Node().place.SetAnchoredX(0);
  // Position 5 in a party of three becomes 2. The party must have a member or an empty place, or
  // the upper bound would lie below the lower.
  ChoosePlace(std::clamp<int>(position, 0, std::ssize(party) - 1));
  Open();
}

void TowerPartyWindow::OnPause(bool) {
  if (Service<Device>().wants_to_quit) Save();
}

void TowerPartyWindow::ChoosePlace(int position) {
  MiniCharaData().selectPos = position;
  for (int i = 0; i < std::min(std::ssize(party), std::ssize(places)); ++i)
    places[i]->Show(party[i], i == position);
  list->contentLoop->RedrawCells();
  RedrawPartyParam();
}

void TowerPartyWindow::PartyChanged() {
  // Comes before ChoosePlace, so that MiniCharaData() has the new party when the list is redrawn.
  HandOverParty();
  const int chosen = MiniCharaData().selectPos;
  const auto empty = std::ranges::find(party, kNoMini);
  // A chosen place just emptied stays chosen. Otherwise {4, 8, kNoMini} with place 0 chosen moves
  // on to 2.
  ChoosePlace(party[chosen] == kNoMini || empty == party.end() ? chosen
                                                               : static_cast<int>(empty - party.begin()));
}

void TowerPartyWindow::CardNormalClick(int row_id) {
  // kNoMini skips the checks and empties the chosen place.
  if (row_id != kNoMini && (!CanTapMiniCharaIcon(row_id) || MiniCharaData().GetContentClickInfo(row_id)))
    return;
  party = WithMemberAt(party, MiniCharaData().selectPos, row_id);
  PartyChanged();
}

void TowerPartyWindow::CardLongClick(int row_id) {
  if (row_id == kNoMini) return;
  DataManager::ShowMiniShousai(row_id, {this, [this] { list->contentLoop->RedrawCells(); }}, &Node());
}

std::vector<int> WithMemberAt(std::vector<int> party, int position, int row_id) {
  // Row 2 put at 0 in {4, 8, 2}: the 2 first becomes 4, then place 0 becomes 2, giving {2, 8, 4}.
  // For kNoMini the swap is left out, or the member taken away would turn up in each empty place.
  if (row_id != kNoMini) std::ranges::replace(party, row_id, int{party.at(position)});
  party.at(position) = row_id;
  return party;
}

}  // namespace velumen
