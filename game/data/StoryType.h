#pragma once

namespace velumen {

enum class StoryType : int {
  MainStory = 1,
  Kyara,  ///< a card's
  Manga,
  Event,
  Ikusei,  ///< an episode of a training run
  Love,
  LoginStory,
  Rovora,
  MiniConversation,
  MissionStory = 9999,  ///< the talk before a mission or a visit to a disaster
};

}  // namespace velumen
