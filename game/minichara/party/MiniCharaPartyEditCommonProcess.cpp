/*
 * Holds what the mission editors share: tabs, slots, picker, details, automatic choice and
 * sending. Whatever changes the party ends in `RefreshBunnerCard`, which draws the board from
 * `MiniCharaData()` and then calls `PartyShown`, where a derived editor adds its own part. A
 * derived class calls `InitCommon` once its data is ready, as that already draws the first party.
 */
#include "game/minichara/party/MiniCharaPartyEditCommonProcess.h"

#include "game/core/tutorial/TutorialUtil.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/detail/MiniKyaraShousai.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/minichara/picker/MiniSkillCheckWin.h"
#include "game/minichara/picker/SelectMiniCharaView.h"
#include "game/training/prep/autoparty/PartnerKyaraAutoHenseiWin.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {

void MiniCharaPartyEditCommonProcess::InitCommon(Callback<> callback, bool tokkouActiveFlag) {
  closeCallback = std::move(callback);
  // Set before `OpenParty` below, whose first drawing uses it.
  showTokkou = tokkouActiveFlag;
  for (int slot = 0; slot < std::ssize(board->slots); ++slot) {
    const Ref<QxButton> button = board->slots[slot]->Find<QxButton>();
    // `slot` is captured by copy, so each button keeps its own number after the loop has ended.
    button->OnClick.Add(this, [=, this] { NormalClick(slot); });
    button->OnLongClick.Add(this, [=, this] { LongClick(slot); });
  }
  // Tabs beyond the number of parties are hidden: with five tabs and three parties, 0 to 2 remain.
  for (int i = 0; i < std::ssize(partyTab); ++i)
    partyTab[i]->Node().SetActive(i < MiniCharaData().PartyCount());
  OpenParty(MiniCharaData().LoadTabNum(static_cast<int>(partyTab.size())));
}

void MiniCharaPartyEditCommonProcess::Close() {
  if (IsDismissed()) return;
  // The editor stays until the parties have been sent. Then the view mode is reset, the window
  // goes, and `closeCallback` is emptied and run last, so that whatever it opens finds the editor
  // finished.
  MiniCharaData().CallPartyUpdateApi({this, [this] {
                                        MiniCharaData().SetViewMode(MissionViewMode::none);
                                        Dismiss();
                                        std::exchange(closeCallback, {})();
                                      }});
}

void MiniCharaPartyEditCommonProcess::OnPause(bool paused) {
  // The guide to the first mission has sent the leader away, and the player is still to choose another.
  const bool is_guided =
      MiniCharaData().isMissionPartyEdit && TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission);
  if (paused && !is_guided) MiniCharaData().CallPartyUpdateApi({});
}

void MiniCharaPartyEditCommonProcess::OpenParty(int partyNum) {
  ChooseTab(partyTab, partyNum);
  // Must come before the redraw, which shows the party of the tab set here.
  MiniCharaData().SetActualPartyTab(partyNum);
  MiniCharaData().SaveTabNum();
  RefreshBunnerCard();
}

void MiniCharaPartyEditCommonProcess::RefreshBunnerCard() {
  board->Show(MiniCharaData().GetDummyPartyRowIds(), showTokkou);
  PartyShown();
}

void MiniCharaPartyEditCommonProcess::NormalClick(int slot) {
  // Splits the slot's number into index and position. The picker gets two ways back: one to redraw
  // the party, one to carry on the guide.
  Instantiate<SelectMiniCharaView>(&Node())->Init(MissionParty::IndexOf(slot), MissionParty::PositionOf(slot),
                                                  {this, &MiniCharaPartyEditCommonProcess::RefreshBunnerCard},
                                                  {this, &MiniCharaPartyEditCommonProcess::ContinueTutorial});
}

void MiniCharaPartyEditCommonProcess::LongClick(int slot) {
  // The row ids stand in the order of the slots. For an empty slot the id is `kNoMini`, and a long
  // press does nothing.
  const int row_id = MiniCharaData().GetDummyPartyRowIds()[slot];
  if (row_id != kNoMini)
    DataManager::ShowMiniShousai(row_id, {this, &MiniCharaPartyEditCommonProcess::RefreshBunnerCard},
                                 &Node());
}

void MiniCharaPartyEditCommonProcess::SkillInfo() {
  Instantiate<MiniSkillCheckWin>(&Node())->Init(MiniCharaData().GetDummyPartyRowIds());
}

void MiniCharaPartyEditCommonProcess::SetAutoParty() {
  // The first callback fills the party by the chosen bonus, the second redraws the board.
  Instantiate<PartnerKyaraAutoHenseiWin>(&Node())->Init(
      /*card_party=*/false,
      {this, [](SortBonus bonus, bool event_first) { MiniCharaData().SelectionAuto(bonus, event_first); }},
      AutoHenseiView::mini_kyara, {this, &MiniCharaPartyEditCommonProcess::RefreshBunnerCard});
}

}  // namespace velumen
