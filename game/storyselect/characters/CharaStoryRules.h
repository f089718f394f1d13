#pragma once

#include <vector>

#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/data/KuniType.h"
#include "game/storyselect/EpisodeRow.h"
#include "game/training/model/tables/EpisodeTables.h"

namespace velumen {

/// Which of a character's stories are listed, and how. `CharaId::none` stands for the wizards' own garden.
namespace CharaStory {

/// The spot of that garden.
inline constexpr ResinId kGardenSpot{23};

struct Unread {
  bool card = false, manga = false, love = false;
  bool Any() const { return card || manga || love; }
};
Unread UnreadOf(CharaId chara);

/// The player has met one of the supporting characters.
bool IsOtherHas();
bool IsSageWizardHas();
/// Whose story the player comes back from, if anybody's.
std::optional<CharaId> ReturnedTo();
std::string KuniBackgroundName(KuniType kuni);

/// None while the player has seen no episode of that type.
std::vector<EpisodeRow> TrainingEpisodes(CharaId chara, EpisodeType type);
/// Those with stories that the player has or had, the latest first.
std::vector<CardId> Cards(CharaId chara);
std::vector<EpisodeRow> CardStories(CharaId chara, CardId card);
std::vector<EpisodeRow> LoveStories(CharaId chara);
/// Of the mini characters that were awakened, the latest first.
std::vector<MissionCharaId> Comics(CharaId chara);

}  // namespace CharaStory

}  // namespace velumen
