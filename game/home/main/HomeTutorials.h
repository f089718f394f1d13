#pragma once

#include "engine/templates/Link.h"

namespace velumen {

/// The tutorials that are played on the main screen: two steps of the forced (kyousei) one, and the two
/// individual (kobetsu) ones that lead to the first free training run.
class HomeTutorials : public Component {
 public:
  /// At each opening of the screen.
  void PlayWhatIsDue();

  /// The tour goes on in the task window, or straight to its end if there is none.
  void AddTutorialPass(const Ref<Object>& task_back_button);
  /// Sends the player to the party screen, to grow a card.
  void SetPreCardGrowKobetsuTutorialPass();
  /// Sends him to the training screen, to choose a spot.
  void OpenIkuseiSpotKobetsuTutorial();

 private:
  /// Points at the training button.
  void OpenHomeTutorial2();
  /// The tour of the buttons.
  void OpenHomeTutorial3();
  void EndKyouseiTutorial();
  void OnTrainingButton();
  Ref<Object> Stage() const;

  Link<Object> ikusei_button{this, "trainingButton"};
  Link<Object> iraiButton{this, "taskButton"};
  Operation training_button{this, "OnTrainingButton", &HomeTutorials::OnTrainingButton};
};

}  // namespace velumen
