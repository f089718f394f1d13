/*
 * Runs the map of the wizards' house: it shows a floor of six cells, changes floors, lifts a
 * single room out and opens rooms or the voice player above the map. Begin loads the sprites and
 * then chooses between a guide, the plain map and going straight to the voice player. After that,
 * status decides which taps count, and Floor and RoomNumber say what they refer to. Change status
 * through SetStatus, since the pinch area is switched with it.
 */
#include "game/house/map/WizardMapManager.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/touch/Input.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Dates.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/house/map/FloorPlan.h"
#include "game/house/map/MapPinch.h"
#include "game/house/map/MapRoom.h"
#include "game/house/room/RoomController.h"
#include "game/house/voices/PhonographController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<WizardMapManager> registered;

constexpr float UpPos = 1000, DownPos = -1000;
constexpr float kSlideTime = 0.35f, roomUpdateWaitTime = 0.5f;
constexpr float CursorPos_x[] = {-216, -96, 30, 155, 280};
constexpr float kCursorBob = 5;

MagicalHouseScreenStatus& PartOfHouse() {
  return DataManager::homeScreenDisplayInfo().magical_house_screen_name;
}

bool IsPhonographTutorialDue() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::phonograph); }

}  // namespace

void WizardMapManager::OnStart() {
  for (int place = 0; place < FloorPlan::kPlaces; ++place) {
    const Ref<QxButton> button = places[place]->Node().Find<QxButton>();
    // The button knows its place alone and the floor is looked up when it is tapped, so this
    // wiring holds for all floors.
    button->OnClick.Add(this, [=, this] { onRoomButton(place); });
    button->OnLongClick.Add(this, [=, this] { onLongRoomButton(place); });
  }
  // RoomNumber is read at the tap, so this opens whichever room was lifted last.
  enlargedRoom->Node().Find<QxButton>()->OnClick.Add(this, [this] { onRoomButton(RoomNumber); });
  Start(Begin());
}

// However the player leaves: the next link to the voice player must not end on the map.
void WizardMapManager::OnDestroy() {
  if (PartOfHouse() == MagicalHouseScreenStatus::MagicalHouseMap)
    PartOfHouse() = MagicalHouseScreenStatus::MagicalHouseTop;
}

Task WizardMapManager::FetchRooms() { co_await Posted(WizardRoomInfoAPI()); }

Task WizardMapManager::Begin() {
  // The request runs beside the loading of the sprites. Only the paths that need its answer wait
  // for it; the plain map opens without it.
  const Running fetching = Start(FetchRooms());
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  const std::string sky = "wizards_house_map_bg" + Util::GetBGTimeString();
  // MapRoom::Show needs the sheet, so this comes before any path that fills the cells.
  if (!co_await Called([&](Callback<> loaded) {
        ResourceManager::Instance()->LoadSpritesbyList({sky, "wizards_house_map"}, loaded);
      }))
    co_return;
  background->SetSprite(sky);

  using enum MagicalHouseTutorial;
  const MagicalHouseTutorial guide = DataManager::wizards_house_info().tutorial_status;
  // The guide had already led into the room, so the map is skipped. The room opens the curtain
  // itself, hence the return before the fade at the end.
  if (guide == NadeNade || guide == ReturnTop) {
    co_await fetching;
    co_return PlayRoomTutorial();
  }
  // The map's guide sets floor 1 itself and does without Initialize, so a saved floor plays no
  // part in it.
  if (guide == None || guide == NotComplete) {
    PlayMapTutorial();
  } else {
    Initialize();
    // The guide comes after Initialize because it switches off the long press and the second
    // finger, which Initialize switches on.
    if (PhonographVoiceInfo::IsRelease() && IsPhonographTutorialDue()) PlayPhonographTutorial();
  }
  if (guide == Finish && !IsPhonographTutorialDue() &&
      PartOfHouse() != MagicalHouseScreenStatus::MagicalHouseMap) {
    if (Floor != FloorPlan::kStoreFloor) {
      RoomSelectTabButton(FloorPlan::kStoreFloor);
      // ChangeFloor takes 0.5 s to fade out and 0.35 s to slide in, 0.85 s in all, so it is over
      // within these 1.5 s. Without the wait onRoomButton would still see the old Floor and look
      // up the wrong cell.
      co_await Seconds(roomUpdateWaitTime + 1);
    }
    co_await fetching;  // which tells the voices
    // From here on the player counts as being on the map, and OnDestroy resets that on leaving.
    PartOfHouse() = MagicalHouseScreenStatus::MagicalHouseMap;
    onRoomButton(FloorPlan::kStorePlace);
    // If the voice player isn't released yet, onRoomButton has only opened a message and there is
    // no instance; the curtain then has to open below.
    if (phonograpInstance) co_return;  // it opens the curtain when it stands
  }
  SceneManager::Instance()->FadeCurtainOut();
}

