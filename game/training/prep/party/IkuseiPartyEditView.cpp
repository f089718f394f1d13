/*
 * Shows the party being edited and turns taps on its places and buttons into changes of the shared
 * party data, held in `data`. A tap reaches OnClickPlace(), which opens the window that fits the
 * place; the answer comes back through a callback, changes `data`, and ends in RedrawParty(). That
 * function reads everything anew, so no place keeps a state of its own that could fall behind.
 * Unsent changes are handed to the server when the view is destroyed or paused.
 */
#include "game/training/prep/party/IkuseiPartyEditView.h"

#include "engine/Engine.h"
#include "engine/objects/Object.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/prep/abilities/LessonBonuses.h"
#include "game/training/prep/abilities/PartyNouryokuCheckWin.h"
#include "game/training/prep/autoparty/PartnerKyaraAutoHenseiWin.h"
#include "game/training/prep/friends/PartnerFriendController.h"
#include "game/training/prep/party/IkuseiCardEditWindows.h"
#include "game/training/prep/party/PartySlots.h"
#include "game/training/prep/party/ScenarioCardSelectWindow.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {

// The row id has to be one that GetMyCardInfo() finds, for its result is dereferenced at once.
std::string NameOfPartyCard(int rowId) {
  return DataManager::character_card_table().GetInfo(IkuData().GetMyCardInfo(rowId)->card_id).name;
}

// `go_on` may run inside this call or later from the dialog. Callers therefore put all that
// follows into it and do nothing after the call.
void AskIfInAnotherParty(int rowId, Callback<> go_on) {
  if (!IkuData().NeedCheckWindowSetScenarioCard(rowId)) return go_on();
  AskOkCancel(NameOfPartyCard(rowId) + "\n" + Localized("HOME_GAME_PARTY_PARTNER_EDIT_CHECK_SWIPE"),
              std::move(go_on));
}

// RedrawParty() and the operations all read `data`, so this has to run before any of them.
void IkuseiPartyEditView::Build() { data = PartyScreenManager::Instance()->ikuData; }

// Nothing is sent while the engine shuts down, nor when there are no party lists to send.
void IkuseiPartyEditView::OnDestroy() {
  if (Engine::IsRunning() && !data->partyRowIdListDic.empty()) data->CallPartyUpdateApi();
}

void IkuseiPartyEditView::OnPause(bool paused) {
  if (paused) data->CallPartyUpdateApi();
}

// Has to follow every change of `data`. The shared places come first and the hook of the derived
// window last, so the hook finds the open party already settled.
void IkuseiPartyEditView::RedrawParty() {
  data->OpenPartyEditWindow();
  const Callback<PartnerNo> tapped{this, &IkuseiPartyEditView::OnClickPlace};
  // An empty place passes on its long press as well, so the missing row is filtered out here.
  const Callback<int> held{this, [this](int rowId) {
                             if (rowId != CardCopy::kNoRow) data->ShowShosai(rowId, {});
                           }};
  scenarioCard->Init(*data->GetMyCardInfo(data->scenarioCardRowId), tapped, held);
  // The list holds the own partners only, and a place past its end shows the support card. With
  // four rows in it, indexes 0 to 3 show those cards and index 4 shows `friendCardInfo`.
  const PartyIkuseiDataManager::RowIds party = data->OpenParty();
  for (int i = 0; i < std::ssize(partnerCards); ++i)
    partnerCards[i]->Init(i < std::ssize(party) ? *data->GetMyCardInfo(party[i]) : *data->friendCardInfo,
                          PartnerNo{i}, tapped, held);
  ChooseTab(partyTabButtons, ToInt(data->openIkuseiPartyNo));

  // A party that is on a run can't be refilled, so both ways of changing many places at once turn
  // grey.
  Ikusei::IkuseiUtil::SetEnabledGrayscaleButton(*autoButton, !data->IsTrainingOpenParty());
  Ikusei::IkuseiUtil::SetEnabledGrayscaleButton(*multiEditButton, !data->IsTrainingOpenParty());
  parametersText->Show(data->GetCurrentParamValue());
  battleTokkouBonus->SetActive(PartyIkuseiDataManager::IsRovoraTypeEvent() &&
                               !DataManager::event_info_list().IsEndEvent());
  totalTokkouText->SetText(Localized("TRAINING_PREP_EVENT_BONUS", data->GetRovoraTotalTokkouValue()));
  RedrawPartyCallback();
}

// The open tab is left alone, which saves a full redraw. For another tab the number has to be set
// first, since RedrawParty() reads it to find the party.
void IkuseiPartyEditView::SetPartyTab(int party) {
  if (party == ToInt(data->openIkuseiPartyNo)) return;
  data->SetIkuseiOpenNo(party);
  RedrawParty();
}

// The scenario card's button reports PartnerNo::None, and the support card's place is Partner_5.
// Any other number is a partner's place and opens the list of own cards.
void IkuseiPartyEditView::OnClickPlace(PartnerNo no) {
  if (no == PartnerNo::None) return OpenScenarioWin();
  no == PartnerNo::Partner_5 ? OpenFriendCardWin() : OpenIkuseiCardWin(no);
}

