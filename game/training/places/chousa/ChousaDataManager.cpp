/*
 * Keeps the state and the rules of the investigations: countries are discovered, partners are sent
 * to them, and they bring parameters home some turns later. A country moves in a circle through
 * three lists, from the undiscovered ones to the candidates by Discover(), to the trips under way
 * by ExecChousa(), and back to the undiscovered by ComeHome(). A gauge rises with departures,
 * successes and inspections, and its level decides which ranks of trait a leader may bring.
 * Success and trait are drawn at departure and saved with the trip, so coming home draws nothing
 * for them.
 */
#include "game/training/places/chousa/ChousaDataManager.h"

#include <algorithm>

#include "game/data/player/training/PartResultInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<ChousaDataManager> registered(SpecialCommandId::Chousa);

/// The numbers of the parameters that a candidate raises: by its turns and their count, then by country.
constexpr std::string_view kChousachiPool[9][5] = {
    {"1", "2", "3", "4", "5"}, {"24", "13", "25", "15", "34"}, {"135", "245", "134", "234", "125"},
    {"3", "5", "4", "2", "1"}, {"35", "45", "14", "23", "12"}, {"124", "123", "235", "145", "345"},
    {"5", "4", "1", "3", "2"}, {"13", "25", "34", "24", "15"}, {"245", "134", "125", "135", "234"},
};

bool IsOnTrip(const ChousachuuInfo& trip, PartnerType partner) {
  return std::ranges::count(trip.joinPartner, partner) > 0;
}

}  // namespace

// ---- The saved run ----

static void Store(const ChousakouhoInfo& info, IkuseiDataCrypt::ChousakouhoInfoT& table) {
  table.kuni = ToInt(info.kuni);
  table.turn_num = info.turnNum;
  table.is_new = info.isNew;
  Store(info.getParamList, table.get_param_list);
}

static void Restore(ChousakouhoInfo& info, const IkuseiDataCrypt::ChousakouhoInfoT& table) {
  // The whole record is replaced first, which also empties its list; the list is restored after
  // that. The braces follow the order of the struct's fields.
  info = {KuniType{table.kuni}, table.turn_num, table.is_new};
  Restore(info.getParamList, table.get_param_list);
}

static void Store(const ChousachuuInfo& info, IkuseiDataCrypt::ChousachuuInfoT& table) {
  table.kuni = ToInt(info.kuni);
  table.is_success = info.isSuccess;
  table.remaining_turn_num = info.remainingTurnNum;
  table.total_turn_num = info.totalTurnNum;
  Store(info.getParamList, table.get_param_list);
  table.get_characteristic = ToInt(info.getCharacteristic);
  Store(info.joinPartner, table.join_partner);
}

static void Restore(ChousachuuInfo& info, const IkuseiDataCrypt::ChousachuuInfoT& table) {
  info = {KuniType{table.kuni}, table.is_success, table.remaining_turn_num, table.total_turn_num};
  Restore(info.getParamList, table.get_param_list);
  info.getCharacteristic = CharacteristicId{table.get_characteristic};
  Restore(info.joinPartner, table.join_partner);
}

// What is listed here is the state of the place that goes with the saved run. The chances and
// costs are not in it, as BuildPlace() reads them again from the tuning.
void ChousaDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(chousaGauge, &IkuseiSaveData::chousa_gauge);
  carry(notDiscoverdContryList, &IkuseiSaveData::chousa_not_discoverd_country_list);
  carry(chousakouhoInfoList, &IkuseiSaveData::chousakouho_info_list);
  carry(chousachuuInfoList, &IkuseiSaveData::chousachuu_info_list);
  carry(shisatsuBonusParam, &IkuseiSaveData::chousa_shisatsu_bonus_param);
  carry(isShisatsuchokugo, &IkuseiSaveData::chousa_is_shisatsuchokugo);
  carry(isClearNew, &IkuseiSaveData::chousa_is_clear_new);
  carry(chousaSuccessNum, &IkuseiSaveData::chousa_success_num);
  carry(shisatsuNum, &IkuseiSaveData::chousa_shisatsu_num);
}

