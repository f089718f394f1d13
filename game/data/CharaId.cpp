#include "game/data/CharaId.h"

#include <iterator>

namespace velumen {

std::string NameKey(CharaId id) {
  static constexpr const char* kNames[] = {
      "none",    "isetin",   "roland", "beni",    "odwin",   "nora",    "noen",  "sera",   "hoglen", "sifrin",
      "ruoting", "qingtang", "alu",    "yunshan", "violet",  "duranti", "coli",  "pedora", "tasia",  "samir",
      "milaho",  "urda",     "sage",   "sage2",   "glenway", "tiko",    "oroma", "watsan"};
  const int number = static_cast<int>(id);
  return number >= 0 && number < std::ssize(kNames) ? kNames[number] : std::to_string(number);
}

}  // namespace velumen
