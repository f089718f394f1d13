/*
 * Runs the screen on which a floor is chosen from a ring of doors. The door states are taken once
 * in Initialize, and selectRoomIndex says which of them is in the middle; roomScroll only moves
 * three pictures and reports each step to Turned, which shifts the index and redraws. AfterBind
 * plays the opening with touches off: the help, a conversation, then the unveiling of new doors
 * one by one.
 */
#include "game/rovora/rooms/RovoraEventRoomSelectPresenter.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/party/RovoraEventCharacterSelectView.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraDungeonTables.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<RovoraEventRoomSelectPresenter> registered;

constexpr float kCursorTurnTime = 0.1f, kScrollToReleaseRoomTime = 0.3f;

/// What stands above the name of the middle door; mostly nothing.
std::string DoorNotice(const RoomSelectInfo& door) {
  // A door waiting to be unveiled still looks shut, and a notice would give it away. Of the two
  // locks the key floor is named first, since waiting for tomorrow would not open such a door.
  if (door.IsNeedPlayReleaseEffect) return {};
  if (door.IsLockedRoomByKeyDungeonClearCount)
    return Localized("TOWER_DOOR_CONDITION", door.KeyDungeonRoomName,
                     DataManager::rovoraDungeonData().GetKeyClearCount(door.dungeon_id));
  if (door.IsLockedRoomByClearCountPerDay) return Localized("TOWER_DOOR_TOMORROW");
  // A limited door with no climbs left has returned above, so 0 here means that there is no limit.
  return door.RemainClearCountPerDay > 0 ? Localized("TOWER_CLIMBS_LEFT", door.RemainClearCountPerDay) : "";
}

}  // namespace

void RovoraEventRoomSelectPresenter::Initialize() {
  Node().Find<RovoraEventScreenAnimator>()->Initialize();
  doors = CacheDungeonSelectInfos(DataManager::event_info_list().GetEventId());
  // Tables without a floor still leave a screen, with a door that stays shut.
  if (doors.empty()) doors.push_back({.IsLockedRoomByClearCountPerDay = true});
  // The index has to stand before the first UpdateRoomImage, which reads the doors around it.
  selectRoomIndex = FirstDoorIndex(doors);
  roomScroll->OnTurned.Add(this, &RovoraEventRoomSelectPresenter::Turned);
  for (int i = 0; i < 2; ++i)
    MoveToX(cursors.at(i), i == 0 ? -10 : 10, 0.35f).Relative().Looping(-1, Loop::ThereAndBack);
  UpdateScreen();
  UpdateRoomImage();
  Start(AfterBind());
}

Task RovoraEventRoomSelectPresenter::AfterBind() {
  const std::vector<std::string> pictures{Util::event_bg_tower};
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList(pictures, loaded); }))
    co_return;
  ShowPicture(bgImage, Util::event_bg_tower);
  root->SetInteractable(false);
  co_await Node().Find<RovoraEventScreenAnimator>()->ShowScreenAnimation(true);

  // A drag would kill the turns that Unveil waits for, so the scroll takes no touches until the
  // last door is open.
  roomScroll->Node().Find<Image>()->SetTakesTouches(false);
  co_await Called([](Callback<> read) { RovoraHelpUtil::ShowForcedHelp(RovoraHelpUtil::kRoomSelect, read); });
  co_await RovoraEventManager::Instance()->OpenMiniConversationScreen(
      RovoraEventReleasedMiniTalkManager::GetCacheReleasedMiniTalkId());
  // Cleared only after the conversation has been shown, so that it does not come again on the next
  // visit.
  RovoraEventReleasedMiniTalkManager::ClearCacheReleasedMiniTalkId();
  for (int i = 0; i < std::ssize(doors); ++i) {
    if (doors[i].IsNeedPlayReleaseEffect) co_await Unveil(i);
  }
  roomScroll->Node().Find<Image>()->SetTakesTouches(true);
  root->SetInteractable(true);
}

Task RovoraEventRoomSelectPresenter::Unveil(int index) {
  const int count = static_cast<int>(doors.size());
  co_await Seconds(0.6f);
  // This goes forwards only: from door 4 to door 0 of 5 it is (0 + 5 - 4) % 5 = 1 turn.
  // FirstDoorIndex starts one door before the first new one, so that one usually takes a single
  // turn.
  co_await TurnBy((index + count - selectRoomIndex) % count, kScrollToReleaseRoomTime);
  co_await Seconds(0.8f);
  AudioManager::Instance()->PlaySe("rovora_dungeon_unlock_se");
  releaseRoomEffect->SetActive(true);
  co_await Seconds(0.2f);
  // The mark has to go before the redraw, which would otherwise show the door shut again. Both
  // happen while the effect is already playing.
  doors[index].IsNeedPlayReleaseEffect = false;
  UpdateRoomImage();
  co_await Seconds(1);
  releaseRoomEffect->SetActive(false);
}

Task RovoraEventRoomSelectPresenter::TurnBy(int doors_forward, float seconds_each) {
  const ScrollDirection direction = doors_forward > 0 ? ScrollDirection::Left : ScrollDirection::Right;
  for (int i = 0; i < std::abs(doors_forward); ++i) {
    // A turn that yields false ends the whole row, so no further turns are started after it. For 0
    // doors the loop does nothing.
    if (!co_await roomScroll->PlayScrollAnimation(direction, seconds_each)) co_return;
  }
}

