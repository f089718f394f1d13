#include "game/rovora/fight/RovoraDungeonDisasterDamage.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/rovora/dungeon/DungeonSounds.h"

namespace velumen {
namespace {

const Registered<RovoraDungeonDisasterDamage> registered;

constexpr float kDigitPitch = 25.7f, kFirstDigitScale = 1.185f, kFirstDigitShift = -2.1f;

}  // namespace

void RovoraDungeonDisasterDamage::Clear(float scale) {
  playing.Kill();
  for (const Ref<Object>& digit : digits->Children()) digit->Destroy();
  missText->SetAlpha(0);
  canvasGroup->SetAlpha(1);
  canvasGroup->Node().place.SetScale(scale);
  Node().SetActive(true);
}

void RovoraDungeonDisasterDamage::ShowNum(int power) {
  Clear(0);
  PlaySe(DungeonSeType::BattleDisasterDamage);
  const std::string number = std::to_string(std::max(power, 0));
  const auto count = static_cast<float>(number.size());
  float x = -kDigitPitch * (count - 1) / 2 - kFirstDigitShift / count;
  for (const char digit : number) {
    const bool is_first = digits->ChildCount() == 0;
    const Ref<Image> image = numImage.Make<Image>(digits);
    image->SetSprite(std::string("digit_battle_") + digit);
    image->Node().place.SetAnchoredX(is_first ? x + kFirstDigitShift : x);
    if (is_first) image->Node().place.SetScale(kFirstDigitScale);
    x += kDigitPitch;
  }
  const Ref<Object> group = &canvasGroup->Node();
  playing = Sequence(this).Append(ScaleTo(group, {1, 1}, 5 / 30.0f).With(Ease::OutBack)).Wait(5 / 30.0f).Append(ScaleTo(group, {1.15f, 1.15f}, 4 / 30.0f)).Join(FadeTo(canvasGroup, 0, 4 / 30.0f));
}

void RovoraDungeonDisasterDamage::ShowMiss() {
  Clear(1);
  PlaySe(DungeonSeType::BattleDisasterAvoid);
  playing = Sequence(this).Append(FadeTo(missText, 1, 0.1f)).Wait(1).Append(FadeTo(missText, 0, 0.1f));
}

}  // namespace velumen
