#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
class MapPinch;
class MapRoom;
class PhonographController;
class QxTabButton;
class RoomController;

/// The scene "WizardRoomMap": the five floors of the wizards' house, from which a wizard's room and the voice
/// player (phonograph) open. Whoever wants the map sets `magical_house_screen_name` to `MagicalHouseMap`
/// first; everybody else comes out at the voice player.
class WizardMapManager : public SingletonComponent<WizardMapManager> {
 public:
  enum class Status { Tutorial, PhonographTutorial, ViewFloor, ViewRoom, InRoom };

  void OnStart() override;
  void OnDestroy() override;

  Status GetStatus() const { return status; }
  int GetFloor() const { return Floor; }

 private:
  Task FetchRooms();
  Task Begin();
  void Initialize();
  void SetStatus(Status to);
  bool IsGuided() const { return status == Status::Tutorial || status == Status::PhonographTutorial; }
  void SetLongTap(bool on);

  void RoomSelectTabButton(int floor);
  void UpdateTabButton(int floor);
  void UpdateRoomSprite(int floor);
  Task ChangeFloor(int floor);
  void ShowFloorTitle(int floor);
  void onLongRoomButton(int place);
  void LeaveEnlargedRoom();
  void IconViewButton();
  void SaveView();

  void onRoomButton(int place);
  void OpenRoom(CharaId chara);
  void OpenPhonograph();
  void BackOnMap();
  void Close();
  void HelpButton();

  // WizardMapTutorials.cpp
  void PlayMapTutorial();
  void PlayRoomTutorial();
  void PlayPhonographTutorial();
  void CloseTutorial();
  Task GuideOnAfterFloorChange();

  Link<Image> background{this, "background"}, iconToggle{this, "iconToggleSign"};
  Link<MapPinch> pinch{this, "pinch"};
  Link<CanvasGroup> floorGroup{this, "floor"}, enlargedGroup{this, "enlarged"};
  Links<MapRoom> places{this, "place"};
  Link<MapRoom> enlargedRoom{this, "enlargedRoom"};
  Links<QxTabButton> tabs{this, "floorTab"};
  Link<Label> title{this, "title"}, floorNumber{this, "floorNumber"};
  Link<Object> cursor{this, "cursor"}, tabCurtain{this, "tabCurtain"}, closeButton{this, "backButton"};
  Link<Object> InRoomparent{this, "InRoomparent"};
  Operation select_floor{this, "RoomSelectTabButton", &WizardMapManager::RoomSelectTabButton};
  Operation toggle_icons{this, "IconViewButton", &WizardMapManager::IconViewButton};
  Operation close{this, "Close", &WizardMapManager::Close};
  Operation help{this, "HelpButton", &WizardMapManager::HelpButton};

  Ref<RoomController> roomInstance;
  Ref<PhonographController> phonograpInstance;
  Running changing;
  Status status = Status::ViewFloor;
  int Floor = 1, RoomNumber = 0;
  bool IconViewFlag = true;
  /// The house's own guide is under way: a room that closes leads on to the map's back button.
  bool is_first_visit = false;
};

}  // namespace velumen
