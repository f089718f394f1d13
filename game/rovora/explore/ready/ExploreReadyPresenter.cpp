/*
 * Runs the window in which a party is prepared. Initialize fills it from the slot; the duration
 * and boost buttons then lead to ShowChoice, which redraws costs, gauges and expected rewards.
 * OnStartButton checks the party, the event's end and the points before SetOut posts the start.
 * InjectDataPack has to come before Initialize, since Slot() reads the injected SlotId. The choice
 * itself lives in time_no and in the boost button's own state.
 */
#include "game/rovora/explore/ready/ExploreReadyPresenter.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/explore/ExploreCells.h"
#include "game/rovora/explore/ExploreEndpoints.h"
#include "game/rovora/explore/ready/ExploreCharacterSelectView.h"
#include "game/rovora/explore/ready/ExploreReadyGauges.h"
#include "game/rovora/explore/ready/ExploreToggles.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/shop/recovery/StaminaRecovery.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<ExploreReadyPresenter> registered;

constexpr int kEventEndsFirst = 10051;

}  // namespace

void ExploreReadyPresenter::Initialize() {
  const ExploreSlot slot = Slot();
  _slotNameText->SetText(slot.Name());
  scenery->SetSprite(slotDataPack.scenery);
  beast->Show(slot.IsBeastSlot());
  if (slot.IsBeastSlot()) {
    const CharaId guest = TowerEventData().character_id;
    ShowPictureFromSheet(_charaFukidashi, "chara_fukidashi_spr", Format("chara_fukidashi_{0}", guest));
    ShowPictureFromSheet(_charaIcon, "minitalk_icon_sheet", Format("minitalk_icon_{0}", guest));
  }
  // A slot without a limit gives no value here, and the text stays as it was.
  if (const std::optional<int> left = slot.CollectionsLeft())
    _limitText->SetText(*left > 0 ? Localized("EXPLORE_TIMES_LEFT", *left)
                                  : Localized("EXPLORE_NO_TIMES_LEFT"));

  // The order matters: ShowDurations settles isAllTimeUp, which OnTimeButton and SetMiniCharacter
  // read. The saved boost is set before SetDisable, because a later SetTab(true) would light the
  // switch again, and ShowChoice, reached through OnTimeButton, reads that switch.
  ShowDurations();
  _boostButton->SetTab(slot.SavedBoost());
  if (slot.IsOverLimit()) _boostButton->SetDisable();
  OnTimeButton(slot.SavedTimeNo());
  SetMiniCharacter();
  Present();
}

void ExploreReadyPresenter::ShowDurations() {
  int number = 0;
  for (const Ref<TimeToggleButton>& toggle : _timeButton) {
    const ExploreDuration& duration = Slot().Duration(++number);
    // Durations are numbered from 1. A row that does not carry the number asked for counts as
    // absent, and its switch is hidden.
    toggle->Node().SetActive(duration.slot_time_no == number);
    if (duration.slot_time_no != number) continue;
    toggle->SetText(duration.explore_time_minutes, duration.consume_tp);
    if (Slot().IsOverLimit() || ExploreSlot::EndsTooLate(duration)) {
      toggle->SetDisable();
    } else {
      // One duration that can be chosen is enough to open the start button.
      isAllTimeUp = false;
    }
  }
}

// Also the callback of the party's selection: it reads the party anew from the slot, so a change
// shows without being passed along. Icons beyond the party's size are hidden.
void ExploreReadyPresenter::SetMiniCharacter() {
  const std::vector<int> party = Slot().Party();
  for (std::size_t i = 0; i < _mniniCharaButtons.size(); ++i) {
    _mniniCharaButtons[i]->Node().SetActive(i < party.size());
    if (i < party.size()) _mniniCharaButtons[i]->Init(party[i]);
  }
  _charaFukidashi->Node().Parent()->SetActive(Slot().IsBeastSlot() && !Slot().IsPartySet());
  // With an empty place the button still answers, and says what is lacking.
  _exploreStartButton->SetTakesTouches(!isAllTimeUp);
  _startButtonMask->SetActive(isAllTimeUp || !Slot().IsPartySet());
}

void ExploreReadyPresenter::OnTimeButton(int slot_time_no) {
  time_no = slot_time_no;
  int number = 0;
  // When no duration is open none is lit, but time_no keeps its number, so ShowChoice still has a
  // row to show.
  for (const Ref<TimeToggleButton>& toggle : _timeButton) toggle->SetTab(++number == time_no && !isAllTimeUp);
  ShowChoice();
}

void ExploreReadyPresenter::OnBoostButton() {
  _boostButton->SetTab(!_boostButton->GetActive());
  // The boost is saved at each tap, whereas the duration is saved only in SetOut, once the start
  // has succeeded.
  Slot().SaveBoost(_boostButton->GetActive());
  ShowChoice();
}

