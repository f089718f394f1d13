/*
 * Runs the top screen of the mission area, where the player picks one of two roads and sees the
 * state of the week's league. InitMissionTop fills both halves from DataManager, and can run again
 * on the same object, so whatever loops or ticks is stopped before it is begun anew. The two road
 * handlers leave through the MissionScreenController found above this node, and they stop the
 * bubbles' animations on the way out. The league's half has one piece of state of its own,
 * isDefault, which LayOutLeague turns into sizes and positions, while a routine renews the
 * remaining time.
 */
#include "game/mission/top/MissionTopController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/data/SageCrownColor.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/mission/LeagueShare.h"
#include "game/mission/MissionGuides.h"
#include "game/mission/stages/TrainingStageSelectController.h"
#include "game/mission/stages/VisitationStageSelectController.h"
#include "game/mission/top/LeagueItemWindow.h"
#include "game/mission/top/MissionScreenController.h"
#include "game/resources/characters/DisasterFigure.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MissionTopController> registered;

}  // namespace

void MissionTopController::InitMissionTop() {
  ShowRoads();
  ShowLeague();
  Node().FindAbove<MissionScreenController>()->SetActualScreen(MissionScreenName::MissionTop);
  // The help window is due only when its own tutorial is pending and the Mission tutorial no
  // longer is, so the two don't meet on one visit.
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::MissionOsaraiWindow) ||
      TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission))
    return;
  Util::OpenHelpWindow(Util::HelpType::Mission,
                       {this,
                        [] {
                          // Both marks are cleared in the callback given to the window and not
                          // before it opens, so the window stays due until that callback runs.
                          Util::Delete(PPKeys::NEW_USER_AND_MISSION_OSARAI_UNFINISHED);
                          TutorialUtil::EndKobetsuTutorial(KobetsuType::MissionOsaraiWindow);
                        }},
                       false);
}

// Draws the roads from the event's state at this moment. It is also the fallback of OnVisitation,
// so it has to bear being called while the screen is already up.
void MissionTopController::ShowRoads() {
  constexpr float kBreath = 3, kZoom = 1.12f, kMothScale = 12;
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  const bool has_moth = missions.HaveYakusaiEventCurrentTime();
  visitationButton->SetEnabled(has_moth);
  visitationMask->SetActive(!has_moth);
  mothBooth->SetColor(has_moth ? Color::Hex(0xFFFFFF) : Color::Hex(0x8C8299));
  moth->SetActive(has_moth);
  mothNews->SetKey(has_moth ? "MISSION_DISASTER_HERE" : "MISSION_DISASTER_NONE");
  fukidashiObjects[0]->SetSprite(has_moth ? "plate_small_event" : "plate_small_quiet");
  // The child count keeps a later call from loading a second model onto a stand that already holds
  // one. When the event is over the model stays there and only `moth` is switched off.
  if (has_moth && mothStand->ChildCount() == 0)
    LoadMiniKyara(DisasterFigureFile(missions.GetSingleYakusai().yakusai_model_id), mothStand, kMothScale, {},
                  {this, [] {}});
  // The guide follows the card in the row that GetPartyRowId(1, 0) names. If that row has no
  // character, the elder guide takes its place.
  const MissionCharaId leader =
      DataManager::my_mini().GetCardInfo(DataManager::my_mini_parties().GetPartyRowId(1, 0))->card_id;
  champion->Show(leader == MissionCharaId::none ? kElderMissionGuide : leader);

  // The old loops must end before new ones are made, or two tweens would pull at the scale of one
  // bubble.
  StopAnimations();
  for (std::size_t i = 0; i < fukidashiObjects.size(); ++i) {
    const Ref<Object> bubble = &fukidashiObjects[i]->Node();
    // A killed tween leaves its bubble at whatever size it had reached, so the size is set back
    // before the next loop starts from it.
    bubble->place.SetScale(1);
    // Bubble 0 belongs to the visitation road and rests while there is no event. It is skipped
    // only after its scale was reset, so it rests at its plain size.
    if (i == 0 && !has_moth) continue;
    // One round swells to 1.12 in 3 and shrinks back in 3, so it takes 6 in all, and it repeats
    // until StopAnimations kills it.
    zoomAnimationList.push_back(Sequence(this)
                                    .Append(ScaleTo(bubble, {kZoom, kZoom}, kBreath))
                                    .Append(ScaleTo(bubble, {1, 1}, kBreath))
                                    .Looping(-1));
  }
}

