/*
 * Takes a story from its script's name to the report of its end: fetch the script, set the stage
 * up, load the files, walk through the commands, play the film, call the ending. Commands run one
 * after another, each awaited before the next. The parts talk through the state of `reader`:
 * `skip_flag` ends the walk, `need_wait` asks for a touch after a command, `touched` answers it,
 * and `ConditionParamDict` holds the values that branches follow. `InnerInit` must run before
 * `Preload`, because it finds out which film to load.
 */
#include "game/story/player/QxStorySceneController.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/draw/Fades.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Analytics.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/FetchScript.h"
#include "game/story/ScriptWalk.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryScripts.h"
#include "game/story/chat/LogBlockController.h"
#include "game/story/chat/QxChatController.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/ending/StoryEnding.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/options/GameOptionWin.h"
#include "game/story/player/QxMenuController.h"
#include "game/story/player/QxStoryEndMoviePlayerController.h"
#include "game/story/stage/QxCharaController.h"
#include "game/story/stage/QxEffectController.h"
#include "game/story/stage/QxImageController.h"
#include "game/story/stage/QxLive2DStoryController.h"

namespace velumen {
namespace {

const Registered<QxStorySceneController> registered;

constexpr float Auto_Wait_Time = 0.5f, kOpeningPause = 0.4f, kFrameFade = 0.3f;

}  // namespace

Routine QxStorySceneController::Run() {
  const StoryToReadInfo story = DataManager::story_to_read();
  type = story.story_type;
  reader->is_voice = story.is_voice;
  SendAnalytics();
  AudioManager::Instance()->SwitchVolume(VolumeType::Story);

  // There are three outcomes. If the fetch fails, the scene stops here. If it succeeds with a
  // script, the story plays. If it succeeds without one, a mission goes straight to its ending,
  // and any other kind is a fatal error.
  const auto script = std::make_shared<std::optional<StoryInfo>>();
  const bool is_mission = type == StoryType::MissionStory;
  if (!co_await FetchScript(story.script_name, is_mission, script)) co_return;
  if (*script) {
    info = std::move(**script);
    InnerInit();
    if (!co_await Preload()) co_return;
    SceneManager::Instance()->FadeCurtainOut();
    co_await StartStory();
  } else if (is_mission) {
    SceneManager::Instance()->FadeCurtainOut();
  } else {
    co_return ErrorManager::Instance()->FatalError("00009",
                                                   Localized("STORY_QXSTORY_SCENE_FATAL_ERROR_00009"));
  }
  co_await ending->CallScenarioReadApi();
}

void QxStorySceneController::OnDestroy() {
  if (!Engine::IsRunning()) return;
  LogBlockController::StopLogVoice();
  ChatController->StopChatVoice();
  Service<Device>().KeepAwake(false);  // a next story that plays by itself asks again
}

void QxStorySceneController::SendAnalytics() const {
  using namespace Util::AppsflyerEventName;
  const StoryToReadInfo& read = DataManager::story_to_read();
  const auto send = [&](const char* event) { Util::SendAppsflyerEvent(event, {{"name", read.script_name}}); };
  // `story` is the event's name here; the record is `read`. Part 1.5 sends `story`, `story_main`
  // and `story_main_1_5`, while part 3 sends just the first two. Comparing floats exactly works,
  // as 1, 1.5 and 2 have exact binary forms.
  send(story);
  if (type != StoryType::MainStory) return;
  send(story_main);
  const float part = MainStoryPart(read.story_id);
  if (part == 1 || part == 1.5f || part == 2)
    send(part == 1 ? story_main_1 : part == 2 ? story_main_2 : story_main_1_5);
}

void QxStorySceneController::InnerInit() {
  AudioManager::Instance()->AudioStoryInit();
  // The result isn't checked for null, so these groups must stay in the table of `ControllerOf`.
  for (const char* group : {"Live2D", "Chara", "Image", "Other"})
    ControllerOf(group)->play_speed = default_play_speed;
  if (type == StoryType::MainStory) {
    // Other kinds leave the name empty, and then neither `Preload` nor the player has a film to
    // deal with.
    endMoviePlayerController->movieFileName = DataManager::main_scenario_table()
                                                  .GetSingleScenario(DataManager::story_to_read().story_id)
                                                  .endMovieName;
  }
  ConnectStage();
  logWindow->SetTitles(ReplaceAll(info.MainTitle, "<br>", "\n"), info.SubTitle);
  // Calls both callbacks before it returns, so the chat has its text speed and paper before the
  // first command.
  option_win->Init(
      type == StoryType::MissionStory ? GameOptionWin::Use::MissionStory : GameOptionWin::Use::Story,
      {ChatController, &QxChatController::SetTextSpeed}, {ChatController, &QxChatController::SetPaperAlpha});
  menuController->Init();
  // Undoes `ChatOffButton`.
  reader->OnChatWanted.Add(this, [this] { ShowControls(true); });
}

void QxStorySceneController::ConnectStage() {
  QxEffectController& effects = *EffectController;
  // The effects reach the other controllers only through these functions. Each looks a name up
  // when it is called, so it also finds what the script has put on stage since.
  effects.GetLive2dController = [this](const std::string& name) { return Live2DController->dict.Find(name); };
  effects.GetStoryImage = [this](const std::string& name) { return ImageController->dict.Find(name); };
  effects.GetKyara = [this](const std::string& name) { return CharaController->GetKyara(name); };
  effects.HighlightChara = [this](const std::string& name) { CharaController->HighlightChara(name); };
  effects.live2d_root = &Live2DController->Node();
  effects.chara_root = &CharaController->Node();
  effects.image_root = &ImageController->Node();
  ImageController->OnStill.Add(this, [this](bool on) {
    ChatController->SetStill(on);
    // A still can come and go within 0.3 seconds, and two fades would then pull the frame both
    // ways.
    KillTweens(frame);
    FadeTo(frame, !on, kFrameFade);
  });
}

Called QxStorySceneController::Preload() {
  using enum ParamResourceType;
  using FileType = ResourceManager::FileType;
  std::vector<ResourceManager::Entry> files;
  if (const std::string& film = endMoviePlayerController->movieFileName; !film.empty())
    files.push_back({film, FileType::Script});
  for (const ParamResourceType kind : {Live2D, BGM, SE, Voice, Effect, Image}) {
    // A story without voice doesn't load the voice files its script names.
    if (kind == Voice && !reader->is_voice) continue;
    for (const std::string& name : info.GetResourceList(kind))
      files.push_back(
          {kind == Effect ? GetEffectName(name) : name, kind == Image ? FileType::Sprite : FileType::Object});
  }
  files.push_back({"log_charaicon", FileType::Sprite});
  return Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadMultipleByList(files, loaded); });
}

