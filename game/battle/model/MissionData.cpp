/*
 * Turns the stored answer of a battle, or debug settings, into the state that the replay shows.
 * Initialize clears the old battle, gives each slot its place, lets one of three sources fill in
 * the rest and then has the schedule composed. The two kinds of server answer share TakeOutcome,
 * which fills the own camp and runs the effect log through ApplyEffect. The order matters
 * throughout: places come before cards, cards before effects, and effects before the schedule.
 */
#include "game/battle/model/MissionData.h"

#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/battle/model/MissionDebugManager.h"
#include "game/core/start/Environment.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/cards/MyMiniParties.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/missions/MissionSkillEffectAddOptionTable.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

template <class List>
int NumberAt(const List& list, std::size_t index) {
  // A list that is too short reads as 0 past its end, so answers with missing numbers can still be
  // used.
  return index < list.size() ? list[index] : 0;
}

}  // namespace

void MissionData::Initialize() {
  // Only the two flags copied here survive. Starting from a fresh object keeps buff lists, marks
  // and actions of the last battle from piling up, and FinalScore starts at 0 for the sums of the
  // debug data.
  MissionData fresh;
  fresh.IsSuperKakuseiMode = IsSuperKakuseiMode;
  fresh.NeedMissionTutorial = NeedMissionTutorial;
  *this = std::move(fresh);

  // This has to come before any source is read: SetMyMiniInfo chooses the skill by position, the
  // debug data is looked up by position and order, and ApplyEffect files its sums under the
  // target's camp.
  for (int slot = 0; slot < kCampSlots; ++slot) {
    own[slot].position = rival[slot].position = GetPosition(slot);
    own[slot].order = rival[slot].order = GetOrder(slot);
    rival[slot].camp = CampType::Rival;
  }
  own[0].isActivateSkill = rival[0].isActivateSkill = true;

  if (Service<MissionDebugManager>().isFirstScene) {
    TakeDebugData();
  } else if (DataManager::story_to_read().miss_info.mission_type == MissionStartType::yakusai) {
    TakeDisaster();
  } else {
    TakeTraining();
  }
  // Placed between the data and the schedule, so that the forced skills get a cut-in and a phase
  // like the others.
  if (IsSuperKakuseiMode && Util::IsDebug()) {
    for (MissionCharacterInfo& member : own) member.isActivateSkill = true;
  }
  // Debug data brings its own cut-ins, which the tables would overwrite here.
  if (!uses_debug_data) SetSkillCutInInfo();
  // Needs the final skill flags, buff lists and lane powers, because phases, marks and actions are
  // derived from them.
  SetupAttackInfo(Service<Random>());
  NextLeagueScoreBefore = DataManager::sage_league_info().next_league_score;
}

void MissionData::TakeOutcome(const MissionOutcome& result) {
  const auto row_ids = DataManager::my_mini_parties().GetPartyRowIds(result.party_no);
  for (int slot = 0; slot < kCampSlots; ++slot) {
    own[slot].SetMyMiniInfo(*DataManager::my_mini().GetCardInfo(row_ids[slot]));
  }
  // Runs after the whole camp is filled, because SetMyMiniInfo resets the parameters that the
  // effects add to.
  for (const auto& effect : result.effect_log) ApplyEffect(effect);

  IsWin = result.IsWin();
  FinalScore = result.final_score;
  LastExp = result.last_exp;
  NextExp = result.next_exp;
  DropItems = result.drop_items;
  BonusDropItems = result.bonus_drop_items;
  GetMP = result.get_mp;
  BeforeSageClass = result.before_class;
  CurrentSageClass = result.current_class;
  LeagueScore = result.current_league_score;
  BeforeLeagueScore = result.before_league_score;
  NextLeagueScore = result.next_class_league_score;
  WinBonus = result.win_bonus;
  ConsecutiveWinBonus = result.consecutive_win_bonus;
  BonusExpRate = result.bonus_exp_rate;
}

