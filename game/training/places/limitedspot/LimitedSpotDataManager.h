#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// Where a partner can be sent. Five have the numbers of their parameters; `Special` comes and goes.
enum class LimitedSpotParamPlace : int { Special, Passion, Happy, Relax, Cool, Pride };
enum class RandomParamPlaceState : int { DisAppear, Appear, Used };
/// The first value of the place's notices. The text of the first two is a list of partners.
enum class LimitedSpotNoticeType : int {
  ExecSpecialCommand,
  ReturnCharacter,
  AppearRandomSpot,
  DisAppearRandomSpot
};

/// Who is at a place.
struct ParamSpotInfo {
  PartnerType partnerType = PartnerType::None;
  ParamType cardParamType = ParamType::None;
  int remainTurn = 0;
  int takeItemCount = 0;

  bool IsEmpty() const { return partnerType == PartnerType::None; }
  friend bool operator==(const ParamSpotInfo&, const ParamSpotInfo&) = default;
};

/// The place that is open for a limited time. Lessons bring baskets; a partner who is sent out with some
/// stays away for as many turns, and comes back with gains. Sending does not use up the turn.
class LimitedSpotDataManager : public IkuseiDataManager {
 public:
  using Place = LimitedSpotParamPlace;
  static constexpr int MaxLimitedSpotItemCount = 5;
  /// In the order in which partners are named.
  static constexpr std::array kPlaces = {Place::Passion, Place::Happy, Place::Relax,
                                         Place::Cool,    Place::Pride, Place::Special};

  int LimitedSpotItemCount() const { return limitedSpotItemCount; }
  RandomParamPlaceState AppearRandomAreaState() const { return appearRandomAreaState; }
  int ProgressRandomAreaTurn() const { return progressRandomAreaTurn; }
  ParamSpotInfo AwayAt(Place place) const { return FindOr(paramPlaceDic, place); }
  bool IsAway(PartnerType partner) const;
  ParamType GetPartnerParamType(PartnerType partner) const;
  static std::vector<PartnerType> ConvertCutInPartnerFlagFromText(std::string_view text);

  // ---- The plan in the open panel; it is not saved ----

  /// Empties it, and selects the first place that can take a partner.
  void ResetSelectPlaceInfo();
  /// None without baskets, or without a free place.
  std::optional<Place> CurrentSelectingPlace() const { return currentSelectingPlace; }
  ParamSpotInfo PlannedAt(Place place) const { return FindOr(plan, place); }
  std::optional<Place> PlannedPlaceOf(PartnerType partner) const;
  /// The baskets that it takes.
  int GetAmountSelectingItem() const;

  bool CanSelectPlace(Place place) const;
  bool CanSelectPartner(PartnerType partner) const;
  bool CanSelectItem(int degree) const;
  // Each does nothing unless it is allowed.
  void SetSelectPlace(Place place);
  /// Puts him at the selected place, from wherever he is planned; or takes him off it.
  void SetSelectPartner(PartnerType partner);
  void SetSelectItem(int degree);

  bool GetCanExecSpecialCommand() const { return !plan.empty(); }
  Display DeparturePartner();

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices SuccessedCommu(ParamType type) override;
  bool IsForceOutCommuSpecialCommandData(PartnerType partner) const override;

 private:
  bool CheckDeparture() const;
  Notices UpdateDeparturePartnerTurn();
  ParamValue CalcParamBonusValue(Place place, const ParamSpotInfo& back) const;
  std::optional<ParamType> DrawExtraBonus(Place place, int items);
  NoticeInfo RandomGetCharacteristic(const ParamSpotInfo& back);
  bool CheckAppearRandomArea();

  OrderedMap<Place, ParamSpotInfo> paramPlaceDic;
  int limitedSpotItemCount = 0, progressRandomAreaTurn = 0;
  RandomParamPlaceState appearRandomAreaState = RandomParamPlaceState::DisAppear;

  OrderedMap<Place, ParamSpotInfo> plan;
  std::optional<Place> currentSelectingPlace;

  int basketProbability = 0, randomAreaProbability = 0, normalEffectValue = 0, randomEffectValue = 0;
  float typeMatchBonusRate = 0;
  std::array<int, MaxLimitedSpotItemCount> basketBonus{}, extraBonusRate{};
  int characteristicRate = 0, extraBonus = 0, randomKeepAppearingTurn = 0;
};

}  // namespace velumen::Ikusei
