#pragma once

#include "game/data/MissionRanks.h"
#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

class Json;

/// The game's constants, one a row. TP is the stamina for training, MP that for missions.
class GlobalInfo {
 public:
  static constexpr int kIndex = 0;

  int Default_TP = 0;
  int Default_MP = 0;  ///< also where recovery stops
  int MAX_TP = 0;
  int MAX_MP = 0;
  int recovery_time_tp = 0;  ///< minutes for one point
  int recovery_time_mp = 0;

  // How many mini characters and partner cards a player can hold: at first, and after all expansions.
  int default_miss_chara_val = 0;
  int default_card_chara_val = 0;
  int MAX_HasMissionChara = 0;
  int MAX_HasCard = 0;

  int MAX_miss_chara_ALL_val = 0;  ///< the highest parameter of a mini character
  int Keep_Present = 0;
  int Max_UserRank = 0;

  // Enhancing a card, by the rarity of the material.
  int Base_EXP_NCard = 0;
  int Base_EXP_RCard = 0;
  int Base_EXP_SRCard = 0;
  int Base_EXP_SSRCard = 0;
  float GrowthMoneyMag = 0;
  int Base_Money_NCard = 0;
  int Base_Money_RCard = 0;
  int Base_Money_SRCard = 0;
  int Base_Money_SSRCard = 0;
  float GrowthCountryBonus = 0;

  // The chance of a limit break that one material adds, in percent.
  float ReleaseRate_HigherRarity = 0;
  float ReleaseRate_SameRarity = 0;
  float ReleaseRate_1LowerRarity = 0;
  float ReleaseRate_2LowerRarity = 0;
  float ReleaseRate_3LowerRarity = 0;

  int MAX_followee = 0;
  int MAX_follower = 0;

  int MissionCharacter_ParamBorder_B = 0;
  int MissionCharacter_ParamBorder_A = 0;
  int MissionCharacter_ParamBorder_S = 0;
  int MissionCharacter_ParamBorder_S_Plus = 0;
  int MissionCharacter_ParamBorder_SS = 0;
  int MissionCharacter_ParamBorder_SS_Plus = 0;
  int MissionCharacter_ParamBorder_SSS = 0;
  int MissionCharacter_ParamBorder_X = 0;

  int TeamRank_Border_Bronze = 0;
  int TeamRank_Border_Bronze_Plus = 0;
  int TeamRank_Border_Silver = 0;
  int TeamRank_Border_Silver_Plus = 0;
  int TeamRank_Border_Gold = 0;
  int TeamRank_Border_Gold_Plus = 0;
  int TeamRank_Border_Gold_Plus_Plus = 0;
  int TeamRank_Border_Platinum = 0;
  int TeamRank_Border_Platinum_Plus = 0;
  int TeamRank_Border_Platinum_Plus_Plus = 0;

  int NeedMana_Recovery_TP = 0;
  int NeedMana_Recovery_MP = 0;
  int AddGachaPoint_Followee = 0;
  int AddGachaPoint_NonFollowee = 0;
  int Item_Synthesis_En_Count = 0;  ///< the most money for one synthesis
  int Item_Synthesis_Time = 0;      ///< the unit by which one is shortened
  int Training_MAX_Parameter = 0;
  int MAX_MIssionCharacter_Growing_Item_Border = 0;  ///< above it growth items do nothing

  void Read(const CSV& csv);

  /// The parameter at which a rank begins, for 1 (B) to 7 (SSS); else 0. The table's own borders count from
  /// the third anniversary on.
  int GetMissionChaaracterParamBorder(int rank) const;
  /// How far a parameter can rise in training; likewise.
  int GetTrainingParamCap() const;
  MissionCharaRank GetMissionKyaraRankByParam(int param) const;
  MissionTeamRank GetMissionTeamRank(int total_param) const;
  static std::string GetTeamRankText(MissionTeamRank rank);

  int GetBaseExp(Rarity material) const;
  int GetBaseMoney(Rarity material) const;
  float GetReleaseRate(Rarity raised, Rarity material) const;

  /// Takes the limits of holding that the home answer's "global" object names.
  void SetHasChara(const Json& global);
};

namespace DataManager {
inline GlobalInfo& global_info() { return Table<GlobalInfo>(); }
}  // namespace DataManager

}  // namespace velumen
