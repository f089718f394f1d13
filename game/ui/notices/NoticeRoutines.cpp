// The routine of each kind of notice: how many windows it opens, and with what.

#include <algorithm>

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/home/HomeNewsImageInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/ShougouInfo.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/player/stories/MainScenarioCompensationInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/notices/AnnounceHasCharaUpController.h"
#include "game/ui/notices/FeatureNotices.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/notices/RewardWindows.h"
#include "game/ui/notices/StoryOpenWindow.h"
#include "game/ui/notices/UserRankUpController.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

using namespace DataManager;

FeatureNotices& Features() { return Service<FeatureNotices>(); }

constexpr std::pair<const char*, StoryType> kStoryKinds[] = {
    {"main", StoryType::MainStory},
    {"card", StoryType::Kyara},
    {"mission_character_manga", StoryType::Manga},
    {"event", StoryType::Event},
    {"rovora", StoryType::Rovora},
};

/// The tower's prologue and epilogue are announced in ways of their own.
bool IsSkipRovoraStory(const std::vector<int>& ids) {
  // ids.front() below needs at least one id; an empty list has nothing to skip.
  if (ids.empty()) return false;
  const EventRovoraTable& table = event_rovora_table();
  const auto chapters = table.GetRovoraScenarioChapterList(table.GetSingleRovoraScenarioEventId(ids.front()));
  // One match is enough to drop the whole list, because the caller passes over the kind
  // altogether. If 701 is the first chapter, {701, 702} announces neither story.
  return !chapters.empty() && std::ranges::any_of(ids, [&](int id) {
    return id == chapters.front().id || id == chapters.back().id;
  });
}

void PlayEpilogue(const EventRovoraTable::Info& story) {
  // The story, the bookmark and the reset screen name are all in place before LoadScene is called.
  // The script name is made of the event and the number within it: event 7 with number 5 gives
  // "scenario_rovora_7-5".
  story_to_read() =
      StoryToReadInfo(StoryType::Rovora, story.id,
                      Format(Util::rovora_story_script_name, ToInt(story.event_id), story.no), true);
  Util::SaveInt(PPKeys::BookmarkStoryType, static_cast<int>(StoryType::Rovora));
  Util::SaveInt(PPKeys::BookmarkStoryID, story.id);
  Util::Save();
  homeScreenDisplayInfo().ResetScreenName();
  SceneManager::Instance()->LoadScene("Story");
}

}  // namespace

// A rank counts as shown when its window opens: one that is reached meanwhile gets a window of its own.
Routine PopupManager::ShowLimitedRankUp() {
  // Reading the old rank also sets it to 0, which stands for "nothing due", so a later round does
  // not celebrate the same change again.
  const int before = std::exchange(main_info().limited_before_rank, 0);
  if (before == 0) co_return;
  // Brings last_rank level with rank, so that ShowRankUp, which comes later in the same round,
  // finds no difference and opens no second window for the same rise.
  main_info().last_rank = main_info().rank;
  co_await InnerWaitPopUpCor([&](Callback<> closed) {
    // The rank-up window does not get closed itself but a callback that passes it on to the
    // explaining dialog. The wait therefore spans both windows, and nothing else can open between
    // them.
    Instantiate<UserRankUpController>(GetNewCanvas())
        ->InitRankUp(
            before, main_info().rank,
            {this, [closed] { ShowOkNotice(Localized("POPUP_MANAGER_LIMIT_RANKUP_TEXT"), closed); }});
  });
}

Routine PopupManager::ShowRankUp() {
  const int after = main_info().rank;
  // The exchange returns the rank that was shown last and stores the present one in a single step.
  // With last_rank 27 and rank 28 the window goes from 27 to 28; with 28 and 28 the routine ends.
  const int before = std::exchange(main_info().last_rank, after);
  if (before == after) co_return;
  co_await InnerWaitPopUpCor([&](Callback<> closed) {
    Instantiate<UserRankUpController>(GetNewCanvas())->InitRankUp(before, after, closed);
  });
}

