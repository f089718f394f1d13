/*
 * Supplies the stage pieces that the games share: pooled sprites, digits, a doll, a banner, a drag
 * pad, screen fades and dialogs. Sprite layers are redrawn by a round of `Put` calls closed by
 * `Finish`, and the digits are built on the same round. The doll loads its figure asynchronously
 * and ignores motions until it has arrived. Banner and screen changes run as tweens, so a new one
 * first stops the fade still running on the same group.
 */
#include "game/aprilfool/kit/AfProps.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Registered.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/Ids.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

const Registered<AfSpriteLayer, AfDigits, AfPuppet, AfBanner, AfDragPad> registered;

constexpr float kDigitWidth = 40, kColonWidth = 26;
constexpr float kLeapTime = 0.2f, kLeaveTime = 0.24f;
constexpr double kLongestTap = 0.4;

Ref<Image> AddProp(Object& parent) {
  const Ref<Image> image = parent.AddChild("prop")->Add<Image>();
  image->SetTakesTouches(false);
  return image;
}

}  // namespace

void AfSpriteLayer::Put(std::string_view sprite, Vec2 at, Look look) {
  // `used` counts the pieces taken in this round. A new image is made only when all are taken, so
  // the pool grows to the largest round and stays there.
  if (used == pieces.size()) pieces.push_back({AddProp(Node()), {}});
  Piece& piece = pieces[used++];
  // A piece may have held another picture last time; sprite and size are set again only if it did.
  if (piece.sprite != sprite) {
    piece.sprite = sprite;
    piece.image->SetSprite(sprite);
    piece.image->SetNativeSize();
  }
  Object& object = piece.image->Node();
  object.SetActive(true);
  object.place.SetAnchored(at);
  object.place.SetScale({look.mirrored ? -look.scale : look.scale, look.scale});
  object.place.SetAngle(look.angle);
  piece.image->SetAlpha(look.alpha);
}

void AfSpriteLayer::Finish() {
  // The exchange begins the next round at 0 while the loop starts at the old count. With five
  // pieces and three put, pieces 3 and 4 are hidden.
  for (std::size_t i = std::exchange(used, 0); i < pieces.size(); ++i)
    pieces[i].image->Node().SetActive(false);
}

void AfPop(const Ref<Object>& parent, std::string_view sprite, Vec2 at, float scale, float seconds) {
  const Ref<Image> image = AddProp(*parent);
  image->SetSprite(sprite);
  image->SetNativeSize();
  Object& object = image->Node();
  object.place.SetAnchored(at);
  object.place.SetScale(scale / 2);
  ScaleTo(&object, {scale, scale}, seconds).With(Ease::OutCubic);
  FadeTo(Ref<Graphic>(image), 0, seconds).With(Ease::InCubic);
  // The same delay as both tweens, so the image goes as it reaches full size and zero alpha.
  object.Destroy(seconds);
}

void AfSparks(const Ref<Object>& parent, Vec2 at) {
  const Ref<Object> sparks = Instantiate("AfSparks", parent);
  sparks->place.SetAnchored(at);
  sparks->Destroy(1.5f);
}

// Negative numbers show as 0. With three digits, 7 becomes "007" and 1234 becomes "999", so the
// width never changes.
void AfDigits::ShowNumber(int number, int digits) {
  const std::string text = std::to_string(std::max(number, 0));
  const int missing = digits - static_cast<int>(text.size());
  Show(missing < 0 ? std::string(digits, '9') : std::string(missing, '0') + text);
}

void AfDigits::Show(std::string_view signs) {
  const auto width = [](char sign) { return sign == ':' ? kColonWidth : kDigitWidth; };
  float x = 0;
  // Starts half the total width left of the middle. "1:2" is 40 + 26 + 40 = 106 wide, so x starts
  // at -53 and the signs are centred at -33, 0 and 33.
  for (const char sign : signs) x -= width(sign) / 2;
  for (const char sign : signs) {
    const std::string name = sign == ':' ? "colon" : sign == '-' ? "minus" : std::string(1, sign);
    Put("digit_big_" + name, {x + width(sign) / 2, 0}, {});
    x += width(sign);
  }
  Finish();
}

void AfPuppet::Show(CharaId id) {
  // The same doll again only restarts its idle motion. If its figure is still loading, a second
  // load begins, and the first to arrive is kept.
  if (std::exchange(shown, id) == id && kyara) return kyara->ForcePlayAnimation("idle", 0, 0);
  if (kyara) kyara->Node().Destroy();
  // With year 2022 and id 3 the name is "af2022_chara_03".
  LoadMiniKyara(Format("af{0}_chara_{1:D2}", *year, ToInt(id)), &Node(), 1, {},
                {this, [this, id](Ref<QxMiniKyara> made) {
                   // Another may have been chosen while this one was on its way.
                   if (id == shown && !kyara) {
                     kyara = made;
                   } else if (made) {
                     // A late or second figure would otherwise stay on the stage beside the kept
                     // one. A load that gave nothing needs no clearing.
                     made->Node().Destroy();
                   }
                 }});
}

