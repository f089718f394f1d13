/*
 * Fills the hunt's settings and stage rows from CSV and picks the line for a result. The tables
 * are registered here.
 */
#include "game/aprilfool/ghosts/Af2022Data.h"

#include <algorithm>

namespace velumen {
namespace {

const RegisterTable<AF2022Global> registered_global;
const RegisterTable<AF2022StageTable> registered_stages;
const RegisterTable<AF2022ResultMessage> registered_messages;

constexpr int kLostMessage = 4;

}  // namespace

void AF2022Global::Read(const CSV& csv) {
  if (csv.empty()) throw TableError("it has no row");
  attackSpeedUpTime = static_cast<float>(csv[0][1].As<int>());
  // The second row may be missing; the duration then keeps its 0.
  if (csv.size() > 1) boost_duration = static_cast<float>(csv[1][1].As<int>());
}

void AF2022StageTable::Read(const CSV& csv) {
  // Keyed by the first column; a stage that comes twice is refused.
  stageInfoDic.Read(csv, KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{.enemyType1Amount = row[1],
                .enemyType2Amount = row[2],
                .itemDropProb = row[3],
                .bossHp = row[4],
                .bossItemProb = row[5]};
  });
}

std::string AF2022ResultMessage::GetMessage(CharaId id, AfStage stage, bool isGameClear) const {
  // A lost run takes message 4 whatever the stage, a won one the number of its stage.
  std::string message = AfResultMessages::GetMessage(id, isGameClear ? ToInt(stage) : kLostMessage);
  std::ranges::replace(message, '#', '\n');
  return message;
}

}  // namespace velumen
