/*
 * Lets the player live through the last lesson again once a gauge is full. Lessons and
 * sub-episodes fill the gauge, and each lesson that did not fail leaves its notices and skill
 * cut-ins behind. Remember replays them through ExecMemories and Replay, which add the gains anew,
 * charge stamina and store the result. A special memory repeats that stored result instead, at
 * half the stamina, so it needs an earlier plain one. CanExec has to be asked first, as Remember
 * does not check it.
 */
#include "game/training/places/memories/MemoriesDataManager.h"

#include <algorithm>

#include "game/data/tables/Search.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<MemoriesDataManager> registered(SpecialCommandId::Memories);

bool IsFailure(const NoticeInfo& notice) {
  return notice.type == NoticeType::CommuResult && CommuResultType{notice.value2} == CommuResultType::Failed;
}

}  // namespace

// costByBorder needs one entry more than countForNextBorder, because GetBorderNum uses the
// position past the last count as an index.
void MemoriesDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Memories, pointsForCommu, pointsForEpisode, countForNextBorder, costByBorder,
             loveValue);
}

void MemoriesDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(memoryGauge, &IkuseiSaveData::memories_memory_gauge);
  carry(execNum, &IkuseiSaveData::memories_exec_num);
  carry(subEpiHappenedTurn, &IkuseiSaveData::memories_sub_epi_happened_turn);
  carry(lastCommuNotices, &IkuseiSaveData::memories_last_commu_notices);
  carry(lastCommuSkillCutIn, &IkuseiSaveData::memories_last_commu_skill_cut_in);
  carry(lastCommuExecTurn, &IkuseiSaveData::memories_last_commu_exec_turn);
  carry(lastExecNotices, &IkuseiSaveData::memories_last_exec_notices);
  carry(lastExecSkillCutIn, &IkuseiSaveData::memories_last_exec_skill_cut_in);
}

// ---- The gauge ----

int MemoriesDataManager::GetBorderNum() const {
  // Finds the first count still above execNum. With counts 2 and 5, two uses give the second cost,
  // and five or more give the last.
  const auto next = std::ranges::find_if(countForNextBorder, [this](int count) { return execNum < count; });
  return costByBorder[next - countForNextBorder.begin()];
}

NoticeInfo MemoriesDataManager::AddMemoryGauge(int points) {
  // The gauge stops at the border, and only the real gain is told: at 90 of 100, 20 points give
  // 100 and a text with 10. A full gauge gives an empty notice.
  const int before = std::exchange(memoryGauge, std::min(memoryGauge + points, GetBorderNum()));
  if (memoryGauge == before) return {};
  return NoticeInfo::Text(Localized("IKUSEI_DATA_MEMORISE_GAUGE_UP_TEXT", memoryGauge - before));
}

Notices MemoriesDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  notices.push_back(AddMemoryGauge(pointsForCommu));
  return notices;
}

NoticeInfo MemoriesDataManager::ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) {
  return IsSubEpi(id) ? AddMemoryGaugeAtEpisode() : NoticeInfo();
}

NoticeInfo MemoriesDataManager::AddMemoryGaugeAtEpisode() {
  // The turn is noted even when the gauge is full, because IsSpecial counts these turns and not
  // the points.
  subEpiHappenedTurn.push_back(GetCurrentTurnSerialNumber());
  return AddMemoryGauge(pointsForEpisode);
}

void MemoriesDataManager::SaveNoticeAtCommuSuccess(const Notices& notices,
                                                   const std::vector<SkillCutInInfo>& cut_ins) {
  // A failed lesson also leaves lastCommuExecTurn as it was, so CanExec does not take it for the
  // lesson to follow.
  if (AnyWhere(notices, IsFailure)) return;  // nobody would give a full gauge for that
  lastCommuExecTurn = GetCurrentTurnSerialNumber();
  lastCommuNotices = notices;
  lastCommuSkillCutIn = cut_ins;
}

// ---- When it can be used ----

int MemoriesDataManager::GetConsumeStamina(bool isSpecial) const {
  // The cost is read from the stored stamina notice, as the value before less the value after: 80
  // to 60 gives 20, or 10 for a special memory. An odd cost is rounded down when halved, and
  // without such a notice the memory is free.
  const NoticeInfo* paid =
      FindWhere(isSpecial ? lastExecNotices : lastCommuNotices, Is(&NoticeInfo::type, NoticeType::Stamina));
  return paid ? (paid->value1 - paid->value2) / (isSpecial ? 2 : 1) : 0;
}

// Counts back over the turns that had a sub-episode, without a gap, and wants an even number of
// them: two or four in a row will do, three will not. Before the first plain memory there is
// nothing to repeat.
bool MemoriesDataManager::IsSpecial() const {
  if (execNum == 0 || Stamina() < GetConsumeStamina(true)) return false;
  int in_a_row = 0;
  // The newest entry is the turn being played; it is skipped, or a turn without an episode so far
  // would end the count at once.
  for (const int turn : storage.elapsedTurnSerialNoList | std::views::reverse | std::views::drop(1)) {
    if (std::ranges::count(subEpiHappenedTurn, turn) == 0) break;
    ++in_a_row;
  }
  return in_a_row > 0 && in_a_row % 2 == 0;
}

