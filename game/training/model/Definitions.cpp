/*
 * Turns the id of a special command into its name by using its number as the place in a table.
 */
#include "game/training/model/Definitions.h"

namespace velumen::Ikusei {

std::string NameOf(SpecialCommandId id) {
  // The order is the meaning: a name put in between would shift all those behind it, so a new one
  // belongs at the end.
  constexpr const char* kNames[] = {"None",
                                    "Talk",
                                    "Dance",
                                    "Prophecy",
                                    "Dreaming",
                                    "Sagasu",
                                    "Garden",
                                    "Hirameki",
                                    "Hunt",
                                    "Report",
                                    "Potion",
                                    "Chousa",
                                    "Adventure",
                                    "InstructBook",
                                    "Ship",
                                    "Memories",
                                    "Osasoi",
                                    "Assembly",
                                    "Omotenashi",
                                    "Teaparty",
                                    "Fishing",
                                    "Houboku",
                                    "MagicalHouseGarden"};
  // Answered before the table is looked at.
  if (id == SpecialCommandId::LimitedSpot) return "LimitedSpot";
  // 1 gives "Talk" and 22 "MagicalHouseGarden"; an id beyond either end of the table gives its
  // number as text, so the result is never empty.
  return ToInt(id) >= 0 && ToInt(id) < std::ssize(kNames) ? kNames[ToInt(id)] : std::to_string(ToInt(id));
}

}  // namespace velumen::Ikusei
