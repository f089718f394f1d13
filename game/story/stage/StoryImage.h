#pragma once

#include <optional>
#include <string>

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"

namespace velumen {

/// One picture on a story's stage, with a layer of its own: `Instantiate<StoryImage>(parent)`.
class StoryImage : public Component {
 public:
  Ref<Image> img() const { return Node().Find<Image>(); }
  Ref<Canvas> canvas() const { return Node().Find<Canvas>(); }

  /// At its own size. One that is not loaded shows nothing, and gives false.
  bool ShowPicture(const std::string& file);

  /// How far a wipe has run: 0 hidden, 1 shown.
  static constexpr char kWipe[] = "_AlphaValue";
  /// For a script's `fadeType`. None for a plain fade.
  static std::optional<Material> GetMaterialByFadeType(std::string_view fade_type);
  /// Compiling takes longer than a frame: call it behind the curtain.
  static void AddWipeShader();
};

}  // namespace velumen
