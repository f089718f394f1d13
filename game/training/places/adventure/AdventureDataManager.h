#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where partners who join lessons fill the pages of three books. A completed book gives points or
/// traits by its size, and feeds the expression gauge; each hundred of that makes partners readier to give
/// their traits for some turns.
class AdventureDataManager : public IkuseiDataManager {
 public:
  static constexpr int kBooks = 3, kGaugePerEffect = 100, MaxExpressionGauge = 500;
  enum class BookType : int { Small = 1, Middle, Big };
  /// The first value of its notices. Then: up to three types of book; whether one succeeded; whether the
  /// effect of the last hundred runs.
  enum Notice { kPrepareCutIn = 1, kCompleteCutIn, kEffectCutIn };
  /// Slots, in the order in which they were chosen.
  using Selection = std::vector<int>;
  /// Points of a parameter; `None` stands for a trait.
  using Bonuses = std::vector<std::pair<ParamType, int>>;

  BookType TypeOf(int slot) const { return bookList.at(slot).first; }
  int Pages(int slot) const { return std::max(bookList.at(slot).second, 0); }
  int MaxPages(BookType type) const { return maxPage.at(ToInt(type) - 1); }
  bool IsFull(int slot) const { return bookList.at(slot).second == MaxPages(TypeOf(slot)); }
  bool IsMaxPage() const { return IsFull(0) || IsFull(1) || IsFull(2); }

  int GetAfterExpressionNum(const Selection& selection) const;
  /// Of the first hundred (1) to the fifth.
  bool IsEffectRunning(int hundred) const;
  /// The special period after a full gauge, in which nothing can be completed.
  bool IsActiveExpression500Effect() const;
  /// The turns until the first effect ends; 0 if none runs.
  int EffectTurns() const;
  /// In percentage points.
  int GetExpressionEffectNum() const;

  /// What completing them gives for certain, and what success adds.
  Bonuses CompleteBonuses(const Selection& selection) const;
  Bonuses SpecialBonuses(const Selection& selection) const;
  CommandCost CompleteCost(const Selection& selection) const;
  bool CanComplete(const Selection& selection) const;
  Display Complete(const Selection& selection);

  CommandCost ReplaceCost() const { return {0, replaceStamina}; }
  bool CanReplace(const Selection& selection) const;
  /// The choice goes on afterwards.
  Display ReplaceBook(BookType book, int slot);

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  Notices SuccessedCommu(ParamType type) override;
  void ChangeGetCharacteristicProbFromSpecialCommand(float& prob) override {
    prob += GetExpressionEffectNum();
  }

  void AddPage(int num);
  Notices ExecComplete(const Selection& selection);

 private:
  /// The pages of a completed book, until the next turn brings a fresh one.
  static constexpr int kCompleted = -1;

  void OpenBook(int slot, BookType type);
  NoticeInfo PrepareBooks();
  int FillPercent(int slot) const;
  NoticeInfo FeedGauge(const Selection& selection);
  void UpdateRemainingTurn();
  void CreateCharacteristicPool();
  NoticeInfo DrawTrait(int least_rank);

  int expressionGauge = 0;
  std::vector<std::pair<BookType, int>> bookList;
  OrderedMap<int, ParamType> completeBonusParamDic, specialBonusParamDic;  ///< by slot
  TraitsByRank characteristicPoolDic;
  std::vector<std::pair<int, int>> expressionEffectList;  ///< the hundred, and its turns
  bool isReplacedCurrentTurn = false;

  std::array<int, 3> costStamina{}, maxPage{};   ///< by type of book
  std::array<int, 3> lotteryRate{}, poolSize{};  ///< by rank, from 2
  int replaceStamina = 0, middleBonus = 0, smallBonus = 0;
  int normalGaugeValue = 0, specialGaugeValue = 0, normalGaugeTurn = 0, specialGaugeTurn = 0;
};

}  // namespace velumen::Ikusei
