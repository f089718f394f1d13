/*
 * Declares the state and steps of a story select screen for one part: the part number, its
 * chapters and the index of the choice are kept here, so that the drawing, tap and dialog methods
 * share them.
 */
#pragma once

#include <vector>

#include "game/storyselect/StorySelectScreenView.h"
#include "game/storyselect/main/MainStoryRules.h"

namespace velumen {

class EpisodeList;
class Label;
class StorySelectChapterScrollRect;

/// One part of the main story: its chapters as a pile of books, and the episodes of the chosen one.
class MainStoryScenarioSelectController : public StorySelectScreenView {
 public:
  void Open(float part_id);

  Task Init() override;
  void OnBackButton() override;

 private:
  void DrawChapter(Object& book, int index, bool selected);
  void UpdateChapter(int index);
  void OnScenarioButton(const EpisodeRow& row);
  void ShowOpenConditionWindow(const MainStory::Chapter& chapter, std::string number, int rank,
                               bool by_experience);
  // The cast to int drops the fraction, so 1.5 is compared with 1 and gives true, while 2 is
  // compared with 2 and gives false.
  bool IsHalfPart() const { return part != static_cast<float>(static_cast<int>(part)); }

  Link<StorySelectChapterScrollRect> chapterScrollRect{this, "chapters"};
  Link<EpisodeList> episodes{this, "episodes"};
  Link<Label> chapterTitleText{this, "chapterTitle"}, partChapterTmp{this, "partTitle"};
  Link<Object> scenarioComfirmText{this, "notReleased"};
  float part = 1;
  std::vector<MainStory::Chapter> chapters;
  int chosen = 0;
};

}  // namespace velumen
