#pragma once

#include <optional>
#include <string>

#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/TrainingKinds.h"

namespace velumen {

/// The episode that a partner card brings when it leads a run.
struct CardEpisode {
  IkuEpiId id{};
  std::string title;
};

/// Training, whose tables know them, answers.
std::optional<CardEpisode> EpisodeOfCard(CardId card, CharaId its_character);

}  // namespace velumen
