/*
 * Draws one room from three facts: its size, its state and whether the party stands in it. Init,
 * SetAnimation and SetOccupied only record such facts and then call ShowLook, which picks the
 * pictures and colours. `look` remembers the last picture's name, so ShowLook can tell a first
 * drawing, which is immediate, from a change, which fades.
 */
#include "game/rovora/map/RoomContent.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<RoomContent> registered;

constexpr float kCrossFade = 0.2f;

struct RoomLook {
  const char* paper;
  bool has_wings;  // if it is a battle's
  Color sign;
};

RoomLook LookOf(RoomState state) {
  switch (state) {
    case RoomState::selectable:
    // A room passed over keeps the paper of a selectable one; only the glow, which ShowLook ties
    // to the exact state, goes out.
    case RoomState::passed_over:
      return {"lit", true, Color::Hex(0x4A1F30)};
    case RoomState::previewed:
    case RoomState::decided:
      return {"chosen", true, Color::Hex(0x7F2B49)};
    case RoomState::done:
      return {"passed", false, Color::Hex(0xFFF0C2)};
    case RoomState::disabled:
      return {"shut", false, Color::Hex(0x8C8299, 0.45f)};
    case RoomState::normal:
      break;
  }
  return {"far", true, Color::Hex(0xCDBFE0, 0.8f)};
}

}  // namespace

std::string RoomSign(RoomType kind, int disaster_rank) {
  switch (kind) {
    using enum RoomType;
    case start:
      return "tower_sign_start";
    case little_break:
      return "tower_sign_rest";
    case battle:
      // The rank matters only for battles; other kinds ignore it.
      return disaster_rank == kBossRank ? "tower_sign_boss" : "tower_sign_battle";
    case heal:
      return "tower_sign_heal";
    case resurrection:
      return "tower_sign_revive";
    case beast_contact:
      return "tower_sign_beast";
    case tresure:
      return "tower_sign_treasure";
    case beast_skill:
      return "tower_sign_bless";
    case skill_1:
      return "tower_sign_attack";
    case skill_2:
      return "tower_sign_defence";
    case skill_3:
      return "tower_sign_dodge";
    case skill_4:
      return "tower_sign_hit";
    default:
      return {};
  }
}

Ref<QxButton> RoomContent::Button() const { return Node().Find<QxButton>(); }

void RoomContent::Init(const DungeonRoom& room) {
  is_large = room.IsMiddleSize;
  is_battle = room.info.quest_type == RoomType::battle;
  state = room.state;
  // A kind without a sign leaves the template's picture as it is.
  if (const std::string sign = RoomSign(room.info.quest_type, room.info.selected_disaster_rank);
      !sign.empty())
    iconImage->SetSprite(sign);
  iconImage->Node().place.SetSize(is_large ? Vec2{62, 62} : Vec2{42, 42});
  Node().place.SetSize(is_large ? Vec2{120, 124} : Vec2{76, 76});
  ShowLook(0);
}

void RoomContent::SetAnimation(RoomState to, float delay) {
  // An unchanged state does nothing, so the map can refresh all its rooms without restarting their
  // fades.
  if (std::exchange(state, to) != to) ShowLook(delay);
}

void RoomContent::SetOccupied(bool on) {
  is_occupied = on;
  ShowLook(0);
}

void RoomContent::ShowLook(float delay) {
  // Being occupied overrides the state's look and makes the sign fully transparent. A large
  // selectable battle room uses "tower_room_large_battle_lit"; once occupied it uses
  // "tower_room_large_lit".
  const RoomLook now = is_occupied ? RoomLook{"lit", false, Color::Hex(0x4A1F30, 0)} : LookOf(state);
  const std::string name = Format("tower_room_{0}_{1}{2}", is_large ? "large" : "small",
                                  is_battle && now.has_wings ? "battle_" : "", now.paper);
  effect_selectable->SetActive(is_large && state == RoomState::selectable);
  effect_selected->SetActive(is_large && !is_occupied &&
                             (state == RoomState::previewed || state == RoomState::decided));
  const std::string before = std::exchange(look, name);
  baseIcon->SetSprite(look);
  KillTweens(iconImage);
  // On the first drawing there is no old picture to fade from, so the colour is set at once.
  if (before.empty()) return iconImage->SetColor(now.sign);

  TintTo(iconImage, now.sign, kCrossFade).Delayed(delay);
  // From selectable to passed over the name stays the same, so there is nothing to cross-fade.
  if (before == look) return;
  // The new picture is already in place underneath. The old one covers it at full alpha through
  // the delay, then fades away and is switched off. An earlier fade must be stopped first, or it
  // would go on lowering the alpha.
  KillTweens(former);
  former->SetSprite(before);
  former->SetAlpha(1);
  former->Node().SetActive(true);
  FadeTo(former, 0, kCrossFade).Delayed(delay).Then({this, [this] { former->Node().SetActive(false); }});
}

}  // namespace velumen
