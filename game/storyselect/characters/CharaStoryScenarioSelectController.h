#pragma once

#include "game/data/CharaId.h"
#include "game/storyselect/StorySelectScreenView.h"

namespace velumen {

class CharaStoryTab;
class QxMiniKyara;
class QxTabButton;

/// One character's stories. A wizard has four tabs and stands in his room; a supporting character has only
/// card stories, and the wizards' garden (`CharaId::none`) only training episodes.
class CharaStoryScenarioSelectController : public StorySelectScreenView {
 public:
  void Open(CharaId shown);

  void Build() override;
  Task Init() override;
  void OnBackButton() override;
  void Close() override;

 private:
  enum Tab { kTraining, kCards, kComics, kLove };

  void OnTabButton(int tab);
  void ShowTabNewMarks();
  void StartMiniCharaSkillAnimation();

  Links<CharaStoryTab> scenarioScreens{this, "page"};
  Links<QxTabButton> tabButtons{this, "tab"};
  Link<Object> cardNew{this, "cardNew"}, mangaNew{this, "mangaNew"}, loveNew{this, "loveNew"};
  Link<Object> tabTrans{this, "tabs"}, miniCharaTrans{this, "miniStand"};
  Operation on_tab_button{this, "OnTabButton", &CharaStoryScenarioSelectController::OnTabButton};
  Operation tap_mini{this, "TapMini", &CharaStoryScenarioSelectController::StartMiniCharaSkillAnimation};
  CharaId chara{};
  Ref<QxMiniKyara> miniChara;
};

}  // namespace velumen
