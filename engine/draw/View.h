#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/draw/Batcher.h"
#include "engine/draw/Damage.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Stage.h"

namespace velumen {

/// The picture that one camera makes. It remembers what it drew where, and draws again only the rectangles in
/// which something is another than last time: in order, with all that lies in them.
class View {
 public:
  struct Lens {
    Matrix scene;                   ///< from the world to the middle of the picture, in pixels, y up
    std::optional<Matrix> overlay;  ///< the same for overlays, if it shows them
    Color background;
  };
  /// Brings a texture up to date before it is shown.
  using Prepare = std::function<void(const SharedTexture&)>;

  /// Gives how many pixels it drew again.
  float Draw(Texture& target, const Lens& lens, const Prepare& prepare);
  /// The next picture is drawn whole.
  void Forget() { background.reset(); }

 private:
  /// A graphic as it is in the picture.
  struct Shown {
    LifeId graphic;
    Matrix to_pixels;
    float alpha;
    std::uint64_t look;  // a hash of all else that decides its pixels
    Rect pixels;
    const Stage::Item* item;  // this and the rest: within the frame only
    int opening;
    Color tint;
  };
  /// A clip mask with all masks round it, in pixels.
  struct Opening {
    std::vector<HalfPlane> edges;
    Rect bounds;
    std::uint64_t look = 0;
  };

  /// The way by which a graphic gets into the picture.
  struct Way {
    Matrix world_to_pixels;
    int opening;
    Color tint;
  };

  const Matrix& ToPixels(bool overlay) const { return overlay ? overlay_to_pixels : scene_to_pixels; }
  void PlaceOpenings();
  int AddOpening(int outer, const Rect& rect, const Matrix& to_pixels);
  void Look(const Stage::Item& item, const Way& way, const Prepare& prepare);
  bool LookThrough(const Stage::Item& image, const Matrix& to_pixels, const Prepare& prepare);
  static bool CanBeSeen(const Stage::Item& item);
  Damage Compare();
  void AddPatch(const Rect& area);
  bool Covers(const Shown& shown, const Rect& area) const;
  void AddQuads(const Shown& shown);
  Drawing::Manner MannerOf(const Shown& shown, const Mesh::Run& run) const;

  Stage* stage = nullptr;
  Texture* target = nullptr;
  Rect whole;
  Matrix scene_to_pixels, overlay_to_pixels;
  std::optional<Color> background;
  std::vector<Opening> openings;
  std::vector<Shown> now, before;
  std::vector<std::uint32_t> index_by_life;  // where in `before` the graphic of a life's slot may be
  Drawing drawing;
  Batcher batcher;
  std::vector<Quad> pieces;
  std::vector<Drawing::Corner> corners;
};

}  // namespace velumen
