/*
 * Declares the news window, whose list and page views share one sheet. Openings, closings and page
 * loads take time, so a tween and a running routine are kept as members to be tested or stopped by
 * later calls.
 */
#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/home/Features.h"

namespace velumen {

class Image;
class Label;
class NewsBanners;
class QxDragButton;
class QxTabButton;
class QxWebView;
class ScrollView;
class SingleNews;

/// The news, on a sheet that comes down from above: banners and a list, or the page of one of them.
class NewsController : public HomeNewsWindow {
 public:
  void openWin(bool play_voice_on_close) override;
  // Takes the id of a news. Ignored while the window is closing or a popup is showing.
  void ShowNews(int news_id) override;

 private:
  void InnerClose() override;
  // For the player's taps and drags: unlike InnerClose, it does nothing while the sheet moves.
  void CloseWin();
  float ClosedY() const;

  void ClickTab(NewsTab tab);
  void UpdateTabBikkuri();
  void ReadAllNews();
  Routine OpenPage(NewsInfo::Info news);
  void ShowPageTitle(const NewsInfo::Info& news);
  void CloseWebView();

  Link<Image> curtain{this, "curtain"};
  Link<QxDragButton> sheet{this, "sheet"};
  Link<NewsBanners> banners{this, "banners"};
  Link<Object> below_banners{this, "belowBanners"};
  Links<QxTabButton> tabs{this, "tab"};
  // Switched in opposition to win2, by OpenPage and CloseWebView, so that one of the two views is
  // in sight.
  Link<Object> win1{this, "listView"};
  Link<ScrollView> list{this, "newsList"};
  Link<Object> rows_parent{this, "newsList/viewport/content"};
  Link<Object> no_news_text{this, "noNews"};
  Link<Object> win2{this, "pageView"};
  Link<Image> page_tag{this, "pageTag"};
  Link<Label> page_date{this, "pageDate"};
  Link<Object> page_head{this, "pageHead"};
  Link<Label> page_title{this, "pageTitle"};
  Link<QxWebView> web_view{this, "webView"};
  Operation close_win{this, "CloseWin", &NewsController::CloseWin};
  Operation click_tab{this, "ClickTab", &NewsController::ClickTab};
  Operation read_all{this, "ReadAllNews", &NewsController::ReadAllNews};
  Operation close_web_view{this, "CloseWebView", &NewsController::CloseWebView};

  // One for each news, made in openWin. Tabs hide rows and do not remove them.
  std::vector<Ref<SingleNews>> rows;
  // Serves as the lock too: opening and closing by hand wait until it is over.
  Tween sliding;
  Running opening_page;
};

}  // namespace velumen
