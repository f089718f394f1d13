#pragma once

#include <vector>

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class RandomSource;
class ToggleGroup;

/// Asks by what the party is to be filled.
class RovoraEventPartyAuto : public QxWindow {
 public:
  enum class Type { None, power, hp, characteristic };
  struct Choice {
    Type selectType = Type::power;
    bool isTokkou = false;  ///< the best event bonus leads
  };

  /// Opens it at that choice.
  void Init(Choice choice, Callback<Choice> changeAction);

 private:
  void Apply();

  Link<ToggleGroup> criteria{this, "criteria"}, bonusChoice{this, "bonusChoice"};
  Operation apply{this, "Apply", &RovoraEventPartyAuto::Apply};
  Callback<Choice> chosen;
};

/// The best that the player has, each of another character; `dice` part those that are alike. A place for
/// which nobody is left keeps its member.
std::vector<int> AutoParty(std::vector<int> party, RovoraEventPartyAuto::Choice choice, RandomSource& dice);

}  // namespace velumen
