#pragma once

#include <string>

namespace velumen {

/// A character of the roster: the 21 wizards, then the supporting characters.
enum class CharaId : int {
  none = 0,
  isetin = 1,
  roland = 2,
  beni = 3,
  odwin = 4,
  nora = 5,
  noen = 6,
  sera = 7,
  hoglen = 8,
  sifrin = 9,
  ruoting = 10,
  qingtang = 11,
  alu = 12,
  yunshan = 13,
  violet = 14,
  duranti = 15,
  coli = 16,
  pedora = 17,
  tasia = 18,
  samir = 19,
  milaho = 20,
  urda = 21,
  sage = 22,
  sage2 = 23,
  glenway = 24,
  tiko = 25,
  oroma = 26,
  watsan = 27,
};

/// The wizards have the ids from 1 to this.
constexpr int kMainCharaCount = 21;

/// With what the character's file names begin. Until the tables are there, that is the member's name.
std::string NameKey(CharaId id);

}  // namespace velumen
