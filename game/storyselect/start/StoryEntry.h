#pragma once

#include <string>
#include <utility>

#include "game/data/CharaId.h"
#include "game/data/StoryType.h"
#include "game/data/player/home/StoryScreenName.h"

namespace velumen {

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

StoryEntry FindStory(StoryType type, int id);
/// The list that a story of this kind returns to.
StoryScreenName ReturnScreenOf(StoryType type);
std::string EpisodeNumber(int number);
/// The main episodes of a training spot have their number in their title, behind a blank.
std::pair<std::string, std::string> SplitSpotTitle(std::string_view title);

}  // namespace velumen
