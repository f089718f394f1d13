/*
 * Registers named showings of the event screens, each with a function that builds its screen on a
 * given stage. Many of these come from On, which logs the sample player in on a day, brings up the
 * home scene and taps through to the wanted screen; others put a single window on the stage and
 * hand it made-up data. Ranking, OnCard, Banner and Earned run another such function first and go
 * on from where it stops. DataManager is shared by all of them, so a login has to come before any
 * change to its data.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/ServerClock.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/event/bingo/BingoAnimationController.h"
#include "game/event/bingo/rules/EventBingoInfo.h"
#include "game/event/bingo/windows/BingoGetRewardWindow.h"
#include "game/event/rerun/ReprintEventFinishConfirmationWindow.h"
#include "game/event/rerun/ReprintEventIkuseiConfirmWindow.h"
#include "game/event/rewards/EventRankingPages.h"
#include "game/event/screen/EventController.h"
#include "game/event/stamps/StampRallyRewardWindows.h"
#include "game/event/vote/VoteWindows.h"
#include "game/event/workbench/EventDays.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Accounts.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

// Waits for at most 150 steps of 0.1, fifteen seconds of play, and then half a second more. It
// does not report a failure, so the caller's tap meets the object in whatever state it is.
void PlayUntilTouchable(const char* object) {
  for (int i = 0; i < 150 && !player::CanTouch(object); ++i) Engine::Get().Play(0.1, 0.05);
  Engine::Get().Play(0.5, 0.05);
}

void TapEach(const std::vector<const char*>& objects) {
  for (const char* object : objects) {
    PlayUntilTouchable(object);
    player::Tap(object);
  }
}

/// With enough in the bag for any stall, and the event's introduction seen.
void LogInOn(DateTime day) {
  // The server's clock and the items are set before LogIn, so that the login already brings them.
  // The event's id is read from the data after it, which is why the introduction is marked as seen
  // last.
  SampleGame& game = Service<SampleGame>();
  game.Server().SetNow(day);
  game.Server().EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    for (const auto& [item, count] : {std::pair{"12000", 240}, {"13000", 48}, {"501", 340}, {"503", 720}})
      user["items"].Set(item, count);
  });
  // The workbench has logged in on another day, and the game would send the player to the title.
  DataManager::SetServerTime(day);
  if (SceneManager::Instance()->DateChangeCheck()) ErrorManager::Instance()->CloseAllErrorWin();
  game.LogIn();
  game.SkipFirstVisits();
  Util::SaveInt(PPKeys::EVENT_TOP_ENTER, ToInt(DataManager::event_info_list().GetEventId()));
}

/// From the event's top, or from home where a re-run must be chosen first.
Showing::Open On(DateTime day, std::vector<const char*> taps = {}) {
  // The day and the taps are captured by copy, because the function runs after this call has
  // returned.
  return [=](Object& stage) {
    LogInOn(day);
    // The screen to start on must be set before the scene is built. Where a re-run has to be
    // chosen first the player stays at home, and the lists of taps for such a day begin with
    // eventButton.
    if (!DataManager::event_info_list().NeedsReplayChoice())
      DataManager::homeScreenDisplayInfo().SetEventScreen();
    Instantiate("HomeScene", stage.Parent());
    TapEach(taps);
  };
}

const Showing top("EventTop", On(EventDays::kNormal));
const Showing top_over("EventTopOver", On(EventDays::kNormalOver));
const Showing top_box("EventTopBox", On(EventDays::kBox));
// Choosing a team leads back to the top, which is then shown for a player who belongs to one.
const Showing top_vote("EventTopVote", On(EventDays::kVote, {"itemShopButton", "slot1", "okButton"}));
const Showing top_decided("EventTopVoteDecided", On(EventDays::kVoteDecided));
const Showing top_rerun("EventTopRerun",
                        On(EventDays::kChoice, {"eventButton", "rerun2/button", "decisionButton"}));
const Showing bonus_page("EventBonusPage", On(EventDays::kNormal, {"specialCardDetailButton"}));
const Showing rewards("EventRewards", On(EventDays::kNormal, {"rewardListButton"}));

Showing::Open Ranking(RankingOrReward tab) {
  return [tab](Object& stage) {
    // On only returns a function, so it is called here on the same stage.
    On(EventDays::kScore)(stage);
    PlayUntilTouchable("rewardListButton");
    const Ref<Object> home = &HomeSceneController::Instance()->Node();
    home->FindBelow<EventController>()->OpenRankingOrReward(tab);
    std::vector<EventRankingEntry> players;
    std::vector<EventRankingRewardController::Prize> prizes;
    // Makes up six places. pos starts at 1 and rises at the end of each round, so the points fall
    // from 9000 - 740 = 8260 to 9000 - 4440 = 4560, and the prizes take the reward groups 1028 to
    // 1033.
    for (int pos = 1; const char* name : {"紙船", "阿燭", "小滿", "晚風", "青瓷", "剪月"}) {
      players.push_back({name, name, "今晚也要提著燈走到最後一條街的盡頭，再走回來。", pos, 9000 - 740 * pos,
                         MissionCharaId{10 * pos + 4}, 10 - pos, ShougouId{pos}});
      prizes.push_back({pos, RewardGroupId{1027 + pos}, players.back().point});
      ++pos;
    }
    // The opened page gets 0.6 seconds before the made-up places are put in.
    Engine::Get().Play(0.6, 0.05);
    // The third place is also handed over by itself. The callback keeps its own copy of the list,
    // as the local one ends with this function, and returns the same six for any argument.
    home->FindBelow<EventRankingController>()->InitEventRanking(players[2],
                                                                [players](int) { return players; });
    home->FindBelow<EventRankingRewardController>()->InitEventRankingReward(players[2], prizes);
  };
}
const Showing ranking("EventRanking", Ranking(RankingOrReward::Ranking));
const Showing ranking_rewards("EventRankingRewards", Ranking(RankingOrReward::RankingReward));

// ---- Votes ----

const Showing vote_select("EventVoteSelect", On(EventDays::kVote, {"itemShopButton"}));
const Showing vote_confirm("EventVoteConfirm", On(EventDays::kVote, {"itemShopButton", "slot0"}));
// itemShopButton stands here twice: at first it leads to the choice of a team, and once a team is
// chosen to the votes and their rewards.
const Showing vote_list("EventVoteRewards",
                        On(EventDays::kVote, {"itemShopButton", "slot0", "okButton", "itemShopButton"}));

/// The sample world's vote has two.
void LogInWithTeams(int teams) {
  // The loop starts at 3, so a call with 3 adds one team and a call with 4 adds two. Each goes
  // into both lists under the same number, because a result carries no name and its team is found
  // by that number.
  LogInOn(EventDays::kVoteInterim);
  EventVoteInfo& vote = DataManager::event_vote_info();
  for (int team = 3; team <= teams; ++team) {
    vote.vote_teams.push_back({team, team == 3 ? "留給下一場雨的那個人" : "傘自己"});
    vote.vote_interim_result.push_back({team, team == 3 ? 1234 : 60402});
  }
}
Showing::Open Standings(int teams) {
  // The window needs no home scene; it is put straight on the stage with an empty callback.
  return [teams](Object& stage) {
    LogInWithTeams(teams);
    Instantiate<EventVoteInterimResultWindow>(&stage)->Init({});
  };
}
const Showing vote_interim("EventVoteInterim", Standings(3));
const Showing vote_interim_four("EventVoteInterimOfFour", Standings(4));
const Showing vote_select_four("EventVoteSelectOfFour", [](Object& stage) {
  LogInWithTeams(4);
  Instantiate<EventVoteSelectWindow>(&stage)->Init({});
});
const Showing vote_winner("EventVoteWinner", [](Object& stage) {
  // The winner is handed to the window directly, so the day need not be one on which the vote is
  // decided.
  LogInOn(EventDays::kVote);
  const EventVoteInfo& vote = DataManager::event_vote_info();
  Instantiate<EventVoteWinnerTeamWindow>(&stage)->Init(vote.vote_theme, EventId{2}, 1, vote.TeamName(1), {});
});

// ---- Bingo ----

const Showing bingo("EventBingo", On(EventDays::kBingo, {"itemShopButton"}));
const Showing bingo_confirm("EventBingoConfirm",
                            On(EventDays::kBingo, {"itemShopButton", "bingoPlay5Button"}));
const Showing bingo_roll("EventBingoRoll",
                         On(EventDays::kBingo, {"itemShopButton", "bingoPlay5Button", "okButton"}));
const Showing bingo_cards("EventBingoCards", On(EventDays::kBingo, {"itemShopButton", "cardDetailButton"}));
const Showing bingo_stages("EventBingoStages",
                           On(EventDays::kBingo, {"itemShopButton", "stageDetailButton"}));

Showing::Open OnCard(int stage_id, std::vector<const char*> taps) {
  return [=](Object& stage) {
    // Home is brought up without further taps, and the card is exchanged before the bingo is
    // opened. Post does not wait for the answer, hence the 0.2 seconds of play; a bingo opened too
    // early could still show the old card.
    On(EventDays::kBingo)(stage);
    PlayUntilTouchable("itemShopButton");
    Post(BingoCardSelectForceAPI(stage_id, 1));
    Engine::Get().Play(0.2, 0.05);
    TapEach(taps);
  };
}
const Showing bingo_large("EventBingoLarge", OnCard(7, {"itemShopButton"}));
const Showing bingo_choice("EventBingoChoice", OnCard(3, {"itemShopButton", "numSelectButton", "panel7"}));
const Showing bingo_last("EventBingoLastStage", OnCard(10, {"itemShopButton", "stageDetailButton"}));

/// Rolls on, until the banner stands.
Showing::Open Banner(int stage_id, const char* banner) {
  return [=](Object& stage) {
    // The bingo screen has to be open before the banner is looked up below its animation
    // controller.
    OnCard(stage_id, {"itemShopButton", "bingoPlay5Button"})(stage);
    const Ref<Object> shown =
        HomeSceneController::Instance()->Node().FindBelow<BingoAnimationController>()->Node().Child(banner);
    // Lasts at most 600 steps of 0.25, or 150 seconds. The banner is checked after each quarter
    // second, so play stops soon after it appears and no later tap can clear it away.
    for (int i = 0; i < 600 && !shown->IsActive(); ++i) {
      for (const char* button : {"okButton", "skipButton"}) {
        if (player::CanTouch(button)) player::Tap(button);
      }
      Engine::Get().Play(0.25, 0.125);
    }
  };
}
const Showing bingo_clear("EventBingoStageClear", Banner(4, "stageClearAnimationGroup"));
const Showing bingo_complete("EventBingoComplete", Banner(10, "completeAnimationGroup"));
const Showing bingo_won("EventBingoWon", [](Object& stage) {
  LogInOn(EventDays::kBingo);
  Instantiate<BingoGetRewardWindow>(&stage)->Init(
      {.hitSpecialReward = RewardGroupId{1058},
       .lineRewardDic = {{1, RewardGroupId{1001}}, {2, RewardGroupId{1017}}}},
      {});
});

// ---- Boxes ----

const Showing box("EventBox", On(EventDays::kBox, {"itemShopButton"}));
const Showing box_contents("EventBoxContents", On(EventDays::kBox, {"itemShopButton", "contentsButton"}));
const Showing box_result("EventBoxResult",
                         On(EventDays::kBox, {"itemShopButton", "multiGachaButton", "okButton"}));

// ---- Re-runs ----

const Showing reruns("EventReruns", On(EventDays::kChoice, {"eventButton"}));
const Showing rerun_confirm("EventRerunConfirm", On(EventDays::kChoice, {"eventButton", "rerun2/button"}));
const Showing rerun_rewards("EventRerunRewards",
                            On(EventDays::kChoice, {"eventButton", "rerun2/showListButton"}));
const Showing rerun_guard("EventRerunGuard", [](Object& stage) {
  On(EventDays::kChoice)(stage);
  // The window is hung into home's own screen, so home must be standing first; a touchable
  // eventButton tells that it is.
  PlayUntilTouchable("eventButton");
  Instantiate<ReprintEventIkuseiConfirmWindow>(HomeSceneController::Instance()->ScreenRect)->Present();
});
const Showing rerun_finished("EventRerunFinished", [](Object& stage) {
  LogInOn(EventDays::kChoice);
  Instantiate<ReprintEventFinishConfirmationWindow>(&stage)->Init({});
});

// ---- Stamps ----

Showing::Open Stamps(std::vector<const char*> taps) {
  return [=](Object& stage) {
    // There is no login for a certain day here, so the stamps appear as the current login has
    // them. The story screen is set before the scene is built, since that is where
    // stampRallyButton is tapped.
    Service<SampleGame>().SkipFirstVisits();
    DataManager::homeScreenDisplayInfo().SetScreenStory();
    Instantiate("HomeScene", stage.Parent());
    TapEach(taps);
  };
}
const Showing stamps("StampRally", Stamps({"stampRallyButton"}));
const Showing stamps_second("StampRallySecondPage", Stamps({"stampRallyButton", "stampTab1"}));
const Showing stamp_rewards("StampRallyRewards", Stamps({"stampRallyButton", "rewardAllViewButton"}));

Showing::Open Earned(std::vector<int> ids) {
  return [=](Object& stage) {
    // The story screen comes up without taps. The ids must be entered before the check, which
    // announces the stamps it finds in the data.
    Stamps({})(stage);
    PlayUntilTouchable("stampRallyButton");
    DataManager::stamp_rally_info().SetNewStampIds(ids, /*by_reading=*/true);
    StampRallyRewardReceiveWindow::CheckStoryStampRallyReward(HomeSceneController::Instance()->ScreenRect);
  };
}
const Showing stamp_earned("StampRallyEarned", Earned({6}));
const Showing stamps_earned("StampRallyEarnedMany", Earned({8, 9}));

}  // namespace
}  // namespace velumen
