/*
 * Shows a card's spoken line as upright text on one or two hanging slips while its voice plays.
 * The line is looked up by card, fitted to the player's gender, split at '#', and measured in
 * UTF-16 units to set each slip's height, place and common scale. Init and HangSlips must run
 * before StartGachTextAnimation, which reads the scale they leave and lifts the white screen they
 * start behind. A line that is empty ends the routine before anything is changed.
 */
#include "game/gacha/show/acts/GachaTextController.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/PlayerWords.h"
#include "game/data/tables/cards/CardVoiceTextTable.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<GachaTextController> registered;

constexpr Vec2 singleGachaTextPos{0, 102}, gachaTextPos{50, 102}, defaultGachaText2Pos{-71, 102};
constexpr float kCharacterHeight = 72;
/// A longer slip would leave the screen, so the whole is made smaller.
constexpr int kLongestSlip = 11;
constexpr float startTextScale = 2.5f;
constexpr float kLineAfterglow = 0.46666667f;

/// In a column, commas and stops stand at the upper right, by the character before them.
std::string WithUprightMarks(std::string_view line) {
  // Each mark becomes its vertical form, one for one, so lengths measured on the original line
  // still hold.
  constexpr std::pair<const char*, const char*> kMarks[] = {{"，", "︐"}, {"、", "︑"}, {"。", "︒"},
                                                            {"…", "︙"},  {"「", "﹁"}, {"」", "﹂"}};
  std::string upright(line);
  for (const auto& [from, to] : kMarks) upright = ReplaceAll(upright, from, to);
  return upright;
}

}  // namespace

Routine GachaTextController::StartSpecialRarityAnimation(CharacterCardTable::Info card) {
  const CardVoiceTextTable::Info line =
      DataManager::card_voice_text_table().GetInfo(card.id, CardVoiceType::gacha);
  if (line.text.empty()) co_return;
  GachaStage& stage = Stage();
  Init(card.rarity);
  // The wording is converted before it is split and measured, since the conversion can change its
  // length.
  HangSlips(Util::ConvertGenderWord(line.text));
  stage.LetTapSkip();
  playVoice = AudioManager::Instance()->PlayVoice(Format("card_voice_{0}_1_{1}", card.id, line.num));
  co_await stage.Play(StartGachTextAnimation());
  // A skip leaves out this pause, and the white screen then comes at once, without a fade.
  if (!stage.isSkip()) co_await Seconds(kLineAfterglow);
  stage.RemoveScreenButtonAction();
  stage.SetWhite(GachaStage::kWhite);
  DeleteParticles();
}

void GachaTextController::Init(Rarity rarity) {
  // Every rarity but SR gets the SSR look.
  const char* const look = rarity == Rarity::sr ? "sr" : "ssr";
  bgImage->SetSprite(Format("voice_sky_{0}", look));
  inner->SetSprite(Format("voice_inner_{0}", look));
  outer->SetSprite(Format("voice_outer_{0}", look));
  Stage().SetWhite(GachaStage::kWhite);
}

Vec2 GachaTextController::PlaceOfSecond(int first, int second) {
  float lowered = 0;  // in characters
  // A shorter second slip is lowered by half the difference: 10 and 6 characters give 2, so 144
  // units, and y goes from 102 to -42. If the second is at least as long, the first's length
  // decides: 5 and 8 also give 2. From 17 and 14 characters on, respectively, it is not lowered.
  if (first > second && second < 17) lowered = (first - second) / 2.0f;
  if (first <= second && second < 14) lowered = (first - 1) / 2.0f;
  return defaultGachaText2Pos - Vec2{0, lowered * kCharacterHeight};
}

void GachaTextController::HangSlips(std::string_view line) {
  const std::vector<std::string_view> parts = Split(line, '#');
  const int first = Utf16Length(parts[0]), second = parts.size() > 1 ? Utf16Length(parts[1]) : 0;
  // There are places for two slips, so no more than two should be linked. Parts beyond the linked
  // slips are not shown, and slips without a part are switched off.
  const Vec2 places[] = {parts.size() > 1 ? gachaTextPos : singleGachaTextPos, PlaceOfSecond(first, second)};
  for (std::size_t i = 0; i < gachaText.size(); ++i) {
    gachaText[i]->SetActive(i < parts.size());
    if (i >= parts.size()) continue;
    gachaText[i]->place.SetHeight((i == 0 ? first : second) * kCharacterHeight);
    gachaText[i]->place.SetAnchored(places[i]);
    gachaText[i]->FindBelow<Label>()->SetText(WithUprightMarks(parts[i]));
  }
  // Up to 11 characters the scale stays 1; a slip of 22 gives 0.5. Both slips shrink together, as
  // the scale is set on the object that holds them.
  fitting_scale = static_cast<float>(kLongestSlip) / std::max({kLongestSlip, first, second});
}

Tween GachaTextController::StartGachTextAnimation() {
  text->SetAlpha(0);
  text->Node().place.SetScale(startTextScale);
  glow->SetAlpha(0);
  mahoujinPos->place.SetScale(*mahoujinStartScale);
  const Sequence unitedSequence =
      Sequence(this)
          .Insert(0, FadeTo(text, 1, textAlphaSpeed))
          .Insert(
              0,
              ScaleTo(&text->Node(), {fitting_scale, fitting_scale}, textScaleSpeed).With(textScaleSetEase))
          .Insert(0, ScaleTo(mahoujinPos, {1, 1}, mahoujinPosSpeed).With(mahoujinSetEase))
          .Insert(firstWhiteBgStartTime, Stage().FadeWhite(0, firstWhiteBgSpeed))
          .CallAt(firstWhiteBgStartTime, Effect(serifuParticleObj))
          .Insert(blurStartTime, FadeTo(Ref<Graphic>(glow), 0.5f, blurSpeed));
  for (std::size_t i = 0; i < gachaText.size(); ++i) {
    const Ref<Object> hanger = gachaText[i]->Child("hanger");
    // The second is out of sight until its turn.
    hanger->place.SetAnchoredY(i == 0 ? slipDrop / 4 : slipDrop);
    hanger->place.SetAngle(i == 0 ? 3 : -3);
    // The second slip starts slipDelay after the first. Each begins to swing upright halfway
    // through its drop, so the two motions overlap.
    unitedSequence.Insert(i * slipDelay, MoveToY(hanger, 0, slipDropTime).With(Ease::OutCubic))
        .Insert(i * slipDelay + slipDropTime / 2, SpinTo(hanger, 0, slipSwingTime).With(Ease::OutElastic));
  }
  return unitedSequence;
}

}  // namespace velumen
