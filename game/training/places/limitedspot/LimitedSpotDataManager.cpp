/*
 * Lets the player spend baskets to send partners away, and pays out parameters when they return.
 * The SetSelect methods build up plan; DeparturePartner checks it and moves it whole into
 * paramPlaceDic, which holds who is away and where. UpdateDeparturePartnerTurn counts those
 * entries down at the start of the action choice. The special place runs through a cycle of its
 * own: DisAppear, then Appear for some turns, Used while a partner is there, and DisAppear again.
 */
#include "game/training/places/limitedspot/LimitedSpotDataManager.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

// Enums are saved as plain numbers, and remainTurn goes under progress_turn. Restore reads the
// same four fields back, so a change to one needs the same change in the other.
static void Store(const ParamSpotInfo& info, IkuseiDataCrypt::ParamSpotDetailInfoT& table) {
  table.partner_type = ToInt(info.partnerType);
  table.card_param_type = ToInt(info.cardParamType);
  table.progress_turn = info.remainTurn;
  table.take_item_count = info.takeItemCount;
}

static void Restore(ParamSpotInfo& info, const IkuseiDataCrypt::ParamSpotDetailInfoT& table) {
  // Filled by position: the order has to stay that of ParamSpotInfo's members.
  info = {PartnerType{table.partner_type}, ParamType{table.card_param_type}, table.progress_turn,
          table.take_item_count};
}

namespace {

const RegisterPlace<LimitedSpotDataManager> registered(SpecialCommandId::LimitedSpot);

// Counts start at 1 and the table at 0, so 2 baskets read table[1]. A count outside the table
// gives 0.
int ByBaskets(std::span<const int> table, int baskets) {
  return baskets >= 1 && baskets <= std::ssize(table) ? table[baskets - 1] : 0;
}

/// Names the partners of these places.
NoticeInfo PartnersNotice(LimitedSpotNoticeType kind,
                          const OrderedMap<LimitedSpotParamPlace, ParamSpotInfo>& at) {
  // Joined in the order of kPlaces, with nothing for a place that is missing: partners 2 and 5
  // give 2#5. ConvertCutInPartnerFlagFromText takes that apart again.
  std::vector<int> slots;
  for (const LimitedSpotParamPlace place : LimitedSpotDataManager::kPlaces) {
    if (at.count(place)) slots.push_back(ToInt(at.at(place).partnerType));
  }
  return NoticeInfo::Of(NoticeType::SpecialCommand, kind).With(Join(slots, "#"));
}

}  // namespace

void LimitedSpotDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::LimitedSpot, basketProbability, randomAreaProbability, normalEffectValue,
             randomEffectValue, typeMatchBonusRate, basketBonus, characteristicRate, extraBonus,
             extraBonusRate, randomKeepAppearingTurn);
  // The index is used as the enum's value, so the places have to be numbered from 0 without gaps.
  // An entry that exists is left as it is.
  for (int place = 0; place < std::ssize(kPlaces); ++place) paramPlaceDic.try_emplace(Place{place});
}

void LimitedSpotDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(paramPlaceDic, &IkuseiSaveData::limited_spot_param_place_dic);
  carry(limitedSpotItemCount, &IkuseiSaveData::limited_spot_item_count);
  carry(appearRandomAreaState, &IkuseiSaveData::limited_spot_appear_random_area_state);
  carry(progressRandomAreaTurn, &IkuseiSaveData::limited_spot_progress_random_area_turn);
}

std::vector<PartnerType> LimitedSpotDataManager::ConvertCutInPartnerFlagFromText(std::string_view text) {
  std::vector<PartnerType> partners;
  // A piece that is no number becomes partner 0 instead of being dropped, so the others keep their
  // positions.
  for (const std::string_view slot : Split(text, '#'))
    partners.push_back(PartnerType{TryParseInt(slot).value_or(0)});
  return partners;
}

ParamType LimitedSpotDataManager::GetPartnerParamType(PartnerType partner) const {
  const CardId* card = FindOrNull(storage.partnerCharacterCardIDDic, partner);
  return card ? ParamType{ToInt(DataManager::character_card_table().GetInfo(*card).attribute)}
              : ParamType::None;
}

// ---- Baskets, and the place that comes and goes ----

Notices LimitedSpotDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // The dice come last, so nothing is drawn when there is no partner or no room for another
  // basket.
  if (!GetPartnerTypeList().empty() && limitedSpotItemCount < MaxLimitedSpotItemCount &&
      dice.Judge(basketProbability)) {
    ++limitedSpotItemCount;
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_LIMITED_SPOT_GET_ITEM_TEXT", 1)));
  }
  return notices;
}

Notices LimitedSpotDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // Returns come first: a special place that is freed here can be drawn again by
  // CheckAppearRandomArea in the same call.
  Notices notices = UpdateDeparturePartnerTurn();
  if (CheckAppearRandomArea())
    notices.push_back(NoticeInfo::Of(NoticeType::SpecialCommand, LimitedSpotNoticeType::AppearRandomSpot));
  return notices;
}

