/*
 * Asks for the last confirmation before a training battle and sends the start request.
 * InitTrainingStartConfrirm stores the choice, works out the MP cost and fills both team cards; it
 * must run before any button is used. OK either offers MP recovery or posts the request, whose
 * callback GoToMission loads the battle. Cancel hands control back to the caller, while a long
 * press on the rival swaps this window for his party and back.
 */
#include "game/mission/confirm/TrainingStartConfirmWindow.h"

#include "engine/controls/Toggle.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/model/MissionData.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/mission/MiniRivalPartyWin.h"
#include "game/mission/confirm/MpGauge.h"
#include "game/mission/confirm/TeamCard.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/shop/recovery/StaminaRecovery.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<TrainingStartConfirmWindow> registered;

}  // namespace

void TrainingStartConfirmWindow::InitTrainingStartConfrirm(int party, int userTotalAttack, int rival_num,
                                                           std::vector<ItemID> items,
                                                           Callback<> cancelcallback) {
  selected_party_id = party;
  rivalNum = rival_num;
  items_ids = std::move(items);
  on_cancel = std::move(cancelcallback);

  const MissionSelectInfo& missions = DataManager::mission_select_info();
  const MissionStageId stage = DataManager::story_to_read().miss_info.mission_stage_id;
  const bool is_free = TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission);
  // In the first battle the cost is 0, so the MP check in OnOKButton cannot fail, and the label
  // reads "MP 0". With a cost of 2 it reads "MP-2".
  useMp = is_free ? 0 : missions.GetUseMpConst(stage);
  useMPText->SetText(Format(is_free ? "MP {0}" : "MP-{0}", useMp));
  ShowPicture(countryImage, Format("mission_stage_banner_{0}", ToInt(stage)));

  // Slot 0 of the party is the leader, whose card and medal stand for the whole team.
  const auto leader =
      DataManager::my_mini().GetCardInfo(DataManager::my_mini_parties().GetPartyRowId(party, 0));
  user->Show(DataManager::main_info().NickName, leader->card_id, leader->set_medal_id, userTotalAttack);
  rival->Show(missions.GetSingleRival(rival_num));
  rival->Node().Find<QxButton>()->OnLongClick.Add(this, [this] { OnLongRivalTap(); });
  gauge->Restart();
  superKakuseiModeToggle->Node().SetActive(Util::IsDebug());
  if (is_free) AddPreMissionTutorial();
}

void TrainingStartConfirmWindow::OnOKButton() {
  // Too few MP sends no request. The recovery window restarts the gauge through its callback, and
  // the player has to press OK again.
  if (DataManager::main_info().mp < useMp)
    return Instantiate<StaminaRecovery>(Node().Parent())->MPInit({gauge, &MpGauge::Restart});
  // A switch that is hidden counts as off, whatever state it holds, so outside debug builds the
  // mode is cleared before each start.
  Battle().IsSuperKakuseiMode = superKakuseiModeToggle->IsActive() && superKakuseiModeToggle->IsOn();
  Post(MissionTrainingStart(DataManager::story_to_read().miss_info.mission_stage_id, rivalNum,
                            selected_party_id, items_ids),
       {this, &TrainingStartConfirmWindow::GoToMission});
}

void TrainingStartConfirmWindow::GoToMission() {
  // The tutorial is ended only here, after the start was posted; cancelling earlier leaves the
  // first battle free and guided. It must come before the scene changes.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission))
    TutorialUtil::EndKobetsuTutorial(KobetsuType::PreMission);
  SceneManager::Instance()->LoadScene("Mission");
}

void TrainingStartConfirmWindow::OnCancel() {
  Dismiss();
  // The callback is emptied as it is taken, so the caller's cannot run twice.
  std::exchange(on_cancel, {})();
}

void TrainingStartConfirmWindow::OnLongRivalTap() {
  // The party view hangs on the parent, not on this window, since this one closes beneath it. When
  // the view ends, the window opens again with its stored values and the gauge catches up with the
  // time that has passed.
  Instantiate<MiniRivalPartyWin>(Node().Parent())
      ->Init({this,
              [this] {
                Open();
                gauge->Restart();
              }},
             rivalNum);
  Close();
}

void TrainingStartConfirmWindow::AddPreMissionTutorial() {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  // Without a running guide there is nothing to extend, and the window works as usual.
  if (!tutorial) return;
  const auto line = [](int index) {
    return LocalizedGroup("HOME_GAME_MISSION_TRAIN_START_TUTORIAL_SERIFU_{0}", index);
  };
  tutorial->AddInfo({{.serifu = line(0), .serifu_pos_ref = PosRef::up, .return_all_images = true},
                     {.serifu = line(1),
                      .arrow_pos = PlaceBeside(Node(), okButton, {0, 104}),
                      .arrow_pos_ref = PosRef::down,
                      .highlight_images = {okButton},
                      .return_all_images = true,
                      .restrict_tap_highlight = true}});
  // The new passes are added first, so that the skip has somewhere to go.
  tutorial->SkipToNextPass();
}

}  // namespace velumen
