/*
 * Decides where the sage book's texts are seated and words the hints and conditions for covered
 * ones. EntriesOf filters a character's rows through SeatOf, and NoteOf gives the paper for a text
 * made of several rows. SeatOf and NoteOf both depend on HasSixNotes and must agree, or a note
 * would be pinned at a place meant for the other page. No state is kept here: the tables and the
 * player's progress are read anew on each call.
 */
#include "game/house/book/BookRules.h"

#include <algorithm>
#include <span>

#include "engine/values/Strings.h"
#include "game/data/player/house/BookInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

using TextRows = std::vector<BookTextTable::Info>;
using enum BookTextOpenType;

constexpr int kNoteOfThree = 22;

TextRows RowsOfText(BookTextId text) { return DataManager::book_text_table().GetInfoListByTextId(text); }

std::string NameOf(CharaId chara) { return DataManager::chara_info_table().GetCharaInfo(chara).chara_name; }
std::string NamedBy(const BookTextTable::Info& row) { return NameOf(CharaId{row.type_id}); }

bool HasSixNotes(CharaId chara) { return DataManager::book_text_table().GetType3InfoCount(chara) >= 6; }

/// Its page and its slot there.
std::optional<std::pair<int, int>> SeatOf(const BookTextTable::Info& row) {
  switch (row.open_type) {
    case SubEpiOpen:
      // Orders 1 to 4 take slots 0 to 3 of the first page, and the fifth opens the second page.
      if (row.order >= 1 && row.order <= 4) return {{0, row.order - 1}};
      if (row.order == 5) return {{1, 0}};
      break;
    case MainStory:
      return {{0, 4}};
    case Love:
      if (row.order == 1 || row.order == 2) return {{1, row.order}};
      break;
    case Understanding:
      // Rows of one text share its id, so a row without words is left out and does not seat the
      // text again.
      if (row.open_text.empty()) break;
      if (RowsOfText(row.id).size() == 1) return {{1, 3}};
      // With six notes, orders 1 to 3 go to the first page; with fewer, only 1 and 2 do. Order 3
      // is thus on page 0 or page 1.
      return {{row.order > (HasSixNotes(row.chara_id) ? 3 : 2) ? 1 : 0, BookEntry::kOnANote}};
  }
  return {};
}

// Needs at least one row, since rows[0] is read. The condition names the first character apart
// from the others and takes its value from the first row, while the status has a line for each
// row, capped at its goal: 12 of 10 reads as 10/10.
BookCondition ConditionOfSeveral(const TextRows& rows) {
  std::vector<std::string> others, lines;
  for (const BookTextTable::Info& row : rows) {
    // lines is still empty at the first row, so that one is kept out of others.
    if (!lines.empty()) others.push_back(NamedBy(row));
    const int reached = DataManager::book_info().GetProgress(CharaId{row.type_id}).understanding_count;
    lines.push_back(Localized("SAGEBOOK_CONFIRM_WINDOW_UNDERSTAINDING_STATUS", NamedBy(row),
                              std::min(reached, row.condition_value), row.condition_value));
  }
  return {Localized("SAGEBOOK_CONFIRM_WINDOW_UNDERSTANDING_CONDITION_MULTI", NamedBy(rows[0]),
                    Join(others, "&"), rows[0].condition_value),
          Join(lines, "\n")};
}

}  // namespace

std::optional<BookPlace> BookPlace::Turned(int by) const {
  // Pages are numbered in one run, two to a character: character 4, page 1 is 9, and one further
  // is 10, which is character 5, page 0. Going back from character 1, page 0 gives 1, so character
  // 0, which is no main character.
  const int number = 2 * ToInt(chara) + page + by;
  const BookPlace next{CharaId{number / 2}, number % 2};
  return CharacterInfoTable::IsMainChara(next.chara) ? std::optional(next) : std::nullopt;
}

std::vector<BookEntry> EntriesOf(BookPlace place) {
  std::vector<BookEntry> entries;
  for (const BookTextTable::Info& row : DataManager::book_text_table().GetInfoListByCharaId(place.chara)) {
    if (const auto seat = SeatOf(row); seat && seat->first == place.page)
      entries.push_back({row, seat->second});
  }
  return entries;
}

