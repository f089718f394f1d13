#pragma once

// Small windows of a mission's result. The result screen keeps them, fills them, and opens and closes them.

#include <string>

#include "game/data/CharaId.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// It is hidden until its window is opened.
class ResultPanel : public Component {
 public:
  Ref<QxWindow> GetWindow() const { return Node().Find<QxWindow>(); }
  Ref<QxButton> GetCloseButton() const { return closeButton; }

 private:
  void PressCloseButton();

  Link<QxButton> closeButton{this, "okButton"};
  Operation press_close_button{this, "PressCloseButton", &ResultPanel::PressCloseButton};
};

/// The player's class in the league has gone up.
class LeagueClassUpWindow : public ResultPanel {
 public:
  /// `leader` congratulates each time the window opens, unless `is_other_voice_playing` says so then.
  void Init(int beforeClass, int afterClass, CharaId leader,
            std::function<bool()> is_other_voice_playing = {});

  void OnEnable() override;

 private:
  Link<Image> beforeClassImage{this, "beforeClassImage"};
  Link<Image> afterClassImage{this, "afterClassImage"};
  Link<Label> beforeClassText{this, "beforeClassText"};
  Link<Label> afterClassText{this, "afterClassText"};

  std::string voice;
  std::function<bool()> is_voice_busy;
};

/// The event points that the player has now, and how many of them are new. Tokkou is the bonus for a party
/// that suits the event.
class EventPointGetWindow : public ResultPanel {
 public:
  void Initialize() { Node().SetActive(false); }
  /// Only fills it.
  void Open(int actualEventPoint, int beforeEventPoint, int tokkouEventPoint,
            const std::string& eventPointFileName, const std::string& titleName, int buffBonusPoint);

 private:
  Link<Label> eventPointTitleText{this, "eventPointTitleText"};
  Link<Image> eventItemImage{this, "eventItemImage"};
  Link<Label> eventPointText{this, "eventPointText"};
  Link<Label> eventPointPlusText{this, "eventPointPlusText"};
  Link<Label> tokkouBonusText{this, "tokkouBonusText"};
};

/// A reward for an event's score. Its caller fills all of it.
class EventScoreRewardWindow : public ResultPanel {
 public:
  Link<Label> titleText{this, "title"};
  Link<Label> rewardExplainText{this, "rewardExplainText"};
  Link<Object> stage{this, "stage"};
  Link<Object> itemBase{this, "itemBase"};
  Link<Label> rewardText{this, "rewardText"};
  Link<Label> rewardVoiceText{this, "rewardVoiceText"};
};

}  // namespace velumen
