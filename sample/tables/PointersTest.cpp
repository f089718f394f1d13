/*
 * Checks that the sample's tables and server answers agree with each other. A header cell may say
 * after '>' which table its ids belong to; Pointers reads these marks, keeps the sheets in memory
 * and tells whether an id exists, which rows mention a target and where a column name points.
 * Several table tests follow the reward groups it finds to their prizes, and Answers applies the
 * same marks to the members of the JSON answers. Most faults are reported with their place and do
 * not stop the run, so one run can show many.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <mutex>
#include <ranges>
#include <set>

#include "engine/values/Json.h"
#include "engine/values/Strings.h"
#include "game/data/ItemType.h"
#include "sample/Sources.h"
#include "sample/Workers.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Check.h"
#include "sample/server/Calendar.h"
#include "sample/server/books/Ledger.h"
#include "sample/server/books/Reward.h"
#include "sample/server/books/Rows.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

/// A file of this folder, with its header row. Rows are counted as an editor shows them, the header being 1.
struct Sheet {
  std::string file;
  CsvTable rows;
  std::vector<std::string> columns;

  // Rows that are switched off are emptied but stay in place, so that an index + 1 is still the
  // row number to report. Loops over the rows must therefore pass over empty ones. The header is
  // left out of this, and a sheet without the column "enabled" keeps all its rows.
  explicit Sheet(const std::string& file) : file(file), rows(ReadCsv(ReadSource("tables/" + file))) {
    std::ranges::transform(rows.at(0), std::back_inserter(columns), ColumnName);
    const auto is_on = [&](const std::vector<std::string>& row) {
      const std::string& cell = CellOf(row, "enabled");
      return !cell.empty() && cell != "0";
    };
    if (!std::ranges::count(columns, "enabled")) return;
    for (auto row = rows.begin() + 1; row != rows.end(); ++row) {
      if (!is_on(*row)) row->clear();
    }
  }

  const std::string& CellOf(const std::vector<std::string>& row, const std::string& column) const {
    const auto found = std::ranges::find(columns, column);
    if (found == columns.end()) throw std::runtime_error(file + " has no column " + column);
    return row.at(found - columns.begin());
  }
};

/// What the header rows say of where the columns point; docs/tables.md tells how they say it.
class Pointers {
 public:
  Pointers() {
    for (const std::string& file : ListSources("tables")) {
      // Sheets are keyed by the first three characters of the file name, as the header marks name
      // them.
      if (file.ends_with(".csv")) sheets.emplace(file.substr(0, 3), Sheet(file));
    }
  }

  // The ids of a target are gathered at the first question and kept, as many cells can ask for the
  // same target. The sheets do not change after the constructor, so the set stays right.
  bool Has(const std::string& target, const std::string& id) {
    const auto [known, is_new] = ids.try_emplace(target);
    if (is_new) known->second = target == "voice" ? Voices() : Column(target);
    return known->second.contains(id);
  }

  std::vector<std::string> Faults() {
    std::vector<std::string> faults;
    for (const auto& [number, sheet] : sheets) {
      for (std::size_t column = 0; column < sheet.columns.size(); ++column) {
        // A header such as "reward_id>type=1:004>007" splits into the name and its targets. One
        // part alone means that the column points nowhere, and the loop below does not run.
        const std::vector<std::string> header = CellsOf(sheet.rows[0][column], '>');
        for (std::size_t row = 1; row < sheet.rows.size() && header.size() > 1; ++row) {
          if (sheet.rows[row].empty()) continue;
          // A cell can hold several ids: "3#0#5" looks for 3 and 5, as 0 and empty stand for none.
          for (const std::string& id : CellsOf(sheet.rows[row].at(column), '#')) {
            const std::string target = TargetOf(sheet, sheet.rows[row], header);
            if (id.empty() || id == "0" || target.empty() || Has(target, id)) continue;
            faults.push_back(sheet.file + ", row " + std::to_string(row + 1) + ", " + sheet.columns[column] +
                             ": " + id + " is not in " + target);
          }
        }
      }
    }
    return faults;
  }

  /// An id that a column names now, or will within a lifetime.
  struct Mention {
    std::string file;
    std::size_t row;
    int id;

    std::string Where() const { return file + ", row " + std::to_string(row); }
  };
  /// By all columns that point there.
  std::vector<Mention> MentionsOf(const std::string& wanted) const {
    // The same id is kept as often as it is mentioned, for the test of single sources counts the
    // places.
    std::vector<Mention> mentions;
    for (const auto& [number, sheet] : sheets) {
      for (std::size_t column = 0; column < sheet.columns.size(); ++column) {
        // Matches only a last target that has no condition, for with one a ':' would stand before
        // it.
        if (!sheet.rows[0][column].ends_with(">" + wanted)) continue;
        for (std::size_t row = 1; row < sheet.rows.size(); ++row) {
          if (sheet.rows[row].empty() || IsOutOfSeason(sheet.rows[row])) continue;
          for (const std::string& cell : CellsOf(sheet.rows[row].at(column), '#')) {
            if (const int id = TryParseInt(cell).value_or(0)) mentions.push_back({sheet.file, row + 1, id});
          }
        }
      }
    }
    return mentions;
  }

  /// The targets of all columns that bear a name.
  std::set<std::string> TargetsOf(const std::string& name) const {
    std::set<std::string> targets;
    for (const auto& [number, sheet] : sheets) {
      for (const std::string& cell : sheet.rows[0]) {
        const std::vector<std::string> header = CellsOf(cell, '>');
        // Only a column with exactly one target, free of conditions, can speak for its name, since
        // a name alone gives no row to try a condition on.
        if (header[0] == name && header.size() == 2 && !Contains(header[1], ":")) targets.insert(header[1]);
      }
    }
    return targets;
  }

 private:
  /// By the dates of a row: from when, and until when if there are two.
  static bool IsOutOfSeason(const std::vector<std::string>& row) {
    // The first date in a row counts as its start and the last as its end. A row from 2020 to 2024
    // is over and one from 2099 is too far off, but 2020 alone still runs, and a row without dates
    // is always in season.
    constexpr int kThisYear = 2026, kFarYear = 2090;
    std::vector<int> years;
    for (const std::string& cell : row) {
      if (const auto date = DateTime::TryParseExact(cell, "yyyy-MM-dd HH:mm:ss"))
        years.push_back(date->Year());
    }
    return !years.empty() && (years.front() > kFarYear || (years.size() > 1 && years.back() < kThisYear));
  }

  /// Where the cell of a row points: the first target without a condition, or with one that the row meets.
  static std::string TargetOf(const Sheet& sheet, const std::vector<std::string>& row,
                              const std::vector<std::string>& header) {
    // For "reward_id>type=1:004>007" a row of type 1 gives "004" and any other "007". The order
    // counts: a target without a condition ends the search. If nothing fits, the empty text tells
    // Faults to leave the cell unchecked.
    for (const std::string& target : header | std::views::drop(1)) {
      const std::size_t colon = target.find(':');
      if (colon == target.npos) return target;
      const std::vector<std::string> condition = CellsOf(target.substr(0, colon), '=');
      if (sheet.CellOf(row, condition.at(0)) == condition.at(1)) return target.substr(colon + 1);
    }
    return {};
  }

  /// "004", its first column, or "009.reward_group_id".
  std::set<std::string> Column(const std::string& target) const {
    // "009.reward_group_id" splits into sheet "009" and the name after the dot. Rows switched off
    // add nothing, so pointing at one is a fault.
    const Sheet& sheet = sheets.at(target.substr(0, 3));
    const std::string column = target.size() > 3 ? target.substr(4) : sheet.columns[0];
    std::set<std::string> cells;
    for (const std::vector<std::string>& row : sheet.rows | std::views::drop(1)) {
      if (!row.empty()) cells.insert(sheet.CellOf(row, column));
    }
    return cells;
  }

  /// The written lines, under the names of their sounds, and the droplets, which only hum.
  std::set<std::string> Voices() const {
    std::set<std::string> names;
    // Each name goes in twice, plain and with "_adult", so either form is accepted.
    const auto add = [&](const std::string& name) { names.insert({name, name + "_adult"}); };
    for (int droplet = 1; droplet <= 21; ++droplet) add("voice_droplet_" + std::to_string(droplet));
    for (const std::vector<std::string>& row : sheets.at("012").rows | std::views::drop(1)) {
      if (!row.empty()) add("voice_" + row[0] + "_" + row[2] + "_" + row[3]);
    }
    return names;
  }

  std::map<std::string, Sheet> sheets;
  std::map<std::string, std::set<std::string>> ids;
};

TEST(SampleTables, PointToWhatIsThere) {
  for (const std::string& fault : Pointers().Faults()) ADD_FAILURE() << fault;
}

using Thing = std::pair<RewardType, int>;

/// What no rule hands out by itself must be a prize, a ware or a treasure of the tower.
TEST(SampleTables, WhatPlayersCollectCanBeEarned) {
  std::set<Thing> earned{{RewardType::background, 1}, {RewardType::bgm, 1}};  // everybody begins with these
  // Rows that are over or far off earn nothing here, as MentionsOf leaves them out.
  for (const Pointers::Mention& group : Pointers().MentionsOf("009.reward_group_id")) {
    for (const Reward& reward : RewardsOf(group.id)) earned.insert({reward.type, reward.id});
  }
  for (const Row& treasure : RowsOf("RovoraDropItemTable")) {
    earned.insert({RewardType::item, treasure.Int("item_id")});
    earned.insert({RewardType::background, treasure.Int("background_id")});
  }

  // Things with a start after 2090 are let off. The rest must be in `earned` if is_collected picks
  // them; items keep their start in a column of another name.
  const auto check = [&](RewardType type, const char* table, const char* name, auto is_collected) {
    for (const Row& row : RowsOf(table)) {
      const bool is_to_come = row.Date(type == RewardType::item ? "start" : "start_time").Year() > 2090;
      if (!is_to_come && is_collected(row))
        EXPECT_TRUE(earned.contains({type, row.Id()})) << row.Text(name) << ", " << row.Id();
    }
  };
  check(RewardType::background, "BackgroundTable", "background_name",
        [](const Row& row) { return row.Int("display_status") != 0; });
  check(RewardType::bgm, "BgmTable", "bgm_name", [](const Row& row) { return row.Int("display_flag") != 0; });
  check(RewardType::special_illust, "SpecialIllustTable", "special_illust_name",
        [](const Row&) { return true; });
  check(RewardType::item, "ItemTable", "name", [](const Row& row) {
    using enum ItemType;
    // An item of a kind not listed here may be without a source.
    constexpr ItemType kKinds[] = {tp_recover,
                                   mp_recover,
                                   power_up,
                                   gacha_ticket,
                                   story_key,
                                   event_money,
                                   yakusai_appearance_rate,
                                   synthesis_time_shortering,
                                   phonograph_ticket,
                                   growth_limit_release_item,
                                   disaster_fixed_item,
                                   selectable_gacha_ticket,
                                   priorty_consumption_gacha_item};
    return std::ranges::count(kKinds, ItemType{row.Int("type")}) > 0;
  });
}

TEST(SampleTables, WhatIsWonOrSoldHasBegun) {
  // A reward whose type has no entry here is passed over.
  const std::map<RewardType, const char*> tables{{RewardType::item, "ItemTable"},
                                                 {RewardType::partnerKyara, "CharacterCardTable"},
                                                 {RewardType::background, "BackgroundTable"},
                                                 {RewardType::phonograph_voice, "PhonographVoiceTable"},
                                                 {RewardType::bgm, "BgmTable"},
                                                 {RewardType::special_illust, "SpecialIllustTable"}};
  for (const Pointers::Mention& group : Pointers().MentionsOf("009.reward_group_id")) {
    for (const Reward& reward : RewardsOf(group.id)) {
      const auto table = tables.find(reward.type);
      if (table == tables.end()) continue;
      const char* start = reward.type == RewardType::item ? "start" : "start_time";
      EXPECT_LE(RowOf(table->second, reward.id).Date(start), SampleNow())
          << group.Where() << " gives " << reward.id << " of " << table->second;
    }
  }
}

/// Of what a player has only once. The item shops mark what he owns, the stall of old books a background:
/// what they sell may be earned by a title's own deed, but is no prize elsewhere.
TEST(SampleTables, NobodyPaysOrPlaysForWhatHeHasFromElsewhere) {
  // `sources` holds the places that count against a thing, `marked` the shops that show it as
  // owned. Both are filled before they are joined, since a marking shop only matters when another
  // source exists.
  std::map<Thing, std::vector<std::string>> sources, marked;
  // Seeds one place, so a second unmarked one for the title makes two and fails.
  for (const Row& title : RowsOf("ShouguoTable")) sources[{RewardType::title, title.Id()}] = {"its deed"};
  for (const Row& voice : RowsOf("PhonographVoiceTable")) {
    constexpr int kOnlyInPack = 2;
    if (voice.Int("sell_type") != kOnlyInPack && voice.Int("ticket_count") > 0)
      sources[{RewardType::phonograph_voice, voice.Id()}] = {"the voice player"};
  }
  for (const Pointers::Mention& group : Pointers().MentionsOf("009.reward_group_id")) {
    const std::vector<Reward> rewards = RewardsOf(group.id);
    const auto is_marked = [&](const Reward& reward) {
      using enum RewardType;
      // Sheet 046 marks backgrounds, titles and bgm, sheet 115 backgrounds only. Anything else
      // that comes once and is sold there counts as an ordinary source.
      return group.file.starts_with("046")
                 ? reward.type == background || reward.type == title || reward.type == bgm
                 : group.file.starts_with("115") && reward.type == background;
    };
    if (!std::ranges::all_of(rewards, ComesOnce, &Reward::type)) continue;  // something comes in any case
    for (const Reward& reward : rewards)
      (is_marked(reward) ? marked : sources)[{reward.type, reward.id}].push_back(group.Where());
  }
  const Json home = SampleAnswer("home", SampleNow()).value();
  for (const Json& present : home["user"]["present_box"].Items()) {
    if (!present.Find("item")) continue;
    const Reward reward = Reward::FromJson(present["item"]);
    if (ComesOnce(reward.type)) sources[{reward.type, reward.id}].push_back("the sample account's mailbox");
  }
  // A background in two marking shops alone stays out of `sources` and passes. With one prize
  // elsewhere its list grows from 1 place to 3 and fails below. Titles are left out, so a title
  // with its deed and a marking shop stays at 1.
  for (const auto& [thing, shops] : marked) {
    if (thing.first != RewardType::title && sources.contains(thing))
      std::ranges::copy(shops, std::back_inserter(sources[thing]));
  }
  for (const auto& [thing, places] : sources)
    EXPECT_EQ(places.size(), 1u) << "type " << static_cast<int>(thing.first) << ", " << thing.second << ": "
                                 << Join(places, "; ");
}

/// As whoever leads a run wakes it. So the album can be filled, and what events favour be had.
TEST(SampleTables, EveryMiniThatHasBegunCanBeWoken) {
  // A character counts as soon as one card without the ban flag is found; other cards of the same
  // character may carry it.
  std::set<int> leaders;
  for (const Row& card : RowsOf("CharacterCardTable")) {
    if (card.Int("ban_scenario_card_flag") == 0) leaders.insert(card.Int("chara_id"));
  }
  for (const Row& mini : RowsOf("MissionCharacterTable")) {
    if (mini.Date("start_time") <= SampleNow())
      EXPECT_TRUE(leaders.contains(mini.Int("chara_id"))) << mini.Text("name") << ", " << mini.Id();
  }
  constexpr int kMini = 2;
  for (const char* table : {"EventEffectiveTable", "MultipleReplayEffectiveTable", "RovoraEventEffective"}) {
    for (const Row* rule : RowsOf(table).Where("type", kMini))
      EXPECT_LE(RowOf("MissionCharacterTable", rule->Int("key_id")).Date("start_time"), SampleNow())
          << table << ": event " << rule->Id() << " favours mini " << rule->Int("key_id");
  }
}

/// Whatever opens a story, the player finds it in a character's drawer or in an event's chapter.
TEST(SampleTables, EachStoryIsListedSomewhere) {
  // Takes a row of `stories` by its column `of` and wants at least one row of `lists` with the
  // same number in `listed`.
  const auto check = [](const char* stories, const char* of, const char* lists, const char* listed) {
    for (const Row& story : RowsOf(stories))
      EXPECT_FALSE(RowsOf(lists).Where(listed, story.Int(of)).empty()) << stories << ", " << story.Id();
  };
  check("CharaScenarioTable", "chara_id", "CharaScenarioChapterTable", "chara_id");
  check("MissionCharacterMangaTable", "chara_id", "CharaScenarioChapterTable", "chara_id");
  check("LoveScenarioTable", "key_chara_id", "CharaScenarioChapterTable", "chara_id");
  check("EventRovoraTable", "event_id", "EventScenarioChapterTable", "event_id");
  check("RovoraMiniTalkTable", "event_id", "EventScenarioChapterTable", "event_id");
}

TEST(SampleTables, NameOnlyPicturesThatCanBeDrawn) {
  const std::vector<std::string>& names = AskedPictures();
  std::mutex mutex;
  // The checks run side by side without the lock; only the report takes it, so messages are
  // written one at a time.
  SideBySide(names.size(), [&](std::size_t i) {
    const std::vector<std::string> faults = FaultsOfPicture(names[i]);
    if (faults.empty()) return;
    const std::lock_guard lock(mutex);
    ADD_FAILURE() << WhoAsksFor(names[i]) << ": " << names[i] << ": " << Join(faults, "; ");
  });
}

/// An answer's members bear the names of the tables' columns, but for these.
class Answers {
 public:
  // `where` is the path for the message, `name` the member that decides the target. An array hands
  // both on unchanged, so the numbers in "card_ids": [1, 2] are each checked as card_ids.
  void Check(const std::string& where, const std::string& name, const Json& value) {
    if (value.IsObject()) {
      if (value.Has("type") && value.Has("id") && value.Has("count")) CheckReward(where, value);
      for (const auto& [key, member] : value.Members()) {
        // Under "items" a key that is a number is itself an item id, so it is looked up in 004.
        if (name == "items" && TryParseInt(key)) Find(where, {"004"}, key);
        Check(where + "." + key, key, member);
      }
    } else if (value.IsArray()) {
      for (const Json& item : value.Items()) Check(where, name, item);
    } else if (value.IsInt() && value.As<std::int64_t>() > 0) {
      Find(where, TargetsOf(name), value.ToText());
    }
  }

 private:
  const std::set<std::string>& TargetsOf(const std::string& name) {
    // A name given in `targets` beforehand is found and left as it is. A new one is looked up
    // once: "event_ids" becomes "event_id", while "count" gets the empty set, which Find lets
    // pass.
    const auto [known, is_new] = targets.try_emplace(name);
    const std::string one = name.ends_with("_ids") ? name.substr(0, name.size() - 1) : name;
    if (is_new && one.ends_with("_id")) known->second = pointers.TargetsOf(one);
    return known->second;
  }

  // Which table a reward's id belongs to depends on its type, and a plain "id" does not end in
  // "_id", so TargetsOf would give it no target. A type without an entry is not checked.
  void CheckReward(const std::string& where, const Json& reward) {
    const std::map<int, std::string> tables{{1, "004"}, {2, "007"}, {3, "010"},  {7, "047"},
                                            {8, "048"}, {9, "097"}, {10, "163"}, {11, "129"}};
    const auto table = tables.find(reward.Get<int>("type"));
    if (table != tables.end()) Find(where, {table->second}, reward["id"].ToText());
  }

  void Find(const std::string& where, const std::set<std::string>& wanted, const std::string& id) {
    // One table with the id is enough: for "char_ids" it may be 002 or 010.
    const bool found =
        std::ranges::any_of(wanted, [&](const auto& table) { return pointers.Has(table, id); });
    EXPECT_TRUE(found || wanted.empty()) << where << ": " << id << " is not in " << Join(wanted, " or ");
  }

  Pointers pointers;
  std::map<std::string, std::set<std::string>> targets{{"char_id", {"002"}},
                                                       {"char_ids", {"002", "010"}},
                                                       {"mission_char_id", {"010"}},
                                                       {"card_ids", {"007"}}};
};

TEST(SampleAnswers, PointToWhatIsInTheTables) {
  // One object serves all files, so the sheets are read and the id sets built only once.
  Answers answers;
  for (const std::string& file : ListSources("answers")) {
    if (file.ends_with(".json")) answers.Check(file, "", Json::Parse(ReadSource("answers/" + file)));
  }
}

}  // namespace
}  // namespace velumen::sample
