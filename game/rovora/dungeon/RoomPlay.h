#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/ClimbSteps.h"

namespace velumen {

class BlessingChoice;
class DungeonMapController;
class DungeonPartyCharaController;
class Label;
class RoomCutin;
class RovoraDisasterController;
class RovoraLoseWindow;

/// Plays what happens in the rooms: asks the climb, and shows it. It stands beside the scene's controller.
class RoomPlay : public Component {
 public:
  void Init(Climb& played);
  Task Play(ClimbStep step);
  /// For a party that is down: ends when it stands again, and never if the player does not pay.
  Task Defeat(Callback<> beforeClose = {});

 private:
  Task PlayBattle();
  Task PlayBeastChest();
  Task PlayBeastRecovery();
  Task PlayHealSpring();
  Task PlayCircle();
  Task PlayContact();
  Task PlayChest();
  Task PlayBlessing();
  Task PlaySkill(RoomType kind);
  /// One chest flies to its counter for them all.
  Task AnimateTreasure(std::vector<bool> chests);
  Task ShowTreasure(std::vector<bool> chests);
  void ShowChestCounts();
  void SoonAfter(std::function<void()> voice);
  std::string MemberName(int member) const;

  Link<DungeonMapController> mapController{this, "map"};
  Link<DungeonPartyCharaController> partyCharaController{this, "footer"};
  Link<RovoraDisasterController> disasterController{this, "battle"};
  Link<RovoraLoseWindow> loseWindow{this, "loseWindow"};
  Link<RoomCutin> cutin{this, "cutin"};
  Link<BlessingChoice> blessingChoice{this, "blessingChoice"};
  Link<Object> tresureboxN{this, "tresureboxN"}, tresureboxR{this, "tresureboxR"}, flights{this, "flights"};
  Link<Label> tresureboxNCountText{this, "tresureboxNCount"}, tresureboxRCountText{this, "tresureboxRCount"};
  TemplateLink normalChest{this, "normalChest"}, rareChest{this, "rareChest"}, trapEffect{this, "trapEffect"},
      charaArrow{this, "charaArrow"};

  Climb* climb = nullptr;
  BeastId beast{};
};

}  // namespace velumen
