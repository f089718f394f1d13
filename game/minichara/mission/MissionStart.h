#pragma once

#include "engine/templates/Link.h"

namespace velumen {

/// The way from an editor's play button to the mission of `story_to_read`: it sends the parties, then opens
/// the choice of a rival or the last question before the disaster. It stands on the editor, with the piece
/// `MissionStartRow` below it.
class MissionStart : public Component {
 public:
  void Init();
  /// Only a full party can set out.
  void RefreshPlayButton();

  Link<Object> playButton{this, "playButton"};
  Link<Object> itemSelectSet{this, "items"};

 private:
  void OnPlayButton();
  void OpenTrainingRivalSelectWin();
  void LoadRivalChara(bool forcePartyUpdate, Callback<> callback);
  void OpenYakusaiConfirmWin();

  Link<Object> playButtonMask{this, "playMask"};
  Operation play{this, "OnPlayButton", &MissionStart::OnPlayButton};
};

}  // namespace velumen
