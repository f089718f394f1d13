/*
 * Adds to the shared party editor what its two windows need: one sets out on a run, the other
 * names and empties parties. Both fill their own controls in Init() and then call RedrawParty(),
 * which comes back to their RedrawPartyCallback(). Setting out passes from
 * OnClickIkuseiStartButton() over CheckIkuseiStartWin() to StartIkusei(), and a check that fails
 * ends the way with a notice or a question. The tutorials can move the player on, skip some
 * checks, or keep the window open.
 */
#include "game/training/prep/party/IkuseiPartyEditWindows.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/DataManager.h"
#include "game/data/ItemType.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/prep/abilities/LessonBonuses.h"
#include "game/training/prep/items/ItemSelectSet.h"
#include "game/training/prep/items/ItemSelectSetData.h"
#include "game/training/prep/items/ItemSelectWin.h"
#include "game/training/prep/party/PartySlots.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

using StartWindow = IkuseiPartyEditWindowOnIkuseiScreen;
using TutorialUtil::NeedKobetsuTutorial;

const Registered<StartWindow, IkuseiPartyEditWindowOnPartyScreen> registered;

}  // namespace

bool IsTrainingTutorialDue() {
  return NeedKobetsuTutorial(KobetsuType::IkuseiSpot) || NeedKobetsuTutorial(KobetsuType::Ikusei);
}

// ---- Before a run ----

void StartWindow::Init(Callback<> closed, Callback<> check_phase) {
  // Both callbacks are stored before any control is wired, since going back and closing a choice
  // call them without a test.
  closeCallback = std::move(closed);
  checkTutorialPhase = std::move(check_phase);
  itemSelectSet->Init(ItemType::ikusei, ResinId{data->openResinId},
                      {this, [this](const ItemSelectSetData::Items& items) { data->SetItem(items); }},
                      &Node());
  eventItemIcon->Node().SetActive(!data->IsNeedMaskEventItem());
  eventItemIcon->Button->OnClick.Add(this, &StartWindow::OpenEventItemSelectWin);
  RedrawParty();
  // Called by hand so that the TP text is there at once and not only with the next frame.
  OnFrame();
}

// TP comes back while the window is open, by time and by remedies.
void StartWindow::OnFrame() {
  // The exchange stores the present TP and gives back the one shown before, so the text is rebuilt
  // only on a change. From 30 to 31 it returns 30, which differs, and the text is set with 31. The
  // starting value of -1 makes the first call write the text even at 0 TP.
  if (std::exchange(shown_tp, DataManager::main_info().tp) == DataManager::main_info().tp) return;
  tpText->SetText(Localized("TRAINING_PREP_TP_COST", data->ResinTpCost(), shown_tp));
}

// Whether the party can start depends on its cards and on which party is open, so the button is
// judged again with every redraw.
void StartWindow::RedrawPartyCallback() {
  partyNameText->SetText(data->partyNameDic[data->openIkuseiPartyNo]);
  Ikusei::IkuseiUtil::SetEnabledGrayscaleButton(*startButton, !data->CannotStartParty());
}

void StartWindow::OnBack() {
  // While a training tutorial is due, going back does nothing. Otherwise the party is sent first
  // and closing is left to the callback; if the call returns false, the window closes right away.
  if (!IsTrainingTutorialDue() && !data->CallPartyUpdateApi(closeCallback)) closeCallback();
}

// The opening of a choice is itself a step of the tutorial, so the guide moves on here. There may
// be no guide at all, hence the test of the instance.
void StartWindow::OnChoiceOpens() {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  if (tutorial && NeedKobetsuTutorial(KobetsuType::Ikusei)) tutorial->SkipToNextPass();
}

void StartWindow::OpenEventItemSelectWin() {
  Instantiate<EventItemSelectWin>(&Node())->Init(data->useEventItem,
                                                 {this, [this](ItemID id) {
                                                    data->SetEventItem(id);
                                                    // The icon is set from the stored item and not from
                                                    // `id`, so it shows what the party data really
                                                    // holds.
                                                    eventItemIcon->SetItem(data->useEventItem);
                                                  }});
}

void StartWindow::OnClickIkuseiStartButton() {
  // The very first run skips the questions about banned cards and TP, but still passes the checks
  // in CheckIkuseiStartWin().
  if (TutorialUtil::IsPreparingFirstRun()) return CheckIkuseiStartWin();
  if (data->IsBanCard(data->scenarioCardRowId))
    return ShowOkNotice(
        Localized("HOME_GAME_PARTY_PARTNER_EDIT_CARD_BAN_PRENAME", NameOfPartyCard(data->scenarioCardRowId)));

  std::string banned;
  // Every name starts its own line: two cards A and B give "\n・A\n・B". An empty string after the
  // loop thus means that no partner is banned.
  for (const std::string& name : data->GetBanCardNamesOpenParty()) banned += "\n・" + name;
  if (!banned.empty()) {
    return ShowOkNotice(
        Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_BAN_CARD_CHECK",
                  DataManager::resin_table().GetInfo(ResinId{data->openResinId}).name, banned),
        {this, &StartWindow::OnChoiceClosed});
  }
  if (NeedKobetsuTutorial(KobetsuType::Ikusei) || !data->IsNoNullParty()) return CheckIkuseiStartWin();
  AskOkCancel(Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_USE_TP_CHECK", data->ResinTpCost()) +
                  Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_STRUCT_CHECK"),
              {this, &StartWindow::CheckIkuseiStartWin});
}

