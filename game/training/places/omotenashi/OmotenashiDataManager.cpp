/*
 * Runs the hospitality place from its tuning values to the gifts of its guests. At each action
 * select BeforeStep counts the lasting gifts down and draws how far lessons and the rest will move
 * the mood; ExecCommu and ExecRest then move it. ExecOmotenashi goes through Host, which takes the
 * payment, gives the gift, counts the hosting, may raise the command level and ends by drawing
 * another target. Lasting gifts live on as counters and in paramUpDic, which the overrides at the
 * end read when the base class asks for a chance, a coefficient or a gain.
 */
#include "game/training/places/omotenashi/OmotenashiDataManager.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

// The upper bound goes before the lower, as in MoodRange. Restore relies on the same order, so the
// two must change together.
static void Store(const std::pair<MoodType, MoodRange>& entry, IkuseiDataCrypt::TupleThreeIntT& table) {
  table.value1 = ToInt(entry.first);
  table.value2 = entry.second.upper;
  table.value3 = entry.second.lower;
}

static void Restore(std::pair<MoodType, MoodRange>& entry, const IkuseiDataCrypt::TupleThreeIntT& table) {
  entry = {MoodType{table.value1}, {table.value2, table.value3}};
}

namespace {

const RegisterPlace<OmotenashiDataManager> registered(SpecialCommandId::Omotenashi);

enum class Gift {
  LevelChance,
  VeryGood,
  GreatSuccessUp,
  JoinUp,
  Love,
  LessonBonus,
  Stamina,
  Param,
  AllParams,
  LessonLevel
};

// The param matters only for the gifts LessonBonus and Param, which are bound to one lesson or
// parameter.
struct Guest {
  int id;
  MoodType mood;
  Gift gift;
  int limit;
  ParamType param = ParamType::None;
};

// Both are 0, and a limit of 0 means none. The second name marks guests whose real limit ReadTerms
// fills in from the tuning values.
constexpr int kNoLimit = 0, kTunedLimit = 0;

/// In the order in which each mood offers them.
constexpr Guest kGuests[] = {
    {1, MoodType::VeryQuiet, Gift::LevelChance, kNoLimit},
    {10, MoodType::VeryQuiet, Gift::VeryGood, kTunedLimit},
    {14, MoodType::VeryQuiet, Gift::GreatSuccessUp, kTunedLimit},
    {13, MoodType::VeryQuiet, Gift::Love, 2},
    {20, MoodType::SoQuiet, Gift::JoinUp, kTunedLimit},
    {4, MoodType::SoQuiet, Gift::LessonBonus, 1, ParamType::Passion},
    {9, MoodType::SoQuiet, Gift::LessonBonus, 1, ParamType::Relax},
    {5, MoodType::SoQuiet, Gift::LessonBonus, 1, ParamType::Cool},
    {2, MoodType::Flat, Gift::Stamina, kNoLimit},
    {7, MoodType::Flat, Gift::Param, 1, ParamType::Happy},
    {18, MoodType::Flat, Gift::Param, 1, ParamType::Cool},
    {12, MoodType::Flat, Gift::Param, 1, ParamType::Pride},
    {21, MoodType::SoLively, Gift::AllParams, 1},
    {11, MoodType::SoLively, Gift::LessonBonus, 1, ParamType::Pride},
    {8, MoodType::SoLively, Gift::Param, 1, ParamType::Relax},
    {6, MoodType::SoLively, Gift::Param, 1, ParamType::Passion},
    {16, MoodType::SoLively, Gift::LessonBonus, 1, ParamType::Happy},
    {3, MoodType::VeryLively, Gift::LevelChance, kNoLimit},
    {15, MoodType::VeryLively, Gift::LessonLevel, 1},
    {17, MoodType::VeryLively, Gift::LessonLevel, 1},
    {19, MoodType::VeryLively, Gift::Love, 1},
};
/// Those with a cost and amounts of their own, and those with a limit, in the order of the tuning values.
constexpr std::array kTunedGuests = {1, 10, 13, 14, 20, 2, 21, 3, 15, 17, 19};
// These must be the guests marked kTunedLimit above; one left out would keep the 0 and could be
// hosted without end.
constexpr std::array kLimitedGuests = {10, 14, 20};

constexpr int kMoodCount = 5;
constexpr std::size_t kMostGuests = 5;
/// By command level.
constexpr int kRangeWidths[] = {31, 26, 21, 16, 11};
// The index into a guest's three amounts, by command level: levels 1 and 2 use the first, level 3
// the second, levels 4 and 5 the third.
constexpr int kEffectStages[] = {0, 0, 1, 2, 2};
constexpr int kLevelOfFirstTrait = 3;

// Throws for a character who isn't in the table. Guests drawn by RandomSelectTargetCharacter are
// in it, because IsTargetOmotenashi asks for terms and ReadTerms makes these for the table's
// guests.
const Guest& GuestOf(CharaId chara) {
  const auto found = std::ranges::find(kGuests, ToInt(chara), &Guest::id);
  if (found == std::end(kGuests)) throw std::out_of_range("no such guest");
  return *found;
}

/// The turn of the hosting is not one of the effect's turns.
void Prolong(int& remaining, int turns) { remaining += remaining == 0 ? turns + 1 : turns; }

NoticeInfo HostingText(CharaId guest, const auto& value) {
  return NoticeInfo::Text(
      Format(LocalizedGroup("IKUSEI_DATA_OMOTENASHI_EXEC_TEXT_CHARA_{0}", ToInt(guest)), value));
}

}  // namespace

