/*
 * Works out ranks from the borders in `GlobalInfo` and packs changes, partners and rising
 * parameters into the plain numbers of a notice. The ranks depend on the cap and on a release
 * flag, both read anew at each call. Packing relies on `MaxParamValue` staying below `kPacking`,
 * and each packing function has a counterpart that must change with it.
 */
#include "game/training/model/IkuseiUtil.h"

#include <algorithm>

#include "engine/storage/Folders.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen::Ikusei::IkuseiUtil {

namespace {

/// A notice holds before × this + after, so no parameter may reach it.
constexpr int kPacking = 10'000;

bool IsRank(ParamRankType rank) { return rank >= ParamRankType::C && rank <= ParamRankType::SPlus; }
// Border n - 1 is where rank n begins, so border 1 belongs to B.
int Border(int number) { return DataManager::global_info().GetMissionChaaracterParamBorder(number); }

// Walks down until the value reaches the rank's border. C is the floor, whatever the value.
ParamRankType RankUpTo(ParamRankType highest, int value) {
  ParamRankType rank = highest;
  while (rank > ParamRankType::C && value < GetCurrentRankBorder(rank)) rank = ParamRankType{ToInt(rank) - 1};
  return rank;
}

/// Of the members 1 to 5 of an enum.
template <class Enum>
std::vector<Enum> FromBits(int bits) {
  std::vector<Enum> members;
  for (int bit = 0; bit < 5; ++bit) {
    // Bit 0 is member 1: 21 is 10101 in binary and gives 1, 3 and 5. Higher bits are ignored.
    if (bits >> bit & 1) members.push_back(Enum{bit + 1});
  }
  return members;
}

}  // namespace

std::string comebackDataPath() { return DataPath("/comeback"); }
std::string safetyDataPath() { return DataPath("/safety"); }
std::string partResultDataPath() { return DataPath("/partresult"); }

int MaxParamValue() { return std::clamp(DataManager::global_info().GetTrainingParamCap(), 0, kPacking - 1); }

ParamRankType MaxParamRankType() {
  return RankUpTo(DataManager::third_anniv_gacha_release_flag() ? ParamRankType::SPlus : ParamRankType::S,
                  MaxParamValue());
}

ParamRankType GetParamRank(int value) { return RankUpTo(MaxParamRankType(), value); }
int GetCurrentRankBorder(ParamRankType rank) { return IsRank(rank) ? Border(ToInt(rank) - 1) : 0; }
int GetNextRankBorder(ParamRankType rank) { return Border(IsRank(rank) ? ToInt(rank) : 1); }

std::string GetParamRankText(ParamRankType rank) {
  constexpr const char* kTexts[] = {"C", "B", "A", "S", "S+"};
  return IsRank(rank) ? kTexts[ToInt(rank) - 1] : std::to_string(ToInt(rank));
}

std::string GetNextRankText(ParamRankType rank) {
  if (!IsRank(rank) || rank == MaxParamRankType()) return {};
  // Needed when the cap ends below S: S is then not the highest rank, and without this line it
  // would announce S+ before its release.
  if (rank == ParamRankType::S && !DataManager::third_anniv_gacha_release_flag()) return {};
  return rank == ParamRankType::SPlus ? "S++" : GetParamRankText(ParamRankType{ToInt(rank) + 1});
}

int Scaled(int value, float factor) { return FloorToInt(static_cast<float>(value) * factor); }

int ConvertPartnerFlagFromList(std::span<const PartnerType> partnerList) {
  int flags = 0;
  // Shifting up and then back down gives no bit for a partner numbered 0, where a shift by number
  // - 1 would be negative. A partner listed twice sets its bit once.
  for (const PartnerType partner : partnerList) flags |= (1 << ToInt(partner)) >> 1;
  return flags;
}

std::vector<PartnerType> ConvertPartnerListFromFlag(int partnerFlag) {
  return FromBits<PartnerType>(partnerFlag);
}

int GetParamUpFlag(const ParamValue& gain) {
  int flags = 0;
  for (const ParamType type : ParamTypeList) {
    // Only gains count; a parameter that falls or stays sets no bit.
    if (gain.GetVal(type) > 0) flags |= 1 << (ToInt(type) - 1);
  }
  return flags;
}

std::vector<ParamType> ConvertParamUpTypeList(std::string_view flagText) {
  // Text that is no number counts as 0 and gives an empty list.
  return FromBits<ParamType>(TryParseInt(flagText).value_or(0));
}

NoticeInfo GetParamUpInfo(const ParamValue& before, const ParamValue& after, int upParamFlag) {
  using enum ParamType;
  const auto both = [&](ParamType type) {
    // 120 rising to 135 becomes 1,200,135. Both must lie in 0 to 9999; the largest pair,
    // 99,999,999, still fits the notice's `int`.
    return std::int64_t{before.GetVal(type)} * kPacking + after.GetVal(type);
  };
  return NoticeInfo::Of(NoticeType::ParamAtCommu, both(Passion), both(Happy), both(Relax), both(Cool),
                        both(Pride))
      .With(std::to_string(upParamFlag));
}

std::pair<ParamValue, ParamValue> ConvertCommuParamChange(const NoticeInfo& notice) {
  // The same order as in `GetParamUpInfo`, or the changes would land on other parameters.
  const ParamValue both{notice.value1, notice.value2, notice.value3, notice.value4, notice.value5};
  ParamValue before, after;
  for (const ParamType type : ParamTypeList) {
    before.SetVal(type, both.GetVal(type) / kPacking);
    after.SetVal(type, both.GetVal(type) % kPacking);
  }
  return {before, after};
}

bool IsNoticesEmpty(const Notices& notices) {
  // Also true for a list without any notices.
  return std::ranges::all_of(notices,
                             [](const NoticeInfo& notice) { return notice.type == NoticeType::None; });
}

}  // namespace velumen::Ikusei::IkuseiUtil
