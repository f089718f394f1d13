#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Program.h"

namespace velumen {

/// Quads in the pixels of a target (y down), sorted into batches that are drawn with one call each.
struct Drawing {
  struct Corner {
    Vec2 at, uv;
    std::array<std::uint8_t, 4> color;  // premultiplied
  };
  struct Manner {
    Texture* texture = nullptr;
    const Material* material = nullptr;
    Texture* mask = nullptr;
    Matrix pixel_to_mask;
    bool blends = true;
    bool shrunk = false;  ///< to less than half: it would sparkle without smaller copies of the texture

    friend bool operator==(const Manner&, const Manner&) = default;
  };
  struct Batch {
    Manner manner;
    std::size_t quads = 0;
  };
  /// A rectangle of the target, outside of which its batches leave all as it is.
  struct Patch {
    Rect area;
    std::optional<Color> clear;
    std::size_t batches = 0;
  };

  std::vector<Corner> corners;
  std::vector<Batch> batches;
  std::vector<Patch> patches;
};

/// The graphics driver, `Service<Gpu>()`. Asking for it is what starts the driver.
class Gpu {
 public:
  Gpu();
  ~Gpu();

  /// How many pixels a camera's texture really has.
  static Vec2 PixelsOf(const Texture& target);

  void Draw(Texture& target, const Drawing& drawing);
  Picture Read(Texture& target);
  /// Copies it into this part of the window, and makes the rest black.
  void Present(Texture& target, const Rect& area);
  /// Returns when all that was asked for has been drawn.
  void Finish();

  /// Those of `Shaders` that are new. One that fails is logged, and its materials have the plain look.
  void CompileShaders();

 private:
  GpuTexture& Send(Texture& texture);
  void SendPixels(Texture& texture);
  void Bind(Texture* texture, int unit, bool shrunk = false);
  void BindTarget(Texture& target);
  void Apply(const Drawing::Manner& manner, const Drawing::Manner* before, const Rect& viewport);
  void SendCorners(std::span<const Drawing::Corner> corners);
  const Program& ProgramFor(const Material* material, bool masked);
  void WarmUp(const std::string& shader);

  Texture white;
  unsigned vertex_array = 0, corner_buffer = 0, index_buffer = 0;
  std::size_t indexed_quads = 0;
  std::map<std::pair<std::string, bool>, std::optional<Program>> programs;  // by name, and masked or not
  std::size_t shaders_compiled = 0;
};

}  // namespace velumen
