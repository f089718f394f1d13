#pragma once

#include "engine/templates/Link.h"
#include "game/rovora/screens/RovoraEventManager.h"

namespace velumen {

class Image;
class Label;
class PresentItem;
enum class MapId : int;

/// The tower's top screen after the event's end: its picture, the points, the stories and the rules.
class RovoraEventEndPresenter : public RovoraEventPresenterBase {
 public:
  void Initialize() override;

 protected:
  /// What changes while the screen stands.
  virtual void ShowPlayer();

 private:
  Task AfterBind();
  void ShowFirstHelp();
  void Back();
  void OpenRule();
  void OpenStories();
  void OpenSpecialCard();

  Link<Image> storyImage{this, "storyImage"}, logoImage{this, "logoImage"};
  Link<Label> holdingPeriodText{this, "holdingPeriodText"}, totalEventPointText{this, "totalEventPointText"};
  Operation back{this, "Back", &RovoraEventEndPresenter::Back};
  Operation open_rule{this, "OpenRule", &RovoraEventEndPresenter::OpenRule};
  Operation open_stories{this, "OpenStories", &RovoraEventEndPresenter::OpenStories};
  Operation open_special_card{this, "OpenSpecialCard", &RovoraEventEndPresenter::OpenSpecialCard};
};

/// The same while it runs, with the next rewards and the ways into all that the tower has.
class RovoraEventTopPresenter : public RovoraEventEndPresenter {
 public:
  void UpdateScreen() override;

 private:
  void ShowPlayer() override;
  void OpenScreen(RovoraEventScreen screen) { RovoraEventManager::Instance()->OpenScreen(screen); }
  void Climb();
  void GiveUp();
  Task StopClimb(MapId map);

  Link<PresentItem> nextReward{this, "nextReward"}, nextSSRCard{this, "nextSSRCard"};
  Link<Label> nextSSRCardPointText{this, "nextSSRCardPointText"};
  Link<Object> earnedRewardText{this, "earnedRewardText"}, exploreTowerBadge{this, "exploreTowerBadge"};
  Link<Object> keyExchangeButton{this, "keyExchangeButton"}, giveUpButton{this, "giveUpButton"};
  Link<Object> playingDungeonImage{this, "playingDungeonImage"}, nextPrize{this, "nextPrize"};
  Operation open_screen{this, "OpenScreen", &RovoraEventTopPresenter::OpenScreen};
  Operation climb{this, "Climb", &RovoraEventTopPresenter::Climb};
  Operation give_up{this, "GiveUp", &RovoraEventTopPresenter::GiveUp};
};

/// Leaves for the list of the event's stories, from which the back button leads to the event again.
void GoToTowerStories();

}  // namespace velumen
