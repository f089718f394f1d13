/*
 * Replays a battle whose outcome is already known. OpenWaitClose copies the battle's info and
 * result, Enter loads and shows the disaster, and PlayTurns acts out the blows until it ends or
 * the player skips. Timed deeds of the turns live in the replay scope, which is then cancelled,
 * and the true final hp is shown. A win goes on to Fall and Close, while a defeat leaves the
 * screen open. Build must have made the blows and numbers, and Init must have set the climb and
 * party, before a battle is opened.
 */
#include "game/rovora/fight/RovoraDisasterController.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/battle/rig/Magic.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/fight/BattleResultEffect.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/fight/RovoraDungeonDisasterDamage.h"
#include "game/rovora/footer/DungeonPartyChara.h"
#include "game/rovora/footer/DungeonPartyCharaController.h"

namespace velumen {
namespace {

const Registered<RovoraDisasterController> registered;

constexpr Vec2 kDisasterPosition{18.7f, -222.8f};
constexpr float kDisasterScale = 26.775f, kFallenScale = 17;
/// Where the blows land, in turn.
constexpr Vec2 kBlowPlaces[] = {{-110, 40}, {130, 130}, {-20, 250},  {150, -20}, {-160, 190},
                                {40, 60},   {110, 290}, {-130, -30}, {0, 160},   {-120, 310}};

// In seconds.
constexpr float kEntryAnimatorWait = 0.7f, kDisasterFirstShowDuration = 0.25f, kBattleBeforeWait = 0.6f;
constexpr float kSupriseAttackOrFirstAttackWait = 1.1f, kSupriseAttackFirstAttackCommonWait = 0.2f;
constexpr float kSpecialAttackCutInWait = 0.1f, kSpecialAttackGlitterCutInWait = 0.5f;
constexpr float kBattleShortWait = 2, kBattleLongWait = 3, kAttackMotionTime = 1, kEndWait = 2.4f,
                kFallWait = 0.6f;
// A battle of 3 turns is replayed in 2 s, one of 4 or more in 3 s.
constexpr int kTurnsOfALongBattle = 4;
/// A battle that ran into its turn limit would have more than anybody can see.
constexpr std::size_t kMostBlowsShown = 300;

}  // namespace

void RovoraDisasterController::Build() {
  // Makes one blow and one number for each place, in the same order, because ShowDamage finds both
  // by the same child index. The number stands further out and higher: the blow at (-110, 40) has
  // its number at (-143, 110).
  for (const Vec2 place : kBlowPlaces) {
    blow.Make(blows)->place.SetAnchored(place);
    Instantiate("RovoraDungeonDisasterDamage", numbers)->place.SetAnchored({place.x * 1.3f, place.y + 70});
  }
}

void RovoraDisasterController::Init(Climb& played, const Ref<DungeonPartyCharaController>& footer,
                                    std::string beast_name) {
  climb = &played;
  party = footer;
  beastName = std::move(beast_name);
}

void RovoraDisasterController::At(float seconds, std::function<void()> deed) {
  // Deeds go into replay, so that a skip calls off those still to come.
  After(seconds, {this, std::move(deed)}).In(replay);
}

Ref<QxMiniKyara> RovoraDisasterController::MakeDisaster(DisasterFormType form, const Ref<Object>& parent,
                                                        float scale, Vec2 position) const {
  return InstantiateMiniKyaraDirect(RovoraBattleUtil::DisasterModelFileName(info.disasterInfo.model_no, form),
                                    parent, scale, position);
}

Task RovoraDisasterController::OpenWaitClose(bool isContinue) {
  // Copied, because both are still read after EndBattle has been called on the climb.
  info = *climb->Data().battleInfo;
  result = *climb->Data().battleResult;
  co_await Enter(isContinue);

  is_skipped = false;
  skipButton->SetActive(true);
  // The turns end by themselves or by the skip button; both ways run through the same lines below.
  co_await FirstOf(PlayTurns(), Until([this] { return is_skipped; }));
  // Needed even when the turns were played out, since LoopAttackMotions has no end of its own.
  replay.Cancel();
  skipButton->SetActive(false);
  // The bar's tween would otherwise go on writing over the hp set next. That hp comes from the
  // result, so it is right even if blows were skipped or left out.
  hpTweens.Kill();
  ShowHp(result.disasterHp);
  climb->EndBattle();
  party->ShowHps();

  battleResultEffect->PlayAnimation(result.isWin());
  // The standing figure gives way to the falling one on a win, or to the second form on a defeat.
  if (disaster) disaster->Node().Destroy();
  if (result.isWin()) {
    co_await Fall();
    Close();
  } else {
    // Nothing is closed after a defeat; HideDefeat clears the banner and this figure when the next
    // battle enters or Close is called.
    disaster = MakeDisaster(DisasterFormType::Second, disasterParent, kDisasterScale, kDisasterPosition);
    co_await Seconds(kEndWait);
  }
}

Task RovoraDisasterController::Enter(bool isContinue) {
  std::vector<std::string> models;
  // All three forms are loaded now, so that the later ones can be made at once when the battle
  // ends.
  for (const auto form : {DisasterFormType::First, DisasterFormType::Second, DisasterFormType::Third})
    models.push_back(RovoraBattleUtil::DisasterModelFileName(info.disasterInfo.model_no, form));
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList(models, loaded); });

  HideDefeat();
  // Keeps the rank within the auras there are: with 3 of them, rank 0 counts as 1 and rank 7 as 3.
  // There must be at least one aura.
  const int rank = std::clamp<int>(climb->Data().disasterRank, 1, auras.size());
  lair->SetSprite(Format("tower_lair_{0}", rank));
  auras[rank - 1]->SetActive(true);
  nameText->SetText(info.disasterInfo.name);
  ShowHp(info.remainHp);
  Node().SetActive(true);
  // Starts half as large again and 100 lower, at y -322.8, then shrinks and rises into place in
  // 0.15 s.
  disaster = MakeDisaster(DisasterFormType::First, disasterParent, kDisasterScale * 1.5f,
                          kDisasterPosition - Vec2{0, 100});
  if (!isContinue) {
    entryAnimator->SetActive(true);
    PlaySe(DungeonSeType::Battle_NomalDisaster);
    co_await Seconds(kEntryAnimatorWait);
  }
  co_await Seconds(kDisasterFirstShowDuration);
  // A figure that could not be made is passed over here and wherever it is used later.
  if (disaster) {
    ScaleTo(&disaster->Node(), {kDisasterScale, kDisasterScale}, 0.15f);
    MoveToY(&disaster->Node(), kDisasterPosition.y, 0.15f);
  }
  // Not part of replay, so a very early skip cannot keep the gauge hidden.
  After(0.3f, {this, [this] { hpGaugeAnimator->SetActive(true); }});
}

