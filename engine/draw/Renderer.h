#pragma once

#include <map>
#include <memory>

#include "engine/base/Color.h"
#include "engine/draw/Texture.h"

namespace velumen {

class View;

/// Draws the screen and what cameras film for it, `Service<Renderer>()`. It draws only when asked: the window
/// asks in every frame, a test when it wants to see.
class Renderer {
 public:
  Renderer();
  ~Renderer();

  /// Brings the picture of the screen up to date. Gives whether it is another than before.
  bool Draw();
  /// That picture, in window pixels. None before the first `Draw`.
  const SharedTexture& ScreenTexture() const { return screen; }

  /// The screen as it is now.
  Picture TakePicture();
  /// What a camera's texture holds, filmed now if its camera is active.
  Picture TakePicture(const SharedTexture& target);

  /// Returns when the driver is through with all that was asked of it. A time taken without it says nothing.
  void Finish();

  /// How many pixels the last `Draw` drew again, those of cameras included.
  float PixelsDrawn() const { return pixels_drawn; }

  /// Off: every picture is drawn whole. Both ways look the same.
  bool draws_changes_only = true;

 private:
  struct Filmed {
    std::weak_ptr<Texture> target;
    std::unique_ptr<View> view;
    std::uint64_t pass = 0;
  };
  void BeginPass();
  void DrawScreen();
  void Film(const SharedTexture& target);

  SharedTexture screen;
  std::unique_ptr<View> screen_view;
  std::map<const Texture*, Filmed> filmed;
  std::uint64_t pass = 0;
  std::uint64_t drawn_at = 0;
  float pixels_drawn = 0;
};

}  // namespace velumen