bool LimitedSpotDataManager::CheckAppearRandomArea() {
  if (GetPartnerTypeList().empty() || appearRandomAreaState != RandomParamPlaceState::DisAppear ||
      !dice.Judge(randomAreaProbability))
    return false;
  appearRandomAreaState = RandomParamPlaceState::Appear;
  progressRandomAreaTurn = randomKeepAppearingTurn;
  return true;
}

Notices LimitedSpotDataManager::BeforeStep(ComebackTimingType step) {
  // The countdown sits in the condition and runs only at the end of a turn while the place is in
  // Appear. From 2, the first end leaves 1 and the place stays; the second leaves 0 and it goes.
  if (step != ComebackTimingType::OnEndTurn || appearRandomAreaState != RandomParamPlaceState::Appear ||
      --progressRandomAreaTurn >= 1)
    return {};
  appearRandomAreaState = RandomParamPlaceState::DisAppear;
  return {NoticeInfo::Of(NoticeType::SpecialCommand, LimitedSpotNoticeType::DisAppearRandomSpot)};
}

// ---- The plan ----

void LimitedSpotDataManager::ResetSelectPlaceInfo() {
  plan.clear();
  // Preselects the first place that is open. Without baskets, or with every place taken, nothing
  // is selected, and then CanSelectPartner and CanSelectItem refuse as well.
  const auto first = std::ranges::find_if(kPlaces, [this](Place place) { return CanSelectPlace(place); });
  currentSelectingPlace = first == kPlaces.end() ? std::nullopt : std::optional(*first);
}

std::optional<LimitedSpotParamPlace> LimitedSpotDataManager::PlannedPlaceOf(PartnerType partner) const {
  for (const auto& [place, planned] : plan) {
    if (planned.partnerType == partner) return place;
  }
  return std::nullopt;
}

int LimitedSpotDataManager::GetAmountSelectingItem() const {
  int total = 0;
  for (const auto& [place, planned] : plan) total += planned.takeItemCount;
  return total;
}

bool LimitedSpotDataManager::CanSelectPlace(Place place) const {
  return limitedSpotItemCount > 0 && AwayAt(place).IsEmpty() &&
         (place != Place::Special || appearRandomAreaState == RandomParamPlaceState::Appear);
}

bool LimitedSpotDataManager::CanSelectPartner(PartnerType partner) const {
  // A partner already in the plan can be chosen even when all baskets are given out, as a move
  // takes its baskets along. A new one needs a basket that is still free.
  return currentSelectingPlace && partner != PartnerType::None && !IsAway(partner) &&
         (PlannedPlaceOf(partner) || GetAmountSelectingItem() < limitedSpotItemCount);
}

bool LimitedSpotDataManager::CanSelectItem(int degree) const {
  const ParamSpotInfo* planned = currentSelectingPlace ? FindOrNull(plan, *currentSelectingPlace) : nullptr;
  // With 5 baskets held and 4 planned, a degree of 1 is allowed and 2 is not. The place itself
  // never falls below 1; taking the partner out is SetSelectPartner's work.
  return planned && planned->takeItemCount + degree >= 1 &&
         GetAmountSelectingItem() + degree <= limitedSpotItemCount;
}

void LimitedSpotDataManager::SetSelectPlace(Place place) {
  if (CanSelectPlace(place)) currentSelectingPlace = place;
}

void LimitedSpotDataManager::SetSelectPartner(PartnerType partner) {
  if (!CanSelectPartner(partner)) return;
  const std::optional<Place> from = PlannedPlaceOf(partner);
  // Read before the erase below, which would lose the count. A partner new to the plan starts with
  // 1.
  const int baskets = from ? PlannedAt(*from).takeItemCount : 1;
  if (from) plan.erase(*from);
  // Choosing the partner who already stands at the current place only takes it out again.
  // Otherwise it moves here, and replaces whoever was planned for this place.
  if (from != currentSelectingPlace)
    plan[*currentSelectingPlace] = {partner, GetPartnerParamType(partner), baskets, baskets};
}

void LimitedSpotDataManager::SetSelectItem(int degree) {
  if (!CanSelectItem(degree)) return;
  ParamSpotInfo& planned = plan.at(*currentSelectingPlace);
  // Each basket is one turn away, so both counts change together: 2 baskets and a degree of 1 make
  // 3 baskets and 3 turns.
  planned.remainTurn = planned.takeItemCount += degree;
}

// ---- Away ----

bool LimitedSpotDataManager::CheckDeparture() const {
  // Checks the whole plan once more, since places, partners and baskets may have changed after
  // they were selected. An empty plan can't depart.
  return !plan.empty() && GetAmountSelectingItem() <= limitedSpotItemCount &&
         std::ranges::all_of(plan.values_container(), [this](const auto& entry) {
           return CanSelectPlace(entry.first) && !IsAway(entry.second.partnerType);
         });
}

