/*
 * Builds the album from two parts of the user's data, best results and counts with dates, and
 * keeps them in two maps by character. A finished run goes through the same AddInfo as the initial
 * reading, which replaces the results and raises the count.
 */
#include "game/data/player/cards/MiniZukanData.h"

#include "engine/device/DeviceTime.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/Strings.h"
#include "game/core/words/Dates.h"
#include "game/data/AnswerReaders.h"

namespace velumen {
namespace {

MiniZukanData::BestInfo ReadBest(const Json& data) {
  MiniZukanData::BestInfo best{.param = data.Get<std::vector<int>>("params"),
                               .score = data.Get<int>("score"),
                               .characteristics = data.Get<std::vector<CharacteristicId>>("characteristics"),
                               .date = Util::ConvertQxDateTimeShort(data.Get<DateTime>("updated_time"))};
  const Json::ItemList& positions = DataManager::OptionalItems(data, "acquired_positions");
  // Places beyond the third are ignored; missing ones and nulls stay false.
  for (std::size_t i = 0; i < std::min(positions.size(), best.acquired_positions.size()); ++i) {
    best.acquired_positions[i] = !positions[i].IsNull() && positions[i].As<bool>();
  }
  return best;
}

}  // namespace

MiniZukanData::MiniZukanData(const Json& user) {
  const Json& highscores = user["mission_characters_highscores"];
  const Json& album = user["mission_characters_album"];
  if (highscores.Size() == 0) return;
  for (const auto& [id, results] : highscores.Members()) AddInfo(MissionCharaId(ParseInt(id)), results);
  // This has to follow the results: AddInfo has counted each id once and dated a new one by the
  // device's clock, and the album's own values replace both.
  for (const auto& [id, entry] : album.Members()) {
    kakusei_count_dict[MissionCharaId(ParseInt(id))] = {entry.Get<int>("kakusei_count"),
                                                        entry.Get<DateTime>("created_time")};
  }
}

void MiniZukanData::AddInfo(MissionCharaId id, const Json& data) {
  Info info{id};
  for (const Json& result : data.Items()) info.best3_mini.push_back(ReadBest(result));
  dict[id] = std::move(info);
  // Asked before the count is touched, because indexing the map creates the entry and HasKyara
  // would then be true.
  if (!HasKyara(id)) kakusei_count_dict[id].first_created_time = DeviceTime();
  ++kakusei_count_dict[id].count;
}

MiniZukanData::Info MiniZukanData::Getinfo(MissionCharaId id) const { return FindOr(dict, id); }

DateTime MiniZukanData::GetTime(MissionCharaId id) const {
  return FindOr(kakusei_count_dict, id).first_created_time;
}

int MiniZukanData::GetKakuseiCount(MissionCharaId id) const { return FindOr(kakusei_count_dict, id).count; }

}  // namespace velumen
