#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/objects/SingletonComponent.h"

namespace velumen {

class Live2DControllerQx;

/// The kinds of screen that show a partner, each at its own size and height. `ikusei` is training.
enum class Live2DScene { home, ikusei, story, profile, cooking, wizardRoom, scenarioCardSelect };

struct Live2dTexture {
  SharedTexture texture;
  bool active = false;
  int num = 0;  ///< its place in the pool, which changes when others are released
};

/// Builds the illustrated partners. Each is filmed by a camera of its own, far from all else, so that it
/// fades as one picture.
///
///     partner = Live2DManager::Instance()->GenerateLive2D("isetin_main", parent, {}, Live2DScene::home,
///     true); if (partner) partner->Fade(1, 0.25f);
class Live2DManager : public ManagerComponent<Live2DManager> {
 public:
  void Build() override;
  /// Takes the measures of the screen. It does so by itself when it is made and when the window changes.
  void Initialize();

  /// Invisible until it is faded in. None if the model is not loaded, or damaged. `position` is in canvas
  /// units; with `unloadResource`, textures that nobody uses are freed a while after it is gone.
  Ref<Live2DControllerQx> GenerateLive2D(const std::string& file, const Ref<Object>& parent, Vec2 position,
                                         Live2DScene scene, bool unloadResource = true);
  /// Loads the model first. `made` gets none if there is no such model, or the parent is gone by then.
  void LoadLive2D(const std::string& file, const Ref<Object>& parent, Vec2 position, Live2DScene scene,
                  Callback<Ref<Live2DControllerQx>> made);

  static bool CheckIsChild(std::string_view file);
  /// In the world of the models' cameras.
  static float GetLive2DYOffset(bool child, Live2DScene scene, std::string_view file);
  static float GetSizeOffset(Live2DScene scene);

  /// How long a canvas unit is in that world.
  float WorldFactor() const { return world_factor; }
  /// The size of the image that shows a model.
  Vec2 RawSizeDelta() const { return raw_size_delta; }

  // ---- The pool of textures ----

  std::shared_ptr<Live2dTexture> GetRenderTexture();
  void DisactiveTexture(int num);
  void ReleaseUnusedTexture();
  /// Does that in five seconds; so models that leave together cause it once.
  void UnloadUnusedAssets();

 private:
  Ref<Object> MakeCamera();

  std::vector<std::shared_ptr<Live2dTexture>> live2DTextures;
  int live2dnum = 0;
  float world_factor = 0;
  int texture_width = 720, texture_height = 1280;
  float camera_size = 0;
  Vec2 raw_size_delta;
  bool isUnloading = false;
};

}  // namespace velumen
