#pragma once

#include <memory>

#include "engine/draw/Order.h"
#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"

namespace velumen {

class Animator;
class Camera;
class Canvas;
class Figure;
class Image;
class Liveliness;
class Material;
struct Live2dTexture;

/// One illustrated partner on a screen, as `Live2DManager` builds it. Destroy its object to be rid of it.
/// Positions are in canvas units. "Tere" is a blush: "hoppe" of the cheeks, "mimi" of the ears.
class Live2DControllerQx : public Component {
 public:
  static constexpr float kMotionFade = 0.75f;
  static constexpr float kExpressionFade = 0.35f;

  void Init(const Ref<Figure>& model, const Ref<Camera>& camera, std::shared_ptr<Live2dTexture> texture,
            Vec2 position, float y_offset, float size_offset, bool unloadResource);

  void Build() override { ResetAlpha(); }
  void OnEnable() override;
  void OnDisable() override;
  void OnAnimated() override;
  void OnDestroy() override;

  // ---- Where and how it is seen ----

  void SetPos(Vec2 position);
  Tween Move(Vec2 position, float time);
  /// In the world of its camera.
  Vec2 GetRealPosVector(Vec2 position) const;
  /// On top of the size that it has on this kind of screen.
  void SetScale(float scale, float time);

  /// Until these are set, it is drawn where it stands in the tree.
  void SetLayer(int order);
  void SetSortingLayer(Layer layer);
  int GetOrderInLayer() const;
  void SetMaterial(const Material& material);

  void ResetAlpha();
  /// Switches its object on, and off again once it has faded to 0. A later fade takes over from an earlier
  /// one, whose `done` still comes on time.
  Tween Fade(float alpha, float time, Ease ease = Ease::Linear, Callback<> done = {});

  Ref<Figure> GetFigure() const { return figure; }
  Ref<Animator> GetAnimator() const { return live2dAnimator; }

  // ---- Motions and expressions. An empty name does nothing. ----

  /// A name with "sp_" is a special motion, which moves mouth and eyes itself.
  void PlayAnimation(std::string_view name, float fade = kMotionFade);
  void PlayExpression(std::string_view name, float fade = kExpressionFade);
  void ResetMotion();
  /// "tere_hoppe_on", "tere_mimi_on", "tere_on"; any other name takes both away.
  void PlayTere(std::string_view name);
  /// Keeps blinking and breathing out of the way of a motion that was started on the animator itself.
  void DisableOverride() { setDisableOverride = true; }
  /// Gives whether it is a special motion.
  bool SetEnabledMouthMotionComponent(std::string_view motion);
  void PlaySpecialMouth(std::string_view name);

  // ---- Speaking ----

  /// As `AudioManager::PlayVoice`, with the mouth following it.
  Sound PlayVoice(std::string file, Callback<Sound> started = {}, Callback<> ended = {});
  /// Stops the voice that it spoke before.
  void SetLipsAudioSource(const Sound& voice);
  /// Mouths a line that has no voice. Gives the seconds of its stretches: speaking and pausing by turns.
  std::vector<float> ReadText(std::string_view text);
  void StopReadText();
  void StopFadeMouth() { temp_tween.Kill(); }

  // ---- Following the finger ----

  /// `center`: where on the screen, from (-1, -1) to (1, 1), the finger counts as straight ahead.
  void AddLookFunction(Vec2 center = {});
  void LookFunction(bool on);
  void RemoveLookFunction() { LookFunction(false); }
  void SetLookFunctionPlusVec(Vec2 offset, Vec2 canvas_size);

 private:
  enum AnimatorLayer { kMotionLayer, kExpressionLayer, kSpecialMouthLayer };

  void ShowTexture();
  void HandBackBlinkAndBreath();
  void LipsTextControl(std::size_t index);
  Tween MoveMouthTo(float opening, float seconds);
  Vec2 LookTarget() const;

  Link<Image> raw_img{this, "raw_img"};
  Ref<Figure> figure;
  Ref<Animator> live2dAnimator;
  Ref<Liveliness> life;
  Ref<Camera> live2d_cam;
  std::shared_ptr<Live2dTexture> render_tex;
  float y_offset = -0.25f;
  float size_offset = 1;
  bool unloadResource = false;
  bool is_collaboration = false;
  int fades = 0;

  // False until a frame has been seen: there is nothing to cross-fade from before that.
  bool first_anim_play = false, first_exp_play = false;
  bool setDisableOverride = false;
  float ref_time = 0, eye_time_check = 0.85f;

  Vec2 tere;  // cheeks and ears
  Tween tere_tween;

  std::vector<float> lips_times;
  Tween function_tweener, temp_tween;

  std::optional<Vec2> look_center;  // none until it is asked to look
  bool isReturnZero = false;
  Tween lookTween;
};

}  // namespace velumen
