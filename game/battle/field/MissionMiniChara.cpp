/*
 * Plays one small figure: its runs on and off the stage, its part in the exchange of magic, its
 * buffs and its speech bubbles. Initialize stores the character and must come before
 * InitAttackParticle, which builds the effects from it and from the one opposite. ActionBattle
 * then picks the scene for an attack, a clash or a hit, and each scene is a set of cues timed so
 * that shot, smoke and sound meet. Own and rival magic are both a Shot, which is reset before each
 * use, so the same effect objects serve the whole battle. The figure may be absent, and then the
 * timed events still fire although nothing is cast.
 */
#include "game/battle/field/MissionMiniChara.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/Cameraman.h"
#include "game/battle/rig/Digits.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"

namespace velumen {
namespace {

const Registered<MissionMiniChara, MissionMiniCharaSerif, MissionMemberAttackPowerNum> registered;

// Magic in flight covers 800 in 20 frames, that is 40 a frame. The clash works out its times from
// this pair.
constexpr float attackParticleMoveWidth = 800, attackParticleMoveDuration = 20_f;
/// Magic that stays where it is cast begins so late, and lasts so long.
constexpr float kStayingLaunch = 20_f, kStayingTime = 2;
// Where the rival's magic hits, in the mini's own coordinates. Its y is also the height of every
// impact.
constexpr Vec2 kOwnChest{20, 85};

}  // namespace

void MissionMemberAttackPowerNum::Initialize(int power) { digits->SetNumber(power); }

void MissionMemberAttackPowerNum::PlayAnimation() {
  const Ref<Object> number = &canvasGroup->Node();
  // The number is shrunk to nothing before it is made visible, so it doesn't flash up at full
  // size. It is gone again after 5 + 5 + 4 = 14 frames.
  number->place.SetScale(0);
  canvasGroup->SetAlpha(1);
  Sequence(this)
      .Append(ScaleTo(number, {1, 1}, 5_f).With(Ease::OutBack))
      .Wait(5_f)
      .Append(ScaleTo(number, {1.15f, 1.15f}, 4_f))
      .Join(FadeTo(canvasGroup, 0, 4_f));
}

void MissionMiniCharaSerif::Animate(CharaId speaker) {
  // A bubble that is still playing is finished first, so its closing fade can't hide the new
  // words.
  sequence.Complete();
  serifText->SetText(
      DataManager::character_voice_table().GetInfo(speaker, VoiceType::mission_training, false).text);
  serifBox->Node().place.SetScale(0);
  serifBox->SetAlpha(1);
  sequence = Sequence(this)
                 .Append(ScaleTo(&serifBox->Node(), {1, 1}, 7_f))
                 .Wait(0.6f)
                 .Append(FadeTo(serifBox, 0, 5_f));
}

// ---- Set-up ----

void MissionMiniChara::Initialize(const MissionCharacterInfo& charaInfo) {
  constexpr float MiniCharaWorldScale = 0.092f;
  ownInfo = charaInfo;
  // The rest of the class tests miniChara before using it, so keep that up in new code.
  miniChara = InstantiateMiniKyaraDirect(ownInfo.miniCharaMissionCharaId, figureParent,
                                         Cameraman::kUnit * MiniCharaWorldScale, {}, true);
  // Everyone starts on the leader's stand, which serves for the whole camp. The stand of the own
  // position comes with the field.
  StandOn(PositionType::Leader);
  // The first stands so near the edge that its words would leave the screen.
  serifs->place.SetLocalX(ownInfo.order == PositionOrderType::First ? 90 : 10);
}

void MissionMiniChara::InitAttackParticle(const MissionCharacterInfo& rivalInfo, float toThird) {
  using enum MissionUtil::ResourceType;
  const MissionData& battle = Battle();
  const auto magic_of = [](const MissionCharacterInfo& caster, MissionUtil::ResourceType type) {
    return GetResourceParticle(caster.charaId, type, caster.missionCharaId);
  };
  const auto shot_of = [&](const MissionCharacterInfo& caster, bool stays) {
    std::optional<MagicLook> look = magic_of(caster, TeamAttackMove);
    // A single shot that stays in place is shown as a volley. Other effects are left as they are.
    if (look && stays && look->effect == "Shot") look->effect = "Volley";
    return look;
  };
  toThirdwidth = toThird;
  attack = GetAttackParticleInfo(ownInfo.missionCharaId);
  // The number shown with a hit is a third of the character's total, fixed here for the whole
  // battle.
  attackPowerNum->Initialize(ownInfo.totalFinalParams() / 3);

  // Start is kept in the shot because each Reset puts the effect back there. Stop means that the
  // magic works where it is cast and never flies.
  own = {.start = OnStage(attack.pos), .stays = attack.move == SmallAttackMoveType::Stop};
  own.effect = InstantiateParticle(shot_of(ownInfo, own.stays), particleParent, own.start);
  attackChargeParticle = InstantiateParticle(magic_of(ownInfo, TeamAttackCharge), particleParent, own.start);
  if (attackChargeParticle) {
    attackChargeParticle->place.SetScale(0.6f);
    // The charge plays once for each cast, so it must not loop.
    ParticleEffect(attackChargeParticle).SetLooping(false);
  }
  // The burst on landing wears the look of the own magic, while the smoke further down wears that
  // of the other side.
  if (const auto look = magic_of(ownInfo, TeamAttackMove)) DressParticle(*landedParticle, *look);
  skillBeforehandParticle = InstantiateParticle(magic_of(ownInfo, TeamSkillStart), particleParent, {0, 85});

  if (battle.IsDisaster()) {
    const auto look = GetParticleResource(battle.disaster.Current().smallAttackParticleName);
    disasterAttackParticle = InstantiateParticle(look, particleParent);
    if (look) DressParticle(*smokeParticle, *look);
    // Against a Disaster the rival's shot is left empty. Offset and Defence are therefore only for
    // training battles.
    return;
  }
  const AttackParticleInfo theirs = GetAttackParticleInfo(rivalInfo.missionCharaId);
  // The rival's start is moved 800 to the right, so that its magic comes from the far side, and it
  // is mirrored below to face left.
  rival = {.start = OnStage(theirs.pos) + Vec2{attackParticleMoveWidth, 0},
           .stays = theirs.move == SmallAttackMoveType::Stop};
  auto look = shot_of(rivalInfo, rival.stays);
  if (look) look->tint = Color::Hex(0xA88CEB);  // all of the rival's magic has the colour of its gauge
  rival.effect = InstantiateParticle(look, particleParent, rival.start);
  if (rival.effect) rival.effect->place.SetScaleX(-1);
  if (look) DressParticle(*smokeParticle, *look);
}

// ---- Moves ----

void MissionMiniChara::Play(MiniKyaraAnimation animation) {
  if (miniChara) miniChara->PlayAnimation(animation);
}

void MissionMiniChara::SetRandomIdle() {
  // Each figure enters the idle at a different point, so a group doesn't sway in step.
  if (miniChara) miniChara->ForcePlayAnimation("idle", 0, Service<Random>().Between(0, 0.4f));
}

void MissionMiniChara::StandOn(PositionType position) {
  // The index of a stand must match the value of its PositionType. Without a figure, all stands
  // are off.
  for (std::size_t i = 0; i < stands.size(); ++i)
    stands[i]->SetActive(miniChara && PositionType(i) == position);
}

void MissionMiniChara::RunFor(float seconds) {
  // Returning here also keeps the delayed call from reaching for a missing figure.
  if (!miniChara) return;
  Play(MiniKyaraAnimation::run);
  MissionUtil::DelayedCall(seconds, {this, [this] { miniChara->StopAnimation(MiniKyaraAnimation::run); }});
}

/// What was still switched on when it went would begin anew with it.
void MissionMiniChara::ComeBack() {
  for (const Ref<Object>& magic : particleParent->Children()) {
    // Two are spared. The lasting buff has to survive the change of scene, and the power number is
    // never switched on again by its own animation, which only changes scale and alpha.
    if (magic != buffContinuationParticle && magic != &attackPowerNum->Node()) magic->SetActive(false);
  }
  Node().SetActive(true);
}

void MissionMiniChara::MoveInBaseCamp(Vec2 place) {
  constexpr float MiniCharaBaseCampMoveInWidth = 600;
  // The members take between 0.8 and 1.2 seconds for the same 600, so they arrive loosely spread
  // around the leader.
  const float seconds = IsLeader() ? 1 : Service<Random>().Between(0.8f, 1.2f);
  ComeBack();
  serifCanvas->SetActive(false);
  StandOn(PositionType::Leader);
  // The start is set only after the node is back on, and lies to the left of the place, at the
  // same height.
  Node().place.SetLocal(place - Vec2{MiniCharaBaseCampMoveInWidth, 0});
  moving = MoveLocalToX(&Node(), place.x, seconds).With(Ease::Linear);
  RunFor(seconds);
}

void MissionMiniChara::MoveOutBaseCamp() {
  // 22 frames are the whole move: 10 for a short step back, 2 of rest and 10 for the dash. The
  // last two values are relative, so it ends 660 to the right of where it stood.
  RunFor(22_f);
  moving = Sequence(this)
               .Append(MoveLocalToX(&Node(), -40, 10_f).Relative().With(Ease::Linear))
               .Wait(2_f)
               .Append(MoveLocalToX(&Node(), 700, 10_f).Relative().With(Ease::Linear))
               .Then({this, [this] { Node().SetActive(false); }});
}

void MissionMiniChara::MoveInBattlefield(Vec2 firstPos, Vec2 movePos) {
  // A run out of the camp that is still going would switch the node off at its end, so it is
  // stopped before the mini comes back.
  moving.Kill();
  ComeBack();
  // Without a figure there is nobody to speak, so the bubbles stay off.
  serifCanvas->SetActive(static_cast<bool>(miniChara));
  StandOn(ownInfo.position);
  Node().place.SetLocal(firstPos);
  moving = MoveLocalTo(&Node(), movePos, 0.5f).With(Ease::Linear);
  RunFor(0.5f);
}

void MissionMiniChara::ShowOutcome(bool won) {
  // The leader reacts at once and the members within 0.4 seconds, so they don't all jump together.
  MissionUtil::DelayedCall(IsLeader() ? 0 : Service<Random>().Between(0, 0.4f),
                           {this, [=, this] {
                              if (miniChara) miniChara->PlayOutcome(won);
                            }});
}

void MissionMiniChara::SkipToResult() {
  // Stops any run where it is, then hides all magic at once through the common parent instead of
  // effect by effect.
  moving.Kill();
  particleParent->SetActive(false);
  SetShown(true);
  SetRandomIdle();
}

// ---- The fight ----

void MissionMiniChara::Shot::Reset() {
  // The old flight goes first, as its end would switch off the effect in the middle of the next
  // cast.
  flight.Kill();
  HideParticle(effect);
  if (effect) effect->place.SetLocal(start);
}

void MissionMiniChara::Shot::Fly(Vec2 to, float seconds) {
  if (!effect) return;
  // Magic that stays is moved to where it already is, so the tween only serves as a clock that
  // switches it off after the given time.
  flight = MoveLocalTo(effect, stays ? effect->place.Local() : to, seconds)
               .With(Ease::Linear)
               .Then({effect, [effect = effect] { effect->SetActive(false); }});
}

void MissionMiniChara::ActionBattle(BattleActionType action) {
  const bool is_training = Battle().IsTraining();
  // An attack looks the same against either opponent. Only a clash and a hit need a version for
  // the Disaster.
  if (action == BattleActionType::Attack) Attack();
  if (action == BattleActionType::Offset) is_training ? Offset() : OffsetAtDisaster();
  if (action == BattleActionType::Defense) is_training ? Defence() : DefenceAtDisaster();
}

Vec2 MissionMiniChara::DrawImpact() const {
  // Counted from the third of the position, so all three strike in the same stretch. With 208 to
  // the third, the impact lies at x 458 to 508.
  return {toThirdwidth + Service<Random>().Range(250, 300), kOwnChest.y};
}

void MissionMiniChara::Cast(Vec2 target, float launch, float flight) {
  Play(MiniKyaraAnimation::attack);
  // The effects of the last cast are cleared even when there is no figure, and only after that
  // does the method give up.
  own.Reset();
  HideParticle(attackChargeParticle);
  if (!miniChara) return;
  // The magic appears at the charge but stays at its start until the launch, when it begins to
  // fly.
  PlayCues(this, {{attack.charge,
                   [this] {
                     MissionUtil::PlaySE(MissionUtil::SENameAttack);
                     PlayParticles({attackChargeParticle, own.effect});
                   }},
                  {launch, [=, this] { own.Fly(target, flight); }}});
}

void MissionMiniChara::RivalShoots() {
  constexpr float kStayingAt = 580;
  rival.Reset();
  // This has to follow Reset, which puts the effect back at its start. Only x changes, so the
  // height of the start is kept.
  if (rival.effect && rival.stays) rival.effect->place.SetLocalX(kStayingAt);
  PlayParticle(rival.effect);
  OnRivalShoots.Fire();
}

void MissionMiniChara::Smoke(Vec2 at, std::string_view sound) {
  MissionUtil::PlaySE(sound);
  // The cloud is placed before it plays, as one object serves both the clash and the hit. The blow
  // is reported as the rival's in either case.
  smokeParticle->place.SetLocal(at);
  PlayParticle(smokeParticle);
  OnBlow.Fire(CampType::Rival);
}

void MissionMiniChara::Attack() {
  const float launch = own.stays ? kStayingLaunch : attack.launch;
  // The target is a full 800 away, beyond the impact, so the shot flies on past the spot where the
  // hit shows.
  Cast(own.start + Vec2{attackParticleMoveWidth, 0}, launch,
       own.stays ? kStayingTime : attackParticleMoveDuration);
  PlayCues(this, {{launch + 10_f, static_cast<bool>(miniChara),
                   [this, impact = DrawImpact()] {
                     landedParticle->place.SetLocal(impact);
                     PlayParticle(landedParticle);
                     attackPowerNum->Node().place.SetLocal(impact);
                     attackPowerNum->PlayAnimation();
                   }},
                  {launch + 10_f, [this] { OnBlow.Fire(CampType::Own); }}});
}

void MissionMiniChara::Offset() {
  const Vec2 impact = DrawImpact();
  // The share of the way that the own magic covers. With its start at x 20 and the impact at 500
  // it is 480 / 800 = 0.6, which gives 12 frames for the own flight and 8 for the rival's.
  const float own_part = (impact.x - own.start.x) / attackParticleMoveWidth;
  const float launch = own.stays ? kStayingLaunch : attack.launch;
  const float flight = own.stays ? kStayingTime : own_part * attackParticleMoveDuration;
  const float rival_flight = rival.stays ? kStayingTime : (1 - own_part) * attackParticleMoveDuration;
  Cast(impact, launch, flight);
  RivalShoots();
  // The shorter flight has to wait so that both arrive together. In that example the rival's sets
  // off at launch + 12 - 8 = launch + 4, and the smoke rises at launch + 12.
  PlayCues(this,
           {{rival.stays ? kStayingLaunch : launch + flight - rival_flight,
             [=, this] { rival.Fly(impact, rival_flight); }},
            {own.stays ? 1.5f : launch + flight, [=, this] { Smoke(impact, MissionUtil::SENameFail); }}});
}

void MissionMiniChara::Defence() {
  // Magic in flight needs 20 frames. The figure flinches after 10 and the smoke follows 10 later,
  // just on arrival, so a new flight time needs new values here.
  const float damage = rival.stays ? 1.5f : 10_f;
  RivalShoots();
  PlayCues(this, {{rival.stays ? kStayingLaunch : 0,
                   [this] { rival.Fly(kOwnChest, rival.stays ? kStayingTime : attackParticleMoveDuration); }},
                  {damage, [this] { Play(MiniKyaraAnimation::damage); }},
                  {damage + 10_f, [this] {
                     // Staying magic would last its full time, so it is cut off when the smoke
                     // covers it.
                     HideParticle(rival.effect);
                     Smoke(kOwnChest, MissionUtil::SENameHit);
                   }}});
}

void MissionMiniChara::DefenceAtDisaster() {
  // A clash may have moved this effect to its impact, so it is brought back to the figure first.
  if (disasterAttackParticle) disasterAttackParticle->place.SetLocalX(0);
  PlayParticle(disasterAttackParticle);
  OnRivalShoots.Fire();
  // The smoke comes at 13 frames, when the Disaster's magic has run its course.
  PlayCues(this, {{0.1f, [this] { Play(MiniKyaraAnimation::damage); }},
                  {13_f, [this] { Smoke(kOwnChest, MissionUtil::SENameHit); }}});
}

void MissionMiniChara::OffsetAtDisaster() {
  const Vec2 impact = DrawImpact();
  const float launch = own.stays ? kStayingLaunch : attack.launch;
  // There is no rival's flight to match here, only the own one. With a launch at 10 frames and a
  // flight of 12, the Disaster's magic begins at 10 + 12 - 13 = 9 and the smoke rises at 22.
  const float flight =
      own.stays ? 1 : (impact.x - own.start.x) / attackParticleMoveWidth * attackParticleMoveDuration;
  Cast(impact, launch, flight);
  // The Disaster's magic takes 13 frames, and is to end where the two meet.
  HideParticle(disasterAttackParticle);
  // Moved while hidden, so the effect isn't seen to jump to the impact.
  if (disasterAttackParticle) disasterAttackParticle->place.SetLocalX(impact.x);
  PlayCues(this, {{launch + flight - 13_f,
                   [this] {
                     PlayParticle(disasterAttackParticle);
                     OnRivalShoots.Fire();
                   }},
                  {launch + flight, [=, this] {
                     HideParticle(disasterAttackParticle);
                     Smoke(impact, MissionUtil::SENameFail);
                   }}});
}

// ---- Skills and speech ----

void MissionMiniChara::PlaySkillBuffParticle(BattlePhaseType phase) {
  const auto buff = ownInfo.buffParticleDic.find(phase);
  // Nothing happens without a figure, without an entry for the phase, or with an entry of None.
  // This lets the caller ask every mini.
  if (!miniChara || buff == ownInfo.buffParticleDic.end() || buff->second == BuffType::None) return;
  MissionUtil::PlaySE(MissionUtil::SENameBuff);
  // None has no mark, so the marks begin one later: value 1 takes entry 0.
  buffMark->SetSprite(buffMarks.at(static_cast<std::size_t>(buff->second) - 1));
  PlayParticle(buffParticle);
  // The burst plays once, but this one stays on through the following phases until
  // StopContinuationParticle.
  buffContinuationParticle->SetActive(true);
}

void MissionMiniChara::PlaySkillBeforehandParticle() { PlayParticle(skillBeforehandParticle); }

void MissionMiniChara::StopContinuationParticle() {
  HideParticle(buffContinuationParticle);
  HideParticle(buffParticle);
  // The charge goes too, in case the scene changes in the middle of a cast.
  HideParticle(attackChargeParticle);
}

void MissionMiniChara::OnClickSerifButton() {
  // The two bubbles take turns: the one underneath comes to the top.
  const Ref<Object> bubble = serifs->Child(0);
  // After this the other bubble is child 0 and will take the next click. Each has its own
  // sequence, so the earlier words can fade out while the new ones appear.
  bubble->SetSiblingIndex(-1);
  bubble->Find<MissionMiniCharaSerif>()->Animate(ownInfo.charaId);
}

}  // namespace velumen
