#pragma once

#include <map>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/player/cooking/CookingInfo.h"

namespace velumen {

// Party cooking: one large pot that cooks by the server's clock, for up to five wizards.

enum class PartyModeStatus : int { NotCooking, NowCooking, EndCooking, none };

struct PartyModeData {
  bool isPartyMode = false;  ///< it is released
  bool isCookwareAlreadyBought = false;
};

/// The pot.
struct PartyModeCookingData {
  PartyModeStatus status = PartyModeStatus::NotCooking;
  int cookwareId = 0;
  int enduranceValue = 0;  ///< the servings that it can still make; 0: a new one is needed
  DateTime startTime;
  DateTime endTime = DateTime::Max();

  PartyModeCookingData() = default;
  explicit PartyModeCookingData(const Json& data);
};

/// What came out of it.
struct PartyModeCookingResult {
  FoodId foodId{};
  Taste foodTaste{};
  int foodCount = 0;

  PartyModeCookingResult() = default;
  explicit PartyModeCookingResult(const Json& data);
};

/// How many more pots the player may buy.
class PartyModeCookwareInfo {
 public:
  PartyModeCookwareInfo() = default;
  explicit PartyModeCookwareInfo(const Json& list);

  int GetBuyLimit(ItemID id) const;

 private:
  std::map<ItemID, int> dic;
};

using Affections = std::map<CharaId, int>;
/// The member may be missing.
Affections ReadAffections(const Json& holder, std::string_view key);

struct PartyModeCookingInfo {
  PartyModeCookingData cookingData;
  PartyModeCookingResult result;
  PartyModeCookwareInfo cookwareInfo;
  Affections charAffectionDic;
  CookingInfo::MaxUpInfo maxUpInfo;
  bool helpFlag = false;  ///< the help is due

  PartyModeCookingInfo() = default;
  /// Of the home answer's user, or of the party screen's answer.
  explicit PartyModeCookingInfo(const Json& data);

  /// A dish waits to be fetched.
  bool IsFinish() const;
};

/// What came of a party's meal.
struct PartyModeEatCookedFoodInfo {
  Affections beforeAffectionsDic, afterAffectionsDic;
  std::map<CharaId, std::vector<PhonographId>> unlockVoiceIds;
  std::vector<int> unlockedAffectionScenarioIds, unreadAffectionScenarioIds;

  PartyModeEatCookedFoodInfo() = default;
  explicit PartyModeEatCookedFoodInfo(const Json& answer);
};

namespace DataManager {
/// Each home answer rebuilds these two.
inline PartyModeData& party_mode_data() { return Record<PartyModeData>(); }
inline PartyModeCookingInfo& party_mode_cooking_info() { return Record<PartyModeCookingInfo>(); }
inline PartyModeEatCookedFoodInfo& party_mode_eat_cooke_food_info() {
  return Record<PartyModeEatCookedFoodInfo>();
}
}  // namespace DataManager

}  // namespace velumen
