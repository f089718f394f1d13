#pragma once

#include "sample/server/Rules.h"

namespace velumen::sample {

/// What the server keeps of the player's house. Good until the next `Kept` of another feature.
Json& HouseOf(Call& call);

/// A wizard's room: "understanding_degree", "understanding_count", "wearing_card_id" and
/// "wearing_costume_id". Refuses the request for anybody else.
Json& RoomOf(Call& call, int chara_id);

/// The end of the period of so many hours, counted from midnight, in which `now` lies.
DateTime EndOfPeriod(DateTime now, int hours);

/// How far the house's guide has come.
enum class HouseGuide { Begun = 0, Stroked = 10, BackAtTop = 20, Over = 30 };
inline constexpr char kHouseGuideKey[] = "wizards_house_tutorial_status";

}  // namespace velumen::sample
