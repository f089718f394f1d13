#pragma once

#include "engine/time/Routine.h"
#include "game/data/StoryType.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Offers the story that the hand-off record now names. In auto mode, and if the player has settled the
/// question of voices in the options, it starts that without being seen.
class NextStoryConfirmWindow : public QxWindow {
 public:
  void Init(StoryType type, int id);

 private:
  /// As the preference "StoryVoiceData" has it.
  enum class VoiceChoice { Ask, With, Without };

  static VoiceChoice StoredChoice();
  void Begin(VoiceChoice choice);
  Routine CheckAndPlay(bool with_voice);
  void OnAutoOkButton() { Begin(StoredChoice()); }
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

/// Loads the scene, and sees to it that home opens at no list of stories afterwards.
void LeaveStoryLists(const std::string& scene);

}  // namespace velumen