void MissionTopController::StopAnimations() {
  // The exchange empties the member before the first Kill, so a second call finds an empty list
  // and does nothing.
  for (const Tween& zoom : std::exchange(zoomAnimationList, {})) zoom.Kill();
}

void MissionTopController::ShowLeague() {
  // A new visit begins unfolded, however the panel was left the last time.
  isDefault = true;
  LayOutLeague();
  // The running countdown is stopped first, so that repeated visits don't leave several routines
  // writing to the same labels.
  countdown.Stop();
  countdown = Start(CountDownLeague());

  const SageLeagueStatusInfo& league = DataManager::sage_league_info();
  const int sage_class = ToInt(league.current_sage_class), score = league.league_score,
            next = league.next_league_score;
  // Only class 0 together with score 0 counts as having no class yet. Class 0 with 50 points
  // already shows the number 0.
  const bool has_class = sage_class != 0 || score != 0;
  const std::string none = Localized("HOME_GAME_MISSION_TOP_SAGE_CLASS_ONE");
  classText->SetText(has_class ? std::to_string(sage_class) : none);
  // The small text is filled even though it is hidden now, because folding the panel later only
  // changes the layout and reads no data.
  smallClassText->SetText(has_class ? Localized("HOME_GAME_MISSION_TOP_SMALL_SAGE_CLASS", sage_class) : none);
  leagueCrownImage->SetColor(SageCrownColor(sage_class));
  smallClassImage->SetColor(SageCrownColor(sage_class));
  scoreText->SetText(Format("{0} / {1} Pt", Util::Get3DigitSring(score), Util::Get3DigitSring(next)));
  scoreBar->SetFillAmount(LeagueShare(sage_class, score, next));
  // What is missing is the plain difference: with a score of 1200 and a goal of 1500 the text gets
  // 300.
  nextScoreText->SetText(Localized("HOME_GAME_MISSION_TOP_NEXT_LEAGUE_SCORE", next - score));
  // In the top class there is no further goal to count towards, so both score texts are hidden.
  scoreText->Node().SetActive(sage_class < kTopSageClass);
  nextScoreText->Node().SetActive(sage_class < kTopSageClass);
}

// Places every movable part from isDefault alone and sets absolute values, so it can be called at
// any time and in any state without drift. A new part that differs between the two forms needs
// both of its values here.
void MissionTopController::LayOutLeague() {
  leagueTrans->place.SetHeight(isDefault ? 234 : 133);
  leagueTrans->place.SetAnchoredY(isDefault ? -359 : -408);
  roads->place.SetAnchoredY(isDefault ? 91.9f : 42);
  scoreGauge->place.SetWidth(isDefault ? 436 : 300);
  leagueRewardButtonPos->place.SetAnchored({226, isDefault ? -63.0f : 0});
  leagueTriangle->place.SetAngle(isDefault ? 0 : 180);
  defaultObj->SetActive(isDefault);
  smallClassImage->Node().SetActive(!isDefault);
}

void MissionTopController::ChangeLeagueField() {
  isDefault = !isDefault;
  LayOutLeague();
}