void OmotenashiDataManager::BuildPlace() {
  ReadTerms();
  if (targetCharaDic.empty()) {
    for (const Guest& guest : kGuests) targetCharaDic[guest.mood].push_back(CharaId{guest.id});
  }
  // A resumed run keeps its saved ranges, which LevelUp may have narrowed; the wide ones below are
  // for a new run.
  if (IsComeback()) return;
  targetMoodRangeDic = {{MoodType::VeryQuiet, {-70, -100}},
                        {MoodType::SoQuiet, {-30, -60}},
                        {MoodType::Flat, {15, -15}},
                        {MoodType::SoLively, {60, 30}},
                        {MoodType::VeryLively, {100, 70}}};
}

void OmotenashiDataManager::ReadTerms() {
  Terms param, lessonBonus;
  std::array<int, kTunedGuests.size()> costs{};
  std::array<std::array<int, 3>, kTunedGuests.size()> amounts{};
  std::array<int, kLimitedGuests.size()> limits{};
  ReadTuning(SpecialCommandId::Omotenashi, param.cost, lessonBonus.cost, costs, costStaminaChange,
             param.amounts, lessonBonus.amounts, amounts, correctionCommuBigSuccess,
             partnerFavorabilityEffect, lessonMoods, restMoods, limits, commandLvCount, commandLvBonus,
             partnerBonusStamina);
  for (const auto& [least, most] : lessonMoods) CheckTunedRange("lessonMoods", least, most);
  for (const auto& [least, most] : restMoods) CheckTunedRange("restMoods", least, most);
  for (std::size_t i = 0; i < kTunedGuests.size(); ++i)
    terms[CharaId{kTunedGuests[i]}] = {costs[i], amounts[i]};
  // Guests with the gifts Param and LessonBonus share one set of terms each. The copy replaces the
  // whole entry, limit included, so the guest's own limit has to be set after it.
  for (const Guest& guest : kGuests) {
    Terms& his = terms[CharaId{guest.id}];
    if (guest.gift == Gift::Param) his = param;
    if (guest.gift == Gift::LessonBonus) his = lessonBonus;
    his.limit = guest.limit;
  }
  // Comes last, since the loop above has just written the table's 0 for these guests.
  for (std::size_t i = 0; i < kLimitedGuests.size(); ++i) terms[CharaId{kLimitedGuests[i]}].limit = limits[i];
}

void OmotenashiDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(currentMood, &IkuseiSaveData::omotenashi_current_mood);
  carry(commuMood, &IkuseiSaveData::omotenashi_commu_mood);
  carry(restMood, &IkuseiSaveData::omotenashi_rest_mood);
  carry(restType, &IkuseiSaveData::omotenashi_rest_type);
  carry(targetMoodType, &IkuseiSaveData::omotenashi_target_mood_type);
  carry(targetMoodRangeDic, &IkuseiSaveData::omotenashi_target_mood_range_dic);
  carry(commandLevel, &IkuseiSaveData::omotenashi_command_level);
  carry(execNumDic, &IkuseiSaveData::omotenashi_exec_num_dic);
  carry(remainingTurnConditionVeryGood, &IkuseiSaveData::omotenashi_remaining_turn_condition_very_good);
  carry(remainingTurnCommuGreatSuccessUp, &IkuseiSaveData::omotenashi_remaining_turn_commu_great_success_up);
  carry(remainingTurnJoinPartnerUp, &IkuseiSaveData::omotenashi_remaining_turn_join_partner_up);
  carry(paramUpDic, &IkuseiSaveData::omotenashi_param_up_dic);
  carry(activatedEffectList, &IkuseiSaveData::omotenashi_activated_effect_list);
  carry(targetCharacterList, &IkuseiSaveData::omotenashi_target_character_list);
  carry(targetCharaDic, &IkuseiSaveData::omotenashi_target_chara_dic);
  // Brings the mood and the level back into their bounds. The level serves as an index into
  // kEffectStages and kRangeWidths, so a value outside 1 to 5 would read past them.
  currentMood = MoodMovedBy(0);
  commandLevel = std::clamp(commandLevel, 1, maxCommandLevel);
}

