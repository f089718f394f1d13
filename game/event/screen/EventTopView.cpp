/*
 * Fills the event's top page from the player's data and leads on to votes, draws, bingo, missions
 * and re-runs. Init sets what belongs to the event as a whole, such as logo, background and
 * period, while SwitchScreenUIs redoes what changes with points, items, teams and time. Within
 * SwitchScreenUIs the order counts, because later steps read or override what earlier ones have
 * switched. Choosing a re-run raises selectEventWinRefreshFlag, which ShowNextReward reads and
 * ShowSelectMultipleRreplayWin lowers again.
 */
#include "game/event/screen/EventTopView.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/data/RewardLadder.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/rerun/ReprintEventIkuseiConfirmWindow.h"
#include "game/event/rerun/ReprintEventWindow.h"
#include "game/event/screen/EventController.h"
#include "game/event/screen/EventFavourites.h"
#include "game/event/screen/EventTopController.h"
#include "game/event/vote/VoteWindows.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<EventTopView> registered;

constexpr EventId kCollaborationEvent{27};

const EventInfo& ListedEvents() { return DataManager::event_info_list(); }
bool IsOfKind(EventType kind) { return ListedEvents().GetEventType() == kind; }
bool IsBoxClosed() { return HasPassed(DataManager::event_boxgacha_info().box_close_date); }
int HeldOf(ItemID item) { return DataManager::my_item().GetitemCount(item); }

// Only the last entry is compared, so the points must be in ascending order. With 100, 500 and
// 1000 in the list, 1000 points give true and 999 false. An event without any reward points counts
// as reached.
bool HasReachedLastRung() {
  const std::vector<int>& points = ListedEvents().Current().actualTopInfo.reward_point;
  return points.empty() || EventTopInfo::actual_point() >= points.back();
}

// The label has to agree with where OnMissionButton leads, so the tests are the same in both. For
// yakusai the first test must come first: when no such event is current, it falls through to the
// label shared with ikusei.
const char* MissionButtonKey() {
  const EventContentsId contents = ListedEvents().GetContentsId();
  if (contents == EventContentsId::yakusai &&
      DataManager::mission_select_info().HaveYakusaiEventCurrentTime())
    return "HOME_GAME_EVENT_TOP_GO_YAKUSAI_BUTTON";
  return contents == EventContentsId::yakusai || contents == EventContentsId::ikusei
             ? "HOME_GAME_EVENT_TOP_GO_IKUSEI_BUTTON"
             : "HOME_GAME_EVENT_TOP_GO_SHOP_BUTTON";
}

// Decides on the exclamation mark alone; OnItemShopButton does not ask it. Holding exactly the
// price is enough: with 10 pieces required, 10 held give true and 9 give false. A closed box gives
// false however many are held.
bool CanUseKindButton() {
  const EventBoxGachaInfo& box = DataManager::event_boxgacha_info();
  // The card that was last seen is newer than what home said of the stage.
  const int stage = std::max(DataManager::bingoInfo().bingo_stage, ListedEvents().GetBingoStageId());
  switch (ListedEvents().GetEventType()) {
    case EventType::vote:
      return HeldOf(DataManager::event_vote_info().vote_item_id) >= 1;
    case EventType::boxGacha:
      return !IsBoxClosed() && HeldOf(box.piece_id) >= box.required_piece_count;
    case EventType::bingo:
      return Bingo::HeldBalls(stage) >= Bingo::StageRow(stage).cost_item_num;
    default:
      return false;
  }
}

}  // namespace

void EventTopView::Build() {
  const std::pair<const char*, void (EventTopController::*)()> buttons[] = {
      {"backButton", &EventTopController::OnBackButton},
      {"ruleButton", &EventTopController::OnRuleButton},
      {"specialCardDetailButton", &EventTopController::OnSpecialEffectCardButton},
      {"myRankingPos/rankingButtonButton", &EventTopController::OnRankingButton},
      {"rewardListButton", &EventTopController::OnRewardListButton},
      {"eventStoryButton", &EventTopController::OnEventStoryButton}};
  // The controller is looked up at each click and not here, so Build itself does not need one
  // above the view.
  for (const auto& [name, deed] : buttons)
    Node().Child(name)->Find<QxButton>()->OnClick.Add(this, [this, deed] { (*Controller().*deed)(); });
}

