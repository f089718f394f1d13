#pragma once

#include "game/home/testing/HomeFixture.h"

namespace velumen {

/// Home with its partner, ready to be entered.
class PartnerFixture : public HomeFixture {
 protected:
  PartnerFixture();

  /// The home answer's "training_data".
  Json& Chosen() { return answer["user"]["training_data"]; }
  /// The server answers with a bundle that holds nothing.
  void Withhold(const std::string& file);
  /// The voices that are heard, by name.
  static std::vector<std::string> Voices();
  static bool ShowsBubble();
  static bool ShowsModel();
  /// The name of the still picture; empty without one.
  static std::string Still();
};

}  // namespace velumen