Display LimitedSpotDataManager::DeparturePartner() {
  if (!CheckDeparture()) {
    log::Error("Departure is failed!");
    return TurnFlow(*this).FreeCommand({});
  }
  for (const auto& [place, planned] : plan) {
    paramPlaceDic[place] = planned;
    RemovePartnerJoin(planned.partnerType);
    limitedSpotItemCount -= planned.takeItemCount;
    if (place != Place::Special) continue;
    // Used stops the countdown in BeforeStep and keeps CheckAppearRandomArea from drawing the
    // place anew until the partner is back.
    appearRandomAreaState = RandomParamPlaceState::Used;
    progressRandomAreaTurn = 0;
  }
  // Empties the plan and hands its old content to the notice in one step, so the same plan can't
  // depart twice.
  return TurnFlow(*this).FreeCommand(
      {PartnersNotice(LimitedSpotNoticeType::ExecSpecialCommand, std::exchange(plan, {}))});
}

bool LimitedSpotDataManager::IsAway(PartnerType partner) const {
  return std::ranges::any_of(kPlaces, [&](Place place) { return AwayAt(place).partnerType == partner; });
}

// Who joins is drawn before the turn's returns.
bool LimitedSpotDataManager::IsForceOutCommuSpecialCommandData(PartnerType partner) const {
  return std::ranges::any_of(kPlaces, [&](Place place) {
    // One with a single turn left returns later in this same turn, and so is not kept out.
    return AwayAt(place).partnerType == partner && AwayAt(place).remainTurn > 1;
  });
}

// ---- Back ----

Notices LimitedSpotDataManager::UpdateDeparturePartnerTurn() {
  // Taken before any payout, so that one notice can show the change from all returns together.
  const ParamValue before = GetCurrentParam();
  ParamValue total;
  OrderedMap<Place, ParamSpotInfo> returned;
  Notices traits, extras;
  for (const auto& [place, away] : paramPlaceDic) {
    // Only occupied places count down. Sent off with 2 turns, a partner has 1 left after the first
    // call and returns at the second.
    if (away.IsEmpty() || --paramPlaceDic.at(place).remainTurn > 0) continue;
    // Clears the place and keeps a copy in back, which the payout below works from.
    const ParamSpotInfo back = returned[place] = std::exchange(paramPlaceDic.at(place), {});
    if (place == Place::Special) appearRandomAreaState = RandomParamPlaceState::DisAppear;

    ParamValue gain = CalcParamBonusValue(place, back);
    // Added to the same gain, so the extra points also count in total and in the flags made from
    // it.
    if (const std::optional<ParamType> extra = DrawExtraBonus(place, back.takeItemCount)) {
      gain.AddVal(*extra, extraBonus);
      extras.push_back(NoticeInfo::Text(
          Localized("IKUSEI_DATA_LIMITED_SPOT_EXTRA_BONUS_TEXT",
                    LocalizedGroup("IKUSEI_DATA_LIMITED_SPOT_COLOR_NAME_{0}", ToInt(*extra)))));
    }
    AddCurrentParam(gain, ParamUpType::Special, false);
    total = total + gain;
    traits.push_back(RandomGetCharacteristic(back));
  }
  if (returned.empty()) return {};

  // Those who are back come first, then the parameters, then traits and extras.
  Notices notices = {
      PartnersNotice(LimitedSpotNoticeType::ReturnCharacter, returned),
      IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(total))};
  Append(notices, traits);
  Append(notices, extras);
  return notices;
}

ParamValue LimitedSpotDataManager::CalcParamBonusValue(Place place, const ParamSpotInfo& back) const {
  // With a normalEffectValue of 10 and 5 for the baskets, the place's own parameter gains 15. If
  // the partner's card has that type, the whole 15 is multiplied by typeMatchBonusRate. The
  // special place gives its sum to all five parameters and has no bonus for type.
  const int forBaskets = ByBaskets(basketBonus, back.takeItemCount);
  if (place == Place::Special) {
    const int each = randomEffectValue + forBaskets;
    return {each, each, each, each, each};
  }
  // The places other than Special share their numbers with the parameters they raise.
  const ParamType param{ToInt(place)};
  ParamValue gain;
  gain.SetVal(param, normalEffectValue + forBaskets);
  return back.cardParamType == param ? gain * typeMatchBonusRate : gain;
}

std::optional<ParamType> LimitedSpotDataManager::DrawExtraBonus(Place place, int items) {
  // The chance grows or falls with the baskets as extraBonusRate says; the special place is judged
  // at 0. What is drawn is a parameter other than the place's own.
  if (!dice.Judge(place == Place::Special ? 0 : ByBaskets(extraBonusRate, items))) return std::nullopt;
  return dice.Pick(
      Where(IkuseiUtil::ParamTypeList, [&](ParamType type) { return ToInt(type) != ToInt(place); }));
}

NoticeInfo LimitedSpotDataManager::RandomGetCharacteristic(const ParamSpotInfo& back) {
  // Only a partner sent with the full MaxLimitedSpotItemCount gets a draw. In the other cases, and
  // when the partner has nothing to offer, the result is an empty NoticeInfo.
  if (back.takeItemCount != MaxLimitedSpotItemCount || !dice.Judge(characteristicRate)) return {};
  const Gifts offered = FindOr(partnerCharacterCharacteristicDic(), back.partnerType);
  return offered.empty() ? NoticeInfo() : AddCharacteristic(dice.Pick(offered).tokusei_id);
}

}  // namespace velumen::Ikusei
