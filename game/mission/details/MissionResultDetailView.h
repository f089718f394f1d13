#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;
class QxTabButton;

class MissionResultPositionDataView;

/// One line of a battle's summary: who stood against whom, with what power, and how it ended.
class ResultVersusRow : public Component {
 public:
  struct Side {
    std::string names, power;
  };
  void Show(const std::string& title, const Side& own, const Side& rival, bool has_won,
            const std::string& score);

 private:
  Link<Image> baseImage{this, "base"};
  Link<Label> titleText{this, "where"}, ownNames{this, "ownNames"}, rivalNames{this, "rivalNames"};
  Link<Label> ownPower{this, "ownPower"}, rivalPower{this, "rivalPower"}, getScoreText{this, "score"};
};

/// The details of the last battle, of either kind. They slide over its result: a summary, and the course.
class MissionResultDetailView : public Component {
 public:
  /// Puts it off the screen. Only the first call fills it. `returned` comes each time it has slid away.
  void Initialize(Callback<> returned);
  void Show();

 private:
  void SumUpTraining();
  void SumUpVisit();
  void OnClickTabButton(int tab);
  void OnClickCloseButton();

  Link<Object> victoryOfDefeatObj{this, "summary"}, fallen{this, "fallen"}, fallenStand{this, "fallenStand"};
  Link<MissionResultPositionDataView> positionDataView{this, "course"};
  Links<QxTabButton> tabs{this, "detailTab"};
  TemplateLink row{this, "versus"};
  Operation choose_tab{this, "OnClickTabButton", &MissionResultDetailView::OnClickTabButton};
  Operation close{this, "OnClickCloseButton", &MissionResultDetailView::OnClickCloseButton};
  Callback<> onReturn;
  bool isInitialize = false;
};

}  // namespace velumen