Routine PopupManager::ShowRovoraExploreRewardPop(Json value) {
  // The value only decides whether there is something to show. Its contents are not passed on; the
  // listener gets the canvas and the callback alone.
  if (value.Size() == 0) co_return;
  co_await InnerWaitPopUpCor(
      [](Callback<> closed) { Features().ShowTowerRewards.Fire({OwnCanvas(), closed}); });
}

// At home the main screen announces them, after its other entry windows.
Routine PopupManager::ShowNewRankPacks(Json packs) {
  mana_shop_pack_info().CheckNotification(packs);
  if (SceneManager::Instance()->actualScene != "Home") co_await ShowRankPacks();
}

Routine PopupManager::ShowRankUpNotification() {
  co_await ShowRankPacks();
  // Comes after the loop, which reads the same record. Once it is cleared, a second visit to the
  // home screen opens no window for these packs.
  mana_shop_pack_info().ClearNotification();
}

Routine PopupManager::ShowRankPacks() {
  // A copy, because the loop is suspended while each window is open, and an answer that arrives
  // meanwhile may change the record.
  const std::vector<ManaShopPackInfo::Info> packs = mana_shop_pack_info().GetNotificationInfo();
  for (const ManaShopPackInfo::Info& pack : packs) {
    co_await InnerWaitPopUpCor([&](Callback<> closed) {
      // The last argument compares addresses, which works only because pack is a reference into
      // packs. For two packs the first gets true and the second false.
      Features().ShowRankPack.Fire({OwnCanvas(), closed}, pack.Id, &pack != &packs.back());
    });
  }
}

Routine PopupManager::ShowHighscore(Json rewards) {
  if (rewards.Size() == 0) co_return;  // an empty object may come as an empty list
  for (const Json::Member& reached : rewards.Members()) {
    // The key is the score as text. "300" becomes 300, while a key such as "x" gives no number and
    // is skipped, as is a score with an empty list of rewards.
    const std::optional<int> score = TryParseInt(reached.key);
    if (!score || reached.value.Size() == 0) continue;
    // Only the first reward of a score is shown; further ones in its list are ignored here.
    const RewardInfo reward = ParseRewardInfo(reached.value.Items().front());
    co_await InnerWaitPopUpCor([&](Callback<> closed) {
      Instantiate<ResinHighScoreRewardWindow>(OwnCanvas())->Init(*score, reward, closed);
    });
  }
}

Routine PopupManager::ShowSpot(Json ids) {
  // The whole list is converted before the first window opens. A value of the wrong kind, such as
  // "two", thus ends the routine without showing a part of it.
  for (const ResinId id : ids.As<std::vector<ResinId>>()) {
    co_await InnerWaitPopUpCor([id](Callback<> closed) {
      ErrorManager::Instance()->InstanceWindow(
          QuietNotice(Localized("POPUP_MANAGER_SPOT_TITLE"),
                      Localized("POPUP_MANAGER_SPOT_TEXT", resin_table().GetInfo(id).name), closed));
    });
  }
}

Routine PopupManager::ShowStory(Json stories) {
  // The record gets the whole object before the loop starts, so a story whose announcement is
  // skipped below is handed over like the others.
  scenario_select_info().AddInfo(stories);
  for (const auto& [key, type] : kStoryKinds) {
    // A kind that the answer does not mention counts as an empty list. The order of kStoryKinds,
    // not that of the answer, decides which kind comes first.
    const std::vector<int> ids = stories.Get(key, std::vector<int>());
    if (type == StoryType::Rovora && IsSkipRovoraStory(ids)) continue;
    for (const std::vector<int>& page : StoryOpenWindow::Pages(type, ids)) co_await ShowStoryPage(type, page);
  }
}

// The list is taken by value and so lives in this routine's own frame. The opener refers to it
// only after waiting for its turn, possibly many frames later.
Routine PopupManager::ShowStoryPage(StoryType type, std::vector<int> ids) {
  co_await InnerWaitPopUpCor(
      [&](Callback<> closed) { Instantiate<StoryOpenWindow>(OwnCanvas())->Init(type, ids, closed); });
}

