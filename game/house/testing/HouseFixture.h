#pragma once

#include <string>
#include <vector>

#include "game/home/testing/HomeFixture.h"

namespace velumen {

class MagicalHouseGameScreen;

/// The sample account, with the ways into the wizards' house. Nobody greets unless a test asks for it.
class HouseFixture : public HomeFixture {
 protected:
  /// From the start, to the house's top.
  void EnterHouse(float greeting_percent = 0);
  /// To the scene of the rooms, last left at that floor, with the voice player explained.
  void EnterMap(int floor, bool by_the_house = true);
  static Ref<MagicalHouseGameScreen> House();
  /// Before entering: how far the house's guide has come on the server.
  void SetHouseGuide(int status);
  /// Plays until a finger reaches it, and taps.
  void TapSoon(const std::string& name);
  /// Taps a guide's lines away until that holds.
  [[nodiscard]] bool ReadOnUntil(const std::function<bool()>& condition);
  /// The voice that is heard; empty if none is.
  static std::string Voice();
  /// Of the last request to this path.
  std::string LastBody(const std::string& path) const;
};

}  // namespace velumen
