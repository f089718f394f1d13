/*
 * Runs the stamp card window from loading to closing. InitOpen hides the node and starts Prepare,
 * which loads the background, refreshes the player's stamps if needed, picks a page and opens the
 * window on it. ShowPage draws a page and its tabs, and StampAnimation then presses the new stamps
 * and reports the page. Tabs and slides both go through OnChangeTab, which stops the running
 * animation before it starts another. The main UI is faded out in Open and brought back in
 * InnerClose.
 */
#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/event/stamps/StampRallyPageData.h"
#include "game/event/stamps/StampRallyRewardWindows.h"
#include "game/event/stamps/StampRallyTables.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/gestures/QxButtonSlide.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {

/// The stamp cards, one for each part of the main story. Pages count from 1. New stamps are pressed on a
/// page when it is looked at.
class StampRallyWindow : public HomeStampWindow {
 public:
  // With no active page there is only a notice. Its callback is bound to the home controller and
  // not to this window, because the window is destroyed right after the notice is shown.
  void InitOpen(float part_value, bool force_receive_page) override {
    Node().SetActive(false);
    if (!DataManager::stampRallyCardTable().GetActivePageList().empty()) {
      Start(Prepare(part_value, force_receive_page));
      return;
    }
    const Ref<HomeSceneController> home = HomeSceneController::Instance();
    ShowOkNotice(Localized("HOME_GAME_STAMP_RALLY_NOT_OPENING_MESSAGE"),
                 {home, [home] { home->ChangeScreen("Home"); }});
    Node().Destroy();
  }

 private:
  static constexpr float kBarsFadeTime = 0.25f;

  // A coroutine, since the picture and the request both take time. If either fails, or the window
  // is closing by then, the node is destroyed before anything is drawn or faded.
  Task Prepare(float part_value, bool force) {
    const std::string background = Util::stamp_rally_bg + Util::GetBGTimeString();
    const int active = std::ssize(DataManager::stampRallyCardTable().GetActivePageList());
    bool is_ready = co_await Called(
        [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList({background}, loaded); });
    // The stamps are requested again only when the number of active pages differs from the number
    // at the last successful call. With 3 pages then and 4 now it posts, with 4 and 4 it does not.
    if (is_ready && DataManager::stamp_rally_info().calledPageCount != active)
      is_ready = static_cast<bool>(co_await Posted(StampRallyApi(true)));
    if (!is_ready || IsClosing()) {
      Node().Destroy();
      co_return;
    }
    DataManager::stamp_rally_info().calledPageCount = active;
    ShowPicture(backImage, background, PictureSize::Native);
    // More pages can be active than the window has objects for, so the count of tabs stops at the
    // objects.
    currentVer = std::min<int>(active, pageData.size());
    Open(ChoosePage(part_value, force));
  }

  // The order of choice is the page of the highest new stamp id if forced, then the page of the
  // wanted part, then the lowest active page whose part is not all clear, and at last the highest
  // active page.
  int ChoosePage(float part_value, bool force) const {
    int newest = 0, page_of_part = 0;
    // Runs downwards so that the lowest page wins if several have the wanted part.
    for (int page = std::ssize(pageData); page >= 1; --page) {
      for (const int id : StampRally::GetNewStampIds(page)) newest = std::max(newest, id);
      if (PartOf(page) == part_value) page_of_part = page;
    }
    if (force && newest > 0) return DataManager::stampRallyCardTable().GetPageId(newest);
    if (page_of_part != 0) return page_of_part;
    std::vector<int> active;
    for (const auto& page : DataManager::stampRallyCardTable().GetActivePageList())
      active.push_back(page.page_id);
    std::ranges::sort(active);
    for (const int page : active) {
      // PartOf gives 0 for an active page that the window has no object for, and such a page is
      // passed over.
      if (PartOf(page) > 0 && !StampRally::IsPageAllClear(PartOf(page))) return page;
    }
    return active.empty() ? 1 : active.back();
  }

  /// 0 for a page that the window does not have.
  float PartOf(int page) const {
    return page >= 1 && page <= std::ssize(pageData) ? *pageData[page - 1]->pageValue : 0;
  }

