/*
 * Types out speech and notices character by character. Both views set the whole text on the label
 * first and then let Type uncover it, each with its own rule for when to hurry. Say replaces the
 * text, while Write adds to a page whose lines it breaks itself, counting lines and visible
 * characters as it goes. Clear must reset these counts together with the page.
 */
#include "game/training/episodes/MessageViews.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/TextSpeed.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/turn/TouchManager.h"

namespace velumen::Ikusei {

namespace {
const Registered<CharaMessageView, SystemMessageView> registered;
constexpr std::u32string_view kStops = U"。，、！？」";
}  // namespace

void MessageView::SetTextSpeed(int index) { textSpeed = TextSpeed::SecondsPerCharacter(index); }

Task MessageView::Type(int first, std::function<bool()> is_hurried) {
  // From 5 shown of 8, this uncovers the 6th, 7th and 8th with a wait after each. Speed and hurry
  // are checked anew every round, so a change takes effect in the middle of a text; a speed of 0
  // skips the loop.
  for (int shown = first + 1, all = message->CharacterCount(); shown <= all && textSpeed > 0 && !is_hurried();
       ++shown) {
    message->SetShownCharacters(shown);
    co_await Seconds(textSpeed);
  }
  message->SetShownCharacters(Label::kAllCharacters);
}

// ---- Speech ----

Task CharaMessageView::Say(std::string text, std::string name, bool isPlayerTalk, Pace pace) {
  Show();
  ShowMessageObject();
  nameBase->Node().SetActive(!name.empty());
  nameBase->SetSprite(nameBaseSprite.at(isPlayerTalk));
  nameText->SetText(name);
  message->SetText(text);
  const Ref<TouchManager> touch = TouchManager::Instance();
  // Only taps made after this count is taken finish the text. With Auto neither condition holds,
  // so it is typed to its end.
  co_await Type(0, [touch, pace, before = touch->Taps()] {
    return pace == Pace::AtOnce || (pace == Pace::TapFinishes && touch->Taps() != before);
  });
}

void CharaMessageView::Clear() { message->SetText(""); }

void CharaMessageView::SetTransparency(float alpha) { baseImage->SetAlpha(alpha); }

void CharaMessageView::SetPutAway(bool away) {
  messageObject->SetActive(!away);
  hideCancelButton->SetActive(away);
}

// ---- Notices ----

Task SystemMessageView::Write(std::string text, std::string color, bool startNewLine, Task waitForPage) {
  Show();
  const Ref<TouchManager> touch = TouchManager::Instance();
  const std::u32string characters = ToCharacters(text);
  // On the sixth line with 20 characters taken, 4 more still fit, but 5 wait for a new page.
  if (lineNum >= maxLineNum && (startNewLine || lineCharNum + std::ssize(characters) > maxLineCharNum)) {
    co_await std::move(waitForPage);
    Clear();
  }
  if (page.empty() && !text.empty()) IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameMessage);
  if (startNewLine && !page.empty()) BreakLine();

  const int typed = message->CharacterCount();
  if (!color.empty()) page += "<color=" + color + ">";
  bool in_tag = false;  // what a tag says takes no room
  for (std::size_t i = 0; i < characters.size(); ++i) {
    const char32_t character = characters[i];
    if (in_tag || character == U'<') {
      in_tag = character != U'>';
      page += FromCharacters({&character, 1});
      continue;
    }
    // No line begins with a stop: it takes the character before it along.
    const bool stop_follows = i + 1 < characters.size() && kStops.find(characters[i + 1]) != kStops.npos;
    // With 23 on the line and a stop next, 23 + 1 reaches 24, so this character and its stop move
    // down together. A line break in the text is dropped on a line that is still empty.
    if (lineCharNum + stop_follows >= maxLineCharNum || (character == U'\n' && lineCharNum > 0)) BreakLine();
    if (character == U'\n') continue;
    page += FromCharacters({&character, 1});
    ++lineCharNum;
  }
  if (!color.empty()) page += "</color>";
  message->SetText(page);

  // Later notices keep the first count, so one tap hurries them too.
  if (!taps_at_first_line) taps_at_first_line = touch->Taps();
  co_await Type(typed, [this, touch] { return touch->Taps() != taps_at_first_line; });
}

void SystemMessageView::BreakLine() {
  page += '\n';
  ++lineNum;
  lineCharNum = 0;
}

void SystemMessageView::Clear() {
  page.clear();
  message->SetText("");
  lineNum = 1;
  lineCharNum = 0;
  ReleaseGoChatEnd();
}

}  // namespace velumen::Ikusei
