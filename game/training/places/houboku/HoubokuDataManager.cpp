/*
 * Runs a flock through the turns of a part and turns it into rewards at the end. Each turn starts
 * with the weather and a new spread of sheep over the lessons; a successful lesson or a rest then
 * goes through Graze, where the flock grows, eats and may find a pasture. Moving uses up a found
 * pasture and refills the grass. At a part's end the sheep left behind set the traits on offer and
 * the points to share out, and DecideBonus books both before it cuts the flock down.
 */
#include "game/training/places/houboku/HoubokuDataManager.h"

#include <algorithm>

#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<HoubokuDataManager> registered(SpecialCommandId::Houboku);

constexpr std::size_t kMostPastures = 6;
constexpr int kLeastSheep = 2;
constexpr int kLeastFeedForWeather = 40;

/// Of the three pastures of each land, in their order.
constexpr std::array kSheepOfLand = {SheepType::None, SheepType::Black, SheepType::White};
constexpr int kLands = 3;

// Relies on the pastures of a land standing together in the order of kSheepOfLand: land 1 with
// White gives 1 * 3 + 2 = 5, LowMountain.
HoubokuPlace PastureOf(int land, SheepType sheep) {
  const int within = std::ranges::find(kSheepOfLand, sheep) - kSheepOfLand.begin();
  return HoubokuPlace{land * static_cast<int>(kSheepOfLand.size()) + within};
}

template <class Value>
Value DrawOut(std::vector<Value>& pool, const RandomManager& dice) {
  // The pool must not be empty. The value is removed, so it can't be drawn twice unless the pool
  // holds it twice.
  const auto drawn = pool.begin() + dice.RollDice(std::ssize(pool));
  const Value value = *drawn;
  pool.erase(drawn);
  return value;
}

}  // namespace

void HoubokuDataManager::BuildPlace() {
  // The names bind by position, so they must follow the order of HoubokuPlace. In the offers the
  // first index is the grade and the second is the rank less one.
  auto& [hill, highHill, lowHill, mountain, highMountain, lowMountain, plain, highLand, wetLand] = pastures;
  auto& [none, g1, g2, g3, g4, g5] = offersByGradeAndRank;
  // The values are read by position, so the arguments must keep the order of the tuning. Offers
  // that are not listed, such as the whole lowest grade, stay 0.
  ReadTuning(SpecialCommandId::Houboku, costStamina, grassBonus, normalSurvivalBonus, specialSurvivalBonus,
             sheepBonus, pastureDropRate, pastureDropBiasRate,                                              //
             hill.grass, plain.grass, mountain.grass,                                                       //
             hill.weatherRate, plain.weatherRate, highLand.weatherRate, mountain.weatherRate,               //
             highMountain.weatherRate,                                                                      //
             hill.white, highHill.white, highHill.black, lowHill.white, lowHill.black,                      //
             plain.white, highLand.white, highLand.black, wetLand.white, wetLand.black,                     //
             mountain.white, highMountain.white, highMountain.black, lowMountain.white, lowMountain.black,  //
             weatherLottery, whiteGradeMin,                                                                 //
             g1[0], g1[1], g2[0], g2[1], g2[2], g3[1], g3[2], g3[3], g4[1], g4[2], g4[3], g5[1], g5[2], g5[3],
             blackSheepConversion);
  // What is not tuned by itself is copied after the reading: even pastures raise both kinds alike,
  // and the pastures of a land share its grass.
  for (Pasture* even : {&hill, &mountain, &plain}) even->black = even->white;
  highHill.grass = lowHill.grass = hill.grass;
  highMountain.grass = lowMountain.grass = mountain.grass;
  highLand.grass = wetLand.grass = plain.grass;
  lowMountain.weatherRate = highMountain.weatherRate;
  wetLand.weatherRate = highLand.weatherRate;
}

void HoubokuDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(currentBokusoutiId, &IkuseiSaveData::houboku_current_bokusouti_id);
  carry(haveBokusoutiList, &IkuseiSaveData::houboku_have_bokusouti_list);
  carry(haveFeedPer, &IkuseiSaveData::houboku_have_feed_per);
  carry(whiteSheepCount, &IkuseiSaveData::houboku_white_sheep_count);
  carry(blackSheepCount, &IkuseiSaveData::houboku_black_sheep_count);
  carry(currentWeather, &IkuseiSaveData::houboku_current_weather);
  carry(nextChangeWeather, &IkuseiSaveData::houboku_next_change_weather);
  carry(commuButtonBySheep, &IkuseiSaveData::houboku_commubutton_by_sheep);
  carry(selectBonusCharacteristic, &IkuseiSaveData::houboku_select_bonus_characteristic);
}

BokusoutiInfo HoubokuDataManager::GetBokusoutiInfoById(HoubokuPlace place) const {
  const int id = ToInt(place);
  return {place, LocalizedGroup("IKUSEI_DATA_HOUBOKU_DATA_PLACE_NAME_{0}", id),
          LocalizedGroup("IKUSEI_DATA_HOUBOKU_DATA_PLACE_DESCIPTION_{0}", id), pastures.at(id).grass,
          kSheepOfLand[id % kSheepOfLand.size()]};
}

int HoubokuDataManager::FeedBand() const {
  // Counts the limits that the feed falls short of: 85 gives 0, 70 gives 1, 40 gives 2, 10 gives 3
  // and 0 gives 4. Grow uses this as an index into the five grass bonuses.
  return std::ranges::count_if(std::array{85, 65, 40, 1}, [this](int least) { return haveFeedPer < least; });
}

// ---- A turn ----

Notices HoubokuDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  const NoticeInfo weather = ChangeWeather();
  // Drawing without putting back spreads the sheep: at most two lessons carry white ones, two
  // black ones, and one none.
  std::vector pool = {SheepType::None, SheepType::White, SheepType::White, SheepType::Black,
                      SheepType::Black};
  for (const ParamType lesson : IkuseiUtil::ParamTypeList) commuButtonBySheep[lesson] = DrawOut(pool, dice);
  return {weather};
}

// A change is drawn a turn ahead, and lasts one turn.
NoticeInfo HoubokuDataManager::ChangeWeather() {
  // Clearing the flag here keeps two changes from following each other directly: if the flag is
  // set on turn 1, the weather comes on turn 2 and ends on turn 3, when the next may be drawn.
  if (std::exchange(nextChangeWeather, false)) {
    constexpr const char* kWords[] = {"CLEARSKY", "BLESSEDRAIN", "SPRINGGALE"};
    const std::optional<int> drawn = dice.Lottery(weatherLottery);
    if (!drawn) return {};
    // The lottery counts from 0 and Weather has None at 0, so index 0 becomes ClearSky.
    currentWeather = Weather{*drawn + 1};
    if (currentWeather == Weather::BlessedRain) haveFeedPer = kFullFeed;
    return NoticeInfo::Text(
        Localized(std::string("IKUSEI_DATA_HOUBOKU_DATA_WEATHER_CHANGE_") + kWords[*drawn]));
  }
  // With less than 40 feed no chance is rolled at all.
  nextChangeWeather = haveFeedPer >= kLeastFeedForWeather && dice.Judge(Here().weatherRate);
  if (std::exchange(currentWeather, Weather::None) == Weather::None) return {};
  return NoticeInfo::Text(Localized("IKUSEI_DATA_HOUBOKU_DATA_WEATHER_RESET"));
}

Notices HoubokuDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  Append(notices, Graze(SheepOf(type)));
  return notices;
}

Notices HoubokuDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  Append(notices, Graze(SheepType::None));
  return notices;
}

Notices HoubokuDataManager::Graze(SheepType bias) {
  Notices notices;
  // On the first turn the flock neither grows nor eats, but a pasture can still be found.
  if (GetCurrentTurnSerialNumber() > 1) {
    // Growth comes before eating, so it depends on the grass as it stood before this meal.
    notices = {Grow(whiteSheepCount, Here().white, "IKUSEI_DATA_HOUBOKU_DATA_WHITE_SHEEP_COUNT"),
               Grow(blackSheepCount, Here().black, "IKUSEI_DATA_HOUBOKU_DATA_BLACK_SHEEP_COUNT")};
    // The last meal takes only what is left, so the feed does not fall below 0.
    const int eaten = std::min(haveFeedPer, Here().grass);
    haveFeedPer -= eaten;
    if (eaten != 0)
      notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_HOUBOKU_DATA_FEED_AMOUNT", eaten)));
  }
  if (dice.Judge(pastureDropRate)) {
    // With six pastures held, the one found longest ago makes room for the new one.
    if (haveBokusoutiList.size() >= kMostPastures) haveBokusoutiList.erase(haveBokusoutiList.begin());
    haveBokusoutiList.push_back(GetNewPlaceByMainSheep(bias));
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_HOUBOKU_DATA_SUCCESS_TEXT")));
  }
  return notices;
}

