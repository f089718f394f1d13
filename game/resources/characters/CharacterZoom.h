#pragma once

#include <string>

#include "engine/base/Vec2.h"
#include "engine/templates/Link.h"
#include "game/data/CharaId.h"

namespace velumen {

class Live2DControllerQx;

/// Brings a model nearer, and with it the areas at which it is touched. It stands on the group of those
/// areas; its template says how the model stands on that screen while it is far.
///
///     <CharacterZoom screen="Home" areasY="0" tall.areasY="63" active="false"> head_tap, hand_tap0 … </…>
class CharacterZoom : public Component {
 public:
  /// Puts the model in its place, fits the areas to it and switches them on.
  void Adopt(Ref<Live2DControllerQx> model, CharaId chara, bool adult);
  /// From 0, the whole figure, to 1, its face from near. It also holds for the next model.
  void SetNearness(float to);

 private:
  Vec2 ModelPosition() const;

  Link<Object> head_tap{this, "head_tap"};
  Links<Object> hand_tap{this, "hand_tap"}, body_tap{this, "body_tap"};
  OptionalLink<Object> lowerBody{this, "lowerBody"}, foot_tap{this, "foot_tap"};
  /// As `Live2dPositionController` knows it.
  Setting<std::string> screen{this, "screen"};
  Setting<float> minLive2DSize{this, "leastScale", 1};
  /// On top of the model's own height; the height of the areas; and on top of that for the twins.
  Setting<float> modelY{this, "modelY"}, areasY{this, "areasY"};
  Setting<float> grownTwinY{this, "grownTwinY", 179.2f}, childTwinY{this, "childTwinY"};
  /// Of model and areas together, to make room for the screen's furniture.
  Setting<Vec2> shift{this, "shift"};

  Ref<Live2DControllerQx> live2d;
  CharaId chara_id{};
  bool is_adult = false;
  float nearness = 0;
};

}  // namespace velumen
