/*
 * Shows the stories of one character, or of the garden, under tabs for training, cards, comics and
 * love. Open stores whose stories are wanted and turns the screen here; Init then builds
 * everything from that stored value. The main characters get all the tabs and a mini figure, while
 * the garden and the supporting characters get a single list without a tab bar. The marks on the
 * tabs are refreshed when a comic reports that it was read.
 */
#include "game/storyselect/characters/CharaStoryScenarioSelectController.h"

#include "engine/time/Called.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/characters/CharaStoryRules.h"
#include "game/storyselect/characters/CharaStoryTab.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<CharaStoryScenarioSelectController> registered;

}  // namespace

void CharaStoryScenarioSelectController::Build() {
  scenarioScreens[kComics]->OnRead.Add(this, &CharaStoryScenarioSelectController::ShowTabNewMarks);
}

void CharaStoryScenarioSelectController::Open(CharaId shown) {
  // Must be set before the turn, because Init and the marks read it from here.
  chara = shown;
  screenController()->TurnTo(this);
}

Task CharaStoryScenarioSelectController::Init() {
  const bool is_garden = chara == CharaId::none, is_wizard = CharacterInfoTable::IsMainChara(chara);
  screenController()->SetTitleText(
      is_garden ? Localized("HOME_GAME_STORY_CHARA_STORY_SCENARIO_SELECT_SAGE_WIZARD_TITLE")
                : DataManager::chara_info_table().GetCharaInfo(chara).chara_name);
  screenController()->SetBackground(
      {is_wizard ? Util::chara_scenario_bg + std::to_string(ToInt(chara))
                 : CharaStory::KuniBackgroundName(is_garden ? KuniType::courtyard : KuniType::central)});
  tabTrans->SetActive(is_wizard);
  miniCharaTrans->SetActive(is_wizard);
  if (is_wizard) {
    // Gives the id of the character's mini figure: character 1 has 4, character 3 has 24 and
    // character 10 has 94.
    const MissionCharaId mini{10 * ToInt(chara) - 6};
    // The figure's file has to be loaded before it can be instantiated, so Init waits here. The
    // former figure is removed only afterwards, just before the new one takes its place.
    co_await Called([&](Callback<> loaded) {
      ResourceManager::Instance()->LoadObjectbyList({MiniKyaraFile(mini)}, loaded);
    });
    Close();
    miniChara = InstantiateMiniKyaraDirect(mini, miniCharaTrans, 21);
  }

  const HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  // Training comes first for the main characters and the garden, cards for the supporting ones. A
  // main character's tab changes to cards or love if the player comes back from such a story.
  int first = is_wizard || is_garden ? kTraining : kCards;
  if (is_wizard && record.story_screen_name == StoryScreenName::CardStory) first = kCards;
  if (is_wizard && record.story_screen_name == StoryScreenName::LoveStory) first = kLove;
  for (int tab = kTraining; tab <= kLove; ++tab) {
    // Without a tab bar only the first list is filled. The recorded story id goes to that list
    // alone; the others get 0, as the id belongs to a different kind of story.
    if (is_wizard || tab == first)
      scenarioScreens[tab]->Init(chara, tab == first ? record.actual_story_id : 0);
  }
  ShowTabNewMarks();
  OnTabButton(first);
}

void CharaStoryScenarioSelectController::OnBackButton() {
  screenController()->OpenScreen(StorySelectScreenController::StoryScreenType::Chara);
}

void CharaStoryScenarioSelectController::Close() {
  if (miniChara) miniChara->Node().Destroy();
}

void CharaStoryScenarioSelectController::OnTabButton(int tab) {
  // Runs over all the tabs each time, so exactly one list stays active and those Init left
  // unfilled remain hidden.
  for (int i = kTraining; i <= kLove; ++i) {
    tabButtons[i]->SetTab(i == tab);
    scenarioScreens[i]->Node().SetActive(i == tab);
  }
}

void CharaStoryScenarioSelectController::ShowTabNewMarks() {
  // Training has no mark, as Unread covers only cards, comics and love.
  const CharaStory::Unread unread = CharaStory::UnreadOf(chara);
  cardNew->SetActive(unread.card);
  mangaNew->SetActive(unread.manga);
  loveNew->SetActive(unread.love);
}

void CharaStoryScenarioSelectController::StartMiniCharaSkillAnimation() {
  // The figure is missing for the garden and the supporting characters; the sound plays
  // regardless.
  if (miniChara) miniChara->PlayAnimation(Util::GetMiniRandomMotion());
  AudioManager::Instance()->PlaySe("sd_tap_se");
}

}  // namespace velumen