void MissionData::TakeTraining() {
  const auto& result = DataManager::mission_result_info().GetResult();
  stage = DataManager::mission_stage_pick_info();
  const auto party = DataManager::mission_select_info().GetSingleRival(result.rival_no).mission_characters;
  // The rival is filled before TakeOutcome, since the effect log may change its parameters too. A
  // null entry leaves its slot empty.
  for (std::size_t slot = 0; slot < std::min(party.size(), rival.size()); ++slot) {
    if (party[slot]) rival[slot].SetMyMiniInfo(*party[slot]);
  }
  TakeOutcome(result);
  for (std::size_t i = 0; i < lanes.size(); ++i) {
    // A judge result above 0 is a win; 0, a negative one or a missing one is not.
    lanes[i] = {NumberAt(result.self_params_total, i), NumberAt(result.rival_params_total, i),
                NumberAt(result.position_scores, i), NumberAt(result.position_judge_result, i) > 0};
  }
}

void MissionData::TakeDisaster() {
  const auto& result = DataManager::yakusai_result_info().GetResult();
  mode = ModeType::Disaster;
  can_skip = result.start_yakusai.can_skip;
  stage = result.end_yakusai.butai_info;
  TakeOutcome(result);
  const auto& history = result.disaster_hp_history;
  // Comes after TakeOutcome, which sets FinalScore and IsWin. The rival's power is the last entry
  // of the HP history, or 0 without one.
  lanes.fill({result.self_params_total, history.empty() ? 0 : history.back(), FinalScore, IsWin});

  disaster.model = result.end_yakusai.yakusai_model_id;
  disaster.name = result.start_yakusai.name_br;
  disaster.maxHP = result.end_yakusai.max_hp;
  disaster.currentHP = result.start_yakusai.actual_hp;
  disaster.afterHP = result.end_yakusai.actual_hp;
  disaster.currentForm = BattleDisaster::FormAt(disaster.currentHP, disaster.maxHP);
  // With less than 1 HP left the third form is taken without asking FormAt.
  disaster.afterForm = disaster.afterHP < 1 ? DisasterFormType::Third
                                            : BattleDisaster::FormAt(disaster.afterHP, disaster.maxHP);
}

void MissionData::TakeDebugData() {
  const MissionDebugManager& debug = Service<MissionDebugManager>();
  Random& random = Service<Random>();
  uses_debug_data = true;
  mode = debug.mode;
  // Reads the mode set just above.
  can_skip = IsDisaster();

  // Indexed by the start timing, so the entries must follow that enum's order. They shift the
  // whole clock back: with the second one, the first phase of a training moves from 9.9 to 1.1.
  constexpr float kAdjustments[] = {0, -8.8f, -22.7f, -940.0f / 30};
  StartTimingAdjustTime = kAdjustments[static_cast<int>(debug.startTiming)];
  // A part is played only if the start lies before the next part. Starting at BattleField thus
  // leaves out the base camp, and starting at LeaderBattle leaves out the battle field.
  PlayBaseCamp = debug.startTiming < StartTiming::BattleField;
  PlayBattleField = debug.startTiming < StartTiming::LeaderBattle;
  PlayLeaderBattle = debug.startTiming < StartTiming::Result;

  for (MissionCharacterInfo& member : own) debug.Fill(member);
  if (IsTraining()) {
    for (MissionCharacterInfo& member : rival) debug.Fill(member);
  } else {
    disaster = debug.Disaster();
  }
  for (Lane& lane : lanes) {
    lane = {random.Range(100, 10000), random.Range(100, 10000), random.Range(100, 10000),
            random.Range(0, 2) == 1};
    FinalScore += lane.score;
  }
  IsWin = debug.isWin.value_or(random.Range(0, 2) == 1);
  IsHighScore = debug.isHighScore;
}

