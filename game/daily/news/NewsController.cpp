/*
 * Runs the news window: a sheet slides in with banners and a list of rows, and a tap on either
 * leads to ShowNews. That marks the news as read, saves this, and starts the OpenPage routine,
 * which swaps the list for a web page. `sliding` guards opening and closing, and `opening_page`
 * holds the page that may still be waiting to load. Read marks live in the shared news info, so
 * the tab marks are worked out from there after each change.
 */
#include "game/daily/news/NewsController.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/start/ServerList.h"
#include "game/daily/news/NewsBanners.h"
#include "game/daily/news/SingleNews.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/gestures/QxDragButton.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {
namespace {

const Registered<NewsController> registered;

constexpr float kSheetSlideTime = 0.4f, kOpenY = 64;
constexpr int kLongestOneRowTitle = 25;
constexpr float kPageTitleRow = 48;

// Null when there is no home scene, so callers test the result before they touch the screen.
Ref<HomeMainGameScreen> MainScreenIfAny() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  return home ? home->home_screen : nullptr;
}

Color OutlineOf(NewsTag tag) {
  constexpr float kByTag[][3] = {{114, 9, 9},  {28, 32, 68},  {92, 48, 8}, {7, 79, 5},   {107, 5, 46},
                                 {9, 71, 135}, {15, 29, 161}, {2, 77, 78}, {82, 5, 104}, {47, 49, 58}};
  // A tag out of range takes the colour of Update, which keeps the index below inside the table.
  // The table begins with the tag of value 1, hence the minus one.
  if (tag < NewsTag::Important || tag > NewsTag::Other) tag = NewsTag::Update;
  const auto& [red, green, blue] = kByTag[static_cast<int>(tag) - 1];
  return {red / 255, green / 255, blue / 255, 1};
}

void SaveWhatWasRead() {
  DataManager::SaveReadNewsList();
  DataManager::news_info().UpdateIsNew();
}

}  // namespace

// ---- Coming and going ----

float NewsController::ClosedY() const { return Service<Screen>().IsTall() ? 1396 : 1196; }

// Does nothing while the sheet is moving. The rows have to exist before ClickTab, which shows and
// hides them.
void NewsController::openWin(bool /*play_voice_on_close*/) {
  if (!sliding.IsOver()) return;
  DataManager::news_info().HasNewNews();  // the latest counts as seen now
  for (const NewsInfo::Info& news : DataManager::news_info().info_list)
    rows.emplace_back(Instantiate<SingleNews>(rows_parent))->init(news, {this, &NewsController::ShowNews});
  UpdateTabBikkuri();
  ClickTab(NewsTab::All);

  // NewsBanners::Init shows its first banner straight away, so an empty list must not reach it.
  if (const auto& banner_list = DataManager::news_banner_info().GetList(); banner_list.empty()) {
    banners->Node().SetActive(false);
    below_banners->place.SetSizeOffset({});
  } else {
    banners->Init(banner_list, {this, &NewsController::ShowNews});
  }

  sheet->SetOnDrag({this, [this](const PointerEvent& drag) {
                      // Closes on a drag that goes up more than sideways: (3, 10) closes, while
                      // (10, 3) and a downward move do not. Once the sheet has begun to leave,
                      // further drag events are dropped.
                      if (drag.delta.y <= std::abs(drag.delta.x) || !sliding.IsOver()) return;
                      AudioManager::Instance()->PlaySe(CommonSE::cancel);
                      CloseWin();
                    }});
  // Placed out of view first, so that the slide has somewhere to start from.
  sheet->Node().place.SetAnchoredY(ClosedY());
  sliding = MoveToY(&sheet->Node(), kOpenY, kSheetSlideTime);
}

void NewsController::CloseWin() {
  if (sliding.IsOver()) Close();
}

// The page is closed and the read marks are saved before the sheet leaves. The window lives on
// until the slide is over, and destroying the node comes last because the callback belongs to it.
void NewsController::InnerClose() {
  CloseWebView();
  SaveWhatWasRead();
  FadeTo(curtain, 0, kSheetSlideTime);
  // The sheet may still be coming in; without this, two moves would pull at it at once.
  sliding.Kill();
  sliding =
      MoveToY(&sheet->Node(), ClosedY(), kSheetSlideTime).Then({this, [this] {
                                                                  if (const Ref<HomeMainGameScreen> screen =
                                                                          MainScreenIfAny())
                                                                    screen->shortcuts->ActiveNewsOpenButton();
                                                                  Node().Destroy();
                                                                }});
}

// ---- The list ----

