#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The pastures (bokusouti): three lands, each plain, good for black sheep, and good for white ones.
enum class HoubokuPlace : int {
  Hill,
  HighHill,
  LowHill,
  Mountain,
  HightMountain,
  LowMountain,
  Plain,
  HightLand,
  WetLand
};
enum class SheepType : int { None = -1, White, Black };
enum class Weather : int { None, ClearSky, BlessedRain, SpringGale };
/// The grade of the white sheep, from the lowest.
enum class WhiteSheepHyouka : int { HattenTojou, Mijuku, Rookie, Itininmae, Yuusyu, Jukuren };

struct BokusoutiInfo {
  HoubokuPlace houbokuPlace{};
  std::string placeName, description;
  int consumeFeedByTurn = 0;
  SheepType mainSheep = SheepType::None;
};

/// The place of grazing (houboku). A flock grows with each lesson and rest as long as there is grass, and the
/// command moves it to a pasture that was found. At a part's end white sheep become traits, black ones
/// points.
class HoubokuDataManager : public IkuseiDataManager {
 public:
  static constexpr int kFullFeed = 100;
  /// The first value of its notice; the second is the pasture.
  static constexpr int kMoveCutIn = 0;

  int SheepCount(SheepType type) const {
    return type == SheepType::White ? whiteSheepCount : blackSheepCount;
  }
  int HaveFeedPer() const { return haveFeedPer; }
  /// From 0 for lush grass to 4 for none.
  int FeedBand() const;
  bool NextChangeWeather() const { return nextChangeWeather; }
  /// The kind of pasture that this lesson is likely to find.
  SheepType SheepOf(ParamType lesson) const { return FindOr(commuButtonBySheep, lesson, SheepType::None); }
  HoubokuPlace CurrentBokusouti() const { return currentBokusoutiId; }
  const std::vector<HoubokuPlace>& HaveBokusoutiList() const { return haveBokusoutiList; }
  BokusoutiInfo GetBokusoutiInfoById(HoubokuPlace place) const;

  CommandCost MoveCost() const { return {1, costStamina}; }
  bool CanExecSpecialCommand() const { return CanPay(MoveCost()); }
  /// To that one of the held pastures.
  Display ExecMoveBokusouti(int idx);
  Notices ExecRest() override;

  // ---- The end of a part. What is chosen here takes effect with the step `OnEndPart` ----

  /// Those that go on to the next part; only the others count.
  int NextPartOtomo(SheepType type) const;
  WhiteSheepHyouka CurrentWhiteHyouka() const;
  int CurrentBlackHyouka() const;

  /// Draws the traits on offer, and saves them; a second call keeps them.
  void InitWhiteBonus();
  std::vector<CharacteristicId> GetCharacteristicIds() const;
  void ChangeSelectBonusCharacteristic(const std::vector<CharacteristicId>& chosen);

  ParamType selectParam = ParamType::Passion;
  /// The parameters with the points that are shared out.
  ParamValue GetBonusParamValue() const { return GetCurrentParam() + shared; }
  int UsedBonus() const { return shared.GetTotalVal(); }
  int UnUsedBonus() const { return CurrentBlackHyouka() - UsedBonus(); }
  bool CanPlusParamActionButton() const { return RoomForPoints() > 0; }
  bool CanMinusParamActionButton() const { return shared.GetVal(selectParam) > 0; }
  void BonusCalcParamByAction(CalcAction action);
  std::string NextRarity() const;
  int NeedNextRarity() const;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  /// The weather, and the sheep on the lessons.
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices SuccessedCommu(ParamType type) override;

  int whiteSheepCount = 2, blackSheepCount = 2, haveFeedPer = kFullFeed;

 private:
  struct Pasture {
    int grass = 0, weatherRate = 0;
    float white = 0, black = 0;  ///< how fast each grows
  };

  const Pasture& Here() const { return pastures.at(ToInt(currentBokusoutiId)); }
  NoticeInfo ChangeWeather();
  Notices Graze(SheepType bias);
  NoticeInfo Grow(int& count, float pastureFactor, std::string_view key);
  HoubokuPlace GetNewPlaceByMainSheep(SheepType main);
  int SheepLeftBehind(SheepType type) const { return SheepCount(type) - NextPartOtomo(type); }
  int RoomForPoints() const;
  void DecideBonus();

  HoubokuPlace currentBokusoutiId = HoubokuPlace::Hill;
  std::vector<HoubokuPlace> haveBokusoutiList;
  Weather currentWeather = Weather::None;
  bool nextChangeWeather = false;
  OrderedMap<ParamType, SheepType> commuButtonBySheep;
  std::vector<std::pair<CharacteristicId, bool>> selectBonusCharacteristic;
  ParamValue shared;  ///< not saved: after a restart the points are shared out anew

  int costStamina = 0, sheepBonus = 0, pastureDropRate = 0, pastureDropBiasRate = 0, blackSheepConversion = 0;
  std::array<float, 5> grassBonus{};
  float normalSurvivalBonus = 0, specialSurvivalBonus = 0;
  std::array<Pasture, 9> pastures{};
  std::array<int, 3> weatherLottery{};
  std::array<int, 5> whiteGradeMin{};
  std::array<std::array<int, 4>, 6> offersByGradeAndRank{};
};

}  // namespace velumen::Ikusei
