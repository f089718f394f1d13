#include "game/data/player/MissionSelectInfo.h"

#include "engine/values/Json.h"

namespace velumen {

std::string MissionSelectInfo::AddEventYakusai(const Json& data, std::string_view key) {
  const Json* disaster = data.Find(key);
  if (!disaster) return {};
  yakusai = {.id = disaster->Get<int>("id"),
             .token = "dummy_gummy",  // the server has one disaster for a player, and needs no name for it
             .name = disaster->Get<std::string>("name"),
             .actual_hp = disaster->Get<int>("actual_hp"),
             .max_hp = disaster->Get<int>("max_hp"),
             .end_time = disaster->Get<DateTime>("limit_time")};
  return yakusai.token;
}

}  // namespace velumen
