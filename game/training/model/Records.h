#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/tables/rewards/ItemEffectTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/training/TrainingSkillTables.h"
#include "game/training/model/Definitions.h"

namespace velumen::Ikusei {

// The small values of a run. They hold copies of their rows, so they outlive a new load of the tables.

struct Turn {
  IkuPartId id{};
  int no = 0;
  std::string bgName;
  std::vector<CommandType> commands;
  std::vector<CommandType> subTurnCommands;  ///< for a second action in this turn; empty without one
};

struct PartnerCommuJoinInfo {
  int joinProb = 0;
  bool isJoin = false;

  friend bool operator==(const PartnerCommuJoinInfo&, const PartnerCommuJoinInfo&) = default;
};

/// A skill of one partner.
struct SkillInfo {
  int elapsedTurnCount = 0;  ///< of the period that is running
  int activationCount = 0;   ///< the periods that are over
  PartnerType possessionPartnerCharacter = PartnerType::None;
  TrainingSkillDataTable::Info data;
  std::vector<TrainingSkillEffectTable::Info> effectList;
  std::vector<TrainingSkillTermsTable::Info> termList;

  /// With its rows from the tables, and not used yet.
  static SkillInfo Of(IkuSkillId id, int level, PartnerType partner);

  bool Has(IkuEffectType type) const;
  /// Rows count as the same if id and level are.
  bool operator==(const SkillInfo& other) const;
};

struct SkillCutInInfo {
  std::string skillName;
  std::string skillDescription;
  CharaId charaId{};
  PartnerType partner = PartnerType::None;

  friend bool operator==(const SkillCutInInfo&, const SkillCutInInfo&) = default;
};

/// What the effect of a training item does with its value. Numbers without a name do nothing.
enum class ItemEffectType : int {
  Stamina = 1,
  GiftChance = 2,     ///< that a partner gives a trait
  Condition = 3,      ///< becomes `effect_code`
  ParameterGain = 4,  ///< times the sum of all that fire
  StaminaCost = 5,
  SubEpisodeChance = 6,
  GreatSuccessChance = 7,
  RestAmount = 8,    ///< times the value
  TraitOfColor = 9,  ///< any of the colour `effect_code`
  FixedTrait = 10,   ///< always trait 10
  OnTheServer = 14,  ///< in use from the start; no rule reads it
};

struct ItemEffectInfo {
  ItemEffectTable::Info data;
  ItemStateType state = ItemStateType::UnUsed;

  /// In the state in which a run begins.
  static ItemEffectInfo Of(const ItemEffectTable::Info& row);

  ItemEffectType Type() const { return ItemEffectType{data.effect_type}; }
  /// Draws are made by the caller; this notes that one was won.
  void NoteFired();
  bool operator==(const ItemEffectInfo& other) const;
};

/// An item that was brought along.
struct ItemInfo {
  int progressTurn = 0;  ///< the turns that it has been in use
  ItemTable::Info data;
  std::vector<ItemEffectInfo> effects;

  /// With its rows from the tables, as a run begins.
  static ItemInfo Of(ItemID id);

  ItemStateType State() const;
  bool operator==(const ItemInfo& other) const;
};

/// What a place's command takes: its button names it, and the rule pays it.
struct CommandCost {
  int turns = 0;    ///< 0 if the choice goes on afterwards
  int stamina = 0;  ///< negative if it restores some
};

/// A pose of a figure. `tere` is the blush.
struct MotionInfo {
  std::string expression, motion, tere;
};

/// One speech of an episode.
struct EpisodeInfo {
  std::vector<std::string> text;  ///< in pieces, as it is typed out
  std::string name;
  std::vector<int> charaId;  ///< its icons
  std::string voiceFile;
  std::vector<std::string> live2dSystemName;
  bool isOwn = false;  ///< the player speaks
  bool isDoubleSpeak = false;
};

}  // namespace velumen::Ikusei
