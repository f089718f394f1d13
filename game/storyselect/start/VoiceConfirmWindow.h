#pragma once

#include "game/story/start/StoryStart.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// The last step before a story: asks whether to read it with voices, unless the options have settled that,
/// sets the bookmark and starts it.
///
///     Instantiate<VoiceConfirmWindow>(parent)->Init(StoryType::Love, id, script);
class VoiceConfirmWindow : public QxWindow {
 public:
  /// `isFavorite`: it returns to the hearts' list. `callback` hears the choice in place of the usual start.
  void Init(StoryType story_type, int story_num, std::string script_name, bool isFavorite = false,
            Callback<bool> callback = {});

 private:
  void MoveToStory(int with_voice);
  void OnCloseButton();

  Operation move_to_story{this, "MoveToStory", &VoiceConfirmWindow::MoveToStory};
  Operation on_close_button{this, "OnCloseButton", &VoiceConfirmWindow::OnCloseButton};
  StoryStart start;
  Callback<bool> own_start;
};

}  // namespace velumen
