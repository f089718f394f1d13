#pragma once

#include "game/gacha/show/stage/GachaStage.h"

namespace velumen {

class CanvasGroup;
class Film;
class Image;
class Label;

/// The card itself, with its name plate. An SR comes in a flash; the camera passes close over an SSR twice,
/// and then she steps out of her frame.
class GachaCardAnimation : public GachaAct {
 public:
  /// From behind the white screen, until the card stands or is skipped.
  Routine StartCardAnimation(CharacterCardTable::Info card, bool is_new);
  /// Lets go of its film and its effects.
  void Clear();

  // The files of a card. The cut-out is its figure alone; a server need not have it.
  static std::string IllustName(CardId id);
  static std::string CutoutName(CardId id);
  static std::string MovieName(CardId id);
  static std::string EffectName(CardId id);

 private:
  void ShowArt(const CharacterCardTable::Info& card);
  void ShowPlate(const CharacterCardTable::Info& card, bool is_new);
  Routine CutIns();
  Tween CutIn(Vec2 from, Vec2 to);
  Tween Reveal(Rarity rarity);
  Ref<Graphic> ShownPicture() const;

  Link<Object> art{this, "art"};
  Link<Object> cover{this, "cover"};
  Link<Image> cardImage{this, "card"};
  Link<CanvasGroup> theatre{this, "theatre"};
  Link<Image> figure{this, "figure"};
  Link<Object> garland{this, "garland"};
  Link<Object> name_plate{this, "namePlate"};
  Link<Image> cardNameBgImage{this, "plate"};
  Link<CanvasGroup> names{this, "names"};
  Link<Label> cardNameText{this, "cardName"}, charaNameText{this, "charaName"};
  Link<Image> rarityImage{this, "rarity"};
  Link<Object> newImageObj{this, "new"};
  PictureList raritySprites{this, "rarities"}, nameFrameSprites{this, "plates"};
  TemplateLink film_template{this, "film"}, card_effect{this, "cardEffect"},
      cut_in_sparks{this, "cutInSparks"};
  TemplateLink plain_sparks{this, "plainSparks"}, sr_sparks{this, "srSparks"}, ssr_sparks{this, "ssrSparks"};

  using Number = Setting<float>;
  Number cardScale{this, "cardScale"}, coverScale{this, "coverScale", 1},
      srCardFlashSePlayWaitTime{this, "srCardFlashSePlayWaitTime"},
      ssrCardFlashSePlayWaitTime{this, "ssrCardFlashSePlayWaitTime"};
  /// Each for N and R, for SR, and for SSR.
  Setting<std::vector<float>> whiteBgFadeOutTime{this, "whiteBgFadeOutTime"},
      cardFadeInTime{this, "cardFadeInTime"}, charaNameFadeInStartTime{this, "charaNameFadeInStartTime"},
      cardAnimationFinishWaitTime{this, "cardAnimationFinishWaitTime"};
  Number charaNameFadeInTime{this, "charaNameFadeInTime"},
      ssrCameraAnimationTime{this, "ssrCameraAnimationTime"},
      ssrCameraAnimationWhiteBgTime{this, "ssrCameraAnimationWhiteBgTime"}, garlandRise{this, "garlandRise"};
  Setting<Ease> cardAnimationSetEase{this, "cardAnimationSetEase"},
      ssrCameraAnimationSetEase{this, "ssrCameraAnimationSetEase"};

  Ref<Film> cardVideoPlayer;
  Ref<Object> effect_object;
  bool is_framed = false;
};

}  // namespace velumen
