/*
 * Shows the figure of a close-up, a mini character or a Disaster, together with its aura.
 * Initialize makes the model and colours the aura, so it comes before the motions. If no figure
 * could be made, `model` stays null: the motions then do nothing, while the aura can still be
 * shown.
 */
#include "game/battle/rig/CloseUps.h"

#include "engine/Engine.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Material.h"
#include "engine/templates/Registered.h"
#include "game/battle/model/BattleDisaster.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/battle/rig/Cameraman.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MiniCloseUp, DisasterCloseUp> registered;

constexpr float kHalfFlash = 0.2f;

}  // namespace

void CloseUp::Flash() {
  if (!model) return;
  const Ref<Graphic> figure = model->GetFigure();
  // The material is removed only after the shade is back at 0. The steps hold the figure itself,
  // so they do not depend on `model` later.
  Sequence(this)
      .Append(ShadeTo(figure, standard::kFlash, 1.0f, kHalfFlash))
      .Append(ShadeTo(figure, standard::kFlash, 0.0f, kHalfFlash))
      .Then({figure, [figure] { figure->RemoveMaterial(); }});
}

void CloseUp::Awaken() {
  Flash();
  // The aura comes at the whitest moment, 0.2 s in. It does not need the figure: without one Flash
  // returns at once, and the aura still appears.
  MissionUtil::DelayedCall(kHalfFlash, {this, [this] { aura->SetAlpha(1); }});
}

void CloseUp::Play(MiniKyaraAnimation animation) {
  if (model) model->PlayAnimation(animation);
}

void CloseUp::PlaySlowly(MiniKyaraAnimation animation) {
  constexpr float kUntilThePose = 0.35f, kHoldingIt = 0.25f;
  Play(animation);
  // In a cut-in of 1 s the motion advances by 0.35 + 0.65 * 0.25 = 0.51 s. Nothing here sets the
  // speed back afterwards.
  MissionUtil::DelayedCall(kUntilThePose, {this, [=, this] { SetAnimatorSpeed(kHoldingIt); }});
}

void CloseUp::SetAnimatorSpeed(float speed) {
  if (model) model->SetAnimatorSpeed(speed);
}

void CloseUp::Freeze(std::string_view state, float normalized_time) {
  if (model) model->SetMotionTime(state, normalized_time);
  SetAnimatorSpeed(0);
}

void CloseUp::CloseEye() {
  if (model) model->CloseEye();
  SetAnimatorSpeed(0);
}

void CloseUp::SetAura(Color color, std::string piece) {
  DressParticle(aura->Node(), {.tint = color, .piece = std::move(piece)});
}

void MiniCloseUp::Initialize(const MissionCharacterInfo& member, std::optional<Color> aura_color) {
  model = InstantiateMiniKyaraDirect(member.miniCharaMissionCharaId, body, Cameraman::kUnit);
  const MagicLook magic =
      GetResourceParticle(member.charaId, MissionUtil::ResourceType::BattleCharge).value_or(MagicLook{});
  // Some characters' colours are dark, and an aura is paper with the lamp behind it.
  constexpr Color kLamp = Color::Hex(0xFFF6DC);
  // Even black becomes 40% of the lamp's colour this way. A colour from the magic is taken as it
  // is, and an empty piece leaves the template's picture.
  SetAura(aura_color ? *aura_color * 0.6f + kLamp * 0.4f : magic.tint, magic.piece);
}

void DisasterCloseUp::Initialize(const BattleDisaster& disaster, DisasterFormType form) {
  constexpr float kWidth = 760, kFallenWings = -24;
  model = InstantiateMiniKyaraDirect(BattleDisaster::ModelName(disaster.model, form), body, 1);
  if (!model)
    model = InstantiateMiniKyaraDirect(BattleDisaster::ModelName(1, DisasterFormType::First), body, 1);
  if (model) {
    const Rig& rig = model->GetFigure()->Model()->rig;
    // Puts the middle of the drawing at the object and scales it to the width: a view 1520 wide
    // gets the scale 0.5.
    model->GetFigure()->SetOrigin(rig.view.Centre(), kWidth / rig.view.Width());
  }
  SetAura(disaster.Current().auraColor, "");
  if (form != DisasterFormType::Third) return;
  for (const Ref<Object>& shoulder : shoulders) shoulder->place.SetAngle(kFallenWings);
}

void DisasterCloseUp::SetTint(Color tint) {
  if (model) model->GetFigure()->SetColor(tint);
  for (const Ref<Image>& wing : wings) wing->SetColor(tint);
}

void ShowBackdropOf(const BattleDisaster& disaster, Image& curtain) {
  const DisasterCutInData& data = disaster.Current();
  // An empty name is not looked up, and a name without a sprite is treated the same way: both end
  // in the plain colour.
  if (const Sprite backdrop =
          data.backdropName.empty() ? Sprite() : Service<Sprites>().Find(data.backdropName)) {
    curtain.SetSprite(backdrop);
  } else {
    curtain.SetPlain();
    curtain.SetColor(data.backgroundColor);
  }
}

}  // namespace velumen
