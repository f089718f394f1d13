/*
 * Keeps the rules of a place with three books that lessons fill with pages. Completing books costs
 * stamina and gives parameters or traits, depending on the type of book and on a success roll, and
 * their fill feeds a gauge. The gauge starts timed effects as it passes its steps, and the fifth
 * opens a special period in which no book can be completed. BeforeStep moves all this on at the
 * start of a turn: effects count down, and completed books open again.
 */
#include "game/training/places/adventure/AdventureDataManager.h"

#include <algorithm>
#include <cmath>

#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<AdventureDataManager> registered(SpecialCommandId::Adventure);

constexpr int kLastHundred = 5;
constexpr int kSureFromPercent = 80;
constexpr int kRankR = 2, kRankSr = 3, kRankSsr = 4;

}  // namespace

void AdventureDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Adventure, costStamina, replaceStamina, maxPage, middleBonus, smallBonus,
             lotteryRate, poolSize, normalGaugeValue, specialGaugeValue, normalGaugeTurn, specialGaugeTurn);
  // At least one page, because `FillPercent` divides by this.
  for (int& pages : maxPage) pages = TunedWithin("maxPage", pages, 1);
  // A special period that outlasts its effect would never empty the gauge.
  specialGaugeTurn = TunedWithin("specialGaugeTurn", specialGaugeTurn, 0, std::max(normalGaugeTurn, 0));
  CheckTunedWeights("lotteryRate", lotteryRate);
  // A new run starts with all books completed, so that the first `PrepareBooks` opens them and
  // draws their bonuses. A resumed run skips this and keeps the saved ones.
  for (int slot = 0; slot < kBooks && !IsComeback(); ++slot) {
    bookList.emplace_back(BookType{slot + 1}, kCompleted);
    completeBonusParamDic[slot] = specialBonusParamDic[slot] = ParamType::Passion;
  }
  const auto is_no_book = [](const auto& book) {
    return book.first < BookType::Small || book.first > BookType::Big;
  };
  // Slots index the list and types index the costs, so a record with another number of books or an
  // unknown type has to stop here.
  if (std::ssize(bookList) != kBooks || AnyWhere(bookList, is_no_book))
    throw DamagedRecord("the saved run has not its three books");
}

void AdventureDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(expressionGauge, &IkuseiSaveData::adventure_expression_gauge);
  carry(bookList, &IkuseiSaveData::adventure_book_list);
  carry(completeBonusParamDic, &IkuseiSaveData::adventure_complete_bonus_param_dic);
  carry(specialBonusParamDic, &IkuseiSaveData::adventure_special_bonus_param_dic);
  carry(characteristicPoolDic, &IkuseiSaveData::adventure_characteristic_pool_dic);
  carry(expressionEffectList, &IkuseiSaveData::adventure_expression_effect_list);
  carry(isReplacedCurrentTurn, &IkuseiSaveData::adventure_is_replaced_current_turn);
}

// The trait pools are made anew at parts 1 and 3 and serve until the next time. The rest happens
// at the start of a turn, where the one replacement per turn becomes free again too.
Notices AdventureDataManager::BeforeStep(ComebackTimingType step) {
  if (step == ComebackTimingType::OnStartPart && (CurrentPartNo() == 1 || CurrentPartNo() == 3))
    CreateCharacteristicPool();
  if (step != ComebackTimingType::OnStartActionSelect) return {};
  UpdateRemainingTurn();
  isReplacedCurrentTurn = false;
  return {PrepareBooks()};
}

// ---- Books ----

void AdventureDataManager::OpenBook(int slot, BookType type) {
  // Starts at page 0. Small and Middle books take one draw for their parameter, a Big one takes
  // none, as it gives traits.
  bookList.at(slot) = {type, 0};
  if (type == BookType::Small) specialBonusParamDic[slot] = dice.Pick(IkuseiUtil::ParamTypeList);
  if (type == BookType::Middle) completeBonusParamDic[slot] = dice.Pick(IkuseiUtil::ParamTypeList);
}

NoticeInfo AdventureDataManager::PrepareBooks() {
  std::array<BookType, kBooks> fresh{};
  int count = 0;
  for (int slot = 0; slot < kBooks; ++slot) {
    // A book opens again with the type it had. With slots 0 and 2 completed, `fresh` holds their
    // two types in front and its last place stays zero.
    if (bookList[slot].second == kCompleted) OpenBook(slot, fresh[count++] = TypeOf(slot));
  }
  if (count == 0) return {};
  return NoticeInfo::Of(NoticeType::SpecialCommand, kPrepareCutIn, fresh[0], fresh[1], fresh[2]);
}

Notices AdventureDataManager::SuccessedCommu(ParamType type) {
  // One page for each partner who joined the lesson, so a lesson alone adds none.
  AddPage(std::ssize(GetJoinedPartners(type)));
  return IkuseiDataManager::SuccessedCommu(type);
}