Task RovoraDisasterController::PlayOpening() {
  if (result.isSurpriseAttack) {
    supriseAttackText->SetText(Localized("CLIMB_SURPRISE", beastName));
    PlaySe(DungeonSeType::SpecialiAttack);
    co_await Seconds(0.4);
    supriseAttackAnimator->SetActive(true);
    climb->CountBeastSkill(RovoraResonanceEffectType::SurpriseAttack);
    ShowDamage(result.surpriseAttackDamage);
    co_await Seconds(kSupriseAttackOrFirstAttackWait);
  }
  if (result.isFirstStrike) {
    // The two sounds are timed 0.1 s and 0.6 s from here, while the strike itself goes on below.
    At(kSpecialAttackCutInWait, [] { PlaySe(DungeonSeType::SpecialiAttackCutIn); });
    At(kSpecialAttackCutInWait + kSpecialAttackGlitterCutInWait,
       [] { PlaySe(DungeonSeType::SpecialiAttackGlitterCutIn); });
    co_await NextFrame();
    party->Member(result.firstStrikeIndex)->PlayCharaFirstAttack(info.disasterWeakCharactaristicId);
    party->Member(result.firstStrikeIndex)->PlayMotion(MiniKyaraAnimation::attack);
    co_await Seconds(0.7);
    firstStrikeText->SetText(Localized("CLIMB_FIRST_STRIKE"));
    firstStrikeAnimator->SetActive(true);
    ShowDamage(result.firstStrikeDamage);
    co_await Seconds(kSupriseAttackOrFirstAttackWait);
  }
  // Waited once, even if both attacks were shown.
  if (result.isSurpriseAttack || result.isFirstStrike) co_await Seconds(kSupriseAttackFirstAttackCommonWait);
}

Task RovoraDisasterController::PlayTurns() {
  co_await Seconds(kBattleBeforeWait);
  co_await PlayOpening();
  // The opening blows may already have brought the disaster down; there are then no turns to show.
  if (shownHp < 1) co_return;

  const float length =
      result.battleReport.turn_count < kTurnsOfALongBattle ? kBattleShortWait : kBattleLongWait;
  Start(LoopAttackMotions(), replay);
  At(0.5f, [this] {
    if (disaster) disaster->PlayAnimation(MiniKyaraAnimation::attack);
  });
  // The blows are spread evenly over the length: 60 blows in 3 s land 0.05 s apart, the last at
  // 2.95 s. With no blows the loop does not run, so nothing is divided by 0.
  const std::size_t count = std::min(result.disasterDamageList.size(), kMostBlowsShown);
  for (std::size_t i = 0; i < count; ++i)
    At(length / static_cast<float>(count) * static_cast<float>(i),
       [this, i] { ShowDamage(result.disasterDamageList[i]); });
  for (int member = 0; member < kClimbers; ++member)
    At(length / kClimbers * static_cast<float>(member), [this, member] { ShowMemberHit(member); });
  co_await Seconds(length);
}

