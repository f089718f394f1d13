/*
 * Lets the player choose how many MP to spend on a Disaster, then starts the battle, steps back or
 * gives the Disaster up. Init fills the window and opens it; OnUseMpButton keeps the chosen MP,
 * the tabs, the gauge and the shown attack in step. The choice is also kept in
 * `homeScreenDisplayInfo`, so it outlives this window until Leave resets it. Each way out to
 * another scene goes through Leave.
 */
#include "game/mission/confirm/VisitationStartConfirmWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/Texts.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/mission/confirm/MpGauge.h"
#include "game/mission/stages/DisasterFacts.h"
#include "game/resources/characters/DisasterFigure.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/shop/recovery/StaminaRecovery.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<VisitationStartConfirmWindow> registered;

/// The attack is so many times as strong, by the MP that are spent.
constexpr int kBairitsu[] = {1, 3, 5, 7, 10};

/// The last scene would not tell: from the second visit on it is the battle.
bool CameFromRun() {
  // Both must hold: the battle was entered from a run, and that run is still going on. If it has
  // ended, the way back leads to Home.
  return DataManager::story_to_read().miss_info.returnPlace == YakusaiStartPlace::ikusei &&
         DataManager::user_training_data().IsIkusei();
}

}  // namespace

void VisitationStartConfirmWindow::Init(int party, std::vector<ItemID> use_items,
                                        MissionParty::Attack party_attack) {
  party_num = party;
  useItems = std::move(use_items);
  attack = party_attack;
  leaderStand->Show(
      DataManager::my_mini().GetCardInfo(DataManager::my_mini_parties().GetPartyRowId(party, 0))->card_id);
  totalBonusText->Node().SetActive(attack.bonus >= 1);
  gauge->Restart();
  // A saved 0 becomes 1 and anything above 5 becomes 5, so the table is never read outside its
  // ends. `useMp` starts at 0, so in a new window this first call always passes the check for an
  // unchanged value.
  OnUseMpButton(std::clamp<int>(DataManager::homeScreenDisplayInfo().save_use_mp, 1, std::size(kBairitsu)));
  ShowDisaster(DataManager::mission_select_info().GetSingleYakusai());
  Node().Find<QxWindow>()->Open();
}

void VisitationStartConfirmWindow::ShowDisaster(const MissionSelectInfo::YakusaiInfo& info) {
  constexpr float kSecondForm = 0.3f, kEnemyScale = 30;
  facts->Show(info);
  // The facts are shown in either case; without a Disaster the picture, figure and life bar are
  // left as they were.
  if (!info.Exist()) return;
  // A maximum of 0 gives an empty bar instead of a division by zero.
  const float life =
      info.max_hp > 0 ? static_cast<float>(info.actual_hp) / static_cast<float>(info.max_hp) : 0;
  ShowPicture(windowBgImage, info.butai_info.GetBGName());
  // With 25 of 100 HP the share is 0.25, below 0.3, so the second form is loaded; with 50 it is
  // the first.
  LoadMiniKyara(DisasterFigureFile(info.yakusai_model_id, life < kSecondForm ? 2 : 1), enemyParent,
                kEnemyScale, {}, {this, [] {}});
  enemyNameText->SetText(Format("{0}　Lv.{1}", info.name, info.level));
  hpBar->SetFillAmount(life);
  hpText->SetText(Util::Get3DigitSring(info.actual_hp) + "/" + Util::Get3DigitSring(info.max_hp));
}

void VisitationStartConfirmWindow::OnUseMpButton(int mp) {
  // The new value is stored and compared in one step, so pressing the chosen tab again does
  // nothing.
  if (std::exchange(useMp, mp) == mp) return;
  // Tabs count from 0 and MP from 1: for 3 MP the tab at index 2 is lit.
  for (int i = 0; i < std::ssize(mpButtons); ++i) mpButtons[i]->SetTab(i + 1 == mp);
  useMpText->SetText(Format("MP-{0}", mp));
  DataManager::homeScreenDisplayInfo().save_use_mp = mp;
  gauge->SetBlinking(mp);
  // Needs `mp` from 1 to 5. For 3 MP the factor is 5, so an attack of 2000 shows as 10000. The
  // wide type keeps the product from overflowing an int.
  const long long times = kBairitsu[mp - 1];
  totalAttackText->SetText(Util::Get3DigitSring(times * attack.total));
  totalBonusText->SetText(Localized("HOME_GAME_MISSION_VISIT_START_GAIN_BONUS", times * attack.bonus));
}

void VisitationStartConfirmWindow::OnOKButton() {
  // The time is tested before the MP, so nobody is asked to recover MP for a Disaster that is
  // already over.
  if (facts->IsTimeUp())
    return DisasterFacts::ShowTimeLimitWindow("HOME_GAME_MISSION_VISIT_START_VISIT_FAILED_TITLE",
                                              "HOME_GAME_MISSION_VISIT_START_OVER_LIMIT_TIME", true);
  if (DataManager::main_info().mp < useMp)
    return Instantiate<StaminaRecovery>(&Node())->MPInit({gauge, &MpGauge::Restart});
  Post(
      MissionDisasterStartApi(DataManager::story_to_read().miss_info.disaster_id, party_num, useMp, useItems),
      {this, [this] { Leave("Mission"); }});
}

void VisitationStartConfirmWindow::Leave(const char* scene) {
  SceneManager::Instance()->LoadScene(scene);
  // Only leaving forgets the chosen MP; after a stay in the recovery window the choice still
  // stands.
  DataManager::homeScreenDisplayInfo().ResetSaveUseMp();
}

void VisitationStartConfirmWindow::OnCancelButton() {
  if (CameFromRun()) return Leave("Ikusei");
  const MissionSelectInfo::YakusaiInfo& held = DataManager::mission_select_info().GetSingleYakusai();
  // Home's target screen is set before the scene is loaded: the stage list while a Disaster is
  // held, else the top of the missions.
  DataManager::homeScreenDisplayInfo().SetMissionScreenName(
      held.Exist() ? MissionScreenName::VisitationStageSelect : MissionScreenName::MissionTop,
      held.is_event ? 2 : 1, held.id);
  Leave("Home");
}

// Nothing is given up until the player agrees: the question's OK posts the stop request, and that
// request's callback is GaveUp.
void VisitationStartConfirmWindow::OnGiveUpButton() {
  AskOkCancel(
      Localized("HOME_GAME_MISSION_VISIT_START_GIVEUP_CONFIRM"),
      {this, [this] { Post(MissionDisasterStopApi(), {this, &VisitationStartConfirmWindow::GaveUp}); }}, {},
      Localized("HOME_GAME_MISSION_VISIT_START_REFUSE_TITLE"));
}

void VisitationStartConfirmWindow::GaveUp() {
  ErrorManager::Instance()->InstanceWindow(
      QuietNotice(Localized("HOME_GAME_MISSION_VISIT_START_REFUSE_CONFIRM_TITLE"),
                  Localized("HOME_GAME_MISSION_VISIT_START_GIVEUP"),
                  {this, [this] { Leave(CameFromRun() ? "Ikusei" : "Home"); }}));
}

}  // namespace velumen
