#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/training/model/Definitions.h"

namespace velumen {
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// A parameter on its way from one value to another.
struct ParamChange {
  ParamType type = ParamType::None;
  int before = 0, after = 0;

  int Gain() const { return after - before; }
};

/// The largest gain first; equal ones keep their order.
std::vector<ParamChange> ByGain(std::vector<ParamChange> changes);

/// One parameter within its rank: icon, name, letter and bar.
class ParamGauge : public Component {
 public:
  /// What a lesson would bring blinks beyond what there is.
  void Preview(const ParamChange& change);
  /// The value before, with the gain in figures.
  void Show(const ParamChange& change);
  /// From there to the value after, through the ranks.
  void Animate(const ParamChange& change, float duration);
  /// The end of the filled part, on the screen.
  Vec2 BarEnd() const;

 private:
  void Begin(ParamType type);
  void SetValue(int value);

  Link<Image> paramIcon{this, "paramIcon"};
  Link<Label> paramName{this, "paramName"};
  Link<Label> leftScore{this, "leftScore"};
  Link<Label> numText{this, "numText"};
  Link<Image> bar{this, "bar"};
  Link<Image> growBar{this, "growBar"};
  Tween moving;
};

}  // namespace velumen::Ikusei
