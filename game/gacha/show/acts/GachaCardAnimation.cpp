/*
 * Shows one card from behind the white screen: its picture or film, its name plate, two close-ups
 * for an SSR, and the timed reveal. ShowArt and ShowPlate put everything into its starting state,
 * and Reveal builds one timeline from there to the standing card. What ShowArt finds decides
 * is_framed and the picture that glows, so it must run before Reveal. Film and effect stay until
 * Clear is called.
 */
#include "game/gacha/show/acts/GachaCardAnimation.h"

#include "engine/base/Log.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/film/Film.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<GachaCardAnimation> registered;

constexpr Color additiveColor{0.68f, 0.68f, 0.68f, 1};
// The position_y of the card is added to this: with 40 the plate stands at -322.
constexpr Vec2 defaultCardNamePos{0, -362};
constexpr float kCloseUp = 2;

/// By country.
TextGradient NameColors(KuniType kuni) {
  constexpr std::uint32_t nameColorList[][2] = {{0xC89C14, 0xB97D0A},
                                                {0xD966ED, 0x9742EF},
                                                {0x3893F1, 0x1957E3},
                                                {0xFA50A4, 0xE31982},
                                                {0x95AA0A, 0x699513}};
  // Countries count from 1, so 1 takes the first row and 5 the last. For 0 the subtraction wraps
  // round to a huge unsigned number, which the test below turns away together with 6 and above;
  // these get the default gradient.
  const std::size_t index = ToInt(kuni) - 1;
  if (index >= std::size(nameColorList)) return {};
  return {Color::Hex(nameColorList[index][0]), Color::Hex(nameColorList[index][1])};
}

/// "【title】name". A card that is not named after its character is all title.
std::string TitleOf(const std::string& card_name, const std::string& chara_name) {
  // "【Dawn】Mira" gives "【Dawn】", as the cut includes the whole bracket, which is several bytes
  // long. For the character Mira, plain "Mira" gives no title and plain "Dawn" gives "【Dawn】". An
  // empty character name is found in any string, so it gives no title either.
  constexpr std::string_view kBracket = "】";
  if (const auto end = card_name.find(kBracket); end != card_name.npos)
    return card_name.substr(0, end + kBracket.size());
  return card_name.find(chara_name) != card_name.npos ? "" : "【" + card_name + "】";
}

// Without a name the sprite is emptied, or the picture of the card before would remain.
void ShowOrHide(const Ref<Image>& image, std::string_view picture) {
  picture.empty() ? image->SetSprite(Sprite()) : image->SetSprite(picture);
}

}  // namespace

std::string GachaCardAnimation::IllustName(CardId id) { return Format("card_illust_{0}", id); }
std::string GachaCardAnimation::CutoutName(CardId id) { return Format("card_cutout_{0}", id); }
std::string GachaCardAnimation::MovieName(CardId id) { return Format("card_movie_{0}.mp4", id); }
std::string GachaCardAnimation::EffectName(CardId id) { return Format("card_eff_{0}", id); }

// The card is taken by value, because the routine outlasts the call that starts it.
Routine GachaCardAnimation::StartCardAnimation(CharacterCardTable::Info card, bool is_new) {
  GachaStage& stage = Stage();
  stage.EndStage();
  stage.AllStopSe();
  ShowArt(card);
  ShowPlate(card, is_new);
  if (card.rarity == Rarity::ssr) co_await CutIns();

  stage.PlaySe(card.rarity == Rarity::ssr  ? "ssr_card_se"
               : card.rarity == Rarity::sr ? "sr_card_se"
                                           : "nr_card_se");
  if (!stage.isSkip()) {
    stage.LetTapSkip();
    co_await stage.Play(Reveal(card.rarity));
  }
  // After a skip the long sound of an SSR would ring on over a standing card.
  if (stage.isSkip() && card.rarity == Rarity::ssr) stage.AllStopSe();
}

// A card without film or effect leaves these unset, hence the tests.
void GachaCardAnimation::Clear() {
  DeleteParticles();
  if (cardVideoPlayer) cardVideoPlayer->Node().Destroy();
  if (effect_object) effect_object->Destroy();
}

// The film lies on top of the illustration, so the glow has to go on the film when there is one.
Ref<Graphic> GachaCardAnimation::ShownPicture() const {
  return cardVideoPlayer ? Ref<Graphic>(cardVideoPlayer) : Ref<Graphic>(cardImage);
}