void WizardMapManager::Initialize() {
  // The clamp keeps a damaged preference inside the floor plan and the cursor's table: 99 becomes
  // 5, 0 becomes 1.
  const int floor = std::clamp(Util::LoadInt(PPKeys::WuzardMap_Floor, 1), 1, FloorPlan::kFloors);
  UpdateTabButton(floor);
  UpdateRoomSprite(floor);
  // IconViewFlag starts as true, so a single toggle hides the icons. This relies on Initialize
  // running once, before any tap on the toggle.
  if (Util::LoadInt(PPKeys::WuzardMap_CharaViewIcon, 1) == 0) IconViewButton();
  // The bobbing changes only the height, while UpdateTabButton sets only x, so the two don't
  // disturb each other.
  MoveToY(cursor, -kCursorBob, 1).Relative().Looping(-1, Loop::ThereAndBack);
  SetLongTap(true);
  Service<Input>().SetMultiTouch(true);
}

void WizardMapManager::SetStatus(Status to) {
  status = to;
  pinch->SetEnabled(to == Status::ViewFloor);
}

void WizardMapManager::SetLongTap(bool on) {
  for (const Ref<MapRoom>& place : places) place->Node().Find<QxButton>()->long_click = on;
}

// ---- Floors ----

void WizardMapManager::RoomSelectTabButton(int floor) {
  if (floor != Floor && changing.IsOver()) {
    UpdateTabButton(floor);
    // The change starts before the guide is told, because GuideOnAfterFloorChange waits for this
    // very routine.
    changing = Start(ChangeFloor(floor));
  }
  if (IsGuided()) Start(GuideOnAfterFloorChange());
}

void WizardMapManager::UpdateTabButton(int floor) {
  // The index is raised before the comparison, as floors count from 1.
  for (int i = 0; const Ref<QxTabButton>& tab : tabs) tab->SetTab(++i == floor);
  ShowFloorTitle(floor);
  cursor->place.SetAnchoredX(CursorPos_x[floor - 1]);
  AudioManager::Instance()->PlaySe("floor_change_se");
}

void WizardMapManager::ShowFloorTitle(int floor) {
  title->SetText(Localized("HOME_GAME_MAGIC_HOUSE_WIZARD_MAP_FLOOR_NUMBER", floor));
}

void WizardMapManager::UpdateRoomSprite(int floor) {
  Floor = floor;
  floorNumber->SetText(std::to_string(floor));
  for (int place = 0; place < FloorPlan::kPlaces; ++place) places[place]->Show(floor, place);
}

Task WizardMapManager::ChangeFloor(int floor) {
  // Going up from 1 to 3, the old floor slides to -1000 and the new one comes in from 1000. This
  // must be worked out before UpdateRoomSprite overwrites Floor.
  const float distance = floor > Floor ? DownPos : UpPos;
  const Ref<CanvasGroup> leaving = status == Status::ViewRoom ? enlargedGroup : floorGroup;
  tabCurtain->SetActive(true);
  KillTweens(floorGroup);
  MoveToY(&leaving->Node(), distance, kSlideTime);
  // The fade lasts longer than the slide, so the cells are refilled only once the old floor can't
  // be seen.
  co_await FadeTo(leaving, 0, roomUpdateWaitTime);

  UpdateRoomSprite(floor);
  // This follows UpdateRoomSprite because it writes the title from Floor. It also switches
  // floorGroup on again, which was off while a room was enlarged.
  if (status == Status::ViewRoom) LeaveEnlargedRoom();
  pinch->ResetScale();
  floorGroup->SetAlpha(0);
  floorGroup->Node().place.SetAnchoredY(-distance);
  FadeTo(floorGroup, 1, roomUpdateWaitTime);
  co_await MoveToY(&floorGroup->Node(), 0, kSlideTime);
  tabCurtain->SetActive(false);
}

void WizardMapManager::onLongRoomButton(int place) {
  // A long press is ignored while floors change, since the cells are about to be refilled, and
  // while two fingers rest on the map.
  if (status != Status::ViewFloor || !changing.IsOver() || pinch->IsPinching()) return;
  pinch->ResetScale();
  floorGroup->Node().SetActive(false);
  enlargedGroup->Node().SetActive(true);
  enlargedGroup->Node().place.SetAnchoredY(0);
  enlargedGroup->SetAlpha(1);
  enlargedRoom->Show(Floor, place);
  title->SetText(MapRoom::TitleOf(FloorPlan::CodeAt(Floor, place)));
  RoomNumber = place;
  SetStatus(Status::ViewRoom);
}

