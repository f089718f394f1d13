#pragma once

#include "engine/time/Routine.h"
#include "game/story/start/StoryStart.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Offers the story that the hand-off record now names. In auto mode, and if the player has settled the
/// question of voices in the options, it starts that without being seen.
class NextStoryConfirmWindow : public QxWindow {
 public:
  void Init(StoryType type, int id);

 private:
  void Begin(VoiceSelectMode mode);
  Routine CheckAndPlay(bool with_voice);
  void OnAutoOkButton() { Begin(StoredVoiceMode()); }
  void OnCancelButton();

  Link<Label> informationText{this, "informationText"};
  Link<Object> win{this, "windowObject"}, attentionTrans{this, "attentionTrans"},
      buttonObj{this, "buttonObj"}, autoButtonObj{this, "autoButtonObj"};
  Operation begin{this, "Begin", &NextStoryConfirmWindow::Begin};
  Operation auto_ok{this, "OnAutoOkButton", &NextStoryConfirmWindow::OnAutoOkButton};
  Operation cancel{this, "OnCancelButton", &NextStoryConfirmWindow::OnCancelButton};
  StoryType storyType{};
  int story_id = 0;
  Running starting;
};

}  // namespace velumen
