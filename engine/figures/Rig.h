#pragma once

#include "engine/animation/AnimationSet.h"
#include "engine/base/Matrix.h"

namespace velumen {

/// What a figure.json says: parts in a tree of joints, the parameters that move them, poses and motions. All
/// is in the figure's own units, y down, angles clockwise. sample/look/README.md describes the file.
struct Rig {
  /// Throws `std::runtime_error` if the text is damaged.
  static Rig Parse(std::string_view json);

  struct Parameter {
    std::string name;
    float least = 0, most = 0;
    std::vector<std::string> words;  ///< if it has any, its value is the number of one
  };
  /// What one unit of a parameter does to a part.
  struct Pull {
    int parameter = 0;
    float x = 0, y = 0, turn = 0, w = 0, h = 0, sway = 0;
    std::optional<float> alpha;
  };
  struct Condition {
    int parameter = 0;
    float from = 0, below = 0;
  };
  struct Part {
    std::string name;
    std::optional<int> parent;
    std::optional<Rect> at;  ///< none: only a joint
    Vec2 pivot;
    std::vector<Pull> by;
    std::vector<Condition> when;
  };

  Rect view;
  std::vector<Parameter> parameters;
  std::vector<Part> parts;         ///< from back to front
  std::vector<int> parents_first;  ///< all parts, each after the one it hangs on
  std::vector<std::string> marks;  ///< words by which the game tells kinds of figure apart
  /// Motions and poses. The first channels are the parameters; then come those of each part.
  AnimationSet animations;

  enum PartChannel { kTurn, kX, kY, kWidth, kHeight, kAlpha, kChannelsOfPart };
  int FirstChannelOf(int part) const { return static_cast<int>(parameters.size()) + part * kChannelsOfPart; }

  std::optional<int> FindParameter(std::string_view name) const;
  std::optional<int> FindPart(std::string_view name) const;

  /// From a part's place at rest to where it is.
  struct Joint {
    Matrix matrix;
    float alpha = 1;  ///< 0 for one that is not shown
  };
  /// A joint for each part, from a value for each channel.
  void Pose(std::span<const float> values, std::vector<Joint>& joints) const;
};

}  // namespace velumen
