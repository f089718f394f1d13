/*
 * Copies a table that holds one constant a row into the fields of `GlobalInfo`, and works out
 * ranks, caps and rates from them. `Read` replaces the whole object, so until it has run the
 * getters work on zeros. `SetHasChara` belongs after it, since it overlays four of the fields and
 * a later `Read` puts the table's values back. The training cap, the borders and both rank
 * look-ups ask for the release flag at each call, so the same parameter can give another rank once
 * the flag changes.
 */
#include "game/data/tables/GlobalInfo.h"

#include <limits>

#include "engine/values/Json.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const RegisterTable<GlobalInfo> registered;

// Counted from 0, so the value is the third cell of its row.
constexpr int kValueColumn = 2;
// Stands in for a border that the table does not have: every total below the largest int stays
// under it.
constexpr int kOutOfReach = std::numeric_limits<int>::max();
// Until the flag is set, rank n begins at 250 * n: 250 for rank 1, 1750 for rank 7.
constexpr int kEarlyBorderStep = 250;

// A value outside the enumeration takes the default branch too, and so counts as the lowest
// rarity.
int ByRarity(Rarity rarity, int n, int r, int sr, int ssr) {
  switch (rarity) {
    case Rarity::r:
      return r;
    case Rarity::sr:
      return sr;
    case Rarity::ssr:
      return ssr;
    default:
      return n;
  }
}

}  // namespace

// The new object is complete before it is assigned, so a `TableError` halfway leaves the old
// values in place. The initialisers must keep the order in which the header declares the fields,
// which is why the row numbers jump, as from 42 to 64 and back to 50.
void GlobalInfo::Read(const CSV& csv) {
  // Rows are found by their position alone, so `csv` must come unfiltered: one row dropped would
  // shift all that follow. The lambda returns a `Cell`, which then parses itself as the int or
  // float of the field that takes it.
  const auto value = [&](std::size_t row) {
    if (row >= csv.size()) throw TableError("row " + std::to_string(row) + " is missing");
    return csv[row][kValueColumn];
  };
  // For rows that a shorter table may lack. The fallback covers a missing row and nothing else: a
  // row that is there must hold an integer, or the load ends.
  const auto later = [&](std::size_t row, int fallback) {
    return row < csv.size() ? value(row).As<int>() : fallback;
  };
  *this = {
      .Default_TP = value(0),
      .Default_MP = value(1),
      .MAX_TP = value(2),
      .MAX_MP = value(3),
      .recovery_time_tp = value(4),
      .recovery_time_mp = value(5),
      .default_miss_chara_val = value(10),
      .default_card_chara_val = value(11),
      .MAX_HasMissionChara = value(12),
      .MAX_HasCard = value(13),
      .MAX_miss_chara_ALL_val = value(14),
      .Keep_Present = value(15),
      .Max_UserRank = value(16),
      .Base_EXP_NCard = value(17),
      .Base_EXP_RCard = value(18),
      .Base_EXP_SRCard = value(19),
      .Base_EXP_SSRCard = value(20),
      .GrowthMoneyMag = value(21),
      .Base_Money_NCard = value(22),
      .Base_Money_RCard = value(23),
      .Base_Money_SRCard = value(24),
      .Base_Money_SSRCard = value(25),
      .GrowthCountryBonus = value(26),
      .ReleaseRate_HigherRarity = value(27),
      .ReleaseRate_SameRarity = value(28),
      .ReleaseRate_1LowerRarity = value(29),
      .ReleaseRate_2LowerRarity = value(30),
      .ReleaseRate_3LowerRarity = value(31),
      .MAX_followee = value(34),
      .MAX_follower = value(35),
      .MissionCharacter_ParamBorder_B = value(36),
      .MissionCharacter_ParamBorder_A = value(37),
      .MissionCharacter_ParamBorder_S = value(38),
      .MissionCharacter_ParamBorder_S_Plus = value(39),
      .MissionCharacter_ParamBorder_SS = value(40),
      .MissionCharacter_ParamBorder_SS_Plus = value(41),
      .MissionCharacter_ParamBorder_SSS = value(42),
      .MissionCharacter_ParamBorder_X = later(64, 2101),
      .TeamRank_Border_Bronze = value(50),
      .TeamRank_Border_Bronze_Plus = value(51),
      .TeamRank_Border_Silver = value(52),
      .TeamRank_Border_Silver_Plus = value(53),
      .TeamRank_Border_Gold = value(54),
      .TeamRank_Border_Gold_Plus = value(55),
      .TeamRank_Border_Gold_Plus_Plus = value(56),
      .TeamRank_Border_Platinum = value(57),
      .TeamRank_Border_Platinum_Plus = later(62, kOutOfReach),
      .TeamRank_Border_Platinum_Plus_Plus = later(63, kOutOfReach),
      .NeedMana_Recovery_TP = value(43),
      .NeedMana_Recovery_MP = value(44),
      .AddGachaPoint_Followee = value(45),
      .AddGachaPoint_NonFollowee = value(46),
      .Item_Synthesis_En_Count = value(59),
      .Item_Synthesis_Time = value(60),
      .Training_MAX_Parameter = later(61, 999),
      .MAX_MIssionCharacter_Growing_Item_Border = later(65, 2200),
  };
}

