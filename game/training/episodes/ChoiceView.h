#pragma once

#include <array>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {
class CanvasGroup;
}

namespace velumen::Ikusei {

/// The answers to a question of an episode. Who taps on through the texts gives none before he has looked up.
class ChoiceView : public Component {
 public:
  static constexpr int choiceMaxNum = 3;

  /// An empty text has no button.
  void Open(const std::array<std::string, choiceMaxNum>& texts);
  /// The button that was pressed since, from 0.
  std::optional<int> Chosen() const { return selectNo; }
  /// Lights that one up and closes.
  void AnimateSelect(int index);

 private:
  void OnClickSelectButton(int index);
  void SetLit(int index, bool lit);

  Link<CanvasGroup> contents{this, "contents"};
  Links<CanvasGroup> selectButtons{this, "selectButton"};
  Operation select{this, "Select", &ChoiceView::OnClickSelectButton};
  std::optional<int> selectNo;
  double opened_at = 0;
  Tween animateSeq;
};

}  // namespace velumen::Ikusei