void WizardMapManager::LeaveEnlargedRoom() {
  floorGroup->Node().SetActive(true);
  enlargedGroup->Node().SetActive(false);
  ShowFloorTitle(Floor);
  SetStatus(Status::ViewFloor);
}

void WizardMapManager::IconViewButton() {
  IconViewFlag = !IconViewFlag;
  iconToggle->SetSprite(IconViewFlag ? "ui_eye" : "ui_hide");
  enlargedRoom->ShowIcon(IconViewFlag);
  for (const Ref<MapRoom>& place : places) place->ShowIcon(IconViewFlag);
}

// Stores the icons' state and writes the preferences out; the floor isn't included, as only
// entering a room records it.
void WizardMapManager::SaveView() {
  Util::SaveInt(PPKeys::WuzardMap_CharaViewIcon, IconViewFlag);
  Util::Save();
}

// ---- In and out ----

void WizardMapManager::onRoomButton(int place) {
  if (status == Status::InRoom || pinch->IsPinching()) return;
  const Status before = status;
  // The tap was what the guide's step waited for, so the guide moves on before the room opens.
  if (const auto tutorial = MiniTutorialController::Instance(); tutorial && IsGuided()) {
    tutorial->ReleaseAllHighlight();
    tutorial->SkipToNextPass();
  }
  // PlayPhonographTutorial had switched the long press off; this tap ends that guide.
  if (before == Status::PhonographTutorial) SetLongTap(true);

  const int code = FloorPlan::CodeAt(Floor, place);
  // Vacant rooms, the player's room and corridors have negative codes and can't be entered.
  if (code < 0) return;
  if (code == FloorPlan::kStoreRoom) {
    if (!PhonographVoiceInfo::IsRelease()) return PhonographVoiceInfo::OpenTimedReleaseErrorWin();
    // The first tap on the door starts the guide instead. Its last step points at the same door,
    // and that tap arrives with PhonographTutorial as the former status and so gets through.
    if (IsPhonographTutorialDue() && before != Status::PhonographTutorial) return PlayPhonographTutorial();
  }
  // The floor is set before SaveView, so that one Save writes both values.
  Util::SaveInt(PPKeys::WuzardMap_Floor, Floor);
  SaveView();
  // LeaveEnlargedRoom sets ViewFloor, so it has to run before OpenPhonograph or OpenRoom sets
  // InRoom.
  if (before == Status::ViewRoom) LeaveEnlargedRoom();
  pinch->ResetScale();
  code == FloorPlan::kStoreRoom ? OpenPhonograph() : OpenRoom(CharaId{code});
}

// The status comes first: one that can't be entered calls back at once. Two fingers are for the map alone.
void WizardMapManager::OpenRoom(CharaId chara) {
  SetStatus(Status::InRoom);
  Service<Input>().SetMultiTouch(false);
  if (!roomInstance) roomInstance = Instantiate<RoomController>(InRoomparent);
  roomInstance->Initialize(chara, {this, &WizardMapManager::BackOnMap});
}

void WizardMapManager::OpenPhonograph() {
  SetStatus(Status::InRoom);
  Service<Input>().SetMultiTouch(false);
  // The voice player is built and given its callback once; later visits only open it again.
  if (phonograpInstance) return phonograpInstance->Open();
  phonograpInstance = Instantiate<PhonographController>(InRoomparent);
  phonograpInstance->Init({this, &WizardMapManager::BackOnMap});
}

void WizardMapManager::BackOnMap() {
  // On the first visit the guide goes on to the back button, and its Tutorial status is one that
  // Close accepts.
  if (is_first_visit) return CloseTutorial();
  SetStatus(Status::ViewFloor);
  Service<Input>().SetMultiTouch(true);
}

void WizardMapManager::Close() {
  // From an enlarged room, back leads only to the floor. During a floor change the check below
  // refuses it instead.
  if (status == Status::ViewRoom && changing.IsOver()) return LeaveEnlargedRoom();
  if (status != Status::Tutorial && status != Status::ViewFloor) return;
  if (status == Status::ViewFloor) SaveView();
  LeadTo::House();
}

void WizardMapManager::HelpButton() { Util::OpenHelpWindow(Util::HelpType::MagicalHouse); }

}  // namespace velumen
