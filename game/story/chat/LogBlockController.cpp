/*
 * Fills one entry of the dialogue log and sizes it to its text. Every Init variant passes its text
 * through SetSerifText, whose count of line breaks decides the height. The playing voice lives in
 * one shared service slot, not in the block, so starting a voice from one block stops the one
 * started from another.
 */
#include "game/story/chat/LogBlockController.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/Serifu.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<LogBlockController> registered;

constexpr float kLogLineHeight = 34, kLogNameHeight = 40;
constexpr float kLogWidth = 584.7f, kLogPaperWidth = 525.2f, kMonologueWidth = 520;

struct LogVoicePlaying {
  Sound play_voice;
};

}  // namespace

void LogBlockController::Init(const std::string& name, std::span<const Sprite> icons, const std::string& text,
                              std::string voice, bool player_speak) {
  chara_name->SetText(name);
  // Icons beyond the available slots are not shown.
  for (std::size_t i = 0; i < std::min(icons.size(), chara_icon.size()); ++i) {
    chara_icon[i]->Node().SetActive(true);
    chara_icon[i]->SetSprite(icons[i]);
  }
  if (icons.size() == 1) chara_icon[0]->Node().place.SetAnchored(icon_def_pos);
  back_img->SetSprite(back_sprs.at(player_speak ? 1 : 0));
  // voice has been moved from after this, so the test below must read voice_name.
  voice_name = std::move(voice);
  voiceIcon->SetActive(!voice_name.empty());
  serifu_triangle->SetActive(true);
  ResizeLog(SetSerifText(text), icons.size());
}

void LogBlockController::InitPlayerLog(const std::string& name, const std::string& text) {
  back_img->SetSprite(back_sprs.at(2));
  chara_name->SetText(name);
  ResizeLog(SetSerifText(text), 0);
}

void LogBlockController::InitMonologue(const std::string& text) {
  Node().place.SetSize({kMonologueWidth, kLogLineHeight * (SetSerifText(text) + 1) + serifuSize});
}

void LogBlockController::InitMagicalHouse(const std::string& name, std::span<const Sprite> icons,
                                          const std::string& text, std::string voice) {
  Init(name, icons, text, std::move(voice), false);
  // Init hides this for an empty voice, so it has to be switched on afterwards; likewise the
  // second ResizeLog replaces the size that Init chose.
  voiceIcon->SetActive(true);
  // The house's lines are measured by their length; one with breaks of its own must still fit its paper.
  const int breaks =
      std::max<int>(Utf16Length(serifu->Text()) / serifuSize, std::ranges::count(serifu->Text(), '\n'));
  ResizeLog(breaks, icons.size(), serifuSize + 1);
}

int LogBlockController::SetSerifText(const std::string& text) {
  serifu->SetText(StringExtension::GetFormatSerifu(text, serifuSize));
  // Counted in the formatted text, so any breaks that the formatting puts in are included.
  return static_cast<int>(std::ranges::count(serifu->Text(), '\n'));
}

void LogBlockController::ResizeLog(int breaks, std::size_t icons, float padding) {
  const float paper = kLogLineHeight * (breaks + 1) + padding;
  back_img->Node().place.SetSize({kLogPaperWidth, paper});
  float height = paper + kLogNameHeight;
  // One line without padding gives 34 + 40 = 74, so a single icon raises it to 115 and several
  // icons to 150.
  if (icons == 1 && breaks == 0) height = 115;
  if (icons > 1) height = breaks == 0 ? 150 : 175;
  Node().place.SetSize({kLogWidth, height});
}

void LogBlockController::LogVoice() {
  StopLogVoice();
  Service<LogVoicePlaying>().play_voice = AudioManager::Instance()->PlayVoice(voice_name);
}

// The slot is emptied before the sound stops, so a second call finds only an empty Sound.
void LogBlockController::StopLogVoice() { std::exchange(Service<LogVoicePlaying>().play_voice, {}).Stop(); }

}  // namespace velumen
