#include "game/ui/notices/PopupManager.h"

#include <algorithm>

#include "engine/draw/Canvas.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Analytics.h"
#include "game/core/start/UserData.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/tables/MasterData.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "game/ui/dialogs/OverScene.h"
#include "game/ui/tutorials/SlideWinController.h"

namespace velumen {
namespace {

struct NoticeKey {
  PopupType type;
  const char* key;
  bool below_user = false;
};

constexpr NoticeKey kNoticeKeys[] = {
    {PopupType::Highscore, "highscore_rewards"},
    {PopupType::Spot, "spot"},
    {PopupType::Story, "story"},
    {PopupType::EventVoteResult, "event_vote_result"},
    {PopupType::Title, "!title"},
    {PopupType::SageLeague, "sage_league_status", true},
    {PopupType::ExchangeItem, "exchange_item_info", true},
    {PopupType::Task, "!task"},
    {PopupType::RankPack, "rankup_packs"},
    {PopupType::RovoraExploreReward, "rovora_explore_reward", true},
    {PopupType::TaskRovoraReceived, "!taskRovoraReceived"},
};

void ReportTutorialCompletion(const Json& answer) {
  constexpr int kLastTutorialTask = 62, kAchieved = 1;
  if (std::ranges::any_of(DataManager::OptionalItems(answer, "!task"), [](const Json& task) {
        return task.Get("task_id", 0) == kLastTutorialTask && task.Get("status", 0) == kAchieved;
      })) {
    Util::SendAppsflyerEvent(Util::AppsFlyerEventNameUx::af_tutorial_completion,
                             {{"content", "success_task_62"}});
  }
}

bool MayShow() {
  // A gift that is still to be chosen holds the notices back only on the way home: it may be left for the
  // next login.
  const std::string& scene = SceneManager::Instance()->actualScene;
  const bool is_before_home = scene == "Splash" || scene == "Title" || scene == "AnniversaryLogbo";
  return Service<MasterData>().end_loadMasterData &&
         !(is_before_home && DataManager::login_offers().selection_login_bonus_info.HasData());
}

/// The items of all these lists in one. Null if there are none.
Json Gathered(const std::vector<Json>& lists) {
  Json all;
  for (const Json& list : lists) {
    if (!list.IsArray()) continue;
    for (const Json& item : list.Items()) all.Add(item);
  }
  return all;
}

}  // namespace

void PopupManager::Build() {
  ApiManager::Instance()->take_notices = [self = Ref<PopupManager>(this)](const Json& answer, bool show_now) {
    self->SetPopup(answer, show_now);
  };
  Service<UserDataEvents>().OnUserDataDeleted.Add(this, &PopupManager::Forget);
}

void PopupManager::SetPopup(const Json& data, bool show_popup) {
  ReportTutorialCompletion(data);
  for (const auto& [type, key, below_user] : kNoticeKeys) {
    if (const Json* holder = below_user ? data.Find("user") : &data) AddCache(holder->Find(key), type);
  }
  if (show_popup) PushPopup();
}

void PopupManager::AddCache(const Json* value, PopupType type) {
  if (value) cacheData[type].push_back(*value);
}

void PopupManager::PushPopup() {
  if (showing) {
    asked_again = true;
  } else if (MayShow()) {
    Start(ShowPopup());
  }
}

// What arrives during a round waits for the next, so no round sees its notices change.
Routine PopupManager::ShowPopup() {
  showing = true;
  do {
    asked_again = false;
    co_await ShowRound(std::exchange(cacheData, {}));
  } while ((asked_again || !cacheData.empty()) && MayShow());
  showing = false;
}

// A routine that throws is logged and ends alone; the round goes on.
Routine PopupManager::ShowRound(Cache due) {
  using enum PopupType;
  co_await ShowLimitedRankUp();
  co_await ShowEach(due[RovoraExploreReward], &PopupManager::ShowRovoraExploreRewardPop);
  co_await ShowRankUp();
  co_await ShowEach(due[RankPack], &PopupManager::ShowNewRankPacks);
  co_await ShowEach(due[Highscore], &PopupManager::ShowHighscore);
  co_await ShowEach(due[Spot], &PopupManager::ShowSpot);
  co_await ShowEach(due[Story], &PopupManager::ShowStory);
  co_await ShowReceivedRovoraTasks(Gathered(due[TaskRovoraReceived]));
  co_await ShowEach(due[EventVoteResult], &PopupManager::ShowEventVoteResult);
  co_await ShowEach(due[Title], &PopupManager::ShowTitle);
  co_await ShowHomeNewsImages();
  co_await ShowEach(due[SageLeague], &PopupManager::ShowSageClass);
  co_await ShowEach(due[ExchangeItem], &PopupManager::ShowExchangeItem);
  co_await ShowCompensation();
  co_await ShowPassDailyBonuses();
  DataManager::irai_info().CheckIraiProgress(Gathered(due[PopupType::Task]));
}

Routine PopupManager::ShowEach(std::vector<Json> values, Routine (PopupManager::*show)(Json)) {
  for (Json& value : values) co_await (this->*show)(std::move(value));
}

bool PopupManager::HasOpenNotice() const {
  const std::shared_ptr<bool> claim = open_claim.lock();
  return claim && *claim;
}

// What the player is to read comes one after another, whoever opens it. The answer that brings a notice often
// opens a dialog or slides as well: two frames are enough to see them come.
Routine PopupManager::WaitForTurn() {
  const auto is_reading = [this] {
    return HasOpenNotice() || !ErrorWindow::All().empty() || DataManager::HasOpenSlides();
  };
  for (int free_frames = 0; free_frames < 2; free_frames = is_reading() ? 0 : free_frames + 1)
    co_await NextFrame();
}

// The callback holds the only claim on the wait. Whatever destroys the window, or the dialog to which it has
// passed the callback on, thereby ends the wait.
Routine PopupManager::InnerWaitPopUpCor(Opener open) {
  co_await WaitForTurn();
  auto claim = std::make_shared<bool>(true);
  open_claim = claim;
  const auto is_over = [seen = std::weak_ptr(claim)] {
    const std::shared_ptr<bool> waiting = seen.lock();
    return !waiting || !*waiting;
  };
  open({this, [claim = std::move(claim)] { *claim = false; }});
  if (!is_over()) co_await Until(is_over);
}

Ref<Object> PopupManager::OwnCanvas() { return CanvasOver(OverScene::Notices); }

Ref<Object> PopupManager::GetNewCanvas() {
  constexpr const char* kName = "NoticeCanvas";
  const Ref<Object> scene = Engine::Get().scenes.Current();
  if (!scene) return OwnCanvas();
  if (const Ref<Object> there = scene->Child(kName)) return there;
  const Ref<Object> canvas = scene->AddChild(kName);
  canvas->place.SetAnchors({0, 0}, {1, 1});  // the scene's root may be a canvas itself
  canvas->Add<Canvas>(Canvas::Kind::Overlay)->SetOrder({Layer::Top, static_cast<int>(OverScene::Notices)});
  return canvas;
}

}  // namespace velumen
