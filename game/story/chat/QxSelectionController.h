#pragma once

#include <array>
#include <optional>

#include "engine/values/Random.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

class CanvasGroup;
class StoryLogWindow;
class StoryReader;

/// The group "Selection": up to three answers to choose from.
class QxSelectionController : public StorySingleController {
 public:
  Routine PlayWaitCommand(StoryCommand command) override;

  Random random;

 private:
  struct Question {
    std::string param_name;
    std::array<std::string, 3> messages;
    std::optional<std::array<float, 3>> chances;  ///< in percent; what is kept is then 1 for luck, else 0
  };

  Routine Ask(Question question);
  void ShowOption(int index, const std::string& message);
  void Light(int index, bool on);
  /// From 1, as by the player: who taps on through the texts gives no answer before he has looked up.
  void TapButton(int number);
  void SelectButton(int number);

  Link<StoryReader> reader{this, "reader"};
  Link<StoryLogWindow> backlog{this, "logWindow"};
  Links<CanvasGroup> options{this, "option"};
  PictureList selection_back_spr{this, "selection_back_spr"};
  Setting<Color> ink{this, "ink"}, chosen_ink{this, "chosenInk"};
  Operation select{this, "SelectButton", &QxSelectionController::TapButton};
  bool selectFlag = false;  // an answer is awaited
  std::optional<int> select_num;
  double asked_at = 0;
};

}  // namespace velumen
