#pragma once

#include <string>

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// Tells which rank opens a chapter or an episode.
class MainStoryOpenConditionWindow : public QxWindow {
 public:
  void InitMainStoryOpenCondition(const std::string& chapter, const std::string& episode, int rank);

 private:
  Link<Label> storyNumberText{this, "storyNumberText"}, userRankText{this, "userRankText"};
};

/// In its place while key experience is collected: which episodes the next key opens, and how far off it is.
class ExpEventConfirmWindow : public QxWindow {
 public:
  void Init(float part_id, MainScenarioChapterId chapter);

 private:
  Link<Label> titleText{this, "episodesText"}, getExpText{this, "getExpText"}, expNumText{this, "expNumText"};
  Link<Image> expGaugeImage{this, "fill"};
};

/// Offers to go from an event's episode to the main story, into which it has moved.
class MainStoryMoveWindow : public QxWindow {
 public:
  /// `number` 0: none is told. `spot_episode`: the id of a training spot's main episode, if it is one.
  void Init(const std::string& title, int number, std::optional<int> spot_episode, Callback<> go);

 private:
  void OnGoButton();

  Link<Label> eventTitleText{this, "eventTitleText"}, subText{this, "subText"};
  Operation on_go_button{this, "OnGoButton", &MainStoryMoveWindow::OnGoButton};
  Callback<> go_action;
};

}  // namespace velumen
