#pragma once

#include <optional>
#include <string>

#include "engine/base/Vec2.h"
#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;

/// Terms of service that the player has yet to accept.
struct ServiceTerm {
  int id = -1;
  std::string html_name;
};

/// How the title scene looks today, and what it has to ask. An empty name stands for the usual picture.
struct TitleInfo {
  TitleInfo() = default;
  /// Also stores the name of the terms' page, for the menu.
  explicit TitleInfo(const Json& answer);

  void ResetServiceTerm() { service_term.reset(); }

  std::string title_image_name;
  std::string logo_name;
  Vec2 logo_coord;
  std::string tap_name;
  Vec2 tap_coord;
  std::string color_coord;
  int af_status = 0;  ///< of this year's April-fool game
  DateTime af_game_end_time = DateTime::Max();
  std::optional<ServiceTerm> service_term;
};

namespace DataManager {
inline TitleInfo& title_info() { return Record<TitleInfo>(); }
}  // namespace DataManager

}  // namespace velumen