void EventTopView::Init() {
  EventTopViewBase::Init();
  SwitchScreenUIs();
  // The background is drawn anew at each Init, whereas a mere refresh through SwitchScreenUIs
  // keeps the picture.
  Controller()->SetBg(ResourceManager::Instance()->GetSpriteDirect(EventTopController::DrawBackgroundName()));
  favourites->Show();
  veloriCopyrightText->SetActive(ListedEvents().GetEventId() == kCollaborationEvent);
  ShowPicture(eventLogoImg, EventTopController::LogoName(), PictureSize::Native);

  const ValidPassesInfo& passes = DataManager::valid_passes_info();
  eventTokkouPassImage->SetActive(passes.IsEventLimitedPass());
  eventTokkouPassText->SetKey(passes.eventPassProductType == ManaShopProductType::EventPassAll
                                  ? "EVENT_TOP_PASS_ALL"
                                  : "EVENT_TOP_PASS_POINTS");
  eventPeriodText->SetText(EndTimeToString(ListedEvents().Current().actualTopInfo.end_time));
  // Without a date text the label's whole parent is hidden, together with anything else that lies
  // under it.
  eventPeriodText->Node().Parent()->SetActive(!eventPeriodText->Text().empty());
  eventStoryButton->SetActive(
      !DataManager::event_scenario_table().GetScenarioChapterList(ListedEvents().GetReplayEventId()).empty());
  // Asked here and not in SwitchScreenUIs, so that a refresh does not bring up the window again.
  if (IsOfKind(EventType::vote)) CheckVoteInterimWindow();
}

void EventTopView::SwitchScreenUIs() {
  const EventInfo& events = ListedEvents();
  missionButtonText->SetKey(MissionButtonKey());
  ShowKindButton();
  // Kinds other than a vote have no teams and pass 0, which hides the icon.
  SwitchTeamIcon(IsOfKind(EventType::vote) ? DataManager::event_vote_info().vote_chosen_team_no : 0);

  const bool is_choice = IsOfKind(EventType::multipleReplayEvent);
  multipleRreplayIcon->SetActive(is_choice);
  // The counter stays hidden while no re-run has been completed. After two completed ones the text
  // reads 3, the number of the one that follows.
  multipleRreplayCountRect->SetActive(is_choice && events.GetCompletedMultipleCount() != 0);
  multipleRreplayCountText->SetText(std::to_string(events.GetCompletedMultipleCount() + 1));

  allPointCountText->SetText(Util::Get3DigitSring(EventTopInfo::actual_point()) + "pt");
  allPointNameText->SetText(Localized("HOME_GAME_EVENT_TOP_ALL_COUNT_TITLE",
                                      DataManager::item_table().GetInfo(events.GetEventPointID()).name));
  ShowPicture(itemIconImage, Util::Named(Util::item_icon_outline, events.GetEventPointID()),
              PictureSize::Native);
  // This has to come before the panels are switched below: it opens or closes
  // selectMultipleRreplayWin, which decides whether the next reward is visible.
  ShowNextReward();

  const bool has_ended = events.IsEndEvent(events.GetEventId());
  // Comes after the kind button, the team icon and the next reward, because it overrides them: it
  // closes the window for choosing a re-run, and for a vote it hides the button and replaces the
  // chosen team.
  if (has_ended) ShowFinish();
  eventFinishPos->SetActive(has_ended);
  nextPointRewardPos->SetActive(!has_ended && !selectMultipleRreplayWin->IsSwitchedOn());
  // The way to the missions goes together with the next reward, so it disappears both after the
  // end and while a re-run is being chosen.
  missionButtonPos->SetActive(nextPointRewardPos->IsSwitchedOn());
}

