#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"
#include "engine/values/Json.h"
#include "game/data/StoryType.h"

namespace velumen {

enum class PopupType : int {
  Highscore = 1,
  Spot,
  Story,
  EventVoteResult,
  Title,
  SageLeague,
  ExchangeItem,
  Task,
  RankPack,
  RovoraExploreReward,
  TaskRovoraReceived,
};

/// The queue of the notices that answers carry besides their own data: a rank-up, new titles and stories,
/// rewards. It shows them one window at a time, in one fixed order. docs/notices.md has that order.
///
/// After most answers that happens at once. After a request that says `dont_show_popup_api`, the screen says
/// when:
///
///     popups->PushPopup();
///     co_await Until([popups] { return !popups->PopUpShowing(); });
class PopupManager : public ManagerComponent<PopupManager> {
 public:
  /// Shows what is waiting. Nothing happens before the tables are loaded, or while the player has a login
  /// bonus to choose.
  void PushPopup();
  /// A notice is up, or others are still to come: no dialog opens by itself then.
  bool PopUpShowing() const { return showing || HasOpenNotice(); }

  /// The request road brings every answer here.
  void SetPopup(const Json& data, bool show_popup);
  /// Drops the notices that wait.
  void Forget() { cacheData.clear(); }

  // ---- For the home screen to `co_await` after the queue. Each ends at once if nothing is due. ----

  /// An anniversary's present of more room for cards and mini characters.
  Routine OpenHasCharaUpWin();
  /// Packs that have come on sale.
  Routine ShowRankUpNotification();
  /// The tower's last story can be read. If the player reads it now, the scene is left before this ends.
  Routine ShowRovoraEpilogueNotification();

  void Build() override;

 private:
  using Cache = std::map<PopupType, std::vector<Json>>;
  using Opener = std::function<void(Callback<> closed)>;

  void AddCache(const Json* value, PopupType type);
  Routine ShowPopup();
  Routine ShowRound(Cache due);
  Routine ShowEach(std::vector<Json> values, Routine (PopupManager::*show)(Json));
  bool HasOpenNotice() const;
  /// Until no other notice, dialog or help slide is up.
  Routine WaitForTurn();
  /// Then opens a window and waits until it calls back, or can't any more because it is gone.
  Routine InnerWaitPopUpCor(Opener open);

  /// What stands on the first outlives a scene change, what stands on the second does not.
  static Ref<Object> OwnCanvas();
  static Ref<Object> GetNewCanvas();

  // One for each kind: NoticeRoutines.cpp
  Routine ShowLimitedRankUp();
  Routine ShowRovoraExploreRewardPop(Json value);
  Routine ShowRankUp();
  Routine ShowNewRankPacks(Json packs);
  Routine ShowRankPacks();
  Routine ShowHighscore(Json rewards);
  Routine ShowSpot(Json ids);
  Routine ShowStory(Json stories);
  Routine ShowStoryPage(StoryType type, std::vector<int> ids);
  Routine ShowReceivedRovoraTasks(Json tasks);
  Routine ShowEventVoteResult(Json result);
  Routine ShowTitle(Json ids);
  Routine ShowHomeNewsImages();
  Routine ShowSageClass(Json status);
  Routine ShowExchangeItem(Json exchanges);
  Routine ShowCompensation();
  Routine ShowPassDailyBonuses();

  Cache cacheData;
  std::weak_ptr<bool> open_claim;  ///< of the window that was opened last
  bool showing = false;
  bool asked_again = false;
};

}  // namespace velumen
