#pragma once

#include "engine/templates/Link.h"
#include "game/training/places/fishing/FishingDataManager.h"

namespace velumen {
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// Empty without a fish.
std::string PictureOf(FishingFishType fish);

/// The river in the place's panel: the fish at its size, what it holds, and the chance to catch it.
class FishingTerminal : public Component {
 public:
  void Build() override;
  void Show(const FishingDataManager& run);

 private:
  Link<Object> tackle{this, "tackle"};
  Link<Image> fishImage{this, "fishImage"};
  Link<Label> sizeText{this, "sizeText"};
  Links<Image> paramImage{this, "paramImage"};
  Link<Image> probBaseImage{this, "probBaseImage"};
  Link<Label> probText{this, "probText"};
};

}  // namespace velumen::Ikusei
