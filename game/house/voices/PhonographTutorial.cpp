// The voice player's guide: a few words, then a text beside each of its three buttons.

#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/house/PhonographData.h"
#include "game/house/voices/PhonographController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/ui/tutorials/TextTutorialController.h"

namespace velumen {
namespace {

std::string GetSerifu(int index) {
  return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_TUTORIAL_SERIFU_{0}", index);
}

}  // namespace

void PhonographController::PlayTutorial() {
  std::vector<MiniTutorialController::Info> steps{{.serifu = GetSerifu(0), .mini_pos = {-240, -450}}};
  for (int line = 1; line <= 5; ++line) steps.push_back({.serifu = GetSerifu(line)});
  steps.push_back({.end_auto_next_pass = true,
                   .mini_chara_move_callback = {this, &PhonographController::PlayTextTutorial}});
  DataManager::InitTutorialController(MissionCharaId{54}, std::move(steps), &Node());
}

void PhonographController::PlayTextTutorial() {
  const bool tall = Util::IsIphoneX();
  // Each height serves a text and its pointer alike, which keeps the two level: on a tall screen
  // the first text sits at {-111, 420} and its pointer at {-240, 420}.
  const float first = tall ? 420 : 345, second = tall ? 330 : 245, third = tall ? 240 : 145;
  DataManager::InitTutorialController({{.text = {GetSerifu(6), GetSerifu(7), GetSerifu(8), GetSerifu(9)},
                                        .text_pos = {{-111, first}, {-99, second}, {-150, third}, {25, -10}},
                                        .point_pos = {{-240, first}, {-240, second}, {-240, third}},
                                        .point_rotation = {0, 0, 0, 0},
                                        .highlight_images = {charaButton, voiceButton, backgroundButton}},
                                       {.return_all_images = true,
                                        .close_end = true,
                                        .click_callback = {this, [this] { Start(EndTutorial()); }}}},
                                      &Node());
}

// Saves the current selection first. If the post fails it stops there, so the guide is not marked
// as done and the help does not open.
Task PhonographController::EndTutorial() {
  const PhonographId voice = DataManager::phonographData().selectPhonographId;
  if (!co_await Posted(ProfileUpdateApi(selectBackgroundId, selectCharaRowId, voice))) co_return;
  TutorialUtil::EndKobetsuTutorial(KobetsuType::phonograph);
  OnHelpButton();
}

}  // namespace velumen
