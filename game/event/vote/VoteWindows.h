#pragma once

#include <string>

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// A team's crest and name, in its colour.
class VoteTeamFrame : public Component {
 public:
  void Show(EventId event, int teamNo, const std::string& name);

 private:
  Link<Image> teamGlow{this, "teamGlow"}, teamIconImage{this, "teamIconImage"};
  Link<Label> teamNameText{this, "teamNameText"};
};

/// The teams side by side; three or four stand in two rows of a larger window.
class VoteTeamsWindow : public QxWindow {
 protected:
  /// Gives the slots that are shown.
  std::vector<Ref<Object>> LayOut(int teams);

  Link<Label> themeText{this, "themeText"};

 private:
  Links<Object> slots{this, "slot"};
  Link<Object> sheet{this, "windowObject"};
  Setting<Vec2> bigWindowSize{this, "bigWindowSize"}, bigWindowPos{this, "bigWindowPos"};
  Setting<float> bigWindowIconTopPos{this, "bigWindowIconTopPos"};
};

/// Which team to join. It is hidden while the choice is confirmed.
class EventVoteSelectWindow : public VoteTeamsWindow {
 public:
  /// `joined` gets the team's number.
  void Init(Callback<int> joined);

 private:
  void OnButton(int slot);

  Operation on_button{this, "OnButton", &EventVoteSelectWindow::OnButton};
  Callback<int> closeCallback;
};

class EventVoteSelectConfirmWindow : public QxWindow {
 public:
  void Init(int teamNo, Callback<> decided, Callback<> cancelled);

 private:
  void OnOkButton();
  void OnCancelButton();

  Link<VoteTeamFrame> team{this, "team"};
  Link<Label> descriptionText{this, "descriptionText"}, confirmText{this, "confirmText"};
  Operation on_ok{this, "OnOkButton", &EventVoteSelectConfirmWindow::OnOkButton};
  Operation on_cancel{this, "OnCancelButton", &EventVoteSelectConfirmWindow::OnCancelButton};
  Callback<> decideCallback, closeCallback;
  int saveTeamNo = 0;
};

/// How the teams stand halfway. It is shown until the player has answered it, once for an event.
class EventVoteInterimResultWindow : public VoteTeamsWindow {
 public:
  void Init(Callback<> to_the_vote);

 private:
  void OnVoteButton();
  void OnCloseButton();

  Link<Label> dateText{this, "dateText"};
  Operation on_vote{this, "OnVoteButton", &EventVoteInterimResultWindow::OnVoteButton};
  Operation on_close{this, "OnCloseButton", &EventVoteInterimResultWindow::OnCloseButton};
  Callback<> toTheVote;
};

class EventVoteWinnerTeamWindow : public QxWindow {
 public:
  void Init(const std::string& theme, EventId event_id, int win_team_no, const std::string& win_team_name,
            Callback<> callback);

 private:
  void OnCloseButton() { Dismiss(closeCallback); }
  void Celebrate();

  Link<Label> odaiText{this, "odaiText"};
  Link<VoteTeamFrame> team{this, "team"};
  Link<Object> clackerObj{this, "clackerObj"};
  Operation on_close{this, "OnCloseButton", &EventVoteWinnerTeamWindow::OnCloseButton};
  Callback<> closeCallback;
};

}  // namespace velumen
