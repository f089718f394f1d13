/*
 * Types the greeting's line into the chat box, waits for its voice and then writes it into the
 * log. It shares `isChatEnd` and `skip_flag` with `GreetingCommentController`, whose instance it
 * looks up, so it works only while a greeting exists. `SettingChat` must have run before, as the
 * log entry and the repeated voice use what it stored.
 */
#include "game/house/greeting/MagicalHouseChatController.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/Ids.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/house/greeting/GreetingCommentController.h"
#include "game/house/greeting/MagicalHouseMenuController.h"
#include "game/house/top/MagicalHouseGameScreen.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/chat/StoryLogWindow.h"

namespace velumen {
namespace {

const Registered<MagicalHouseChatController> registered;

constexpr float chatEndWaitTime = 0.35f;

}  // namespace

void MagicalHouseChatController::SettingChat(CharaId chara, std::string voice) {
  charaName->SetText(DataManager::chara_info_table().GetCharaInfo(chara).chara_name);
  saveVoiceName = std::move(voice);
}

Task MagicalHouseChatController::PlayWaitChat(CharaId chara, std::string line) {
  const auto greeting = GreetingCommentController::Instance();
  // Reads the flags anew at each call, so a touch in the middle of a wait is noticed.
  const auto is_hurried = [=] { return greeting->isChatEnd || greeting->skip_flag; };
  greeting->isChatEnd = false;
  voicePlayButton->SetActive(true);
  co_await Type(line, is_hurried);
  // Cleared a second time so that one touch does one thing: the first completes the line, the next
  // gives up waiting for the voice. `skip_flag` is left set and hurries through both.
  greeting->isChatEnd = false;
  co_await Until([=] { return !greeting->gameScreen->VoiceAudioSource().IsPlaying() || is_hurried(); });
  // The pause of 0.35 seconds follows a voice that ran to its end, or one that wasn't playing at
  // all.
  if (!is_hurried()) co_await Seconds(chatEndWaitTime);

  greeting->menuController->logWindow->AddLog({.text = line,
                                               .name = charaName->Text(),
                                               .icons = {std::to_string(ToInt(chara))},
                                               .voice = saveVoiceName,
                                               .is_greeting = true});
}

void MagicalHouseChatController::OnceMoreVoice() {
  // Goes to the same `SetAudioSource` that takes the character's voice during a greeting, so the
  // screen also has charge of the repeated one.
  GreetingCommentController::Instance()->gameScreen->SetAudioSource(
      AudioManager::Instance()->PlayVoice(saveVoiceName));
}

}  // namespace velumen
