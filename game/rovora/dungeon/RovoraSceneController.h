#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/ClimbSteps.h"

namespace velumen {

class DungeonMapController;
class DungeonPartyCharaController;
class Image;
class Label;
class RoomPlay;
class RovoraEndAnimation;
class RovoraLoseWindow;
class RovoraStartAnimation;

/// What a climb needs of the player, as the records stand now.
ClimbSetting CurrentClimbSetting();

/// The scene "RovoraDungeon". It begins a climb of `rovora_info().playDungeonId`, or resumes the saved one if
/// the server knows of one under way; walks the party where the player taps; and hands over to the last
/// battle and the result.
class RovoraSceneController : public SingletonComponent<RovoraSceneController> {
 public:
  void Build() override;
  void OnStart() override { Start(Run()); }

  /// None until it is begun or loaded.
  const std::optional<Climb>& GetClimb() const { return climb; }
  /// The map waits for the player's choice.
  bool CanMapMove() const { return canMapMove; }

  /// For developers: logs in, ends any climb, and lets the scene begin one of the second floor. Call it
  /// before the scene's first frame is over.
  void DevelopmentPlay() { developing = Start(PrepareDevelopmentPlay()); }

 private:
  Task Run();
  Task BeginClimb();
  void ResumeClimb();
  void RefuseSave();
  Task Preload();
  Task PrepareDevelopmentPlay();

  void OnClickRoom(RoomPlace place);
  void OnLongClickRoom(RoomPlace place);
  Task DecisionRoom(RoomRoute route);
  Task Play(ClimbStep step);
  /// The last battle has its own stage, and the result follows it.
  Task PlayAtTheTop(ClimbStep step);
  Task AwaitChoice(bool isFirst);
  Task PlayBossBattle();
  Task OpenResult();

  void OpenMenu();
  void Rest();
  void AskGiveUp();
  Task GiveUp(MapId last_played);
  /// The dialog of a failed request may lead somewhere by itself. Where it only closes, this does.
  Task GoHomeAfterDialog();
  void SetEnableButtons(bool enable);
  std::string DungeonName() const;

  Link<Object> ingameObject{this, "ingame"}, windows{this, "windows"};
  Link<Object> superiorDisasterParent{this, "superiorDisasterParent"}, resultParent{this, "resultParent"};
  Link<DungeonMapController> mapController{this, "map"};
  Link<DungeonPartyCharaController> partyCharaController{this, "footer"};
  Link<RovoraLoseWindow> loseWindow{this, "loseWindow"};
  Link<RovoraStartAnimation> startAnimation{this, "startAnimation"};
  Link<RovoraEndAnimation> endAnimation{this, "endAnimation"};
  Link<Label> dungeonNameText{this, "header/titlePlate/title"};
  Link<Image> menuButton{this, "menuButton"};
  Operation open_menu{this, "OpenMenu", &RovoraSceneController::OpenMenu},
      rest{this, "Rest", &RovoraSceneController::Rest};

  Ref<RoomPlay> rooms;
  std::optional<Climb> climb;
  bool canMapMove = false;
  Running developing;
};

}  // namespace velumen
