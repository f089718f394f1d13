/*
 * Loads the draws and their buttons. A draw is kept under its own id, and its buttons are grouped
 * under the id of the draw, so a screen takes the draw first and then asks for its buttons.
 * Several cells of a draw pack a list joined by '#'; these are split while reading, so that
 * banners, positions and shading line up by index.
 */
#include "game/data/tables/shops/GachaTables.h"

#include <charconv>

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<GachaTable> registered_draws;
const RegisterTable<GachaButtonTable> registered_buttons;

/// "ff8000#0.5"
Color ParticleColor(const Cell& cell) {
  // The text needs a name of its own, because the parts are views into it.
  const std::string text = cell.Optional();
  if (text.empty()) return {};
  const std::vector<std::string_view> parts = Split(text, '#');
  // The alpha is read from the second part below, which relies on Refuse not returning.
  if (parts.size() < 2) cell.Refuse("a colour without its alpha");
  std::uint32_t rgb = 0;
  const char* const end = parts[0].data() + parts[0].size();
  // The whole part must be hexadecimal: "ff80zz" stops at the first z, short of the end, and gives
  // black instead of ff80.
  if (std::from_chars(parts[0].data(), end, rgb, 16).ptr != end) rgb = 0;
  return Color::Hex(rgb, TryParseFloat(parts[1]).value_or(0));
}

/// Of numbers joined by '#'; 0 where there is none.
float NumberAt(const Cell& cell, std::size_t place) {
  const std::string text = cell.Optional();
  const std::vector<std::string_view> parts = Split(text, '#');
  // A list may be shorter than the banners or have gaps: "#-40" gives 0 for the first place and
  // -40 for the second.
  if (place >= parts.size() || parts[place].empty()) return 0;
  const std::optional<float> number = TryParseFloat(parts[place]);
  if (!number) cell.Refuse("no number");
  return *number;
}

}  // namespace

void GachaTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    // A draw without a short banner gets a name made from its id, such as gacha_short_banner_12
    // for draw 12.
    Info info{
        .gacha_tab = row[3],
        .gacha_name = row[2],
        .flag_type = row[6],
        .start_date = row[4].MayBeEmpty(),
        .end_date = row[5].MayBeEmpty(),
        .html_name = row[7],
        .mini_banner_name = row[9].MayBeAbsent(),
        .particle_color = ParticleColor(row[10]),
        .item_shop_banner = row[11].Optional(),
        .multiple_gacha_id = row[12].Optional(),
        .gacha_logo_name = row[13].MayBeAbsent(),
        .textbanner_name = row[14].MayBeAbsent(),
        .no = row[15].MayBeAbsent(),
        .short_banner_name = row[16].Optional(Format("gacha_short_banner_{0}", row[0].As<int>())),
    };
    // Without a banner cell there is still one entry, the dummy. The string is named so that it
    // outlives the views over which the loop runs.
    const std::string banners = row[8].MayBeAbsent(std::string("dummy_banner"));
    for (const std::string_view name : Split(banners, '#')) {
      // Taken before the name is added, so the first banner reads place 0. Each pass adds one
      // entry to all three lists, which keeps them equally long: banners "a#b" with "10" in column
      // 17 put a at x 10 and b at 0.
      const std::size_t place = info.banner_name.size();
      info.banner_name.emplace_back(name);
      info.banner_pos.push_back({NumberAt(row[17], place), NumberAt(row[18], place)});
      info.gradation_flag.push_back(NumberAt(row[19], place) == 1);
    }
    return info;
  });
}

void GachaButtonTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .gacha_id = row[2],
        .name = row[3],
        .card_count = row[4],
        .button_name = row[13],
        .type_id = row[10],
        .color = row[12],
        .reward_group_id = row[14].Optional(),
        .step_type = row[9],
        .select_gacha_flag = row[16].Optional(),
        .priority_cost_item_id = row[17].Optional(ItemID::none),
        .priority_color = row[18].Optional(GachaButtonColor::blue),
        .only_unowned_gacha_flag = row[19].Optional(),
    };
  });
}

GachaButtonTable::Info GachaButtonTable::GetSingleGachaButton(GachaId gacha_id, GachaButtonId id) const {
  // Searches the buttons of this draw alone, so an id that belongs to another draw's button does
  // not match.
  return FirstWhere(GetList(gacha_id), Is(&Info::id, id));
}

GachaButtonId GachaButtonTable::GetFirstButtonId(GachaId gacha_id) const {
  // An empty list has no front, so it must be ruled out first.
  return GetList(gacha_id).empty() ? GachaButtonId{} : GetList(gacha_id).front().id;
}

}  // namespace velumen
