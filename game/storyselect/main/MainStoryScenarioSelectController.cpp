/*
 * Shows one part of the main story as a pile of chapter books with the chosen chapter's episodes.
 * Open stores the part before turning to the screen, because Init reads it. Init loads the
 * chapters and gives the scroll view two callbacks: DrawChapter for the look of a book and
 * UpdateChapter for a new choice. Both take an index into that same vector. An unlocked episode
 * goes on to OpenStory, while locked books and episodes lead to ShowOpenConditionWindow.
 */
#include "game/storyselect/main/MainStoryScenarioSelectController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioKeyExpTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/data/tables/stories/ScenarioSelectBackgroundTable.h"
#include "game/resources/language/Localized.h"
#include "game/storyselect/EpisodeList.h"
#include "game/storyselect/StorySelectChapterScrollRect.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/main/MainStoryWindows.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {

/// A chapter's book in the pile; the chosen one is lit and pulled out.
class MainChapterButton : public Component {
 public:
  void Show(const MainStory::Chapter& chapter, float part, bool in_half_part, int index, bool selected) {
    // The prologue is known only by its title, so the localized text must match the chapter
    // table's title exactly.
    const bool is_prologue =
        chapter.title == Localized("HOME_GAME_STORY_MAIN_CHAPTER_BUTTON_PROLOGUE_TITLE_COMPARE");
    titleText->SetText(ChapterName(chapter.title, part));
    // The prologue is tested first: in a half part it gets 30 or 22, not 35 or 30.
    titleText->SetTypeSize(is_prologue    ? (selected ? 30 : 22)
                           : in_half_part ? (selected ? 35 : 30)
                                          : (selected ? 33 : 27));
    // A chosen book that is still locked is pulled out like any other, but keeps the plain ink and
    // the locked cover.
    const bool lit = selected && chapter.is_unlock;
    titleText->SetColor(lit ? litInk : ink);
    // Four covers take turns: index 0 gets 1, index 3 gets 4, and index 4 starts again at 1.
    book->SetSprite(lit                 ? "chapter_book_lit"
                    : chapter.is_unlock ? Format("chapter_book_{0}", index % 4 + 1)
                                        : "chapter_book_locked");
    MoveToX(&book->Node(), selected ? 0 : -24, 0.15f);
    newImage->SetActive(chapter.is_unlock && !chapter.is_read);
    lockImage->SetActive(chapter.not_released);
  }

 private:
  Link<Image> book{this, "book"};
  Link<Label> titleText{this, "titleText"};
  Link<Object> newImage{this, "new"}, lockImage{this, "lock"};
  Setting<Color> ink{this, "ink"}, litInk{this, "litInk"};
};

namespace {

const Registered<MainStoryScenarioSelectController, MainChapterButton> registered;

}  // namespace

void MainStoryScenarioSelectController::Open(float part_id) {
  part = part_id;
  screenController()->TurnTo(this);
}

Task MainStoryScenarioSelectController::Init() {
  screenController()->part_value = part;
  // The cast gives part 1.5 the background of part 1, while the heading below keeps the fraction.
  screenController()->SetBackground(
      DataManager::scenario_select_bg_table().GetBGNames(ScenarioType::main, static_cast<int>(part)));
  partChapterTmp->SetText(Localized("STORY_SELECT_PART", part));
  // Must be filled before the scroll view is set up, as its callbacks index into it.
  chapters = MainStory::Chapters(part);
  const int read_id = DataManager::homeScreenDisplayInfo().actual_story_id;
  const auto read =
      std::ranges::find(chapters, DataManager::main_scenario_table().GetChapterIdByScenarioid(read_id),
                        &MainStory::Chapter::id);
  // Starts at the chapter of the last story, or at the first one if that story belongs to no
  // chapter listed here.
  chapterScrollRect->Init(
      std::ssize(chapters), read == chapters.end() ? 0 : static_cast<int>(read - chapters.begin()),
      [this](Object& book, int index, bool selected) { DrawChapter(book, index, selected); },
      {this, &MainStoryScenarioSelectController::UpdateChapter});
  // The kept scroll position fits only the chapter it came from, so it is left alone when the list
  // starts elsewhere.
  if (read != chapters.end()) episodes->RestoreScroll();
  co_return;
}

void MainStoryScenarioSelectController::OnBackButton() {
  using enum StorySelectScreenController::StoryScreenType;
  // Whether part 1.5 has chapters decides where back leads, whichever part is open now.
  const bool has_half_part =
      !DataManager::main_scenario_chapter_table().GetScenarioPartChapterList(1.5f).empty();
  screenController()->OpenScreen(has_half_part ? Main : Top);
}

void MainStoryScenarioSelectController::DrawChapter(Object& book, int index, bool selected) {
  const MainStory::Chapter& chapter = chapters[index];
  book.Find<MainChapterButton>()->Show(chapter, part, IsHalfPart(), index, selected);
  if (chapter.is_unlock) return;
  // Replace keeps handlers from piling up when a book is drawn again. The chapter is captured as a
  // copy, so the handler does not depend on the vector staying as it is.
  book.FindBelow<QxButton>()->OnClick.Replace(this, [this, chapter] {
    // A chapter that is not released stays silent. Otherwise the empty number makes the window
    // speak of the whole chapter.
    if (!chapter.not_released)
      ShowOpenConditionWindow(chapter, {}, chapter.key_rank,
                              DataManager::main_scenario_key_exp_Table().IsExpEvent(part));
  });
}

void MainStoryScenarioSelectController::UpdateChapter(int index) {
  // The choice is stored first because OnScenarioButton later reads the chapter through it.
  const MainStory::Chapter& chapter = chapters[chosen = index];
  chapterTitleText->SetText(chapter.sub_title);
  // Switching the parent hides whatever surrounds the label along with it.
  chapterTitleText->Node().Parent()->SetActive(!IsHalfPart() && !chapter.not_released);
  scenarioComfirmText->SetActive(chapter.not_released);
  // An unreleased chapter still calls Show, with no rows, so that those of the previous chapter do
  // not remain.
  episodes->Show(chapter.not_released ? std::vector<EpisodeRow>() : MainStory::Episodes(chapter.id),
                 {this, &MainStoryScenarioSelectController::OnScenarioButton});
}

void MainStoryScenarioSelectController::OnScenarioButton(const EpisodeRow& row) {
  if (row.unlocked) return screenController()->OpenStory(row);
  // Key experience is asked for the chapter here, whereas a tapped book asks for the whole part.
  ShowOpenConditionWindow(chapters[chosen], row.number,
                          DataManager::main_scenario_table().GetSingleScenario(row.id).key_rank(),
                          DataManager::main_scenario_key_exp_Table().IsExpEvent(chapters[chosen].id));
}

void MainStoryScenarioSelectController::ShowOpenConditionWindow(const MainStory::Chapter& chapter,
                                                                std::string number, int rank,
                                                                bool by_experience) {
  const Ref<Object> parent = screenController()->winParent;
  // The key experience window takes neither the number nor the rank, so both are dropped on this
  // path.
  if (by_experience) return Instantiate<ExpEventConfirmWindow>(parent)->Init(part, chapter.id);
  Instantiate<MainStoryOpenConditionWindow>(parent)->InitMainStoryOpenCondition(
      ChapterName(chapter.title, part), number, rank);
}

}  // namespace velumen