Routine PopupManager::ShowReceivedRovoraTasks(Json tasks) {
  if (tasks.IsNull()) co_return;
  // Tasks from several answers arrive here as one list, so they are put in order by tab: 2, 1
  // becomes 1, 2. Equal tabs keep their order of arrival, and a task without a tab comes first,
  // since an empty optional compares less than any number.
  std::ranges::stable_sort(tasks.Items(), {}, [](const Json& task) { return OptionalLooseInt(task, "tab"); });
  for (const Json& task : tasks.Items()) {
    // A task that names a story is announced with the story window in place of the task window. It
    // does not pass through IsSkipRovoraStory.
    if (const std::optional<int> story = OptionalLooseInt(task, "rovora_scenario_id")) {
      co_await ShowStoryPage(StoryType::Rovora, {*story});
    } else {
      co_await InnerWaitPopUpCor(
          [&](Callback<> closed) { Features().ShowRovoraTask.Fire({OwnCanvas(), closed}, task); });
    }
  }
}

Routine PopupManager::ShowEventVoteResult(Json result) {
  FeatureNotices::VoteResult vote{result.Get("vote_theme", ""), result.Get("event_id", EventId{}),
                                  result.Get("vote_win_team_no", 0)};
  // A missing team number reads as 0, so this also covers an answer without a winner. It further
  // ensures that the search below can't match a team without a number, which reads as 0 too.
  if (vote.winner_no < 1) co_return;
  const Json::ItemList& teams = OptionalItems(result, "vote_teams");
  const auto winner =
      std::ranges::find(teams, vote.winner_no, [](const Json& team) { return team.Get("team_no", 0); });
  // If no team has the winning number, the name stays empty and the window is shown all the same.
  if (winner != teams.end()) vote.winner_name = winner->Get("team_name", "");
  co_await InnerWaitPopUpCor(
      [&](Callback<> closed) { Features().ShowVoteResult.Fire({GetNewCanvas(), closed}, vote); });
}

Routine PopupManager::ShowTitle(Json ids) {
  for (const ShougouId id : ids.As<std::vector<ShougouId>>()) {
    // The title is recorded before the wait, so it counts even if its window is taken away unread.
    shougou_info().AddTitle(id);
    co_await InnerWaitPopUpCor(
        [id](Callback<> closed) { Instantiate<ShougouGettingWindow>(OwnCanvas())->Init(id, closed); });
  }
}

Routine PopupManager::ShowHomeNewsImages() {
  if (!TutorialUtil::TutorialEnd() || home_news_image_info().NewsImageNum() == 0) co_return;
  co_await InnerWaitPopUpCor([this](Callback<> closed) {
    // Read runs only when the window calls back. If the window is destroyed first, the wait ends
    // because the claim is gone, but nothing here has marked the pictures as read.
    const auto mark_as_seen = [closed] {
      home_news_image_info().Read();
      closed();
    };
    Util::OpenHelpWindow(Util::HelpType::HomeLogin, {this, mark_as_seen}, /*close_active=*/false);
  });
}

Routine PopupManager::ShowSageClass(Json status) {
  // Points into status, which is a parameter and lives in this routine's frame, so the pointer
  // holds until the opener has used it.
  const Json* reached = status.Find("week_sage_class");
  if (!reached) co_return;
  co_await InnerWaitPopUpCor([&](Callback<> closed) {
    Features().ShowWeeklyClassUp.Fire({GetNewCanvas(), closed}, reached->As<int>());
  });
}

Routine PopupManager::ShowExchangeItem(Json exchanges) {
  for (const Json& exchange : exchanges.Items()) {
    const int given = exchange.Get("before_item_count", 0), got = exchange.Get("after_item_count", 0);
    // An exchange with nothing on either side is not worth a window: 0 for 5 is passed over, 1 for
    // 5 is shown.
    if (given == 0 || got == 0) continue;
    const ItemID before = exchange.Get("before_item_id", ItemID{}),
                 after = exchange.Get("after_item_id", ItemID{});
    const bool to_present_box = exchange.Get("send_to_present_box", false);
    co_await InnerWaitPopUpCor([&](Callback<> closed) {
      Instantiate<ExchangeItemWindow>(OwnCanvas())->Init(given, got, before, after, to_present_box, closed);
    });
  }
}

