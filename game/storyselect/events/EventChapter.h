#pragma once

#include <string>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/Ids.h"
#include "game/storyselect/EpisodeRow.h"

namespace velumen {

/// The lists of an event's chapter, each a tab. Campaigns name the first two by these numbers.
enum class EventTab { None = -1, Event, Login, SpecialSpotMain, SpecialSpotSub, Rovora, MiniConverastion };

/// What a tap leads to.
struct EventGate {
  enum class Kind {
    Nothing,
    Story,
    Message,         ///< `text`
    Condition,       ///< `text`, under the title of the conditions
    TowerCondition,  ///< the same in the running tower, with a `time`
    CampaignEnded,
    CampaignChoice,  ///< read it now, or open it for good
    MovedToMainStory,
    SpecialTraining,
    NoKey,
    Key,  ///< `keys` of them open it
  };
  /// Told before that, until the player asks not to be.
  enum class Notice { None, PickUp, Reprint, ArchiveShop };

  Kind kind = Kind::Nothing;
  std::string text;
  int keys = 0;
  Notice notice = Notice::None;
  std::string time;
};

/// The stories of one event, or of a campaign that has only login stories: what is listed, what it costs to
/// open, and what stands in the way. It reads the records anew at each question.
class EventChapter {
 public:
  /// Its stories have moved into the main story, to this episode.
  static constexpr EventId kFirstAnniversary{24};
  static constexpr int kFirstAnniversaryFirstScenarioId = 169;

  struct OpenAll {
    std::vector<int> ids;
    int keys = 0;
  };

  explicit EventChapter(int chapter_id = 0);
  /// Of the story that the player comes back from; 0 if there is none.
  static int ReturnedTo();

  int id = 0;
  EventId event{};
  DateTime start_time;
  ItemID key{};  ///< the item that opens its stories

  bool IsCampaign() const { return event == EventId::none; }
  bool HasMoved() const;
  bool IsRead() const;
  std::string Background() const;

  std::vector<EventTab> Tabs() const;
  std::vector<EpisodeRow> Rows(EventTab tab) const;
  static StoryType TypeOf(EventTab tab);

  bool OffersOpenAll(EventTab tab) const;
  /// From the first locked one on, as far as the player's keys reach.
  OpenAll CalculateEventOpenAllCost(EventTab tab) const;

  EventGate Tap(EventTab tab, const EpisodeRow& row) const;
  /// Why it is locked, or what opens it.
  EventGate Explain(EventTab tab, int story_id) const;
  /// The last step of that, where keys could open it.
  EventGate WithKeys(EventTab tab, int story_id) const;
  EventGate::Notice NoticeBeforeKeys(EventTab tab, bool for_all) const;
  /// The player has ticked "don't show again".
  static void Silence(EventGate::Notice notice);

 private:
  static StoryLock LockOf(EventTab tab, int story_id) { return StoryKind::Of(TypeOf(tab)).LockOf(story_id); }
  bool IsReplayed() const;
  bool IsEventFinish() const;
  bool IsOnlyEventOnTime() const;
  bool IsPickUpNoticeDue(EventTab tab) const;
  bool IsReprintNoticeDue() const;
  EventGate KeyGate(const StoryLock& lock) const;
  EventGate Pay(int keys) const;

  /// The first anniversary's stories look locked, but for those that are opened while the player is here.
  std::vector<int> open_before;
};

}  // namespace velumen
