/*
 * Chooses the episodes for a frame of a turn, records what happens while one plays, and handles
 * the branches and rewards of its script. GetCurrentFrameEpisode starts the choice: due main
 * episodes all play, and a sub-episode is drawn by dice when there are none. The chosen ids wait
 * in storage.electionEpisode. SetCurrentEpisodeId has to come before any answer is added, because
 * answers are filed under the current id, and ClearCurrentEpisodeData later takes the episode off
 * the waiting list.
 */
#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/story/StoryCommands.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiTrace.h"

namespace velumen::Ikusei {

namespace {

using Row = IkuEpiTable::Info;

// Script parameters are text, and an empty or unreadable one counts as 0.
int NumberIn(std::string_view text) { return TryParseInt(text).value_or(0); }

// A code outside Normal to Injury becomes Normal, with a message for debug builds or the editor;
// the test's code 9 ends as 1.
ConditionType ConditionOfCode(int code) {
  if (code >= ToInt(ConditionType::Normal) && code <= ToInt(ConditionType::Injury))
    return ConditionType{code};
  IkuseiUtil::DisplayLogIfDebugOrEditor(
      Format(
          "エラー IkuGetコマンド\n体調の指定パラメータが不正です。\n強制的に1に変更します。\n不正パラメータ "
          ": {0}",
          code),
      5);
  return ConditionType::Normal;
}

}  // namespace

// ---- Which ones play ----

std::vector<IkuEpiId> IkuseiDataManager::GetCurrentFrameEpisode(IkuEpiFrame frame) {
  // A forced episode skips the turn, key and limit checks and is not counted as played.
  if (debug.EpisodeId != 0) return storage.electionEpisode = {IkuEpiId{debug.EpisodeId}};
  if (debug.SkipEpisode) return {};
  storage.electionEpisode = ChooseEpisodes(frame);
  for (const IkuEpiId id : storage.electionEpisode) {
    // The count goes up when an episode is chosen, not when it ends, so a later choice in the same
    // turn already sees it against the limit.
    ++storage.occurrenceEpiIdDic[id];
    IkuseiUtil::Trace("hit epi : {0}", id);
  }
  return storage.electionEpisode;
}

// Main episodes of the scenario come before those of the spot, and the spot's are added just when
// character and spot match. One main episode is enough to rule out the sub-episode draw.
std::vector<IkuEpiId> IkuseiDataManager::ChooseEpisodes(IkuEpiFrame frame) {
  const int serial = GetCurrentTurnSerialNumber();
  std::vector<IkuEpiId> ids;
  for (const Row& row : SearchEpisode(scenarioMainEpi, true, serial, frame)) ids.push_back(row.id);
  if (isMatchCharacterAndSpotCountry) {
    for (const Row& row : SearchEpisode(resinMainEpi, true, serial, frame)) ids.push_back(row.id);
  }
  const bool in_garden =
      DataManager::resin_table().GetInfo(GetResinId()).type == ResinType::magical_house_garden;
  // The garden holds back sub-episodes up to and including this turn: in the test, turn 10 draws
  // none and turn 11 can. Main episodes are not held back.
  if (!ids.empty() || (in_garden && serial <= constants.Turn_ControlSubEpisode)) return ids;
  if (const std::optional<IkuEpiId> drawn = LotterySubEpi(serial, frame)) ids.push_back(*drawn);
  return ids;
}

// A row must pass every condition; a key left at its zero or none value asks for nothing. Both
// turn bounds are inclusive. The play limit binds sub-episodes alone, so a main episode with a
// limit of 1 can be chosen again while its turns last.
IkuseiDataManager::Episodes IkuseiDataManager::SearchEpisode(const Episodes& pool, bool isMainEpi, int serial,
                                                             IkuEpiFrame frame) const {
  return Where(pool, [&](const Row& row) {
    // Null means never played, and such a row passes whatever its limit. Even a limit of 0 lets a
    // sub-episode play once.
    const int* times = FindOrNull(storage.occurrenceEpiIdDic, row.id);
    return row.open_turn <= serial && serial <= row.close_turn &&
           (row.frame == IkuEpiFrame::all || row.frame == frame) &&
           (row.key_partID == IkuPartId{} || row.key_partID == CurrentPartID()) &&
           (row.key_resin == ResinId::none || row.key_resin == GetResinId()) &&
           (row.key_groupID == IkuKeyGroupId::none || CheckKey(row.key_groupID)) &&
           (isMainEpi || !times || *times < row.limit_num);
  });
}

IkuseiDataManager::Episodes IkuseiDataManager::GetSubEpi(int serial, IkuEpiFrame frame,
                                                         SubEpiType type) const {
  return SearchEpisode(type == SubEpiType::Chara ? scenarioSubEpi : resinSubEpi, false, serial, frame);
}

// Rolls for a character and a spot sub-episode, settles a double win by a coin toss, then draws
// one row of the winning pool by weight. With chances of 30 and 60, draws of 29, 59 and 1 win both
// and pick the spot.
std::optional<IkuEpiId> IkuseiDataManager::LotterySubEpi(int serial, IkuEpiFrame frame) {
  int chara_chance = CharaSubEpiProb(), spot_chance = SpotSubEpiProb();
  // Skills and items change the two chances in place, so they must come before the rolls.
  ChangeEpisodeProbBySkill(chara_chance, spot_chance);
  ChangeSubEpiProbByItem(chara_chance, spot_chance);
  // Both rolls are made before either result is looked at, so the second takes its draw even when
  // the first has won.
  const bool chara_won = dice.Judge(chara_chance);
  const bool spot_won = dice.Judge(spot_chance);
  if (!chara_won && !spot_won) return std::nullopt;
  const bool of_spot = chara_won && spot_won ? dice.RollDice(2) == 1 : spot_won;

  // If that pool has none to play, the other is not tried.
  const Episodes rows = GetSubEpi(serial, frame, of_spot ? SubEpiType::Spot : SubEpiType::Chara);
  std::vector<int> weights;
  for (const Row& row : rows) {
    weights.push_back(row.lottery_rate);
    // value1 names the episode and value2 is added to its weight. A row with a rate of 0 can thus
    // become drawable through a skill. The lambda returns true just when the effect applied to
    // this row.
    ForEachSkillEffect(IkuEffectType::EpisodeWeight, [&](const SkillInfo&, const SkillEffect& effect) {
      if (effect.value1 != ToInt(row.id)) return false;
      weights.back() += effect.value2;
      return true;
    });
  }
  // The draw gives an index into weights, which runs parallel to rows. An empty pool or one with
  // no weight gives nothing.
  const std::optional<int> drawn = dice.Lottery(weights);
  return drawn ? std::optional(rows[*drawn].id) : std::nullopt;
}

bool IkuseiDataManager::IsSubEpi(IkuEpiId id) const {
  return AnyWhere(resinSubEpi, Is(&Row::id, id)) || AnyWhere(scenarioSubEpi, Is(&Row::id, id));
}

IkuseiDataManager::EpisodeTitle IkuseiDataManager::GetEpisodeInfo(IkuEpiId id) const {
  using enum EpisodeType;
  const Row& row = DataManager::iku_epi_table().GetInfo(id);
  const char* label = row.type == CharaMain || row.type == SpotMain ? "IKUSEI_DATA_EPISODE_MAIN"
                      : row.type == CharaSub || row.type == SpotSub ? "IKUSEI_DATA_EPISODE_SUB"
                                                                    : "IKUSEI_DATA_EPISODE_OTHER";
  // Just these three types carry the main character's name; for the others it stays empty.
  const bool is_theirs = row.type == CharaMain || row.type == CharaSub || row.type == Card;
  return {row.type, Localized(label), is_theirs ? MainCharacterName() : "", row.title};
}

bool IkuseiDataManager::IsShowEpisodeTitleCutIn(IkuEpiId id) const {
  return id != GetIkuKegadeyasumiEpisodeId() && id != GetIkuRercoveryEpisodeId();
}

// ---- The one that plays ----

void IkuseiDataManager::SetCurrentEpisodeId(IkuEpiId id) {
  storage.currentEpisodeId = id;
  currentEpisodeType = DataManager::iku_epi_table().GetInfo(id).type;
  // Looked up once as the episode is set, so later readers see how it stood at that moment.
  hasReadCurrentEpi = DataManager::user_training_data().HasReadEpi(id);
}

int IkuseiDataManager::GetCurrentEpisodeLastCommandId() const {
  const std::vector<int>& ids = storage.currentEpisodeCommandIdList;
  return ids.empty() ? ToInt(StoryCommandId::none) : ids.back();
}

void IkuseiDataManager::AddCurrentEpisodeSelectionTextList(std::string text) {
  storage.currentEpisodeSelectedTextList.push_back(std::move(text));
}

void IkuseiDataManager::AddCurrentEpisodeIkuGetNoticeList(NoticeInfo notice) {
  storage.currentEpisodeIkuGetNoticeList.push_back(std::move(notice));
}

// get_cold is a chance for the dice: at 25 a draw of 24 brings the cold and 25 does not. Without
// one the notice is empty.
NoticeInfo IkuseiDataManager::LotteryEpisodeGetCold(IkuEpiId id) {
  return dice.Judge(DataManager::iku_epi_table().GetInfo(id).get_cold) ? ChangeCondition(ConditionType::Cold)
                                                                       : NoticeInfo();
}

// The records of the current episode are cleared whatever id is passed; the id matters just for
// the waiting list.
void IkuseiDataManager::ClearCurrentEpisodeData(IkuEpiId id) {
  storage.currentEpisodeId = {};
  storage.currentEpisodeSelectList.clear();
  storage.currentEpisodeCommandIdList.clear();
  storage.currentEpisodeSelectedTextList.clear();
  storage.currentEpisodeIkuGetNoticeList.clear();
  std::vector<IkuEpiId>& waiting = storage.electionEpisode;
  // Removes one entry at most, and an id that is not waiting changes nothing.
  if (const auto first = std::ranges::find(waiting, id); first != waiting.end()) waiting.erase(first);
}

void IkuseiDataManager::ClearCurrentEpisodeState() {
  currentEpisodeType = {};
  hasReadCurrentEpi = false;
}

// ---- What its script asks ----

void IkuseiDataManager::AddEpisodeSelection(int selectionId, int selectionNo) {
  IkuseiUtil::Trace("add episode selection id : {0} no {1} epiId : {2}", selectionId, selectionNo,
                    CurrentEpisodeId());
  // Each answer is kept twice. The list for the current episode is emptied when it ends, while
  // selectionDic still holds the answer for later conditions.
  storage.selectionDic[ToInt(CurrentEpisodeId())].emplace_back(selectionId, selectionNo);
  storage.currentEpisodeSelectList.emplace_back(selectionId, selectionNo);
}

// Follows the latest answer above 0 to the question named in paramName; answer n takes branch n -
// 1. After the answers 1, 2 and 0 to question 1, the 2 counts and branch 1 is taken. With no such
// answer the result is empty.
std::optional<StoryCommandId> IkuseiDataManager::GetEpisodeNextFunctionIdCondition(
    const CommandInfo& next, const ConditionCommandType::Param& command) const {
  const std::optional<int> question = TryParseInt(command.paramName);
  // An unreadable question is an empty optional, which equals no stored question id, so nothing
  // matches.
  const auto answers_it = [&](const Selection& made) { return made.first == question && made.second > 0; };
  const int answer = LastWhere(storage.currentEpisodeSelectList, answers_it).second;
  return answer > 0 ? std::optional(next.GetNextCommandId(answer - 1)) : std::nullopt;
}

// In both of these overloads branch 1 is for a condition that holds and branch 0 for one that does
// not.
StoryCommandId IkuseiDataManager::GetEpisodeNextFunctionIdIkuCondition(
    const CommandInfo& next, const IkuConditionCommandType::EpiRead& command) const {
  return next.GetNextCommandId(IsMatch(IkuKeyParamType::epi_read, command.epiId, 0, 0) ? 1 : 0);
}

StoryCommandId IkuseiDataManager::GetEpisodeNextFunctionIdIkuCondition(
    const CommandInfo& next, const IkuConditionCommandType::Status& command) const {
  // Unreadable numbers become 0, so bounds of "x" and "99" mean 0 to 99.
  const bool holds = IsMatch(IkuKeyParamType{NumberIn(command.paramType)}, NumberIn(command.paramCode),
                             NumberIn(command.minVal), NumberIn(command.maxVal));
  return next.GetNextCommandId(holds ? 1 : 0);
}

NoticeInfo IkuseiDataManager::AddEpisodeIkuGet(const IkuGetCommandType::Status& command) {
  IkuseiUtil::Trace("paramType : {0} paramCode : {1} paramValue : {2}", command.paramType, command.paramCode,
                    command.value);
  const int code = NumberIn(command.paramCode), value = NumberIn(command.value);
  if (command.paramType == IkuGetCommandType::Parameter) {
    // Read before the change, so that the notice shows the real values on both sides, such as 100
    // and 108, and not the amount the script asked for.
    const int before = GetCurrentParam(ParamType{code});
    AddCurrentParam(code, value, ParamUpType::Episode, true);
    return NoticeInfo::Of(NoticeType::ParamAtEpisode, code, before, GetCurrentParam(ParamType{code}));
  }
  if (command.paramType == IkuGetCommandType::Condition) {
    // The code is checked before asking whether the condition may change, so a bad one is reported
    // even when the change is refused.
    const ConditionType condition = ConditionOfCode(code);
    return CanChangeIkuGetCondition() ? ChangeCondition(condition) : NoticeInfo();
  }
  if (command.paramType == IkuGetCommandType::Stamina) return ChangeStamina(value);
  if (command.paramType == IkuGetCommandType::Characteristic)
    return AddCharacteristic(CharacteristicId{code});
  // Kinds not handled above, such as Feeling, change nothing and give an empty notice.
  return {};
}

}  // namespace velumen::Ikusei
