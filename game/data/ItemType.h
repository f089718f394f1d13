/*
 * Numbers the kinds of items, each value written out, so that adding or moving a member leaves the
 * others unchanged.
 */
#pragma once

namespace velumen {

/// The kind of an item. Ikusei is training; a yakusai is a disaster.
enum class ItemType : int {
  normal = 0,
  tp_recover = 1,
  mp_recover = 2,
  ikusei = 3,
  mission = 4,
  power_up = 5,
  gacha_ticket = 6,
  story_key = 7,
  event_point = 8,
  gacha_point = 9,
  mission_point = 10,
  cook = 11,
  special_command = 12,
  vote = 13,
  event_money = 14,
  yakusai_appearance_rate = 15,
  premium_stone = 16,
  box_gacha = 17,
  premium_stone_set_icon = 18,
  synthesis_time_shortering = 19,
  super_class_yakusai_appear_up = 20,
  multiple_replay_event_point = 21,
  bingo = 22,
  phonograph_ticket = 23,
  droplet = 24,
  growth_limit_release_item = 25,
  // From here the numbers have gaps: 26 to 28, 30 and 33 have no member, so the last value is no
  // count.
  disaster_fixed_item = 29,
  dungeon_item = 31,
  rovora_key = 32,
  selectable_gacha_ticket = 34,
  priorty_consumption_gacha_item = 35,
  contact_point_recover_item = 36,
};

}  // namespace velumen
