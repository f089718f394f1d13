#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

enum class CatType : int { N, R, None };

/// The place where lessons win up to three cats, and an invitation (osasoi) sends them all out to the
/// partners for the next turn. Who holds a cat is likelier to join, and his card earns more experience at the
/// end.
class OsasoiDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxHaveCatCount = 3;
  /// The first value of its notices; the next three are the cats.
  static constexpr int kExecOsasoi = 0;
  using Cat = std::pair<CatType, ParamType>;
  using Holders = OrderedMap<PartnerType, CatType>;

  /// The slots; the empty ones come last.
  const std::vector<Cat>& HaveCats() const { return haveCats; }
  bool HasCat() const { return haveCats.front().first != CatType::None; }
  int CatItemCount() const { return catItemCount; }
  /// The cat that an item would win at that lesson.
  CatType CommuButtonCat(ParamType type) const { return FindOr(commuButtonCat, type, CatType::None); }
  bool DuringOsasoi() const { return duringOsasoi; }
  Holders HoldersAt(ParamType type) const { return FindOr(duringOsasoiBonusPartner, type, Holders()); }

  ParamType GetPartnerParamType(PartnerType partner) const;
  /// The best cat in hand that has his attribute.
  CatType SameCatParam(PartnerType partner) const;
  /// In percent of his card's experience.
  int BonusOf(PartnerType partner) const { return FindOr(partnerSpecialBonus, partner, 0); }
  bool IsAtMaxBonus(PartnerType partner) const { return BonusOf(partner) >= maxBonus; }
  /// A friend's card earns nothing.
  bool IsFriend(PartnerType partner) const { return partner == friendPartnerType; }

  bool IsEnabledSpecialCommandButton() const { return !GetPartnerTypeList().empty(); }
  /// The command.
  Display Invite();

  Notices ExecCommu(ParamType type) override;
  Notices ExecCommuForceRest() override;
  Notices ExecRest() override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;

  void NewCatGet(CatType cat, ParamType param);
  NoticeInfo WinCatOrItem(ParamType type);

 private:
  bool HasEmptySlot() const { return haveCats.back().first == CatType::None; }
  void RandomCommuButtonCat();
  PartnerType DrawCatLover(ParamType type);
  Holders DealCats(ParamType type);
  void AddOsasoiBonus(ParamType type);
  void EndInvitation();

  int catItemCount = 0;
  OrderedMap<ParamType, CatType> commuButtonCat;
  std::vector<Cat> haveCats, bonusCats;  ///< in hand, and sent out
  OrderedMap<PartnerType, int> partnerSpecialBonus;
  bool duringOsasoi = false;
  OrderedMap<ParamType, Holders> duringOsasoiBonusPartner;

  int rareCatProbability = 0, grassProbability = 0, maxBonus = 0, joinCommuRate = 0;
  std::array<std::array<int, 2>, MaxHaveCatCount> catBonus{};  ///< by the cats dealt, then by type
  std::array<float, 3> favoriteBonus{};                        ///< from those who love cats most
  PartnerType friendPartnerType = PartnerType::None;
};

}  // namespace velumen::Ikusei