// ---- The mood ----

Notices OmotenashiDataManager::BeforeStep(ComebackTimingType step) {
  // The counters must fall once a turn, so the other steps are passed over.
  if (step != ComebackTimingType::OnStartActionSelect) return {};
  for (int* remaining :
       {&remainingTurnConditionVeryGood, &remainingTurnCommuGreatSuccessUp, &remainingTurnJoinPartnerUp})
    *remaining = std::max(*remaining - 1, 0);
  ChangeButtonMood();
  return {};
}

// The upper end is excluded: {5, 8} gives 5, 6 or 7. The width is at least 1, so {5, 5} gives 5.
int OmotenashiDataManager::Draw(const Span& span) {
  return span[0] + dice.RollDice(std::max(span[1] - span[0], 1));
}

// Two different lessons with a single draw each. The second is drawn from one lesson fewer, and if
// it meets the first, the last lesson takes its place: 2 and 2 become 2 and 4. Every pair is
// equally likely.
std::pair<int, int> OmotenashiDataManager::DrawTwoLessons() {
  constexpr int kLast = IkuseiDefine::ParamTypeNum - 1;
  const int first = dice.RollDice(kLast + 1), second = dice.RollDice(kLast);
  return {first, first == second ? kLast : second};
}

void OmotenashiDataManager::ChangeButtonMood() {
  if (targetMoodType == MoodType::None) {
    // Not the mood in which a run begins.
    const MoodType drawn{dice.RollDice(kMoodCount - 1) + 1};
    // The draw gives 1 to 4, which leaves out VeryLively; it stands in for Flat, so the four other
    // moods have equal odds.
    targetMoodType = drawn == MoodType::Flat ? MoodType::VeryLively : drawn;
  }
  const int sizes = std::ssize(restMoods);
  if (restType == RestType::None) restType = RestType{dice.RollDice(sizes) + 1};
  // After the first draw the rests take turns: Small, Middle, Big and Small again. The step is
  // also taken right after that draw, which leaves the odds equal.
  restType = RestType{ToInt(restType) % sizes + 1};
  restMood = -Draw(restMoods.at(ToInt(restType) - 1));
  SetCommuMood();
}

// Gives each lesson its change of mood for this turn. Two lessons calm the mood and the other
// three liven it. The sizes are numbers from 1 that pick a span of lessonMoods. Outside parts 1 to
// 4 the old changes stay.
void OmotenashiDataManager::SetCommuMood() {
  const auto [calming, calmingToo] = DrawTwoLessons();
  const int part = CurrentPartNo();
  if (part < 1 || part > 4) return;

  // The later the part, the more the lessons differ.
  std::array<int, IkuseiDefine::ParamTypeNum> sizes = {2, 2, 2, 2, 2};
  if (part >= 2) {
    const auto [first, second] = DrawTwoLessons();
    // Part 2 has two lessons of size 3, part 3 has one of size 1 and one of size 3, and part 4
    // adds one of size 4, so its sizes are 1, 2, 2, 3 and 4 in some order.
    sizes[first] = part == 2 ? 3 : 1;
    sizes[second] = 3;
    if (part == 4) {
      int third = first;
      while (third == first || third == second) third = dice.RollDice(IkuseiDefine::ParamTypeNum);
      sizes[third] = 4;
    }
  }
  for (int i = 0; i < IkuseiDefine::ParamTypeNum; ++i) {
    const int change = Draw(lessonMoods[sizes[i] - 1]);
    commuMood[IkuseiUtil::ParamTypeList[i]] = i == calming || i == calmingToo ? -change : change;
  }
}

bool OmotenashiDataManager::IsInsideTargetRange() const {
  return GetTargetMood().lower <= currentMood && currentMood <= GetTargetMood().upper;
}

