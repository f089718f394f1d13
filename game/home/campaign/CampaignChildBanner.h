#pragma once

#include "game/data/player/home/CampaignPageInfo.h"
#include "game/ui/lists/ContentLoop.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// One page of a campaign: its banner, its period, and the button that follows its link.
class CampaignChildBanner : public LoopContentBase<CampaignPageInfo::ChildInfo> {
 public:
  struct LocalizeKey {
    static constexpr const char* TIME_START = "HOME_CAMPAIGN_CHILD_BANNER_TIME_START";
    static constexpr const char* TIME_END = "HOME_CAMPAIGN_CHILD_BANNER_TIME_END";
  };

  void Init(const Funcs& func) override;
  void SetContentInfo(const CampaignPageInfo::ChildInfo& page, bool start, bool finish);

 private:
  Link<Image> bannerImage{this, "banner"};
  Link<Image> bannerMask{this, "bannerMask"};
  Link<QxButton> detailButton{this, "detailButton"};
  Link<Label> detailButtonText{this, "label"};
  Link<Object> detailButtonMask{this, "detailButtonMask"};
  Link<Label> maskedButtonText{this, "maskedLabel"};
  Link<Label> campaignTermText{this, "term"};
  Link<Object> campaignEndText{this, "ended"};
};

/// A cell keeps its look until it is bound again, even if its page begins or ends meanwhile.
class CampaignBannerLoop : public ContentLoopVertical<CampaignPageInfo::ChildInfo> {
 private:
  void ContentSetInfo(Cell& cell, const CampaignPageInfo::ChildInfo& page) override;
};

}  // namespace velumen
