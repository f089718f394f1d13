/*
 * Shows the active campaign and follows the links of its pages. InnerOpen hides the window and
 * requests the pictures; the callback, Fill, sets the title and the banners and then runs the base
 * class's opening. A chosen banner reaches LoadScene, which follows the link or, for an ended
 * page, opens a notice that calls Refresh.
 */
#include "game/home/campaign/CampaignWindow.h"

#include "engine/draw/Image.h"
#include "game/home/campaign/CampaignChildBanner.h"
#include "game/home/campaign/NextSceneLoadManger.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/notices/CampaignConfirmWin.h"

namespace velumen {
namespace {

const Registered<CampaignWindow> registered;

std::vector<std::string> PicturesOf(const CampaignPageInfo::TitleInfo& campaign) {
  std::vector<std::string> names{campaign.BgFileName, campaign.LogoFileName};
  for (const auto& page : campaign.CampaignPages) names.push_back(page.BannerImageFileName);
  std::erase(names, "");
  return names;
}

}  // namespace

void CampaignWindow::InnerOpen() {
  Node().SetActive(false);
  const CampaignPageInfo::TitleInfo campaign = DataManager::campaign_page_info().GetActiveCampaignList();
  // The callback holds its own copy of the campaign, so Fill uses the data whose pictures were
  // requested, even if the active campaign changes meanwhile.
  ResourceManager::Instance()->LoadSpritesbyList(PicturesOf(campaign),
                                                 {this, [this, campaign] { Fill(campaign); }});
}

void CampaignWindow::Fill(const CampaignPageInfo::TitleInfo& campaign) {
  // Loading can outlast the window, so a late callback must not fill or open one that is closing.
  if (IsClosing()) return;
  ShowTitle(campaign);
  campaignBannerLoop->Init(campaign.OrderedPages(), {{this, &CampaignWindow::LoadScene}});
  HomeGameWindow::InnerOpen();
}

void CampaignWindow::ShowTitle(const CampaignPageInfo::TitleInfo& campaign) {
  ShowPicture(parentBg, campaign.BgFileName, PictureSize::Native);
  ShowPicture(logoIcon, campaign.LogoFileName, PictureSize::Native);
}

void CampaignWindow::LoadScene(CampaignPageInfo::ChildInfo page) {
  if (page.HasEnded()) return CampaignConfirmWin::OpenCampaignEndWin({this, &CampaignWindow::Refresh});
  // A link with a bad number gives false and leaves the window open.
  if (NextSceneLoadManger::LoadScene(page.LinkId, page.LinkOption)) Close();
}

void CampaignWindow::Refresh() {
  const CampaignPageInfo::TitleInfo campaign = DataManager::campaign_page_info().GetActiveCampaignList();
  if (campaign.CampaignId == CampaignId::None) return Close();  // all of it is over
  ShowTitle(campaign);                                          // it may be the next one by now
  campaignBannerLoop->RefreshInfoList(campaign.OrderedPages());
}

}  // namespace velumen
