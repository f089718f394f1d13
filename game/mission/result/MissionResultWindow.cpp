/*
 * Collects the windows that a battle calls for into a chain, then shows them one at a time in a
 * routine. Open decides on the class window and, for a Disaster, lets AddEventWindows append the
 * event's points and rewards. Show waits for each window to be pressed and closed, and after a
 * Disaster goes on to the end of a re-run and the next Disaster. The order in the chain is the
 * order on screen. The league window stands apart from the chain and is driven by the guide.
 */
#include "game/mission/result/MissionResultWindow.h"

#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/battle/model/MissionData.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardGroups.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/event/rerun/ReprintEventFinishConfirmationWindow.h"
#include "game/event/rewards/MissionEventScoreRewardWindow.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MissionResultWindow> registered;

/// Its last reward came with this battle.
bool HasRerunJustEnded() {
  const EventInfo& events = DataManager::event_info_list();
  return events.GetEventType() == EventType::multipleReplayEvent && !events.IsEndEvent() &&
         DataManager::yakusai_result_info().GetResult().is_last_reward_just_flag;
}

}  // namespace

void MissionResultWindow::Open(std::function<bool()> is_voice_playing) {
  const MissionData& battle = Battle();
  Chain chain;
  // A class of 0 before the battle gives nothing to compare with, so no window is added for it.
  if (battle.BeforeSageClass != 0 && battle.BeforeSageClass != battle.CurrentSageClass) {
    leagueClassUpWindow->Init(battle.BeforeSageClass, battle.CurrentSageClass,
                              battle.GetLeaderInfo(CampType::Own).charaId, std::move(is_voice_playing));
    chain.push_back(leagueClassUpWindow);
  }
  if (battle.IsDisaster()) AddEventWindows(chain);
  Start(Show(std::move(chain)));
}

void MissionResultWindow::AddEventWindows(Chain& chain) {
  const EventInfo& events = DataManager::event_info_list();
  const YakusaiResultInfo::Info& result = DataManager::yakusai_result_info().GetResult();
  const int before = result.last_event_point, now = events.GetEventPointCount();
  // The battle's result holds the points before, the event holds those of now. Without a gain
  // there is neither a points window nor a reward to look for.
  if (now <= before) return;
  const ItemID item = events.GetEventPointID();
  eventPointGetWindow->Open(now, before, result.special_bonus_event_pt,
                            Format("item_icon_outline_{0}", ToInt(item)),
                            DataManager::item_table().GetInfo(item).name, 0);
  chain.push_back(eventPointGetWindow);

  const EventTopInfo& ladder = events.GetEventTopInfo(events.GetEventId());
  // reward_point, event_scenario_id and reward are read with the same index, so they must stay
  // equally long and in the same order.
  for (std::size_t rung = 0; rung < ladder.reward_point.size(); ++rung) {
    const int points = ladder.reward_point[rung], story = ladder.event_scenario_id[rung];
    // Takes the rungs above `before` up to and including `now`. From 400 to 1000 points, the rungs
    // at 700 and 1000 count, while the one at 400 was reached earlier.
    if (points <= before || points > now) continue;
    const RewardGroup group = DataManager::reward_group_table().GetInfo(ladder.reward[rung]);
    // A story id below 1 stands for no story, and one that is already unlocked is not announced
    // again.
    const bool brings_story = story >= 1 && !DataManager::scenario_select_info().EventStoryIsUnlocked(story);
    // Passes over a rung whose keepsake is already owned, or one that would open an empty window.
    if (OwnsKeepsakeOf(group) || (group.info.empty() && !brings_story)) continue;
    // Each rung gets its own window, since several can wait in the chain at once.
    const auto window = Instantiate<MissionEventScoreRewardWindow>(&Node());
    window->rewardText->SetText(Localized("MISSION_RESULT_WINDOW_REWARD_TEXT", Util::Get3DigitSring(points)));
    DataManager::GetRewardItemList(group, window->itemBase);
    if (brings_story) DataManager::GetEventScenarioReward(window->itemBase);
    chain.push_back(window);
  }
}

// The chain is taken by value because the routine outlives the call in Open; a reference would
// dangle after the first wait.
Routine MissionResultWindow::Show(Chain chain) {
  for (const Ref<ResultPanel>& panel : chain) {
    panel->GetWindow()->Open();
    // Waits for the press and then for the end of the closing, so the next window does not open
    // over this one.
    co_await Called([&](Callback<> pressed) { panel->GetCloseButton()->OnClick.Add(pressed); });
    co_await Called([&](Callback<> closed) { panel->GetWindow()->Close(closed); });
  }
  if (!Battle().IsDisaster()) co_return;
  if (!chain.empty() && HasRerunJustEnded()) {
    // Reset before the notice opens, so that the same last reward does not announce the end a
    // second time.
    DataManager::yakusai_result_info().ResetRewardJustTaken();
    co_await Called([this](Callback<> closed) {
      Instantiate<ReprintEventFinishConfirmationWindow>(&Node())->Init(closed);
    });
  }
  OpenDisasterAppear();
}

void MissionResultWindow::OpenDisasterAppear() {
  const MissionSelectInfo::YakusaiInfo& next = DataManager::yakusai_result_info().GetResult().next_yakusai;
  if (!next.Exist()) return;
  // Postponing hides the view at once, with false. Discontinuing posts to the server first and
  // hides it, with true, only in the callback of that request. The third choice leaves for the
  // event.
  disasterAppear->Initialize({.onClickPostpone = {this, [this] { disasterAppear->Hide(false); }},
                              .onClickDiscontinue = {this,
                                                     [this] {
                                                       Post(MissionDisasterStopApi(),
                                                            {this, [this] { disasterAppear->Hide(true); }});
                                                     }},
                              .onClickSubjugation = {this, [] { DataManager::GoToYakusaiEvent(); }}});
  disasterAppear->Show(next, {});
}

void MissionResultWindow::OpenLeagueJoinWindow() { leagueJoinWindow->Open(); }

void MissionResultWindow::CloseLeagueJoinWindow() {
  // The guide moves on from the closing callback, and only if there is one, so the window also
  // closes without a guide.
  leagueJoinWindow->Close({this, [] {
                             if (const auto tutorial = MiniTutorialController::Instance())
                               tutorial->SkipToNextPass();
                           }});
}

}  // namespace velumen
