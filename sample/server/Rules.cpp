#include "sample/server/Rules.h"

namespace velumen::sample {

const Rules& AllRules() {
  static const Rules all = [] {
    Rules rules;
    AddAccountRules(rules);
    AddDebugRules(rules);
    AddHomeRules(rules);
    AddPartyRules(rules);
    AddTrainingRules(rules);
    AddTutorialRules(rules);
    return rules;
  }();
  return all;
}

}  // namespace velumen::sample
