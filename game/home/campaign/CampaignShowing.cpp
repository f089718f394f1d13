/*
 * Registers two showings of the campaign window, one with the data at hand and one with altered
 * pages. The second edits the first campaign of the home answer and stores the result as the
 * campaign info before it opens the window.
 */
#include "engine/templates/Showing.h"
#include "engine/values/Json.h"
#include "game/data/ServerClock.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/home/CampaignPageInfo.h"
#include "game/home/Features.h"

namespace velumen {
namespace {

const Showing running("CampaignWindow", [](Object& stage) { OpenHomeWindow("CampaignWindow", &stage); });

// One page is still to come, one has no link, one is over.
const Showing states("CampaignPageStates", [](Object& stage) {
  const DateTime now = DataManager::GetAcutalServerTime();
  Json answer = Json::Object({{"campaign_page_titles", DataManager::home_answer()["campaign_page_titles"]}});
  Json::ItemList& pages = answer["campaign_page_titles"][0]["campaign_pages"].Items();
  // Cuts a longer list and fills up a shorter one, so the three indices below exist.
  pages.resize(3);
  pages[0].Set("end_time", (now - TimeSpan::FromDays(1)).ToString());
  pages[1].Set("start_time", (now + TimeSpan::FromDays(1)).ToString());
  pages[2].Set("type", LinkId::None);
  DataManager::campaign_page_info() = CampaignPageInfo(answer);
  OpenHomeWindow("CampaignWindow", &stage);
});

}  // namespace
}  // namespace velumen