Routine PopupManager::ShowCompensation() {
  // Works on a copy, as the record may change during the wait. The record itself is emptied only
  // when the player has dismissed the window.
  const MainScenarioCompensationInfo due = main_cenario_compensation_info();
  if (!due.IsShow()) co_return;
  co_await InnerWaitPopUpCor([&](Callback<> closed) {
    const auto mark_as_seen = [closed] {
      main_cenario_compensation_info() = {};
      closed();
    };
    Instantiate<MainScenarioCompensationConfirmWindow>(GetNewCanvas())
        ->Init(due.event_key_num, due.free_mana_num, {this, mark_as_seen});
  });
}

Routine PopupManager::ShowPassDailyBonuses() {
  const std::vector<PassDailyLoginBonusInfo> passes = login_bonus_info().pass_daily_login_bonus_info;
  // Returning here leaves login_bonus_info untouched. Without this check the reset at the end
  // would wipe the rest of the record even when there are no passes.
  if (passes.empty()) co_return;
  for (int index = 0; index < std::ssize(passes); ++index) {
    co_await InnerWaitPopUpCor([&](Callback<> closed) {
      const std::string name = ReplaceAll(passes[index].product_name, "<br>", "\n");
      // The index refers to a place in the list inside login_bonus_info, so a listener may look
      // the pass up there while its window is open.
      Features().ShowPassDailyBonus.Fire({GetNewCanvas(), closed}, name, index);
    });
  }
  // Must come after the last window, since the indices handed out above point into this record. It
  // resets the whole record, not just the passes.
  login_bonus_info() = {};
}

Routine PopupManager::OpenHasCharaUpWin() {
  if (!main_info().max_chara_slot.is_show) co_return;
  co_await InnerWaitPopUpCor([this](Callback<> closed) {
    const auto mark_as_seen = [closed] {
      // The flag is lowered on dismissal, before closed ends the wait, so whoever awaits this
      // routine finds it already cleared.
      main_info().max_chara_slot.is_show = false;
      closed();
    };
    Instantiate<AnnounceHasCharaUpController>(GetNewCanvas())->Init({this, mark_as_seen});
  });
}

Routine PopupManager::ShowRovoraEpilogueNotification() {
  if (!rovora_epilogue_id() || homeScreenDisplayInfo().actual_screen_name != "Home") co_return;
  // Taking the id out before the wait means that the offer is made once, whichever button the
  // player presses. On another screen the routine has already ended, and the id stays for later.
  const EventRovoraTable::Info story =
      event_rovora_table().GetSingleRovoraScenario(*std::exchange(rovora_epilogue_id(), std::nullopt));
  const Ref<Object> home = Engine::Get().scenes.Current();
  // Shared with the button's callback, which belongs to the dialog and not to this frame. It tells
  // the code after the wait which way the player went.
  const auto leaving = std::make_shared<bool>();
  co_await InnerWaitPopUpCor([&](Callback<> closed) {
    ErrorWinInfo info =
        QuietNotice(Localized("POPUP_MANAGER_EPILOGUE_RELEASE_TITLE"),
                    Localized("POPUP_MANAGER_EPILOGUE_RELEASE_TEXT", story.sub_title), closed);
    info.isDotLine = true;
    info.Button2Text = Localized("POPUP_MANAGER_EPILOGUE_RELEASE_BUTTON_2");
    info.Button2Color = WinButtonColor::orange;
    info.Button2SE = CommonSE::enter;
    // This callback does not hold closed. Should the dialog not call closed for this button, the
    // wait still ends when the dialog is destroyed and the claim with it.
    info.func2 = {this, [story, leaving] {
                    *leaving = true;
                    PlayEpilogue(story);
                  }};
    ErrorManager::Instance()->InstanceWindow(info);
  });
  // The dialog is gone before the scene has changed. Ending now would let the home screen open its
  // next window, so the routine holds on until the old scene is gone or the manager is ready
  // again.
  if (*leaving)
    co_await Until(
        [home] { return !home || SceneManager::Instance()->state == SceneManager::Fasing::Ready; });
}

}  // namespace velumen
