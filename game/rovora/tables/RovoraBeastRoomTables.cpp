/*
 * Reads two lenient tables, the blessings of the beast and the outcomes of meeting it, and
 * searches them row by row. Both keep flat lists without a key, so every search compares fields.
 * For blessings, GetInfo lowers a level that is too high before it searches, while GetValue and
 * the texts built on it take the level as given.
 */
#include "game/rovora/tables/RovoraBeastRoomTables.h"

#include <algorithm>
#include <stdexcept>

#include "game/data/tables/Search.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

const RegisterTable<RovoraBeastBlessingBonusTable> blessing_bonuses;
const RegisterTable<RovoraQuestBeastInteractionTable> beast_meetings;

}  // namespace

void RovoraBeastBlessingBonusTable::Read(const CSV& csv) {
  infoList.Read(LenientlyEnabled(csv, 2),
                [](LenientRow row) { return Info{.type = row[0], .value = row[3], .level = row[4]}; });
}

int RovoraBeastBlessingBonusTable::GetMaxLevel(RovoraBeastBlessingType type) const {
  // The highest level is found by value, so the order of the rows does not matter. The check comes
  // first because max of an empty range is undefined.
  const std::vector<int> levels = FieldWhere(infoList, &Info::level, Is(&Info::type, type));
  if (levels.empty()) throw std::out_of_range("there is no blessing " + std::to_string(ToInt(type)));
  return std::ranges::max(levels);
}

const RovoraBeastBlessingBonusTable::Info& RovoraBeastBlessingBonusTable::GetInfo(
    RovoraBeastBlessingType type, int level) const {
  // If the highest level is 5, a 9 is read as 5. GetMaxLevel throws for a type without rows,
  // before any search.
  return Exactly(type, std::min(level, GetMaxLevel(type)));
}

float RovoraBeastBlessingBonusTable::GetValue(RovoraBeastBlessingType type, int level) const {
  // A value of 125,000 is 12.5 per cent; the cast comes before the division to keep the fraction.
  return static_cast<float>(Exactly(type, level).value) / 10000;
}

RovoraBeastBlessingBonusTable::Texts RovoraBeastBlessingBonusTable::GetTypeExplanationText(
    RovoraBeastBlessingType type, int level) const {
  // Not limited to the highest level, so a level above it is described with 0 per cent.
  const float percent = GetValue(type, level);
  switch (type) {
    case RovoraBeastBlessingType::None:
      return {Localized("BEAST_BLESSING_NONE"), Localized("BEAST_BLESSING_NONE_TEXT")};
    case RovoraBeastBlessingType::JewelIncrease:
      return {Localized("BEAST_BLESSING_JEWELS"), Localized("BEAST_BLESSING_JEWELS_TEXT", percent)};
    case RovoraBeastBlessingType::ResonanceIncrease:
      return {Localized("BEAST_BLESSING_TRUST"), Localized("BEAST_BLESSING_TRUST_TEXT", percent)};
    case RovoraBeastBlessingType::RovoraKeyReturn:
      return {Localized("BEAST_BLESSING_KEYS"), Localized("BEAST_BLESSING_KEYS_TEXT", percent)};
  }
  // Reached by a number outside the named types, which can occur because the table's cell is
  // converted without a check.
  throw std::out_of_range("there is no blessing " + std::to_string(ToInt(type)));
}

const RovoraBeastBlessingBonusTable::Info& RovoraBeastBlessingBonusTable::Exactly(
    RovoraBeastBlessingType type, int level) const {
  // Neither field is unique alone: a type has several levels, and levels recur between types.
  return FirstWhere(infoList, [&](const Info& row) { return row.type == type && row.level == level; });
}

void RovoraQuestBeastInteractionTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.event_id = row[0],
                .no = row[1],
                .sympathy_exp = row[3],
                .drop_prob = row[4],
                .lottery_rate = row[5],
                .text = row.Text(6)};
  });
}

const RovoraQuestBeastInteractionTable::Info& RovoraQuestBeastInteractionTable::GetInfo(EventId event,
                                                                                        int no) const {
  // A number counts only within its event, so both must match.
  return FirstWhere(info, [&](const Info& row) { return row.event_id == event && row.no == no; });
}

std::vector<RovoraQuestBeastInteractionTable::Info> RovoraQuestBeastInteractionTable::GetInfoList(
    EventId event) const {
  // Returns copies in the table's order, and an empty list for an event without rows.
  return Where(info, Is(&Info::event_id, event));
}

}  // namespace velumen
