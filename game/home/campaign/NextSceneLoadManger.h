#pragma once

#include <string_view>

#include "game/data/player/home/CampaignPageInfo.h"

/// The deep links of campaign pages. The home scene must be open.
namespace velumen::NextSceneLoadManger {

/// Goes where the link leads, or says why the player can't go there. Gives false, with nothing changed, if
/// the link wants a number and the option is none; an empty one is 0.
bool LoadScene(LinkId linkId, std::string_view linkOption);

}  // namespace velumen::NextSceneLoadManger
