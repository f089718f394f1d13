#pragma once

namespace velumen {

/// The list of stories that opens first.
enum class StoryScreenName : int {
  StorySelect,
  MainStory,
  IkuseiStory,
  CardStory,
  EventStory,
  LoveStory,
  SpecialIkuseiMainStory,
  SpecialIkuseiSubStory,
  LoginStory,
  Favorite,
  RovoraStory,
};

}  // namespace velumen
