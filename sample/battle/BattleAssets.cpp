#include "sample/battle/BattleAssets.h"

#include "engine/assets/Bundle.h"
#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

struct Land {
  const char *name, *tint, *piece;
};
constexpr Land kLands[] = {{"central", "#FBCB78", "magic_piece_star"},
                           {"north", "#86C8E0", "magic_piece_snow"},
                           {"east", "#9CD0A0", "magic_piece_crane"},
                           {"west", "#F4A6C4", "magic_piece_petal"},
                           {"south", "#F58A4E", "magic_piece_flame"}};

using NamedEffect = std::pair<std::string_view, std::string_view>;
constexpr NamedEffect kWizardEffects[] = {{"teamskill_start", "Flare"},
                                          {"leaderskill_main", "Halo"},
                                          {"leaderskill_magiccircle", "Circle"},
                                          {"leaderskill_main_magiccircle", "Circle"},
                                          {"battle_magiccircle", "Circle"},
                                          {"battle_magiccircle_anm", "Circle"},
                                          {"battle_beam", "Beam"},
                                          {"battle_charge", "Charge"}};
constexpr NamedEffect kDisasterEffects[] = {{"small", "Strike"}, {"switch", "Swarm"}, {"charge", "Charge"},
                                            {"team", "Gather"},  {"main", "Beam"},    {"eye", "Eye"},
                                            {"under", "Moths"},  {"close", "Moths"}};

std::string Effect(std::string_view effect, std::string_view tint, std::string_view piece) {
  return Json::Object({{"effect", effect}, {"tint", tint}, {"piece", piece}}).Dump();
}

/// By the name that their files begin with.
std::vector<std::pair<std::string, Land>> Wizards() {
  const CsvTable table = ReadCsv(ReadSource("tables/002-CharacterInfoTable.csv"));
  const auto column = [&](std::string_view name) {
    return std::ranges::find(table.at(0), name) - table[0].begin();
  };
  std::vector<std::pair<std::string, Land>> wizards;
  for (std::size_t row = 1; row < table.size(); ++row) {
    const int land = ParseInt(table[row].at(column("kuni"))) - 1;
    wizards.emplace_back(ToLower(table[row].at(column("romaji_name"))), kLands[land % std::size(kLands)]);
  }
  return wizards;
}

Bytes BasicEffects(std::string_view name) {
  BundleWriter bundle;
  bundle.Add(name, AssetKind::Text, Effect("Hit", kLands[0].tint, kLands[0].piece));
  for (const auto& [wizard, land] : Wizards()) {
    const auto add = [&](std::string_view suffix, std::string_view effect, std::string_view piece) {
      bundle.Add(fmt::format("{}_{}", wizard, suffix), AssetKind::Text, Effect(effect, land.tint, piece));
    };
    for (const auto& [suffix, effect] : kWizardEffects) add(suffix, effect, land.piece);
    add("teamskill_bg", "Band", fmt::format("battle_band_{}", land.name));
    for (const char* rarities : {"n", "r", "n_r", "sr", "ssr", "sr_ssr"}) {
      add(fmt::format("team_attack_{}_charge", rarities), "Charge", land.piece);
      add(fmt::format("team_attack_{}_move", rarities), "Shot", land.piece);
    }
  }
  return bundle.Finish();
}

std::optional<std::string> CutInData(std::string_view model, std::string_view form) {
  constexpr const char* kBackdrops[] = {"plum", "night", "ice", "moss"};
  const std::optional<int> number = TryParseInt(model);
  if (!number || *number < 1 || (form != "1" && form != "2")) return std::nullopt;
  const Bytes text = ReadSource(fmt::format("battle/disaster-form-{}.json", form));
  return ReplaceAll(ReplaceAll(text, "MODEL", model), "BACKDROP",
                    kBackdrops[*number % std::size(kBackdrops)]);
}

std::optional<std::string> TextNamed(std::string_view name) {
  const std::vector<std::string_view> words = Split(name, '_');
  if (words.size() == 5 && name.starts_with("disaster_cutin_data_")) return CutInData(words[3], words[4]);
  if (words.size() != 3 || !TryParseInt(words[2])) return std::nullopt;
  if (words[0] == "disaster") {
    for (const auto& [use, effect] : kDisasterEffects) {
      if (use == words[1]) return Effect(effect, "#E2543F", "magic_piece_moth");
    }
  } else if (words[1] == "teamskill") {
    for (const auto& [wizard, land] : Wizards()) {
      if (wizard == words[0]) return Effect("Swirl", land.tint, land.piece);
    }
  }
  return std::nullopt;
}

}  // namespace

std::optional<Bytes> BattleBundle(std::string_view name) {
  if (name == "mission_basic_effect") return BasicEffects(name);
  const std::optional<std::string> text = TextNamed(name);
  if (!text) return std::nullopt;
  return BundleWriter().Add(name, AssetKind::Text, *text).Finish();
}

}  // namespace velumen::sample