  void Open(int page) {
    HomeSceneController::Instance()->bars->FadeMainUi(0, kBarsFadeTime);
    swipeCurtain->OnSlide.Add(this, &StampRallyWindow::OnChangeSlide);
    // The chosen id comes from the table and may lie beyond the window's pages, so it is clamped
    // before it serves as an index.
    ShowPage(std::clamp<int>(page, 1, pageData.size()));
    this_win()->Open({this, [this] {
                        SetHomeUiActive(false);
                        stamping = Start(StampAnimation(currentPage));
                      }});
  }

  // The animation is stopped first, so that it cannot go on to mark stamps or redraw while the
  // window closes.
  void InnerClose() override {
    stamping.Stop();
    HomeSceneController::Instance()->bars->FadeMainUi(1, kBarsFadeTime);
    SetHomeUiActive(true);
    HomeStampWindow::InnerClose();
  }

  static void SetHomeUiActive(bool active) {
    const Ref<HomeSceneController> home = HomeSceneController::Instance();
    // Another screen may be on show, and then the home screen's UI is left alone.
    if (home->Shows("Home")) home->home_screen->SetHomeUiActive(active);
  }

  // Pages and tabs are indexed together by page - 1, so there must be a tab for each page object.
  // Tabs past currentVer are hidden.
  void ShowPage(int page) {
    currentPage = page;
    for (int each = 1; each <= std::ssize(pageData); ++each) {
      pageData[each - 1]->Node().SetActive(each == page);
      tabs[each - 1]->Node().SetActive(each <= currentVer);
      tabs[each - 1]->SetTab(each == page);
      tabs[each - 1]->Node().FindBelow<Label>()->SetText(Localized("STORY_SELECT_PART", PartOf(each)));
    }
    pageData[page - 1]->RedrawStampImage(page);
    RedrawRewardTitle();
  }

  /// What the whole part gives.
  void RedrawRewardTitle() {
    const float part = PartOf(currentPage);
    const bool is_all_clear = StampRally::IsPageAllClear(part);
    clearTextObj->SetActive(!is_all_clear);
    stampRallyClearText->SetActive(is_all_clear);
    if (is_all_clear) return;
    const StampRallyRewardTable& table = DataManager::stampRallyRewardTable();
    const RewardGroup group = DataManager::reward_group_table().GetInfo(
        table.GetInfo(table.GetPartClearStampId(part)).reward_group_id);
    // Only a title among the rewards is shown here. Without one the id is 0 and the icon is
    // hidden.
    const int title = LastWhere(group.info, Is(&RewardInfo::type, RewardType::title)).id;
    titleIcon->Node().SetActive(title != 0);
    if (title != 0) ShowPicture(titleIcon, Util::Named(Util::shougou_icon, title), PictureSize::Native);
    clearText->SetText(Localized("HOME_GAME_STAMP_RALLY_CLEAR_CONDITION_MESSAGE", part));
  }

  void OnChangeTab(int page) {
    if (page == currentPage) return;
    stamping.Stop();  // the stamps of the page that is left stay new
    ShowPage(page);
    stamping = Start(StampAnimation(page));
  }

  void OnChangeSlide(const PointerEvent& slide) {
    // A slide to the right goes one page on, a slide to the left one page back, and the ends wrap.
    // With 3 active pages, page 3 goes on to 4 and so to 1, and page 1 goes back to 0 and so to 3.
    // Without sideways movement the page stays and OnChangeTab returns at once.
    int page = currentPage + (slide.delta.x > 0) - (slide.delta.x < 0);
    page = page < 1 ? currentVer : page > currentVer ? 1 : page;
    if (page != currentPage) AudioManager::Instance()->PlaySe(CommonSE::tap);
    OnChangeTab(page);
  }

