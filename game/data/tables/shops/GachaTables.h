#pragma once

#include "engine/base/Color.h"
#include "engine/base/Vec2.h"
#include "game/data/tables/Table.h"

namespace velumen {

enum class GachaButtonId : int {};

enum class GachaFlagType : int {
  none,
  limited_time,
  constant_ticket_gacha,
  point,
  step,
  limited_replay,
  tutorial,
  beginners_only,
  limited_birthday,
  limited_ticket,
  limited_select,
  limited_campaign,
  ticket_gacha,
  selective_gacha,
  unpossessive_gacha,
  limited_selective_gacha,
};

/// What a draw is paid with.
enum class GachaTab : int { mana_ishi = 1, point, ticket, selective };
/// What a button promises (kakutei): a least rarity for all its cards or for one; or that it is once a day.
enum class GachaButtonTypeId : int {
  none,
  r_all,
  r_one,
  sr_all,
  ten_gachsr_onea,
  ssr_all,
  ssr_one,
  one_at_day
};
enum class GachaButtonColor : int { blue = 1, orange, lightBlue, green, navyBlue, purple };
/// The button of a variable step takes caption, colour and promise from the server.
enum class StepType : int { none, nomal_step, nomal_step_endless, variable_step, variable_step_endless };
enum class MultipleGachaId : int { none };

/// The draws (gacha).
class GachaTable {
 public:
  static constexpr int kIndex = 25;

  struct Info {
    GachaTab gacha_tab{};
    std::string gacha_name;
    GachaFlagType flag_type{};
    DateTime start_date, end_date;  ///< not set if it is open-ended
    std::string html_name;          ///< of its page; empty for none
    std::vector<std::string> banner_name;
    std::string mini_banner_name;
    Color particle_color;
    int item_shop_banner = 0;  ///< the shop in which its bonus item is spent
    MultipleGachaId multiple_gacha_id{};
    std::string gacha_logo_name;
    std::string textbanner_name;
    int no = 0;  ///< the highest comes first
    std::string short_banner_name;
    std::vector<Vec2> banner_pos;      ///< one for each banner
    std::vector<bool> gradation_flag;  ///< likewise: it is shaded above and below
  };

  void Read(const CSV& csv);

  const Info& GetInfo(GachaId id) const { return rows.Get(id); }

 private:
  RowMap<GachaId, Info> rows;
};

/// The buttons of each draw.
class GachaButtonTable {
 public:
  static constexpr int kIndex = 26;

  struct Info {
    GachaButtonId id{};
    GachaId gacha_id{};
    std::string name;
    int card_count = 0;
    std::string button_name;
    GachaButtonTypeId type_id{};
    GachaButtonColor color{};
    RewardGroupId reward_group_id{};  ///< what comes on top
    StepType step_type{};
    int select_gacha_flag = 0;       ///< 1: it offers cards of which one is kept
    ItemID priority_cost_item_id{};  ///< one of it pays instead, while the player has one
    GachaButtonColor priority_color{};
    bool only_unowned_gacha_flag = false;  ///< it gives only cards that the player does not hold
  };

  void Read(const CSV& csv);

  std::span<const Info> GetList(GachaId gacha_id) const { return rows.Get(gacha_id); }
  Info GetSingleGachaButton(GachaId gacha_id, GachaButtonId id) const;
  /// 0 for a draw that has none.
  GachaButtonId GetFirstButtonId(GachaId gacha_id) const;

 private:
  RowGroups<GachaId, Info> rows;
};

namespace DataManager {
inline const GachaTable& gacha_table() { return Table<GachaTable>(); }
inline const GachaButtonTable& gacha_button_table() { return Table<GachaButtonTable>(); }
}  // namespace DataManager

}  // namespace velumen
