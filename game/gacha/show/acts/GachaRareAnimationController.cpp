/*
 * Shows a card's rarity as a crystal landing before a sky, and plays the promotion when the card
 * is first shown as a lesser one. StartRareAnimation clears what an earlier run left, then awaits
 * the steps in order: the landing, and for a promotion the dark pause and one of two turns to SSR.
 * The steps share the sky, crystal and rays, and each waits through the stage's Play, which
 * returns early on a skip, so isSkip is checked between them. Every path ends in the same fade to
 * white.
 */
#include "game/gacha/show/acts/GachaRareAnimationController.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/values/Format.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<GachaRareAnimationController> registered;

// The crystal falls from three times its size to 0.8, a little too small, and then springs back to
// 1.
constexpr float firstCrystalScale = 3, secondCrystalScale = 0.8f;

}  // namespace

Routine GachaRareAnimationController::StartRareAnimation(CharacterCardTable::Info card, Promotion promotion) {
  GachaStage& stage = Stage();
  kuni = card.kuni;
  // The same objects serve card after card, and a skip can leave them half faded, so sounds, white
  // screen, next sky, mask and rays are reset before anything is shown.
  stage.AllStopSe();
  stage.SetWhite(GachaStage::kWhite.WithAlpha(0));
  next_sky->SetAlpha(0);
  srToSsrMaskImage->SetAlpha(0);
  rays->SetActive(false);

  if (promotion == Promotion::Normal) {
    stage.LetTapSkip();
    co_await NormalRareAnimation(card.rarity);
  } else {
    // The lesser rarity lands first: SR for SRtoSSR, R for the other promotion. Tapping to skip is
    // not switched on here, unlike in the normal case, as TapSsr needs the tap for itself.
    co_await NormalRareAnimation(promotion == Promotion::SRtoSSR ? Rarity::sr : Rarity::r);
    if (!stage.isSkip()) co_await BlackScreen();
    if (!stage.isSkip()) co_await (promotion == Promotion::SRtoSSR ? SrToSsr() : TapSsr());
    AudioManager::Instance()->PlayBgm(CommonBGM::gacha);  // a skip may have left it out
  }
  stage.RemoveScreenButtonAction();
  // TapSsr uses this screen in black and a skip may stop it midway, so it is set to clear white
  // before the last fade.
  stage.SetWhite(GachaStage::kWhite.WithAlpha(0));
  co_await stage.FadeWhite(1, lastWhiteBgFadeInTime);
  // The effects go only once the white covers them, so their removal is not seen.
  DeleteParticles();
}

void GachaRareAnimationController::ShowCrystal(Rarity rarity) {
  // A crystal needs both a named land and a rarity within the list of skies; otherwise it is
  // switched off. Alpha, scale and place are reset below because the steps animate them.
  const bool has_one = !LandName(kuni).empty() && !PictureAt(bgSprites, ToInt(rarity)).empty();
  crystalImage->Node().SetActive(has_one);
  if (has_one) crystalImage->SetSprite(Format("crystal_{0}_{1}", LandName(kuni), NameKey(rarity)));
  crystalImage->SetAlpha(1);
  crystalImage->Node().place.SetScale(1);
  crystalImage->Node().place.SetAnchored({});
}

void GachaRareAnimationController::ShowSky(const Ref<Image>& image, Rarity rarity) {
  // Rarities count from one and are held within the list: with four skies, 6 gives the fourth and
  // 0 the first. The list must not be empty, since std::clamp needs its lower bound not to exceed
  // the upper.
  image->SetSprite(PictureAt(bgSprites, std::clamp(ToInt(rarity), 1, static_cast<int>(bgSprites.size()))));
  image->SetColor(GachaStage::kWhite);
}

Routine GachaRareAnimationController::NormalRareAnimation(Rarity rarity) {
  const Ref<Object> crystal = &crystalImage->Node();
  ShowSky(bgImage, rarity);
  ShowCrystal(rarity);
  // This must follow ShowCrystal, which sets scale and alpha back to 1.
  crystal->place.SetScale(firstCrystalScale);
  crystalImage->SetAlpha(0.3f);
  if (crystal->IsSwitchedOn()) Stage().PlaySe(NameKey(rarity) + "_emblem_se");
  AddEffect(rarity == Rarity::ssr ? ssr_air : air);
  const float landed = normalCrystalFadeInAnimationTime;
  // The crystal shrinks until it lands, then the ripple starts and it springs to full size. The
  // empty call at firstRareAnimationTime holds the timeline open until then, even if the moves end
  // sooner.
  co_await Stage().Play(
      Sequence(this)
          .Insert(0, ScaleTo(crystal, {secondCrystalScale, secondCrystalScale}, landed).With(Ease::InQuad))
          .Insert(0, FadeTo(Ref<Graphic>(crystalImage), 1, landed))
          .CallAt(landed, Effect(ripple))
          .Insert(landed,
                  ScaleTo(crystal, {1, 1}, normalCrystalFadeInSecondAnimationTime).With(Ease::OutBack))
          .CallAt(firstRareAnimationTime, {})
          .With(Ease::OutQuad));
}

