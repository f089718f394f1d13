#pragma once

#include <vector>

#include "engine/draw/Graphic.h"

namespace velumen {

class Stage;

/// What an object inherits from those above it, as far as drawing and touch go.
struct Surroundings {
  static constexpr int kNone = -1;

  Stage* stage = nullptr;
  Place::Standing standing;
  Order order;
  float alpha = 1;
  int clip = kNone;         ///< in `Stage::Clips`
  int sprite_mask = kNone;  ///< in `Stage::Stencils`
  bool takes_touches = true;
  bool on_canvas = false;
  bool overlay = false;
};

/// All active graphics in the order they are drawn, `Service<Stage>()`. The list is made by one walk down the
/// tree, when it is asked for and something has changed since the last.
class Stage {
 public:
  struct Item {
    Graphic* graphic;
    Surroundings here;
  };
  struct Clip {
    Matrix world;
    Rect rect;
    bool overlay;
    int outer = Surroundings::kNone;
  };
  struct Stencil {
    Matrix uv_to_world;
    SharedTexture texture;
    std::uint64_t look;  ///< another for each mask and each sprite that it is given
  };

  /// The lowest first. Good until anything changes.
  const std::vector<Item>& Items();
  /// The list that `Items` gave last, for those who must not have it made anew under their hands.
  const std::vector<Item>& ItemsAsTheyWere() const { return items; }
  const std::vector<Clip>& Clips() const { return clips; }
  const std::vector<Stencil>& Stencils() const { return stencils; }

  /// For components, during the walk.
  void Add(Graphic& graphic, const Surroundings& here);
  void MaskChildren(Clip clip) { clips.push_back(clip); }
  void MaskChildren(Stencil stencil) { stencils.push_back(std::move(stencil)); }

 private:
  void Walk(const Object& object, Surroundings here);

  std::vector<Item> items;
  std::vector<Clip> clips;
  std::vector<Stencil> stencils;
  std::uint64_t made_at = 0;
};

/// All graphics that a finger at this screen point hits, the top-most first. Left out are those that take no
/// touches, those in a group that takes none, and what a mask cuts away.
std::vector<Ref<Graphic>> GraphicsAt(Vec2 screen_point);

}  // namespace velumen
