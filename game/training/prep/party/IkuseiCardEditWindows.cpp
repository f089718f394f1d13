/*
 * Two windows for choosing the cards of a party, both working on the state behind IkuData(). The
 * simple one edits a single place: ClickCard sorts out the cases, and Choose reports the row to
 * the caller and closes. The multi one stays open and writes to the party itself; its cursor,
 * editPartnerNo, decides where a tapped card goes, with PartnerNo::None standing for the scenario
 * card. After a change it goes through RedrawParty, which reads everything afresh from the data.
 */
#include "game/training/prep/party/IkuseiCardEditWindows.h"

#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "game/cards/cells/IkuseiCardContent.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/cards/list/PartnerKyaraChangeCheckWin.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/training/prep/abilities/LessonBonuses.h"
#include "game/training/prep/party/IkuseiPartyEditView.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {
namespace {

const Registered<IkuseiCardEditSimpleWindow, IkuseiCardEditMultiWindow> registered;

constexpr int kNobody = CardCopy::kNoRow;

/// In the first free run the scenario card and the party stay as they were chosen.
bool IsFirstFreeRun() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei); }

// Partner_5 is the borrowed card and isn't looked up in the party. PartnerNo::None must not be set
// here, since it has no index in the party.
int RowInEditedPlace() {
  const PartyIkuseiDataManager& data = IkuData();
  return data.editPartnerNo == PartnerNo::Partner_5 ? data.friendCardInfo->row_id
                                                    : data.OpenParty().at(ToInt(data.editPartnerNo));
}

}  // namespace

// ---- One place ----

void IkuseiCardEditSimpleWindow::Open(PartnerNo editPartnerNo, Callback<int> chosen,
                                      Callback<> closeCallback) {
  setPartner = std::move(chosen);
  // The edited place has to be set before a card can be tapped, since ClickCard reads it to find
  // the present card.
  IkuData().SetEditPartnerNo(editPartnerNo);
  cardAllView->Init({this, &IkuseiCardEditSimpleWindow::ClickCard},
                    {this,
                     [this](IkuseiCardInfo row) {
                       if (row.rowId != kNobody)
                         IkuData().ShowShosai(row.rowId,
                                              {this, [this] { cardAllView->RedrawContentLoop(false); }});
                     }},
                    std::move(closeCallback));
  cardAllView->Open();
}

void IkuseiCardEditSimpleWindow::ClickCard(IkuseiCardInfo row) {
  const int before = RowInEditedPlace();
  // The test for kNobody keeps the empty tile from matching an empty scenario place.
  if (row.rowId != kNobody && row.rowId == IkuData().scenarioCardRowId) {
    if (IsFirstFreeRun()) return;
    // The edited place is empty, so it has no card to offer in exchange for the scenario card.
    if (before < 0) return IkuseiCardListView::OpenCancelScenarioExitWin();
  }
  if (row.rowId == before) return;
  // The borrowed place, an emptied place and one that was empty need no comparison; otherwise the
  // player sees the old and the new card and confirms.
  if (IkuData().editPartnerNo == PartnerNo::Partner_5 || row.rowId == kNobody || before == kNobody)
    return Choose(row.rowId);
  Instantiate<PartnerKyaraChangeCheckWin>(&Node())->Init({this, &IkuseiCardEditSimpleWindow::Choose}, before,
                                                         row.rowId);
}

void IkuseiCardEditSimpleWindow::Choose(int rowId) {
  setPartner(rowId);
  cardAllView->Close();
}

// ---- The whole party ----

void IkuseiCardEditMultiWindow::Open(Callback<> closeCallback) {
  const Callback<IkuseiCardInfo> held{this, &IkuseiCardEditMultiWindow::LongClickCard};
  for (const Ref<IkuseiCardContent>& place : places)
    place->Init({{this, &IkuseiCardEditMultiWindow::ClickPartyCard}, held});
  IkuData().SetIsOpenMultiWin(true);
  IkuData().InitMultiWinSelectFrame();
  // The scenario card is fixed in this run, so the cursor starts on the first partner instead.
  if (IsFirstFreeRun() && IkuData().editPartnerNo == PartnerNo::None)
    IkuData().SetEditPartnerNo(PartnerNo::Partner_1);
  cardAllView->Init({this, &IkuseiCardEditMultiWindow::ClickCard}, held, std::move(closeCallback));
  cardAllView->Open();
  RedrawParty();
}