  // The ids are taken once at the start, so the stamps that are played are the same ones that are
  // marked later. Stopping the routine during either wait leaves them new, and they are played at
  // the next visit.
  Routine StampAnimation(int page) {
    const std::vector<int> stamps = StampRally::GetNewStampIds(page);
    if (stamps.empty()) co_return;
    co_await Seconds(1);
    // Lives in the coroutine until it ends, so it also covers the request. It is made only after
    // the first second.
    const TouchBlock cantTouchObj;
    for (const int id : stamps) pageData[page - 1]->PlayStampEffect(id);
    AudioManager::Instance()->PlaySe("mission_stamp_se");
    co_await Seconds(1);
    DataManager::stamp_rally_info().SetAlreadyGetStampIds(stamps);
    // Redraws after the marking, since the page's all-clear state is read from the marked stamps.
    ShowPage(page);
    co_await Posted(StampRallyApi(std::vector{page}));
  }

  void OpenHelpWindow() { Util::OpenHelpWindow(Util::HelpType::StampRally); }

  void OpenMainStory() {
    const auto chapters =
        DataManager::main_scenario_chapter_table().GetScenarioPartChapterList(PartOf(currentPage));
    // The first episode of the part's first chapter, or 0 if the part has no chapters.
    const int episode = chapters.empty()
                            ? 0
                            : FirstWhere(DataManager::main_scenario_table().GetAllInfo(),
                                         Is(&MainScenarioTable::Info::chapterId, chapters.front().id))
                                  .id;
    LeadTo::Story(StoryScreenName::MainStory, episode);
  }

  // The number of chapters picks the wording. None means the whole part, one is named alone, and
  // of several only the first and last are named, so chapters 3, 4 and 5 give the titles of 3 and
  // 5.
  static std::string TitleOfStamp(const StampRallyRewardTable::Info& stamp) {
    const auto title = [](MainScenarioChapterId id) {
      const auto& chapter = DataManager::main_scenario_chapter_table().GetSingleScenarioChapter(id);
      return ChapterName(chapter.title, chapter.part_id);
    };
    const auto& chapters = stamp.chapter_ids;
    if (chapters.empty()) return Localized("HOME_GAME_STAMP_RALLY_ALL_CLEAR_TITLE");
    if (chapters.size() == 1)
      return Localized("HOME_GAME_STAMP_RALLY_ONE_CLEAR_TITLE", title(chapters.front()));
    return Localized("HOME_GAME_STAMP_RALLY_PART_CLEAR_TITLE", title(chapters.front()),
                     title(chapters.back()));
  }

  void OpenStampRallyRewardWindow() {
    std::vector<StampRallyRewardWindow::Entry> entries;
    for (const int id : DataManager::stampRallyCardTable().GetInfo(currentPage).stamp_ids) {
      const StampRallyRewardTable::Info& stamp = DataManager::stampRallyRewardTable().GetInfo(id);
      // The entries keep the card's stamp order. Whether one is obtained comes from IsCleared, not
      // from whether the stamp has been pressed on the card.
      entries.push_back(
          {Localized("HOME_GAME_STAMP_RALLY_CHAPTER_COUNT", PartOf(currentPage)) + TitleOfStamp(stamp),
           DataManager::stamp_rally_info().IsCleared(id),
           DataManager::reward_group_table().GetInfo(stamp.reward_group_id).info});
    }
    Instantiate<StampRallyRewardWindow>(&Node())->Init(std::move(entries));
  }

  Link<Image> backImage{this, "backImage"}, titleIcon{this, "titleIcon"};
  Link<Label> clearText{this, "clearText"};
  Link<Object> clearTextObj{this, "clearTextObj"}, stampRallyClearText{this, "stampRallyClearText"};
  Link<QxButtonSlide> swipeCurtain{this, "swipeCurtain"};
  Links<StampRallyPageData> pageData{this, "page"};
  Links<QxTabButton> tabs{this, "stampTab"};
  Operation on_tab{this, "OnChangeTab", &StampRallyWindow::OnChangeTab};
  Operation on_help{this, "OpenHelpWindow", &StampRallyWindow::OpenHelpWindow};
  Operation on_story{this, "OpenMainStory", &StampRallyWindow::OpenMainStory};
  Operation on_rewards{this, "OpenStampRallyRewardWindow", &StampRallyWindow::OpenStampRallyRewardWindow};

  int currentVer = 1;  // how many pages are active
  // 0 is no page, as pages count from 1. ShowPage sets it.
  int currentPage = 0;
  Running stamping;
};

namespace {
const Registered<StampRallyWindow> registered;
}  // namespace

}  // namespace velumen
