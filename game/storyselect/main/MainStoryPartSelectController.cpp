/*
 * Offers the parts of the main story as a list of buttons, or skips the list when the choice is
 * already clear. Init goes straight to the episode screen for a single part, or for the part of
 * the last story if that part has an unlocked episode. Otherwise it builds the list from
 * MainStory::Parts. A button only displays its PartDoor; whether a tap does anything is decided in
 * ShowParts.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/data/tables/stories/ScenarioSelectBackgroundTable.h"
#include "game/event/stamps/StampRallyRewardWindows.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/main/MainStoryScenarioSelectController.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

class MainStoryPartButton : public Component {
 public:
  void Show(const MainStory::PartDoor& door) {
    Node().name = "part" + ToText(door.part_id);
    title->SetText(Localized("STORY_SELECT_PART", door.part_id));
    // The cast drops the fraction, so part 1.5 asks for the names of part 1. The table must give
    // at least one name, since front() is taken unchecked.
    ShowPicture(picture, DataManager::scenario_select_bg_table()
                             .GetBGNames(ScenarioType::main, static_cast<int>(door.part_id))
                             .front());
    // A half part shares its picture with the one before, and shows another piece of it.
    picture->Node().place.SetAnchoredY(door.part_id == std::floor(door.part_id) ? -60 : 160);
    lockObj->SetActive(!door.unlocked);
    campainObj->SetActive(door.campaign);
    newObj->SetActive(door.is_new);
    // Written for unlocked doors too, where key_rank is 0 because DoorOf fills it only for locked
    // ones.
    keyRankText->SetText(
        door.opens_by_reading
            ? Localized("HOME_GAME_STORY_MAIN_STORY_PART_BUTTON_EXP_EVENT_PART_2_RELEASE_TEXT")
            : Localized("HOME_GAME_STORY_MAIN_STORY_PART_BUTTON_RELEASE_TEXT", door.key_rank));
  }

 private:
  Link<Label> title{this, "partTitle"}, keyRankText{this, "keyRankText"};
  Link<Image> picture{this, "picture"};
  Link<Object> lockObj{this, "lock"}, campainObj{this, "campaign"}, newObj{this, "new"};
};

/// The way into the main story: its parts, or at once the only one, or the one that was just read in.
class MainStoryPartSelectController : public StorySelectScreenView {
 public:
  Task Init() override {
    using namespace DataManager;
    screenController()->SetTitleText(Localized("HOME_GAME_STORY_MAIN_STORY_SELECT_TITLE"));
    StampRallyRewardReceiveWindow::CheckStoryStampRallyReward(screenController()->winParent);
    const MainScenarioChapterTable& table = main_scenario_chapter_table();
    // Goes from the story's id to its chapter and from there to the part; a part of 0 is taken
    // below as none.
    const float read_part = table
                                .GetSingleScenarioChapter(main_scenario_table().GetChapterIdByScenarioid(
                                    homeScreenDisplayInfo().actual_story_id))
                                .part_id;
    if (table.GetPartCount() < 2) {
      scenarioSelectController->Open(1);
    } else if (read_part != 0 && MainStory::HasUnlocked(read_part)) {
      // HasUnlocked looks only at the unlocked episode ids, not at the campaign and rank tests
      // that DoorOf adds, so a door can be open and still not be entered automatically.
      scenarioSelectController->Open(read_part);
    } else {
      screenController()->SetBackground(scenario_select_bg_table().GetBGNames(ScenarioType::main, 1));
      ShowParts();
    }
    co_return;
  }

 private:
  void ShowParts() {
    const std::vector<MainStory::PartDoor> parts = MainStory::Parts();
    // The first button's middle is at 88, or at 210 where there are three; more of them begin higher still.
    const float first = parts.size() < 3 ? 88 : parts.size() == 3 ? 210 : 374;
    Place& place = list->Node().place;
    // The height is measured so that the list ends at the top edge of the first button. With a
    // screen height of 1000, an anchored y of -50 and two parts it is 500 + 50 + 88 + 122 = 760.
    place.SetHeight(Node().place.Size().y / 2 - place.Anchored().y + first + kHalfButton);
    list->Show<MainStoryPartButton>(parts, {this, [this](const MainStory::PartDoor& door) {
                                              // A locked door ignores the tap.
                                              if (door.unlocked) scenarioSelectController->Open(door.part_id);
                                            }});
  }

  // Added to the middle of the first button to reach its edge.
  static constexpr float kHalfButton = 122;
  Link<CellList> list{this, "partList"};
  Link<MainStoryScenarioSelectController> scenarioSelectController{this, "mainEpisodes"};
};

const Registered<MainStoryPartSelectController, MainStoryPartButton> registered;

}  // namespace velumen
