#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class RikaidoWindow2;

/// The house's guide within a room: first a stroke of the head, then what understanding is good for.
class RoomTutorial : public Component {
 public:
  void OnStart() override;

  /// At the entry. Gives whether this visit is a guided one, in which only strokes of the head count.
  bool Prepare();
  bool IsTutorialTime() const { return isTutorialTime; }
  /// The part that is due.
  void Open();
  void Stroked();
  void Stop() { hint.Stop(); }

 private:
  void OpenTutorial1();
  void AskForAStroke();
  void OpenTutorial2();
  Task HintLater();
  void SetTutorialLayer(bool above_curtain);
  void GoOn();

  Link<Object> character{this, "character"}, table{this, "table"}, backButton{this, "backButton"};
  Link<Object> faceButton{this, "faceButton"}, dressButton{this, "dressButton"}, cupButton{this, "cupButton"};
  Link<RikaidoWindow2> rikaidoWindow{this, "rikaidoWindow"};

  Running hint;
  bool isTutorialTime = false, isStartedTutorial2 = false, has_hinted = false;
};

}  // namespace velumen
