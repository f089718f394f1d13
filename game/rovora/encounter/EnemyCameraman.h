#pragma once

#include <map>

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/battle/model/BattleTypes.h"
#include "game/battle/model/DisasterCutInData.h"

namespace velumen {

class BattleEnemyCutIn;
class Cameraman;
class QxMiniKyara;

/// Films the Disaster of a continuous battle, for `EnemyConfirmWindow` and `BattleEnemyCutIn`. Its object is
/// the picture. Figures and particles must be loaded; one that is not is left out.
class EnemyCameraman : public Component {
 public:
  /// It fills that frame, and sees so far up and down from its middle.
  void SetCameraTexture(const Ref<Object>& frame, float orthographicSize);
  /// Hides the figures and itself. `after` may be empty.
  void InstantiateDisaster(const std::string& current, const std::string& after);
  void SetDisasterTransform(Vec2 position, float scale);
  /// Black makes them silhouettes.
  void SetTint(Color tint);

  void PlayBattleConfirmDisasterCutIn();
  /// Once the cut-in is skipped, no further step of these two is taken.
  void SetUpStartDisasterCutIn(const DisasterCutInData& data);
  void PlayStartDisasterCutIn(const Ref<BattleEnemyCutIn>& enemyCutIn);
  void SetUpPlayCloseDisasterCutIn(const DisasterCutInData& data);
  void PlayCloseDisasterCutIn(DisasterFormType beforeForm, DisasterFormType afterForm,
                              const Ref<BattleEnemyCutIn>& enemyCutIn);

 private:
  void At(float seconds, std::function<void()> deed);
  void PlayKeys(const std::string& places, const std::string& sizes, float origin);
  /// That one alone. Gives it, or none.
  Ref<QxMiniKyara> ShowModel(const std::string& file);

  Link<Cameraman> cam{this, "cam"};
  Link<Object> models{this, "models"}, innerParent{this, "inner"};

  std::string _currentDisasterFileName, _afterDisasterFileName;
  std::map<std::string, Ref<QxMiniKyara>> _disasterDic;
  std::vector<Ref<Object>> _innerCutInParticle;
  DisasterCutInData _cutInData;
  float _orthographicSize = 5;
  Ref<BattleEnemyCutIn> cutIn;
};

}  // namespace velumen
