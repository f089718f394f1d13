#pragma once

#include "engine/templates/Link.h"
#include "game/data/CharaId.h"

namespace velumen {

class BattleOutcome;
class QxMiniKyara;
struct SuperiorBattleData;

/// After the last battle the three run in, and cheer or hang their heads.
class RovoraSuperiorDisasterBattleEnd : public Component {
 public:
  void Setup(const SuperiorBattleData& data);
  /// After a skip all comes 3 s sooner.
  void PlayAnimation(bool isSkip);

 private:
  void RunIn();
  void PlayOutcome();

  Links<Object> miniCharaParentList{this, "slot"};
  Link<BattleOutcome> outcome{this, "outcome"};
  std::vector<Ref<QxMiniKyara>> minis;
  CharaId speaker{};
  bool isWin = false;
};

}  // namespace velumen
