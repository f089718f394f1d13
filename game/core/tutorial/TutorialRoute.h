#pragma once

#include <string>

/// Where the forced tutorial sends the player. TutorialUtil.h knows how far he has come.
namespace velumen::TutorialUtil {

/// To the place of the current step; after the last, to the home scene or to what is due before it.
void LoadNextTutorial();
/// To the home scene, when nothing else is due. A draw that was left undecided comes before it, after every
/// login until the card is picked.
void GoHomeFromLogin();

/// At its step `flag_ikusei_spot`: the player chooses card, spot and party for his first run.
bool IsPreparingFirstRun();

/// Asks whether the opening stories are to have voices, and begins the first.
void TutorialStartStoryWin();
void GoToTutorialStory(const std::string& script_name, int storyNum, bool is_voice);
/// Makes sure of the tables and the player's data first: a new player has not been home yet.
void GoToStoryScene();

bool GetStoryIsVoice();
void SetStoryIsVoice(bool on);

}  // namespace velumen::TutorialUtil
