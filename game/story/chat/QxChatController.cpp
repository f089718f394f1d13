/*
 * Plays the text box's commands. A line runs from ShowLine through StartSpeaking, which starts
 * voice and mouths, to ShowMessage, which types the text and holds it, and then goes into the
 * backlog. The reader's flags steer this: chatEnd cuts the typing short, touched or skip_flag ends
 * the hold. The text must be in chat_box before StartSpeaking runs, because a model without a
 * voice moves its mouth by it.
 */
#include "game/story/chat/QxChatController.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/PlayerWords.h"
#include "game/resources/sound/AudioManager.h"
#include "game/story/StoryCommands.h"
#include "game/story/chat/StoryLogWindow.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/options/GameOptionWin.h"
#include "game/story/stage/QxLive2DStoryController.h"

namespace velumen {
namespace {

const Registered<QxChatController> registered;

constexpr float chat_fade_time = 0.3f, chatEndWaitTime = 0.35f, kFlickerSeconds = 0.55f;

}  // namespace

Routine QxChatController::PlayWaitCommand(StoryCommand command) {
  // The end of either fade stands for the tap that the script waits for.
  if (const auto* line = command.As<QxChatCommandType::Show>()) {
    co_await ShowLine(*line);
  } else if (command.As<ChatCommandType::On>()) {
    FadeBox(1).Then({reader, &StoryReader::TouchScreen});
  } else if (command.As<ChatCommandType::Off>()) {
    // The texts are emptied only when the fade is over, so the words fade out with the box instead
    // of vanishing at its start.
    FadeBox(0).Then({this, [this] {
                       reader->TouchScreen();
                       chat_box->SetText("");
                       kyara_name->SetText("");
                     }});
  } else {
    command.LogUnregistered();
  }
  reader->need_wait = true;
}

Tween QxChatController::FadeBox(float alpha) {
  // A fade still running would pull on the same alpha, as when Off follows On within 0.3 seconds.
  KillTweens(canvasGroup);
  canvasGroup->SetTakesTouches(alpha > 0);
  return FadeTo(canvasGroup, alpha, chat_fade_time);
}

Routine QxChatController::ShowLine(QxChatCommandType::Show line) {
  // A tap left over from the line before would otherwise end the typing at once.
  reader->chatEnd = false;
  FadeBox(1);
  const std::string name = Util::SelfNameTransForm(line.chatTitle);
  // A title that SelfNameTransForm changes counts as the player's and takes picture 1 of both name
  // plates; one that comes back unchanged takes picture 0.
  const bool is_player = name != line.chatTitle;
  kyara_name->SetText(name);
  chat_box->SetText(Util::SelfNameTransForm(line.chat));
  for (const Ref<Image>& plate : {Ref<Image>(ChatNameTalkBanner), Ref<Image>(still_kyara_name_back)})
    plate->Node().SetActive(!name.empty());
  ChatNameTalkBanner->SetSprite(ChatName_back_spr.at(is_player));
  still_kyara_name_back->SetSprite(still_kyara_name_back_spr.at(is_player));
  StartSpeaking(line);
  co_await ShowMessage();
  // The joint-line mark is sought in the script's own title, so a "・" within the player's name
  // does not count.
  backlog->AddLog({chat_box->Text(), name, line.icon, last_voice, is_player, Contains(line.chatTitle, "・")});
}

void QxChatController::StartSpeaking(const QxChatCommandType::Show& line) {
  // With voices off the name stays empty, and the play button, the mouths and the backlog then all
  // treat the line as one without a voice.
  last_voice = reader->is_voice ? line.voiceName : "";
  VoicePlayButton->SetActive(!last_voice.empty());
  if (!last_voice.empty()) audioSource = AudioManager::Instance()->PlayVoice(last_voice);
  figures->LightSpeakers(line.charaSystemName);
  for (const std::string& speaker : line.charaSystemName) {
    const auto model = speaker.empty() ? nullptr : figures->dict.Find(speaker);
    if (!model) continue;
    // Models gather here from line to line until StopChatVoice empties the list.
    kuchipaku_live2ds.push_back(model);
    if (last_voice.empty()) {
      model->ReadText(chat_box->Text());
    } else {
      model->SetLipsAudioSource(audioSource);
    }
  }
}

Routine QxChatController::ShowMessage() {
  sentenceEnd->Node().SetActive(false);
  // Counted by the clock and not by frames, so that a line takes as long at every frame rate.
  for (float typed = 0; TextSpeed > 0 && typed < chat_box->CharacterCount() && !reader->chatEnd;) {
    // The one added shows the first character in the first frame. At 0.1 seconds a character and
    // frames of 0.05, typed runs 0, 0.5, 1 and the box shows 1, 1, 2.
    chat_box->SetShownCharacters(static_cast<int>(typed) + 1);
    co_await NextFrame();
    // SetTextSpeed may have set zero during the wait. The check prevents a division by zero, and
    // the loop's own condition then ends the typing.
    if (TextSpeed > 0) typed += Engine::Get().time.delta / TextSpeed;
  }
  chat_box->SetShownCharacters(Label::kAllCharacters);
  reader->touched = false;  // a tap that completes the line does no more

  // The blinking from the line before loops without end, so it has to be stopped here; it may have
  // left any alpha behind, hence the reset to 1.
  KillTweens(sentenceEnd);
  sentenceEnd->Node().SetActive(true);
  sentenceEnd->SetAlpha(1);
  FadeTo(sentenceEnd, 0, kFlickerSeconds).With(Ease::InQuad).Looping(-1, Loop::ThereAndBack);

  // One that only brings the text box back leaves the line where it is.
  const auto tapped = [this] { return reader->touched || reader->skip_flag; };
  // Noted before the wait, since afterwards the voice has ended and a spoken line would get the
  // extra reading time too.
  const bool is_spoken = audioSource.IsPlaying();
  while (audioSource.IsPlaying() && !tapped()) co_await NextFrame();
  if (!tapped()) co_await FirstOf(Seconds(chatEndWaitTime), Until(tapped));
  if (const float extra = AutoExtraWait(); extra > 0 && !is_spoken && !tapped() && StoryReader::IsAuto())
    co_await FirstOf(Seconds(extra), Until(tapped));
}

/// A line that is typed fast needs time to be read.
float QxChatController::AutoExtraWait() const {
  constexpr float kFast[] = {0, 0.3f, 0.5f}, kInstant[] = {0.5f, 0.7f, 0.9f};
  const std::string& text = chat_box->Text();
  // A break at the very end opens no new row: "a\nb\n" has two breaks and counts as one, which
  // gives 0.3 or 0.7 seconds.
  const auto breaks = std::ranges::count(text, '\n') - text.ends_with('\n');
  // The tables end at two breaks; longer texts get no extra time.
  if (breaks >= std::ssize(kFast)) return 0;
  // The floats are compared exactly, so this matches only a speed taken unchanged from the
  // options' table. Other speeds add nothing.
  if (TextSpeed == GameOptionWin::text_speed[2]) return kFast[breaks];
  return TextSpeed == GameOptionWin::text_speed[3] ? kInstant[breaks] : 0;
}

void QxChatController::StopChatVoice() {
  std::exchange(audioSource, {}).Stop();
  for (const auto& model : std::exchange(kuchipaku_live2ds, {})) {
    if (model) model->StopReadText();
  }
}

void QxChatController::OnceMoreVoice() {
  // The old sound stops first, so the voice does not overlap itself. The new one goes into
  // audioSource, where ShowMessage's wait for the voice follows it.
  StopChatVoice();
  audioSource = AudioManager::Instance()->PlayVoice(last_voice);
}

void QxChatController::SetPaperAlpha(float alpha) {
  // Kept even during a still, so that SetStill(false) fades the paper back to the latest value.
  paper_alpha = alpha;
  if (!is_still) ChatBackImg->SetAlpha(alpha);
}

void QxChatController::SetStill(bool on) {
  is_still = on;
  KillTweens(still_canvas_group);
  KillTweens(ChatNameTalkBanner);
  KillTweens(ChatBackImg);
  KillTweens(kyara_name);
  // Needed in both directions: a group that is to fade out must stay active until the fade has
  // ended, and only then is it switched off.
  still_canvas_group->Node().SetActive(true);
  FadeTo(still_canvas_group, on, chat_fade_time).Then({this, [this, on] {
                                                         still_canvas_group->Node().SetActive(on);
                                                       }});
  FadeTo(ChatNameTalkBanner, !on, chat_fade_time);
  FadeTo(ChatBackImg, on ? 0 : paper_alpha, chat_fade_time);
  TintTo(kyara_name, on ? *still_name_color : *normal_name_color, chat_fade_time);
}

}  // namespace velumen