Task RovoraDisasterController::LoopAttackMotions() {
  while (true) {
    for (int member = 0; member < kClimbers; ++member)
      party->Member(member)->PlayMotion(MiniKyaraAnimation::attack);
    co_await Seconds(kAttackMotionTime);
  }
}

void RovoraDisasterController::ShowMemberHit(int member) {
  const Ref<DungeonPartyChara> chara = party->Member(member);
  // A member on the dodging list shows the dodge and no damage.
  if (std::ranges::count(result.allKaihiCharaList, member)) return chara->Kaihi();
  // One hit stands for all that the member lost in the battle: from 900 hp to 650 it shows 250.
  const int damage = info.remainCharaHpDict.at(member) - result.charaHpDict.at(member);
  if (damage == 0) return;
  chara->PlayMotion(MiniKyaraAnimation::damage);
  chara->PlayRovoraDisasterDamageChara();
  At(0.5f, [chara, damage] { chara->Damage(damage); });
}

void RovoraDisasterController::ShowDamage(int damage) {
  // Brings the last blow's tween to its end, so the bar and the text start from the right hp even
  // when blows come faster than 0.5 s.
  hpTweens.Complete();
  const int before = shownHp;
  if (damage != MissInt) shownHp = std::max(shownHp - damage, 0);
  // Goes round the ten places, so the eleventh blow lands where the first did.
  const std::size_t turn = damageEffectIndex++ % std::size(kBlowPlaces);
  const auto number = numbers->Child(turn)->Find<RovoraDungeonDisasterDamage>();
  // Shown as a miss whenever the hp did not move, which includes a blow of 0 and one on a disaster
  // already at 0.
  if (before == shownHp) return number->ShowMiss();

  PlayParticle(blows->Child(turn));
  // Shows what was really taken off: a blow of 500 against 120 hp reads 120.
  number->ShowNum(before - shownHp);
  hpTweens = Sequence(this)
                 .Append(FillTo(hpBar, ShareOf(shownHp, info.disasterInfo.hp), 0.5f))
                 .Join(Count(static_cast<float>(before), static_cast<float>(shownHp), 0.5f,
                             {this, [this](float hp) { ShowHpText(static_cast<int>(hp)); }}));
}

void RovoraDisasterController::ShowHp(int hp) {
  // Jumps without a tween and sets the hp from which the next ShowDamage counts.
  shownHp = hp;
  hpBar->SetFillAmount(ShareOf(hp, info.disasterInfo.hp));
  ShowHpText(hp);
}

void RovoraDisasterController::ShowHpText(int hp) {
  hpText->SetText(Format("{0}/{1}", hp, info.disasterInfo.hp));
}

Task RovoraDisasterController::Fall() {
  // It is filmed, so that it fades as one picture and not part by part.
  const Place& rig = yakusaiEndCamera->Node().place;
  // Half the picture's height, measured in world units, makes the camera's view as tall as the
  // picture it fills.
  yakusaiEndCamera->SetHalfHeight(rig.ToWorld({0, fallingPicture->Node().place.Size().y / 2}).y -
                                  rig.World().y);
  yakusaiEndCamera->Node().SetActive(true);
  endDisaster = MakeDisaster(DisasterFormType::Third, yakusaiEndCamParent, kFallenScale, {0, -120});
  fallingPicture->SetTexture(yakusaiEndCamera->Target());
  fallingPicture->SetAlpha(1);
  fallingPicture->Node().SetActive(true);
  for (const Ref<Object>& aura : auras) aura->SetActive(false);
  co_await Seconds(kFallWait);
  PlaySe(DungeonSeType::Battle_NomalDisasterDown);
  // The fade takes 2.4 - 0.6 = 1.8 s, so a win lasts as long as the wait after a defeat.
  co_await FadeTo(fallingPicture, 0, kEndWait - kFallWait).With(Ease::InQuad);
}

// Clears what an earlier battle may have left; Enter needs it because a defeat does not close the
// screen.
void RovoraDisasterController::HideDefeat() {
  for (const Ref<Object>& part : std::initializer_list<Ref<Object>>{
           entryAnimator, hpGaugeAnimator, supriseAttackAnimator, firstStrikeAnimator})
    part->SetActive(false);
  battleResultEffect->Hide();
  if (disaster) disaster->Node().Destroy();
}

void RovoraDisasterController::Close() {
  // Adds to HideDefeat what belongs to a win: the filmed figure, its picture and its camera.
  HideDefeat();
  for (const Ref<Object>& played : blows->Children()) played->SetActive(false);
  if (endDisaster) endDisaster->Node().Destroy();
  fallingPicture->Node().SetActive(false);
  yakusaiEndCamera->Node().SetActive(false);
  Node().SetActive(false);
}

}  // namespace velumen
