/*
 * Holds together what one story needs while it plays: the fetched script, its kind, and links to
 * the controllers on the stage. A single coroutine, started in `OnStart`, uses them from loading
 * to ending. The buttons and callbacks that come in between change flags or what is visible, and
 * the coroutine notices the flags when it next looks.
 */
#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Called.h"
#include "game/data/StoryType.h"
#include "game/story/StoryInfo.h"

namespace velumen {

class CanvasGroup;
class GameOptionWin;
class QxCharaController;
class QxChatController;
class QxEffectController;
class QxImageController;
class QxLive2DStoryController;
class QxMenuController;
class QxStoryEndMoviePlayerController;
class StoryEnding;
class StoryLogWindow;
class StoryReader;
class StorySingleController;

/// The scene "Story". It plays the script that the hand-off record names, and hands each command to the
/// controller of its group:
///
///     DataManager::story_to_read() = StoryToReadInfo(StoryType::MainStory, id, script, with_voice);
///     SceneManager::Instance()->LoadScene("Story");
class QxStorySceneController : public SingletonComponent<QxStorySceneController> {
 public:
  void OnStart() override { Start(Run()); }
  void OnDestroy() override;

  // These two are public, so code outside the scene can reach them through the singleton.
  Link<StoryReader> reader{this, "reader"};
  Link<StoryLogWindow> logWindow{this, "logWindow"};

 private:
  Routine Run();
  void SendAnalytics() const;
  void InnerInit();
  void ConnectStage();
  // Awaited for a yes or no; on no, `Run` ends before the curtain opens.
  Called Preload();
  Routine StartStory();
  Routine WaitForUserTouch();
  Ref<StorySingleController> ControllerOf(std::string_view group) const;
  void ChatOffButton();
  void ShowControls(bool on);

  // Of these four the scene needs only what every controller offers. The ones below have their own
  // types because it also calls methods or sets fields of theirs.
  Link<StorySingleController> TitleController{this, "TitleController"},
      MusicController{this, "MusicController"}, SelectionController{this, "SelectionController"},
      OtherController{this, "OtherController"};
  Link<QxLive2DStoryController> Live2DController{this, "Live2DController"};
  Link<QxCharaController> CharaController{this, "CharaController"};
  Link<QxEffectController> EffectController{this, "EffectController"};
  Link<QxImageController> ImageController{this, "ImageController"};
  Link<QxChatController> ChatController{this, "ChatController"};
  Link<QxMenuController> menuController{this, "menuController"};
  Link<QxStoryEndMoviePlayerController> endMoviePlayerController{this, "endMoviePlayerController"};
  Link<GameOptionWin> option_win{this, "option_win"};
  Link<StoryEnding> ending{this, "ending"};
  Link<CanvasGroup> frame{this, "frame"};
  // `InnerInit` hands it to the Live2D, Chara, Image and Other controllers only.
  Setting<float> default_play_speed{this, "default_play_speed", 1};
  Operation chat_off{this, "ChatOffButton", &QxStorySceneController::ChatOffButton};

  // `Run` sets it before anything else, as `SendAnalytics` and `InnerInit` choose by it.
  StoryType type{};
  // Empty until `Run` moves the fetched script in; `Preload` and `StartStory` need it filled.
  StoryInfo info;
};

}  // namespace velumen
