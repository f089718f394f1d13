/*
 * Makes the episodes of training runs available as stories of type Ikusei: their titles, whether
 * they can be read and which one follows. The data comes from the episode table by id, and an
 * episode is open once the scenario info says that it has been read. For the next episode,
 * EpisodesBeside first finds the list the current one belongs to, either that of its event or the
 * main episodes of its spot.
 */
#include <algorithm>

#include "engine/values/Strings.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/story/kinds/StoryKind.h"
#include "game/training/model/tables/EpisodeTables.h"

namespace velumen {
namespace {

const IkuEpiTable::Info& EpisodeRowOf(int id) { return DataManager::iku_epi_table().GetInfo(IkuEpiId{id}); }

/// The main episodes of a spot have their number in their title, behind a blank.
std::pair<std::string, std::string> SplitSpotTitle(std::string_view title) {
  // Full-width blanks become plain ones so that Words can split at either. The words are views
  // into this string, which must therefore outlive them; the results are copied out.
  const std::string blanked = ReplaceAll(title, "　", " ");
  const std::vector<std::string_view> words = Words(blanked);
  // Without a second word the whole title is the name and the number stays empty. Words after the
  // second are left out.
  if (words.size() < 2) return {std::string(Trim(blanked)), {}};
  std::u32string number = ToCharacters(words[1]);
  for (char32_t& character : number) {
    // Turns full-width digits into plain ones by a fixed distance: "１２" becomes "12", which
    // TryParseInt can then be given. Other characters stay as they are.
    if (character >= U'０' && character <= U'９') character -= U'０' - U'0';
  }
  return {std::string(words[0]), FromCharacters(number)};
}

std::vector<int> EpisodesBeside(int id) {
  std::vector<int> episodes;
  // An event's episodes are looked up by the event alone; spots are searched only for an episode
  // without one.
  if (const EventId event = EpisodeRowOf(id).event_id; event != EventId::none) {
    for (const IkuEpiTable::Info& row : DataManager::iku_epi_table().GetInfoListByEventId(event))
      episodes.push_back(ToInt(row.id));
    return episodes;
  }
  for (const ResinTable::Info& spot : DataManager::resin_table().GetAllResinData()) {
    // The list is replaced on each round and returned only if it contains this episode, so one
    // that belongs to no spot gets an empty list.
    if (episodes = spot.resin_main_epi(); std::ranges::count(episodes, id) > 0) return episodes;
  }
  return {};
}

/// The episodes of training runs, as a kind of story: what a run has shown can be read again.
class EpisodeStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const IkuEpiTable::Info& row = EpisodeRowOf(id);
    // A row whose id is 0 stands for an episode that doesn't exist.
    StoryEntry entry{.exists = ToInt(row.id) != 0,
                     .script = Format(Util::ikusei_story_script_name, id),
                     .title = ReplaceAll(row.title, "\n", ""),
                     .chara = row.chara_id};
    if (row.type == EpisodeType::SpotMain) std::tie(entry.title, entry.number) = SplitSpotTitle(entry.title);
    return entry;
  }
  std::string LabelOf(const StoryEntry& story) const override {
    return EpisodeRowOf(story.id).event_id == EventId::none
               ? StoryKind::LabelOf(story)
               : Localized("HOME_GAME_STORY_FAVORITE_SCENARIO_SLOT_IKUSEI_EVENT_TITLE");
  }
  std::string OfferText(int id) const override {
    const IkuEpiTable::Info& row = EpisodeRowOf(id);
    if (row.type != EpisodeType::SpotMain) return Offer(row.title);
    const std::string separator = Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_SPLIT_TEXT");
    // The separator becomes a blank so that the title splits there: a name, the separator and "3"
    // give an offer with the name and the number 3. If the second word is no number, the title is
    // offered whole.
    const auto [name, digits] = SplitSpotTitle(ReplaceAll(row.title, separator, " "));
    const std::optional<int> number = TryParseInt(digits);
    return number ? Offer(name, *number) : Offer(row.title);
  }

  bool IsUnlocked(int id) const override { return DataManager::scenario_select_info().CheckResinEpiRead(id); }
  // There is no separate state for unread episodes, since reading one is what unlocks it.
  bool IsRead(int id) const override { return IsUnlocked(id); }

  std::optional<NextStory> Next(int id) const override {
    const std::vector<int> episodes = EpisodesBeside(id);
    auto next = std::ranges::find(episodes, id);
    // In the list 11, 12, 13, episode 12 leads to 13 if that is unlocked, and 13 leads nowhere.
    // The first test must come before the increment, because an iterator at the end can't be moved
    // on.
    if (next == episodes.end() || ++next == episodes.end() || !IsUnlocked(*next)) return {};
    return NextStory{*next, Format(Util::ikusei_story_script_name, *next)};
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::IkuseiStory; }
};

const EpisodeStories episode_stories(StoryType::Ikusei);

}  // namespace
}  // namespace velumen
