#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/minichara/growth/chart/RadarScale.h"

namespace velumen {

class Image;
class Label;

/// The chart of a mini character's parameters and skills, before and after growing, with a plate at each
/// axis. The piece `RadarChart` is one.
class RadarChartViewController : public Component {
 public:
  /// By axis.
  using Values = std::array<int, RadarScale::kAxes>;
  struct State {
    Values before{}, after{};
    Values cap_before{}, cap_after{};
    /// Its plate is lit and its point a star.
    int selected = -1;
    bool shows_caps_in_text = false;
  };

  void Build() override;
  void Show(const State& to);
  /// The shapes grow for a second: out of the middle, or from before to after.
  void AnimateFromCentre() { Animate(true); }
  void AnimateFromBefore() { Animate(false); }
  bool IsAnimating() const { return !animation.IsOver(); }

  /// By axis. Each is a `QxButton`.
  Links<Object> plates{this, "axis"};

 private:
  using Points = std::array<Vec2, RadarScale::kAxes>;
  Points PointsOf(const Values& values) const;
  void Animate(bool from_centre);
  void Draw(const Points& before, const Points& after);
  void ShowPlate(int axis);

  Link<Object> web{this, "web"}, shapes{this, "shapes"};
  Links<Image> points{this, "point"};
  Links<Label> parameterPointTexts{this, "axisValue"};
  Links<Label> parameterRankTexts{this, "axisRank"};
  Links<Object> parameterMaxObjects{this, "axisMax"};

  State state;
  Tween animation;
};

/// In the colour of a gain on night paper, if it is one.
std::string AsGain(const std::string& text, bool is_gain = true);

}  // namespace velumen
