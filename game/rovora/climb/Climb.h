#pragma once

#include <array>
#include <variant>

#include "game/data/CharaId.h"
#include "game/rovora/climb/RovoraDungeonSaveController.h"

namespace velumen {

struct ClimbMember {
  int row_id = -1;
  MissionCharaId card_id{};
  CharaId chara_id{};
  int power = 0;
  int max_hp = 0;
  std::vector<CharacteristicId> traits;
};

/// What a climb needs to know of the player. None of it changes on the way.
struct ClimbSetting {
  EventId event{};
  std::array<ClimbMember, kClimbers> members;
  bool beast_flag = false;  ///< the beast comes along
  int sympathy_level = 0;
  RovoraBeastBlessingType blessing{};  ///< brought from an earlier climb
  int blessing_clear_count = 0;        ///< the clears at the time it was taken
  int total_clear_count = 0;
  int retry_count = 0;  ///< the continues that the server has been paid for
};

/// One climb of a floor, without a screen. `ClimbSteps` tells in which order its deeds follow on each other.
///
/// A room's effects reach the disk together with its record, in `LeaveRoom`: a climb that is cut before
/// plays the room again from its beginning, but meets the same battle and the same blessing in it.
class Climb {
 public:
  /// Makes the map and saves. None if the tables have no such map.
  static std::optional<Climb> Begin(ClimbSetting setting, DungeonId dungeon, MapId map, int key_rate_id,
                                    RandomSource& dice);
  /// From a save that was loaded. A continue that was paid for, but cut before it took effect, does so now.
  static Climb Resume(ClimbSetting setting, RovoraDungeonSaveController save, RandomSource& dice);

  const ClimbSetting& Setting() const { return setting; }
  const DungeonSaveData& Data() const { return save.saveData; }
  const DungeonMap& Map() const { return map; }
  bool IsResumed() const { return save.isLoaded; }

  // ---- The party ----

  int Hp(int member) const { return Data().partyHp.at(member); }
  std::vector<int> AliveCharaNoList() const;
  bool IsWipedOut() const { return AliveCharaNoList().empty(); }
  int TotalPower() const;
  int GetSkillValue(RovoraSkillType type) const { return Data().skillValues.at(ToInt(type) - 1); }
  RovoraBeastBlessingType GetBeastBlessingType() const;
  int GetBeastBlessingLevel() const;

  // ---- Moving ----

  /// The last room played.
  RoomPlace Position() const { return {Data().actualPhaseid, Data().actualRoomId}; }
  /// Marks the way there. False if there is none.
  bool Select(RoomPlace goal);
  /// Sets out, and saves. Empty if there is no way.
  RoomRoute Decide(RoomPlace goal);
  /// What is left of the move that a resumed climb was cut in; empty if there is none.
  RoomRoute ResumeMove();
  const DungeonRoom& Enter(RoomPlace place);
  /// Records the room and saves. Not for the final one.
  void LeaveRoom();
  /// The move is over, unless it has led to the final room, which stays the goal.
  void Arrive();

  // ---- The deeds of the rooms. Chests are told by whether each is rare. ----

  void HealParty(int percent);
  /// Gives who is back on their feet; if nobody was down, all are healed a little.
  std::optional<int> PlayRevivalCircle();
  struct Contact {
    int sympathy_exp = 0;
    std::string text;
    std::vector<bool> chests;
  };
  Contact MeetBeast();
  struct Trap {
    int victim = 0;
    int damage = 0;
    int model_no = 0;  ///< of the Disaster that jumps out
  };
  /// Whether the chest is rare, or what sprang from it.
  std::variant<bool, Trap> OpenChest();
  RovoraBeastBlessingType OfferBlessing();
  void TakeBlessing(RovoraBeastBlessingType type) { save.saveData.LastGetBlessingType = ToInt(type); }
  void UpgradeSkill(RovoraSkillType type);

  // ---- Battles ----

  /// Decides the battle of this room and saves it, unless the save has it: `Data().battleInfo`,
  /// `battleResult`.
  void BeginBattle();
  /// The party takes its wounds.
  void EndBattle();
  void CountBeastSkill(RovoraResonanceEffectType type) { ++save.saveData.BeastSkillCount.at(ToInt(type)); }
  /// After a continue was paid: everybody is whole again, and the rest of a lost battle is decided, all in
  /// one save. `retry_count` is the server's.
  void Continue(int retry_count);
  /// After a won battle, in this order.
  std::vector<bool> TakeSpoils();
  std::optional<bool> BeastFindsChest();
  std::optional<int> BeastRecovery();
  /// After the won final battle: adds its chests to its record, once, and saves.
  void TakeFinalSpoils();

 private:
  Climb(ClimbSetting setting, RovoraDungeonSaveController save, RandomSource& dice);

  void SetHp(int member, int hp);
  void Heal(int member, float rate);
  void SetGoal(RoomPlace goal);
  RovoraDisasterTable::Info GetDisasterInfo(int rank);
  /// The rarity of a chest of that group, and of one that a Disaster of that rank leaves.
  int DrawRarity(int rovora_drop_group_id);
  int DrawRarityOfRank(int rank);
  std::vector<bool> AddTreasureAtDisasterBattle(RovoraDungeonProcessData::RoomDetail& record);
  bool AddTreasure();
  void CountChest(bool rare);
  void Fight(BattleInfo info);

  ClimbSetting setting;
  RovoraDungeonSaveController save;
  RandomSource* dice;
  DungeonMap map;
  RovoraDungeonProcessData::RoomDetail detail;  // of the room that was entered
};

}  // namespace velumen
