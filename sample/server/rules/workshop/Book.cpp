/*
 * Decides which texts of the sage book a player may open, and counts deeds for a report. The
 * conditions rest on a Bond for each wizard, gathered from the house, the kitchen and the episodes
 * read. Opened texts and tallies are kept with the player and filled in when first needed. The
 * book's own requests set up the kitchen and the house before they look, while the mark on home
 * just looks. Deeds arrive through OnDeed and add to the tallies, from which the report picks the
 * most frequent.
 */
#include <algorithm>
#include <map>

#include "engine/values/Strings.h"
#include "sample/server/Questions.h"
#include "sample/server/Refusal.h"
#include "sample/server/Rules.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/cooking/Kitchen.h"
#include "sample/server/rules/event/Events.h"
#include "sample/server/rules/house/Rooms.h"

namespace velumen::sample {

// The sage book, whose texts open by what the player has done, and the report that counts it.

namespace {

// The player's number follows directly on the last wizard's, so loops up to kWizards leave the
// player out.
constexpr int kWizards = 21, kThePlayer = 22;

// The defaults describe a wizard the player has had nothing to do with; the affection level begins
// at 1, not 0.
struct Bond {
  int episodes = 0, affection = 0, affection_level = 1, understanding = 0;
};

/// By wizard. It only looks: a kitchen or a house that the player has never entered counts as empty.
std::map<int, Bond> BondsOf(Call& call) {
  std::map<int, Bond> bonds;
  // RoomOf is called once the rooms are known to be there, so that looking does not furnish a
  // house.
  if (call.Player().Kept("house").Has("rooms")) {
    for (int chara = 1; chara <= kWizards; ++chara)
      bonds[chara].understanding = RoomOf(call, chara).Get<int>("understanding_count");
  }
  if (const Json* guests = call.Player().Kept("cooking").Find("cooking_char_info")) {
    for (const Json& guest : guests->Items()) {
      Bond& bond = bonds[guest.Get<int>("char_id")];
      bond.affection = guest.Get<int>("affection");
      // The last row that fits wins, so the rows must rise in "sum_love". With 120 affection and
      // rows at 0, 100 and 300 the second one counts. Levels whose start still lies ahead are
      // passed over.
      for (const Row& level : RowsOf("LoveLevelTable")) {
        if (level.Int("sum_love") <= bond.affection && level.Date("start") <= call.now)
          bond.affection_level = level.Id();
      }
    }
  }
  if (const Json* seen = call.User()["scenario_status"].Find("resin")) {
    for (const int id : seen->Get<std::vector<int>>("unlocked_ids")) {
      // An id without a row in the table is skipped and counts for nobody.
      if (const Row* episode = RowsOf("IkuEpiTable").Find(id)) ++bonds[episode->Int("chara_id")].episodes;
    }
  }
  return bonds;
}

// The first two calls are made for their effect, so that the kitchen and the house are there for
// BondsOf to read.
std::map<int, Bond> BondsAtHome(Call& call) {
  KitchenOf(call);
  HouseOf(call);
  return BondsOf(call);
}

// The chapter's last episode stands for the whole: it must be unlocked and no longer unread. A
// chapter without rows counts as not read, which also keeps back() from an empty list.
bool HasReadChapter(const Call& call, int chapter) {
  const Json* stories = call.User()["scenario_status"].Find("main");
  const std::vector<const Row*> episodes = RowsOf("MainScenarioTable").Where("chapterId", chapter);
  return stories && !episodes.empty() && Lists(stories->Find("unlocked_ids"), episodes.back()->Id()) &&
         !Lists(stories->Find("unread_ids"), episodes.back()->Id());
}

Json& OpenedTexts(const Call& call) {
  Json& book = call.Player().Kept("book");
  // Filled in once, so later calls return the same list and additions to it stay. A sample account
  // begins with three texts.
  if (!book.Has("opened"))
    book.Set("opened", IsSampleAccount(call) ? Json::Array({101, 102, 106}) : Json::Array());
  return book["opened"];
}

/// Those not yet opened of which every row's condition is met.
std::vector<int> ReadyTexts(const Call& call, std::map<int, Bond> bonds) {
  enum { kEpisodes = 1, kAffection, kUnderstanding };
  std::map<int, bool> is_met;
  for (const Row& row : RowsOf("BookTextTable")) {
    const int need = row.Int("condition_value"), kind = row.Int("open_type");
    const Bond& bond = bonds[row.Int("type_id", row.Int("chara_id"))];
    // Starts as true at a text's first row, and one failed row keeps it false. With 4 episodes
    // read, rows that need 3 and 5 leave the text closed.
    bool& met = is_met.try_emplace(row.Id(), true).first->second;
    // A kind other than the three named ones takes the needed value as the number of a main story
    // chapter.
    met = met && (kind == kEpisodes        ? bond.episodes >= need
                  : kind == kAffection     ? bond.affection_level >= need
                  : kind == kUnderstanding ? bond.understanding >= need
                                           : HasReadChapter(call, need));
  }
  std::vector<int> ready;
  const Json& opened = OpenedTexts(call);
  // The map is sorted, so the ids come out in rising order.
  for (const auto& [id, met] : is_met) {
    if (met && !Lists(opened, id)) ready.push_back(id);
  }
  return ready;
}

void WriteBook(Call& call) {
  std::map<int, Bond> bonds = BondsAtHome(call);
  call.answer.Set("can_open_text_ids", ReadyTexts(call, bonds));
  call.answer.Set("opened_text_ids", OpenedTexts(call));
  Json& progresses = call.answer.Set("char_progresses", Json::Array());
  // All wizards are listed, and those without a bond appear with the defaults.
  for (int chara = 1; chara <= kWizards; ++chara) {
    progresses.Add(Json::Object({{"char_id", chara},
                                 {"opened_char_epi_count", bonds[chara].episodes},
                                 {"affection_level", bonds[chara].affection_level},
                                 {"understanding_count", bonds[chara].understanding}}));
  }
}

void OpenText(Call& call) {
  const int id = call.body.Get<int>("text_id");
  const bool is_ready = std::ranges::count(ReadyTexts(call, BondsAtHome(call)), id) > 0;
  // A text that is already open is accepted too, so a repeated request gets the book again instead
  // of a refusal.
  RefuseUnless(is_ready || Lists(OpenedTexts(call), id));
  // Must come before WriteBook, which then shows the text among the opened ones and no longer
  // among the ready.
  AddOnce(OpenedTexts(call), id);
  WriteBook(call);
}

void MarkBook(Call& call) {
  // Uses BondsOf directly, so that merely asking for home does not set up a kitchen or a house.
  const bool has_news = !ReadyTexts(call, BondsOf(call)).empty();
  call.User().Set("new_sage_book_flag", has_news);
}

// ---- The report ----

/// For each kind of deed, how often it was done, by what it was about.
Json& TalliesOf(const Call& call) {
  Json& tallies = call.Player().Kept("report");
  // Tallies that are already there are returned untouched; the starting values below are written
  // once.
  if (tallies.Size() > 0) return tallies;
  tallies =
      Json::Parse(IsSampleAccount(call) ? R"({"spots": {"2": 14}, "wizards": {"1": 12}, "wins": {"3": 97},
      "stages": {"1": 31, "2": 22, "3": 52, "4": 18, "5": 20}, "events": {"1": 6}, "wings": {"1": 4, "2": 2}})"
                                        : R"({"spots": {}, "wizards": {}, "wins": {}, "stages": {},
      "events": {}, "wings": {}})");
  return tallies;
}