// The last checks are reached directly or from the confirmation. They stand here and not before
// the question, because TP and the event's time can change while it is open.
void StartWindow::CheckIkuseiStartWin() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  if (!home || home->CheckMissionCardLimit()) return;
  if (data->NotEnoughTp()) return ShowNotEnoughTp();
  // An event item whose time is over ends in a return to the home scene instead of a run.
  if (data->CheckEventItemTime())
    return ShowOkNotice(LocalizeTextDic::EVENT_END_MESSAGE(),
                        {home, [home] { home->LoadOtherScene("Home"); }});
  StartIkusei();
}

void StartWindow::ShowNotEnoughTp() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  // During the tutorial the player is only offered the way home. Otherwise the notice gets a
  // second button, which leads to the recovery of TP.
  if (NeedKobetsuTutorial(KobetsuType::Ikusei)) {
    return AskOkCancel(Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_NOT_ENOUGH_TP_FOR_TUTORIAL"),
                       {home, [home] {
                          DataManager::homeScreenDisplayInfo().ResetInfo();
                          home->LoadOtherScene("Home");
                        }});
  }
  ErrorWinInfo dialog =
      HomeNotice(Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_NOT_ENOUGH_TP"), WinTitleBackColor::pink);
  dialog.Button2Text = Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_RECOVER_BUTTON");
  dialog.Button2Color = WinButtonColor::pink;
  dialog.func2 = {home, [home] { home->bars->TPPlusButton(); }};
  Show(dialog);
}

// The sound answers the press at once, while the tutorial flags and the change of scene wait for
// the callback of the start call. The flags are written before the scene loads, so that the next
// scene finds them set.
void StartWindow::StartIkusei() {
  AudioManager::Instance()->PlaySe(CommonSE::ikusei_kaishi);
  data->IkuStartApi({this, [] {
                       if (TutorialUtil::IsPreparingFirstRun())
                         TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
                       if (NeedKobetsuTutorial(KobetsuType::IkuseiSpot))
                         TutorialUtil::EndKobetsuTutorial(KobetsuType::IkuseiSpot);
                       HomeSceneController::Instance()->LoadOtherScene("Ikusei");
                     }});
}

StartWindow::Controls StartWindow::PartnerPlaces() const {
  Controls places;
  // Stops before the support card's place, which FriendPlace() gives as the last of
  // `partnerCards`.
  for (int i = 0; i < ToInt(PartnerNo::Partner_5); ++i) places.push_back(&partnerCards[i]->Node());
  return places;
}

StartWindow::Controls StartWindow::FillingButtons() const {
  return {&autoButton->Node(), &multiEditButton->Node()};
}
Ref<Object> StartWindow::FriendPlace() const { return &partnerCards.back()->Node(); }
Ref<Object> StartWindow::ItemSlots() const { return &itemSelectSet->Node(); }
Ref<Object> StartWindow::GetTrainingStartButton() const { return &startButton->Node(); }

// ---- On the party screen ----

void IkuseiPartyEditWindowOnPartyScreen::Init(Callback<> closeCallback) {
  OnDismiss.Add(std::move(closeCallback));
  // When the name has been taken over, the field is filled again from the stored names, so it
  // shows what was kept and not merely what was typed.
  partyNameText->OnEndEdit.Add(this, [this](const std::string& name) {
    data->SetPartyName(name, {this, &IkuseiPartyEditWindowOnPartyScreen::RedrawPartyCallback});
  });
  // The places are filled before the window is presented, so it never appears empty.
  RedrawParty();
  Present();
}

void IkuseiPartyEditWindowOnPartyScreen::RedrawPartyCallback() {
  // The name of a party on a run is locked, and so is emptying it. The clear button also needs a
  // party that has something to clear.
  partyNameText->SetInteractable(!data->IsTrainingOpenParty());
  partyNameText->SetText(data->partyNameDic[data->openIkuseiPartyNo]);
  Ikusei::IkuseiUtil::SetEnabledGrayscaleButton(*clearButton,
                                                !data->IsTrainingOpenParty() && data->CanClearParty());
}

// The question names the open party, and nothing is changed until the player agrees.
void IkuseiPartyEditWindowOnPartyScreen::OpenClearPartyWindow() {
  AskOkCancel(Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_PARTY_CLEAR_CONFIRM",
                        data->partyNameDic[data->openIkuseiPartyNo]),
              {this, [this] {
                 data->ClearParty();
                 RedrawParty();
               }});
}

}  // namespace velumen