// Checks the time once a minute and ends for good when the week is over. At each pass exactly one
// of the two texts is visible. With 90 seconds left it writes the time, writes it again at 30
// seconds, and notices the end on the third pass, 30 seconds after it.
Routine MissionTopController::CountDownLeague() {
  for (;;) {
    const TimeSpan left = DataManager::GetTimeDifference(DataManager::sage_league_info().week_end_time);
    const bool is_over = left <= TimeSpan();
    leagueFinishTimeText->Node().SetActive(!is_over);
    aggregatingText->SetActive(is_over);
    if (is_over) co_return;
    leagueFinishTimeText->SetText(
        Localized("HOME_GAME_MISSION_TOP_LEAGUE_END_TIME", left.Days(), left.Hours(), left.Minutes()));
    co_await Seconds(60);
  }
}

void MissionTopController::OnVisitation() {
  // Its time may have run out since the roads were shown.
  if (!DataManager::mission_select_info().HaveYakusaiEventCurrentTime()) return ShowRoads();
  const auto area = Node().FindAbove<MissionScreenController>();
  // The lambda holds `area` by value because it may run after this method has returned. The stage
  // list is initialised inside the callback, unlike the training road, which does so before it
  // asks for the change.
  area->ChangeScreen(MissionScreenName::VisitationStageSelect,
                     {this, [=, this] {
                        area->visitationStageSelect->InitVisitationStageSelect();
                        StopAnimations();
                      }});
}

void MissionTopController::OnTraining() {
  // While the PreMission tutorial is pending no rival chance is asked for, and the stage list gets
  // an empty id. Otherwise the move waits for GetRivalChanceStage to hand over the id.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) return MoveToStages({});
  GetRivalChanceStage({this, &MissionTopController::MoveToStages});
}

// The common end of both ways through OnTraining. The voice flag is set and the list prepared
// before the screens change.
void MissionTopController::MoveToStages(MissionStageId chance) {
  const auto area = Node().FindAbove<MissionScreenController>();
  DataManager::homeScreenDisplayInfo().mission_top_voice_flag = true;
  area->trainingStageSelect->InitTrainingStageSelect(chance);
  area->ChangeScreen(MissionScreenName::TrainingStageSelect, {this, &MissionTopController::StopAnimations});
}

void MissionTopController::OnLeagueRewardButton() {
  Instantiate<LeagueItemWindow>(&Node())->CreateRankingItems();
}
void MissionTopController::HelpButton() { Util::OpenHelpWindow(Util::HelpType::Mission); }
void MissionTopController::LeagueRuleButton() { Util::OpenHelpWindow(Util::HelpType::MissionLeague); }

void MissionTopController::OpenTutorial(const Ref<Object>& parent) {
  // The index is the number in the text's key, so the ten steps below need the keys 0 to 9.
  // Inserting a step means renumbering those after it.
  const auto line = [](int index) { return LocalizedGroup("HOME_GAME_MISSION_TUTORIAL_SERIFU_{0}", index); };
  // The guide stands at the left at first, moves right at step 7 for the visitation button, and is
  // back at the left for step 9. That last step has the arrow and restricts taps to the sparring
  // button, so the player goes on by the training road. The arrow's place is worked out now, from
  // where the button is when the tutorial is built.
  DataManager::InitTutorialController(
      kElderMissionGuide,
      {{.serifu = line(0), .mini_pos = {-200, -161}, .serifu_pos_ref = PosRef::up},
       {.serifu = line(1)},
       {.serifu = line(2), .highlight_images = {sparringButton}},
       {.serifu = line(3)},
       {.serifu = line(4)},
       {.serifu = line(5)},
       {.serifu = line(6)},
       {.serifu = line(7),
        .mini_pos = {200, -161},
        .highlight_images = {&visitationButton->Node()},
        .return_all_images = true},
       {.serifu = line(8)},
       {.serifu = line(9),
        .mini_pos = {-200, -161},
        .arrow_pos = PlaceBeside(*parent, sparringButton, {0, -330}),
        .highlight_images = {sparringButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      parent);
}

}  // namespace velumen