void EventTopView::ShowKindButton() {
  const bool is_vote = IsOfKind(EventType::vote), is_box = IsOfKind(EventType::boxGacha);
  // For kinds without such a button the icon and the text below still become those of bingo, which
  // nobody sees because the button is hidden.
  itemShopButtonPos->SetActive(is_vote || is_box || IsOfKind(EventType::bingo));
  itemShopIcon->SetSprite(is_vote ? "thing_ticket" : is_box ? "thing_piece" : "bingo_ball_1");
  itemShopText->SetKey(is_vote ? "EVENT_TOP_VOTE" : is_box ? "EVENT_BOX_TITLE" : "EVENT_BINGO_TITLE");
  // A vote leaves the button where it stands; the other kinds move it to the place from the
  // setting.
  if (!is_vote) itemShopButtonPos->place.SetAnchored(stallButtonAt);
  // For a closed box the button is covered in grey but not removed. OnItemShopButton makes the
  // same test and answers with the end dialog.
  itemShopButtonGrayOut->SetActive(is_box && IsBoxClosed());
  RefreshBikkuriMark();
}

void EventTopView::RefreshBikkuriMark() { bikkuriObj->SetActive(CanUseKindButton()); }

void EventTopView::ShowNextReward() {
  const RewardLadder ladder = PointLadder();
  const int points = EventTopInfo::actual_point(), index = GetNextRewardGroupIdIndex(points, ladder);
  const bool is_choice = IsOfKind(EventType::multipleReplayEvent);
  // In a choice of re-runs, reaching the last rung removes the reward and opens the window for
  // choosing instead. When a re-run has just been chosen, the flag keeps the reward on view for
  // this pass. Other kinds keep showing the last rung.
  const bool has_next = index >= 0 && index < std::ssize(ladder) &&
                        (!is_choice || !HasReachedLastRung() || selectEventWinRefreshFlag);
  // The parent is filled afresh below; without this the items would pile up with each refresh.
  DestroyChildrenOf(pointRewardParent);
  pointRewardCountText->SetText("");
  if (has_next) {
    const LadderRung& rung = ladder[index];
    DataManager::GetRewardItemList(DataManager::reward_group_table().GetInfo(rung.reward), pointRewardParent);
    // With all reached the last one stays; no points are missing any more.
    const bool is_reached = rung.point <= points;
    const int story = rung.event_scenario_id;
    // A story is added to the items while it is still locked, or once the rung is reached. A
    // scenario id of 0 means that the rung has none.
    if (story > 0 && (is_reached || !DataManager::scenario_select_info().EventStoryIsUnlocked(story)))
      DataManager::GetEventScenarioReward(pointRewardParent);
    nextRewardTitle->SetKey(is_reached ? "EVENT_TOP_LAST_REWARD" : "EVENT_TOP_NEXT_REWARD");
    // The text gives the points still missing: for a rung at 500 and a player with 320 it says
    // 180.
    pointRewardCountText->SetText(
        is_reached ? Localized("EVENT_TOP_ALL_REACHED")
                   : Localized("HOME_GAME_EVENT_TOP_POINT_COUNT", Util::Get3DigitSring(rung.point - points)));
  }
  // Called even when there is nothing to open, since it also lowers the flag and closes a window
  // left from before.
  ShowSelectMultipleRreplayWin(!has_next && is_choice);
}

void EventTopView::ShowSelectMultipleRreplayWin(bool show) {
  selectMultipleRreplayWin->SetActive(show);
  // The flag serves one pass, and ShowNextReward has read it by now. Left raised, it would keep
  // the window from opening when the last rung of the new re-run is reached.
  selectEventWinRefreshFlag = false;
  // The re-run in play is not yet among the completed ones, hence the - 1. Of five re-runs with
  // three completed, 3 < 4 says that another follows; with four completed the current one is the
  // last.
  const bool has_more =
      ListedEvents().GetCompletedMultipleCount() < DataManager::multipleReplayDataTable().GetEventCount() - 1;
  selectEventText->SetActive(has_more);
  finishEventText->SetActive(!has_more && HasReachedLastRung());
}