NoticeInfo HoubokuDataManager::Grow(int& count, float pastureFactor, std::string_view key) {
  const int before = count;
  const float sheep = static_cast<float>(count);
  const float survival = currentWeather == Weather::SpringGale ? specialSurvivalBonus : normalSurvivalBonus;
  // Rounds up and keeps at least two sheep. With a grass bonus of 0.5, a pasture factor of 1 and a
  // survival of 0.75, 10 sheep become 5 + 7.5, rounded up to 13. The clear sky's bonus comes on
  // top of that.
  count = std::max(CeilToInt(grassBonus[FeedBand()] * sheep * pastureFactor + survival * sheep), kLeastSheep);
  if (currentWeather == Weather::ClearSky) count += sheepBonus;
  return count == before ? NoticeInfo() : NoticeInfo::Text(Localized(key, count));
}

HoubokuPlace HoubokuDataManager::GetNewPlaceByMainSheep(SheepType main) {
  if (dice.Judge(pastureDropBiasRate)) return PastureOf(dice.RollDice(kLands), main);
  std::vector others = {SheepType::White, SheepType::Black, SheepType::None};
  std::erase(others, main);
  // One roll picks both the kind and the land, evenly among six pastures. If main is White, a 4
  // gives land 1 and others[1], None, which is Mountain.
  const int drawn = dice.RollDice(2 * kLands);
  return PastureOf(drawn % kLands, others[drawn / kLands]);
}

Display HoubokuDataManager::ExecMoveBokusouti(int idx) {
  return TurnFlow(*this).Command(TurnFlow::Fires::Nothing, [&]() -> Notices {
    // The pasture is copied before its entry is erased, and an index out of range throws before
    // anything has changed. The pasture that is left does not return to the list.
    currentBokusoutiId = haveBokusoutiList.at(idx);
    haveBokusoutiList.erase(haveBokusoutiList.begin() + idx);
    haveFeedPer = kFullFeed;
    // A change drawn at the old pasture does not follow the flock; weather that already holds
    // stays.
    nextChangeWeather = false;
    return {NoticeInfo::Of(NoticeType::SpecialCommand, kMoveCutIn, currentBokusoutiId), Pay(MoveCost())};
  });
}

// ---- The end of a part ----

int HoubokuDataManager::NextPartOtomo(SheepType type) const {
  const int count = SheepCount(type);
  if (IsLastPart()) return 0;
  // Of 60 sheep 30 go on and 30 count; of 15, 10 go on and 5 count. In the last part none go on,
  // so the whole flock counts.
  return count > 100 ? 50 : count > 50 ? 30 : count > 20 ? 20 : std::min(count, 10);
}

WhiteSheepHyouka HoubokuDataManager::CurrentWhiteHyouka() const {
  // Starts at the highest grade and steps down until a minimum is met; below the lowest minimum
  // the grade is 0.
  int grade = std::ssize(whiteGradeMin);
  while (grade > 0 && SheepLeftBehind(SheepType::White) < whiteGradeMin[grade - 1]) --grade;
  return WhiteSheepHyouka{grade};
}

int HoubokuDataManager::CurrentBlackHyouka() const {
  const int sheep = SheepLeftBehind(SheepType::Black);
  // One to nine sheep give a single point whatever the conversion is. From ten on they are
  // divided, rounding down: with a conversion of 4, 30 sheep give 7.
  if (sheep < 10) return std::min(sheep, 1);
  return blackSheepConversion == 0 ? 0 : sheep / blackSheepConversion;
}