void ExploreReadyPresenter::ShowChoice() {
  const ExploreDuration& duration = Slot().Duration(time_no);
  const bool boosted = _boostButton->GetActive();
  // Over the limit nothing can be spent, so the gauge marks no cost, though the text below still
  // names it.
  _tpBar->TpGageController(Slot().IsOverLimit() ? 0 : duration.consume_tp);
  _exploreTPText->SetText(Localized("EXPLORE_TP_COST", duration.consume_tp));
  _boostButton->SetText(duration.consume_mp);
  // The shown percentage is a whole number from 1 to 999: 0.3 rounds to 0 and is shown as 1, and
  // 1200 is shown as 999.
  _boostValueText->SetText(
      Localized("EXPLORE_BOOST_VALUE", std::clamp(RoundHalfToEven(duration.mp_reward_prob), 1, 999)));
  _boostValueText->SetColor(StyleColor(boosted ? "amber" : "creamSoft"));
  _boostOffObj->SetActive(!boosted);
  _boostBar->Node().SetActive(boosted);
  _boostBar->OnUseMpButton(boosted ? duration.consume_mp : 0);
  rewards->Show(Slot().ExpectedRewards(time_no, boosted));
}

void ExploreReadyPresenter::OpenPartySelectScreen(int position) {
  // Without a single character who meets the slot's conditions the selection is not opened; the
  // player is told why and offered the way to training.
  if (!Slot().HaveConditionsCharacter()) return TellNobodyMayGo();
  Instantiate<ExploreCharacterSelectView>(&Node())->Open(Slot(), position,
                                                         {this, &ExploreReadyPresenter::SetMiniCharacter});
}

void ExploreReadyPresenter::TellNobodyMayGo() {
  const std::string text =
      Slot().IsBeastSlot()
          ? Localized("EXPLORE_NO_GUEST_MINI",
                      DataManager::chara_info_table().GetCharaInfo(TowerEventData().character_id).chara_name)
          : Localized("EXPLORE_NO_MINI");
  ErrorWinInfo notice = QuietNotice(Localized("CONFIRM_TITLE"), text);
  notice.WinTitleColor = WinTitleBackColor::pink;
  notice.Button2Text = Localized("EXPLORE_TO_TRAINING");
  notice.Button2Color = WinButtonColor::pink;
  notice.func2 = {this, [] { LeadTo::Training(); }};
  ErrorManager::Instance()->InstanceWindow(std::move(notice));
}

// The checks run from the party to the end of the event, then TP, then MP, and the first that
// fails ends the attempt, so no request goes out until all hold.
void ExploreReadyPresenter::OnStartButton() {
  const ExploreDuration& duration = Slot().Duration(time_no);
  if (!Slot().IsPartySet()) return ShowNotice(Localized("EXPLORE_PARTY_INCOMPLETE"));
  // Tested again although ShowDurations disables late durations: the saved one is chosen without a
  // tap, and time goes on while the window is open.
  if (ExploreSlot::EndsTooLate(duration))
    return ErrorManager::Instance()->CheckApiStatusCode(kEventEndsFirst);

  // MP matters only with the boost on. Having exactly the cost is enough, for TP as well.
  const bool lacks_mp = _boostButton->GetActive() && DataManager::main_info().mp < duration.consume_mp;
  if (DataManager::main_info().tp < duration.consume_tp) {
    // When both are short, TP comes first and MP follows from its callback. lacks_mp is copied as
    // it was at the tap, and the player has to press start again afterwards.
    Instantiate<StaminaRecovery>(Node().Parent())->TPInit({this, [this, lacks_mp] {
                                                             ShowChoice();
                                                             if (lacks_mp) ShowMpRecovery();
                                                           }});
  } else if (lacks_mp) {
    ShowMpRecovery();
  } else {
    Start(SetOut());
  }
}

void ExploreReadyPresenter::ShowMpRecovery() {
  // Afterwards only the MP gauge is redrawn, since the chosen cost has not changed.
  Instantiate<StaminaRecovery>(Node().Parent())
      ->MPInit({_boostBar, &ExplpreReadyMpBarController::MpGageController});
}

Task ExploreReadyPresenter::SetOut() {
  const ExploreSlot slot = Slot();
  // After a failed request the window stays open with its choices, and neither the duration is
  // saved nor the opener told.
  if (!co_await Posted(RovoraExploreStartAPI(slot.Party(), slot.id, time_no, _boostButton->GetActive())))
    co_return;
  slot.SaveTimeNo(time_no);
  Dismiss();
  slotDataPack.CallBack();
}

void ExploreReadyPresenter::OnHelpButton() { Util::OpenHelpWindow(HelpWindowId{RovoraHelpUtil::kExplore}); }

}  // namespace velumen
