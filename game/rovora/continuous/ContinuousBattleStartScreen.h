#pragma once

#include <memory>

#include "game/rovora/continuous/ContinuousBattlePreScreenData.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class MiniStand;
class RovoraEventRoomScroll;

/// The gates of a continuous battle, on the tower's carousel.
class ContinuousBattleDungeonSelect : public Component {
 public:
  /// `isFirst`: no party stands before them, so they have the screen to themselves.
  void Open(const ContinuousBattlePreScreenData& data, bool isFirst);

  /// The player wants the next gate (+1) or the one before (-1).
  Event<int> OnChange;

  void Build() override;

 private:
  std::string DoorPicture(const ContinuousBattlePreScreenData& data, DungeonId id) const;
  void Change(int step) { OnChange.Fire(step); }
  void OpenStories();

  Link<RovoraEventRoomScroll> gateScroll{this, "gateScroll"};
  Links<Image> doorImages{this, "door"}, doorShadowImages{this, "shadow"};
  Link<Image> doorCharIcon{this, "doorCharIcon"}, doorCharBubble{this, "doorCharBubble"};
  Link<Object> unlockObject{this, "unlockObject"}, scenarioCollectButton{this, "scenarioCollectButton"};
  Link<Label> dungeonTypeText{this, "dungeonTypeText"},
      scenarioCollectText{this, "scenarioCollectButton/label"};
  /// The first gates' pictures; those of the gates that want a wizard follow.
  PictureList dungeonDoorSprites{this, "doors"};
  Operation change{this, "Change", &ContinuousBattleDungeonSelect::Change};
  Operation open_stories{this, "OpenStories", &ContinuousBattleDungeonSelect::OpenStories};
};

/// The party before the gates. It is seen only when it is complete.
class BattlePartyView : public Component {
 public:
  void ViewUpdate(const ContinuousBattleParty& party);

 private:
  Links<MiniStand> miniCharacter{this, "mini"};
  Link<Label> powerText{this, "power/value"}, healthText{this, "health/value"};
};

/// Where a gate and a party are chosen. Its last question only notes the gate: the server has no request that
/// begins such a run.
class ContinuousBattleStartScreen : public QxWindow {
 public:
  void OpenInit(std::shared_ptr<ContinuousBattlePreScreenData> shared);

 private:
  using Self = ContinuousBattleStartScreen;

  void ShowLoaded(bool at_once);
  void ViewUpdate();
  void OnChangeDungeon(int step);
  void CharacterSelectOpen();
  void CheckEnableDungeon();
  void GoDungeon();
  void OpenHelp();
  void CloseDelete();

  Link<Image> backGroundImage{this, "backGroundImage"};
  Link<Image> needIcon{this, "need/thing"}, keyIcon{this, "keys/thing"};
  Link<ContinuousBattleDungeonSelect> dungeonSelect{this, "dungeonSelect"};
  Link<BattlePartyView> partyView{this, "partyView"};
  Link<Label> useKeyText{this, "need/value"}, eventPointText{this, "points/value"},
      hasKeyCountText{this, "keys/value"};
  Link<Object> goButton{this, "goContinuousBattleButton"}, partyEditButton{this, "partyEditButton"};
  Operation select{this, "CharacterSelectOpen", &Self::CharacterSelectOpen};
  Operation check{this, "CheckEnableDungeon", &Self::CheckEnableDungeon};
  Operation open_help{this, "OpenHelp", &Self::OpenHelp};
  Operation close_delete{this, "CloseDelete", &Self::CloseDelete};

  std::shared_ptr<ContinuousBattlePreScreenData> data;
};

}  // namespace velumen
