/*
 * Draws a party: the leader as a figure, the other members as banners, and the summed parameters
 * with the team rank that follows from their total. `Show` takes row ids of the player's own minis
 * and deals with the bonus, while `ShowRival` gets finished records and does not touch it; both
 * end in `ShowLeader` and `ShowSums`.
 */
#include "game/minichara/party/MiniPartyBoard.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/Texts.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/minichara/cells/PartyMissionCard.h"
#include "game/minichara/party/StageBuffMarkView.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MiniParamsView, MiniPartyBoard> registered;

}  // namespace

void MiniParamsView::Show(const MiniParams& params, const MiniParams* before) {
  for (int i = 0; i < kMiniParams; ++i) {
    paramsText[i]->SetText(Util::Get3DigitSring(params[i]));
    // Without `before` the change is 0 and the arrow stays hidden. From 100 to 120 gives 20 and
    // the upward arrow.
    const int change = before ? params[i] - (*before)[i] : 0;
    upOrDownImg[i]->Node().SetActive(change != 0);
    upOrDownImg[i]->SetSprite(change > 0 ? "change_up" : "change_down");
  }
}

void MiniParamsView::ShowStageBuffMark(const std::vector<int>& magnification) {
  for (std::size_t i = 0; i < stageBuffMarks.size(); ++i)
    stageBuffMarks[i]->ShowAnim(StageBuffMarkView::CountOf(magnification, i));
}

void MiniPartyBoard::Show(const MissionParty::Slots& party, bool show_tokkou) {
  const MissionParty::BestBonus best = MissionParty::FindBestBonus(party);
  for (int slot = MissionParty::kLeaderSlot + 1; slot < std::ssize(party); ++slot) {
    // The best bonus belongs to one slot of the whole party, so at most one banner is marked; the
    // leader is compared separately below.
    slots[slot]->Find<PartyMiniBanner>()->Init(party[slot], show_tokkou, slot == best.slot);
  }
  // An empty slot takes the same path, so `GetCardInfo` has to give a record for `kNoMini` as
  // well.
  const auto leader = DataManager::my_mini().GetCardInfo(party[MissionParty::kLeaderSlot]);
  ShowLeader(*leader);
  show_tokkou ? leader_tokkou->ShowInParty(*leader, best.slot == MissionParty::kLeaderSlot)
              : leader_tokkou->Hide();
  ShowSums(MissionParty::SumParams(party));
  tokkouText->SetText(show_tokkou ? Localized("MINI_PARTY_BONUS", best.percent) : "");
}

void MiniPartyBoard::ShowRival(const MyMini::List& party, Callback<> shown) {
  const auto in_slot = [&](std::size_t slot) {
    // A list shorter than the slots, or a null within it, gives a blank `MiniCopy`, so a banner
    // left from an earlier party is overwritten.
    return slot < party.size() && party[slot] ? *party[slot] : MiniCopy();
  };
  MiniParams sums{};
  for (std::size_t slot = 0; slot < slots.size(); ++slot) {
    if (const auto banner = slots[slot]->Find<PartyMiniBanner>()) banner->SetInfo(in_slot(slot));
    std::ranges::transform(sums, ParamsOf(in_slot(slot)), sums.begin(), std::plus());
  }
  ShowSums(sums);
  ShowLeader(in_slot(MissionParty::kLeaderSlot), std::move(shown));
}

void MiniPartyBoard::ShowLeader(const MiniCopy& leader, Callback<> shown) {
  no_leader->SetActive(leader.card_id == MissionCharaId::none);
  ShowCountryMark(countryImage, RowOf(leader).kuni);
  leader_stand->Show(leader.card_id, leader.set_medal_id, std::move(shown));
}

void MiniPartyBoard::ShowSums(const MiniParams& sums) {
  const MissionTeamRank rank = DataManager::global_info().GetMissionTeamRank(Total(sums));
  params->Show(sums);
  allParamText->SetText(Util::Get3DigitSring(Total(sums)));
  teamRankImage->SetSprite(Format("team_rank_{0}", ToInt(rank)));
  teamRankNameText->SetText(GlobalInfo::GetTeamRankText(rank));
}

}  // namespace velumen