void IkuseiCardEditMultiWindow::SetPartyTab(int tabIdx) {
  if (tabIdx != 0 && IsFirstFreeRun()) return;
  IkuData().SetIkuseiOpenNo(tabIdx);
  cardAllView->RedrawContentLoop(true);
  RedrawParty();
}

void IkuseiCardEditMultiWindow::ClickPartyCard(IkuseiCardInfo row) {
  if (row.partnerNo == PartnerNo::None && IsFirstFreeRun()) return;
  IkuData().ChangeMultiWinSelectFrame(row.partnerNo);
  RedrawParty();
}

void IkuseiCardEditMultiWindow::LongClickCard(IkuseiCardInfo row) {
  if (row.rowId > 0) IkuData().ShowShosai(row.rowId, {this, &IkuseiCardEditMultiWindow::RedrawParty});
}

// With the cursor on the scenario place, the tapped card is proposed for it. With the cursor on a
// partner, tapping the scenario card proposes that partner's card instead: if the scenario card is
// row 7 and the place holds row 12, a tap on 7 calls MakeScenarioCard(12). Any other card goes
// straight into the place.
void IkuseiCardEditMultiWindow::ClickCard(IkuseiCardInfo row) {
  PartyIkuseiDataManager& data = IkuData();
  if (data.editPartnerNo == PartnerNo::None) return MakeScenarioCard(row.rowId);
  if (row.rowId != kNobody && row.rowId == data.scenarioCardRowId) {
    if (!IsFirstFreeRun()) MakeScenarioCard(RowInEditedPlace());
    return;
  }
  data.SetPartyPartnerCard(data.openIkuseiPartyNo, data.editPartnerNo, row.rowId);
  Placed();
}

// Nothing is written until the checks are through: a missing card and a banned one each end in
// their own window, and AskIfInAnotherParty comes before the change. The row is captured by value
// because the answer may come after this method has returned.
void IkuseiCardEditMultiWindow::MakeScenarioCard(int rowId) {
  if (rowId == kNobody) return IkuseiCardListView::OpenCancelScenarioExitWin();
  if (IkuData().NeedCheckWindowBanCard(rowId))
    return IkuseiCardListView::OpenScenarioBanCardWin(NameOfPartyCard(rowId));
  AskIfInAnotherParty(rowId, {this, [this, rowId] {
                                IkuData().SetScenarioCard(rowId, true);
                                Placed();
                              }});
}

void IkuseiCardEditMultiWindow::Placed() {
  // Comes before the redraw, which marks the place that editPartnerNo names.
  IkuData().UpdateMultiWinSelectFrame();
  RedrawParty();
}

void IkuseiCardEditMultiWindow::RedrawParty() {
  const PartyIkuseiDataManager& data = IkuData();
  for (int i = 0; i < std::ssize(places); ++i) {
    // The first place is the scenario card, so partners are shifted by one: places[3] has number 2
    // and shows OpenParty()[2].
    const PartnerNo no{i - 1};
    const auto card =
        data.GetMyCardInfo(no == PartnerNo::None ? data.scenarioCardRowId : data.OpenParty()[i - 1]);
    const IkuseiCardInfo row = data.ConversionMultiPartyCardInfo(*card, no);
    IkuseiCardContent& place = *places[i];
    place.SetInfo(row);
    if (row.rowId == kNobody) {
      place.face->ShowEmpty();
    } else {
      place.ShowCardIcon();
      place.SetCardStateIcon(row.isTraining, false, false);
      place.face->SetValue(*card, DataManager::shibori_info().bonus_sort);
      place.face->SetBanned(row.isPartnerBan);
      place.SetMiniIconAnimation(*card, row.isEventCard && !data.IsActiveEventEffect(row.rowId));
    }
    place.face->SetChosen(no == data.editPartnerNo);
  }
  // The tab, the bonus values and the card list are brought into line here too, so callers need
  // only this method after a change.
  ChooseTab(partyTabs, ToInt(data.openIkuseiPartyNo));
  bonusParamTexts->Show(data.GetCurrentParamValue());
  cardAllView->RedrawContentLoop(false);
}

}  // namespace velumen