void RovoraEventRoomSelectPresenter::Turned(int step) {
  AudioManager::Instance()->PlaySe("rovora_dungeon_select_se");
  // DoorAt wraps round the ends and returns a reference into doors, so the distance from the start
  // of the vector is the new index.
  selectRoomIndex = static_cast<int>(&DoorAt(step) - doors.data());
  UpdateRoomImage();
}

const RoomSelectInfo& RovoraEventRoomSelectPresenter::DoorAt(int offset) const {
  // With 5 doors, offset -1 from door 0 gives (0 - 1 + 5) % 5 = 4. A single door is its own
  // neighbour on both sides. The remainder needs at least one door, which Initialize sees to.
  return doors[(selectRoomIndex + offset + std::ssize(doors)) % std::ssize(doors)];
}

// Gives -1 if the daily floor has no door; UpdateScreen then counts no climbs left and hides the
// button.
int RovoraEventRoomSelectPresenter::DailyIndex() const {
  const DungeonId daily = DataManager::rovoraDungeonData().GetDailyInfo().dungeon_id;
  const auto door = std::ranges::find(doors, daily, &RoomSelectInfo::dungeon_id);
  return door == doors.end() ? -1 : static_cast<int>(door - doors.begin());
}

void RovoraEventRoomSelectPresenter::UpdateRoomImage() {
  const auto is_shut = [](const RoomSelectInfo& door) {
    // Wider than the lock alone: an open door keeps its shut picture, lock and mask until Unveil
    // clears the mark.
    return door.IsNeedPlayReleaseEffect || !door.IsReleasedRoom();
  };
  for (int i = 0; i < 3; ++i) {
    // Picture i shows the door at offset i - 1, so picture 1 is the middle one. Lists shorter than
    // three doors repeat themselves.
    const RoomSelectInfo& door = DoorAt(i - 1);
    ShowPicture(doorImages.at(i),
                Format("tower_door_{0}{1}", ToInt(door.dungeon_id), is_shut(door) ? "_off" : ""));
    locks.at(i)->SetActive(is_shut(door));
  }
  const RoomSelectInfo& middle = DoorAt(0);
  const RovoraDungeonData::Info& floor = DataManager::rovoraDungeonData().GetInfo(middle.dungeon_id);
  roomNameText->SetText(floor.name);
  needKeyText->SetText(Format("-{0}", floor.key_cost));
  namePlate->SetSprite(is_shut(middle) ? "plate_quiet" : "plate_title");
  challengeMask->SetActive(is_shut(middle));
  const std::string words = DoorNotice(middle);
  noticeText->SetText(words);
  notice->SetActive(!words.empty());
  notice->place.SetHeight(middle.IsReleasedRoom() ? 60 : 96);
}

void RovoraEventRoomSelectPresenter::UpdateScreen() {
  const int daily = DailyIndex(), climbs_left = daily < 0 ? 0 : doors[daily].RemainClearCountPerDay;
  dailyDungeonButton->SetActive(climbs_left > 0);
  dailyButtonText->SetText(Localized("TOWER_TO_DAILY", DataManager::rovoraDungeonData().GetDailyInfo().name));
  dailyCountText->SetText(std::to_string(climbs_left));

  const MyItem& items = DataManager::my_item();
  // The exchange is offered only while there are old keys to exchange.
  exchangeKeyButton->SetActive(items.GetitemCount(Util::dungeon_item) > 0);
  oldKeyText->SetText(Util::Get3DigitSring(items.GetitemCount(Util::dungeon_item)));
  keyText->SetText(Util::Get3DigitSring(items.GetitemCount(TowerKey())));
  jewelText->SetText(Localized("TOWER_POINTS", EventTopInfo::actual_point()));
}

void RovoraEventRoomSelectPresenter::Turn(ScrollDirection direction) {
  // The index is not changed here: Turned does that halfway through the animation, when the doors
  // hand over the middle.
  roomScroll->PlayScrollAnimation(direction, kCursorTurnTime);
}

void RovoraEventRoomSelectPresenter::TurnToDaily() {
  // Unlike an unveiling, this takes the shorter way: from door 1 to door 4 of 5 it is -2, two
  // turns to the right.
  Start(TurnBy(WayToDoor(selectRoomIndex, DailyIndex(), static_cast<int>(doors.size())), kCursorTurnTime));
}

void RovoraEventRoomSelectPresenter::Challenge() {
  // A shut door can stand in the middle as well, so the lock is asked here before the floor is
  // handed over in selectRoomId.
  if (!DoorAt(0).IsReleasedRoom()) return;
  DataManager::rovoraEventOrdealRoomData().selectRoomId = DoorAt(0).dungeon_id;
  OpenScreen(RovoraEventScreen::OrdealRoomInfo);
}

// Unlike Challenge, this works in front of a shut door too.
void RovoraEventRoomSelectPresenter::OpenParty() {
  // Choosing by traits goes by the floor, which is the one in view.
  DataManager::rovoraEventOrdealRoomData().selectRoomId = DoorAt(0).dungeon_id;
  Instantiate<RovoraEventCharacterSelectView>(&Node())->Open(ContinuousBattlePartyPos::Leader);
}

void RovoraEventRoomSelectPresenter::OpenHelp() {
  Util::OpenHelpWindow(HelpWindowId{RovoraHelpUtil::kRoomSelect});
}

void RovoraEventRoomSelectPresenter::Back() {
  RovoraEventManager::Instance()->GoToTopScreen(Node().Find<RovoraEventScreenAnimator>());
}

}  // namespace velumen