// Checks an entry of the log completely before it changes anything, so a malformed one is dropped
// whole. A valid one marks the skill as fired, notes its buff and, for ParamUp, adds the deltas to
// the targets.
void MissionData::ApplyEffect(const MissionResultInfo::EffectLog& effect) {
  const auto source = static_cast<EffectSourceType>(effect.source_type);
  const auto type = static_cast<EffectType>(effect.target_value_type);
  const bool is_own_skill = source == EffectSourceType::OwnPartySkill;
  const bool is_rival_skill = source == EffectSourceType::RivalPartySkill;
  const std::vector<int>& slots = effect.target_pos_ids;

  // The source is a slot number only when it is a skill; for other sources it is not used as an
  // index.
  if ((is_own_skill || is_rival_skill) && !IsCampSlot(effect.source_id)) return;
  if (type < EffectType::None || type > EffectType::InvalidDebuff) return;
  // The lists run in parallel, one entry per target, and the slots are used as indexes below.
  if (effect.target_party.size() != slots.size() || !std::ranges::all_of(slots, IsCampSlot)) return;
  if (type == EffectType::ParamUp && effect.target_param_delta.size() != slots.size()) return;

  if (is_rival_skill && IsTraining()) rival[effect.source_id].isActivateSkill = true;
  if (is_own_skill) {
    own[effect.source_id].isActivateSkill = true;
    SkillBuffInfo& buff = own[effect.source_id].buffInfoList.emplace_back();
    // The cast relies on both enums numbering their kinds alike.
    buff.type = static_cast<BuffType>(type);
    for (std::size_t j = 0; j < slots.size(); ++j) {
      // Party 0 is the own camp. A skill that only hits the rival keeps a buff entry with no
      // targets, and so leaves no mark.
      if (effect.target_party[j] == 0) buff.targetIdxList.push_back(slots[j]);
    }
  }
  // Other kinds of effect end here: they count for flags and marks but change no parameter.
  if (type != EffectType::ParamUp) return;
  for (std::size_t j = 0; j < slots.size(); ++j) {
    MissionCharacterInfo& target = (effect.target_party[j] == 0 ? own : rival)[slots[j]];
    int total = 0;
    for (std::size_t i = 0; i < target.finalParams.size(); ++i) {
      const int delta = NumberAt(effect.target_param_delta[j], i);
      total = AddWithinInt(total, delta);
      target.finalParams[i] = AddWithinInt(target.finalParams[i], delta);
      // Own skills count only towards the final parameters, so the two sets differ by what those
      // skills gave. From a base of 100, an item's 20 and an own skill's 30 make 120 effected and
      // 150 final.
      if (!is_own_skill) target.effectedParams[i] = AddWithinInt(target.effectedParams[i], delta);
    }
    // The caster is credited with the sum over all parameters, filed under the target's position
    // and camp.
    if (is_own_skill) own[effect.source_id].AddSkillEffectParamDic(slots[j], total, target.camp);
  }
}

void MissionData::SetSkillCutInInfo() {
  const auto* option =
      DataManager::mission_skill_effect_add_option().TryGetSkillEffectOverride(own[0].missionCharaId);
  // The leader takes only this trigger from the table, and false if there is no row for it.
  own[0].cutInMotionInfo.skill_motion_trigger = option && option->skill_motion_trigger;
  for (MissionCharacterInfo& member : std::span(own).subspan(1)) {
    if (member.isActivateSkill) member.cutInMotionInfo = GetMemberCutInMotionInfo(member.missionCharaId);
  }
}

void MissionData::SetDisasterCutInData() {
  disaster.SetDisasterCutInData();
  // Comes after the regular cut-in data, so that the one to try out replaces every entry.
  const auto& tried = Service<MissionDebugManager>().disaster.cutInData;
  if (uses_debug_data && tried) disaster.cutInData.fill(*tried);
}

int MissionData::GetPositionPower(PositionType position, CampType camp) const {
  return camp == CampType::Own ? LaneAt(position).own_power : LaneAt(position).rival_power;
}

std::span<const MissionCharacterInfo> MissionData::GetMemberInfoList(PositionType position,
                                                                     CampType camp) const {
  if (position == PositionType::Leader) return {};
  // The members of a position lie side by side, beginning with its First. The span looks into the
  // slots themselves, so the next Initialize changes what it shows.
  return std::span(Camp(camp)).subspan(SlotOf(position, PositionOrderType::First), kPositionOrders.size());
}

std::string MissionData::Country() const {
  if (IsDisaster()) return DataManager::mission_select_info().GetSingleYakusai().name;
  return DataManager::mission_stage_table()
      .GetInfo(DataManager::story_to_read().miss_info.mission_stage_id)
      .name;
}

std::string MissionData::GetResultYakusaiText() const {
  if (!IsDisaster()) return "";
  constexpr int kRanks = 4;
  const auto fought = DataManager::yakusai_result_info().GetResult().end_yakusai;
  // A rank above 4 asks for text 0, so rank 7 does too.
  const int rank = fought.rank <= kRanks ? fought.rank : 0;
  return Format("{0}\n{1} Lv{2}", fought.name, LocalizedGroup("MISSION_DATA_RANK_TEXT_{0}", rank),
                fought.level);
}

}  // namespace velumen
