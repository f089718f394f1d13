/*
 * Runs a three-lane race from the bet to the reward window as one coroutine, Play, while
 * OnAnimated does what has to follow the moving stage. A runner's index is his starting lane, and
 * it serves the tap, the posted choice and the goal that the course works out. The course is drawn
 * only after the bet has been accepted, and the prizes are then laid so that the picked runner
 * ends at the first reward group. A skip leads to the same end, since the goals come from the
 * course and not from where the runners are.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/loginbonus/anniversary/AnniversaryEndpoints.h"
#include "game/loginbonus/anniversary/AnniversaryShow.h"
#include "game/loginbonus/race/RaceCourse.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {

/// The first anniversary: the player picks one of three runners, and the day's reward waits at the end of
/// whichever lane the barricades lead him into.
class AnniversaryLoginBonusController : public AnniversaryShow {
 public:
  void OnAnimated() override;

 private:
  // The lane is the one he runs in now, and next_pair the first pair of barricades he has not yet
  // dealt with; ChangeLanes moves both on.
  struct Runner {
    MissionCharaId id;
    BonusActor actor;
    int lane = 0;
    int next_pair = 0;
  };
  // The stage takes playTime seconds for a leg and scrolls by the goal positions, while kFinishX
  // is where the runners themselves stop.
  static constexpr float playTime = 10, halfGoalPos = 2000, goalPos = 4000, kFinishX = 3850;
  static float FeetY(int lane) { return 100 - 350.0f * lane; }
  static AnniversaryLoginBonusInfo& Record() { return DataManager::login_offers().anniv_logbo_info; }

  std::vector<MissionCharaId> Cast() const override {
    return {Record().chara_ids.begin(), Record().chara_ids.end()};
  }
  void SetUp() override;
  Task Play() override;
  Task StartLogoAnimation();
  void TapChara(int index);
  Task Bet();
  void PlaceBarricadesAndGoal();
  Task CloudAnimation();
  Task PlayCharaRun();
  Task RunLeg(float stage_x, float runner_x);
  Task SpecialBarricadeAction();
  void ChangeLanes();
  Task SkipToLastStretch();
  Task OpenItemBox();

  Links<Object> scenery{this, "scenery"};
  Links<Object> tracks{this, "track"};
  Link<Object> stage{this, "stage"};
  Link<Object> props{this, "props"};
  Link<Object> runner_parent{this, "runners"};
  TemplateLink barricade{this, "barricade"};
  TemplateLink cracker{this, "cracker"};
  TemplateLink goal{this, "goal"};
  Link<Object> selectArrow{this, "selectArrow"};
  Links<Object> clouds{this, "cloud"};
  Link<CanvasGroup> picking{this, "picking"};
  Link<CanvasGroup> startGroup{this, "startGroup"};
  Link<QxButton> startButton{this, "raceButton"};
  Link<Image> titleLogoCurtain{this, "titleLogoCurtain"};
  Link<Image> itemBox{this, "itemBox"};
  Link<Object> boxBurst{this, "boxBurst"};
  Operation tap_chara{this, "TapChara", &AnniversaryLoginBonusController::TapChara};

  std::vector<Runner> runners;  // by the lanes in which they start
  std::vector<Ref<Object>> crackers;
  std::vector<RewardGroup> rewards;
  RaceCourse course;
  int picked = -1;
  bool lastDay = false;
  bool is_running = false;
};

namespace {
const Registered<AnniversaryLoginBonusController> registered;
}

void AnniversaryLoginBonusController::SetUp() {
  AudioManager::Instance()->PlayBgm("omoshiroi_bgm");
  lastDay = Record().GetCountDownDay() == 0;
  ShowDeadline(Record().end_time, "yyyy/MM/dd HH:mm:ss");
  // At least three ids are needed, one for each lane; the shuffle decides who starts where.
  std::vector<MissionCharaId> ids = Cast();
  Service<Random>().Shuffle(ids);
  for (int lane = 0; lane < RaceCourse::kLanes; ++lane)
    runners.push_back({ids[lane], BonusActor(ids[lane], runner_parent, 14, {-200, FeetY(lane)}), lane});
}

Task AnniversaryLoginBonusController::Play() {
  co_await StartLogoAnimation();
  co_await Bet();
  if (!Record().already_start) {  // the server kept refusing; the next login offers it again
    Record().already_start = true;
    co_return;
  }
  for (const RewardGroupId group : Record().reward_group_ids)
    rewards.push_back(DataManager::reward_group_table().GetInfo(group));
  runners[picked].actor.Play(MiniKyaraAnimation::win);
  PlaceBarricadesAndGoal();

  skipButton->Node().SetActive(true);
  Start(CloudAnimation());
  co_await Skippable(PlayCharaRun());
  // Must come before the skip's placement: at x = 3500 the runners are past the turning point of
  // every pair, and ChangeLanes would go on to move them out of their goal lanes.
  is_running = false;
  if (was_skipped) co_await SkipToLastStretch();
  runners[picked].actor.Play(MiniKyaraAnimation::win);
  PlaySe("mission_win_se");
  co_await Seconds(2);

  if (lastDay) co_await OpenItemBox();
  // The day's own group is the first; the others were only for the gates of the other lanes.
  if (!lastDay) rewards.resize(1);
  co_await ShowRewards(
      {.rewards = rewards,
       .header = lastDay ? Localized("LAST_DAY") : Localized("ELAPSED_DAY", Record().GetElapsedDay() + 1),
       .has_plain_stones = true});
}

Task AnniversaryLoginBonusController::StartLogoAnimation() {
  co_await Seconds(1);
  bool is_cut_short = false;
  if (lastDay) {
    StampDay(Localized("LAST_DAY"));
    PlaySe("user_rankup2_se");
    co_await Seconds(0.5);
    PlaySe("weekly_classreward1_se");
    co_await Seconds(4.5);
    co_await FadeTo(stamp, 0, 1);
  } else {
    StampDay(Localized("LOGIN_BONUS_DAYS_LEFT", Record().GetCountDownDay()));
    PlaySe("mission_stamp_se");
    // Index 1 is the tap. If it comes before the stamp has faded, RaiseLogo gets 0 in place of
    // 1.5.
    is_cut_short = co_await FirstOf(FadeTo(stamp, 0, 1).Delayed(1), WaitTap(2)) == 1;
    tapButton->Node().SetActive(false);
  }
  stamp->Node().SetActive(false);
  PlaySe("user_rankup3_se");
  RaiseLogo(is_cut_short ? 0 : 1.5f, 0.7f);
  co_await FadeTo(titleLogoCurtain, 0, 1);
  titleLogoCurtain->Node().SetActive(false);
}

void AnniversaryLoginBonusController::TapChara(int index) {
  if (std::exchange(picked, index) == index) return;
  PlaySe("sd_tap_se");
  selectArrow->SetActive(true);
  startGroup->SetAlpha(1);
  startGroup->SetInteractable(true);
}

Task AnniversaryLoginBonusController::Bet() {
  constexpr int kTries = 3;
  // A refused choice brings the picking back, three rounds at most. An accepted one sets
  // already_start, which ends the loop and lets Play go on.
  for (int tries = 0; tries < kTries && !Record().already_start; ++tries) {
    picking->Node().SetActive(true);
    co_await NextClick(startButton);
    picking->Node().SetActive(false);
    if (co_await Posted(FirstAnnivLogBoSelectAPI(runners.at(picked).id))) Record().already_start = true;
  }
}

void AnniversaryLoginBonusController::PlaceBarricadesAndGoal() {
  const auto put = [this](const Template& what, float x, float y) {
    const Ref<Object> made = what.Make(props);
    made->place.SetAnchored({x, y});
    return made;
  };
  course = RaceCourse::Drawn(Service<Random>());
  for (int pair = 0; pair < RaceCourse::barricadeCount; ++pair) {
    for (const int lane : {RaceCourse::kMiddle, course.barricadeLaneNum[pair]}) {
      MoveToY(put(barricade, RaceCourse::barricadePos[pair], FeetY(lane) + 60), 30, 0.5f)
          .Relative()
          .Looping(-1, Loop::ThereAndBack);
    }
  }
  std::vector<RewardGroup> by_lane = rewards;
  // The first group goes to the lane where the picked runner ends. With sides {0, 2, 0, 2} and a
  // start in lane 0 he passes through 1, 2, 2 and 1, so groups 0 and 1 change places. Working on a
  // copy leaves rewards in its order for the reward window. There must be a group for each lane.
  std::swap(by_lane[0], by_lane[course.GoalLane(picked)]);
  for (int lane = 0; lane < RaceCourse::kLanes; ++lane) {
    crackers.push_back(put(cracker, halfGoalPos + 200, FeetY(lane) + 100));
    const Ref<Object> gate = put(goal, goalPos + 200, FeetY(lane) + 126);
    const std::vector<RewardInfo>& prize = by_lane[lane].info;
    ShowAsPicture(gate->FindBelow<PresentItem>(), lastDay || prize.empty() ? RewardInfo() : prize[0]);
    gate->Child("box")->SetActive(lastDay);
  }
}

Task AnniversaryLoginBonusController::CloudAnimation() {
  for (const Ref<Object>& cloud : clouds) {
    PlaySe("epi_cutin1_se");
    MoveToX(cloud, 650, 0.7f).Then({cloud, [cloud] { cloud->SetActive(false); }});
    co_await Seconds(0.4);
  }
}

Task AnniversaryLoginBonusController::PlayCharaRun() {
  // Play starts the clouds without waiting for them, so this pause is what gives them time to
  // leave.
  co_await Seconds(2.1);
  is_running = true;
  co_await RunLeg(-halfGoalPos, 1800);
  co_await SpecialBarricadeAction();
  co_await RunLeg(-goalPos, kFinishX);
}

// The stage and the runners move at once, and the leg is over when the slowest of them is done. A
// runner of speed 0.95 needs 10 / 0.95, about 10.5 seconds, half a second more than the stage; one
// of 1.38 needs about 7.2.
Task AnniversaryLoginBonusController::RunLeg(float stage_x, float runner_x) {
  std::vector<Tween> legs{MoveToX(stage, stage_x, playTime).With(Ease::Linear).In(scope)};
  for (const Runner& runner : runners) {
    const BonusActor actor = runner.actor;
    actor.Play(MiniKyaraAnimation::run);
    legs.push_back(MoveToX(actor.feet, runner_x, playTime / RunnerSpeed(runner.id))
                       .With(Ease::Linear)
                       .In(scope)
                       .Then({this, [actor] { actor.Stop(MiniKyaraAnimation::run); }}));
  }
  for (const Tween& leg : legs) co_await leg;
}

// The stage rests at -2000 and the runners at 1800, 400 short of the crackers, which burst in all
// three lanes at once.
Task AnniversaryLoginBonusController::SpecialBarricadeAction() {
  runners[picked].actor.Play(MiniKyaraAnimation::attack);
  PlaySe("mission_skillcutin2_se");
  co_await Seconds(1);
  PlaySe("mission_attack_se");
  co_await Seconds(0.6);
  PlaySe("cracker_se");
  for (const Ref<Object>& each : crackers) {
    SetOff(each->Child("burst"));
    FadeTo(each->Find<Image>(), 0, 0.3f);
  }
  co_await Seconds(1);
}

void AnniversaryLoginBonusController::OnAnimated() {
  // The stage moves towards negative x, so this grows up to 4000. The scenery goes half as fast as
  // the tracks, and each lane has a fixed offset.
  const float scrolled = -stage->place.Anchored().x;
  for (int lane = 0; lane < RaceCourse::kLanes; ++lane) {
    Scroll(scenery[lane], scrolled / 2 + 70 * lane);
    Scroll(tracks[lane], scrolled + 105 * lane);
  }
  if (picked >= 0)
    selectArrow->place.SetAnchored(runners[picked].actor.feet->place.Anchored() + Vec2{0, 220});
  if (!is_running) return;
  ChangeLanes();
  constexpr float kTooLateToSkip = 3300;
  // Reached (3300 - 2000) / 200 = 6.5 seconds into the second leg.
  if (scrolled >= kTooLateToSkip) skipButton->Node().SetActive(false);
}

void AnniversaryLoginBonusController::ChangeLanes() {
  for (Runner& runner : runners) {
    const Ref<Object> feet = runner.actor.feet;
    if (runner.next_pair == RaceCourse::barricadeCount) continue;
    // He turns 200 units before the barricade, so the pairs at 200, 1000, 2700 and 3400 take
    // effect at 0, 800, 2500 and 3200. Two fall in the first leg, which ends at 1800, and two in
    // the second.
    if (RaceCourse::barricadePos[runner.next_pair] > feet->place.Anchored().x + 200) continue;
    // The pair counts as passed even when it leaves his lane as it is, as a pair with side 2 does
    // for lane 0.
    const int lane = course.LaneAfter(runner.next_pair++, runner.lane);
    if (std::exchange(runner.lane, lane) == lane) continue;
    PlaySe("cooking_treat_se");
    MoveToY(feet, FeetY(lane), 2.5f).With(Ease::OutSine).In(scope);
  }
}

Task AnniversaryLoginBonusController::SkipToLastStretch() {
  stage->place.SetAnchoredX(-goalPos);
  // Three starts give three different goal lanes, because each pair only swaps two lanes, so no
  // two runners are put in the same one.
  for (int start = 0; start < RaceCourse::kLanes; ++start) {
    const BonusActor& actor = runners[start].actor;
    const float y = FeetY(course.GoalLane(start));
    actor.feet->place.SetAnchored({3500, y});
    actor.RunTo({kFinishX, y}, 3).With(Ease::InSine);
  }
  co_await Seconds(3.5);
}

Task AnniversaryLoginBonusController::OpenItemBox() {
  titleLogoCurtain->Node().SetActive(true);
  FadeTo(titleLogoCurtain, 0.7f, 0.2f);
  itemBox->Node().SetActive(true);
  PlaySe("gacha_tap_se");
  co_await Seconds(0.8);
  PlaySe("gacha_change_se");
  itemBox->SetSprite("chest_rare_open");
  SetOff(boxBurst);
  co_await Seconds(1.2);
  itemBox->Node().SetActive(false);
  titleLogoCurtain->Node().SetActive(false);
}

}  // namespace velumen
