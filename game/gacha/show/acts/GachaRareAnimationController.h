/*
 * Declares the act that shows a card's rarity before the card. The public routine takes the card
 * and its promotion, and the private routines are the stages it awaits, built from two helpers
 * that set the crystal and the sky. All of them work on the same linked objects.
 */
#pragma once

#include "game/gacha/show/stage/GachaStage.h"

namespace velumen {

class Image;

/// Before each card its rarity lands as a crystal of its country. That of an SSR may first come as a lesser
/// one, and be promoted (syokaku).
class GachaRareAnimationController : public GachaAct {
 public:
  /// It ends behind the white screen.
  Routine StartRareAnimation(CharacterCardTable::Info card, Promotion promotion);

 private:
  void ShowCrystal(Rarity rarity);
  void ShowSky(const Ref<Image>& image, Rarity rarity);
  Routine NormalRareAnimation(Rarity rarity);
  Routine BlackScreen();
  Routine SrToSsr();
  Routine TapSsr();

  Link<Image> bgImage{this, "sky"};
  // Lies ready for a change of sky: it is faded in by its alpha while bgImage keeps the old
  // picture.
  Link<Image> next_sky{this, "nextSky"};
  Link<Image> crystalImage{this, "crystal"};
  Link<Object> rays{this, "rays"};
  Link<Object> tapScreenObject{this, "tapPrompt"};
  Link<Image> srToSsrMaskImage{this, "mask"};
  // bgSprites is ordered by rarity, counted from one, and its length also bounds which rarities
  // get a crystal. Of syokakuBgSprite only the first picture is used.
  PictureList bgSprites{this, "skies"}, syokakuBgSprite{this, "turningSky"};
  TemplateLink ripple{this, "ripple"}, air{this, "air"}, ssr_air{this, "ssrAir"},
      gathering{this, "gathering"};

  using Number = Setting<float>;
  Number normalCrystalFadeInAnimationTime{this, "normalCrystalFadeInAnimationTime"},
      normalCrystalFadeInSecondAnimationTime{this, "normalCrystalFadeInSecondAnimationTime"},
      firstRareAnimationTime{this, "firstRareAnimationTime"},
      lastWhiteBgFadeInTime{this, "lastWhiteBgFadeInTime"},
      confirmedPromotionTime{this, "confirmedPromotionTime"};
  Number srToSsrBgChangeTime{this, "srToSsrBgChangeTime"},
      srToSsrWhiteBgFadeInStartWaitTime{this, "srToSsrWhiteBgFadeInStartWaitTime"},
      srToSsrWhiteBgFadeOutTime{this, "srToSsrWhiteBgFadeOutTime"},
      srToSsrWhiteBgWithParticlePlayTime{this, "srToSsrWhiteBgWithParticlePlayTime"};
  Number tapSsrBlackBgFadeOutTime{this, "tapSsrBlackBgFadeOutTime"},
      tapSsrTapCrystalAnimationPos{this, "tapSsrTapCrystalAnimationPos"},
      tapSsrTapCrystalAnimationTime{this, "tapSsrTapCrystalAnimationTime"},
      tapSsrTapParticlePlayTime{this, "tapSsrTapParticlePlayTime"},
      tapSsrBgChangeTime{this, "tapSsrBgChangeTime"},
      tapSsrBgChangeAfterWaitTime{this, "tapSsrBgChangeAfterWaitTime"};

  // Set at the start of each run, because ShowCrystal reads it from several steps. Its zero value
  // has no land name and so shows no crystal.
  KuniType kuni{};
};

}  // namespace velumen
