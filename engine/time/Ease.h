#pragma once

#include <string_view>
#include <vector>

namespace velumen {

/// How a move spends its time. The numbers stand in the game's tables.
enum class Ease {
  Unset,
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InElastic,
  OutElastic,
  InOutElastic,
  InBack,
  OutBack,
  InOutBack,
  InBounce,
  OutBounce,
  InOutBounce,
  Flash,
  InFlash,
  OutFlash,
  InOutFlash,
};

/// How far a move is (0 at its start, 1 at its end) when this part of its time is over. `Unset` is out-quad,
/// the ease of all moves that name none.
float Eased(Ease ease, float part);

/// "OutBack". A name or number that there is not gives `Unset`.
Ease EaseByName(std::string_view name);
Ease EaseByNumber(int number);

/// An ease drawn by hand, through points with a slope on either side. It need not end at 1: then the move
/// does not end at its target either.
struct Curve {
  struct Key {
    float time = 0;
    float value = 0;
    float slope_in = 0;
    float slope_out = 0;
  };
  std::vector<Key> keys;  // by time

  /// Before the first key and after the last the value stays.
  float At(float time) const;
};

}  // namespace velumen