void AdventureDataManager::AddPage(int num) {
  for (auto& [type, pages] : bookList) {
    // A lesson can follow a completion within one turn.
    if (pages != kCompleted) pages = std::min(pages + num, MaxPages(type));
  }
}

int AdventureDataManager::FillPercent(int slot) const {
  // Divided as floats, since whole numbers would give 0 until the book is full: 2 of 4 pages make
  // 50.
  return IkuseiUtil::Scaled(100,
                            static_cast<float>(Pages(slot)) / static_cast<float>(MaxPages(TypeOf(slot))));
}

bool AdventureDataManager::CanReplace(const Selection& selection) const {
  // The size is tested first, so `selection[0]` exists when it is read. Only a book without pages
  // can be replaced.
  return selection.size() == 1 && CanPay(ReplaceCost()) && !isReplacedCurrentTurn &&
         bookList.at(selection[0]).second == 0;
}

// Expects `CanReplace` to hold. The braces run from left to right, so the new book's notice is
// made before the cost is paid.
Display AdventureDataManager::ReplaceBook(BookType book, int slot) {
  isReplacedCurrentTurn = true;
  OpenBook(slot, book);
  return TurnFlow(*this).FreeCommand(
      {NoticeInfo::Of(NoticeType::SpecialCommand, kPrepareCutIn, book), Pay(ReplaceCost())});
}

// ---- Completing ----

AdventureDataManager::Bonuses AdventureDataManager::CompleteBonuses(const Selection& selection) const {
  // Given whether or not the roll succeeds. A Big book gets an entry without points, as its reward
  // is a trait, and a Small one gets no entry, so the list can be shorter than the selection.
  Bonuses bonuses;
  for (const int slot : selection) {
    if (TypeOf(slot) == BookType::Middle)
      bonuses.emplace_back(FindOr(completeBonusParamDic, slot, ParamType::Passion), middleBonus);
    if (TypeOf(slot) == BookType::Big) bonuses.emplace_back();
  }
  return bonuses;
}

AdventureDataManager::Bonuses AdventureDataManager::SpecialBonuses(const Selection& selection) const {
  Bonuses bonuses;
  for (const int slot : selection) {
    // One entry for each slot, left without points unless the book is Small.
    bonuses.emplace_back();
    if (TypeOf(slot) == BookType::Small)
      bonuses.back() = {FindOr(specialBonusParamDic, slot, ParamType::Passion), smallBonus};
  }
  return bonuses;
}

CommandCost AdventureDataManager::CompleteCost(const Selection& selection) const {
  CommandCost cost{1};
  // The cost goes by type and not by slot, because a replacement can put another type into a slot.
  for (const int slot : selection) cost.stamina += costStamina.at(ToInt(TypeOf(slot)) - 1);
  return cost;
}

bool AdventureDataManager::CanComplete(const Selection& selection) const {
  return !IsActiveExpression500Effect() && !selection.empty() && CanPay(CompleteCost(selection)) &&
         std::ranges::all_of(selection, [this](int slot) { return Pages(slot) > 0; });
}

Display AdventureDataManager::Complete(const Selection& selection) {
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [&] { return ExecComplete(selection); });
}

Notices AdventureDataManager::ExecComplete(const Selection& selection) {
  // Paid before the parameters are noted, so the notice below compares only what the bonuses
  // change.
  const NoticeInfo cost = Pay(CompleteCost(selection));
  const ParamValue before = GetCurrentParam();
  ParamValue gain;
  const auto give = [&](const Bonuses& bonuses) {
    for (const auto& [type, points] : bonuses) {
      AddCurrentParam(type, points, ParamUpType::Special, true);
      gain.AddVal(type, points);
    }
  };
  std::array<bool, kBooks> succeeded{};
  for (const int slot : selection) {
    // From 80 percent on a book succeeds without a draw; at 60 the dice decide.
    succeeded[slot] = FillPercent(slot) >= kSureFromPercent || dice.Judge(FillPercent(slot));
    give(CompleteBonuses({slot}));
    if (succeeded[slot]) give(SpecialBonuses({slot}));
  }
  Notices notices = {
      NoticeInfo::Of(NoticeType::SpecialCommand, kCompleteCutIn, std::ranges::count(succeeded, true) > 0),
      cost, IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(gain))};

  // Traits are drawn only after all books have been judged, and changing that order would change
  // what the same dice give. A successful Big book draws twice, the second time from `kRankSr` up.
  for (const int slot : selection) {
    const bool is_big = TypeOf(slot) == BookType::Big;
    if (is_big || (TypeOf(slot) == BookType::Middle && succeeded[slot])) notices.push_back(DrawTrait(kRankR));
    if (is_big && succeeded[slot]) notices.push_back(DrawTrait(kRankSr));
  }
  // Has to come before the books are marked as completed, for the gauge reads their pages.
  notices.push_back(FeedGauge(selection));
  for (const int slot : selection) bookList[slot].second = kCompleted;
  return notices;
}