void EventTopView::ShowFinish() {
  ShowSelectMultipleRreplayWin(false);
  // Only a vote has a result to announce; for the other kinds the finish text is left as it is.
  if (!IsOfKind(EventType::vote)) return;
  itemShopButtonPos->SetActive(false);
  const EventVoteInfo& vote = DataManager::event_vote_info();
  // Both are needed for a result: the counting is over and a winner is known. A winning team of 0
  // still reads as counting.
  const bool is_counted = vote.vote_state != EventVoteInfo::kBeingCounted && vote.vote_win_team_no != 0;
  eventFinishText->SetKey(is_counted ? "HOME_GAME_EVENT_TOP_VOTE_FINISH"
                                     : "HOME_GAME_EVENT_TOP_VOTE_FINISH_COUNTING");
  // While there is no result, 0 takes away the chosen team's icon that SwitchScreenUIs has just
  // set, so that it is not mistaken for the winner.
  SwitchTeamIcon(is_counted ? vote.vote_win_team_no : 0);
  if (!is_counted) return;
  eventFinishText->Node().place.SetSize({500, 144});
  eventFinishText->Node().place.SetAnchoredX(170);  // it makes room for the winner
  myTeamImage->SetActive(false);
  winnerTeamImage->SetActive(true);
  teamIconFrameImage->Node().place.SetAnchored(winnerAt);
}

// Also given to EventVoteSelectWindow as its callback. Team 0 stands for no team, so the frame is
// hidden and no name is looked up.
void EventTopView::SwitchTeamIcon(int teamNo) {
  teamIconFrameImage->Node().SetActive(teamNo != 0);
  if (teamNo != 0)
    teamIconFrameImage->Show(ListedEvents().GetEventId(), teamNo,
                             DataManager::event_vote_info().TeamName(teamNo));
}

void EventTopView::CheckVoteInterimWindow() {
  // The preference is compared with the current event's id, so a record from another event does
  // not hold the window back. It is only read here. The window is handed OnItemShopButton, which
  // leads on to the ranking or to the choice of a team.
  if (DataManager::event_vote_info().vote_state == EventVoteInfo::kInterimIsOut &&
      Util::LoadInt(PPKeys::EVENT_VOTE_INTERIM_CHECK) != ToInt(ListedEvents().GetEventId()))
    Instantiate<EventVoteInterimResultWindow>(WinParent())->Init({this, &EventTopView::OnItemShopButton});
}

Ref<Object> EventTopView::WinParent() const { return EventController::Above(*this)->winParent; }

void EventTopView::OnItemShopButton() {
  const Ref<EventController> controller = EventController::Above(*this);
  if (IsOfKind(EventType::bingo)) return controller->OpenBingo();
  if (IsOfKind(EventType::boxGacha)) return IsBoxClosed() ? ShowEventEndDialog() : controller->OpenBoxGacha();
  // What is left is a vote, as ShowKindButton hides the button for the remaining kinds. With a
  // team chosen the ranking opens; without one the selection does.
  if (DataManager::event_vote_info().vote_chosen_team_no != 0)
    return controller->OpenRankingOrReward(RankingOrReward::Vote);
  Instantiate<EventVoteSelectWindow>(WinParent())->Init({this, &EventTopView::SwitchTeamIcon});
}

void EventTopView::OnMissionButton() {
  const EventContentsId contents = ListedEvents().GetContentsId();
  if (contents == EventContentsId::yakusai &&
      DataManager::mission_select_info().HaveYakusaiEventCurrentTime())
    return DataManager::GoToYakusaiEvent();
  if (contents == EventContentsId::yakusai || contents == EventContentsId::ikusei) return LeadTo::Training();
  // MissionButtonKey has one label for both of these ways.
  contents == EventContentsId::kunren ? LeadTo::EventStages() : LeadTo::Missions();
}

void EventTopView::OnReprintEventButton() {
  // While IsIkusei holds, the confirmation window comes in place of the list of re-runs.
  if (DataManager::user_training_data().IsIkusei())
    return Instantiate<ReprintEventIkuseiConfirmWindow>(WinParent())->Present();
  const Ref<ReprintEventWindow> window = Instantiate<ReprintEventWindow>(WinParent());
  window->OnChosen.Add(this, [this] {
    // Raised before the call, because choosing a re-run brings Init again, and ShowNextReward has
    // to find the flag set by then.
    selectEventWinRefreshFlag = true;
    EventController::Above(*this)->InitEventController();
  });
  window->SetUp();
}

}  // namespace velumen