// All goes out, and stars gather in the dark.
Routine GachaRareAnimationController::BlackScreen() {
  AudioManager::Instance()->StopBgm();
  DeleteParticles();
  bgImage->SetColor(GachaStage::kBlack);
  crystalImage->Node().SetActive(false);
  Stage().PlaySe("gacha_change_se");
  AddEffect(gathering);
  co_await Stage().Play(Sequence(this).Wait(confirmedPromotionTime));
  DeleteParticles();
}

Routine GachaRareAnimationController::SrToSsr() {
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  Stage().PlaySe("change_sr-ssr_se");
  AddEffect(gathering);
  next_sky->SetSprite(syokakuBgSprite.at(0));
  rays->SetActive(true);
  rays->place.SetScale(0);
  co_await Stage().Play(
      Sequence(this)
          .Insert(0, FadeTo(Ref<Graphic>(next_sky), 1, srToSsrBgChangeTime))
          .Insert(0, ScaleTo(rays, {1.6f, 1.6f}, srToSsrWhiteBgFadeInStartWaitTime).With(Ease::InCubic)));
  DeleteParticles();
  if (Stage().isSkip()) co_return;

  Stage().PlaySe("ssr_emblem_se");
  rays->SetActive(false);
  next_sky->SetAlpha(0);
  ShowSky(bgImage, Rarity::ssr);
  ShowCrystal(Rarity::ssr);
  AddEffect(ssr_air);
  AddEffect(ripple);
  // The mask turns opaque in the same step as the sky and crystal are swapped, with no await
  // between, so the swap is hidden and then revealed as the mask fades.
  srToSsrMaskImage->SetAlpha(1);
  co_await Stage().Play(Sequence(this)
                            .Insert(0, FadeTo(Ref<Graphic>(srToSsrMaskImage), 0, srToSsrWhiteBgFadeOutTime))
                            .CallAt(srToSsrWhiteBgWithParticlePlayTime, {}));
  srToSsrMaskImage->SetAlpha(0);
}

Routine GachaRareAnimationController::TapSsr() {
  GachaStage& stage = Stage();
  const Ref<Object> crystal = &crystalImage->Node();
  stage.PlaySe("change_r-ssr_se");
  bgImage->SetSprite(syokakuBgSprite.at(0));
  bgImage->SetColor(GachaStage::kWhite);
  ShowCrystal(Rarity::r);
  rays->SetActive(true);
  rays->place.SetScale(1);
  tapScreenObject->SetActive(true);
  AddEffect(gathering);
  crystal->place.SetAnchoredY(rays->place.Anchored().y);
  // This loops without end, so only the tap, which kills it, or a skip lets the Play below return.
  const Tween bobbing = MoveToY(crystal, tapSsrTapCrystalAnimationPos, tapSsrTapCrystalAnimationTime)
                            .With(Ease::InOutSine)
                            .Looping(-1, Loop::ThereAndBack);
  stage.SetWhite(GachaStage::kBlack);
  co_await stage.Play(stage.FadeWhite(0, tapSsrBlackBgFadeOutTime));
  stage.SetScreenButtonAction({this, [bobbing] { bobbing.Kill(); }});
  co_await stage.Play(bobbing);
  tapScreenObject->SetActive(false);
  DeleteParticles();
  if (stage.isSkip()) co_return;

  stage.PlaySe("gacha_tap_se");
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  stage.PlaySe("ssr_emblem_se");
  ShowCrystal(Rarity::ssr);
  crystal->place.SetScale(secondCrystalScale);
  AddEffect(ripple);
  ShowSky(next_sky, Rarity::ssr);
  // ShowSky has just set the full colour, so the alpha must be cleared after it for the fade to
  // start from nothing.
  next_sky->SetAlpha(0);
  co_await stage.Play(Sequence(this)
                          .Append(ScaleTo(crystal, {1, 1}, tapSsrTapParticlePlayTime).With(Ease::OutElastic))
                          .Call(Effect(ripple))
                          .Call(Effect(ssr_air))
                          .Append(FadeTo(Ref<Graphic>(next_sky), 1, tapSsrBgChangeTime))
                          .Join(ScaleTo(rays, {}, tapSsrBgChangeTime).With(Ease::InBack))
                          .Wait(tapSsrBgChangeAfterWaitTime));
}

}  // namespace velumen
