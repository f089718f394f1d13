/*
 * Holds the training spots by id and answers which of them are open. Empty dates are read as open
 * ends, while two chances and the main episodes are kept raw and go through the override table
 * each time they are asked for. Whether a spot is open is also worked out at the call, from its
 * start and finish, so a list of open spots is not kept up to date.
 */
#include "game/data/tables/training/ResinTable.h"

#include "game/data/tables/OverrideTable.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ResinTable> registered;

// A cell with the numbers 120 and 45 becomes {120, 45}. Fewer than two numbers are refused before
// the indexing; those after the second are ignored.
Vec2 Coordinates(Cell cell) {
  const std::vector<int> numbers = cell;
  if (numbers.size() < 2) cell.Refuse("it is not x#y");
  return {static_cast<float>(numbers[0]), static_cast<float>(numbers[1])};
}

}  // namespace

// The override is looked up by table, id and column name, with the raw value as the last argument.
// It lives outside the row, so a copy of the row still asks for it.
int ResinTable::Info::prob_N() const {
  return DataManager::override_table().Overridden(TableName::resin, ToInt(id), "prob_N", _prob_N);
}

int ResinTable::Info::prob_R() const {
  return DataManager::override_table().Overridden(TableName::resin, ToInt(id), "prob_R", _prob_R);
}

std::vector<int> ResinTable::Info::resin_main_epi() const {
  return DataManager::override_table().Overridden(TableName::resin, ToInt(id), "resin_main_epi",
                                                  _resin_main_epi);
}

bool ResinTable::Info::IsStartRelease() const { return HasStarted(start); }

bool ResinTable::Info::IsEndRelease() const { return HasPassed(finish); }

void ResinTable::Read(const CSV& csv) {
  // Ids must be unique here: a repeated one is refused instead of being dropped.
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[2],
        .country = row[3],
        .type = row[4],
        .tp_cost = row[5],
        .bg_name = row[6],
        .start = row[7].MayBeEmpty(),
        .finish = row[8].MayBeEmpty(DateTime::Max()),
        .heal_iku_stamina = row[9],
        .heal_iku_hurt = row[10],
        .drop_groupID = row[11],
        ._prob_N = row[12],
        ._prob_R = row[13],
        .reward_group_id = row[14],
        .special_command_id = row[15],
        .ban_chara = row[17],
        .ban_card = row[18],
        ._resin_main_epi = row[19],
        .resin_sub_epi = row[20],
        .coord = Coordinates(row[21]),
        .chara_id = row[22],
        .key_rank = row[24],
        .special_command_hint = row[25],
        .special_command_name = row[26].MayBeAbsent(),
    };
  });
}

const ResinTable::Info& ResinTable::GetInfo(ResinId id) const { return rows.Get(id); }

// The result holds copies of the rows, unlike GetInfo, which returns a reference.
std::vector<ResinTable::Info> ResinTable::GetReleasedResinInfosInCountry(KuniType country) const {
  return Where(rows, [&](const Info& spot) {
    return spot.country == country && spot.IsStartRelease() && !spot.IsEndRelease();
  });
}

}  // namespace velumen