Notices OmotenashiDataManager::ExecCommu(ParamType type) {
  // The mood moves before the lesson is held, so it moves even if the lesson fails.
  currentMood = GetAfterMoodNum(type);
  return IkuseiDataManager::ExecCommu(type);
}

Notices OmotenashiDataManager::ExecRest() {
  currentMood = MoodMovedBy(restMood);
  return IkuseiDataManager::ExecRest();
}

// ---- Who can be hosted ----

PartnerType OmotenashiDataManager::PartnerOf(CharaId chara) const {
  for (const PartnerType partner : GetPartnerTypeList()) {
    if (GetPartnerCharacterCharaId(partner) == chara) return partner;
  }
  return PartnerType::None;
}

// The main character can't be her own guest, and a guest with a limit drops out once hosted that
// often. One who was never hosted counts as 0.
bool OmotenashiDataManager::IsTargetOmotenashi(CharaId chara) const {
  const Terms* his = FindOrNull(terms, chara);
  return his && chara != MainCharacterCharaId() &&
         (his->limit == kNoLimit || FindOr(execNumDic, chara) < his->limit);
}

// Works on the mood's stored list itself, so guests who have reached their limit leave it for good
// and partners who are added remain. VeryQuiet has four guests of its own, which leaves room for
// one partner; SoLively has five and takes none until one of them drops out.
void OmotenashiDataManager::RandomSelectTargetCharacter(MoodType mood) {
  std::vector<CharaId>& guests = targetCharaDic[mood];
  std::erase_if(guests, [this](CharaId chara) { return !IsTargetOmotenashi(chara); });
  std::vector<CharaId> friends = GetPartnerCharacterCharaIdList();
  std::erase_if(friends, [&](CharaId chara) {
    return !IsTargetOmotenashi(chara) || std::ranges::count(guests, chara);
  });
  while (!friends.empty() && guests.size() < kMostGuests) {
    guests.push_back(dice.Pick(friends));
    // Removes every copy, so a character who stands in two slots is added only once.
    std::erase(friends, guests.back());
  }
  targetCharacterList = guests;
}

// An empty list means that nothing was drawn yet. The target mood must be set by then, which
// ChangeButtonMood does at the first action select. Saving at once keeps the drawn guests the same
// after a comeback.
std::vector<CharaId> OmotenashiDataManager::GetTargetCharacter() {
  if (targetCharacterList.empty()) {
    RandomSelectTargetCharacter(targetMoodType);
    TurnFlow(*this).Save();
  }
  return targetCharacterList;
}

// It ends: three moods have a guest without a limit, and only one of these can be the main character.
void OmotenashiDataManager::ChangeTarget() {
  while (true) {
    const MoodType mood{dice.RollDice(kMoodCount) + 1};
    // The target has to change. Skipping the present mood as well still leaves at least one of the
    // three moods that have a guest without a limit.
    if (mood == targetMoodType) continue;
    RandomSelectTargetCharacter(mood);
    if (targetCharacterList.empty()) continue;
    // Set only once the mood has proved to have guests, so the target and the list belong
    // together.
    targetMoodType = mood;
    return;
  }
}

int OmotenashiDataManager::GetExecNum() const {
  int total = 0;
  for (const auto& [guest, count] : execNumDic) total += count;
  return total;
}

int OmotenashiDataManager::GetBonusNum(CharaId guest) const {
  return terms.at(guest).amounts[kEffectStages[commandLevel - 1]];
}

// Takes off the level's percentage, then the partner's, and rounds down only at the end. With a
// cost of 25 and savings of 10 and 20 percent, 22.5 becomes 18; rounding in between would give 17.
int OmotenashiDataManager::GetConsumeStamina(CharaId guest) const {
  const int saved = commandLevel == 1 ? 0 : commandLvBonus[commandLevel - 2];
  float cost = static_cast<float>(terms.at(guest).cost) * static_cast<float>(100 - saved) / 100;
  if (PartnerOf(guest) != PartnerType::None)
    cost = cost * static_cast<float>(100 - partnerBonusStamina) / 100;
  return FloorToInt(cost);
}

std::string OmotenashiDataManager::GetEffectText(CharaId guest) const {
  return Format(LocalizedGroup("IKUSEI_DATA_OMOTENASHI_EFFECT_TEXT_CHARA_{0}", ToInt(guest)),
                GetBonusNum(guest));
}

