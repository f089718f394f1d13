#pragma once

#include <optional>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/resources/characters/QxMiniKyara.h"

namespace velumen {

class CanvasGroup;
class DigitRow;
class Image;
class Label;

/// Pops up where a small attack lands.
class MissionMemberAttackPowerNum : public Component {
 public:
  void Initialize(int power);
  void PlayAnimation();

 private:
  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<DigitRow> digits{this, "digits"};
};

/// What a member says (serif) when it is tapped.
class MissionMiniCharaSerif : public Component {
 public:
  void Animate(CharaId speaker);

 private:
  Link<CanvasGroup> serifBox{this, "serifBox"};
  Link<Label> serifText{this, "serifText"};
  Tween sequence;
};

/// One of the own camp's ten, with the magic that it casts and that is cast at it. Without a figure, as in an
/// empty slot, only the magic is seen.
class MissionMiniChara : public Component {
 public:
  /// Its own attack has landed (`Own`), or the rival's has been met (`Rival`).
  Event<CampType> OnBlow;
  Event<> OnRivalShoots;

  void Initialize(const MissionCharacterInfo& charaInfo);
  /// `toThird`: how far right of it the third of its position stands.
  void InitAttackParticle(const MissionCharacterInfo& rivalInfo, float toThird);

  /// The figure alone.
  void SetShown(bool shown) { body->SetActive(shown); }
  void SetRandomIdle();
  void Play(MiniKyaraAnimation animation);

  /// From the left to this place.
  void MoveInBaseCamp(Vec2 place);
  void MoveOutBaseCamp();
  void MoveInBattlefield(Vec2 firstPos, Vec2 movePos);
  void ActionBattle(BattleActionType action);
  void ShowOutcome(bool won);

  void PlaySkillBuffParticle(BattlePhaseType phase);
  void PlaySkillBeforehandParticle();
  void StopContinuationParticle();
  void SkipToResult();

 private:
  /// An effect that flies.
  struct Shot {
    Ref<Object> effect;
    Vec2 start;
    bool stays = false;
    Tween flight;

    void Reset();
    void Fly(Vec2 to, float seconds);
  };

  bool IsLeader() const { return ownInfo.position == PositionType::Leader; }
  void RunFor(float seconds);
  void ComeBack();
  void StandOn(PositionType position);
  Vec2 DrawImpact() const;
  void Cast(Vec2 target, float launch, float flight);
  void RivalShoots();
  void Smoke(Vec2 at, std::string_view sound);
  void Attack();
  void Offset();
  void Defence();
  void OffsetAtDisaster();
  void DefenceAtDisaster();
  void OnClickSerifButton();

  Link<Object> body{this, "body"}, figureParent{this, "figureParent"}, particleParent{this, "particleParent"};
  Links<Object> stands{this, "stand"};  // by position; the leader's is the camp's
  Link<Object> smokeParticle{this, "smokeParticle"}, landedParticle{this, "landedParticle"};
  Link<Object> buffParticle{this, "buffParticle"}, buffContinuationParticle{this, "buffContinuationParticle"};
  Link<Image> buffMark{this, "buffMark"};
  PictureList buffMarks{this, "buffMarks"};  // by `BuffType`, from 1
  Link<MissionMemberAttackPowerNum> attackPowerNum{this, "attackPowerNum"};
  Link<Object> serifCanvas{this, "serifCanvas"}, serifs{this, "serifs"};
  Operation click_serif{this, "Speak", &MissionMiniChara::OnClickSerifButton};

  MissionCharacterInfo ownInfo;
  Ref<QxMiniKyara> miniChara;
  AttackParticleInfo attack;
  Shot own, rival;
  Ref<Object> attackChargeParticle, disasterAttackParticle, skillBeforehandParticle;
  float toThirdwidth = 0;
  Tween moving;
};

}  // namespace velumen
