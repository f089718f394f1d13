#pragma once

#include <span>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"

namespace velumen {

class Graphic;

/// The large pictures behind the top screen. One stands still; several take turns, panning and zooming.
class GachaBannerAnimation : public Component {
 public:
  void SetBackgroundImages(std::span<const std::string> names, std::span<const Vec2> positions,
                           const std::vector<bool>& shaded);
  void OnDisable() override { _cts.Cancel(); }

 private:
  Task SlideShow();

  Link<Object> bgTransform{this, "pictures"};
  Link<Graphic> effImage{this, "flash"};
  TemplateLink bannerImagePrefab{this, "picture"};
  std::vector<Ref<Object>> _backgroundImageList;
  Scope _cts;
};

}  // namespace velumen