// Whatever is missing, the illustration stands in.
void GachaCardAnimation::ShowArt(const CharacterCardTable::Info& card) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // Set for every card, even one with a film, so that there is a picture when the film or effect
  // fails.
  cardImage->SetSprite(resources->GetSpriteDirect(IllustName(card.id)));
  cardImage->SetNativeSize();
  // Reveal takes its glow off at the end of the flash; removing it here too lets each card start
  // plain.
  cardImage->RemoveMaterial();
  // Other rarities of this type show their illustration.
  if (card.cardVisualType == CardVisualType::Animation && card.rarity == Rarity::ssr) {
    if (std::optional<Bytes> file = ResourceManager::GetBytesDirect(MovieName(card.id))) {
      cardVideoPlayer = film_template.Make<Film>(&cardImage->Node());
      // A film that cannot be prepared is taken away again, which leaves the illustration below it
      // visible.
      cardVideoPlayer->Prepare(MovieName(card.id), std::move(*file)) ? cardVideoPlayer->Play()
                                                                     : cardVideoPlayer->Node().Destroy();
    } else {
      log::Error("fileName is not found. fileName:" + MovieName(card.id));
    }
  }
  if (card.cardVisualType == CardVisualType::Effect) {
    if (const Sprite piece = resources->GetSpriteDirect(EffectName(card.id))) {
      effect_object = card_effect.Make(art);
      effect_object->Find<Particles>()->SetSprite(piece);
    } else {
      log::Error("fileName is not found. fileName : " + EffectName(card.id));
    }
  }

  figure->SetSprite(resources->GetSpriteDirect(CutoutName(card.id)));
  // Needs the cut-out, which may be missing, and no film. Reveal then either plays the step out of
  // the frame or leaves the theatre hidden.
  is_framed = card.rarity == Rarity::ssr && !cardVideoPlayer && figure->GetSprite();
  theatre->Node().SetActive(false);
  // Starting sizes; Reveal brings the art to 1, and the cover too if the card is framed.
  cover->place.SetScale(coverScale);
  art->place.SetScale(cardScale);
}

void GachaCardAnimation::ShowPlate(const CharacterCardTable::Info& card, bool is_new) {
  const auto chara = card.id == CardId::none ? CharacterInfoTable::CharacterInfo()
                                             : DataManager::chara_info_table().GetCharaInfo(card.chara_id);
  cardNameText->SetText(TitleOf(card.name, chara.chara_name));
  charaNameText->SetText(chara.chara_name);
  cardNameText->SetGradient(NameColors(chara.kuni));
  charaNameText->SetGradient(NameColors(chara.kuni));
  ShowOrHide(cardNameBgImage, PictureAt(nameFrameSprites, ToInt(chara.kuni)));
  ShowOrHide(rarityImage, PictureAt(raritySprites, ToInt(card.rarity)));
  newImageObj->SetActive(is_new);
  name_plate->place.SetAnchored(defaultCardNamePos + Vec2{0, static_cast<float>(card.position_y)});
  // Hidden during the close-ups, until Reveal turns it on.
  name_plate->SetActive(false);
}

// A tap ends both close-ups, but the card is still revealed in full.
Routine GachaCardAnimation::CutIns() {
  GachaStage& stage = Stage();
  // The button comes back at the end, on the way that a tap takes as well.
  stage.skipButtonObj->SetActive(false);
  stage.LetTapSkip();
  if (!stage.isSkip())
    co_await stage.Play(Sequence(this)
                            .Append(CutIn({-1.91f, -1.38f}, {0.96f, -2.99f}))
                            .Insert(ssrCameraAnimationTime - ssrCameraAnimationWhiteBgTime,
                                    stage.FadeWhite(1, ssrCameraAnimationWhiteBgTime)));
  // CutIn moves the camera as soon as it is called, not when its tween starts. The second call
  // must therefore wait until the first has played, which has left the screen white to hide the
  // jump.
  if (!stage.isSkip()) co_await stage.Play(CutIn({2.54f, 1.67f}, {0.31f, -0.01f}));
  stage.RemoveScreenButtonAction();
  // Ends the skip of the close-ups, so that the same tap does not cost the card its reveal.
  stage.EndStage();
  // Also after a tap, so that the camera returns to its place unseen; Reveal fades the white out
  // again.
  co_await stage.FadeWhite(1, ssrCameraAnimationWhiteBgTime);
  stage.AllStopSe();
  DeleteParticles();
  stage.SetCamera(stage.DefaultSize());
  stage.skipButtonObj->SetActive(true);
}