Ref<StorySingleController> QxStorySceneController::ControllerOf(std::string_view group) const {
  const std::pair<std::string_view, Ref<StorySingleController>> controllers[] = {
      {"Chat", ChatController},   {"Live2D", Live2DController}, {"Image", ImageController},
      {"Music", MusicController}, {"Effect", EffectController}, {"Selection", SelectionController},
      {"Other", OtherController}, {"Title", TitleController},   {"Chara", CharaController}};
  const auto found = std::ranges::find_if(controllers, [&](const auto& each) { return each.first == group; });
  // Null for a group without a controller. "Condition" is one: `StartStory` handles it itself.
  return found == std::end(controllers) ? nullptr : found->second;
}

Routine QxStorySceneController::StartStory() {
  co_await Seconds(kOpeningPause);
  // The menu button waits for the last title. With two titles the count is 0 once the second has
  // been played, and the next step shows the button; without titles the first step does.
  auto titles_to_come = std::ranges::count(info.Commands, "Title", &CommandInfo::CommandType);
  for (ScriptWalk walk(info); !reader->skip_flag && walk.Step();) {
    // A script that goes round without waiting for anything would otherwise never let a frame
    // pass.
    if (walk.IsCircling()) co_await NextFrame();
    if (titles_to_come <= 0) menuController->ShowMenuButton();
    // Cleared before each command, or one that needs no touch would inherit the wait of the one
    // before.
    reader->need_wait = false;
    std::optional<StoryCommand> command = walk.Command();
    if (!command) continue;

    const std::string& group = walk.Info().CommandType;
    if (group == "Title") --titles_to_come;
    if (const Ref<StorySingleController> controller = ControllerOf(group)) {
      co_await controller->PlayWaitCommand(std::move(*command));
    } else if (const auto* condition = command->As<ConditionCommandType::Param>();
               condition && group == "Condition") {
      const auto answer = reader->ConditionParamDict.find(condition->paramName);
      // Without an answer under that name, the walk simply goes on with the next step.
      if (answer != reader->ConditionParamDict.end()) walk.Branch(answer->second);
    }
    if (reader->need_wait) co_await WaitForUserTouch();
    // Comes after the wait, so a line's voice can be heard until the player goes on.
    ChatController->StopChatVoice();
  }
  // Reached after a skip too, but then it returns without showing the film.
  co_await endMoviePlayerController->PlayWaitCommand();
  co_await NextFrame();
}

Routine QxStorySceneController::WaitForUserTouch() {
  const auto goes_on = [this] { return reader->touched || reader->skip_flag; };
  while (!goes_on() && !StoryReader::IsAuto()) co_await NextFrame();
  // Nobody has touched or skipped, so auto ended the loop: the line stays for another half second.
  if (!goes_on()) co_await Seconds(Auto_Wait_Time);
  reader->touched = false;  // or a line that needs no typing would be passed by the same tap
}

void QxStorySceneController::ChatOffButton() {
  // Left on, auto would carry the story past lines that nobody can see.
  menuController->DisableAuto();
  ShowControls(false);
  reader->chatOffFlag = true;
}

void QxStorySceneController::ShowControls(bool on) {
  // Only the chat's first child is hidden, so the controller's own node isn't switched off with
  // it.
  ChatController->Node().Child(0)->SetActive(on);
  menuController->Node().SetActive(on);
}

}  // namespace velumen
