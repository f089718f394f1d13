/*
 * Lists the characters' drawers one pane at a time, by country or as the group of others, and
 * opens the stories of the one tapped. Init either goes straight to a character whose story has
 * just been left or shows a pane. ShowPane is the one place that rebuilds the list, and tabs,
 * arrows, swipes and the switch all end there. The current pane and the comes_back flag outlive a
 * visit to a character's stories, so that the player returns to the same pane.
 */
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/touch/Handlers.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/characters/CharaStoryRules.h"
#include "game/storyselect/characters/CharaStoryScenarioSelectController.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

/// A character's drawer, or that of the wizards' garden.
class CharaChapterController : public Component {
 public:
  void Show(const CharaScenarioChapterTable::CharaScenarioChapter& chapter) {
    // A chapter without a character is the garden's drawer. ShowPane makes that row with only a
    // title, so name and face must come from elsewhere: a fixed text and the sage's icon.
    const bool is_garden = chapter.chara_id == CharaId::none;
    Node().name = Format("character{0}", chapter.chara_id);
    nameText->SetText(is_garden ? Localized("HOME_GAME_STORY_CHARA_STORY_SCENARIO_SELECT_SAGE_WIZARD_TITLE")
                                : DataManager::chara_info_table().GetCharaInfo(chapter.chara_id).chara_name);
    titleText->SetText(chapter.title);
    ShowPictureFromSheet(
        face, Util::log_icon_sheet,
        Util::log_icon + std::to_string(ToInt(is_garden ? CharaId::sage : chapter.chara_id)));
    newImage->SetActive(!is_garden && CharaStory::UnreadOf(chapter.chara_id).Any());
  }

 private:
  Link<Label> nameText{this, "nameText"}, titleText{this, "titleText"};
  Link<Image> face{this, "face"};
  Link<Object> newImage{this, "new"};
};

/// The characters by country, and the others in a pane of their own (`KuniType::none`).
class CharaStoryChapterSelectController : public StorySelectScreenView, public DragHandler {
 public:
  Task Init() override {
    // An empty optional means nobody's story was left, while one that holds CharaId::none means
    // the garden's was. For a character the pane is set before the stories open, so that going
    // back lands among their neighbours.
    if (const std::optional<CharaId> read = CharaStory::ReturnedTo()) {
      showKuniType = *read == CharaId::none ? KuniType::central : PaneOf(*read);
      OpenScenario(*read);
      co_return;
    }
    screenController()->SetTitleText(Localized("HOME_GAME_STORY_CHARA_STORY_CHAPTER_SELECT_TITLE"));
    switchOtherButton->Node().SetActive(CharaStory::IsOtherHas() || CharaStory::IsSageWizardHas());
    // The flag is read and cleared in one step, so the remembered pane is restored once and the
    // next fresh entry starts at central.
    ShowPane(std::exchange(comes_back, false) ? showKuniType : KuniType::central);
  }

  // Only mostly horizontal drags are claimed, and none in the pane of the others, which has no
  // neighbours to turn to. A way of {30, -10} is taken; {10, 30} and {20, 20} are not.
  bool WantsDrag(Vec2 way) const override {
    return showKuniType != KuniType::none && std::abs(way.x) > std::abs(way.y);
  }
  void OnEndDrag(const PointerEvent& event) override {
    const Vec2 way = event.position - event.press_position;
    // The swipe must be longer than 60 and longer than its vertical part. {-80, 20} turns to the
    // next country, since moving left gives step 1; {-80, 90} does nothing.
    if (std::abs(way.x) > std::max(kLeastSwipe, std::abs(way.y))) OnArrowButton(way.x < 0 ? 1 : -1);
  }

 private:
  using Chapter = CharaScenarioChapterTable::CharaScenarioChapter;
  static constexpr float kLeastSwipe = 60;

  static KuniType PaneOf(CharaId chara) {
    return CharacterInfoTable::IsMainChara(chara) ? DataManager::chara_info_table().GetCharaInfo(chara).kuni
                                                  : KuniType::none;
  }

  void ShowPane(KuniType kuni) {
    showKuniType = kuni;
    const bool others = kuni == KuniType::none;
    // Tabs count from 0 and countries from 1, so the tabs must stand in the order of KuniType. For
    // the others no tab should match.
    for (int i = 0; i < std::ssize(countryTabButtons); ++i)
      countryTabButtons[i]->SetTab(i + 1 == ToInt(kuni));
    countries->SetActive(!others);
    otherTitle->SetActive(others);
    switchOtherButton->SetTab(others);
    screenController()->SetBackground({CharaStory::KuniBackgroundName(kuni)});

    std::vector<Chapter> chapters;
    for (const Chapter& chapter : DataManager::chara_scenario_chapter_table().GetScenarioChapterList()) {
      // Table rows without a character are passed over, because the garden's drawer is built below
      // from its own condition.
      if (chapter.chara_id == CharaId::none || PaneOf(chapter.chara_id) != kuni) continue;
      // The garden's drawer goes directly before the sage's and does not depend on the cards met.
      // In the pane of the others the characters themselves appear only once IsOtherHas is true,
      // so the garden may stand there alone.
      if (chapter.chara_id == CharaId::sage && CharaStory::IsSageWizardHas())
        chapters.push_back({.title = Localized("STORY_SELECT_GARDEN")});
      if (!others || CharaStory::IsOtherHas()) chapters.push_back(chapter);
    }
    list->Show<CharaChapterController>(
        std::move(chapters), {this, [this](const Chapter& chapter) { OpenScenario(chapter.chara_id); }});
  }

  void OnKuniTab(KuniType kuni) {
    if (kuni != showKuniType) ShowPane(kuni);
  }
  void OnArrowButton(int step) {
    const int count = static_cast<int>(countryTabButtons.size());
    // Wraps around in both directions, and adding count keeps the remainder from going negative.
    // With five tabs, 5 and step 1 give 9 % 5... that is (5 - 1 + 1 + 5) % 5 + 1 = 1, and 1 with
    // step -1 gives (1 - 1 - 1 + 5) % 5 + 1 = 5. It expects a country to be shown and at least one
    // tab.
    ShowPane(KuniType{(ToInt(showKuniType) - 1 + step + count) % count + 1});
    AudioManager::Instance()->PlaySe(CommonSE::tab_change);
  }
  void OnSwitchOthreButton() {
    ShowPane(showKuniType == KuniType::none ? KuniType::central : KuniType::none);
  }

  void OpenScenario(CharaId chara) {
    // Tells the next Init to restore showKuniType instead of starting at central.
    comes_back = true;
    scenarioSelectController->Open(chara);
  }

  Link<CellList> list{this, "drawers"};
  Links<QxTabButton> countryTabButtons{this, "country"};
  Link<QxTabButton> switchOtherButton{this, "others"};
  Link<Object> countries{this, "countries"}, otherTitle{this, "otherTitle"};
  Link<CharaStoryScenarioSelectController> scenarioSelectController{this, "characterStories"};
  Operation on_kuni_tab{this, "OnKuniTab", &CharaStoryChapterSelectController::OnKuniTab};
  Operation on_arrow_button{this, "OnArrowButton", &CharaStoryChapterSelectController::OnArrowButton};
  Operation on_switch{this, "OnSwitchOthreButton", &CharaStoryChapterSelectController::OnSwitchOthreButton};
  KuniType showKuniType = KuniType::central;
  bool comes_back = false;
};

const Registered<CharaStoryChapterSelectController, CharaChapterController> registered;

}  // namespace velumen
