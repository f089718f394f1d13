#include "game/house/greeting/MagicalHouseChatController.h"

#include "engine/draw/Fades.h"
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

constexpr float chatFadeTime = 0.3f, chatEndWaitTime = 0.35f, kMarkerBlink = 0.55f;

}  // namespace

void MagicalHouseChatController::SettingChat(CharaId chara, std::string voice) {
  charaName->SetText(DataManager::chara_info_table().GetCharaInfo(chara).chara_name);
  saveVoiceName = std::move(voice);
}

void MagicalHouseChatController::SetPaperAlpha(float alpha) { chatBackImg->SetAlpha(alpha); }

Tween MagicalHouseChatController::ShowChat() { return FadeTo(canvasGroup, 1, chatFadeTime); }

Task MagicalHouseChatController::PlayWaitChat(CharaId chara, std::string line) {
  const auto greeting = GreetingCommentController::Instance();
  const auto is_hurried = [=] { return greeting->isChatEnd || greeting->skip_flag; };
  greeting->isChatEnd = false;
  voicePlayButton->SetActive(true);
  chatBox->SetText(line);
  for (int shown = 1; shown <= chatBox->CharacterCount() && !is_hurried() && textSpeed > 0; ++shown) {
    chatBox->SetShownCharacters(shown);
    co_await Seconds(textSpeed);
  }
  chatBox->SetShownCharacters(Label::kAllCharacters);

  greeting->isChatEnd = false;
  sentenceEnd->Node().SetActive(true);
  FadeTo(sentenceEnd, 0, kMarkerBlink).With(Ease::InQuad).Looping(-1, Loop::ThereAndBack);
  co_await Until([=] { return !greeting->gameScreen->VoiceAudioSource().IsPlaying() || is_hurried(); });
  if (!is_hurried()) co_await Seconds(chatEndWaitTime);

  greeting->menuController->logWindow->AddLog({.text = line,
                                               .name = charaName->Text(),
                                               .icons = {std::to_string(ToInt(chara))},
                                               .voice = saveVoiceName,
                                               .is_greeting = true});
}

void MagicalHouseChatController::OnceMoreVoice() {
  GreetingCommentController::Instance()->gameScreen->SetAudioSource(
      AudioManager::Instance()->PlayVoice(saveVoiceName));
}

}  // namespace velumen