// ---- Its windows ----

void IkuseiPartyEditView::OpenSkillDetailWindow() {
  Instantiate<PartyNouryokuCheckWin>(&Node())->InitParty(data->Partners());
}

void IkuseiPartyEditView::OpenAutoPartyWindow() {
  OnChoiceOpens();
  Instantiate<PartnerKyaraAutoHenseiWin>(&Node())->Init(true,
                                                        {this,
                                                         [this](SortBonus bonus, bool event_first) {
                                                           data->AutoEditParty({bonus, event_first});
                                                           RedrawParty();
                                                         }},
                                                        AutoHenseiView::card,
                                                        {this, &IkuseiPartyEditView::OnChoiceClosed});
}

// The window changes the party data itself, so nothing is taken over here. The flag is cleared
// before the redraw, and the hook comes last, when the places already show the result.
void IkuseiPartyEditView::OpenMultiEditPartyWindow() {
  OnChoiceOpens();
  Instantiate<IkuseiCardEditMultiWindow>(&Node())->Open({this, [this] {
                                                           data->SetIsOpenMultiWin(false);
                                                           RedrawParty();
                                                           OnChoiceClosed();
                                                         }});
}

void IkuseiPartyEditView::OpenIkuseiCardWin(PartnerNo no) {
  OnChoiceOpens();
  Instantiate<IkuseiCardEditSimpleWindow>(&Node())->Open(
      no, {this, [this, no](int rowId) { SetPartnerCard(no, rowId); }},
      {this, &IkuseiPartyEditView::OnChoiceClosed});
}

// Choosing and going back share one callback, because the window has stored any choice before it
// calls. What remains is to end the preview, destroy the window and redraw.
void IkuseiPartyEditView::OpenScenarioWin() {
  data->OpenScenarioSelectWindow();
  data->SetEditPartnerNo(PartnerNo::None);
  const auto window = Instantiate<ScenarioCardSelectWindow>(&Node());
  const Callback<> leave{this, [this, window] {
                           data->SetDummyScenarioCard(0);
                           window->Node().Destroy();
                           RedrawParty();
                         }};
  window->Init(leave, leave);
  window->Open();
}

void IkuseiPartyEditView::OpenFriendCardWin() {
  OnChoiceOpens();
  // The choice and the closing arrive in two separate callbacks after this function has returned,
  // so they share the flag through a pointer. An empty friend id means that an own card is wanted:
  // nothing is changed then, and the closing callback opens the own list for the same place.
  // OnChoiceClosed() is left to that second window.
  const auto wants_own = std::make_shared<bool>(false);
  Instantiate<PartnerFriendController>(&Node())->Init(
      {this,
       [this, wants_own](const std::string& friendId) {
         *wants_own = friendId.empty();
         if (*wants_own) return;
         data->SetFriendCard(friendId);
         RedrawParty();
       }},
      {this, [this, wants_own] { *wants_own ? OpenIkuseiCardWin(PartnerNo::Partner_5) : OnChoiceClosed(); }});
}

// ---- Placing cards ----

void IkuseiPartyEditView::SwapWithScenarioCard(int rowId) {
  if (data->NeedCheckWindowBanCard(rowId))
    return ShowOkNotice(Localized("HOME_GAME_PARTY_PARTNER_EDIT_CARD_BAN_PRENAME", NameOfPartyCard(rowId)));
  AskIfInAnotherParty(rowId, {this, [this, rowId] {
                                // Both values are read before SetScenarioCard() changes the party.
                                // With scenario card 7 and support card 12, choosing 12 makes it
                                // the scenario card and puts 7 into the support place; read
                                // afterwards, `former` could no longer be relied on to be 7.
                                const int former = data->scenarioCardRowId;
                                const bool was_support = rowId == data->friendCardInfo->row_id;
                                data->SetScenarioCard(rowId, true);
                                if (was_support) data->SetFriendCard(former);
                                RedrawParty();
                              }});
}

void IkuseiPartyEditView::SetPartnerCard(PartnerNo no, int rowId) {
  const bool is_support = no == PartnerNo::Partner_5;
  // Choosing the present scenario card for a place means a swap, and the card to move up is the
  // one that stands there. With scenario card 7 and card 12 in the place, picking 7 calls the swap
  // with 12. The test for kNoRow keeps the emptying of a place from counting as a swap when the
  // scenario place is empty too.
  if (rowId != CardCopy::kNoRow && rowId == data->scenarioCardRowId) {
    // The list has seen to it that an own card stands there, which moves up.
    return SwapWithScenarioCard(is_support ? data->friendCardInfo->row_id : data->OpenParty().at(ToInt(no)));
  }
  data->SetPartyPartnerCard(data->openIkuseiPartyNo, no, rowId);
  RedrawParty();
}

}  // namespace velumen