Tween GachaCardAnimation::CutIn(Vec2 from, Vec2 to) {
  GachaStage& stage = Stage();
  stage.AllStopSe();
  stage.PlaySe("ssr_cutin1_se");
  stage.SetCamera(kCloseUp, from);
  DeleteParticles();
  const Ref<Object> sparks = AddEffect(cut_in_sparks);
  // Camera places are turned into layout places by kUnit. The sparks then take the same way as the
  // camera, with the same time and ease, and so stay in the middle of the view.
  sparks->place.SetAnchored(from * GachaStage::kUnit);
  return Sequence(this)
      .Insert(0, stage.FadeWhite(0, ssrCameraAnimationWhiteBgTime))
      .Insert(0, stage.MoveCamera(to, ssrCameraAnimationTime).With(ssrCameraAnimationSetEase))
      .Insert(0,
              MoveTo(sparks, to * GachaStage::kUnit, ssrCameraAnimationTime).With(ssrCameraAnimationSetEase));
}

Tween GachaCardAnimation::Reveal(Rarity rarity) {
  // SSR is 2; the comparison gives 1 for SR and 0 for N and R. The grade is the index into the
  // timing lists, each of which needs three entries, as at() throws beyond the end.
  const int grade = rarity == Rarity::ssr ? 2 : rarity == Rarity::sr;
  const float settle = cardFadeInTime->at(grade), unroll = charaNameFadeInStartTime->at(grade);
  const Ref<Object> plate = &cardNameBgImage->Node(), emblem = &rarityImage->Node();
  AddEffect(grade == 2 ? ssr_sparks : grade == 1 ? sr_sparks : plain_sparks);
  name_plate->SetActive(true);
  names->SetAlpha(0);
  plate->place.SetScaleX(0);
  emblem->place.SetScale(2.4f);
  rarityImage->SetAlpha(0);
  newImageObj->place.SetScale(0);

  // The plate unrolls just before the names: with unroll at 1 and a fade of 0.2 it widens from 0.8
  // to 1, names and emblem follow until 1.2, and the "new" sign until 1.4. The empty call at the
  // end does nothing but keep the timeline going until that time.
  const Sequence timeline =
      Sequence(this)
          .Insert(0, Stage().FadeWhite(0, whiteBgFadeOutTime->at(grade)))
          .Insert(0, ScaleTo(art, {1, 1}, settle).With(cardAnimationSetEase))
          .Insert(unroll - charaNameFadeInTime, ScaleToX(plate, 1, charaNameFadeInTime).With(Ease::OutCubic))
          .Insert(unroll, FadeTo(names, 1, charaNameFadeInTime))
          .Insert(unroll, FadeTo(Ref<Graphic>(rarityImage), 1, charaNameFadeInTime))
          .Insert(unroll, ScaleTo(emblem, {1, 1}, charaNameFadeInTime).With(Ease::InCubic))
          .Insert(unroll + charaNameFadeInTime,
                  ScaleTo(newImageObj, {1, 1}, charaNameFadeInTime).With(Ease::OutBack))
          .CallAt(cardAnimationFinishWaitTime->at(grade), {});
  if (grade > 0) {
    // The glow starts in full and fades over the time in which the art settles; then the material
    // comes off.
    ShownPicture()->GetMaterial().Set(standard::kGlow, additiveColor);
    timeline.Insert(0, ShadeTo(ShownPicture(), standard::kGlow, additiveColor.WithAlpha(0), settle))
        .CallAt(settle, {this, [this] { ShownPicture()->RemoveMaterial(); }})
        .CallAt(grade == 2 ? ssrCardFlashSePlayWaitTime : srCardFlashSePlayWaitTime,
                Se(grade == 2 ? "ssr_cutin2_se" : "sr_cutin_se"));
  }
  if (is_framed) {
    cover->place.SetScale(1);
    theatre->Node().SetActive(true);
    figure->SetAlpha(0);
    garland->place.SetAnchoredY(-garlandRise);
    // The figure appears in the second half: with a settle of 0.6 it fades in from 0.3 to 0.6,
    // while the garland rises the whole time.
    timeline.Insert(settle / 2, FadeTo(Ref<Graphic>(figure), 1, settle / 2))
        .Insert(0, MoveToY(garland, 0, settle));
  }
  return timeline;
}

}  // namespace velumen
