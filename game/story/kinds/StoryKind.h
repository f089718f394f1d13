#pragma once

#include <optional>
#include <string>

#include "engine/values/DateTime.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/StoryType.h"

namespace velumen {

enum class CampaignType : int;
enum class StoryScreenName : int;

/// A story of any kind, as lists, hearts and the bookmark name and start it.
struct StoryEntry {
  StoryType type{};
  int id = 0;
  bool exists = false;  ///< its table has it; if not, all below is empty
  std::string script;
  std::string title;
  std::string number;  ///< as it is shown; empty for the kinds that show none
  CharaId chara{};     ///< whose story it is, if anybody's
};

struct NextStory {
  int id = 0;
  std::string script_name;
};

/// What opens a story that the player has missed.
struct StoryLock {
  EventId event{};
  int keys = 0;
  DateTime key_open_date;

  bool IsKeyOpen() const;
};

/// All that differs between the kinds of story. Each kind is one class, and one object of it in its own file:
///
///     class CookingStories : public StoryKind {
///       StoryEntry Find(int id) const override { … }
///     };
///     const CookingStories cooking_stories(StoryType::Cooking);
///
/// What a kind leaves out holds for stories that no list has. An id that no table knows gives empty answers.
class StoryKind {
 public:
  explicit StoryKind(StoryType type);
  virtual ~StoryKind() = default;

  static const StoryKind& Of(StoryType type);

  // ---- What it is called ----

  /// Without its `type` and `id`: `FindStory` adds them.
  virtual StoryEntry Find(int /*id*/) const { return {}; }
  /// Above it among the hearts: its kind, or whose it is.
  virtual std::string LabelOf(const StoryEntry& story) const;
  virtual std::string BookmarkTitle(const StoryEntry& story) const;
  /// With its number, as the offer of a next story says it.
  virtual std::string OfferText(int /*id*/) const { return Offer(""); }

  // ---- How far the player has come ----

  virtual bool IsUnlocked(int /*id*/) const { return false; }
  virtual bool IsRead(int /*id*/) const { return true; }
  /// A campaign has opened it for a time.
  virtual bool IsLent(int /*id*/) const { return false; }
  /// Unlocked, or a campaign that runs now opens it.
  virtual bool IsReadable(int id) const { return IsUnlocked(id); }
  /// Said of a bookmarked story that is locked by now. Empty: the bookmark makes no sense and is dropped.
  virtual std::string LockedText(const StoryEntry& /*story*/) const { return {}; }
  virtual StoryLock LockOf(int /*id*/) const { return {}; }
  /// The campaigns that open such stories.
  virtual std::optional<CampaignType> Campaign() const { return {}; }

  // ---- What comes after it ----

  /// Whether its end is to be reported. Comics see to that themselves.
  virtual bool IsReportDue(int id) const { return !IsRead(id); }
  virtual RewardGroupId FirstReadingReward(int /*id*/) const { return RewardGroupId::none; }
  /// The one after it in its series, if the player may read that.
  virtual std::optional<NextStory> Next(int /*id*/) const { return {}; }
  /// The list that it returns to.
  virtual StoryScreenName ReturnScreen() const;
  /// Comics, small talks and missions have no such list, and leave the bookmark where it is.
  bool TakesBookmark() const;

 protected:
  static std::string Offer(std::string_view title, int number = 0);
  /// Empty for nobody.
  static std::string NameOf(CharaId chara);
};

StoryEntry FindStory(StoryType type, int id);
/// The story to offer after it. Whoever came from his hearts gets none.
std::optional<NextStory> FindNextStory(StoryType type, int id);
std::string EpisodeNumber(int number);
/// The part, such as 1.5, that an episode of the main story belongs to.
float MainStoryPart(int id);

}  // namespace velumen
