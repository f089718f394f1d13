#pragma once

#include <string>

#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/data/KuniType.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// The place where a character's stories are earned.
struct StorySource {
  enum class GoSceneType { Ikusei, Party, Love };
  GoSceneType scene = GoSceneType::Ikusei;
  KuniType kuni = KuniType::none;
  ResinId spot = ResinId::none;

  void Go() const;
};

/// Tells what opens a locked story, and leads there.
class CharaStoryConfirmWindow : public QxWindow {
 public:
  void Init(std::string message, StorySource source);

 private:
  void OnGoButton();

  Link<Label> bodyText{this, "bodyText"}, goButtonText{this, "goButton/label"};
  Operation on_go_button{this, "OnGoButton", &CharaStoryConfirmWindow::OnGoButton};
  StorySource place;
};

/// The same in the place of a list that has nothing yet.
class NoStoryController : public Component {
 public:
  void Init(std::string text, StorySource source);

 private:
  void OnButton();

  Link<Label> bodyText{this, "bodyText"}, buttonText{this, "goButton/label"};
  Operation on_button{this, "OnButton", &NoStoryController::OnButton};
  StorySource place;
};

/// A comic, read by scrolling. The first reading is reported when it is closed.
class MangaWindowController : public QxWindow {
 public:
  /// `first_read` comes when it has closed after that report.
  void Init(MissionCharaId id, std::string title, Callback<> first_read);

 private:
  void OnClose();

  Link<Label> titleText{this, "title"};
  Link<Image> mangaImage{this, "manga"};
  Operation on_close{this, "OnClose", &MangaWindowController::OnClose};
  MissionCharaId missionCharaId{};
  Callback<> closeCallback;
};

}  // namespace velumen
