/*
 * Moves the run through its turns and parts, keeps the rows of the current part in turns, and
 * gathers the result of a part. The order matters at a change of part: GetPartResultInfo reads the
 * parameter history, which EnterNextPart clears before it starts at turn 1. EnterNextPart does not
 * refill turns, so RebuildTurnData has to follow, or lookups still find the old part's rows.
 */
#include "game/data/player/training/PartResultInfo.h"
#include "game/data/tables/Search.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/tables/IkuTurnTable.h"

namespace velumen::Ikusei {

namespace {

std::vector<CommandType> AsCommands(const std::vector<int>& numbers) {
  std::vector<CommandType> commands;
  for (const int number : numbers) commands.push_back(CommandType{number});
  return commands;
}

PartResultInfo::DataRecord RecordOf(const OrderedMap<ParamUpType, std::vector<int>>& gains) {
  // A source without gains gives an empty list.
  return {
      .commu = FindOr(gains, ParamUpType::Commu),
      .skill = FindOr(gains, ParamUpType::Skill),
      .tokusei = FindOr(gains, ParamUpType::Characteristic),
      .story = FindOr(gains, ParamUpType::Episode),
      .special = FindOr(gains, ParamUpType::Special),
  };
}

}  // namespace

void IkuseiDataManager::SetTurnNo(int no) {
  // Stored first, because the serial below is asked for without an argument and can only go by the
  // position already set. Each call appends an entry, so setting the same turn twice also counts
  // it twice in turn_count.
  storage.currentTurnNo = no;
  storage.elapsedTurnSerialNoList.push_back(GetCurrentTurnSerialNumber());
}

void IkuseiDataManager::EnterNextPart(IkuPartId id) {
  ClearParamHistoryDicValue();
  storage.currentPartID = id;
  // The part number has to rise before SetTurnNo records the first serial of the new part.
  ++storage.currentPartNo;
  SetTurnNo(1);
}

void IkuseiDataManager::RebuildTurnData() {
  IkuseiUtil::Trace("CurrentPartID : {0}", CurrentPartID());
  turns.clear();
  for (const IkuTurnTable::Info& row : DataManager::iku_turn_table().GetList(CurrentPartID())) {
    // Of two rows with the same turn_No, the later one stays.
    turns[row.turn_No] = {row.id, row.turn_No, row.turn_bg, AsCommands(row.command),
                          AsCommands(row.sub_command)};
  }
}

const Turn& IkuseiDataManager::TurnAt(int no) const {
  // A number without a row gives an empty turn. A reference into turns lasts only until
  // RebuildTurnData clears the map.
  return turns.contains(no) ? turns.at(no) : EmptyRow<Turn>();
}

std::vector<std::string> IkuseiDataManager::GetCurrentPartBGNameList() const {
  OrderedSet<std::string> names;
  for (const auto& [no, turn] : turns) {
    if (!turn.bgName.empty()) names.insert(turn.bgName);
  }
  return {names.begin(), names.end()};
}

std::string IkuseiDataManager::GetCurrentPartFirstBGName() const {
  // Reads the table and not turns, so it does not depend on RebuildTurnData having run for this
  // part.
  return FirstWhere(DataManager::iku_turn_table().GetList(CurrentPartID()),
                    Is(&IkuTurnTable::Info::turn_No, 1))
      .turn_bg;
}

std::string IkuseiDataManager::GetLastBGName() const {
  // A turn without a name goes on with the last one before it: if only turn 1 has a name, turn 3
  // gives that name.
  for (int no = CurrentTurnNo(); no >= 1; --no) {
    if (!TurnAt(no).bgName.empty()) return TurnAt(no).bgName;
  }
  return {};
}

SpecialCommandInfo IkuseiDataManager::GetSpecialCommandInfo() const { return {}; }

PartResultInfo IkuseiDataManager::GetPartResultInfo() const {
  const auto in_this_part = [part = CurrentPartNo()](int serial) {
    return serial >= TurnSerial(part, 1) && serial <= TurnSerial(part, kSerialsPerPart);
  };
  PartResultInfo result{
      .resinId = GetResinId(),
      .partId = CurrentPartID(),
      .commu = GetCurrentParam().ToList(),
      .stamina = Stamina(),
      .condition = Condition(),
      .partner_love = {storage.partnerCharacterLoveValues.begin(), storage.partnerCharacterLoveValues.end()},
      .tokusei = storage.possessCharacteristicList,
      .normal_score = GetEachScore().first,
      .tokusei_score = GetEachScore().second,
      .dropN = GetAPISendDropNum(DropItemType::Normal),
      .dropR = GetAPISendDropNum(DropItemType::Rare),
      .turn_count = static_cast<int>(std::ranges::count_if(storage.elapsedTurnSerialNoList, in_this_part)),
      .selection_info = storage.selectionDic,
      .action = storage.actionNumDic,
      .specialCommandInfo = GetSpecialCommandInfo(),
  };
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    // Both lists follow ParamTypeList, so an index stands for the same parameter in each.
    result.commu_level.push_back(GetCommuLevel(type));
    result.data_record.push_back(RecordOf(FindOr(storage.paramHistoryDic, type)));
  }
  for (const auto& [partner, condition] : storage.partnerCharacterConditionDic)
    result.support_conditions.push_back(condition);
  for (const auto& [episode, count] : storage.occurrenceEpiIdDic) result.read_epi.push_back(episode);
  return result;
}

void IkuseiDataManager::DebugLog(std::string_view methodName) const {
  IkuseiUtil::Trace("★{0} turn : {1} part : {2}", methodName, CurrentTurnNo(), CurrentPartNo());
}

}  // namespace velumen::Ikusei