void ChousaDataManager::BuildPlace() {
  std::array<int, 2> money{};  // the server's business
  // The values are read by position, so the order of the arguments has to follow the tuning. The
  // money fields are read merely to keep the later ones in their places.
  ReadTuning(SpecialCommandId::Chousa, consumeStamina, getParamMin, getParamMax, money, getProbability,
             partnerGetParam, money, lotteryRate, chance.north, chance.middle, chance.south, chance.oneParam,
             chance.twoParams, chance.nativeLeader, chance.nativeOther, chance.foreignLeader,
             chance.foreignOther, research.success, research.departure, research.partner,
             research.inspection);
  // ExecShisatsu() rolls over the maximum minus the minimum plus 1, which needs a maximum that is
  // not below the minimum.
  getParamMax = TunedWithin("getParamMax", getParamMax, getParamMin);
  CheckTunedWeights("lotteryRate", lotteryRate);
  // The gauge comes from the saved run, and DrawTraitOf() uses it to index a table.
  chousaGauge = std::clamp(chousaGauge, 0, kMaxGauge);
  using enum KuniType;
  // A new run begins with all five countries undiscovered. A run that comes back keeps its own
  // list, where countries that are candidates or under way are missing.
  if (!IsComeback()) notDiscoverdContryList = {central, north, west, east, south};
  if (AnyWhere(notDiscoverdContryList, [](KuniType kuni) { return kuni < central || kuni > south; }))
    throw DamagedRecord("the saved run has a country that cannot be investigated");
}

SpecialCommandInfo ChousaDataManager::GetSpecialCommandInfo() const {
  return {.survey_success_count = chousaSuccessNum, .observe_count = shisatsuNum};
}

NoticeInfo ChousaDataManager::RaiseGauge(int by) {
  // The notice carries the gauge before and after the clamp, so at the top both are the same.
  const int before = std::exchange(chousaGauge, std::clamp(chousaGauge + by, 0, kMaxGauge));
  return NoticeInfo::Of(NoticeType::SpecialCommand, kGauge, before, chousaGauge);
}

// ---- Countries ----

const ChousakouhoInfo* ChousaDataManager::Candidate(KuniType kuni) const {
  // The pointer leads into the list and holds until the list changes. No candidate gives null.
  return FindWhere(chousakouhoInfoList, Is(&ChousakouhoInfo::kuni, kuni));
}

const ChousachuuInfo* ChousaDataManager::UnderWay(KuniType kuni) const {
  return FindWhere(chousachuuInfoList, Is(&ChousachuuInfo::kuni, kuni));
}

Notices ChousaDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // The dice are asked last: with no country left to find, no roll is used up.
  if (!notDiscoverdContryList.empty() && dice.Judge(getProbability)) notices.push_back(Discover());
  return notices;
}

// Row and column of the pool give the whole find. Shape 4 means 4 / 3 + 1 = 2 turns, and for
// country 3 the entry is "14", which raises parameters 1 and 4. Within each three shapes the
// number of parameters goes from one to three.
NoticeInfo ChousaDataManager::Discover() {
  const KuniType kuni = dice.Pick(notDiscoverdContryList);
  // A lottery without a winner counts as shape 0, one turn and one parameter.
  const int shape = dice.Lottery(lotteryRate).value_or(0);
  ChousakouhoInfo& found = chousakouhoInfoList.emplace_back(kuni, shape / 3 + 1, true);
  for (const char digit : kChousachiPool[shape][ToInt(kuni) - 1])
    found.getParamList.push_back(ParamType{digit - '0'});
  // While the country is a candidate or under way it cannot be found again; ComeHome() puts it
  // back.
  std::erase(notDiscoverdContryList, kuni);
  // Withdraws a request to clear the marks that was made before this find, or the next command
  // would take the new mark away with the old ones.
  isClearNew = false;
  return NoticeInfo::Of(NoticeType::SpecialCommand, kDiscovery, kuni);
}

void ChousaDataManager::ClearNew() {
  // The marks go when a command follows a request to clear them, and the request is used up by it.
  if (!std::exchange(isClearNew, false)) return;
  for (ChousakouhoInfo& candidate : chousakouhoInfoList) candidate.isNew = false;
}

Notices ChousaDataManager::ExecCommu(ParamType type) {
  // Before the lesson, because the lesson itself may discover a country, whose mark has to stay.
  ClearNew();
  return IkuseiDataManager::ExecCommu(type);
}

Notices ChousaDataManager::ExecRest() {
  ClearNew();
  return IkuseiDataManager::ExecRest();
}

// ---- Setting out ----

bool ChousaSelection::Has(PartnerType partner) const {
  return partner == leader || std::ranges::count(others, partner) > 0;
}

// Taking the leader out promotes nobody: the others stay, and the next partner who is added
// becomes the leader.
void ChousaSelection::Toggle(PartnerType partner) {
  if (partner == leader) {
    leader = PartnerType::None;
  } else if (Has(partner)) {
    std::erase(others, partner);
  } else if (leader == PartnerType::None) {
    leader = partner;
  } else {
    // The others are kept sorted, which lower_bound relies on, so the order of the taps does not
    // show: 3 added to {2, 5} gives {2, 3, 5}.
    others.insert(std::ranges::lower_bound(others, partner), partner);
  }
}