OmotenashiDataManager::Asks OmotenashiDataManager::AsksFor(CharaId guest) {
  const Gift gift = GuestOf(guest).gift;
  return gift == Gift::Love ? Asks::Partner : gift == Gift::LessonLevel ? Asks::Lesson : Asks::Nothing;
}

// The reasons that lie in the gift come before the stamina, so a tired player still reads the one
// that rest won't cure. The mood isn't looked at here; IsInsideTargetRange answers that.
const char* OmotenashiDataManager::WhyNot(CharaId guest) const {
  const Gift gift = GuestOf(guest).gift;
  if ((gift == Gift::Love || gift == Gift::JoinUp) && GetPartnerTypeList().empty())
    return "PLACE_WELCOME_ALONE";
  if (gift == Gift::LevelChance && commandLevel == maxCommandLevel) return "PLACE_WELCOME_TOP_LEVEL";
  if (gift == Gift::AllParams && Condition() != ConditionType::Injury) return "PLACE_WELCOME_UNHURT";
  return CanPay(HostCost(guest)) ? nullptr : "PLACE_WELCOME_TIRED";
}

// ---- The two commands ----

Display OmotenashiDataManager::ExecChange() {
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [this]() -> Notices {
    ChangeTarget();
    return {NoticeInfo::Text(Localized("IKUSEI_DATA_OMOTENASHI_NOTICE_1")), Pay(ChangeCost())};
  });
}

Display OmotenashiDataManager::ExecOmotenashi(CharaId guest, int num) {
  return TurnFlow(*this).Command(TurnFlow::Fires::SkillsAndItems, [&] { return Host(guest, num); });
}

Notices OmotenashiDataManager::Host(CharaId guest, int num) {
  // Kept from before the gift, because both the gift and the count below can raise the level. The
  // trait goes by the level at which the guest was received: level 3 passes {1, 2}, level 5 passes
  // {3, 4}.
  const int level = commandLevel;
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, kHostingCutIn, guest), Pay(HostCost(guest))};
  Append(notices, GiveEffect(guest, num));
  // Counted before the level check, which needs the new total, and before ChangeTarget, which must
  // no longer offer a guest who has just reached his limit.
  ++execNumDic[guest];
  // The total grows by one with each hosting, so an exact match can't skip over a threshold.
  if (std::ranges::count(commandLvCount, GetExecNum())) Append(notices, LevelUp());
  if (level >= kLevelOfFirstTrait) notices.push_back(AddPartnerCharacteristic({level - 2, level - 1}));
  ChangeTarget();
  return notices;
}

// The amount is read once at the start, at the level before any rise. It may be a chance, a number
// of turns or a gain, depending on the gift. Gifts that ask for a partner or a lesson need a real
// num; the default of -1 is only for the others.
Notices OmotenashiDataManager::GiveEffect(CharaId guest, int num) {
  const int amount = GetBonusNum(guest);
  switch (GuestOf(guest).gift) {
    case Gift::LevelChance:
      return dice.Judge(amount) ? LevelUp() : Notices();
    case Gift::VeryGood:
      Prolong(remainingTurnConditionVeryGood, amount);
      ListEffect(guest);
      return {ChangeCondition(ConditionType::VeryGood)};
    case Gift::GreatSuccessUp:
      Prolong(remainingTurnCommuGreatSuccessUp, amount);
      ListEffect(guest);
      // The stored count includes the turn of the hosting, so the text names one less: a first
      // gift of 3 turns is stored as 4.
      return {HostingText(guest, remainingTurnCommuGreatSuccessUp - 1)};
    case Gift::JoinUp:
      remainingTurnJoinPartnerUp += amount + 1;
      ListEffect(guest);
      return {HostingText(guest, remainingTurnJoinPartnerUp - 1)};
    case Gift::Love:
      AddPartnerCharacterLoveValue(PartnerType{num + 1}, amount);
      return {HostingText(guest, GetPartnerCharacterName(PartnerType{num + 1}))};
    case Gift::LessonBonus:
      paramUpDic[GuestOf(guest).param] = amount;
      ListEffect(guest);
      return {};
    case Gift::Stamina:
      return {ChangeStamina(amount)};
    case Gift::Param:
      return {RaiseParam(GuestOf(guest).param, amount)};
    case Gift::AllParams: {
      // The notice shows the values before and after, so the old ones must be read before the gain
      // is added.
      const ParamValue before = GetCurrentParam(), gain{amount, amount, amount, amount, amount};
      AddCurrentParam(gain, ParamUpType::Special, true);
      return {IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), IkuseiUtil::GetParamUpFlag(gain))};
    }
    case Gift::LessonLevel:
      return {AddCommuLevel(ParamType{num}, amount)};
  }
  return {};
}

