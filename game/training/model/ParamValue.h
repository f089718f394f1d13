#pragma once

#include <span>
#include <vector>

#include "game/training/model/Definitions.h"

namespace velumen::Ikusei {

/// The five parameters as one value, or a gain in each.
struct ParamValue {
  int passionVal = 0;
  int happyVal = 0;
  int relaxVal = 0;
  int coolVal = 0;
  int prideVal = 0;

  /// Its first five. Throws if it has fewer.
  static ParamValue Of(std::span<const int> values);
  std::vector<int> ToList() const { return {passionVal, happyVal, relaxVal, coolVal, prideVal}; }

  // What is none of the five reads as 0 and takes nothing.
  int GetVal(ParamType type) const;
  void SetVal(ParamType type, int value);
  void AddVal(ParamType type, int value) { SetVal(type, GetVal(type) + value); }
  int GetTotalVal() const { return passionVal + happyVal + relaxVal + coolVal + prideVal; }

  ParamValue operator+(const ParamValue& other) const;
  ParamValue operator-(const ParamValue& other) const;
  /// Each in single precision and rounded down: 100 × 0.53 is 52. So the order of factors matters.
  ParamValue operator*(float factor) const;
  ParamValue& operator*=(float factor) { return *this = *this * factor; }

  friend bool operator==(const ParamValue&, const ParamValue&) = default;
};

}  // namespace velumen::Ikusei
