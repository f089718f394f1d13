/*
 * Sets up the top menu of the story screens and passes taps on its doors to the screen controller.
 * Init writes the title and background, derives the marks from the player's data, draws the small
 * pictures, and ends with either the tutorial or the doors' entrance. Taps come in through the
 * named operations at the end of the class. ShowMarks keeps no state of its own, so it can be run
 * again whenever the data may have changed, as happens after the bookmark is opened.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/ScenarioSelectBackgroundTable.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/main/MainStoryRules.h"
#include "game/storyselect/start/StoryBookmark.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {

/// The top menu: the doors to the main story, the characters', the events' and the hearts, and the bookmark.
class StorySelectTopController : public StorySelectScreenView {
 public:
  Task Init() override {
    screenController()->SetTitleText(Localized("HOME_GAME_STORY_SELECT_TOP_TITLE"));
    screenController()->SetBackground(
        DataManager::scenario_select_bg_table().GetBGNames(ScenarioType::all, 0));
    ShowMarks();
    constexpr int kMinis[] = {94, 24, 4};
    // Pictures are paired with kMinis by index, so the layout may hold at most three of them; a
    // fourth would read past the array.
    for (int i = 0; i < std::ssize(minis); ++i)
      ShowPictureFromSheet(minis[i], "yogensyo_kakusei_spr", Format("yogensyo_kakusei_{0}", kMinis[i]));
    // Only one of the two runs: the tutorial points at fixed positions, so the doors must not be
    // sliding while it is shown.
    TutorialUtil::NeedKobetsuTutorial(KobetsuType::Story) ? RunTutorial() : SlideDoors();
    co_return;
  }

  void OnBackButton() override { HomeSceneController::Instance()->ChangeScreen("Home"); }

 private:
  void ShowMarks() {
    const ScenarioSelectInfo& stories = DataManager::scenario_select_info();
    const CampaignInfo& campaigns = DataManager::campaign_info();
    mainStoryNewMark->SetActive(!stories.main_unread_ids.empty());
    // Three kinds of story lie behind the characters' door, and one unread id in any of them is
    // enough for the mark.
    charaStoryNewMark->SetActive(!stories.card_unread_ids.empty() || !stories.manga_unread_ids.empty() ||
                                 !stories.affection_unread_ids.empty());
    eventStoryNewMark->SetActive(!stories.event_unread_ids.empty() ||
                                 !stories.login_story_unread_ids.empty() ||
                                 !stories.rovora_unread_ids.empty());
    // The keys of the chapter dictionary are the parts of the main story; a campaign on a single
    // part lights the mark for the whole door.
    campaignMark->SetActive(
        std::ranges::any_of(DataManager::main_scenario_chapter_table().GetScenarioAllChapterDictionary(),
                            [](const auto& part) { return MainStory::GetIsCampaign(part.first); }));
    eventStoryCampaignMark->SetActive(campaigns.IsOpenEventStory());
    // With an empty chapter list the event door stays visible but takes no taps, its papers turn
    // grey and the coming-soon sign appears. All three follow this one flag, so they cannot
    // disagree.
    const bool has_events = !DataManager::event_scenario_chapter_table().GetScenarioChapterList().empty();
    eventStoryButton->Find<CanvasGroup>()->SetInteractable(has_events);
    for (const Ref<Image>& paper : eventPapers)
      paper->SetColor(has_events ? Color{} : Color{0.39f, 0.39f, 0.39f, 1});
    eventCommingSoon->SetActive(!has_events);
    storyBookmarkButton->SetActive(StoryBookmark::EnableBookmarkButton());
  }

  void SlideDoors() {
    // Running tweens are completed before the place is read. Otherwise a door caught halfway would
    // take that point for its resting place and stay displaced. A door resting at {0, 100} with an
    // offset of {0, 60} jumps to {0, 160} and returns in 0.2 seconds.
    const auto slide = [](const Ref<Object>& door, Vec2 from) {
      CompleteTweens(door);
      const Vec2 place = door->place.Anchored();
      door->place.SetAnchored(place + from);
      MoveTo(door, place, 0.2f);
    };
    slide(mainStoryButton, {0, 60});
    slide(charaStoryButton, {-60, 0});
    slide(eventStoryButton, {60, 0});
    // The town is flattened first so that it can rise from nothing; OutBack carries it slightly
    // past full height before it settles at 1.
    town->place.SetScaleY(0);
    ScaleToY(town, 1, 0.5f).With(Ease::OutBack);
  }

  void RunTutorial() {
    // Only a parent taller than 1280 shifts the tutorial. The first text then stands at 36 - 108 =
    // -72 and its pointer at -29 - 108 = -137; at exactly 1280 both keep their base values.
    const float y = Node().Parent()->place.Size().y > 1280 ? -108 : 0;  // the doors hang on the lower bar
    // The lists run in parallel, with one entry for each of the two steps: first the main story's
    // door, then the characters'. A further step needs an entry in every list. The callback ends
    // the same tutorial type that Init asks about.
    DataManager::InitTutorialController(
        {{.text = {Localized("HOME_GAME_STORY_SELECT_TOP_TUTORIAL_TEXT_0"),
                   Localized("HOME_GAME_STORY_SELECT_TOP_TUTORIAL_TEXT_1")},
          .text_pos = {{9, 36 + y}, {-170, -566 + y}},
          .point_pos = {{0, -29 + y}, {-170, -490 + y}},
          .point_rotation = {90, 90},
          .highlight_images = {mainStoryButton, charaStoryButton},
          .click_callback = {this, [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::Story); }}}},
        screenController()->Node().Parent());
  }

  void OpenDoor(StorySelectScreenController::StoryScreenType door) { screenController()->OpenScreen(door); }
  void OpenHelp() { Util::OpenHelpWindow(Util::HelpType::Story); }
  void OpenBookmark() {
    StoryBookmark::OpenBookmark(screenController()->winParent);
    ShowMarks();  // it may have been dropped
  }

  // The strings are the names of objects in the layout, and the story walk taps some of them by
  // the same names, so a renamed door must be changed in all these places.
  Link<Object> mainStoryButton{this, "mainStory"}, charaStoryButton{this, "charaStory"},
      eventStoryButton{this, "eventStory"};
  Link<Object> mainStoryNewMark{this, "mainNew"}, charaStoryNewMark{this, "charaNew"},
      eventStoryNewMark{this, "eventNew"};
  Link<Object> campaignMark{this, "mainCampaign"}, eventStoryCampaignMark{this, "eventCampaign"};
  Link<Object> eventCommingSoon{this, "comingSoon"}, storyBookmarkButton{this, "bookmark"},
      town{this, "town"};
  Links<Image> minis{this, "mini"}, eventPapers{this, "eventPaper"};
  Operation open_door{this, "OpenDoor", &StorySelectTopController::OpenDoor};
  Operation open_help{this, "OpenHelp", &StorySelectTopController::OpenHelp};
  Operation open_bookmark{this, "OpenBookmark", &StorySelectTopController::OpenBookmark};
};

const Registered<StorySelectTopController> registered;

}  // namespace velumen
