#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Matrix.h"
#include "engine/draw/Material.h"

namespace velumen {

/// One compiled shader.
class Program {
 public:
  /// The units to which textures are bound. Those of a material follow.
  enum Unit { kMainUnit, kMaskUnit, kFirstMaterialUnit };

  /// `shade`: as given to `Shaders`. Throws with the compiler's words.
  Program(std::string_view shade, bool masked);
  ~Program();
  Program(const Program&) = delete;

  /// `viewport`: as given to the driver, in the target's pixels.
  void Use(const Rect& viewport) const;
  void SetMask(const Matrix& pixel_to_uv) const;
  /// `bind` is given no texture for one that the material has not set.
  void SetValues(const Material& material, const std::function<void(Texture*, int unit)>& bind) const;

 private:
  struct Uniform {
    std::string name;
    unsigned type;
    int location;
  };
  void FindUniforms();

  unsigned id = 0;
  int margin_location = -1, viewport_location = -1, mask_location = -1;
  std::vector<Uniform> uniforms;
};

}  // namespace velumen
