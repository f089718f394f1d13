#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class MiniPartyBoard;

/// The guided steps of the editor before the first mission. Between them the notice board, the picker and the
/// details add steps of their own.
class PartyEditMissionTutorialController : public Component {
 public:
  /// Up to the button of the notice board.
  void OpenPreMissionTutorial();
  /// That board has closed: on to the leader's slot.
  void EndHintTutorial();
  /// The leader is chosen: on to the play button.
  void AddPreMissionFinalTutorial();
  void OpenDisasterTutorial();

 private:
  void NextMissionTutorial();
  Ref<Object> Editor() const;
  Ref<Object> LeaderSlot() const;
  Vec2 Beside(const Ref<Object>& control, Vec2 offset) const;

  Link<MiniPartyBoard> board{this, "board"};
  Link<Object> tipsButton{this, "tipsButton"};
};

}  // namespace velumen