std::optional<BookNote> NoteOf(BookTextId text) {
  struct Pin {
    Vec2 at;
    float tilt;
  };
  constexpr Pin kPins[] = {{{241, 109}, -4},       {{241.6f, -118.5f}, 4}, {{-253.6f, -487}, 4},
                           {{-235.1f, 219.6f}, 4}, {{250.3f, 227.4f}, -4}, {{225.1f, -467.4f}, 4}};
  const TextRows rows = RowsOfText(text);
  if (rows.size() < 2) return {};
  const BookTextTable::Info& first = rows[0];
  // The third pin is only used by those who have six notes.
  const int pin = first.order - (first.order < 3 || HasSixNotes(first.chara_id) ? 1 : 0);
  if (pin < 0 || pin >= std::ssize(kPins)) return {};
  const bool is_of_three = rows.size() > 2;
  return BookNote{.names = is_of_three ? Format("{0}・{1}→{2}", NamedBy(rows[1]), NamedBy(rows[2]),
                                                NameOf(first.chara_id))
                                       : Format("{0}→{1}", NamedBy(rows[1]), NameOf(first.chara_id)),
                  .body = first.open_text,
                  .picture = is_of_three ? kNoteOfThree : rows[1].type_id,
                  .position = kPins[pin].at,
                  .tilt = kPins[pin].tilt};
}

std::string LockedHint(BookTextId text) {
  const TextRows rows = RowsOfText(text);
  if (rows.empty()) return {};
  const int need = rows[0].condition_value;
  if (rows.size() > 2) {
    return Localized("SAGEBOOK_MEMO_CHARA_TRIO_UNDERSTANDING_TEXT", NamedBy(rows[0]), NamedBy(rows[1]),
                     NamedBy(rows[2]), need);
  }
  if (rows.size() == 2) {
    // Counts the characters of both names together to choose the wording: 3 and 3 make 6 and take
    // the first variant, while 7 takes the plain key.
    const std::size_t length = ToCharacters(NamedBy(rows[0]) + NamedBy(rows[1])).size();
    const char* key = length == 5 || length == 6 ? "SAGEBOOK_MEMO_CHARA_MULTI_UNDERSTANDING_TEXT_NEW_LINE_1"
                      : length == 8              ? "SAGEBOOK_MEMO_CHARA_MULTI_UNDERSTANDING_TEXT_NEW_LINE_2"
                                                 : "SAGEBOOK_MEMO_CHARA_MULTI_UNDERSTANDING_TEXT";
    return Localized(key, NamedBy(rows[0]), NamedBy(rows[1]), need);
  }
  switch (rows[0].open_type) {
    case SubEpiOpen:
      return Localized("SAGEBOOK_MEMO_CHARA_STORY_TEXT", need);
    case Love:
      return Localized("SAGEBOOK_MEMO_CHARA_LOVE_TEXT", NameOf(rows[0].chara_id), need);
    case Understanding:
      return Localized("SAGEBOOK_MEMO_CHARA_UNDERSTANDING_TEXT", NameOf(rows[0].chara_id), need);
    case MainStory:
      return Localized("SAGEBOOK_MEMO_MAIN_STORY_TEXT", need);
  }
  return {};
}

BookCondition ConditionOf(BookTextId text) {
  const TextRows rows = RowsOfText(text);
  if (rows.empty()) return {};
  if (rows.size() > 1) return ConditionOfSeveral(rows);
  // A single row is not capped, so a status can read 3/1.
  const int need = rows[0].condition_value;
  const std::string name = NameOf(rows[0].chara_id);
  const BookInfo::CharaProgress progress = DataManager::book_info().GetProgress(rows[0].chara_id);
  switch (rows[0].open_type) {
    case SubEpiOpen:
      return {
          Localized("SAGEBOOK_CONFIRM_WINDOW_CHARA_EPI_CONDITION", name, need),
          Localized("SAGEBOOK_CONFIRM_WINDOW_CHARA_EPI_STATUS", name, progress.opened_chara_epi_count, need)};
    case Love:
      return {Localized("SAGEBOOK_CONFIRM_WINDOW_AFFECTION_CONDITION", name, need),
              Localized("SAGEBOOK_CONFIRM_WINDOW_AFFECTION_STATUS", name, progress.affection_level, need)};
    case Understanding:
      return {Localized("SAGEBOOK_CONFIRM_WINDOW_UNDERSTAINDING_CONDITION", name, need),
              Localized("SAGEBOOK_CONFIRM_WINDOW_UNDERSTAINDING_STATUS", name, progress.understanding_count,
                        need)};
    case MainStory: {
      // need is a chapter here, and the status gives the number of its last episode, or 0 if the
      // chapter has none.
      const auto episodes =
          DataManager::main_scenario_table().GetScenarioChapterList(MainScenarioChapterId{need});
      return {Localized("SAGEBOOK_CONFIRM_WINDOW_MAIN_STORY_CONDITION", need),
              Localized("SAGEBOOK_CONFIRM_WINDOW_MAIN_STORY_STATUS", need,
                        episodes.empty() ? 0 : episodes.back().num)};
    }
  }
  return {};
}

}  // namespace velumen