void NewsController::ClickTab(NewsTab tab) {
  // A tab can be chosen while a page is open, which brings the list back first.
  if (win2->IsSwitchedOn()) CloseWebView();
  // Counted from 1 to match the values of NewsTab, so the order of the linked buttons matters.
  for (int number = 1; const Ref<QxTabButton>& button : tabs) button->SetTab(NewsTab{number++} == tab);
  bool shows_any = false;
  for (const Ref<SingleNews>& row : rows) {
    const bool is_shown = tab == NewsTab::All || row->tab_id == tab;
    row->Node().SetActive(is_shown);
    shows_any |= is_shown;
  }
  no_news_text->SetActive(!shows_any);
  list->SetVerticalPosition(1);
}

// Marks a tab when at least one unread news belongs to it; All counts them whatever their tab. It
// reads the news info and not the rows, so SetInfoRead has to come before it.
void NewsController::UpdateTabBikkuri() {
  for (int number = 1; const Ref<QxTabButton>& button : tabs) {
    const NewsTab tab{number++};
    button->Node().Child("bikkuri")->SetActive(
        std::ranges::any_of(DataManager::news_info().info_list, [&](const NewsInfo::Info& news) {
          return !news.IsRead() && (tab == NewsTab::All || news.Tab() == tab);
        }));
  }
}

// Covers the rows that the current tab hides as well. Saving waits until after the loop, so it
// happens once.
void NewsController::ReadAllNews() {
  for (const Ref<SingleNews>& row : rows) {
    row->is_new->SetActive(false);
    DataManager::news_info().SetInfoRead(row->id);
  }
  UpdateTabBikkuri();
  SaveWhatWasRead();
}

// ---- A page ----

void NewsController::ShowNews(int news_id) {
  if (IsClosing() || PopupManager::Instance()->PopUpShowing()) return;
  DataManager::news_info().SetInfoRead(news_id);
  DataManager::SaveReadNewsList();  // the program may be closed before the window
  UpdateTabBikkuri();
  // An earlier page may still be waiting for the sheet, and would otherwise open over the newer
  // one.
  opening_page.Stop();
  opening_page = Start(OpenPage(DataManager::news_info().GetInfoById(news_id)));
}

// The news is taken by value because the routine outlives the call that started it, and the id and
// pass code are needed around the wait.
Routine NewsController::OpenPage(NewsInfo::Info news) {
  win1->SetActive(false);
  win2->SetActive(true);
  ShowPageTitle(news);
  if (const Ref<HomeMainGameScreen> screen = MainScreenIfAny()) screen->SetUpUICurtain(true);
  QxWebView::Headers headers;
  if (!news.x_pass_code.empty()) headers = {{"x_pass_code", news.x_pass_code}};

  // A news can be opened while the sheet is still sliding in; the web view waits until it stands
  // still.
  co_await Until([this] { return sliding.IsOver(); });
  web_view->Open(Util::GetURLFromHTMLName("oshirase/news_content_" + std::to_string(news.id)), headers);
}

void NewsController::ShowPageTitle(const NewsInfo::Info& news) {
  std::string title = ReplaceAll(news.title, "\n", "");
  const bool has_two_rows = Utf16Length(title) > kLongestOneRowTitle;
  // The limit counts UTF-16 units, but insert needs bytes, hence the size of the prefix. A title
  // of 30 units breaks after the 25th, and one of exactly 25 stays in one row.
  if (has_two_rows) title.insert(Utf16Prefix(title, kLongestOneRowTitle).size(), "\n");
  page_title->SetText(title);
  page_title->SetOutline({OutlineOf(news.tag), page_title->Paint().outline.width});
  page_date->SetText(news.date);
  ShowNewsTag(page_tag, news.tag);

  // The page gives up what the title takes.
  const float growth = (has_two_rows ? 2 : 1) * kPageTitleRow + 16 - page_head->place.Size().y;
  // The head becomes 64 high for one row and 112 for two. Going from one to two gives a growth of
  // 48, and going back gives -48, so the page regains its height.
  page_head->place.SetHeight(page_head->place.Size().y + growth);
  Place& page = web_view->Node().place;
  page.SetSizeOffset(page.SizeOffset() - Vec2{0, growth});
}

// The routine is stopped first, or one that still waits could open the web view after it was
// closed. InnerClose calls this whether or not a page is open.
void NewsController::CloseWebView() {
  opening_page.Stop();
  web_view->Close();
  if (const Ref<HomeMainGameScreen> screen = MainScreenIfAny()) screen->SetUpUICurtain(false);
  win2->SetActive(false);
  win1->SetActive(true);
}

}  // namespace velumen
