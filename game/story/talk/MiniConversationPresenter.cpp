/*
 * Fetches the script named in the story record, loads its resources, fades the screen in and hands
 * the script to the player on the same node. Ending goes the other way: the reading is reported if
 * it is due, the screen fades out, the node is destroyed and the opener is told. The record must
 * name the story before `Initialize`, and the pack must be in place before the end.
 */
#include "game/story/talk/MiniConversationPresenter.h"

#include "engine/draw/Fades.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Analytics.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/story/FetchScript.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/talk/MiniConversationPlayer.h"

namespace velumen {
namespace {

const Registered<MiniConversationPresenter> registered;

constexpr float kTalkFade = 0.2f;

}  // namespace

Task MiniConversationPresenter::AfterBind() {
  const auto script = std::make_shared<std::optional<StoryInfo>>();
  if (!co_await FetchScript(DataManager::story_to_read().script_name, false, script)) co_return;
  // Two failures are told apart: a fetch that fails just ends this task, while one that succeeds
  // and still leaves no script is a fatal error.
  if (!*script)
    co_return ErrorManager::Instance()->FatalError("00009",
                                                   Localized("STORY_QXSTORY_SCENE_FATAL_ERROR_00009"));

  using enum ParamResourceType;
  using FileType = ResourceManager::FileType;
  // The icon sheet is needed whatever the script lists, since the bubbles take their icons without
  // waiting for a load.
  std::vector<ResourceManager::Entry> files{{"minitalk_icon_sheet", FileType::Sprite}};
  for (const ParamResourceType kind : {Voice, SE, BGM, Image}) {
    for (const std::string& name : (*script)->GetResourceList(kind))
      files.push_back({name, kind == Image ? FileType::Sprite : FileType::Object});
  }
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadMultipleByList(files, loaded); }))
    co_return;

  const Ref<CanvasGroup> screen = Node().Find<CanvasGroup>();
  co_await FadeTo(screen, 1, kTalkFade);
  screen->SetTakesTouches(true);
  Node().Find<MiniConversationPlayer>()->StartPlayStory(std::move(**script));
}

void MiniConversationPresenter::End() {
  // Further presses are ignored while the closing runs. If a failed report ended it, the next
  // press starts it anew.
  if (closing.IsOver()) closing = Start(SendReadFinishApisAndClose());
}

Task MiniConversationPresenter::SendReadFinishApisAndClose() {
  // A copy, because the record is shared and the steps below wait in between.
  const StoryToReadInfo talk = DataManager::story_to_read();
  Util::SendAppsflyerEvent(Util::AppsflyerEventName::story, {{"name", talk.script_name}});
  const bool is_due = StoryKind::Of(StoryType::MiniConversation).IsReportDue(talk.story_id);
  // After a failure the button can be pressed again, and the second press leaves it unread if need be.
  if (is_due && !co_await Posted(ScenarioReadApi(StoryType::MiniConversation, talk.story_id)) &&
      !std::exchange(has_failed, true))
    co_return;

  const Ref<CanvasGroup> screen = Node().Find<CanvasGroup>();
  screen->SetTakesTouches(false);
  co_await FadeTo(screen, 0, kTalkFade);
  // The callback is copied out first, since the pack goes with the component. After `Destroy` no
  // member may be used.
  const Callback<> finished = DataPack.OnFinishPlayAction;
  Node().Destroy();
  finished();
}

}  // namespace velumen