bool MemoriesDataManager::CanExec() const {
  if (IsSpecial()) return true;
  const std::vector<int>& elapsed = storage.elapsedTurnSerialNoList;
  // The entry before the last is the previous turn. The size is tested first, as the subtraction
  // would wrap around on a shorter list.
  const bool follows_lesson = elapsed.size() < 2 || elapsed[elapsed.size() - 2] == lastCommuExecTurn;
  return memoryGauge >= GetBorderNum() && follows_lesson && Stamina() >= GetConsumeStamina(false);
}

// ---- The memory ----

Display MemoriesDataManager::Remember() {
  bool special = false;
  // IsSpecial is asked before ExecMemories changes execNum. The cut-ins are copied only after the
  // command, because a plain memory replaces lastExecSkillCutIn with those of the lesson.
  Display display =
      TurnFlow(*this).Command(TurnFlow::Fires::Items, [&] { return ExecMemories(special = IsSpecial()); });
  // Either way these are the ones to show by now. They are only shown: the skills do not act again.
  std::vector<SkillCutInInfo> replayed = lastExecSkillCutIn;
  for (SkillCutInInfo& cut_in : replayed) Describe(cut_in);
  // The replayed cut-ins go before those that the command itself has set off.
  display.cut_ins.insert(display.cut_ins.begin(), replayed.begin(), replayed.end());
  return display;
}

Notices MemoriesDataManager::ExecMemories(bool special) {
  // Replay already changes the parameters and traits of the run here, before the stamina is
  // charged, so it must run once only.
  Notices replayed = Replay(special ? lastExecNotices : lastCommuNotices, special);
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, kCutIn, special ? kExcite : kTalk)};
  Append(notices, replayed);
  if (special) notices.push_back(DeepenLeastLove());
  notices.push_back(ChangeStamina(-GetConsumeStamina(special)));
  // Only a plain memory uses up the gauge and becomes the one to repeat. A special one leaves all
  // this alone, so its price stays half of the plain one and does not halve again.
  if (!special) {
    ++execNum;
    memoryGauge = 0;
    // The last notice is the stamina just paid. Replay drops the lesson's own, so this is the one
    // that GetConsumeStamina(true) finds later.
    replayed.push_back(notices.back());
    lastExecNotices = std::move(replayed);
    lastExecSkillCutIn = lastCommuSkillCutIn;
  }
  return notices;
}

Notices MemoriesDataManager::Replay(const Notices& source, bool special) {
  Notices notices;
  for (const NoticeInfo& notice : source) {
    using enum NoticeType;
    switch (notice.type) {
      case ParamAtCommu: {
        // The recorded gain is given again on top of the present values: a lesson that went from
        // 100 to 112 adds 12 now. The new notice is made from the values before and after, so it
        // shows what really changed.
        const auto [then, afterwards] = IkuseiUtil::ConvertCommuParamChange(notice);
        const ParamValue before = GetCurrentParam();
        AddCurrentParam(afterwards - then, ParamUpType::Special, true);
        notices.push_back(IkuseiUtil::GetParamUpInfo(before, GetCurrentParam(), 0).With(notice.text1));
        break;
      }
      case Characteristic:
      case ParamByDuplicationCharacteristic:
        // The trait is added again by its id, and the notice tells the outcome of this time, not
        // that of the lesson.
        notices.push_back(AddCharacteristic(CharacteristicId{notice.value1}));
        break;
      case CharaSpeak:
        notices.push_back(notice);
        if (!special) notices.push_back({WaitTouch});  // the special one finds it there
        break;
      case CommuResult:
      case ClearMessage:
      case WaitTouch:
      case ShowPartnerCharacter:
      case HidePartnerCharacter:
      case MoveLeftMainCharacter:
      case MoveCenterMainCharacter:
      case PlayVoice:
        notices.push_back(notice);
        break;
      // Everything else is dropped, the stamina notice among it, since ExecMemories charges that
      // itself.
      default:
        break;
    }
  }
  return notices;
}

NoticeInfo MemoriesDataManager::DeepenLeastLove() {
  const std::vector<PartnerType> party = GetPartnerTypeList();
  // std::ranges::min must not be given an empty range.
  if (party.empty()) return {};
  const PartnerType least =
      std::ranges::min(party, {}, [this](PartnerType each) { return GetPartnerCharacterLoveValue(each); });
  // If even the lowest value is at the maximum, nobody has room for more. Among equals the first
  // in the party is chosen.
  if (GetPartnerCharacterLoveValue(least) >= partnerCharacterMaxLoveValue) return {};
  AddPartnerCharacterLoveValue(least, loveValue);
  return NoticeInfo::Text(
      Localized("IKUSEI_DATA_MEMORISE_LOVE_VALUE_UP_TEXT", GetPartnerCharacterName(least)));
}

// Descriptions are not saved.
void MemoriesDataManager::Describe(SkillCutInInfo& cut_in) const {
  // Looks for the skill by partner and name, as the cut-in has no id to go by. Without a match the
  // description stays as it is.
  for (const auto& [key, skill] : storage.skillInfoDic) {
    if (skill.possessionPartnerCharacter != cut_in.partner || skill.data.skill_name != cut_in.skillName)
      continue;
    cut_in.skillDescription =
        TrainingSkillEffectTable::GetValueReplacedDescription(skill.data.description, skill.effectList, true);
    return;
  }
}

}  // namespace velumen::Ikusei