// Without row 61 the cap stays at 999 even when the flag is set, as the fallback in `Read` is the
// same number.
int GlobalInfo::GetTrainingParamCap() const {
  constexpr int kEarlyCap = 999;
  return DataManager::third_anniv_gacha_release_flag() ? Training_MAX_Parameter : kEarlyCap;
}

int GlobalInfo::GetMissionChaaracterParamBorder(int rank) const {
  // Rank n lies at place n - 1, so the order must follow that of `MissionCharaRank`.
  const int borders[] = {MissionCharacter_ParamBorder_B,  MissionCharacter_ParamBorder_A,
                         MissionCharacter_ParamBorder_S,  MissionCharacter_ParamBorder_S_Plus,
                         MissionCharacter_ParamBorder_SS, MissionCharacter_ParamBorder_SS_Plus,
                         MissionCharacter_ParamBorder_SSS};
  // X has no border here, so rank 8 gives 0 like any other rank out of range.
  if (rank < 1 || rank > std::ssize(borders)) return 0;
  return DataManager::third_anniv_gacha_release_flag() ? borders[rank - 1] : kEarlyBorderStep * rank;
}

// X is tested by itself because the border look-up stops at SSS. From there the search goes down
// to the first border that the parameter reaches, and ends at 0 if it reaches none. Before the
// flag, 800 fails 1750, 1500, 1250 and 1000 but reaches 750, which is rank 3.
MissionCharaRank GlobalInfo::GetMissionKyaraRankByParam(int param) const {
  if (param >= MissionCharacter_ParamBorder_X) return MissionCharaRank::X;
  int rank = ToInt(MissionCharaRank::SSS);
  while (rank > 0 && param < GetMissionChaaracterParamBorder(rank)) --rank;
  return MissionCharaRank{rank};
}

// Searches from the top like the rank of a single character. With borders of 100, 200, 300 and so
// on, a total of 250 falls through to 200 and gives rank 2; below the first border the rank is 0.
MissionTeamRank GlobalInfo::GetMissionTeamRank(int total_param) const {
  const int borders[] = {TeamRank_Border_Bronze,         TeamRank_Border_Bronze_Plus,
                         TeamRank_Border_Silver,         TeamRank_Border_Silver_Plus,
                         TeamRank_Border_Gold,           TeamRank_Border_Gold_Plus,
                         TeamRank_Border_Gold_Plus_Plus, TeamRank_Border_Platinum,
                         TeamRank_Border_Platinum_Plus,  TeamRank_Border_Platinum_Plus_Plus};
  // Until the flag is set the search starts at platinum, so the two ranks above it cannot come
  // out, whatever borders the table gives them.
  int rank = ToInt(DataManager::third_anniv_gacha_release_flag() ? MissionTeamRank::platinum_plus_plus
                                                                 : MissionTeamRank::platinum);
  while (rank > 0 && total_param < borders[rank - 1]) --rank;
  return MissionTeamRank{rank};
}

std::string GlobalInfo::GetTeamRankText(MissionTeamRank rank) {
  // The rank's number completes the key; a rank whose text comes back empty gets the default one.
  const std::string text = LocalizedGroup("DATA_MANAGER_GLOBAL_INFO_TEAM_RANK_TEXT_{0}", ToInt(rank));
  return text.empty() ? Localized("DATA_MANAGER_GLOBAL_INFO_TEAM_RANK_TEXT_DEFAULT") : text;
}

int GlobalInfo::GetBaseExp(Rarity material) const {
  return ByRarity(material, Base_EXP_NCard, Base_EXP_RCard, Base_EXP_SRCard, Base_EXP_SSRCard);
}

int GlobalInfo::GetBaseMoney(Rarity material) const {
  return ByRarity(material, Base_Money_NCard, Base_Money_RCard, Base_Money_SRCard, Base_Money_SSRCard);
}

float GlobalInfo::GetReleaseRate(Rarity raised, Rarity material) const {
  const float rates[] = {ReleaseRate_SameRarity, ReleaseRate_1LowerRarity, ReleaseRate_2LowerRarity,
                         ReleaseRate_3LowerRarity};
  // Positive when the material is of lower rarity than the card raised, 0 when they are equal.
  // That makes it the index into `rates`; a difference of 4 or more has no rate and gives 0.
  const int lower_by = ToInt(raised) - ToInt(material);
  if (lower_by < 0) return ReleaseRate_HigherRarity;
  return lower_by < std::ssize(rates) ? rates[lower_by] : 0;
}

// The present value serves as the fallback, so the answer may name some of the limits and leave
// the others as they are.
void GlobalInfo::SetHasChara(const Json& global) {
  default_miss_chara_val = global.Get("def_has_mission_chara", default_miss_chara_val);
  default_card_chara_val = global.Get("def_has_card", default_card_chara_val);
  MAX_HasMissionChara = global.Get("max_has_mission_chara", MAX_HasMissionChara);
  MAX_HasCard = global.Get("max_has_card", MAX_HasCard);
}

}  // namespace velumen
