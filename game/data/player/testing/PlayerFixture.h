#pragma once

#include "engine/values/Json.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {

/// The sample world's tables and answers without a server, for a player who is past the forced tutorial. The
/// clock stands at the moment for which the answers were written.
class PlayerFixture : public TablesFixture {
 protected:
  PlayerFixture();

  /// "home", "home-new": to change before it is applied.
  static Json Sample(std::string_view name);
  static Json Parse(std::string_view text) { return Json::Parse(text); }

  /// Files of the player's data folder, "/medal.sh". One that is not there reads as "(none)".
  static std::string FileText(std::string_view name);
  static void SetFile(std::string_view name, std::string bytes);
};

}  // namespace velumen
