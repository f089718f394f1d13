/*
 * Declares a presenter that holds the chosen floor, the key rates on offer and the selected rate,
 * together with links to the widgets that show them. Input comes in through named operations, each
 * tied to a private method. The price of a climb is not stored but worked out from floor and rate
 * whenever it is asked for, so those two must be set before it means anything. The places of the
 * party are a small component of their own, linked as a list.
 */
#pragma once

#include "engine/templates/Link.h"
#include "game/rovora/screens/RovoraEventPresenterBase.h"
#include "game/rovora/state/RovoraEventParty.h"
#include "game/rovora/tables/RovoraDungeonTables.h"

namespace velumen {

// Forward declarations are enough here, because the header uses these types only as template
// arguments of links.
class Image;
class Label;
class MiniTokuseiButton;
class PresentItem;
class QxTabButton;

/// One place of the party on that screen.
class ChallengeMember : public Component {
 public:
  void Show(int row_id, bool bonus_counts);

 private:
  Link<Object> empty{this, "empty"}, filled{this, "filled"}, bonus{this, "bonus"},
      bonusMask{this, "bonusMask"};
  Link<Image> face{this, "face"};
  Link<Label> power{this, "power"}, hp{this, "hp"}, bonusText{this, "bonusText"};
};

/// The last stop before a climb: the floor, the party, and how many keys to spend. It sends nothing: it
/// notes floor and key rate in `rovora_info`, and the climb's scene asks the server.
class OrdealRoomChallengePreparationPresenter : public RovoraEventPresenterBase {
 public:
  void Initialize() override;
  void UpdateScreen() override;

 private:
  using Self = OrdealRoomChallengePreparationPresenter;

  Task AfterBind(bool has_new_rate);
  void ShowFloor(int climbs_left);
  void RefreshDungeonParty();
  bool BeastJoins() const;
  int KeysHeld() const;
  // Computed afresh on each call, so it follows a change of floor or rate at once: a floor that
  // costs 2 keys at a rate of 3 needs 6.
  int KeysNeeded() const { return floor.key_cost * rate.key_rate; }

  void ChooseRate(int index);
  void SetOut();
  // Neither this nor Enter has an operation below, so they are reached from code, while SetOut is
  // bound to a name of its own.
  void AskToEnter();
  void Enter();
  void OpenParty(ContinuousBattlePartyPos position);
  void OpenDrops();
  void OpenTraits();
  void OpenHighScore();
  void OpenBeastInfo();
  void OpenBeastOrCondition();
  void OpenKeyExchange();
  void Back();

  Link<Label> roomName{this, "title"}, bossName{this, "bossName"}, bossNumbers{this, "bossNumbers"};
  Link<Label> climbsLeft{this, "climbsLeft"};
  Link<Label> keyText{this, "keys/value"}, needText{this, "need/value"}, oldKeyText{this, "oldKeys/count"};
  Link<Image> floorDoor{this, "floorDoor"}, bossIcon{this, "bossIcon"};
  Link<Image> beastIcon{this, "beastIcon"}, beastMask{this, "beastMask"};
  Link<Image> eventCharaIcon{this, "eventCharaIcon"}, eventCharaBalloon{this, "eventCharaBalloon"};
  Link<Object> highScoreButton{this, "highScoreButton"}, keyExchangeButton{this, "keyExchangeButton"};
  Link<Object> beastStaysBehind{this, "beastStaysBehind"}, startMask{this, "startMask"};
  Links<PresentItem> dropCells{this, "drop"};
  Links<MiniTokuseiButton> traitIcons{this, "trait"};
  Links<ChallengeMember> members{this, "member"};
  Links<QxTabButton> rateTabs{this, "rateTab"};
  // The text is the name under which the method is bound, so a change to it has to be made
  // wherever that name is used as well. ChooseRate and OpenParty take an argument, which the
  // caller of the operation has to supply.
  Operation choose_rate{this, "ChooseRate", &Self::ChooseRate};
  Operation set_out{this, "SetOut", &Self::SetOut};
  Operation open_party{this, "OpenParty", &Self::OpenParty};
  Operation open_drops{this, "OpenDrops", &Self::OpenDrops};
  Operation open_traits{this, "OpenTraits", &Self::OpenTraits};
  Operation open_high_score{this, "OpenHighScore", &Self::OpenHighScore};
  Operation open_beast_info{this, "OpenBeastInfo", &Self::OpenBeastInfo};
  Operation open_beast{this, "OpenBeastOrCondition", &Self::OpenBeastOrCondition};
  Operation open_key_exchange{this, "OpenKeyExchange", &Self::OpenKeyExchange};
  Operation back{this, "Back", &Self::Back};

  EventId event{};
  RovoraDungeonData::Info floor;
  std::vector<RovoraDungeonKeyRateTable::Info> rates;  ///< one for each tab that is shown
  // A copy, not a reference into the list above: refilling the list leaves the old choice here,
  // and with it the old price, until this is assigned too.
  RovoraDungeonKeyRateTable::Info rate;
  bool skips_question = false;
};

}  // namespace velumen