void TallyDeed(Call& call, const Deed& deed) {
  // Adds to what is there, with the id as a text key: 14 runs at spot 2 and one more deed make 15.
  // An id not seen before starts from 0.
  const auto tally = [&](const char* kind, int about) {
    Json& counts = TalliesOf(call)[kind];
    counts.Set(std::to_string(about), counts.Get(std::to_string(about), 0) + deed.times);
  };
  if (deed.kind == IraiType::ikusei) tally("spots", deed.about);
  if (deed.kind == IraiType::chara) tally("wizards", deed.about);
  if (deed.kind == IraiType::training_play) tally("stages", deed.about);
  if (deed.kind == IraiType::training_win) tally("wins", deed.about);
  // One such deed is counted twice over, by its wings and by the event now on stage, or under 0 if
  // that names no event.
  if (deed.kind == IraiType::yakusai) {
    tally("wings", deed.about);
    tally("events", EventOnStage(call).Get("event_id", 0));
  }
}

// On a tie the id that comes first stays, because a later count has to be greater. Empty counts
// leave all three at 0, which the report reads as nothing to tell.
struct Tally {
  int most_id = 0, most = 0, total = 0;

  explicit Tally(const Json& counts) {
    for (const auto& [id, count] : counts.Members()) {
      total += count.As<int>();
      if (count.As<int>() > most) most_id = ParseInt(id), most = count.As<int>();
    }
  }
};

