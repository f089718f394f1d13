#pragma once

#include <string>

#include "engine/figures/Figure.h"
#include "game/data/Ids.h"
#include "game/resources/characters/MiniKyaraAnimation.h"

namespace velumen {

/// A mini character ("kyara"), a beast or a Disaster. Its object is at its feet: move, scale and destroy
/// that. At scale 22 a mini is about 300 canvas units tall, with its hat.
///
///     guide = InstantiateMiniKyaraDirect(MissionCharaId{24}, parent, 22, {-560, 0});
///     if (guide) guide->PlayAnimation(MiniKyaraAnimation::walk);
class QxMiniKyara : public Component {
 public:
  /// The figure stands on the first child of this object.
  void Init(float scale, const Ref<Object>& parent, Vec2 position, bool disableParticle);

  /// The figure is drawn just above this order. Until then it is drawn where it stands in the tree.
  void SetOrderInLayer(int order, Layer layer);
  void SetMaterial(const Material& material) { figure->SetMaterial(material); }

  /// `walk` and `run` go on until they are stopped; after any other it goes back to what it did.
  void PlayAnimation(MiniKyaraAnimation animation);
  /// `win`, or `lose`; who has lost stays so until the next motion.
  void PlayOutcome(bool won);
  void StopAnimation(MiniKyaraAnimation animation);
  void PlayIdleNoWeapon() { SetTrigger("IDLE_NO_WEAPON"); }
  void PlayWinNoWeapon() { SetTrigger("WIN_NO_WEAPON"); }

  /// Moments of a motion; they hold at speed 0.
  void CloseEye() { SetMotionTime("idle", 0.3f); }
  void PoseAttack() { SetMotionTime("attack", 0.62f); }
  void SetMotionTime(std::string_view state, float normalized_time) {
    PlayAnimator(state, 0, normalized_time);
  }
  void PlayAnimator(std::string_view state, int layer, float normalized_time);
  /// The same, after forgetting all triggers and flags.
  void ForcePlayAnimation(std::string_view state, int layer, float normalized_time);

  void SetTrigger(std::string_view name) { animator()->SetTrigger(name); }
  void SetBool(std::string_view name, bool on) { animator()->SetBool(name, on); }
  void SetAnimatorSpeed(float speed) { animator()->SetSpeed(speed); }

  Ref<Animator> animator() const { return figure->GetAnimator(); }
  Ref<Figure> GetFigure() const { return figure; }

 private:
  Ref<Figure> figure;
  bool disableParticle = false;
};

/// "mission_chara_24"
std::string MiniKyaraFile(MissionCharaId id);

/// None if the parent is gone, or `ResourceManager` has not loaded the model, or it is damaged.
Ref<QxMiniKyara> InstantiateMiniKyaraDirect(const std::string& file, const Ref<Object>& parent, float scale,
                                            Vec2 position = {}, bool disableParticle = false);
Ref<QxMiniKyara> InstantiateMiniKyaraDirect(MissionCharaId id, const Ref<Object>& parent, float scale,
                                            Vec2 position = {}, bool disableParticle = false);
/// Loads the model first. `made` comes also with none.
void LoadMiniKyara(const std::string& file, const Ref<Object>& parent, float scale, Vec2 position,
                   Callback<Ref<QxMiniKyara>> made);

}  // namespace velumen