void HoubokuDataManager::InitWhiteBonus() {
  using enum CharacteristicType;
  // An offer that was already drawn stands, so opening the choice again can't bring other traits.
  if (!selectBonusCharacteristic.empty()) return;
  const auto& counts = offersByGradeAndRank[ToInt(CurrentWhiteHyouka())];
  for (int rank = 1; rank <= std::ssize(counts); ++rank) {
    std::vector<CharacteristicId> pool;
    for (const CharacteristicType colour : {Red, White, Green, Blue, Purple}) {
      for (const auto& trait : DataManager::characteristic_table().GetInfoByType(colour)) {
        if (trait.rank == rank && !HasCharacteristic(trait.id)) pool.push_back(trait.id);
      }
    }
    // Traits already owned are not in the pool, so it may run dry and the offer be smaller than
    // tuned.
    for (int left = counts[rank - 1]; left > 0 && !pool.empty(); --left)
      selectBonusCharacteristic.emplace_back(DrawOut(pool, dice), false);
  }
  if (!selectBonusCharacteristic.empty()) TurnFlow(*this).Save();
}

std::vector<CharacteristicId> HoubokuDataManager::GetCharacteristicIds() const {
  std::vector<CharacteristicId> ids;
  for (const auto& [id, isChosen] : selectBonusCharacteristic) ids.push_back(id);
  return ids;
}

void HoubokuDataManager::ChangeSelectBonusCharacteristic(const std::vector<CharacteristicId>& chosen) {
  for (auto& [id, isChosen] : selectBonusCharacteristic) isChosen = std::ranges::count(chosen, id) > 0;
}

int HoubokuDataManager::RoomForPoints() const {
  // The limit is measured with the shared points included, so a parameter at its maximum has no
  // room even if points are left.
  return std::min(UnUsedBonus(), IkuseiUtil::MaxParamValue() - GetBonusParamValue().GetVal(selectParam));
}

void HoubokuDataManager::BonusCalcParamByAction(CalcAction action) {
  const int given = shared.GetVal(selectParam);
  const int wanted = action == CalcAction::Reset ? -given : ToInt(action);
  // Takes back no more than was given and adds no more than fits: with 3 given and room for 4, a
  // wish of 10 adds 4 and one of -10 takes 3. The max keeps the upper bound from falling below the
  // lower one, which std::clamp requires.
  shared.AddVal(selectParam, std::clamp(wanted, -given, std::max(RoomForPoints(), 0)));
}

std::string HoubokuDataManager::NextRarity() const {
  const std::string next =
      IkuseiUtil::GetNextRankText(IkuseiUtil::GetParamRank(GetBonusParamValue().GetVal(selectParam)));
  return next.empty() ? Localized("IKUSEI_DATA_HOUBOKU_DATA_MAX_RANK") : next;
}

int HoubokuDataManager::NeedNextRarity() const {
  const int value = GetBonusParamValue().GetVal(selectParam);
  const ParamRankType rank = IkuseiUtil::GetParamRank(value);
  // At the top rank the comparison counts as 1, so the distance is to the last value below the
  // border.
  return IkuseiUtil::GetNextRankBorder(rank) - (rank == IkuseiUtil::MaxParamRankType()) - value;
}

// With the step, and saved with it: a restart can neither lose the sheep's yield nor give it twice.
Notices HoubokuDataManager::BeforeStep(ComebackTimingType step) {
  if (step == ComebackTimingType::OnEndPart) DecideBonus();
  return {};
}

void HoubokuDataManager::DecideBonus() {
  // The exchange empties the offer, so that InitWhiteBonus draws a new one in the next part.
  for (const auto& [id, isChosen] : std::exchange(selectBonusCharacteristic, {})) {
    if (isChosen) AddCharacteristic(id);
  }
  // The shared points are cleared as they are booked; otherwise GetBonusParamValue would count
  // them twice.
  AddCurrentParam(std::exchange(shared, {}), ParamUpType::Special, false);
  // Must run once for each part's end: a second pass would cut 60 sheep to 30 and then to 20.
  whiteSheepCount = NextPartOtomo(SheepType::White);
  blackSheepCount = NextPartOtomo(SheepType::Black);
}

}  // namespace velumen::Ikusei