int HomeWizard(Call& call) {
  const Json& card = call.ledger.Card(call.User()["training_data"].Get<int>("home_card_id"));
  // Anything above the player's number is brought down to it, so a card's chara_id of 30 becomes
  // 22.
  return std::min(RowOf("CharacterCardTable", card.Get<int>("card_id")).Int("chara_id"), kThePlayer);
}

int MostAwakenedMini(const Call& call, int chara) {
  // Collects the counts of this wizard's minis in the shape that Tally reads. The result is 0 if
  // there are none.
  Json counts = Json::Object();
  for (const auto& [id, page] : call.User()["mission_characters_album"].Members()) {
    const Row* mini = RowsOf("MissionCharacterTable").Find(ParseInt(id));
    if (mini && mini->Int("chara_id") == chara) counts.Set(id, page["kakusei_count"]);
  }
  return Tally(counts).most_id;
}

void WriteReport(Call& call) {
  // Both are copies, so they stay valid when BondsAtHome sets up kept data further down.
  const Json tallies = TalliesOf(call), data = call.User()["data"];
  call.answer.Set(
      "user_info",
      Json::Object({{"user_name", data["player_name"]},
                    {"user_login_day", call.Player().record.Get("login_days", 1)},
                    {"user_rank", call.User()["params"]["rank"]},
                    {"created_time", data.Get("play_start_day", call.now).ToString("yyyy-MM-dd")}}));
  // Set to null first, so a section without any deeds is still named in the answer.
  for (const char* key : {"training_info", "mission_info", "disaster_info"}) call.answer.Set(key, nullptr);

  if (const Tally spots(tallies["spots"]); spots.total > 0)
    call.answer.Set("training_info", Json::Object({{"max_play_count_resin_id", spots.most_id},
                                                   {"max_play_count", spots.most}}));
  // The total above 0 also guards the division for the win rate. In the sample account 97 wins in
  // 143 plays give 9700 / 143, cut to 67.
  if (const Tally stages(tallies["stages"]); stages.total > 0) {
    Json plays = Json::Array();
    for (const auto& [id, count] : tallies["stages"].Members())
      plays.Add(Json::Object({{"stage_id", ParseInt(id)}, {"play_count", count}}));
    call.answer.Set("mission_info",
                    Json::Object({{"max_play_count_stage_id", stages.most_id},
                                  {"max_play_count", stages.most},
                                  {"win_rate", 100 * Tally(tallies["wins"]).total / stages.total},
                                  {"play_counts", plays}}));
  }
  if (const Tally events(tallies["events"]); events.total > 0) {
    Json wins = Json::Array();
    // All four wings get a place in fixed order, with 0 where no win was counted: the sample
    // account shows 4, 2, 0, 0.
    for (const char* wings : {"1", "2", "3", "4"}) wins.Add(tallies["wings"].Get(wings, 0));
    call.answer.Set("disaster_info", Json::Object({{"max_win_count_event_id", events.most_id},
                                                   {"max_win_count", events.most},
                                                   {"win_counts", wins}}));
  }

  const int chara = HomeWizard(call);
  // Copied out, as the map it comes from is gone after this line.
  const Bond bond = BondsAtHome(call)[chara];
  const int mini = MostAwakenedMini(call, chara);
  // If no run was tallied for the wizard but a mini of theirs is in the album, the report says 1,
  // since that mini came from some run.
  call.answer.Set(
      "home_character_info",
      Json::Object({{"character_id", chara},
                    {"training_count", tallies["wizards"].Get(std::to_string(chara), mini == 0 ? 0 : 1)},
                    {"mission_char_id", mini},
                    {"affection", bond.affection},
                    {"understanding_count", bond.understanding}}));
}

// MarkBook goes before home's own rule, so the user that home returns already carries the flag.
const Rules registered{
    {"game/sageBookInfo", WriteBook, Rule::kOwnAnswer},
    {"game/openSageBookText", OpenText, Rule::kOwnAnswer},
    Before("game/home", MarkBook),
    {"game/sageReportInfo", WriteReport, Rule::kOwnAnswer},
    // Made ahead: in the midst of another's rule, a first `Kept` would move what that rule holds.
    EachDay([](Call& call) { TalliesOf(call); }),
    OnDeed(TallyDeed),
};

}  // namespace

}  // namespace velumen::sample
