#pragma once

#include <string>
#include <string_view>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;

/// What can be fought in the mission area: the disaster (yakusai), of which there is one at a time.
class MissionSelectInfo {
 public:
  struct YakusaiInfo {
    int id = 0;
    std::string token;
    std::string name;
    int actual_hp = 0;
    int max_hp = 0;
    DateTime end_time;

    bool Exist() const { return id > 0; }
    /// It has been hurt already.
    bool is_figthing() const { return actual_hp < max_hp; }
  };

  MissionSelectInfo() = default;
  explicit MissionSelectInfo(const Json& home_answer) { AddEventYakusai(home_answer, "disaster"); }

  /// Takes the disaster under that key and gives its token. Without one nothing changes and the token is
  /// empty.
  std::string AddEventYakusai(const Json& data, std::string_view key);
  void StopYakusai() { yakusai = {}; }
  const YakusaiInfo& GetSingleYakusai() const { return yakusai; }

 private:
  YakusaiInfo yakusai;
};

namespace DataManager {
inline MissionSelectInfo& mission_select_info() { return Record<MissionSelectInfo>(); }
}  // namespace DataManager

}  // namespace velumen
