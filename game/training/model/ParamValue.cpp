/*
 * Does the arithmetic of the five parameters through one table of member pointers, so that lookup
 * by type and the operators all walk the same fields.
 */
#include "game/training/model/ParamValue.h"

#include <stdexcept>

#include "engine/values/Numbers.h"

namespace velumen::Ikusei {

namespace {

// The order is that of `ParamType`, since `FieldOf` turns a type into an index here. `Of` and
// `ToList` keep the same order.
constexpr int ParamValue::* kFields[] = {&ParamValue::passionVal, &ParamValue::happyVal,
                                         &ParamValue::relaxVal, &ParamValue::coolVal, &ParamValue::prideVal};

int ParamValue::* FieldOf(ParamType type) {
  // Passion counts as number 1 and so lands on index 0. Types outside the range give null, which
  // the callers test before use.
  return type >= ParamType::Passion && type <= ParamType::Pride ? kFields[ToInt(type) - 1] : nullptr;
}

}  // namespace

ParamValue ParamValue::Of(std::span<const int> values) {
  if (values.size() < std::size(kFields)) throw std::out_of_range("fewer than five parameters");
  return {values[0], values[1], values[2], values[3], values[4]};
}

int ParamValue::GetVal(ParamType type) const {
  const auto field = FieldOf(type);
  return field ? this->*field : 0;
}

void ParamValue::SetVal(ParamType type, int value) {
  if (const auto field = FieldOf(type)) this->*field = value;
}

ParamValue ParamValue::operator+(const ParamValue& other) const {
  ParamValue sum = *this;
  for (const auto field : kFields) sum.*field += other.*field;
  return sum;
}

ParamValue ParamValue::operator-(const ParamValue& other) const {
  ParamValue difference = *this;
  for (const auto field : kFields) difference.*field -= other.*field;
  return difference;
}

ParamValue ParamValue::operator*(float factor) const {
  ParamValue product;
  // Losses are rounded down too: -5 × 0.5 is -2.5 and becomes -3.
  for (const auto field : kFields) product.*field = FloorToInt(static_cast<float>(this->*field) * factor);
  return product;
}

}  // namespace velumen::Ikusei
