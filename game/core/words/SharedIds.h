#pragma once

#include "game/data/Ids.h"

/// The ids that the code knows by name.
namespace velumen::Util {

// In a party's slot, in place of a card.
inline constexpr int party_null_card = -1;
inline constexpr int party_friend_card = -2;

inline constexpr ItemID en{1};         ///< the game's money
inline constexpr ItemID mana_ishi{2};  ///< free mana stones
inline constexpr ItemID mana_ishi_paid{3};
inline constexpr ItemID tp_recover_l{4}, tp_recover_m{5}, tp_recover_s{6};
inline constexpr ItemID mp_recover_l{7}, mp_recover_m{8}, mp_recover_s{9};
inline constexpr ItemID event_open_key{16}, only_event_open_key{10413};
inline constexpr ItemID mission_point{17};
inline constexpr ItemID phonograph_ticket{21};
inline constexpr ItemID droplet_item{22};
inline constexpr ItemID vote_item{11000};
inline constexpr ItemID box_gacha_icon{12000};
inline constexpr ItemID bingo_item{13000};
inline constexpr ItemID dungeon_item{14000};
inline constexpr ItemID rovora_key{14002}, rovora_masic_ball{14003}, rovora_contact_recovery{14004};
inline constexpr ItemID premium_stone{20000};

// Training spots.
inline constexpr ResinId Spot3ResinId{3};
inline constexpr ResinId ObservatoryResinId{16};
inline constexpr ResinId MagicalHouseResinId{23};

}  // namespace velumen::Util
