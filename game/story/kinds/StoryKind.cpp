/*
 * Keeps the map from story type to kind and supplies the behaviour a kind gets when it does not
 * override it. Kinds enter the map from their constructor, Of finds them, and FindStory and
 * FindNextStory go through Of.
 */
#include "game/story/kinds/StoryKind.h"

#include <map>

#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

// A local static, built on first use: kinds in other files register during static initialization,
// whose order between files is not fixed, so a plain global might not exist yet.
std::map<StoryType, const StoryKind*>& Kinds() {
  static std::map<StoryType, const StoryKind*> kinds;
  return kinds;
}

// Registered under its own type, and also what Of returns for a type without a kind.
const StoryKind mission_talks(StoryType::MissionStory);

}  // namespace

bool StoryLock::IsKeyOpen() const { return HasPassed(OrNever(key_open_date)); }

// emplace keeps the first entry, so a second kind for the same type is ignored. The map holds bare
// pointers, so a kind must outlive its lookups.
StoryKind::StoryKind(StoryType type) { Kinds().emplace(type, this); }

const StoryKind& StoryKind::Of(StoryType type) {
  const auto found = Kinds().find(type);
  return found == Kinds().end() ? mission_talks : *found->second;
}

std::string StoryKind::LabelOf(const StoryEntry& story) const {
  return story.chara == CharaId::none ? Localized("HOME_GAME_STORY_FAVORITE_SCENARIO_SLOT_CHARA_NAME_OTHER")
                                      : NameOf(story.chara);
}

std::string StoryKind::BookmarkTitle(const StoryEntry& story) const {
  const std::string name = NameOf(story.chara);
  return (name.empty() ? "" : Localized("HOME_GAME_STORY_BOOKMARK_CHARA_NAME", name)) +
         Localized("HOME_GAME_STORY_BOOKMARK_CHARA_STORY_TITLE_NO_CHARA_PART",
                   "「" + story.title + "」" + story.number);
}

StoryScreenName StoryKind::ReturnScreen() const { return StoryScreenName::StorySelect; }
// Follows from the screen: a kind whose ReturnScreen is not StorySelect takes a bookmark without
// saying more.
bool StoryKind::TakesBookmark() const { return ReturnScreen() != StoryScreenName::StorySelect; }

std::string StoryKind::Offer(std::string_view title, int number) {
  return number == 0 ? Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_LOGIN_STORY_INFORMATION", title)
                     : Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_STORY_INFORMATION", title, number);
}

std::string StoryKind::NameOf(CharaId chara) {
  return chara == CharaId::none ? "" : DataManager::chara_info_table().GetCharaInfo(chara).chara_name;
}

StoryEntry FindStory(StoryType type, int id) {
  StoryEntry entry = StoryKind::Of(type).Find(id);
  // An unknown story loses the fields built from its row, but keeps the type and id that were
  // asked for.
  if (!entry.exists) entry = {};
  entry.type = type;
  entry.id = id;
  return entry;
}

std::optional<NextStory> FindNextStory(StoryType type, int id) {
  if (DataManager::homeScreenDisplayInfo().story_screen_name == StoryScreenName::Favorite) return {};
  return StoryKind::Of(type).Next(id);
}

std::string EpisodeNumber(int number) {
  return Localized("HOME_GAME_STORY_SCENARIO_SLOT_STORY_NUMBER", number);
}

}  // namespace velumen
