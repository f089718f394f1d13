/*
 * Reads the episodes of training runs, the cards that bring them, the terms they ask for and the
 * extra weights from partner cards, and searches them. An episode does not name its card: that
 * link is only in the lists of `IkuScenarioTable`, so a search by card goes through both tables.
 * The wizards' garden is likewise found through the lists of its spot.
 */
#include "game/training/model/tables/EpisodeTables.h"

#include "game/data/tables/Search.h"
#include "game/data/tables/training/CardEpisode.h"
#include "game/data/tables/training/ResinTable.h"

namespace velumen {

namespace {

const RegisterTable<IkuEpiTable> episodes;
const RegisterTable<IkuScenarioTable> scenarios;
const RegisterTable<IkuKeyTable> keys;
const RegisterTable<CardSubEpiTable> weights;

constexpr ResinId kWizardsGarden{23};

// The lists hold plain numbers, so the id is converted before it is compared.
bool Lists(const std::vector<int>& ids, IkuEpiId id) { return std::ranges::count(ids, ToInt(id)) > 0; }

}  // namespace

// An id that comes twice makes the table fail to load. An empty frame cell means `all`, and a row
// may end after its type, which leaves character, event and order at their defaults.
void IkuEpiTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .lottery_rate = row[2],
        .frame = row[3].MayBeEmpty(IkuEpiFrame::all),
        .open_turn = row[4],
        .close_turn = row[5],
        .limit_num = row[6],
        .get_cold = row[7],
        .key_partID = row[8],
        .key_resin = row[9],
        .key_groupID = row[10],
        .title = row[11],
        .type = row[12],
        .chara_id = row[13].MayBeAbsent(),
        .event_id = row[14].MayBeAbsent(),
        .order = row[15].Optional(),
    };
  });
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetInfoList(CharaId id) const {
  return Where(rows, Is(&Info::chara_id, id));
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetSageWizardInfoList() const {
  const ResinTable::Info& garden = DataManager::resin_table().GetInfo(kWizardsGarden);
  // The main episodes are gathered once, before the search, and not again for each row.
  const std::vector<int> main_episodes = garden.resin_main_epi();
  return Where(rows, [&](const Info& row) {
    // Being on the garden's lists is not enough: the row must also have a type of at least 1 and
    // belong to no character and no event.
    return row.type >= EpisodeType::CharaMain && row.chara_id == CharaId{} && row.event_id == EventId::none &&
           (Lists(main_episodes, row.id) || Lists(garden.resin_sub_epi, row.id));
  });
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetInfoListByType(CharaId id, EpisodeType type,
                                                              bool is_sage_wizard) const {
  // With the flag set, `id` is not looked at, since the garden's episodes have no character to
  // match.
  return Where(is_sage_wizard ? GetSageWizardInfoList() : GetInfoList(id), Is(&Info::type, type));
}

std::vector<IkuEpiTable::Info> IkuEpiTable::GetInfoListByEventId(EventId id) const {
  return Where(rows, Is(&Info::event_id, id));
}

bool IkuEpiTable::HasEpiByEventId(EventId id, EpisodeType type) const {
  // Rows without an event hold `none` themselves, so without this test a search for `none` would
  // find them.
  return id != EventId::none &&
         AnyWhere(rows, [&](const Info& row) { return row.event_id == id && row.type == type; });
}

bool IkuEpiTable::IsSageWizardIkuEpiId(IkuEpiId id) const {
  return AnyWhere(GetSageWizardInfoList(), Is(&Info::id, id));
}

void IkuScenarioTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .main_epi_array = row[2],
        .sub_epi_array = row[3],
        .sub_epi_prob = row[4],
        .spot_sub_epi_prob = row[5],
    };
  });
}

CardId IkuScenarioTable::GetCardIdByEpiId(IkuEpiId id) const {
  const auto has_it = [id](const Info& row) {
    return Lists(row.main_epi_array, id) || Lists(row.sub_epi_array, id);
  };
  // The first card that lists the episode as main or sub wins. If there is none, the empty row
  // gives `CardId::none`.
  return FirstWhere(rows, has_it).id;
}

void IkuKeyTable::Read(const CSV& csv) {
  // Several rows may share a group id, so a repeated key is no error here, unlike in the two
  // tables above.
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .target = row[3],
        .param_type = row[4],
        .code = row[5],
        .value_min = row[6],
        .value_max = row[7],
    };
  });
}

void CardSubEpiTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2},
            [](SingleRow row) { return Info{.id = row[2], .epi_id = row[3], .lottery_rate = row[4]}; });
}

std::optional<CardEpisode> EpisodeOfCard(CardId card, CharaId its_character) {
  // The character narrows the search to its card episodes, then each one is traced back to its
  // card. The first match is returned, and nothing if the card has no such episode.
  for (const IkuEpiTable::Info& episode :
       DataManager::iku_epi_table().GetInfoListByType(its_character, EpisodeType::Card, false)) {
    if (DataManager::iku_scenario_table().GetCardIdByEpiId(episode.id) == card)
      return CardEpisode{episode.id, episode.title};
  }
  return {};
}

}  // namespace velumen
