/*
 * Plays ten seconds of tracing. Build draws a pattern at random and sets up the tracing and its
 * texture. Play then counts down while OnFrame passes the finger on to the tracing, and afterwards
 * turns fill and overflow into the rank. The two share `is_open`, which lets strokes in only
 * during the countdown. Build has to come first, for `tracing` is empty until then.
 */
#include "game/cooking/games/OvenGame.h"

#include "engine/Engine.h"
#include "engine/assets/BuiltIn.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/touch/Input.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/cooking/games/CookingTapEffectController.h"
#include "game/core/start/Environment.h"

namespace velumen {
namespace {

const Registered<OvenGame> registered;

constexpr int kOvenSeconds = 10, kOvenFigures = 3;

Picture GuideLine(int number) {
  return Service<BuiltIn>().picture(Format("kitchen_line_{0}", number)).value_or(Picture());
}

void UseTapEffectOf(Cooktool tool) {
  if (const auto effects = CookingTapEffectController::Instance()) effects->SetNowCookTool(tool);
}

}  // namespace

void OvenGame::Build() {
  // The upper end is exclusive, so + 1 lets figure 3 come up.
  const int pattern = Service<Random>().Range(1, kOvenFigures + 1);
  figure->SetSprite(Format("kitchen_guide_figure_{0}", pattern));
  tracing.emplace(GuideLine(0), GuideLine(pattern), *lineColor);
  mTexture = std::make_shared<Texture>(tracing->Sheet());
  drawing->SetTexture(mTexture);
}

Task OvenGame::Play() {
  UseTapEffectOf(Cooktool::Oven);
  is_open = true;
  // The digit runs one behind: left = 10 shows 9 with a full ring, left = 1 shows 0 with a tenth,
  // and that 0 still lasts a second.
  for (int left = kOvenSeconds; left > 0; --left) {
    countDownImg->SetSprite(Format("digit_year_{0}", left - 1));
    countDownRing->SetFillAmount(static_cast<float>(left) / kOvenSeconds);
    co_await Seconds(1);
  }
  is_open = false;
  countDown->SetActive(false);
  rank = Tracing::RankOf(tracing->Fill(), tracing->Overflow());
  debugText->SetText(
      Format("塗れた箇所：{0:0.0}%\nはみ出した箇所：{1:0.0}%", tracing->Fill(), tracing->Overflow()));
  debugText->Node().SetActive(Util::IsDebug());
  UseTapEffectOf(Cooktool::All);
  Finish();
}

void OvenGame::OnFrame() {
  const Input& input = Service<Input>();
  if (!is_open) return;
  // A new press lifts too, since a release and a press may fall between two frames.
  if (!input.IsHeld() || input.WentDown()) tracing->Lift();
  if (input.IsHeld() && tracing->MoveTo(FromScreen(drawing->Node(), input.Position())))
    mTexture->Replace(tracing->Sheet());
}

}  // namespace velumen