// ---- Traits ----

void AdventureDataManager::CreateCharacteristicPool() {
  const TraitsByRank offered = GetPartnerCharacterCharacteristicRankDic();
  // A negative size counts as 0, so the cutting stops at an empty pool.
  const auto size_of = [this](int rank) { return std::max(poolSize[rank - kRankR], 0); };
  characteristicPoolDic.clear();
  for (int rank = kRankR; rank <= kRankSsr; ++rank) {
    auto& pool = characteristicPoolDic[rank] = FindOr(offered, rank, std::vector<CharacteristicId>());
    while (std::ssize(pool) > size_of(rank)) pool.erase(pool.begin() + dice.RollDice(std::ssize(pool)));
  }
  using Row = CharacteristicTable::Info;
  const std::vector<Row> rows = DataManager::characteristic_table().GetInfoList();
  for (int rank = kRankR; rank <= kRankSsr; ++rank) {
    const auto others = FieldWhere(rows, &Row::id, [&](const Row& row) {
      return row.rank == rank && row.type >= CharacteristicType::White &&
             row.type < CharacteristicType::Event;
    });
    auto& pool = characteristicPoolDic[rank];
    while (!others.empty() && std::ssize(pool) < size_of(rank)) pool.push_back(dice.Pick(others));
  }
}

NoticeInfo AdventureDataManager::DrawTrait(int least_rank) {
  // The draw leaves out the weights of lower ranks, so its result counts from `least_rank`: from
  // 3, a result of 1 means rank 4. No win or an empty pool gives an empty notice.
  const std::optional<int> above = dice.Lottery(std::span(lotteryRate).subspan(least_rank - kRankR));
  const auto* pool = above ? FindOrNull(characteristicPoolDic, least_rank + *above) : nullptr;
  return pool && !pool->empty() ? AddCharacteristic(dice.Pick(*pool)) : NoticeInfo();
}

// ---- Expression ----

int AdventureDataManager::GetAfterExpressionNum(const Selection& selection) const {
  // Changes nothing, so it can also tell the outcome beforehand. A gauge of 150 and books at 50
  // and 75 percent give 275, unless the maximum is lower.
  int gauge = expressionGauge;
  for (const int slot : selection) gauge += FillPercent(slot);
  return std::min(gauge, MaxExpressionGauge);
}

NoticeInfo AdventureDataManager::FeedGauge(const Selection& selection) {
  // The new value is worked out from the old gauge before `exchange` stores it. If an effect took
  // 100, going from 150 to 320 would lead from 1 to 3 and start effects 2 and 3.
  const int had = std::exchange(expressionGauge, GetAfterExpressionNum(selection)) / kGaugePerEffect;
  const int has = expressionGauge / kGaugePerEffect;
  if (has <= had) return {};
  // One more, for this turn is counted down too.
  for (int hundred = had + 1; hundred <= has; ++hundred)
    expressionEffectList.emplace_back(hundred, normalGaugeTurn + 1);
  return NoticeInfo::Of(NoticeType::SpecialCommand, kEffectCutIn, IsEffectRunning(kLastHundred));
}

void AdventureDataManager::UpdateRemainingTurn() {
  for (auto& [hundred, turns_left] : expressionEffectList) {
    // Empties the gauge just as the special period ends. With 5 normal and 2 special turns the
    // effect starts at 6 and the period ends at 3; the effect itself runs on.
    if (--turns_left == normalGaugeTurn - specialGaugeTurn && hundred == kLastHundred) expressionGauge = 0;
  }
  // Removed only after the loop, because with equal turn numbers the gauge is emptied at 0.
  std::erase_if(expressionEffectList, [](const auto& effect) { return effect.second <= 0; });
}

bool AdventureDataManager::IsEffectRunning(int hundred) const {
  return AnyWhere(expressionEffectList, [=](const auto& effect) { return effect.first == hundred; });
}

bool AdventureDataManager::IsActiveExpression500Effect() const {
  return AnyWhere(expressionEffectList, [this](const auto& effect) {
    // The special period is the first stretch of the fifth effect; what remains after it counts as
    // a normal effect.
    return effect.first == kLastHundred && effect.second > normalGaugeTurn - specialGaugeTurn;
  });
}

int AdventureDataManager::EffectTurns() const {
  // The effect that ends soonest decides. The test for empty is needed, as `min` must not be given
  // an empty range.
  return expressionEffectList.empty() ? 0 : std::ranges::min(expressionEffectList | std::views::values);
}

int AdventureDataManager::GetExpressionEffectNum() const {
  // Effects add up: three at 10 give 30, and five with a special value of 50 give 100 during the
  // special period.
  return normalGaugeValue * std::ssize(expressionEffectList) +
         (IsActiveExpression500Effect() ? specialGaugeValue : 0);
}

}  // namespace velumen::Ikusei