// Raises the level and narrows the range of every mood, not just the target's. At the top level
// nothing happens, which also keeps the index below within kRangeWidths.
Notices OmotenashiDataManager::LevelUp() {
  if (commandLevel == maxCommandLevel) return {};
  const int width = kRangeWidths[commandLevel++];
  for (const auto& [mood, old] : targetMoodRangeDic) {
    const bool fromAbove = dice.Judge(50);
    const int inset = dice.RollDice(5);
    // The new range starts 0 to 4 inside one end of the old one and so never leaves it. For Flat
    // at level 2, from 15 to -15 with an inset of 3, it is 12 to -14 from above and 14 to -12 from
    // below.
    const int lower = fromAbove ? old.upper - inset - width : old.lower + inset;
    targetMoodRangeDic.at(mood) = {lower + width, lower};
  }
  return {NoticeInfo::Text(Localized("IKUSEI_DATA_OMOTENASHI_EXEC_TEXT_LEVEL_UP_0")),
          NoticeInfo::Text(Localized("IKUSEI_DATA_OMOTENASHI_EXEC_TEXT_LEVEL_UP_1", commandLevel))};
}

// ---- What lasts ----

void OmotenashiDataManager::ListEffect(CharaId guest) {
  // A guest has one entry at most; hosting him again replaces it and moves it to the end. The text
  // is stored ready-made, so a later level doesn't change its amount.
  std::erase_if(activatedEffectList, [&](const auto& entry) { return entry.first == guest; });
  activatedEffectList.emplace_back(guest, GetEffectText(guest));
}

std::vector<OmotenashiDataManager::ActivatedEffect> OmotenashiDataManager::GetActivatedEffectList() const {
  std::vector<ActivatedEffect> effects;
  for (const auto& [guest, text] : activatedEffectList) {
    const Gift gift = GuestOf(guest).gift;
    const int remaining = gift == Gift::VeryGood         ? remainingTurnConditionVeryGood
                          : gift == Gift::GreatSuccessUp ? remainingTurnCommuGreatSuccessUp
                          : gift == Gift::JoinUp         ? remainingTurnJoinPartnerUp
                                                         : 0;
    // Effects that have run out stay in the stored list and are only left out here. A lesson bonus
    // has no counter and is listed with 0 turns.
    if (remaining == 0 && gift != Gift::LessonBonus) continue;
    const PartnerType partner = PartnerOf(guest);
    effects.push_back(
        {guest, partner != PartnerType::None && GetPartnerCharacterIsAdult(partner), text, remaining});
  }
  return effects;
}

void OmotenashiDataManager::SetCondition(ConditionType condition) {
  IkuseiDataManager::SetCondition(condition);
  // Looks at the condition that actually came about, not the one asked for. Once it is no longer
  // VeryGood, the turns that were left are lost.
  if (Condition() != ConditionType::VeryGood) remainingTurnConditionVeryGood = 0;
}

int OmotenashiDataManager::GetChangeConditionProbTurnStart() {
  // While the gift lasts, the chance of a change at the turn's start is 0.
  return remainingTurnConditionVeryGood >= 1 ? 0 : IkuseiDataManager::GetChangeConditionProbTurnStart();
}

int OmotenashiDataManager::GetCorrectionCommuBigSuccess() const {
  return remainingTurnCommuGreatSuccessUp >= 1 ? correctionCommuBigSuccess
                                               : IkuseiDataManager::GetCorrectionCommuBigSuccess();
}

// Who joins is drawn before the turn's count-down.
float OmotenashiDataManager::ChangePartnerLoveCoeffAtCommuJoin(float coeff) {
  // Hence 2 and not 1: a first gift of 3 turns is stored as 4, and the draws that see 4, 3 and 2
  // are the three that profit.
  return remainingTurnJoinPartnerUp >= 2 ? partnerFavorabilityEffect : coeff;
}

ParamValue OmotenashiDataManager::GetCommuEffectParam(ParamType type) const {
  ParamValue gain = IkuseiDataManager::GetCommuEffectParam(type);
  // A lesson without a hosted bonus adds 0.
  gain.AddVal(type, FindOr(paramUpDic, type));
  return gain;
}

}  // namespace velumen::Ikusei
