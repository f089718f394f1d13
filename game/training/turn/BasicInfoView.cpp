/*
 * Runs the header of a turn: a stamina bar that counts to its value, chests that fly to their
 * counters, and the sliding panel with its texts. Most animations are kept in a member tween,
 * which is completed or killed before the next one replaces it, so calls may come in quick
 * succession. `DropItem` is a task instead, and ends once the chest has landed and its counter has
 * changed.
 */
#include "game/training/turn/BasicInfoView.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<BasicInfoView, StaminaView, DropView> registered;

constexpr float kHeaderSlide = 0.4f, kHeaderAway = 200;

void CrossFadeText(Tween& running, const Ref<Label>& label, std::string text, float seconds) {
  running.Kill();
  running = Sequence(label)
                .Append(FadeTo(label, 0, seconds))
                .Call({label, [label, text] { label->SetText(text); }})
                .Append(FadeTo(label, 1, seconds));
}

}  // namespace

// ---- Stamina ----

void StaminaView::SetStamina(int num) {
  counting.Complete();
  // `currentStamina` takes the goal at once, while the number on display is still counting towards
  // it. An equal value starts no count.
  const int before = std::exchange(currentStamina, num);
  if (before != num) counting = Count(before, num, 0.5f, {this, &StaminaView::Draw}).With(Ease::OutCirc);
}

void StaminaView::SetMaxStamina(int num) {
  // At least 1, since `Draw` divides by it.
  maxStamina = std::max(num, 1);
  Draw(currentStamina);
}

// Runs on every step of a count. At 130 of 100 the first bar is given 1.3 and the second 0.3;
// neither value is clamped here.
void StaminaView::Draw(float value) {
  const int whole = RoundHalfToEven(value);
  const bool exceeds = value > maxStamina;
  staminaBar->SetFillAmount(value / maxStamina);
  exceedStaminaBar->SetFillAmount(value / maxStamina - 1);
  staminaText->SetText(Format(exceeds ? "<color=#39FDFF>{0}</color> / {1}" : "{0} / {1}", whole, maxStamina));

  // The bands follow the stamina itself and not its share of the maximum: 61 and up is high, 31 to
  // 60 middle, 30 and below low.
  const int now = whole > 60 ? 2 : whole > 30 ? 1 : 0;
  // Without this return, each step of a count would restart the blinking. `band` begins at -1, so
  // the first call always sets the picture.
  if (std::exchange(band, now) == now) return;
  blinking.Kill();
  // A killed blink can leave the bar at any alpha.
  staminaBar->SetAlpha(1);
  staminaBar->SetSprite(barSprites.at(now));
  if (now == 0) blinking = FadeTo(staminaBar, 0, 1).With(Ease::InCubic).Looping(-1, Loop::ThereAndBack);
}

// ---- Chests ----

void DropView::SetDropNum(int numN, int numR) {
  treasureNum[0]->SetText(Format("×{0}", numN));
  treasureNum[1]->SetText(Format("×{0}", numR));
}

// `rare` doubles as the index into boxes and counters, 0 for normal and 1 for rare. A drop of
// `None` ends at once and leaves the counters alone.
Task DropView::DropItem(std::pair<DropItemType, int> drop) {
  if (drop.first == DropItemType::None) co_return;
  const bool rare = drop.first == DropItemType::Rare;
  IkuseiSoundManager::PlaySE(rare ? IkuseiSoundManager::SENameTresureGold
                                  : IkuseiSoundManager::SENameTresureNomal);

  const Ref<Object> box = &moveTresureBox->Node();
  const Vec2 start = FromScreen(Node(), {0, -120}), end = treasureBox[rare]->Node().place.Local();
  moveTresureBox->SetSprite(treasureBox[rare]->GetSprite());
  moveTresureBox->SetAlpha(0);
  box->place.SetLocal(start);
  box->place.SetScale(1);
  box->SetActive(true);
  dropParticle->Node().place.SetLocal(start);
  dropParticle->Emit(16);
  // The chest fades in for 0.3 seconds, rests until 0.6, then shrinks to nothing on its way up or
  // down to the counter. Sideways it moves in two steps of 0.1: a rare one bound for x 300 first
  // goes to 320, then back.
  co_await Sequence(this)
      .Append(FadeTo(moveTresureBox, 1, 0.3f))
      .Insert(0.6f, ScaleTo(box, {0, 0}, 0.2f).With(Ease::Linear))
      .Insert(0.6f, MoveLocalToY(box, end.y, 0.2f).With(Ease::Linear))
      .Insert(0.6f, MoveLocalToX(box, rare ? end.x + 20 : end.x / 2 - 100, 0.1f))
      .Insert(0.7f, MoveLocalToX(box, end.x, 0.1f).With(Ease::InQuad));
  box->SetActive(false);
  // Written only after the flight, so that the number changes as the chest arrives.
  treasureNum[rare]->SetText(Format("×{0}", drop.second));
}

// ---- The header ----

void BasicInfoView::Build() { Slide(false, false); }

void BasicInfoView::Slide(bool in, bool isAnimate) {
  // The earlier slide is finished first, so that its `arrive` cannot come late and undo this one.
  viewMoveSeq.Complete();
  conditionDescSeq.Complete();
  helpButton->SetEnabled(false);
  const auto arrive = [this, in] {
    helpButton->SetEnabled(in);
    moveInObject->SetActive(in);
  };
  // The panel has to be on to be seen sliding in; on the way out it stays on until `arrive`.
  if (in) moveInObject->SetActive(true);
  viewMoveSeq = MoveToY(moveInObject, in ? 0 : kHeaderAway, kHeaderSlide).Then({this, arrive});
  if (!isAnimate) viewMoveSeq.Complete();
}

void BasicInfoView::SetTurnRemainingNum(int num) {
  CrossFadeText(turnNumSeq, turnRemainingNum, std::to_string(num), 0.25f);
}

void BasicInfoView::SetPartNum(int num) {
  CrossFadeText(partNumSeq, partNum, Localized("TURN_PART_NUM", num), 0.05f);
}

void BasicInfoView::SetCondition(ConditionType type) {
  // Conditions count from 1 and the pictures from 0. A type without a picture leaves the button as
  // it is.
  const int index = ToInt(type) - 1;
  if (index >= 0 && index < std::ssize(conditionSprites))
    conditionButton->TargetImage()->SetSprite(conditionSprites[index]);
}

void BasicInfoView::ToggleConditionDesc(ConditionType type) {
  // A call while the description is up only closes it; the next one opens it again.
  if (!conditionDescSeq.IsOver()) return conditionDescSeq.Complete();
  conditionDescText->SetText(Format("{0}\n<color={1}>{2}</color>", IkuseiUtil::GetConditionName(type),
                                    IkuseiUtil::IsPositiveCondition(type) ? "#ff1568" : "#21abfb",
                                    IkuseiUtil::GetConditionDesc(type)));
  conditionDescSeq = Sequence(this)
                         .Append(FadeTo(conditionDescGroup, 1, 0.1f))
                         .Wait(3)
                         .Append(FadeTo(conditionDescGroup, 0, 0.1f));
}

}  // namespace velumen::Ikusei
