#pragma once

#include <optional>
#include <string>

#include "game/data/Ids.h"
#include "game/data/StoryType.h"

/// What differs between the kinds of story: which one follows, what it is called, what a first reading gives.
/// An id that no table knows has no successor, no title and no reward.
namespace velumen {

struct NextStory {
  int id = 0;
  std::string script_name;
};

/// Whether finishing it needs no report.
bool IsStoryRead(StoryType type, int id);
/// The one after it in its series, if the player may read that.
std::optional<NextStory> FindNextStory(StoryType type, int id);

/// With its number, as the offer of a next story says it.
std::string StoryOfferText(StoryType type, int id);
RewardGroupId FirstReadingReward(StoryType type, int id);
/// The part, such as 1.5, that an episode of the main story belongs to.
float MainStoryPart(int id);

/// Comics, small talks and missions leave the bookmark where it is.
void SetStoryBookmark(StoryType type, int id);

}  // namespace velumen
