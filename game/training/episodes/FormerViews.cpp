/*
 * Plays the commands of older scripts: a speech balloon that types its text, and effects passed on
 * to their controller. A "Show" for the balloon is parsed into a FormerSpeech, empties the page,
 * and goes through ShowText to the typing of MessageView. ShowText can also add to a page; it
 * keeps the marked-up page and its estimated line count in step, and Clear resets both.
 */
#include "game/training/episodes/FormerViews.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/Conversions.h"
#include "game/core/words/PlayerWords.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryInfo.h"
#include "game/story/stage/QxEffectController.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/turn/TouchManager.h"

namespace velumen::Ikusei {

namespace {

const Registered<SpeechBalloonView, EpisodeEffectView> registered_former_views;

constexpr int kBalloonLines = 3, kBalloonLineLength = 20;

struct FormerSpeech {
  explicit FormerSpeech(const FormerStorySystem::CommandInfo& command)
      : name(Util::SelfNameTransForm(command.Param(0))),
        type(name == command.Param(0) ? LogType::CharaSpeak : LogType::PlayerSpeak) {
    constexpr std::size_t kFirstPiece = 4;
    // The pieces are joined without a separator. With four parameters or fewer the text stays
    // empty.
    for (std::size_t i = kFirstPiece; i < command.param.size(); ++i)
      text += Util::SelfNameTransForm(command.param[i]);
  }

  // The name must stay declared before the type: members are initialised in this order, and the
  // type is worked out from the finished name.
  std::string name, text;
  LogType type;
};

}  // namespace

// ---- The balloon ----

void SpeechBalloonView::Build() {
  MessageView::Build();
  SetBalloonType(LogType::Description);
}

void SpeechBalloonView::SetBalloonType(LogType type) {
  using enum LogType;
  lastLogType = type;
  if (type != CharaSpeak && type != PlayerSpeak && type != Description) return;
  hornImage->SetActive(type == CharaSpeak);
  characterNameBase->Node().SetActive(type != Description);
  characterNameBase->SetSprite(characterNameBaseSprite.at(type == PlayerSpeak));
}

void SpeechBalloonView::SetCharacterName(const std::string& name) { characterName->SetText(name); }

void SpeechBalloonView::Clear() {
  page.clear();
  lineNum = 0;
  message->SetText("");
}

Task SpeechBalloonView::ShowText(std::string text, std::string color, std::string name, LogType type) {
  const Ref<TouchManager> touch = TouchManager::Instance();
  const int length = static_cast<int>(ToCharacters(text).size());
  // With three lines used, a text of 20 characters is still added as a fourth line, while one of
  // 21 calls for a new page. After a fourth line any text does.
  const bool is_full = lineNum > kBalloonLines || (lineNum == kBalloonLines && length > kBalloonLineLength);
  if (!page.empty() && (type != lastLogType || is_full)) {
    if (!isSkip && isAuto) co_await Seconds(IkuseiUtil::TextWaitTimeInAuto());
    if (!isSkip && !isAuto) co_await touch->WaitUserTouch();
    Clear();
  }
  Show();
  SetBalloonType(type);
  SetCharacterName(name);

  // Counted before the new text is set, so that typing starts behind what the reader has already
  // seen.
  const int typed = message->CharacterCount();
  if (!page.empty()) page += '\n';
  page += color.empty() ? text : "<color=" + color + ">" + text + "</color>";
  // Long lines are counted as they would wrap at 20 characters: 20 give 1 + 19 / 20 = 1 line, 21
  // give 2, and 41 give 3. An empty line still takes one.
  for (const auto& line : Split(text, '\n'))
    lineNum += 1 + std::max(static_cast<int>(ToCharacters(line).size()) - 1, 0) / kBalloonLineLength;
  message->SetText(page);
  co_await Type(typed, [this, touch, before = touch->Taps()] { return isSkip || touch->Taps() != before; });
}

Task SpeechBalloonView::PlayCommand(FormerStorySystem::CommandInfo command) {
  if (command.commandName != "Show") co_return;
  const FormerSpeech speech(command);
  Clear();
  co_await ShowText(speech.text, "", speech.name, speech.type);
}

void SpeechBalloonView::PlayRestartCommand(const FormerStorySystem::CommandInfo& command) {
  // The flag has to hold only while Start runs. The emptied page spares ShowText its wait, and
  // Type finds isSkip set at its first check, so the whole text appears before the flag is put
  // back.
  const bool skipped = std::exchange(isSkip, true);
  Start(PlayCommand(command));
  isSkip = skipped;
}

// ---- Effects ----

void EpisodeEffectView::PlayCommand(const FormerStorySystem::CommandInfo& command) {
  const std::string name = command.Param(0);
  if (command.commandName == "Show") {
    const Vec2 per_point{1.0f / StoryInfo::width_limit, 1.0f / StoryInfo::height_limit};
    const Vec2 place = StoryInfo::DefaultPos + Util::GetPosbyString(command.Param(1)) * per_point;
    const int order = TryParseInt(command.Param(3)).value_or(0);
    // The effect's name is passed twice, and "Stop" later names the effect by the same word. An
    // order that is no number has become 0.
    Start(effects->PlayWaitCommand(StoryCommand(EffectCommandType::Show{name, name, place, order})));
  } else if (command.commandName == "Stop") {
    Start(effects->PlayWaitCommand(StoryCommand(EffectCommandType::Stop{name})));
  }
}

void EpisodeEffectView::Clear() { effects->DeleteAllParticle(); }

}  // namespace velumen::Ikusei
