#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"
#include "game/battle/model/BattleTypes.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class BattleResultEffect;
class Camera;
class DungeonPartyCharaController;
class Image;
class Label;
class QxMiniKyara;

/// Replays the battle of a room, which the climb has decided already, in a few seconds that can be skipped.
class RovoraDisasterController : public Component {
 public:
  void Build() override;
  void Init(Climb& played, const Ref<DungeonPartyCharaController>& footer, std::string beast_name);

  /// From the entry to the banner. After a win the view is closed again; after a loss it stays, for the rest
  /// of the same battle. The party has its wounds by then.
  Task OpenWaitClose(bool isContinue);
  /// Takes away all but the lair, once the window of the defeat covers it.
  void HideDefeat();

 private:
  Task Enter(bool isContinue);
  Task PlayOpening();
  Task PlayTurns();
  Task LoopAttackMotions();
  Task Fall();
  Ref<QxMiniKyara> MakeDisaster(DisasterFormType form, const Ref<Object>& parent, float scale,
                                Vec2 position) const;
  void ShowDamage(int damage);
  void ShowMemberHit(int member);
  void ShowHp(int hp);
  void ShowHpText(int hp);
  void Close();
  void Skip() { is_skipped = true; }
  void At(float seconds, std::function<void()> deed);

  Link<Image> lair{this, "lair"}, hpBar{this, "hpGauge/fill"}, fallingPicture{this, "fallingPicture"};
  Link<Label> nameText{this, "nameText"}, hpText{this, "hpText"};
  Link<Label> supriseAttackText{this, "surpriseText"}, firstStrikeText{this, "firstStrikeText"};
  Link<Object> entryAnimator{this, "entry"}, hpGaugeAnimator{this, "hpPlate"}, skipButton{this, "skipButton"};
  Link<Object> supriseAttackAnimator{this, "surprise"}, firstStrikeAnimator{this, "firstStrike"};
  Link<Object> disasterParent{this, "disasterParent"}, blows{this, "blows"}, numbers{this, "numbers"};
  Links<Object> auras{this, "aura"};
  Link<Camera> yakusaiEndCamera{this, "yakusaiEndCamera"};
  Link<Object> yakusaiEndCamParent{this, "yakusaiEndCamParent"};
  Link<BattleResultEffect> battleResultEffect{this, "banner"};
  TemplateLink blow{this, "blow"};
  Operation skip{this, "Skip", &RovoraDisasterController::Skip};

  Climb* climb = nullptr;
  Ref<DungeonPartyCharaController> party;
  std::string beastName;
  BattleInfo info;
  BattleResult result;
  Ref<QxMiniKyara> disaster, endDisaster;
  int shownHp = 0;
  std::size_t damageEffectIndex = 0;
  bool is_skipped = false;
  Tween hpTweens;
  Scope replay;
};

}  // namespace velumen
