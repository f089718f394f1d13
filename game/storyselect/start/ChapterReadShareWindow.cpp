/*
 * Offers a reward for sharing a part, and shows that reward in a second window. A tap starts a
 * routine that loads the picture, claims the reward from the server, hands the picture on for
 * sharing and then closes the window; a failed load or claim leaves the window open for another
 * tap. Both windows look the reward up by part number through the same helper.
 */
#include "game/storyselect/start/ChapterReadShareWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/PresentEndpoints.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/cards/LocalChoices.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/MainScenarioShareRewardTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/items/RewardLight.h"
#include "game/ui/share/SharePicture.h"

namespace velumen {
namespace {

const Registered<ChapterReadShareWindow, ChapterReadShareResultWindow> registered;

constexpr double kPictureWait = 6;

const MainScenarioShareRewardTable::Info& ShareInfo(float part) {
  return DataManager::main_scenario_share_reward_table().GetInfo_PartID(part);
}

// Takes just the first entry of the reward group. An empty group gives nullopt, and the callers
// then skip the text that names the reward.
std::optional<RewardInfo> ShareReward(float part) {
  const RewardGroup group = DataManager::reward_group_table().GetInfo(ShareInfo(part).reward_group_id);
  return group.info.empty() ? std::nullopt : std::optional(group.info.front());
}

}  // namespace

void ChapterReadShareWindow::Init(float partId, Callback<> shareCallback, Callback<> closeCallback) {
  part = partId;
  shared = std::move(shareCallback);
  closed = std::move(closeCallback);
  titleText->SetText(Localized("HOME_GAME_STORY_CHAPTER_READ_SHARE_TITLE", part));
  if (const auto reward = ShareReward(part))
    messageText->SetText(
        Localized("HOME_GAME_STORY_CHAPTER_READ_SHARE_MESSAGE", part, reward->GetName(), reward->count));
  ShowPicture(image, ShareInfo(part).image);
  DataManager::local_choices().storyIsAuto = false;
  // Runs on dismissal, so Share has to empty `closed` before its own Dismiss.
  OnDismiss.Add(this, [this] { closed(); });
  Present();
}

void ChapterReadShareWindow::OnShareButton() {
  // A tap while an earlier routine still runs is ignored, so two claims are never under way
  // together.
  if (sharing.IsOver()) sharing = Start(Share());
}

Routine ChapterReadShareWindow::Share() {
  // A copy, so that nothing here depends on the table's reference across the waits below.
  const MainScenarioShareRewardTable::Info info = ShareInfo(part);
  // Drops the picture of an earlier attempt, which would otherwise pass the check after a failed
  // load.
  picture.reset();
  const auto load = [&](Callback<> loaded) {
    ResourceManager::Instance()->GetObject(info.image,
                                           {this, [this, loaded, name = info.image](ResourceRef file) {
                                              if (file) picture = file->bundle.GetPicture(name);
                                              loaded();
                                            }});
  };
  // Whichever comes first ends the wait: the load's callback, which also comes without a file, or
  // 6 real seconds. After a timeout `picture` is still empty, so it counts as a failed load.
  co_await FirstOf(Called(load), RealSeconds(kPictureWait));
  if (!picture) {
    log::Error("SNS Share Failed");
    co_return;
  }
  // Sharing waits until the server has taken the claim. If it does not, neither callback has run
  // and the window stays.
  if (!co_await Posted(MainScenarioShareRewardReceiveApi(part))) co_return;
  SharePicture(std::move(*picture), info.message);
  closed = {};
  shared();
  Dismiss();
}

void ChapterReadShareResultWindow::Init(float partId, Callback<> callback) {
  const auto reward = ShareReward(partId);
  prize->Node().SetActive(reward.has_value());
  if (reward) {
    prize->Show(*reward);
    itemText->SetText(
        Localized("HOME_GAME_STORY_CHAPTER_READ_SHARE_RESULT", reward->GetName(), reward->count));
  }
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  OnDismiss.Add(this, [] { Post(PresentApi()); });
  OnDismiss.Add(std::move(callback));
  Present();
}

}  // namespace velumen
