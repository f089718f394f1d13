/*
 * Works out which of a character's stories are listed by matching the game's tables with the
 * player's records. The functions keep no state and read the data afresh at each call, so callers
 * see a change by asking again. The rules differ by kind: training episodes depend on what was
 * seen, cards on what the player has known, and comics on the awakening count, while the stories
 * of a card and the love stories are listed without a filter. CharaId::none selects the garden
 * where a function supports it.
 */
#include "game/storyselect/characters/CharaStoryRules.h"

#include <algorithm>
#include <map>

#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/training/ResinTable.h"

namespace velumen {

namespace CharaStory {
namespace {

const ScenarioSelectInfo& Stories() { return DataManager::scenario_select_info(); }
// The album is asked as well as the present cards, so a card counts even when it is found only
// there.
bool IsKnown(CardId card) {
  return DataManager::my_card().CheckHasCard(card) || DataManager::user_card_album().HasKyara(card);
}
bool IsSeen(const IkuEpiTable::Info& episode) { return Stories().CheckResinEpiRead(ToInt(episode.id)); }

std::vector<EpisodeRow> CardEpisodes(const std::vector<IkuEpiTable::Info>& episodes) {
  // The map orders cards from the highest id down, and try_emplace keeps only the first episode of
  // each. Episodes of cards 7, 9, 7 give 9 and then 7, the latter with its earlier episode. The
  // map holds pointers into the caller's vector, which must not change meanwhile.
  std::map<CardId, const IkuEpiTable::Info*, std::greater<>> first_of_card;
  for (const auto& episode : episodes)
    first_of_card.try_emplace(DataManager::iku_scenario_table().GetCardIdByEpiId(episode.id), &episode);
  std::vector<EpisodeRow> rows;
  for (const auto& [card, episode] : first_of_card) {
    // The first episode stands for its card: while it is unseen the card has no row, even if a
    // later one was seen.
    if (!IsSeen(*episode)) continue;
    rows.push_back(EpisodeRow::Of(StoryType::Ikusei, ToInt(episode->id)));
    if (card != CardId::none) rows.back().card_icon = "card_icon_" + std::to_string(ToInt(card));
  }
  return rows;
}

}  // namespace

Unread UnreadOf(CharaId chara) {
  using namespace DataManager;
  Unread unread;
  for (const auto& row : chara_scenario_table().GetScenarioChapterList(chara))
    unread.card |= !Stories().CharaStoryIsRead(row.id);
  // Comics are marked as read by their mini character's id, unlike the other two kinds, which use
  // the row's own id.
  for (const auto& row : mission_character_manga_table().GetScenarioChapterList(chara))
    unread.manga |= !Stories().MangaStoryIsRead(row.mission_chara_id);
  for (const auto& row : love_scenario_table().GetScenarioChapterList(chara))
    unread.love |= !Stories().AffectionStoryIsRead(row.id);
  return unread;
}

bool IsOtherHas() {
  // Walks the ids as a range, so the supporting characters must lie without gaps between sage and
  // watsan. One known card of any of them is enough.
  for (int chara = ToInt(CharaId::sage); chara <= ToInt(CharaId::watsan); ++chara) {
    for (const auto& card : DataManager::character_card_table().GetCardDatabyCharaId(CharaId{chara})) {
      if (IsKnown(card.id)) return true;
    }
  }
  return false;
}

bool IsSageWizardHas() {
  const ResinTable::Info& garden = DataManager::resin_table().GetInfo(kGardenSpot);
  // A released garden without any main or sub episode still counts as absent.
  return garden.IsStartRelease() && (!garden.resin_main_epi().empty() || !garden.resin_sub_epi.empty());
}

std::optional<CharaId> ReturnedTo() {
  const HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  const int id = record.actual_story_id;
  if (id == 0) return std::nullopt;
  for (const StoryType type : {StoryType::Love, StoryType::Kyara, StoryType::Ikusei}) {
    // The story id alone does not tell its kind, so the recorded screen must match before the id
    // is looked up. A match without a character falls through to the garden check below.
    if (StoryKind::Of(type).ReturnScreen() != record.story_screen_name) continue;
    if (const CharaId chara = FindStory(type, id).chara; chara != CharaId::none) return chara;
  }
  return DataManager::iku_epi_table().IsSageWizardIkuEpiId(IkuEpiId{id}) ? std::optional(CharaId::none)
                                                                         : std::nullopt;
}

std::string KuniBackgroundName(KuniType kuni) {
  switch (kuni) {
    case KuniType::north:
      return "north_bg_1";
    case KuniType::east:
      return "east_bg_1";
    case KuniType::west:
      return "west_bg_1";
    case KuniType::south:
      return "south_bg_1";
    case KuniType::courtyard:
      return "courtyard_bg_1";
    default:
      return "central_bg_1";
  }
}

std::vector<EpisodeRow> TrainingEpisodes(CharaId chara, EpisodeType type) {
  std::vector<IkuEpiTable::Info> episodes =
      DataManager::iku_epi_table().GetInfoListByType(chara, type, chara == CharaId::none);
  // Also covers an empty list, since none_of is true for it.
  if (std::ranges::none_of(episodes, IsSeen)) return {};
  if (type == EpisodeType::Card) return CardEpisodes(episodes);
  // The sort is stable, so episodes with equal order keep their places from the table.
  if (type == EpisodeType::SpotSub) std::ranges::stable_sort(episodes, {}, &IkuEpiTable::Info::order);
  std::vector<EpisodeRow> rows;
  bool has_next = false;  // a character may have two places, and episodes of both
  for (const auto& episode : episodes) {
    const bool seen = IsSeen(episode);
    // Of the unseen main episodes only the first gets through, as the next one to play. Seen,
    // unseen, unseen, seen gives rows for the first, second and fourth. The exchange must stay
    // last in the condition: run for a seen episode, it would use up the flag too early.
    if (type == EpisodeType::SpotMain && !seen && std::exchange(has_next, true)) continue;
    rows.push_back(EpisodeRow::Of(StoryType::Ikusei, ToInt(episode.id)));
    // Unseen episodes of the other types are all listed, but with a placeholder title; the next
    // main episode keeps its real one.
    if (type != EpisodeType::SpotMain && !seen) rows.back().title = EpisodeRow::kUntold;
  }
  return rows;
}

std::vector<CardId> Cards(CharaId chara) {
  const auto stories = DataManager::chara_scenario_table().GetScenarioChapterList(chara);
  std::vector<CardId> cards;
  // Reads the table from its end for the latest first, and takes a card once however many stories
  // it has: rows for cards 5, 5, 8 give 8, 5.
  for (auto row = stories.rbegin(); row != stories.rend(); ++row) {
    if (IsKnown(row->cardId) && !std::ranges::count(cards, row->cardId)) cards.push_back(row->cardId);
  }
  return cards;
}

std::vector<EpisodeRow> CardStories(CharaId chara, CardId card) {
  std::vector<EpisodeRow> rows;
  for (const auto& story : DataManager::chara_scenario_table().GetScenarioListByCardId(chara, card))
    rows.push_back(EpisodeRow::Of(StoryType::Kyara, story.id));
  return rows;
}

std::vector<EpisodeRow> LoveStories(CharaId chara) {
  std::vector<EpisodeRow> rows;
  for (const auto& story : DataManager::love_scenario_table().GetScenarioChapterList(chara))
    rows.push_back(EpisodeRow::Of(StoryType::Love, story.id));
  return rows;
}

std::vector<MissionCharaId> Comics(CharaId chara) {
  std::vector<MissionCharaId> comics;
  for (const auto& row : DataManager::mission_character_manga_table().GetScenarioChapterList(chara)) {
    // A count of zero means the mini character was never awakened, and its comic is left out.
    if (DataManager::mini_zukan_info().GetKakuseiCount(row.mission_chara_id) != 0)
      comics.push_back(row.mission_chara_id);
  }
  std::ranges::reverse(comics);
  return comics;
}

}  // namespace CharaStory

}  // namespace velumen
