/*
 * Numbers the conditions of tasks by position, counting from 0, so `login` is 4. A member put in
 * between would shift the number of each one after it.
 */
#pragma once

namespace velumen {

/// What a task asks for.
enum class IraiType : int {
  none,
  ikusei,
  training_play,
  training_win,
  login,
  mini_chara_get,
  sage_class,
  yakusai,
  story,
  chara,
  user_rank,
  card,
  irai_all_clear,
  syougou,
  mini_chara,
  friend_follow,
  point_gacha,
  transfer,
  mission_play,
  ikusei_country,
  affection_level_35,
  reprint_event_yakusai,
  parent_task,
  sr_tokusei_white,
  sr_tokusei_red,
  sr_tokusei_green,
  sr_tokusei_blue,
  sr_tokusei_purple,
  cooking,
  cooking_food,
  card_kyoka,
};

}  // namespace velumen
