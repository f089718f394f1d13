/*
 * Reads the three bingo tables from CSV and answers lookups in them. Stages and line rewards lie
 * in maps under their full key, where an unknown key gives an empty row instead of an error. Cards
 * are grouped by event and searched within the group, and the list of stages is derived from the
 * order of their rows.
 */
#include "game/event/bingo/rules/BingoTables.h"

#include <set>

#include "game/data/tables/Search.h"
#include "game/data/tables/events/EventTables.h"

namespace velumen {
namespace {

const RegisterTable<EventBingoTable> bingo_stages;
const RegisterTable<EventBingoCardTable> bingo_cards;
const RegisterTable<EventBingoLineRewardTable> bingo_lines;

// Japanese for "there was the same ID".
constexpr char kRepeatedKey[] = "同じIDがあった";

template <class Map>
const Map::mapped_type& RowAt(const Map& dict, const typename Map::key_type& key) {
  const auto found = dict.find(key);
  // The reference points into the map or to the shared empty row, so callers need no null check
  // but must expect default values such as a card count of 0.
  return found == dict.end() ? EmptyRow<typename Map::mapped_type>() : found->second;
}

}  // namespace

void EventBingoTable::Read(const CSV& csv) {
  for (const SingleRow row : csv.Enabled(1)) {
    // Cells marked MayBeEmpty may be left blank in the table; the others have to be filled.
    const Info info{.bingo_stage = row[2],
                    .next_stage_card_count = row[3].MayBeEmpty(),
                    .bingo_open_date = row[4],
                    .bingo_close_date = row[5],
                    .cost_item_id = row[6],
                    .cost_item_num = row[7],
                    .panel_choose_item_num = row[8].MayBeEmpty(),
                    .panel_choose_limit = row[9].MayBeEmpty(),
                    .comp_flag = row[10]};
    // try_emplace keeps the row that came first, and the second one with the same event and stage
    // is refused.
    if (!dict.try_emplace({row[0].As<EventId>(), info.bingo_stage}, info).second) row.Refuse(kRepeatedKey);
  }
}

const EventBingoTable::Info& EventBingoTable::GetBingoInfo(EventId eventId, int rankId) const {
  return RowAt(dict, {eventId, rankId});
}

void EventBingoCardTable::Read(const CSV& csv) {
  std::set<int> events;
  for (const CSV& run : RunsOfKeys(csv)) {
    // An event that turns up again in a later run is refused, so all rows of one event have to
    // stand together. Events in the order 7, 7, 8, 7 would fail at the last row.
    if (!events.insert(run.front()[0].As<int>()).second) run.front().Refuse(kRepeatedKey);
  }
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{.bingo_stage = row[2],
                .bingo_card_id = row[3],
                .card_size = row[4],
                .card_max_value = row[5],
                .free_panel_pos = row[6],
                .special_reward_id = row[7].MayBeEmpty()};
  });
}

const EventBingoCardTable::Info& EventBingoCardTable::GetBingoInfo(EventId eventId, int rank,
                                                                   int cardId) const {
  // Stage and card number are not checked for repeats when the table is read; of two equal pairs
  // the first row is the one found.
  return FirstWhere(rows.Get(eventId), [&](const Info& card) {
    return card.bingo_stage == rank && card.bingo_card_id == cardId;
  });
}

std::vector<EventBingoCardTable::Info> EventBingoCardTable::GetBingoCardInfoList(EventId eventId,
                                                                                 int rank) const {
  return Where(rows.Get(eventId), Is(&Info::bingo_stage, rank));
}

std::vector<int> EventBingoCardTable::GetBingoStageIdList(EventId eventId) const {
  std::vector<int> stages;
  for (const Info& card : rows.Get(eventId)) {
    // Compares only with the stage added last, so 1, 1, 2, 2, 3 becomes 1, 2, 3, but a stage whose
    // rows are split would be listed twice. Bingo::LastStage takes the final entry, so the rows
    // should be in ascending order of stage. The 0 for an empty list means that a leading stage 0
    // is left out.
    if (card.bingo_stage != (stages.empty() ? 0 : stages.back())) stages.push_back(card.bingo_stage);
  }
  return stages;
}

void EventBingoLineRewardTable::Read(const CSV& csv) {
  for (const SingleRow row : csv.Enabled(1)) {
    // Filled by position, so the order of the fields in Info has to match columns 2 to 5.
    const Info info{row[2], row[3], row[4], row[5]};
    if (!dict.try_emplace({row[0].As<EventId>(), info.bingo_stage_id, info.bingo_card_id, info.line_id}, info)
             .second)
      row.Refuse(kRepeatedKey);
  }
}

const EventBingoLineRewardTable::Info& EventBingoLineRewardTable::GetBingoLineRewardInfo(EventId eventId,
                                                                                         int rank, int cardId,
                                                                                         int lineId) const {
  return RowAt(dict, {eventId, rank, cardId, lineId});
}

}  // namespace velumen
