/*
 * Declares the screen on which the player turns through the tower's doors and goes on to a climb,
 * the party, help or another screen. `RovoraEventManager` makes it, calls `Initialize` once it is
 * on the stack, and calls `UpdateScreen` whenever a closing screen uncovers it. The links tie
 * members to named parts of the template, the operations give private methods names, and `doors`
 * with `selectRoomIndex` holds the state.
 */
#pragma once

#include "game/rovora/rooms/RoomSelectInfo.h"
#include "game/rovora/rooms/RovoraEventRoomScroll.h"
#include "game/rovora/screens/RovoraEventManager.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// The doors of the tower's floors. When it opens it shows what is due: its help, the talks that the last
/// climb has opened, and the doors that have opened since.
class RovoraEventRoomSelectPresenter : public RovoraEventPresenterBase {
 public:
  void Initialize() override;
  // Runs while the screen above is still fading out, so what it changes can already be seen behind
  // that one.
  void UpdateScreen() override;

 private:
  using ScrollDirection = RovoraEventRoomScroll::ScrollDirection;

  Task AfterBind();
  Task Unveil(int index);
  Task TurnBy(int doors_forward, float seconds_each);
  void Turned(int step);
  void UpdateRoomImage();
  int DailyIndex() const;
  /// Counted from the middle one, round the end.
  const RoomSelectInfo& DoorAt(int offset) const;

  void Turn(ScrollDirection direction);
  void TurnToDaily();
  void Challenge();
  void OpenParty();
  void OpenHelp();
  // The manager may decline: key exchange, for instance, stays shut while the keys of one exchange
  // would not fit.
  void OpenScreen(RovoraEventScreen screen) { RovoraEventManager::Instance()->OpenScreen(screen); }
  void Back();

  Link<CanvasGroup> root{this, "root"};
  Link<Image> bgImage{this, "bgImage"}, namePlate{this, "namePlate"};
  Link<RovoraEventRoomScroll> roomScroll{this, "roomScroll"};
  Links<Image> doorImages{this, "door"};
  Links<Object> locks{this, "lock"}, cursors{this, "cursor"};
  Link<Object> releaseRoomEffect{this, "releaseRoomEffect"}, notice{this, "notice"},
      challengeMask{this, "challengeMask"};
  Link<Object> dailyDungeonButton{this, "dailyDungeonButton"}, exchangeKeyButton{this, "exchangeKeyButton"};
  Link<Label> roomNameText{this, "roomNameText"}, noticeText{this, "noticeText"},
      needKeyText{this, "cost/value"};
  Link<Label> jewelText{this, "jewels/value"}, keyText{this, "keys/value"}, oldKeyText{this, "oldKeys/count"};
  Link<Label> dailyButtonText{this, "dailyDungeonButton/label"}, dailyCountText{this, "dailyCount/count"};
  // The text is the operation's outside name. Renaming the method alone leaves it as it is, so
  // whatever refers to the text keeps working.
  Operation turn{this, "Turn", &RovoraEventRoomSelectPresenter::Turn};
  Operation turn_to_daily{this, "TurnToDaily", &RovoraEventRoomSelectPresenter::TurnToDaily};
  Operation challenge{this, "Challenge", &RovoraEventRoomSelectPresenter::Challenge};
  Operation open_party{this, "OpenParty", &RovoraEventRoomSelectPresenter::OpenParty};
  Operation open_help{this, "OpenHelp", &RovoraEventRoomSelectPresenter::OpenHelp};
  Operation open_screen{this, "OpenScreen", &RovoraEventRoomSelectPresenter::OpenScreen};
  Operation back{this, "Back", &RovoraEventRoomSelectPresenter::Back};

  std::vector<RoomSelectInfo> doors;
  // An index into `doors`, so it has to be brought back into range if that list is filled anew
  // with fewer entries.
  int selectRoomIndex = 0;
};

}  // namespace velumen