bool ChousaDataManager::IsAway(PartnerType partner) const {
  // Unlike the check below, this counts a partner as away through the last turn of the trip as
  // well.
  return AnyWhere(chousachuuInfoList, [&](const ChousachuuInfo& trip) { return IsOnTrip(trip, partner); });
}

// It is asked before the turn's count-down: with one turn left he is back for the lessons.
bool ChousaDataManager::IsForceOutCommuSpecialCommandData(PartnerType partner) const {
  return AnyWhere(chousachuuInfoList, [&](const ChousachuuInfo& trip) {
    return trip.remainingTurnNum >= 2 && IsOnTrip(trip, partner);
  });
}

KuniType ChousaDataManager::KuniOf(PartnerType partner) const {
  return DataManager::chara_info_table().GetCharaInfo(GetPartnerCharacterCharaId(partner)).kuni;
}

// Adds up the chances for the region, the number of parameters and each partner, more or less for
// a native of the country. Without a leader it still gives a figure, so it can follow a selection
// that is being made. The sum is capped at 100 but has no lower limit.
int ChousaDataManager::GetSuccessProb(const ChousaSelection& selection) const {
  const KuniType kuni = selection.kuni;
  // Central, west and east share the middle chance.
  int percent = kuni == KuniType::south   ? chance.south
                : kuni == KuniType::north ? chance.north
                                          : chance.middle;
  // Trips under way are looked up too, as a country leaves the candidates at departure. Three
  // parameters add nothing.
  const std::size_t params = Candidate(kuni)  ? Candidate(kuni)->getParamList.size()
                             : UnderWay(kuni) ? UnderWay(kuni)->getParamList.size()
                                              : 0;
  percent += params == 1 ? chance.oneParam : params == 2 ? chance.twoParams : 0;
  if (selection.leader != PartnerType::None)
    percent += KuniOf(selection.leader) == kuni ? chance.nativeLeader : chance.foreignLeader;
  for (const PartnerType partner : selection.others)
    percent += KuniOf(partner) == kuni ? chance.nativeOther : chance.foreignOther;
  return std::min(percent, 100);
}

Display ChousaDataManager::Depart(const ChousaSelection& selection) {
  // ExecChousa() has already run when FreeCommand() receives its notices.
  return TurnFlow(*this).FreeCommand(ExecChousa(selection));
}

Notices ChousaDataManager::ExecChousa(const ChousaSelection& selection) {
  const ChousakouhoInfo* candidate = Candidate(selection.kuni);
  // Without a candidate or a leader nothing is changed and no dice are rolled.
  if (!candidate || selection.leader == PartnerType::None) return {};
  // The chance is worked out while the country is still a candidate. The turns are stored twice,
  // as one copy counts down and the other is needed for the reward.
  ChousachuuInfo trip{selection.kuni, dice.Judge(GetSuccessProb(selection)), candidate->turnNum,
                      candidate->turnNum, candidate->getParamList};
  // Drawn before the gauge rises below, so this departure cannot improve its own trait.
  if (trip.isSuccess) trip.getCharacteristic = DrawTraitOf(selection.leader);
  trip.joinPartner = selection.others;
  // The leader stands at the front of the party, before the sorted others.
  trip.joinPartner.insert(trip.joinPartner.begin(), selection.leader);

  chousachuuInfoList.push_back(trip);
  // From here on the candidate pointer leads nowhere, so the trip's own copy of the country is
  // used.
  std::erase_if(chousakouhoInfoList, Is(&ChousakouhoInfo::kuni, trip.kuni));
  for (const PartnerType partner : trip.joinPartner) RemovePartnerJoin(partner);
  // The leader counts as a partner too: with two others the partner's share is added three times.
  return {NoticeInfo::Of(NoticeType::SpecialCommand, kStartCutIn,
                         IkuseiUtil::ConvertPartnerFlagFromList(trip.joinPartner), trip.totalTurnNum),
          RaiseGauge(research.departure + research.partner * std::ssize(trip.joinPartner))};
}

CharacteristicId ChousaDataManager::DrawTraitOf(PartnerType leader) {
  // Least and most rank for each level of the gauge. At level 0 a leader brings rank 1 or 2, at
  // level 2 rank 3 alone.
  constexpr std::pair<int, int> kRanksByLevel[] = {{1, 2}, {2, 2}, {3, 3}, {3, 4}};
  const auto [least, most] = kRanksByLevel[chousaGauge / kGaugePerLevel];
  std::vector<CharacteristicId> fitting;
  for (const auto& gift : FindOr(partnerCharacterCharacteristicDic(), leader, Gifts())) {
    const int rank = DataManager::characteristic_table().GetInfo(gift.tokusei_id).rank;
    if (rank >= least && rank <= most) fitting.push_back(gift.tokusei_id);
  }
  // A leader with no trait in the range brings none, and the trip stays a success.
  return fitting.empty() ? CharacteristicId::none : dice.Pick(fitting);
}

