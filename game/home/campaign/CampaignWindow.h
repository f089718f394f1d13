#pragma once

#include "game/data/player/home/CampaignPageInfo.h"
#include "game/home/HomeGameWindow.h"

namespace velumen {

class CampaignBannerLoop;
class Image;

/// The pages of the active campaign, as they are when it opens. It stays hidden until its pictures are there.
class CampaignWindow : public HomeGameWindow {
 private:
  void InnerOpen() override;
  void Fill(const CampaignPageInfo::TitleInfo& campaign);
  void ShowTitle(const CampaignPageInfo::TitleInfo& campaign);
  void LoadScene(CampaignPageInfo::ChildInfo page);
  void Refresh();

  Link<Image> parentBg{this, "background"};
  Link<Image> logoIcon{this, "logo"};
  Link<CampaignBannerLoop> campaignBannerLoop{this, "list"};
};

}  // namespace velumen
