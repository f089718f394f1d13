#pragma once

#include "game/data/player/home/BannerInfo.h"

namespace velumen {

/// Goes where a banner of the main screen leads.
void FollowBanner(const HomeBannerInfo::Info& banner);

}  // namespace velumen