// ---- Coming home ----

Notices ChousaDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // The parameter of the inspection is drawn anew at the start of each choice, and the effect of
  // the last inspection on episodes ends here.
  shisatsuBonusParam = dice.Pick(IkuseiUtil::ParamTypeList);
  isShisatsuchokugo = false;
  return NextTurn();
}

Notices ChousaDataManager::NextTurn() {
  Notices notices;
  for (ChousachuuInfo& trip : chousachuuInfoList) {
    // A trip of two turns goes to 1 at the first call and comes home at the second.
    if (--trip.remainingTurnNum > 0) continue;
    // Put between two homecomings, so that the messages of one are read before the next begins;
    // the first needs no pause.
    if (!notices.empty()) Append(notices, {{NoticeType::WaitTouch}, {NoticeType::ClearMessage}});
    Append(notices, ComeHome(trip));
  }
  // Removed after the loop, since erasing inside it would upset the iteration.
  std::erase_if(chousachuuInfoList, [](const ChousachuuInfo& trip) { return trip.remainingTurnNum <= 0; });
  return notices;
}

Notices ChousaDataManager::ComeHome(const ChousachuuInfo& trip) {
  // Kept before the parameters are added, because the notice tells the change between the two.
  const ParamValue before = GetCurrentParam();
  // Each parameter of the trip rises by this much, whether the trip succeeds or not. Two turns
  // with a party of three give six times partnerGetParam.
  const int each = trip.totalTurnNum * partnerGetParam * std::ssize(trip.joinPartner);
  ParamValue gain;
  for (const ParamType type : trip.getParamList) {
    AddCurrentParam(type, each, ParamUpType::Special, true);
    gain.AddVal(type, each);
  }
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, trip.isSuccess ? kSuccessCutIn : kFailedCutIn,
                                    IkuseiUtil::ConvertPartnerFlagFromList(trip.joinPartner)),
                     IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(gain))};
  // Success adds the trait and the gauge on top of the parameters.
  if (trip.isSuccess) {
    Append(notices, {AddCharacteristic(trip.getCharacteristic), RaiseGauge(research.success)});
    ++chousaSuccessNum;
  }
  // The country can be discovered again, with a new shape, after a failure too.
  notDiscoverdContryList.push_back(trip.kuni);
  return notices;
}

// ---- The inspection ----

bool ChousaDataManager::ExistsCharaSubEpi() const {
  return !GetSubEpi(GetCurrentTurnSerialNumber(), IkuEpiFrame::after, SubEpiType::Chara).empty();
}

Display ChousaDataManager::Inspect() {
  // The inspection is handed over as a function, so that it runs inside the command, unlike
  // Depart().
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [this] { return ExecShisatsu(); });
}

Notices ChousaDataManager::ExecShisatsu() {
  AddActionNum(KeyActionType::Special);
  ClearNew();
  // Stays set until the next choice begins, and until then keeps skills and items from changing
  // the chances of episodes below.
  isShisatsuchokugo = true;
  ++shisatsuNum;
  // The entries do the work as they are built, and a braced list is evaluated from left to right:
  // first the parameter rises, then the cost is paid, then the gauge goes up. Changing their order
  // changes the order of play. The + 1 in the roll takes in both ends of the range, so 5 to 10 has
  // six results.
  return {NoticeInfo::Text(Localized("IKUSEI_DATA_CHOUSA_DATA_NOTICE_TEXT", MainCharacterName())),
          {NoticeType::WaitTouch},
          {NoticeType::ClearMessage},
          RaiseParam(shisatsuBonusParam, getParamMin + dice.RollDice(getParamMax - getParamMin + 1)),
          Pay(ShisatsuCost()),
          RaiseGauge(research.inspection)};
}

void ChousaDataManager::ChangeEpisodeProbBySkill(int& charaProb, int& spotProb) {
  // Right after an inspection the chances stay as they were passed in.
  if (!isShisatsuchokugo) IkuseiDataManager::ChangeEpisodeProbBySkill(charaProb, spotProb);
}

void ChousaDataManager::ChangeSubEpiProbByItem(int& charaProb, int& spotProb) {
  if (!isShisatsuchokugo) IkuseiDataManager::ChangeSubEpiProbByItem(charaProb, spotProb);
}

}  // namespace velumen::Ikusei