void AfPuppet::Trigger(std::string_view motion, bool gets_up) {
  if (!kyara || motion.empty()) return;
  // Only a "LOSE" without `gets_up` goes to `PlayOutcome`; other motions are plain triggers.
  motion == "LOSE" && !gets_up ? kyara->PlayOutcome(false) : kyara->SetTrigger(motion);
}

void AfPuppet::SetFlag(std::string_view flag, bool on) {
  if (kyara) kyara->SetBool(flag, on);
}

void AfPuppet::SetAlpha(float alpha) {
  if (kyara) kyara->GetFigure()->SetAlpha(alpha);
}

void AfBanner::Show(std::string_view sprite) {
  word->SetSprite(sprite);
  word->SetNativeSize();
  KillTweens(sign);
  sign->Node().SetActive(true);
  sign->Node().place.SetScale(2);
  sign->SetAlpha(0);
  ScaleTo(&sign->Node(), {1, 1}, kLeapTime);
  FadeTo(sign, 1, kLeapTime);
}

// The fade is part of `seconds`: for 1 second it waits 0.76 and fades for 0.24. Below 0.44 the
// leap in would not be over when the fade starts. The string is taken by value because the routine
// outlives the call.
Routine AfBanner::Say(std::string sprite, float seconds) {
  Show(sprite);
  co_await Seconds(seconds - kLeaveTime);
  co_await FadeTo(sign, 0, kLeaveTime);
  sign->Node().SetActive(false);
}

Routine AfBanner::CountThree(float beat, std::string sound) {
  for (int number = 3; number > 0; --number) {
    if (!sound.empty()) AfPlaySe(sound);
    co_await Say(Format("april_count_{0}", number), beat);
  }
}

void AfBanner::SetDimmed(bool on) { curtain->SetActive(on); }

void AfBanner::Hide() {
  SetDimmed(false);
  sign->Node().SetActive(false);
}

void AfDragPad::OnPointerDown(const PointerEvent& event) {
  // Without this the first drag would be measured from where the previous press ended.
  last = event.position;
  pressed_at = Engine::Get().time.real;
  dragged = false;
}

void AfDragPad::OnPointerClick(const PointerEvent&) {
  if (!dragged && Engine::Get().time.real - pressed_at <= kLongestTap) OnTap.Fire();
}

void AfDragPad::OnDrag(const PointerEvent& event) {
  dragged = true;
  // Adds the way since the last event, and `TakeMove` empties the sum. A press at x 100 dragged to
  // 130 and then 120 gives 30 - 10 = 20.
  moved = moved + (event.position - std::exchange(last, event.position));
}

void AfFadeIn(Object& screen, float seconds) {
  const Ref<CanvasGroup> group = screen.Find<CanvasGroup>();
  KillTweens(group);
  screen.SetActive(true);
  // An `AfLeave` cut short has left the group refusing input.
  group->SetInteractable(true);
  group->SetAlpha(0);
  FadeTo(group, 1, seconds);
}

void AfLeave(Object& screen, float seconds, Callback<> then, float opacity) {
  const Ref<CanvasGroup> group = screen.Find<CanvasGroup>();
  KillTweens(group);
  group->SetInteractable(false);
  // Alpha and input are restored only once the screen is off, so nothing flashes. `then` comes
  // last and may therefore open the same screen again.
  FadeTo(group, opacity, seconds).Then({group, [group, then = std::move(then)] {
                                          group->Node().SetActive(false);
                                          group->SetAlpha(1);
                                          group->SetInteractable(true);
                                          then();
                                        }});
}

void AfHoldStill(Object& holder, bool on) {
  const ParticleEffect particles(&holder);
  on ? particles.Pause() : particles.Play();
  if (const auto kyara = holder.FindBelow<QxMiniKyara>()) kyara->SetAnimatorSpeed(on ? 0 : 1);
}

void AfPlaySe(std::string name) { AudioManager::Instance()->PlaySe(std::move(name)); }

void AfPlayBgm(std::string name) { AudioManager::Instance()->PlayBgm(std::move(name)); }

// Only opens the window; holding the game still is up to the caller.
void AfAskWhilePaused(Callback<> give_up, Callback<> go_on) {
  ErrorManager::Instance()->InstanceWindow({.func1 = std::move(give_up),
                                            .func2 = std::move(go_on),
                                            .Button1Text = Localized("APRIL_GIVE_UP"),
                                            .Button2Text = Localized("APRIL_GO_ON"),
                                            .Button2Color = WinButtonColor::pink,
                                            .WinTitleColor = WinTitleBackColor::blue,
                                            .wintext = Localized("APRIL_PAUSED"),
                                            .titleText = Localized("UTIL_PAUSE_WINDOW_TITLE")});
}

}  // namespace velumen
